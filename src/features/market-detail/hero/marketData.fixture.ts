/*
 * Builds a complete data record for the market page's tests, in which a test names only the fields
 * it cares about.
 */
import { mapMarketDetailPayload } from '@/market/mappers';
import { isMarketClosed, isMarketSettled, isMarketSuspended, isMarketVoided } from '@/market/marketStatus';
import { summarizeMarketPositions } from '@/market/positionSummary';

import { aMarketDetail } from '../../../../sandbox/samples/markets';
import type { MarketDetailData } from '../marketDetailContexts';

/** What the sections of an open market's page read, for a signed-in user who holds nothing in it. */
export function someMarketData(fields: Partial<MarketDetailData> = {}): MarketDetailData {
  // The market is settled before the rest, because the four status flags are worked out from it. A
  // test that passes a settled market gets matching flags without naming them.
  const { market = mapMarketDetailPayload(aMarketDetail()) } = fields;
  const over = {
    isSettled: isMarketSettled(market),
    isClosed: isMarketClosed(market),
    isSuspended: isMarketSuspended(market),
    isVoided: isMarketVoided(market),
  };
  // `fields` comes last, so what a test passes wins over defaults and derived flags alike.
  // `isTradingInactive` is worked out from the market's flags alone: a test that overrides
  // `isClosed` by hand has to pass `isTradingInactive` too if the two are to agree.
  return {
    market,
    marketOptions: [],
    eventNo: '501',
    positions: [],
    positionSummary: summarizeMarketPositions([]),
    positionQty: 0,
    hasPosition: false,
    investedLabel: '—',
    currentValueLabel: '—',
    yesLabel: 'Mumbai Indians',
    noLabel: 'Chennai Super Kings',
    orders: [],
    outcomes: null,
    lots: null,
    ordersLoading: false,
    ordersError: null,
    showOrders: true,
    depthLoaded: true,
    isLive: true,
    opensAt: null,
    ...over,
    isTradingInactive: Object.values(over).includes(true),
    isBookmarked: false,
    ...fields,
  };
}
