import { type ReactNode, useCallback } from 'react';
import { useTranslation } from 'react-i18next';

import { useNavigationGuard } from '@/navigation/useNavigationGuard';
import { useRs } from '@/theme/theme';
import { SkeletonBlock } from '@/ui/feedback/SkeletonBlock';
import { Box } from '@/ui/primitives';

import type { ActivityTransaction } from '../activity/activityTransactions';
import type { usePortfolioActivity } from '../activity/usePortfolioActivity';
import { HistoryList } from './HistoryList';
import { type Direction, PortfolioActivityFilters } from './PortfolioActivityFilters';
import { WalletHistoryRow } from './WalletHistoryRow';

const MOVES: Record<Direction, (txn: ActivityTransaction) => boolean> = {
  all: () => true,
  credit: ({ amount, neutralAmount }) => !neutralAmount && amount > 0,
  debit: ({ amount, neutralAmount }) => !neutralAmount && amount < 0,
};

interface Props {
  /** Above the filter. */
  header?: ReactNode;
  transactions: readonly ActivityTransaction[];
  /** The feed that they are from. */
  feed: ReturnType<typeof usePortfolioActivity>;
  direction: Direction;
  onDirectionChange: (direction: Direction) => void;
  onRefresh: () => void;
}

const keyOf = ({ id }: ActivityTransaction) => id;

/** Movements of the user's money, newest first. */
export function WalletHistorySection({
  header,
  transactions,
  feed,
  direction,
  onDirectionChange,
  onRefresh,
}: Props) {
  const { t } = useTranslation();
  const { push } = useNavigationGuard();
  const renderRow = useCallback(
    (txn: ActivityTransaction) => <WalletHistoryRow txn={txn} onOpen={push} />,
    [push],
  );
  const { fetching, error, hasNextPage, fetchNextPage } = feed;
  const isFilterShown = fetching || transactions.length > 0 || direction !== 'all';
  return (
    <HistoryList
      header={
        <>
          {header}
          {isFilterShown && <PortfolioActivityFilters active={direction} onChange={onDirectionChange} />}
        </>
      }
      rows={transactions.filter(MOVES[direction])}
      keyOf={keyOf}
      renderRow={renderRow}
      emptyText={t('portfolio.noWalletMovements')}
      skeleton={<Skeleton />}
      isFetching={fetching}
      error={error}
      hasNextPage={hasNextPage}
      loadMore={fetchNextPage}
      onRefresh={onRefresh}
    />
  );
}

const ROWS = [1, 2, 3, 4, 5];

function Skeleton() {
  const rs = useRs();
  return ROWS.map((row) => (
    <Box key={row} flexDirection="row" alignItems="center" gap="space3" paddingVertical="space3">
      <SkeletonBlock width={rs(32)} height={rs(32)} borderRadius="full" />
      <Box flex={1} gap="space2">
        <SkeletonBlock width="72%" height={12} />
        <SkeletonBlock width="48%" height={10} />
      </Box>
      <SkeletonBlock width={rs(64)} height={12} />
    </Box>
  ));
}
