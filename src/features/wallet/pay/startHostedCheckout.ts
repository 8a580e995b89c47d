import { trackAppEvent } from '@/api/analytics';
import { onSignOut } from '@/core/session';

import { closeCheckoutWindow, openCheckoutWindow } from './checkoutWindow';
import { openCheckout, readInAppCheckoutUrl } from './inAppCheckout';
import { formatPayAmount, type PayDirection } from './payAmount';
import { rememberPayAttempt } from './payAttempt';
import { cancelPayPoll, runDismissedPayReturn, runPayReturn } from './payReturn';
import { payReturnUrl } from './payReturnUrl';
import { createPaySession, type PaySession, PaySessionError, type PaySessionRequest } from './paySession';

/** Time for a return that comes by another way, such as a payment app's link. */
const DISMISS_GRACE_MS = 800;

export interface HostedCheckoutRequest extends Pick<
  PaySessionRequest,
  'source' | 'couponCode' | 'provider' | 'cryptoAddress'
> {
  direction: PayDirection;
  /** As the user typed it. */
  rawAmount: string;
  /** The deposited balance in rupees: once it has moved, the payment counts as done. */
  balanceBefore: number | null;
  /** The payment page is about to open. */
  onHandoff?: () => void;
}

/** What is asked for, as long as there is no payment page yet. */
let starting: { question: string } | null = null;

/** The user has gone before the payment page was there: it doesn't open any more. */
export function giveUpCheckout(): void {
  if (!starting) return;
  starting = null;
  closeCheckoutWindow();
}
onSignOut(giveUpCheckout);

/** Null when there is a payment page already, or the user has meanwhile asked for something else or left. */
async function startSession(request: Omit<PaySessionRequest, 'returnUrl'>): Promise<PaySession | null> {
  const mine = { question: JSON.stringify(request) };
  // A second tap, perhaps on a sheet that still slides away from under the payment page.
  if (mine.question === starting?.question || readInAppCheckoutUrl() !== null) return null;
  starting = mine;
  openCheckoutWindow(); // now: browsers open windows for a tap only
  cancelPayPoll();
  try {
    const session = await createPaySession({ ...request, returnUrl: payReturnUrl() });
    return mine === starting ? session : null;
  } catch (error) {
    if (mine !== starting) return null;
    closeCheckoutWindow();
    throw error;
  } finally {
    if (mine === starting) starting = null;
  }
}

/** Opens the provider's payment page. Rejects only before that; afterwards toasts tell how it ended. */
export async function startHostedCheckout({
  rawAmount,
  balanceBefore,
  onHandoff,
  ...request
}: HostedCheckoutRequest): Promise<void> {
  const amount = formatPayAmount(rawAmount);
  if (amount === null) throw new PaySessionError('Enter an amount.', 0, 'amount_format');
  const session = await startSession({ ...request, amount });
  if (!session) return;

  const { direction } = request;
  rememberPayAttempt({ intentId: session.intentId, direction, balanceBefore, amount: Number(amount) });
  trackAppEvent(direction === 'payin' ? 'deposit_started' : 'withdrawal_started');
  onHandoff?.();
  const result = await openCheckout(session.checkoutUrl);
  if (result.type === 'return' && result.intent) {
    await runPayReturn(result);
  } else {
    await new Promise((resolve) => setTimeout(resolve, DISMISS_GRACE_MS));
    await runDismissedPayReturn();
  }
}
