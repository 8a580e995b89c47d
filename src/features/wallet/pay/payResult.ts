/** What the user is told of a payment: from the provider's word, and from the balance, which has the last one. */
import type { PayDirection } from './payAmount';

const STATUSES = ['success', 'failed', 'pending'] as const;
export type PayStatus = (typeof STATUSES)[number];

export type PayCopy = 'moneyAdded' | 'withdrawalSent' | 'paymentNotCompleted' | 'waiting';

export const parsePayStatus = (status: string | null): PayStatus =>
  STATUSES.find((one) => one === status) ?? 'pending';

const inPaise = (rupees: number) => Math.round(rupees * 100);

/** In rupees; an unknown balance has not moved. */
export function payBalanceMoved(
  direction: PayDirection,
  before: number | null,
  after: number | null,
): boolean {
  if (before === null || after === null) return false;
  const gain = inPaise(after) - inPaise(before);
  return direction === 'payin' ? gain > 0 : gain < 0;
}

/** Before the balance is known. */
export function hintCopy(direction: PayDirection, status: PayStatus): PayCopy {
  if (status === 'failed') return 'paymentNotCompleted';
  if (status === 'pending') return 'waiting';
  return direction === 'payin' ? 'moneyAdded' : 'withdrawalSent';
}

/** With `poll` the balance is still to be watched. */
export function resolvedPayCopy(
  direction: PayDirection,
  status: PayStatus,
  before: number | null,
  after: number | null,
): { copy: PayCopy; poll: boolean } {
  const isSettled =
    status === 'failed' || (status === 'success' && payBalanceMoved(direction, before, after));
  return isSettled ? { copy: hintCopy(direction, status), poll: false } : { copy: 'waiting', poll: true };
}
