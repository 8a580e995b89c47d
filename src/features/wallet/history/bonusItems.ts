import type { ReferralRow } from '@/api/referrals';

import type { ActivityTransaction } from '../activity/activityTransactions';
import { requestTimeMs } from './requestTime';

/** A bonus for a friend, or a line of the user's own bonus money. */
export type BonusItem = { key: string; timeMs: number } & (
  | { referral: ReferralRow; txn?: undefined }
  | { txn: ActivityTransaction; referral?: undefined }
);

export type BonusFilter = 'all' | 'credited' | 'pending' | 'failed';

/** What the list of friends doesn't tell itself. */
export const isBonusLine = ({ kind, meta }: ActivityTransaction) =>
  kind === 'bonus_expiry' || (kind === 'referral' && meta?.role !== 'referrer');

const timeOf = (createdAt: string) => requestTimeMs(createdAt) ?? 0;

/** Newest first; of the same time, friends first. */
export function bonusItems(
  referrals: readonly ReferralRow[],
  transactions: readonly ActivityTransaction[],
): BonusItem[] {
  return [
    ...referrals.map((referral) => {
      const { userNo, username, createdAt } = referral;
      return { key: `referral-${username ?? userNo}-${createdAt}`, timeMs: timeOf(createdAt), referral };
    }),
    ...transactions.map((txn) => ({ key: `ledger-${txn.id}`, timeMs: timeOf(txn.createdAt), txn })),
  ].sort((one, other) => other.timeMs - one.timeMs);
}

/** What stands in the wallet's history has been credited. */
export function passesBonusFilter({ referral }: BonusItem, filter: BonusFilter): boolean {
  if (filter === 'all') return true;
  const status = referral ? referral.status : 'credited';
  return (status === 'skipped' ? 'failed' : status) === filter;
}
