import { useCallback, useEffect, useMemo, useState } from 'react';
import { useTranslation } from 'react-i18next';

import { type ReferralRow as Referral, referralsApi } from '@/api/referrals';
import { useSignedInRead } from '@/api/useSignedInRead';
import { FilterPills } from '@/ui/inputs/FilterPills';
import { useStableCallback } from '@/core/useStableCallback';
import type { TextKey } from '@/i18n/types';
import { useNavigationGuard } from '@/navigation/useNavigationGuard';

import type { ActivityTransaction } from '../activity/activityTransactions';
import type { usePortfolioActivity } from '../activity/usePortfolioActivity';
import { type BonusFilter, type BonusItem, bonusItems, passesBonusFilter } from './bonusItems';
import { HistoryList } from './HistoryList';
import { ReferralRow } from './ReferralRow';
import { WalletHistoryRow } from './WalletHistoryRow';

const FILTERS = {
  all: 'portfolio.filterAll',
  credited: 'wallet.statusApproved',
  pending: 'wallet.statusPending',
  failed: 'wallet.statusFailed',
} as const satisfies Record<BonusFilter, TextKey>;

interface Props {
  /** The lines of the user's own bonus money. */
  ledgerTransactions: readonly ActivityTransaction[];
  /** The feed that they are from. */
  feed: ReturnType<typeof usePortfolioActivity>;
  /** Asks again for all that the screen shows. */
  onRefresh: () => void;
}

const NOBODY: Referral[] = [];
const keyOf = ({ key }: BonusItem) => key;

/** What friends brought the user, and what became of the user's own bonus. */
export function ReferralBonusSection({ ledgerTransactions, feed, onRefresh }: Props) {
  const { t } = useTranslation();
  const { push } = useNavigationGuard();
  const [filter, setFilter] = useState<BonusFilter>('all');
  const { data, fetching, error, refetch } = useSignedInRead(
    referralsApi.endpoints.getMeReferrals,
    undefined,
  );
  const referrals = data?.referrals ?? NOBODY;
  const items = useMemo(() => bonusItems(referrals, ledgerTransactions), [referrals, ledgerTransactions]);
  const renderRow = useCallback(
    ({ referral, txn }: BonusItem) =>
      referral ? <ReferralRow item={referral} /> : <WalletHistoryRow txn={txn} onOpen={push} />,
    [push],
  );
  const hasLedger = filter === 'all' || filter === 'credited';
  // Friends come in one answer and show at once; lines of the history that are read later come in among them.
  const rows = items.filter((item) => passesBonusFilter(item, filter));
  // The newest pages of the history may hold other money only.
  const readsOn = rows.length === 0 && hasLedger && feed.hasNextPage && !feed.error;
  const readMore = useStableCallback(feed.fetchNextPage);
  useEffect(() => {
    if (readsOn && !feed.fetching) readMore();
  }, [readsOn, feed.fetching, readMore]);
  return (
    <HistoryList
      header={<FilterPills wraps labels={FILTERS} filter={filter} setFilter={setFilter} />}
      rows={rows}
      keyOf={keyOf}
      renderRow={renderRow}
      emptyText={t('portfolio.noBonusMovements')}
      isFetching={fetching || feed.fetching || readsOn}
      error={error ?? (hasLedger && feed.error)}
      hasNextPage={hasLedger && feed.hasNextPage}
      loadMore={feed.fetchNextPage}
      onRefresh={() => {
        onRefresh();
        void refetch();
      }}
    />
  );
}
