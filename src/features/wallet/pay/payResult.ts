/** What the user is told of a payment: from the provider's word, and from the balance. */
import type { PayDirection } from './payAmount';

const STATUSES = ['success', 'failed', 'pending'] as const;
export type PayStatus = (typeof STATUSES)[number];

export type PayCopy = 'moneyAdded' | 'withdrawalSent' | 'paymentNotCompleted' | 'waiting';

export const parsePayStatus = (status: string | null): PayStatus =>
  STATUSES.find((one) => one === status) ?? 'pending';

const inPaise = (rupees: number) => Math.round(rupees * 100);

/** In rupees, up or down: other money may have moved meanwhile. One that can't be read has not moved. */
const payBalanceMoved = (before: number, after: number | null): boolean =>
  after !== null && inPaise(after) !== inPaise(before);

/** Before the balance is known. */
export function hintCopy(direction: PayDirection, status: PayStatus): PayCopy {
  if (status === 'failed') return 'paymentNotCompleted';
  if (status === 'pending') return 'waiting';
  return direction === 'payin' ? 'moneyAdded' : 'withdrawalSent';
}

/**
 * With `poll` the balance is still to be watched. The provider's word is held back only while the balance stands as it
 * stood; where none was noted, as for an affiliate's payout, nothing else will ever tell.
 */
export function resolvedPayCopy(
  direction: PayDirection,
  status: PayStatus,
  before: number | null,
  after: number | null,
): { copy: PayCopy; poll: boolean } {
  const isSettled =
    status === 'failed' || (status === 'success' && (before === null || payBalanceMoved(before, after)));
  return isSettled ? { copy: hintCopy(direction, status), poll: false } : { copy: 'waiting', poll: true };
}
