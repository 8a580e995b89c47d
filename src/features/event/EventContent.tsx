/*
 * Puts an event's page into one virtualized list: the hero or the room for the header, then tabs
 * and category chips, then the market cards. useEventPage supplies the page, the hero and the
 * grouped list; useEventPaging tells what is loading and whether more can be fetched. From these
 * the component decides if rows are shown, and otherwise gives the list no data so that its empty
 * slot shows a panel, a skeleton or a message. Scroll position and header height travel as shared
 * values, so scrolling does not need a React render.
 */
import type { FlashListRef } from '@shopify/flash-list';
import { useCallback, useRef, useState } from 'react';
import { useTranslation } from 'react-i18next';
import { View } from 'react-native';
import Animated, {
  type SharedValue,
  useAnimatedScrollHandler,
  useAnimatedStyle,
  useSharedValue,
} from 'react-native-reanimated';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { FeedList, KEEP_OFFSET } from '@/features/feed/FeedList';
import { TopicLoadMoreButton, useTopicRefreshControl } from '@/features/feed/topicPageKit';
import { useRs, useTheme } from '@/theme/theme';
import { StatusPill } from '@/ui/badges/StatusPill';
import { Box, StatusBarChrome, Text } from '@/ui/primitives';

import { EventDetailMarketsSkeleton } from './EventDetailSkeletons';
import { EventMarketCard } from './EventMarketCard';
import {
  EVENT_DETAIL_HEADER_FALLBACK_HEIGHT,
  EventDetailCollapsingHeader,
} from './header/EventDetailCollapsingHeader';
import type { EventRenderItem } from './list/eventMarketList';
import { type GroupChoices, GroupChoicesContext } from './list/groupChoices';
import { GroupedMarketCard } from './list/GroupedMarketCard';
import { MarketCategoryChips } from './list/MarketCategoryChips';
import { useHeldOrder } from './list/useHeldOrder';
import type { EventData } from './useEventDetail';
import { type EventDetailRead, useEventPage } from './useEventPage';
import { useEventPaging } from './useEventPaging';

interface Props {
  event: EventData;
  detail: EventDetailRead;
}

/** An event's hero, and below it the markets: all in one list, so that eighty of them scroll well. */
export function EventContent({ event, detail }: Props) {
  const { t } = useTranslation();
  const { layout } = useTheme();
  const rs = useRs();
  const { top, bottom } = useSafeAreaInsets();
  // Needed by scrollTo, which useEventPage takes before the list below has been rendered.
  const scroller = useRef<FlashListRef<EventRenderItem>>(null);
  // Keeps one identity for the life of the component. Until the list is mounted the ref is null
  // and the call does nothing.
  const scrollTo = useCallback(
    (offset: number) => scroller.current?.scrollToOffset({ offset, animated: true }),
    [],
  );
  const { page, kind, hero, list, mainMarket } = useEventPage(event, detail, scrollTo);
  const { scrollY, marketsTop, onOpen, onTrade } = page;
  const { ending } = page.view;
  const { categories, visible } = list;
  // Counts the visible markets, not the rows, so it can be true while the list has no items. The
  // empty text uses that difference to say that nothing matches instead of that there are no
  // markets yet.
  const hasMarkets = visible.length > 0;
  // Football events and football futures ask for every page at once; the other kinds do not.
  const paging = useEventPaging(detail, {
    loadsAll: kind === 'football' || kind === 'footballFuture',
    shownCount: visible.length,
    allEnded: list.allEnded,
  });

  // Starts at a fallback height so that the first markets do not lie under the header before its
  // real height is known.
  const expandedHeight = useSharedValue(EVENT_DETAIL_HEADER_FALLBACK_HEIGHT);
  const onScroll = useAnimatedScrollHandler(({ contentOffset }) => scrollY.set(contentOffset.y));
  const refreshControl = useTopicRefreshControl({ isActive: true, ...paging, contentTopPadding: top });
  // One Map per mounted screen, held above the list so that a choice outlives the row it was made
  // in and the market it names. The lazy initializer keeps later renders from building a new one.
  // Writing to the Map does not render anything by itself.
  const [choices] = useState<GroupChoices>(() => new Map<string, string>());

  // Turns a missing hero, a missing panel function and an undefined result into the same null,
  // which is what the checks below compare with.
  const panel = hero?.panel?.(page) ?? null;
  // A panel takes the place of the markets even when they have loaded, and it is shown in place of
  // the skeleton while they load.
  const showsMarkets = panel === null && !paging.loading;
  // Row order is held while the user can see the markets and released during a refresh or while no
  // markets are shown, so cards do not jump under a finger.
  const items = useHeldOrder(list.items, showsMarkets && !paging.refreshing);
  const compact = kind === 'football' || kind === 'cricket';
  // The list reuses its cells, so the group's key makes React mount a fresh card when a cell
  // passes to another group. A hero's card function may return nothing for a market, which then
  // gets the general card.
  const renderItem = ({ item }: { item: EventRenderItem }) => (
    <Box paddingHorizontal="pageGutter">
      {item.type === 'group' ? (
        <GroupedMarketCard key={item.group.groupKey} group={item.group} {...{ onOpen, onTrade, compact }} />
      ) : (
        (hero?.card?.(item.market, page) ?? <EventMarketCard market={item.market} {...{ onOpen, onTrade }} />)
      )}
    </Box>
  );

  // The general header stands outside the list because it collapses over it, while an event's own
  // hero scrolls inside the list header. A hero's overlay, or the status bar fill in its color,
  // comes last in order to lie on top.
  return (
    <GroupChoicesContext value={choices}>
      {!hero && (
        <EventDetailCollapsingHeader
          view={page.view}
          mainMarket={mainMarket}
          onBack={page.onBack}
          onTradeNow={page.onViewMarkets}
          marketsCountLoading={detail.marketsListLoading}
          statsLoading={detail.heroStatsLoading}
          scrollY={scrollY}
          expandedHeight={expandedHeight}
          externalFixtureId={event.externalFixtureId ?? null}
          featuredMarket={event.featuredMarket ?? null}
          teamImages={page.teamImages}
        />
      )}
      <FeedList
        ref={scroller}
        data={showsMarkets ? items : NO_ITEMS}
        renderItem={renderItem}
        keyExtractor={keyOf}
        getItemType={typeOf}
        ItemSeparatorComponent={RowGap}
        ListHeaderComponent={
          <>
            {hero ? hero.hero(page) : <HeaderRoom height={expandedHeight} />}
            <View
              onLayout={({ nativeEvent }) => marketsTop.set(nativeEvent.layout.y)}
              style={{ paddingVertical: layout.sectionGap / 2, gap: layout.sectionGap / 2 }}
            >
              {hero?.tabs?.(page)}
              {showsMarkets && hasMarkets && categories.length > 0 && (
                <MarketCategoryChips
                  categories={categories}
                  value={list.categoryId}
                  onChange={list.chooseCategory}
                />
              )}
            </View>
          </>
        }
        ListEmptyComponent={
          paging.loading && panel === null ? (
            <EventDetailMarketsSkeleton />
          ) : (
            <>
              {panel ?? (
                <Box alignItems="center" gap="space2" padding="pageGutter">
                  {hero && ending && (
                    <StatusPill kind={ending.kind} compact>
                      {t(ending.label)}
                    </StatusPill>
                  )}
                  <Text variant="body" color="textSecondary" textAlign="center">
                    {t(hasMarkets ? 'event.noMarketsMatch' : 'event.noMarketsYet')}
                  </Text>
                </Box>
              )}
            </>
          )
        }
        ListFooterComponent={
          showsMarkets && paging.canLoadMore ? (
            <View style={{ paddingTop: layout.sectionGap / 2 }}>
              <TopicLoadMoreButton loading={paging.loadingMore} onPress={paging.onLoadMore} />
            </View>
          ) : undefined
        }
        maintainVisibleContentPosition={KEEP_OFFSET}
        onScroll={onScroll}
        refreshControl={refreshControl}
        contentContainerStyle={{ paddingBottom: bottom + rs(24) }}
      />
      {hero && (hero.overlay ? hero.overlay(page) : <StatusBarChrome fillColor={hero.color} />)}
    </GroupChoicesContext>
  );
}

/**
 * A shared constant, so the list gets the same reference on each render that shows no rows.
 */
const NO_ITEMS: readonly EventRenderItem[] = [];

/**
 * The prefix keeps a group from sharing a key with a market: a group '70' becomes 'group 70',
 * while the market stays '70'.
 */
const keyOf = (item: EventRenderItem) =>
  item.type === 'group' ? `group ${item.group.groupKey}` : item.market.id;
/**
 * Lets the list reuse a group's cell for a group and a single market's cell for a single market,
 * whose layouts differ.
 */
const typeOf = ({ type }: EventRenderItem) => type;

/**
 * Defined at module level so that its identity is stable; an inline function would remount the
 * gaps on each render.
 */
const RowGap = () => <View style={{ height: useTheme().layout.outcomeCardStackGap }} />;

/** The room below the header that lies over the page. */
function HeaderRoom({ height }: { height: SharedValue<number> }) {
  // The height is read inside the worklet, so the room follows the shared value without rendering
  // the list header again.
  const style = useAnimatedStyle(() => ({ height: height.get() }));
  return <Animated.View style={style} />;
}
