/** Turns the events list into the cards of the home feed: an event with its markets, or a single market. */
import type { TFunction } from 'i18next';

import { eventRowToGaugeMarket, eventRowToPreviewMarkets } from '@/features/feed/eventMarkets';
import { type EventCardMatch, eventCardMatch } from '@/features/sports/matches/eventCardMatch';
import { hotTagOf, marketListIconColor, marketsHotTag } from '@/market/categoryList';
import { formatEventType } from '@/market/mappers';
import { isEventLive } from '@/market/marketStatus';
import { formatInrVolume } from '@/market/money';
import { sideNames } from '@/market/sides';
import type { DisplayMarket, EventRow, HotTag, MatchupCrests } from '@/market/types';
import {
  eventMarketRow,
  type EventCardRow,
  isCricket,
  marketFooterParts,
  matchLine,
  teamCrests,
  withoutGaps,
} from '@/ui/cards/feedCard';
import type { IconName } from '@/ui/iconGlyphs';

/**
 * Also the point at which buildCatalogFeed cuts a group: what the card has no row for becomes a
 * card of its own. Both must use the same number, or markets would be shown twice or not at all.
 */
const CARD_ROWS = 2;
const MOVERS = 6;

/** An event with its first markets. */
export interface EventFeedCard {
  eventNo: string;
  marketId: string;
  iconName: IconName;
  /** A colour value. */
  iconColor: string;
  iconUrl: string | null;
  matchupTeams: MatchupCrests | null;
  title: string;
  hotTag: HotTag | null;
  category: string | null;
  live: boolean;
  match: EventCardMatch | null;
  markets: EventCardRow[];
  footerParts: string[];
}

export interface MoverItem {
  /** The market number. */
  id: string;
  title: string;
  /** YES chance in whole percent. */
  pct: number;
  subtitle: string;
}

export interface EventFeedEntry {
  eventNo: string;
  /** All that were chosen; the card has room for the first. */
  markets: DisplayMarket[];
  card: EventFeedCard;
}

export interface MarketFeedEntry {
  market: DisplayMarket;
}

export type FeedItem =
  | { type: 'event'; key: string; entry: EventFeedEntry }
  | { type: 'market'; key: string; entry: MarketFeedEntry };

/**
 * eventEntries and marketEntries hold the same entry objects as `feed`, split by kind.
 */
export interface HomeFeed {
  eventEntries: EventFeedEntry[];
  marketEntries: MarketFeedEntry[];
  movers: MoverItem[];
  /** Both kinds in the order of the page. */
  feed: FeedItem[];
}

/**
 * What a card needs to know of its event. The added fields are optional, so buildCatalogFeed can
 * pass an EventRow as it is.
 */
interface CardEvent extends Pick<
  EventRow,
  'eventNo' | 'title' | 'status' | 'tradeVolume' | 'tradeCount' | 'metadata' | 'hotTagSlugs'
> {
  eventType?: string;
  match?: EventCardMatch | null;
}

/** Some markets; the first stands for the event. */
type Markets = readonly [DisplayMarket, ...DisplayMarket[]];

/**
 * Narrows the list to a tuple with a first element, so the code after it can use markets[0]
 * without checking for undefined.
 */
const isFilled = (markets: readonly DisplayMarket[]): markets is Markets => markets.length > 0;

/** The teams of a tennis market are its outcomes, so the players come from the match. */
function eventCrests(match: EventCardMatch | null, { teamA, teamB }: DisplayMarket): MatchupCrests | null {
  if (match?.sport !== 'tennis') return teamCrests(teamA, teamB);
  const { player1, player2 } = match.match;
  // Both players need a picture; with just one, the crests of the teams are used.
  if (!player1.imageUrl || !player2.imageUrl) return teamCrests(teamA, teamB);
  return [
    { url: player1.imageUrl, accent: player1.color ?? '' },
    { url: player2.imageUrl, accent: player2.color ?? '' },
  ];
}

/**
 * Builds the card from all the markets given, though it has rows for the first two only: the live
 * mark, the hot tag and the trade count also take in the rest. The first market supplies the icon
 * colour, the crests and the match line.
 */
export function buildEventCardFromMarkets(
  event: CardEvent,
  markets: Markets,
  t: TFunction,
  iconUrl: string | null = null,
): EventFeedCard {
  const [first] = markets;
  const { match = null, metadata, eventType } = event;
  const cricket = isCricket(first);
  // A count of 0 from the event stands. buildHomeFeedFromEventRows passes no count, so there the
  // trades of the chosen markets are added up.
  const trades = event.tradeCount ?? markets.reduce((sum, market) => sum + market.trades, 0);
  return {
    eventNo: event.eventNo,
    marketId: first.id || event.eventNo,
    iconName: 'arrowUpRt',
    iconColor: marketListIconColor(first.kind, event.eventNo || event.title),
    iconUrl,
    matchupTeams: eventCrests(match, first),
    title: event.title,
    hotTag: hotTagOf(event.hotTagSlugs) ?? marketsHotTag(markets),
    category: (eventType ? formatEventType(eventType) : first.formatString || first.category) || null,
    live: isEventLive(event.status) || markets.some(({ status }) => status === 'live'),
    match,
    markets: markets.slice(0, CARD_ROWS).map((market) => eventMarketRow(market, t)),
    footerParts: withoutGaps([
      cricket && metadata?.competition,
      cricket && first.formatString,
      match?.sport !== 'tennis' && matchLine(first),
      ...marketFooterParts(formatInrVolume(event.tradeVolume), trades, t),
    ]),
  };
}

/** The chance stands over the name of the side that it is for. */
export const buildMoverItem = (market: DisplayMarket, t: TFunction): MoverItem => ({
  id: market.id,
  title: market.title,
  pct: market.yes,
  subtitle:
    sideNames(market).yes ?? (market.yesOutcomeLabel ? t('common.yes') : market.tag || market.category),
});

/**
 * The prefix in the key keeps an event and a market with the same number apart within one feed.
 */
const eventItem = (entry: EventFeedEntry): FeedItem => ({
  type: 'event',
  key: `event:${entry.eventNo}`,
  entry,
});
const marketItem = (market: DisplayMarket): FeedItem => ({
  type: 'market',
  key: `market:${market.id}`,
  entry: { market },
});

/**
 * Derives the two entry lists from the finished feed, so they keep its order and can't disagree
 * with it.
 */
const toHomeFeed = (feed: FeedItem[], movers: MoverItem[]): HomeFeed => ({
  eventEntries: feed.flatMap((item) => (item.type === 'event' ? [item.entry] : [])),
  marketEntries: feed.flatMap((item) => (item.type === 'market' ? [item.entry] : [])),
  movers,
  feed,
});

interface HomeFeedOptions {
  t: TFunction;
  /** By event type in lower case. */
  iconUrls?: Readonly<Record<string, string | null | undefined>>;
  /** The tags that the user has chosen. */
  tagFilter?: readonly string[];
}

/** The markets with one of the tags; all of them where none has. */
function taggedMarkets(markets: DisplayMarket[], tags: readonly string[]) {
  // An empty filter matches nothing and so leaves all markets in place.
  const tagged = markets.filter(({ tagSlugs }) => tagSlugs?.some((slug) => tags.includes(slug)));
  return tagged.length > 0 ? tagged : markets;
}

/**
 * An explicit card style decides first. After that tennis gets an event card even with one market,
 * and others need two. The server's count goes before the listed number: a count of 1 with two
 * listed gives a market card.
 */
function hasEventCard(
  { homeCardStyle, marketCount }: EventRow,
  match: EventCardMatch | null,
  listed: number,
) {
  if (homeCardStyle === 'event') return true;
  if (homeCardStyle === 'gauge') return false;
  return match?.sport === 'tennis' || (marketCount ?? listed) >= 2;
}

/**
 * Goes through the events once, in their order, and adds at most one card and one mover for each.
 */
export function buildHomeFeedFromEventRows(
  events: readonly EventRow[],
  { t, iconUrls = {}, tagFilter = [] }: HomeFeedOptions,
): HomeFeed {
  const feed: FeedItem[] = [];
  const movers: MoverItem[] = [];
  for (const event of events) {
    const listed = eventRowToPreviewMarkets(event);
    const markets = taggedMarkets(listed, tagFilter);
    // An event without markets leaves no trace, neither as card nor as mover.
    if (!isFilled(markets)) continue;
    if (movers.length < MOVERS) movers.push(buildMoverItem(markets[0], t));

    const match = eventCardMatch(event);
    // Takes the number listed before the tag filter, so that an event doesn't lose its card
    // because the filter left one market.
    if (!hasEventCard(event, match, listed.length)) {
      // The event's gauge market is preferred; the first chosen market stands in when there is
      // none.
      feed.push(marketItem(eventRowToGaugeMarket(event) ?? markets[0]));
      continue;
    }
    const { eventNo, title, status, metadata, eventType, hotTagSlugs } = event;
    const tradeVolume = event.tradeVolume ?? event.tradeAmount;
    // The event's banner goes first, then the icon of its type. Blank text counts as missing in
    // both, and " Cricket " finds the icon under "cricket".
    const iconUrl = event.bannerUrl?.trim() || iconUrls[eventType.trim().toLowerCase()]?.trim() || null;
    const shown = { eventNo, title, status, metadata, eventType, hotTagSlugs, tradeVolume, match };
    feed.push(eventItem({ eventNo, markets, card: buildEventCardFromMarkets(shown, markets, t, iconUrl) }));
  }
  return toHomeFeed(feed, movers);
}

/** A feed of loose markets: first those of the known events, under their event, then whatever stands alone. */
export function buildCatalogFeed(
  markets: readonly DisplayMarket[],
  events: readonly EventRow[],
  t: TFunction,
): HomeFeed {
  // A Map keeps the order of insertion, so the event cards below follow the order of `events`.
  const known = new Map(events.map((event) => [event.eventNo, event]));
  const groups = new Map<string, DisplayMarket[]>();
  const alone: DisplayMarket[] = [];
  for (const market of markets) {
    const { eventNo } = market;
    // A market whose event is not known gets no card, but it stays in `markets` and can still be a
    // mover.
    if (!eventNo) alone.push(market);
    else if (known.has(eventNo)) groups.set(eventNo, [...(groups.get(eventNo) ?? []), market]);
  }
  // Must wait until the groups are complete. A group of one goes over whole, as it gets no event
  // card; a group of four keeps two for its card and gives up the last two.
  for (const group of groups.values()) alone.push(...group.slice(group.length > 1 ? CARD_ROWS : 0));

  const cards = [...known.values()].flatMap((event) => {
    const group = groups.get(event.eventNo) ?? [];
    // The same limit as in the line that fills `alone`: a single market has already been set aside
    // there and would otherwise appear twice.
    if (group.length < 2 || !isFilled(group)) return [];
    const card = buildEventCardFromMarkets(event, group, t, event.metadata?.tournamentImageUrl);
    return [eventItem({ eventNo: event.eventNo, markets: group, card })];
  });
  // Sorts a copy, since sort() changes its array and this one belongs to the caller. A market
  // without an amount counts as 0.
  const mostTraded = [...markets].sort((a, b) => (b.tradeAmount ?? 0) - (a.tradeAmount ?? 0));
  const movers = mostTraded.slice(0, MOVERS).map((market) => buildMoverItem(market, t));
  return toHomeFeed([...cards, ...alone.map(marketItem)], movers);
}
