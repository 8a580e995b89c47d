/*
 * Shows the markets of one saved filter under a header from which it can be renamed, deleted or,
 * for a saved search, edited. A filter with criteria runs as a search and keeps the server's
 * order; one without asks for its market numbers and is put back into the order saved.
 * useFilterMarkets hides that difference and takes out ended markets, and the page then applies
 * the home search text. No copy of the filter is kept here, so a change shows once the parent
 * passes the new one.
 */
import { useMemo, useRef } from 'react';
import { useTranslation } from 'react-i18next';
import { Pressable } from 'react-native';

import { type MarketFilter, MAX_MARKETS_PER_FILTER } from '@/api/filters';
import { showAppAlert, useToast } from '@/core/show';
import { filterBySearchText, useHomeSearchQuery } from '@/features/feed/feedSearch';
import { FilterNameSheet } from '@/features/feed/FilterNameSheet';
import { useOpenMarkets } from '@/features/feed/liveEnded';
import { useTopicRefreshControl } from '@/features/feed/topicPageKit';
import { TopicPageScroll } from '@/features/feed/TopicPageScroll';
import { useMarketFilterActions } from '@/features/feed/useMarketFilters';
import { useMarketSearch } from '@/features/feed/useMarketSearch';
import { useTopicPageScroll } from '@/features/feed/useTopicPageScroll';
import type { DisplayMarket } from '@/market/types';
import { searchHref } from '@/navigation/links';
import { useNavigationGuard } from '@/navigation/useNavigationGuard';
import { Button } from '@/ui/buttons/Button';
import { ScreenState } from '@/ui/feedback/ScreenState';
import { useUserRefresh } from '@/ui/feedback/useUserRefresh';
import { EmptyStateCard } from '@/ui/frames/EmptyStateCard';
import type { IconName } from '@/ui/iconGlyphs';
import { Box, Icon, LETTER_ROOM, Text } from '@/ui/primitives';
import type { SheetHandle } from '@/ui/sheets/VelunBottomSheetModal';

import { useMarketsEnded } from './bitcoin/useMarketsEnded';
import { RemoveFromFilterButton } from './RemoveFromFilterButton';
import { SAVED_PAGE_GAP, SavedMarketCards, SavedMarketsSkeleton, SavedPageHeader } from './savedMarkets';
import type { ExplorePageProps } from './topicFeed';

interface Props extends ExplorePageProps {
  filter: MarketFilter;
  onDeleted: () => void;
}

const titlesOf = ({ title }: DisplayMarket) => [title];

/** The markets of a filter as the server finds them now; those of a list may have closed since. */
function useFilterMarkets({ criteria, marketNos }: MarketFilter, isActive: boolean) {
  // A list without markets has nothing to ask for: the search is skipped, the count is 0 at once
  // and loading stays false, so the page goes straight to its empty state.
  const hasSource = criteria !== null || marketNos.length > 0;
  const { facets, categorySlugs } = criteria ?? {};
  // Criteria and market numbers exclude each other in the request: where there are criteria, the
  // numbers are left out.
  const search = useMarketSearch(criteria?.q ?? '', {
    eventType: criteria?.eventType,
    categorySlug: categorySlugs?.join(','),
    facets: facets && JSON.stringify(facets),
    marketNos: criteria ? undefined : marketNos.join(','),
    limit: MAX_MARKETS_PER_FILTER,
    skip: !isActive || !hasSource,
  });
  const found = search.data?.data;
  // Numbers that the answer lacks fall out, because flatMap drops the empty array. With m3, m1, m2
  // saved and m1 and m3 found, the result is m3, m1.
  const listed = useMemo(() => {
    if (criteria || !found) return found ?? NO_MARKETS;
    const byNo = new Map(found.map((market) => [market.id, market]));
    // In the order in which they were saved; one just taken out goes before the next answer.
    return marketNos.flatMap((marketNo) => byNo.get(marketNo) ?? []);
  }, [criteria, found, marketNos]);
  const markets = useOpenMarkets(listed);
  // Where markets end, others open that a search would find.
  useMarketsEnded(listed, isActive && criteria !== null, () => void search.refetch());
  // The count is of open markets, before the home search narrows them. Null says that no answer is
  // there yet, which the header must be able to tell from 0.
  return {
    ...search,
    markets,
    count: found || !hasSource ? markets.length : null,
    loading: hasSource && search.loading,
  };
}

/**
 * One array for every call without an answer, so its identity stays the same and the memos that
 * depend on it hold.
 */
const NO_MARKETS: DisplayMarket[] = [];

/** The page of one saved filter: a search that runs anew each time, or a list of chosen markets. */
export function MarketFilterFeedPage({ filter, onDeleted, contentTopPadding, scrollY, isActive }: Props) {
  const { t } = useTranslation();
  const { show } = useToast();
  const { push } = useNavigationGuard();
  const { toggleMarket } = useMarketFilterActions();
  const isList = filter.kind === 'list';
  const { markets: found, count, loading, error, refetch } = useFilterMarkets(filter, isActive);
  const searchQuery = useHomeSearchQuery();
  const markets = useMemo(() => filterBySearchText(found, searchQuery, titlesOf), [found, searchQuery]);

  // Cards already there outrank loading and errors: the skeleton and the error are for a page
  // without a card to show, so a failed refresh leaves the markets standing.
  const nothing = markets.length === 0;
  const firstLoad = loading && nothing;
  const { scrollRef, onScroll } = useTopicPageScroll({ isActive, scrollY, searchQuery, ready: !nothing });
  const pull = useUserRefresh(loading, () => void refetch());
  const refreshControl = useTopicRefreshControl({ isActive, ...pull, contentTopPadding });

  // The last argument asks for taking out rather than adding. On a falsy result no message of
  // success is shown. The card itself goes when the changed filter arrives and useFilterMarkets no
  // longer meets its number.
  const removeMarket = async (marketNo: string) => {
    if (!(await toggleMarket(filter.id, marketNo, false))) return;
    show(t('filters.removedFromFilter', { count: 1, name: filter.name }), 'success');
  };
  // A saved search is opened with its id, to be edited; a list opens a plain search, to find more
  // markets for it.
  const openSearch = () => push(searchHref(isList ? undefined : filter.id));

  return (
    <TopicPageScroll
      {...{ scrollRef, onScroll, refreshControl, isActive, contentTopPadding }}
      gap={SAVED_PAGE_GAP}
    >
      <FilterHeader filter={filter} count={count} onEdit={openSearch} onDeleted={onDeleted} />
      <ScreenState
        loading={firstLoad}
        loadingComponent={<SavedMarketsSkeleton />}
        error={nothing ? error : null}
        errorTitle={t('explore.categoryLoadError')}
        onRetry={refetch}
        empty={nothing}
        emptyComponent={<EmptyFilter filter={filter} onSearch={openSearch} />}
      >
        <SavedMarketCards
          markets={markets}
          footerOf={
            isList
              ? ({ id }) => <RemoveFromFilterButton marketNo={id} onRemove={(no) => void removeMarket(no)} />
              : undefined
          }
        />
      </ScreenState>
    </TopicPageScroll>
  );
}

interface HeaderProps {
  filter: MarketFilter;
  /** Of the markets found; null until the first answer. */
  count: number | null;
  onEdit: () => void;
  onDeleted: () => void;
}

function FilterHeader({ filter, count, onEdit, onDeleted }: HeaderProps) {
  const { t } = useTranslation();
  const { rename, remove } = useMarketFilterActions();
  const nameSheet = useRef<SheetHandle>(null);
  const { id, name, kind, marketNos } = filter;

  // For a list, saved numbers without an open market count as closed: 5 saved and 3 open gives 3
  // markets and 2 closed. A saved search has no such number to compare with, so it shows what was
  // found.
  const caption = () => {
    // With 0 in place of null, a list of 5 would be announced as 5 closed until the answer came.
    if (count === null) return null;
    const found = t('filters.marketsCount', { count });
    if (kind === 'query') return `${t('filters.savedSearch')} · ${found}`;
    const closed = marketNos.length - count;
    return closed > 0 ? `${found} · ${t('filters.closedCount', { count: closed })}` : found;
  };
  // The parent hears of it only after the removal has succeeded; otherwise the page stays on the
  // filter.
  const deleteFilter = async () => {
    if (await remove(id)) onDeleted();
  };
  const askToDelete = () =>
    showAppAlert(t('filters.deleteTitle', { name }), t('filters.deleteBody'), [
      { text: t('common.cancel'), style: 'cancel' },
      { text: t('filters.delete'), style: 'destructive', onPress: () => void deleteFilter() },
    ]);

  // The sheet learns from the result of onSubmit whether the new name was taken: a null from
  // rename becomes false.
  return (
    <SavedPageHeader title={name} caption={caption()}>
      <Box flexDirection="row" flexWrap="wrap" gap="space2">
        {kind === 'query' && <PageAction icon="sliders" label={t('filters.editSearch')} onPress={onEdit} />}
        <PageAction icon="edit" label={t('filters.rename')} onPress={() => nameSheet.current?.present()} />
        <PageAction icon="close" label={t('filters.delete')} danger onPress={askToDelete} />
      </Box>
      <FilterNameSheet
        ref={nameSheet}
        mode="rename"
        initialName={name}
        onSubmit={async (next) => (await rename(id, next)) !== null}
      />
    </SavedPageHeader>
  );
}

interface PageActionProps {
  icon: IconName;
  label: string;
  danger?: boolean;
  onPress: () => void;
}

/**
 * The danger flag changes the colours and no more. An action that needs a question first has to
 * ask it in onPress, as askToDelete does.
 */
export const PageAction = ({ icon, label, danger = false, onPress }: PageActionProps) => (
  <Pressable role="button" aria-label={label} hitSlop={8} onPress={onPress}>
    <Box
      flexDirection="row"
      alignItems="center"
      gap="space1"
      borderWidth={1}
      borderColor="borderDefault"
      borderRadius="full"
      style={{ paddingHorizontal: 10, paddingVertical: 6 }}
    >
      <Icon name={icon} size={16} color={danger ? 'no500' : 'textSecondary'} />
      <Text
        variant="captionStrong"
        color={danger ? 'no500' : 'textPrimary'}
        {...LETTER_ROOM}
        numberOfLines={1}
      >
        {label}
      </Text>
    </Box>
  </Pressable>
);

/**
 * Stands where the cards would be. A list that still has saved numbers gets another text than one
 * that has none, since its markets were chosen but may have closed.
 */
function EmptyFilter({ filter, onSearch }: { filter: MarketFilter; onSearch: () => void }) {
  const { t } = useTranslation();
  const isList = filter.kind === 'list';
  const listBody = t(filter.marketNos.length > 0 ? 'filters.closedHint' : 'filters.emptyBody');
  return (
    <>
      <EmptyStateCard
        icon={isList ? 'bookmark' : 'search'}
        title={t(isList ? 'filters.emptyTitle' : 'filters.savedSearchEmpty')}
        description={isList ? listBody : undefined}
      />
      <Box paddingHorizontal="pageGutter">
        <Button
          title={t(isList ? 'filters.addMarkets' : 'filters.editSearch')}
          variant="secondary"
          size="md"
          onPress={onSearch}
        />
      </Box>
    </>
  );
}
