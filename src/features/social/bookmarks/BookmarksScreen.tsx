/*
 * Lists the bookmarked markets, with states for waiting, failure and an empty list. Rows come from
 * one hook, and its refetch serves both the pull to refresh and the retry button. Each row then
 * looks up its own market again, so a change of one market needn't pass through the list. The
 * realtime host is mounted with the screen and leaves with it.
 */
import { useCallback } from 'react';
import { useTranslation } from 'react-i18next';

import { useMarketEntity } from '@/api/useLiveMarks';
import { FeedList } from '@/features/feed/FeedList';
import { useNavigationGuard } from '@/navigation/useNavigationGuard';
import { CatalogRealtimeHost } from '@/realtime/catalogChannel';
import { useRs, useTheme } from '@/theme/theme';
import { HomeTopMarketRow, type TopMarketItem } from '@/ui/cards/HomeTopMarketRow';
import { RefreshControl } from '@/ui/feedback/RefreshControl';
import { ScreenState } from '@/ui/feedback/ScreenState';
import { SkeletonBlock } from '@/ui/feedback/SkeletonBlock';
import { useUserRefresh } from '@/ui/feedback/useUserRefresh';
import { StackSubScreen } from '@/ui/frames/StackSubScreen';
import { Box } from '@/ui/primitives';

import type { MarketRowItem } from './marketRows';
import { useBookmarkRows } from './useBookmarkRows';

/**
 * Stands outside the component, so the list gets the same function at every render.
 */
const keyOf = ({ market }: MarketRowItem) => market.id;

/** The markets that the user has bookmarked. */
export function BookmarksScreen() {
  const { t } = useTranslation();
  const { colors } = useTheme();
  const { openMarket } = useNavigationGuard();
  const { rows, loading, error, refetch } = useBookmarkRows();
  const refresh = useUserRefresh(loading, () => void refetch());
  const open = useCallback(({ market }: TopMarketItem) => void openMarket(market), [openMarket]);
  // Undefined for an empty list. The id is compared instead of an index, so a row drawn earlier
  // learns when it is no longer the last.
  const lastId = rows.at(-1)?.market.id;
  // Made anew only when the last row or the open handler changes; otherwise the list sees the same
  // function at each render.
  const renderItem = useCallback(
    ({ item }: { item: MarketRowItem }) => (
      <LiveRow item={item} isLast={item.market.id === lastId} onSelect={open} />
    ),
    [lastId, open],
  );
  // The placeholder shows while loading with no rows, or while loading again after an error. A
  // refresh with rows and no error leaves them visible.
  return (
    <StackSubScreen title={t('profile.savedMarkets')} scroll={false}>
      <CatalogRealtimeHost />
      <ScreenState
        loading={loading && (rows.length === 0 || error !== null)}
        loadingComponent={<Waiting />}
        error={error}
        errorTitle={t('profile.savedMarketsError')}
        onRetry={() => void refetch()}
        empty={rows.length === 0}
        emptyTitle={t('profile.savedMarketsEmpty')}
        emptyDescription={t('profile.savedMarketsEmptyHint')}
      >
        <FeedList
          data={rows}
          renderItem={renderItem}
          keyExtractor={keyOf}
          refreshControl={<RefreshControl {...refresh} tintColor={colors.textSecondary} />}
        />
      </ScreenState>
    </StackSubScreen>
  );
}

interface RowProps {
  item: MarketRowItem;
  isLast: boolean;
  onSelect: (item: TopMarketItem) => void;
}

/**
 * A component of its own because hooks can't be called in a loop over rows. The looked-up market
 * replaces the one in the item, while emoji and picture stay as the list made them.
 */
function LiveRow({ item, isLast, onSelect }: RowProps) {
  const market = useMarketEntity(item.market);
  return <HomeTopMarketRow item={{ ...item, market }} isLast={isLast} onSelect={onSelect} preferImageIcon />;
}

/**
 * Four blocks of fixed height stand in for rows whose number isn't known yet.
 */
function Waiting() {
  const rs = useRs();
  return (
    <Box padding="pageGutter" gap="space3">
      {[1, 2, 3, 4].map((place) => (
        <SkeletonBlock key={place} height={rs(118)} borderRadius="lg" />
      ))}
    </Box>
  );
}
