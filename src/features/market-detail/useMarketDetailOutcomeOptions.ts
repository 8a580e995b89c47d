/*
 * Gathers the outcomes that a market's page can offer side by side. The event is read first, and
 * the list of active markets is asked for only when the event has come without markets of its own.
 * The markets of the same group are then worded and sorted by sport, and at last the shown market
 * is laid over its own entry.
 */
import { skipToken } from '@reduxjs/toolkit/query';
import { useMemo } from 'react';
import { useTranslation } from 'react-i18next';

import { eventsApi } from '@/api/events';
import { marketsApi } from '@/api/markets';
import { usePublicRead } from '@/api/useSignedInRead';
import { sortFootballMarketCards, sortTennisMarketCards } from '@/features/event/list/eventMarketList';
import {
  footballMarketRefsOf,
  mapEventMarketForDisplay,
} from '@/features/event/list/mapEventMarketForDisplay';
import { orderCricketResultMarkets } from '@/features/sports/cricket/cricketResults';
import { eventFootballMatch } from '@/features/sports/matches/footballMatch';
import { coerceTennisMatch } from '@/features/sports/matches/tennisMatch';
import { mapActiveMarketRowToEventSummary } from '@/market/mappers';
import { isRetailListedMarketStatus } from '@/market/marketStatus';
import type { DisplayMarket } from '@/market/types';

/**
 * RTK Query takes the number as seconds: on mount or with a new argument, a cached answer younger
 * than 30 seconds is used as it is.
 */
const FRESH = { refetchOnMountOrArgChange: 30 };
/**
 * One shared array, so that an empty result keeps its identity between renders and sets off no
 * memo or effect that depends on it.
 */
const NONE: readonly DisplayMarket[] = [];

/**
 * The other markets of the shown one's group in its event, and itself among them, in the order and the words of their
 * sport; none when it stands alone.
 */
export function useMarketDetailOutcomeOptions(market: DisplayMarket): readonly DisplayMarket[] {
  const { t } = useTranslation();
  const { groupKey } = market;
  // Without a group there is nothing to look up, and both reads below are skipped.
  const eventNo = groupKey ? market.eventNo : undefined;
  const event = usePublicRead(eventsApi.endpoints.getEventDetail, eventNo ? eventNo : skipToken, FRESH).data
    ?.data;
  const active = usePublicRead(
    marketsApi.endpoints.listActiveMarkets,
    eventNo && event && !event.markets ? { eventNo, limit: 200, offset: 0 } : skipToken,
    FRESH,
  ).data;
  // Depends on the group key and not on the whole market, so a new price of the shown market
  // doesn't word and sort the group again.
  const siblings = useMemo(() => {
    if (!event || !groupKey) return NONE;
    // An event with an empty list counts as having one, and no second request is made. While that
    // request is under way the list is empty.
    const markets = event.markets ?? active?.data.map(mapActiveMarketRowToEventSummary) ?? [];
    const football = eventFootballMatch(event);
    const tennis = coerceTennisMatch(event);
    const words = {
      football,
      footballMarketRefs: football ? footballMarketRefsOf(football) : undefined,
      tennis,
      t,
    };
    const items = markets
      .filter((each) => each.groupKey === groupKey && isRetailListedMarketStatus(each.status))
      .map((each) => ({ market: mapEventMarketForDisplay(each, event, words) }));
    // The sorters work on items that hold a market, hence the wrapping above and the unwrapping
    // below. An event that is neither football nor tennis keeps the order it came in up to here.
    const sorted = football
      ? sortFootballMarketCards(items, football)
      : tennis
        ? sortTennisMarketCards(items)
        : items;
    return orderCricketResultMarkets(
      sorted.map((item) => item.market),
      event.metadata,
    );
  }, [event, active, groupKey, t]);

  return useMemo(() => {
    if (siblings.length < 2) return NONE;
    // The page's own fields win over the fetched ones, except the chip label, which was worded
    // with the match at hand. A fetched title AWAY gives way to the page's title, while the label
    // JPN stays.
    return siblings.map((each) =>
      each.id === market.id ? { ...each, ...market, chipLabel: each.chipLabel } : each,
    );
  }, [siblings, market]);
}
