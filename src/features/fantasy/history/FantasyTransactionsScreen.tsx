/*
 * Lists the user's fantasy money movements page by page, with optional filter pills. The wallet's
 * activity feed supplies the raw transactions, which are collapsed and filtered on the device, so
 * a loaded page may add few rows or none. The empty view, the skeleton and the button for more are
 * therefore chosen from both the visible rows and whether further pages exist. Coming back to the
 * screen, pulling down and loading more all work on that same feed.
 */
import type { ListRenderItem } from '@shopify/flash-list';
import { useCallback, useMemo, useState } from 'react';
import { useTranslation } from 'react-i18next';
import { Pressable } from 'react-native';

import { invalidatePortfolioActivityQueries } from '@/api/invalidation';
import { FeedList } from '@/features/feed/FeedList';
import { useLoadMore } from '@/features/feed/useLoadMore';
import { usePortfolioActivity } from '@/features/wallet/activity/usePortfolioActivity';
import { useOptionalIsFocused } from '@/navigation/useOptionalIsFocused';
import { useRefreshOnFocus } from '@/navigation/useRefreshOnReturn';
import { useRs, useTheme } from '@/theme/theme';
import { Button } from '@/ui/buttons/Button';
import { RefreshControl } from '@/ui/feedback/RefreshControl';
import { SkeletonBlock } from '@/ui/feedback/SkeletonBlock';
import { useUserRefresh } from '@/ui/feedback/useUserRefresh';
import { StackSubScreen } from '@/ui/frames/StackSubScreen';
import { FilterPills } from '@/ui/inputs/FilterPills';
import { Box, Icon } from '@/ui/primitives';

import { FantasyListState } from '../kit/FantasyListState';
import {
  FANTASY_TXN_FILTERS,
  type FantasyTransaction,
  type FantasyTxnFilter,
  filterFantasyTransactions,
} from './fantasyTransactions';
import { FantasyTransactionRow } from './FantasyTransactionRow';

const keyOf = ({ id }: FantasyTransaction) => id;

/** Contest fees and prizes, and the money that came in and went out. */
export function FantasyTransactionsScreen() {
  const { t } = useTranslation();
  const { spacing } = useTheme();
  const [filter, setFilter] = useState<FantasyTxnFilter>('all');
  // Only shows or hides the pills. The chosen filter is kept apart and stays in force while they
  // are hidden.
  const [isFiltering, setFiltering] = useState(false);
  const feed = usePortfolioActivity();
  const { transactions, fetching, error, hasNextPage } = feed;
  // Runs over all the pages loaded so far, because the end of a withdrawal and its hold may lie on
  // different pages. A pending row can thus vanish or appear as more is loaded.
  const rows = useMemo(() => filterFantasyTransactions(transactions, filter), [transactions, filter]);
  useRefreshOnFocus(invalidatePortfolioActivityQueries, useOptionalIsFocused());
  const pull = useUserRefresh(fetching, feed.refetch);
  // Is given the number of rows that pass the filter, not the number of transactions loaded.
  const more = useLoadMore(
    { hasNextPage, isFetching: fetching, error, loadMore: feed.fetchNextPage },
    rows.length,
  );
  // Fetching for any reason other than the button for more. With no rows it brings up the
  // skeleton, and it hides the button so that the two don't show together.
  const isWaiting = fetching && !more.loading;

  // Depends on the number of rows because a longer list has a new last row, and the row that was
  // last must lose that flag.
  const renderItem = useCallback<ListRenderItem<FantasyTransaction>>(
    ({ item, index }) => (
      <FantasyTransactionRow txn={item} isFirst={index === 0} isLast={index === rows.length - 1} />
    ),
    [rows.length],
  );
  // The screen's own scrolling is off because the list scrolls itself. When a filter leaves no
  // rows but pages remain, the list isn't declared empty, and the footer offers to load more.
  return (
    <StackSubScreen
      title={t('fantasy.recentTransactions')}
      scroll={false}
      rightAction={<FilterButton expanded={isFiltering} onPress={() => setFiltering(!isFiltering)} />}
    >
      <FeedList
        data={rows}
        renderItem={renderItem}
        keyExtractor={keyOf}
        refreshControl={<RefreshControl {...pull} />}
        contentContainerStyle={{ paddingTop: spacing.space4, paddingBottom: spacing.space6 }}
        ListHeaderComponent={
          isFiltering ? (
            <FilterPills wraps labels={FANTASY_TXN_FILTERS} filter={filter} setFilter={setFilter} />
          ) : null
        }
        ListEmptyComponent={
          isWaiting ? (
            <Skeleton />
          ) : (
            <Box paddingHorizontal="pageGutter">
              <FantasyListState
                loading={false}
                error={error}
                empty={!hasNextPage} // further pages may still hold some
                emptyIcon="wallet"
                emptyTitle={t('fantasy.noTransactions')}
                emptyBody={t('fantasy.noTransactionsBody')}
              />
            </Box>
          )
        }
        ListFooterComponent={
          hasNextPage && !(rows.length === 0 && isWaiting) ? (
            <Box paddingHorizontal="pageGutter" paddingTop="space3">
              <Button
                variant="secondary"
                title={t('common.loadMore')}
                loading={more.loading}
                onPress={more.onPress}
              />
            </Box>
          ) : null
        }
      />
    </StackSubScreen>
  );
}

/**
 * The padding of 11 on each side brings a 22 point icon to 44 before scaling. The negative
 * vertical margin takes the extra height back, so the header doesn't grow.
 */
function FilterButton({ expanded, onPress }: { expanded: boolean; onPress: () => void }) {
  const { t } = useTranslation();
  const rs = useRs();
  return (
    <Pressable
      role="button"
      aria-label={t('fantasy.filters')}
      aria-expanded={expanded}
      hitSlop={8}
      onPress={onPress}
      style={ROOM}
    >
      <Icon name="filter" size={rs(22)} color={expanded ? 'brand600' : 'textPrimary'} />
    </Pressable>
  );
}

/** For a finger, also in browsers, which know no slop. */
const ROOM = { padding: 11, marginVertical: -11 };

/**
 * Serve only as keys, one for each placeholder row.
 */
const ROWS = [1, 2, 3, 4, 5];

function Skeleton() {
  const rs = useRs();
  return (
    <Box gap="space3" paddingHorizontal="pageGutter">
      {ROWS.map((row) => (
        <SkeletonBlock key={row} height={rs(84)} borderRadius="lg" />
      ))}
    </Box>
  );
}
