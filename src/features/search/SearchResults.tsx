/*
 * Looks for markets by words and scope and shows them as a list, or else a skeleton, an error or a
 * line saying that there are none. `useFound` turns the scope into a request, filters the answer
 * and bundles everything into one memoised object, which `SearchResults` defers and `Results`
 * draws. Since words, scope and markets travel together, a deferred render never mixes values from
 * different renders. A number that rises with each answer to another search remounts the list.
 */
import type { TFunction } from 'i18next';
import { memo, type ReactNode, useDeferredValue, useEffect, useMemo, useState } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet } from 'react-native';
import Animated, { useAnimatedStyle, useSharedValue, withDelay, withTiming } from 'react-native-reanimated';

import { type MarketFilter, MAX_MARKETS_PER_FILTER } from '@/api/filters';
import { FeedList } from '@/features/feed/FeedList';
import { useOpenMarkets } from '@/features/feed/liveEnded';
import { useMarketSearch } from '@/features/feed/useMarketSearch';
import { useMarketsEnded } from '@/features/topics/bitcoin/useMarketsEnded';
import type { DisplayMarket } from '@/market/types';
import { useTradeSheet } from '@/navigation/useTradeSheet';
import { useNavigationGuard } from '@/navigation/useNavigationGuard';
import { motionTiming, useMotionDuration } from '@/theme/motion';
import { useRs } from '@/theme/theme';
import { useTellFewer } from '@/ui/doubleTap';
import { ScreenState } from '@/ui/feedback/ScreenState';
import { SkeletonBlock } from '@/ui/feedback/SkeletonBlock';
import { Box, Text } from '@/ui/primitives';

import { SearchResultCard } from './SearchResultCard';
import { scopeQuery, type SearchScope } from './searchScope';

interface Sought {
  query: string;
  scope: SearchScope;
  filters: readonly MarketFilter[];
}

interface Controls {
  selection: readonly string[];
  /** Missing for whoever has no lists to put markets into. */
  onToggleSelect?: (marketNo: string) => void;
  /**
   * Required, yet it reaches the cards only while a list of the user is in view.
   */
  onRemove: (marketNo: string) => void;
}

/**
 * One shared array: a new one at each render would change `found` and rerun the memos that depend
 * on it.
 */
const NONE: DisplayMarket[] = [];

function useFound({ query, scope, filters }: Sought) {
  const { skip, ...narrowing } = useMemo(() => scopeQuery(scope, filters), [scope, filters]);
  const { marketNos } = narrowing;
  // A list asks for as many markets as a filter can hold; other scopes leave the limit to the
  // search hook.
  const limit = marketNos === undefined ? undefined : MAX_MARKETS_PER_FILTER;
  const { data, loading, error, refetch } = useMarketSearch(query, { ...narrowing, limit, skip });
  // The search that was answered last, and a count of the changes. If 'a' is answered and 'ab' is
  // typed, `isOther` holds until the answer to 'ab' comes, and then `no` goes from 0 to 1. A
  // failed request leaves this as it was, so its error still counts as that of another search.
  const [answered, setAnswered] = useState({ query, scope, no: 0 });
  // Scopes are compared by identity: an equal one that was newly made counts as another.
  const isOther = answered.query !== query || answered.scope !== scope;
  // Set while rendering, so React renders again before it goes on to the children; in an effect,
  // the new markets would first be drawn under the old number. It can't loop, as the next pass
  // finds both values equal.
  if (!loading && !error && isOther) setAnswered({ query, scope, no: answered.no + 1 });
  // While new words are looked for, the markets found last stay; in another place they would be wrong.
  const isElsewhere = loading && answered.scope !== scope;
  const found = skip || !data || isElsewhere ? NONE : data.data;
  // For a list, `marketNos` is one string joined by commas: '12,15' lets only the markets 12 and
  // 15 through, in the order of the answer.
  const wanted = useMemo(() => {
    if (marketNos === undefined) return found;
    // One just taken out of the list goes before the next answer.
    const own = new Set(marketNos.split(','));
    return found.filter(({ id }) => own.has(id));
  }, [found, marketNos]);
  const markets = useOpenMarkets(wanted);
  // Where markets end, others open that match.
  useMarketsEnded(wanted, !skip && marketNos === undefined, () => void refetch());
  // Keeps its identity while nothing in it changes. A fresh object at each render would start a
  // deferred render every time and make the memo of `Results` useless.
  return useMemo(
    () => ({ query, scope, skip, markets, answerNo: answered.no, isOther, loading, error, refetch }),
    [query, scope, skip, markets, answered.no, isOther, loading, error, refetch],
  );
}

/** The markets that match. The list changes when there is time for it: what the user types goes first. */
export const SearchResults = memo(function SearchResults({
  query,
  scope,
  filters,
  ...controls
}: Sought & Controls) {
  return <Results found={useDeferredValue(useFound({ query, scope, filters }))} {...controls} />;
});

const Results = memo(function Results({
  found,
  ...controls
}: { found: ReturnType<typeof useFound> } & Controls) {
  const { t } = useTranslation();
  const { markets, isOther, loading, refetch } = found;
  const nothing = markets.length === 0;
  // Markets that ended have others asked for: when that fails, the rest of them stays.
  const error = nothing || isOther ? found.error : null;
  // The skeleton replaces the content only when there are no markets to keep, or when a shown
  // error is being retried. Otherwise the old list stays during loading.
  return (
    <ScreenState
      loading={loading && (nothing || Boolean(error))}
      loadingComponent={<Waiting />}
      error={error}
      onRetry={() => void refetch()}
      empty={nothing}
      emptyComponent={<Empty text={emptyText(found, t)} />}
    >
      <FadedWhile waiting={loading && isOther}>
        {/* Each answer begins at the top. */}
        <ResultList key={found.answerNo} {...found} {...controls} />
      </FadedWhile>
    </ScreenState>
  );
});

const FADE_AFTER_MS = 300;

/** Tells that these are still the markets of the search before. Most answers come sooner. */
function FadedWhile({ waiting, children }: { waiting: boolean; children: ReactNode }) {
  const duration = useMotionDuration();
  const opacity = useSharedValue(1);
  // Dimming waits, brightening doesn't. An answer after 200 ms replaces the delayed animation
  // before it has begun, so the list never dims.
  useEffect(() => {
    const fade = withTiming(waiting ? 0.5 : 1, motionTiming(duration));
    opacity.set(waiting ? withDelay(FADE_AFTER_MS, fade) : fade);
  }, [waiting, duration, opacity]);
  const faded = useAnimatedStyle(() => ({ opacity: opacity.get() }));
  return <Animated.View style={[styles.fill, faded]}>{children}</Animated.View>;
}

const styles = StyleSheet.create({ fill: { flex: 1 } });

const keyOf = ({ id }: DisplayMarket) => id;

function ResultList({
  scope,
  markets,
  selection,
  onToggleSelect,
  onRemove,
}: ReturnType<typeof useFound> & Controls) {
  useTellFewer(markets.length);
  const rs = useRs();
  const { openMarket } = useNavigationGuard();
  const { openTrade } = useTradeSheet();
  // A set, so that each row needn't walk through the whole selection.
  const selected = useMemo(() => new Set(selection), [selection]);
  const isList = scope.kind === 'myFilter';
  return (
    <FeedList
      data={markets}
      keyExtractor={keyOf}
      renderItem={({ item }) => (
        <Box paddingHorizontal="pageGutter" style={{ paddingBottom: 10 }}>
          <SearchResultCard
            market={item}
            onOpen={openMarket}
            onTrade={openTrade}
            onRemove={isList ? onRemove : undefined}
            selected={selected.has(item.id)}
            onToggleSelect={onToggleSelect}
          />
        </Box>
      )}
      keyboardDismissMode="on-drag"
      contentContainerStyle={{ paddingTop: rs(4), paddingBottom: rs(14) }}
    />
  );
}

const Waiting = () => (
  <Box testID="search-loading" paddingHorizontal="pageGutter" paddingTop="space1" style={{ gap: 10 }}>
    {Array.from({ length: 4 }, (_, at) => (
      <SkeletonBlock key={at} height={118} borderRadius="lg" />
    ))}
  </Box>
);

const Empty = ({ text }: { text: string }) => (
  <Box alignItems="center" paddingHorizontal="pageGutter" style={{ paddingVertical: 48 }}>
    <Text variant="body" color="textSecondary" textAlign="center" accessibilityLiveRegion="polite">
      {text}
    </Text>
  </Box>
);

/**
 * The order decides: a skipped search comes first, then the words, then the scope. Looking for
 * 'cup' within a category thus names 'cup' and not the category.
 */
function emptyText({ query, scope, skip }: ReturnType<typeof useFound>, t: TFunction): string {
  if (skip) return t('filters.filterEmpty');
  if (query) return t('explore.searchEmpty', { query });
  if (scope.kind === 'myFilter') return t('filters.filterEmpty');
  if (scope.kind === 'all') return t('explore.searchHint');
  const category = scope.category.label;
  return t(scope.subcategories.length > 0 ? 'filters.subcategoryEmpty' : 'filters.categoryEmpty', {
    category,
  });
}
