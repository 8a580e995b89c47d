/** Events as the editors place them on the home screen, turned into the app's own records. */
import type { TFunction } from 'i18next';

import { marketListIconColor } from '@/market/categoryList';
import { formatEventType, mapEventMarketSummary } from '@/market/mappers';
import { isEventLive } from '@/market/marketStatus';
import { formatInrVolume } from '@/market/money';
import { labelsToTeams, resolvePartyTeams } from '@/market/outcomes';
import type { DisplayMarket, EventRow, ServerAmount } from '@/market/types';
import { eventMarketRow, marketFooterParts, teamCrests } from '@/ui/cards/feedCard';

import type { EventFeedCard } from './homeFeed';

interface CmsPrimaryMarket {
  marketNo: string;
  title: string;
  status: string;
  marketType?: string | null;
  yesRealtimePrice?: ServerAmount | null;
  noRealtimePrice?: ServerAmount | null;
  closesAt?: string | null;
  tradeVolume?: ServerAmount | null;
  tradeAmount?: ServerAmount | null;
  tradeCount?: number | null;
  imageUrl?: string | null;
  yesOutcomeLabel?: string | null;
  noOutcomeLabel?: string | null;
  yesImageUrl?: string | null;
  noImageUrl?: string | null;
}

/** One event of a published section, with the market that stands for it. */
export interface CmsEventItem {
  eventNo: string;
  title: string;
  status: string;
  eventType: string;
  eventTypeDisplayName?: string | null;
  /** The most important first. */
  tags?: { slug: string; name: string; iconUrl?: string | null }[] | null;
  bannerUrl?: string | null;
  tradeVolume?: ServerAmount | null;
  tradeAmount?: ServerAmount | null;
  tradeCount?: number | null;
  startsAt?: string | null;
  endsAt?: string | null;
  primaryMarket?: CmsPrimaryMarket | null;
}

interface RailOptions {
  /** What a rail calls its markets in place of their own tag. */
  tagLabelOverride?: string | null;
}

/**
 * Gives an editors' event the shape that mapEventMarketSummary expects beside a market. The row
 * names no markets of its own: the counts and lists are empty, and an event without a tag or a
 * start gets empty strings for its topic and dates.
 */
export function cmsEventItemToEventRow(item: CmsEventItem): EventRow {
  const { eventNo, eventType, title, status, bannerUrl, tradeAmount, startsAt, endsAt } = item;
  return {
    eventNo,
    eventType,
    title,
    status,
    bannerUrl,
    tradeAmount,
    startsAt,
    endsAt,
    topicId: item.tags?.[0]?.slug ?? '',
    metadata: {},
    tradeCount: item.tradeCount ?? 0,
    homeCardStyle: 'auto',
    featured: false,
    marketCount: 0,
    primaryMarket: null,
    featuredMarket: null,
    gaugeMarket: null,
    previewMarkets: [],
    externalFixtureId: null,
    settledAt: null,
    createdAt: startsAt ?? '',
    updatedAt: startsAt ?? '',
  };
}

/**
 * Zero is a given amount, so a plain truth test would not do here.
 */
const isGiven = (amount: ServerAmount | null | undefined) =>
  amount !== null && amount !== undefined && amount !== '';

/**
 * Two outcome names that aren't blank make the teams. Otherwise resolvePartyTeams gets the title
 * as well, which is how "Who will win CSK vs MI?" yields CSK and MI.
 */
function teamsOf(market: CmsPrimaryMarket) {
  const { title, yesOutcomeLabel: yes, noOutcomeLabel: no, yesImageUrl = null, noImageUrl = null } = market;
  if (yes?.trim() && no?.trim()) return labelsToTeams(yes, no, yesImageUrl, noImageUrl);
  return resolvePartyTeams({ title, yesLabel: yes, noLabel: no, yesImageUrl, noImageUrl });
}

/**
 * Maps the event's primary market in two steps: mapEventMarketSummary builds the record, then the
 * fields that depend on the editors' data are laid over it. Null when the event has no primary
 * market.
 */
export function mapCmsEventItemToMarket(
  item: CmsEventItem,
  { tagLabelOverride }: RailOptions = {},
): DisplayMarket | null {
  const { primaryMarket: primary, eventType } = item;
  if (!primary) return null;
  // The market closes when its event ends. Its volume is the first given one of its own volume,
  // the event's volume and its own amount: null, '' and '120' give '120'. A trade count of 0 is
  // kept, since only null or undefined falls back to the event's count.
  const summary = {
    marketNo: primary.marketNo,
    title: primary.title,
    status: primary.status,
    marketType: primary.marketType || eventType,
    // Without prices the market counts as even, as on every other card.
    yesRealtimePrice: primary.yesRealtimePrice ?? '',
    noRealtimePrice: primary.noRealtimePrice ?? '',
    closesAt: item.endsAt,
    tradeVolume: [primary.tradeVolume, item.tradeVolume, primary.tradeAmount].find(isGiven),
    tradeCount: primary.tradeCount ?? item.tradeCount,
    imageUrl: primary.imageUrl?.trim() || item.bannerUrl?.trim() || null,
    yesOutcomeLabel: primary.yesOutcomeLabel,
    noOutcomeLabel: primary.noOutcomeLabel,
    yesImageUrl: primary.yesImageUrl,
    noImageUrl: primary.noImageUrl,
  };
  const market = mapEventMarketSummary(summary, cmsEventItemToEventRow(item));
  const teams = teamsOf(primary);
  const typeName = item.eventTypeDisplayName?.trim();
  // A blank tag name counts as missing, so the display name of the event type comes next.
  const topic = item.tags?.[0]?.name.trim() || typeName;
  // The outcome names are taken over as a pair or not at all; with one of them blank, what the
  // mapper set stays.
  const labelled = Boolean(primary.yesOutcomeLabel?.trim() && primary.noOutcomeLabel?.trim());
  // Order matters: the mapped market comes first so that the fields after it win. Without teams
  // nothing is spread, and the mapper's kind stays.
  return {
    ...market,
    tag: tagLabelOverride?.trim() || topic || formatEventType(eventType),
    apiStatus: item.status,
    category: topic || market.category,
    imageUrl: primary.imageUrl === undefined ? market.imageUrl : primary.imageUrl,
    ...(teams && { ...teams, kind: 'sports' }),
    ...(labelled && {
      yesOutcomeLabel: primary.yesOutcomeLabel ?? undefined,
      noOutcomeLabel: primary.noOutcomeLabel ?? undefined,
    }),
  };
}

/**
 * Events without a primary market drop out, so positions in the result need not match those in
 * `items`.
 */
export const mapCmsEventItemsToMarkets = (items: readonly CmsEventItem[], options?: RailOptions) =>
  items.map((item) => mapCmsEventItemToMarket(item, options)).filter((market) => market !== null);

/**
 * Makes a card with a single row, for the primary market. Whether it is live, its volume and its
 * trade count come from the event alone, so the footer can differ from the market's own numbers.
 */
export function buildEventFeedCard(item: CmsEventItem, t: TFunction): EventFeedCard | null {
  const market = mapCmsEventItemToMarket(item);
  if (!market) return null;
  return {
    eventNo: item.eventNo,
    marketId: market.id,
    iconName: 'arrowUpRt',
    iconColor: marketListIconColor(market.kind, item.eventNo || item.title),
    iconUrl: null,
    matchupTeams: teamCrests(market.teamA, market.teamB),
    title: item.title,
    hotTag: null,
    category: null,
    live: isEventLive(item.status),
    match: null,
    markets: [eventMarketRow(market, t)],
    footerParts: marketFooterParts(formatInrVolume(item.tradeVolume), item.tradeCount ?? 0, t),
  };
}
