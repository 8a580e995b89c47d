import { formatPayAmount, type PayDirection } from './payAmount';
import { createPaySession, PaySessionError, type PaySessionRequest } from './paySession';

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

/** Opens the provider's payment page. Rejects only before that; afterwards toasts tell how it ended. */
export async function startHostedCheckout({ rawAmount, onHandoff, ...request }: HostedCheckoutRequest) {
  const amount = formatPayAmount(rawAmount);
  if (amount === null) throw new PaySessionError('Enter an amount.', 0, 'amount_format');
  await createPaySession({ ...request, amount, returnUrl: '' });
  onHandoff?.();
}
