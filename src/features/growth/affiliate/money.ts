import { formatGrouped, formatMinorToRupees } from '@/market/money';

import { formatPayAmount } from '@/features/wallet/pay/payAmount';

export const formatAffiliateMinor = (minor: number): string => `₹${formatMinorToRupees(minor)}`;

/** "12.5%" for 1250. */
export const formatAffiliateBps = (bps: number): string => `${formatGrouped(bps / 100)}%`;

/** Paise of what was typed; null for what is no amount above 0. */
export function rupeeInputToMinor(typed: string): number | null {
  const [rupees, paise] = formatPayAmount(typed)?.split('.') ?? [];
  const minor = Number(rupees) * 100 + Number(paise);
  return Number.isSafeInteger(minor) && minor > 0 ? minor : null;
}

/** Money that is there can be had, also when its share has been set to nothing since. */
export const isAffiliatePayoutShown = (shareBps: number, availableMinor: number): boolean =>
  shareBps > 0 || availableMinor > 0;

const asDay = (date: Date) =>
  date.toLocaleDateString('en-IN', { day: 'numeric', month: 'short', year: 'numeric' });

/** "7 Mar 2025" for "2025-03-07"; what is no day stays as it is. */
export function formatEarningDay(key: string): string {
  const [year = 0, month = 0, day = 0] = key.split('-').map(Number);
  return year > 0 && month > 0 && day > 0 ? asDay(new Date(year, month - 1, day)) : key;
}

export function formatJoinDay(joinedAt: string): string {
  const joined = new Date(joinedAt);
  return Number.isNaN(joined.getTime()) ? '—' : asDay(joined);
}

interface Referred {
  username: string | null;
  userNo: string;
}

/** Long numbers are cut in the middle. */
export function referredUserName({ username, userNo }: Referred): string {
  if (username?.trim()) return username.trim();
  return userNo.length <= 9 ? userNo : `${userNo.slice(0, 3)}…${userNo.slice(-5)}`;
}
