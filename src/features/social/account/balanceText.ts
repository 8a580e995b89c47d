import { formatInrAmount, NO_FIGURE } from '@/market/money';

/** Hidden, a sum doesn't even tell its length. */
export function balanceText(rupees: number | null, isHidden = false): string {
  if (isHidden) return '₹ ••••';
  return rupees === null ? NO_FIGURE : formatInrAmount(rupees);
}
