import { i18n } from '@/i18n';
import { formatGrouped, formatWalletHeaderBalance, NO_FIGURE } from '@/market/money';

const SHORT_FROM = 100_000;

/** Whether the money of a purchase had left with its order already. */
export function isHeldFundsMatchedTag(tag: string): boolean {
  if (tag === i18n.t('activity.heldFundsMatched')) return true;
  const [before = '', after = ''] = i18n.t('activity.heldFundsMatchedWith', { price: '|' }).split('|');
  return tag.startsWith(before) && tag.endsWith(after);
}

/** +₹1,200, −₹45.5, −₹150k; without a sign what is neither gain nor loss. */
export function formatActivityAmount(rupees: number, tag = '', isNeutral = false): string {
  if (!Number.isFinite(rupees)) return NO_FIGURE;
  const size = Math.abs(rupees);
  const text = `₹${size >= SHORT_FROM ? formatWalletHeaderBalance(size) : formatGrouped(size)}`;
  if (isNeutral || isHeldFundsMatchedTag(tag)) return text;
  return `${rupees < 0 ? '−' : '+'}${text}`;
}
