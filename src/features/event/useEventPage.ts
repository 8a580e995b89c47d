/*
 * Gathers what an event's screen draws into one page object, and returns it with the kind, the
 * hero, the list and the main market. The kind is settled first, as it picks the hero, whose
 * sortMarkets then goes into the list. The hero view and the main market are worked out from the
 * list's visible markets, not from all of the event's. Scroll positions are shared values, so they
 * can change without a render.
 */
import { useMemo } from 'react';
import { useSharedValue } from 'react-native-reanimated';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { useStableCallback } from '@/core/useStableCallback';
import { matchFormatFromMetadata } from '@/features/feed/eventMarketList';
import { coerceTennisMatch } from '@/features/sports/matches/tennisMatch';
import { useTradeSheet } from '@/navigation/useTradeSheet';
import { useNavigationGuard } from '@/navigation/useNavigationGuard';
import { useSafeBack } from '@/navigation/useSafeBack';
import { useRs } from '@/theme/theme';

import { EVENT_HEROES, type EventPage } from './eventHeroes';
import { resolveEventKind } from './eventKind';
import { featuredMarketOf, teamImagesOf } from './featuredMarket';
import { COLLAPSED_BAR_HEIGHT } from './header/EventDetailCollapsingHeader';
import { buildEventDetailHeroView, mainEventMarket } from './header/heroView';
import { useFootballTabs, useTennisTabs } from './list/sportTabs';
import { useEventMarketItems } from './list/useEventMarketItems';
import { type EventData, type useEventDetail, useEventMarketCategories } from './useEventDetail';

export type EventDetailRead = ReturnType<typeof useEventDetail>;

/** Everything that an event's screen is drawn from. */
export function useEventPage(event: EventData, detail: EventDetailRead, scrollTo: (y: number) => void) {
  const { football, future, marketsTotal, fetchedAt } = detail;
  const tennis = useMemo(() => coerceTennisMatch(event), [event]);
  const kind = resolveEventKind({ event, football, tennis, future });
  const hero = EVENT_HEROES[kind];
  // Categories are asked for only when the event has a football or a tennis match.
  const categories = useEventMarketCategories(event.eventNo, football !== null || tennis !== null);
  const list = useEventMarketItems({
    event,
    kind,
    football,
    tennis,
    categories,
    sortMarkets: hero?.sortMarkets,
  });

  const { visible, sorted } = list;
  // Keeps its identity as long as visible does; a new array at each render would defeat the two
  // memos below.
  const summaries = useMemo(() => visible.map(({ summary }) => summary), [visible]);
  const view = useMemo(
    () =>
      buildEventDetailHeroView({
        ...event,
        markets: summaries,
        marketCount: summaries.length,
      }),
    [event, summaries],
  );
  // The market is found by identity, so mainEventMarket has to return one of the very summaries it
  // was given. A copy would match nothing and leave null.
  const mainMarket = useMemo(() => {
    const main = mainEventMarket({ ...event, markets: summaries });
    return visible.find(({ summary }) => summary === main)?.market ?? null;
  }, [event, summaries, visible]);

  const { openMarket } = useNavigationGuard();
  const { openTrade } = useTradeSheet();

  const marketsTop = useSharedValue(0);
  const rs = useRs();
  const { top } = useSafeAreaInsets();
  const onViewMarkets = useStableCallback(() => {
    // Stops short by the height that stays covered at the top: the inset, plus the collapsed bar
    // when the kind has no hero. With a hero, markets at 300 and an inset of 40, it scrolls to
    // 260.
    const covered = top + (hero ? 0 : rs(COLLAPSED_BAR_HEIGHT));
    scrollTo(Math.max(0, marketsTop.get() - covered));
  });

  // Several hooks are called inside this literal, so it has to be reached on every render: no
  // early return may come before it, and no entry with a hook may become conditional.
  const page: EventPage = {
    event,
    view,
    football,
    future,
    tennis,
    footballTabs: useFootballTabs(football),
    tennisTabs: useTennisTabs(tennis),
    featuredMarket: useMemo(() => featuredMarketOf(event, visible), [event, visible]),
    teamImages: useMemo(() => teamImagesOf(event.featuredMarket?.marketNo, visible), [event, visible]),
    matchFormat: matchFormatFromMetadata(event.metadata),
    markets: useMemo(() => sorted.map(({ market }) => market), [sorted]),
    marketsTotal,
    fetchedAt,
    scrollY: useSharedValue(0),
    marketsTop,
    scoreCardBottom: useSharedValue(0),
    onBack: useSafeBack(),
    onViewMarkets,
    onOpen: openMarket,
    onTrade: openTrade,
  };
  return { page, kind, hero, list, mainMarket };
}
