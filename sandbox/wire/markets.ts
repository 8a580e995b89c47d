/*
 * Turns markets, events and trades into the objects that lists and detail pages receive, with
 * money as rupee text and times as ISO text. A market's summary is the core: the active row adds
 * its event to it, and the detail adds outcomes to that row. Event answers share one set of totals
 * and differ in how they carry markets, whole or by number. Yes and no prices are two parts of
 * FACE, so one stored yes price gives both.
 */
import { FACE, rupees, type Side, type Trade } from '../book';
import type { ListedEvent, ListedMarket } from '../world';
import { bestPrices } from './books';

export const iso = (atMs: number) => new Date(atMs).toISOString();
/**
 * Null needs its own case because new Date(null) is the start of 1970, not an error. An undefined
 * or NaN time would make toISOString throw.
 */
const isoOrNull = (atMs: number | null) => (atMs === null ? null : iso(atMs));

export const outcomeId = (marketNo: string, side: Side) => `${marketNo}-${side}`;
/**
 * Compares against both ids that outcomeId can build instead of splitting the text, so a market
 * number may itself contain hyphens. An id of another market gives null.
 */
export const sideOfOutcome = (marketNo: string, id: string): Side | null =>
  id === outcomeId(marketNo, 'yes') ? 'yes' : id === outcomeId(marketNo, 'no') ? 'no' : null;

/** What every list says about a market. */
export function marketSummary(market: ListedMarket) {
  // The buy prices come from bestPrices and the realtime prices from the last yes price, so the
  // two pairs can differ. If lastYes is 60 percent of FACE, the no side shows 40 percent.
  const { buyYes, buyNo } = bestPrices(market);
  return {
    marketNo: market.marketNo,
    title: market.title,
    status: market.status,
    marketType: 'binary',
    yesRealtimePrice: rupees(market.lastYes),
    noRealtimePrice: rupees(FACE - market.lastYes),
    buyYesPrice: buyYes,
    buyNoPrice: buyNo,
    opensAt: iso(market.opensAtMs),
    closesAt: iso(market.closesAtMs),
    updatedAt: iso(market.updatedAtMs),
    tradeVolume: rupees(market.tradeVolume),
    tradeCount: market.tradeCount,
    imageUrl: market.imageUrl,
    yesOutcomeLabel: market.labels.yes,
    noOutcomeLabel: market.labels.no,
    yesImageUrl: market.images.yes,
    noImageUrl: market.images.no,
    categorySlug: market.categorySlug,
    groupKey: market.groupKey,
    groupTitle: market.groupTitle,
    tagSlugs: market.tagSlugs,
    pinPriority: market.pinPriority,
  };
}

/** A row of the list of active markets: it stands alone, so it says what it belongs to. */
export function activeMarketRow(market: ListedMarket) {
  const { event } = market;
  return {
    ...marketSummary(market),
    eventNo: event.eventNo,
    eventTitle: event.title,
    eventType: event.eventType,
    eventBannerUrl: event.bannerUrl,
    eventMetadata: event.metadata,
    voidReason: market.voidReason,
  };
}

export function marketDetail(market: ListedMarket, isBookmarked: boolean) {
  // Three cases hang on the winner: null while there is none, so both results stay null; a side,
  // which gets "10.00" while the other gets "0.00"; or a value that is neither side, such as
  // "house", where both outcomes lose.
  const outcome = (side: Side) => ({
    id: outcomeId(market.marketNo, side),
    outcomeKey: side,
    outcomeLabel: market.labels[side],
    imageUrl: market.images[side],
    realtimePrice: rupees(side === 'yes' ? market.lastYes : FACE - market.lastYes),
    isWinner: market.winner === null ? null : market.winner === side,
    settlementPayout: market.winner === null ? null : market.winner === side ? '10.00' : '0.00',
  });
  return {
    ...activeMarketRow(market),
    description: market.description,
    source: market.source,
    isBookmarked,
    outcomes: [outcome('yes'), outcome('no')],
  };
}

/** One trade as its taker saw it. */
export function tradeRow(marketNo: string, { tradeId, yesPrice, shares, takerSide, kind, atMs }: Trade) {
  // Trades store the yes price only. A taker of no paid the rest of FACE: a yes price of 30
  // percent shows as 70 percent, and the total uses that price too.
  const price = takerSide === 'yes' ? yesPrice : FACE - yesPrice;
  return {
    tradeId,
    marketNo,
    matchedPrice: rupees(price),
    matchedShares: String(shares),
    totalAmount: rupees(price * shares),
    takerSide,
    kind,
    buyUserId: null,
    sellUserId: null,
    createdAt: iso(atMs),
  };
}

/** Markets that a card shows first. */
const previewOf = (event: ListedEvent) =>
  event.markets.filter(({ status }) => status === 'open' || status === 'suspended');

/**
 * Volume and trade count cover all markets of the event, but marketCount covers only the open and
 * suspended ones. Cancellation overrides the event's own status. The creation time inside Math.max
 * keeps updatedAt valid for an event without markets, where an empty maximum would be -Infinity
 * and iso would throw. The documents are spread last, so a key of theirs wins over a figure of the
 * same name.
 */
function eventFigures(event: ListedEvent) {
  const volume = event.markets.reduce((all, market) => all + market.tradeVolume, 0);
  return {
    eventNo: event.eventNo,
    title: event.title,
    status: event.isCancelled ? 'cancelled' : event.status,
    eventType: event.eventType,
    topicId: event.tags[0],
    tags: event.tags.map((slug) => ({ slug, name: nameOfTag(slug), iconUrl: null })),
    metadata: event.metadata,
    bannerUrl: event.bannerUrl,
    homeCardStyle: event.homeCardStyle,
    featured: event.featured,
    pinPriority: event.pinPriority,
    hotTagSlugs: event.hotTagSlugs,
    externalFixtureId: event.externalFixtureId,
    marketCount: previewOf(event).length,
    tradeCount: event.markets.reduce((all, market) => all + market.tradeCount, 0),
    tradeVolume: rupees(volume),
    tradeAmount: rupees(volume),
    startsAt: iso(event.startsAtMs),
    endsAt: iso(event.endsAtMs),
    settledAt: isoOrNull(event.settledAtMs),
    createdAt: iso(event.createdAtMs),
    updatedAt: iso(Math.max(event.createdAtMs, ...event.markets.map((market) => market.updatedAtMs))),
    ...withSummaries(event),
  };
}

/** Football documents name markets by number; answers carry the markets themselves. */
function withSummaries(event: ListedEvent) {
  const documents = event.documents();
  // Searches this event's markets only; a number that isn't among them gives a row with a null
  // market instead of dropping the row.
  const summaryOf = (marketNo: string) => {
    const market = event.markets.find((one) => one.marketNo === marketNo);
    return market ? marketSummary(market) : null;
  };
  const fill = (rows: { marketNo: string }[]) =>
    rows.map((row) => ({ ...row, market: summaryOf(row.marketNo) }));
  const { football, footballFuture } = documents as {
    football?: { matchResult: { marketNo: string }[] };
    footballFuture?: { teams: { marketNo: string }[] };
  };
  // The filled versions must come after the documents to replace them. Each is a new object, so
  // the event's own documents aren't changed, and an absent document adds no key.
  return {
    ...documents,
    ...(football && { football: { ...football, matchResult: fill(football.matchResult) } }),
    ...(footballFuture && { footballFuture: { ...footballFuture, teams: fill(footballFuture.teams) } }),
  };
}

/** An event in a list. The compact form names its markets once and refers to them by number. */
export function eventRow(event: ListedEvent, isCompact: boolean) {
  // Takes at most four markets, in the event's order; the first is both primary and featured. When
  // none is open or suspended, the default turns the missing first into null.
  const shown = previewOf(event).slice(0, 4);
  const [primary = null] = shown;
  if (isCompact) {
    // Each shown market is summarised once in referencedMarkets, and the other fields hold only
    // numbers that point into that list.
    return {
      ...eventFigures(event),
      referencedMarkets: shown.map(marketSummary),
      primaryMarketNo: primary?.marketNo ?? null,
      featuredMarketNo: primary?.marketNo ?? null,
      gaugeMarketNo: event.homeCardStyle === 'gauge' ? (primary?.marketNo ?? null) : null,
      previewMarketNos: shown.map(({ marketNo }) => marketNo),
    };
  }
  const summary = primary && marketSummary(primary);
  return {
    ...eventFigures(event),
    primaryMarket: summary,
    featuredMarket: summary,
    gaugeMarket: event.homeCardStyle === 'gauge' ? summary : null,
    previewMarkets: shown.map(marketSummary),
  };
}

/** More than so many are asked for in pages instead, except of cricket. */
const MOST_IN_DETAIL = 24;

export function eventDetail(event: ListedEvent) {
  const [featured] = previewOf(event);
  // Exactly 24 markets are still included; with 25 the markets key is left out unless the event is
  // cricket. The featured market is sent either way.
  const hasAll = event.eventType === 'cricket' || event.markets.length <= MOST_IN_DETAIL;
  return {
    ...eventFigures(event),
    featuredMarket: featured ? marketSummary(featured) : null,
    ...(hasAll && { markets: event.markets.map(marketSummary) }),
  };
}

/**
 * Two slugs have fixed spellings; others are split at hyphens and capitalised, so "premier-league"
 * gives "Premier League". Each part must have at least one letter, since an empty one has no first
 * character to raise.
 */
export const nameOfTag = (slug: string) =>
  ({ t20: 'T20', youtube: 'YouTube' })[slug] ??
  slug
    .split('-')
    .map((word) => word[0]!.toUpperCase() + word.slice(1))
    .join(' ');
