/*
 * Takes an event's markets from the server's answer to the items of its list. Each summary becomes
 * a card, and those that can't be displayed or have ended live drop out. What is left is put in
 * order, bundled into groups, led by the hot ones and narrowed to the chosen category. Every stage
 * is memoized on the one before, so a stage that hands back a new array without need makes all
 * later ones run again.
 */
import { useMemo, useState } from 'react';
import { useTranslation } from 'react-i18next';

import type { EventMarketCategory } from '@/api/catalog';
import { useLiveHiddenMarketNos } from '@/features/feed/liveEnded';
import { orderCricketResultMarkets } from '@/features/sports/cricket/cricketResults';
import type { FootballMatch } from '@/features/sports/matches/footballMatch';
import type { TennisMatch } from '@/features/sports/matches/tennisMatch';
import { isDisplayableMarket } from '@/market/marketStatus';
import type { EventMarketSummary } from '@/market/types';

import type { EventKind } from '../eventKind';
import type { EventData } from '../useEventDetail';
import {
  buildEventMarketRenderItems,
  type EventMarketItem,
  filterEventMarketList,
  pinHotRenderItemsFirst,
  sortFootballMarketCards,
  sortTennisMarketCards,
} from './eventMarketList';
import { footballMarketRefsOf, mapEventMarketForDisplay } from './mapEventMarketForDisplay';
import {
  ALL_CATEGORY_ID,
  deriveCricketMarketCategories,
  deriveFootballMarketCategories,
  deriveTennisMarketCategories,
  filterRenderItemsByCategory,
  type MarketCategory,
} from './marketCategories';

/**
 * The summary travels with its card, so a sorter given by the caller can use fields that the card
 * doesn't carry.
 */
export interface EventListItem extends EventMarketItem {
  summary: EventMarketSummary;
}

interface Options {
  event: EventData;
  kind: EventKind;
  football: FootballMatch | null;
  tennis: TennisMatch | null;
  /** Null until they are there. */
  categories: readonly EventMarketCategory[] | null;
  /** The kind's own order. */
  sortMarkets?: (items: readonly EventListItem[]) => EventListItem[];
}

const NO_CATEGORIES: readonly MarketCategory[] = [];

/** The markets of an event's screen, from its answer to the cards. */
export function useEventMarketItems({
  event,
  kind,
  football,
  tennis,
  categories: known,
  sortMarkets,
}: Options) {
  const { t } = useTranslation();
  const { markets, featuredMarket, metadata } = event;

  const displayable = useMemo(() => {
    // One lookup for all markets of the match, made before the loop.
    const footballMarketRefs = football ? footballMarketRefsOf(football) : undefined;
    return markets
      .map((summary): EventListItem => {
        const market = mapEventMarketForDisplay(summary, event, { football, footballMarketRefs, tennis, t });
        return { summary, market };
      })
      .filter(({ market }) => isDisplayableMarket(market));
  }, [event, markets, football, tennis, t]);

  const marketNos = useMemo(() => displayable.map(({ market }) => market.id), [displayable]);
  const hidden = useLiveHiddenMarketNos(marketNos);
  // With nothing hidden the same array goes on, which spares the categories and the sorting below
  // a new run.
  const visible = useMemo(
    () => (hidden.size === 0 ? displayable : displayable.filter(({ market }) => !hidden.has(market.id))),
    [displayable, hidden],
  );

  // Derived from the visible markets, so a category goes when its last market does. Cricket names
  // its categories itself; football and tennis wait for the server's.
  const categories = useMemo(() => {
    const shown = visible.map(({ market }) => market);
    if (kind === 'cricket') return deriveCricketMarketCategories(shown);
    if (kind === 'football') return deriveFootballMarketCategories(shown, known);
    return kind === 'tennis' ? deriveTennisMarketCategories(shown, known) : NO_CATEGORIES;
  }, [kind, visible, known]);
  const [chosenId, chooseCategory] = useState(ALL_CATEGORY_ID);
  // The chosen category can vanish along with its markets. "All" counts as offered even when the
  // list of categories is empty.
  const isOffered = chosenId === ALL_CATEGORY_ID || categories.some(({ id }) => id === chosenId);
  // Resets the choice while rendering; React renders again right away, and `categoryId` is already
  // right in this pass.
  if (!isOffered) chooseCategory(ALL_CATEGORY_ID);
  const categoryId = isOffered ? chosenId : ALL_CATEGORY_ID;

  // `sortMarkets` is a dependency, so a function made anew on each render would sort each time.
  const sorted = useMemo(() => {
    const listed = filterEventMarketList(visible, {
      searchQuery: '',
      filter: 'all',
      sort: 'trending',
      featuredMarketNo: featuredMarket?.marketNo,
    });
    // A football match decides before the caller's order, and that one before tennis. The football
    // sort is stable, so pins and the trending order still settle cards with equal keys.
    if (football) return sortFootballMarketCards(listed, football);
    if (sortMarkets) return sortMarkets(listed);
    return tennis ? sortTennisMarketCards(listed) : listed;
  }, [visible, featuredMarket, football, tennis, sortMarkets]);

  const items = useMemo(() => {
    // The groups are copied with their markets reordered, and single items pass through as they
    // are.
    const built = buildEventMarketRenderItems(sorted).map((item) => {
      if (item.type === 'single') return item;
      const { group } = item;
      return { ...item, group: { ...group, markets: orderCricketResultMarkets(group.markets, metadata) } };
    });
    // Hot items are moved up before the filter, which keeps the order. A group that is hot through
    // one market therefore leads in each category it belongs to.
    return filterRenderItemsByCategory(pinHotRenderItemsFirst(built), categoryId);
  }, [sorted, metadata, categoryId]);

  return {
    /** In the event's own order. */
    visible,
    sorted,
    items,
    categories,
    categoryId,
    chooseCategory,
    /** Every market has ended while the user was here. */
    allEnded: displayable.length > 0 && visible.length === 0,
  };
}
