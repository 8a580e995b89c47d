/** Amounts on their way to the payment API, and what a withdrawal costs. */
import { decimalNumberText, wholeNumberText } from '@/ui/inputs/typedNumber';

export type PayDirection = 'payin' | 'payout';

const AMOUNT = /^(\d+)(?:\.(\d{0,2}))?$/;

const withoutLeadingZeros = (digits: string) => digits.replace(/^0+(?=\d)/, '');

/** Rupees as the payment API takes them, 1500.00; null for what is no amount. */
export function formatPayAmount(typed: string): string | null {
  const match = AMOUNT.exec(typed.replace(/[₹,\s]/g, ''));
  if (!match) return null;
  const [, rupees = '', paise = ''] = match;
  return `${withoutLeadingZeros(rupees)}.${paise.padEnd(2, '0')}`;
}

/** What stays in the field of what was typed or pasted: whole rupees for a deposit, paise too for a withdrawal. */
export function sanitizePayAmount(typed: string, direction: PayDirection = 'payin'): string {
  return direction === 'payin' ? wholeNumberText(typed) : decimalNumberText(typed);
}

export interface WithdrawalFeeSplit {
  fee: number;
  /** What arrives. */
  net: number;
}

/** In rupees; null where nothing is kept. */
export function withdrawalFee(amount: number, percent: number): WithdrawalFeeSplit | null {
  if (!Number.isFinite(amount) || amount <= 0 || !(percent > 0)) return null;
  const paise = Math.round(amount * 100);
  const feePaise = Math.round((paise * Math.round(percent * 100)) / 10_000);
  return { fee: feePaise / 100, net: (paise - feePaise) / 100 };
}
