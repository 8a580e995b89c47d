/**
 * Builds the whole checkout page as one string, for paying in and for paying out. The direction
 * picks the wording and, together with the provider, the means of payment that is shown. The page
 * has no script: each of its three buttons posts to the address of the intent and carries the
 * outcome as a status of success, pending or failed.
 */
interface Checkout {
  intentId: string;
  direction: 'payin' | 'payout';
  /** Rupees. */
  amount: string;
  provider: string | null;
}

/** The page that a payment provider would host. Nobody is charged: the user says how it ends. */
export function checkoutPage({ intentId, direction, amount, provider }: Checkout) {
  // Whatever is not a payin is worded as a withdrawal.
  const isDeposit = direction === 'payin';
  // The provider is looked at before the direction, so the crypto one reads the same both ways.
  // Any other, null included, shows UPI for a deposit and a bank transfer for a withdrawal.
  const way = provider === 'cipherbc' ? 'USDT on TRON' : isDeposit ? 'UPI' : 'Bank transfer';
  // The form has no action of its own: formaction gives each button its address, which is how one
  // form without fields can end in three ways.
  const button = (status: string, label: string, look = '') =>
    `<button class="${look}" formaction="/checkout/${intentId}?status=${status}">${label}</button>`;
  return `<!doctype html>
<html lang="en">
<head>
<meta charset="utf-8">
<meta name="viewport" content="width=device-width, initial-scale=1">
<title>${isDeposit ? 'Pay' : 'Withdraw'} ₹${amount}</title>
<style>
  :root { color-scheme: light dark; --page: #f4f6fb; --card: #fff; --ink: #0f172a; --soft: #64748b; --line: #e2e8f0 }
  @media (prefers-color-scheme: dark) {
    :root { --page: #0b1120; --card: #151e33; --ink: #f1f5f9; --soft: #94a3b8; --line: #26324d }
  }
  * { box-sizing: border-box }
  body { margin: 0; min-height: 100vh; display: grid; place-items: center; padding: 20px; background: var(--page);
    color: var(--ink); font: 16px/1.5 system-ui, sans-serif }
  form { width: 100%; max-width: 380px; background: var(--card); border: 1px solid var(--line); border-radius: 20px; padding: 24px }
  h1 { margin: 4px 0 20px; font-size: 36px; line-height: 1.2; font-variant-numeric: tabular-nums }
  p { margin: 0; color: var(--soft); font-size: 14px }
  dl { display: flex; justify-content: space-between; margin: 0 0 24px; padding: 14px 0; border-block: 1px solid var(--line) }
  dt { color: var(--soft) } dd { margin: 0; font-weight: 600 }
  button { width: 100%; min-height: 48px; margin-top: 10px; border: 1px solid var(--line); border-radius: 12px;
    background: none; color: inherit; font: inherit; font-weight: 600; cursor: pointer }
  .main { border: 0; background: #1652f0; color: #fff }
  button:focus-visible { outline: 3px solid #7aa2ff; outline-offset: 2px }
</style>
</head>
<body>
<form method="post">
  <p>${isDeposit ? 'Pay to Velun' : 'Withdraw from Velun'}</p>
  <h1>₹${amount}</h1>
  <dl><dt>${isDeposit ? 'Paying with' : 'Sent by'}</dt><dd>${way}</dd></dl>
  ${button('success', isDeposit ? `Pay ₹${amount}` : `Confirm withdrawal`, 'main')}
  ${button('pending', 'It will take a while')}
  ${button('failed', 'Cancel')}
  <p style="margin-top:18px">A stand-in for the payment provider. No real money moves.</p>
</form>
</body>
</html>`;
}
