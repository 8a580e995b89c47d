/** Tells how a payment ended, once, and watches the balance until the money has moved. */
import { trackAppEvent, trackMetaRecharge } from '@/api/analytics';
import { getSessionNo, onSignOut } from '@/core/session';

import { closeCheckout } from './inAppCheckout';
import { claimDismissedPayAttempt, claimPayAttempt, type PayAttempt } from './payAttempt';
import { hintCopy, parsePayStatus, type PayCopy, type PayStatus, resolvedPayCopy } from './payResult';
import type { PayReturn } from './payReturnAddress';
import { refreshDepositedBalance } from './refreshDepositedBalance';

export const PAY_POLL_INTERVAL_MS = 15_000;
export const PAY_POLL_ATTEMPTS = 4;

let listener: ((copy: PayCopy) => void) | null = null;
/** Shows what there is to tell; there is one at most. */
export const setPayReturnListener = (next: typeof listener) => void (listener = next);

function noteOutcome(copy: PayCopy, { direction, amount, intentId }: PayAttempt) {
  if (copy === 'moneyAdded') {
    trackAppEvent('deposit_completed', { revenue: amount, currency: 'INR' });
    trackMetaRecharge(amount, intentId);
  }
  if (copy === 'withdrawalSent') trackAppEvent('withdrawal_completed', { amount });
  if (copy === 'paymentNotCompleted') trackAppEvent('payment_failed', { direction });
}

/** Goes up whenever a poll must end, also one whose refresh is under way. */
let pollNo = 0;
let timer: ReturnType<typeof setTimeout> | undefined;

export function cancelPayPoll(): void {
  pollNo += 1;
  clearTimeout(timer);
}
onSignOut(cancelPayPoll);

function startPoll(attempt: PayAttempt, status: PayStatus) {
  cancelPayPoll();
  const mine = pollNo;
  let attemptsLeft = PAY_POLL_ATTEMPTS;
  let { balanceBefore } = attempt;
  const wait = () => {
    timer = setTimeout(() => void look(), PAY_POLL_INTERVAL_MS);
  };
  const look = async () => {
    attemptsLeft -= 1;
    const balance = await refreshDepositedBalance().catch(() => null);
    if (mine !== pollNo) return;
    // Shares bought meanwhile lower the balance; the deposit is what raises it.
    if (attempt.direction === 'payin' && balanceBefore !== null && balance !== null) {
      balanceBefore = Math.min(balanceBefore, balance);
    }
    const { copy, poll } = resolvedPayCopy(attempt.direction, status, balanceBefore, balance);
    if (!poll) {
      listener?.(copy);
      noteOutcome(copy, attempt);
    } else if (attemptsLeft > 0) {
      wait();
    }
  };
  wait();
}

async function settle(attempt: PayAttempt, status: PayStatus): Promise<PayCopy> {
  const { direction, balanceBefore } = attempt;
  closeCheckout();
  const hint = hintCopy(direction, status);
  listener?.(hint);

  const session = getSessionNo();
  cancelPayPoll();
  const mine = pollNo;
  const balance = await refreshDepositedBalance().catch(() => undefined);
  if (session !== getSessionNo()) return hint;
  const known = resolvedPayCopy(direction, status, balanceBefore, balance ?? null);
  const { poll } = known;
  const copy = balance === undefined ? hint : known.copy;
  if (copy !== hint) listener?.(copy);
  if (!poll) noteOutcome(copy, attempt);
  // A payment begun meanwhile moves the balance too, and this one's poll would take it for its own.
  else if (mine === pollNo) startPoll(attempt, status);
  return copy;
}

/** The provider has sent the user back. Null when that payment is not, or no longer, under way. */
export async function runPayReturn({ intent, status }: PayReturn): Promise<PayCopy | null> {
  const attempt = intent ? claimPayAttempt(intent) : null;
  return attempt && settle(attempt, parsePayStatus(status));
}

/** The payment page is gone, and nobody has said how it ended. */
export async function runDismissedPayReturn(): Promise<PayCopy | null> {
  const attempt = claimDismissedPayAttempt();
  return attempt && settle(attempt, 'pending');
}
