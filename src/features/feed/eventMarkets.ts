/** The markets that an event's row names, as the cards take them. */
import { mapEventMarketSummary } from '@/market/mappers';
import type { DisplayMarket, EventMarketSummary, EventRow } from '@/market/types';

interface EventSlots {
  primary: EventMarketSummary | null;
  featured: EventMarketSummary | null;
  gauge: EventMarketSummary | null;
  preview: EventMarketSummary[];
}

/** The markets of a row in either of its forms. Once there is a list to refer to, embedded markets don't count. */
export function eventRowSlots(event: EventRow): EventSlots {
  // An empty list also counts as the referencing form: all single slots are then null and the
  // preview is empty, whatever is embedded.
  const { referencedMarkets } = event;
  if (!referencedMarkets) {
    const { primaryMarket, featuredMarket, gaugeMarket, previewMarkets } = event;
    return {
      primary: primaryMarket ?? null,
      featured: featuredMarket ?? null,
      gauge: gaugeMarket ?? null,
      preview: previewMarkets ?? [],
    };
  }
  // Null, undefined, an empty number and one that the list lacks all end as null; of two entries
  // with the same number the first is taken.
  const byNo = (marketNo: string | null | undefined) =>
    (marketNo && referencedMarkets.find((market) => market.marketNo === marketNo)) || null;
  // Preview numbers without a market are dropped, and the rest keep the order in which the event
  // names them.
  return {
    primary: byNo(event.primaryMarketNo),
    featured: byNo(event.featuredMarketNo),
    gauge: byNo(event.gaugeMarketNo),
    preview: (event.previewMarketNos ?? []).map(byNo).filter((market) => market !== null),
  };
}

/** Only what a preview tells; without prices the market counts as even. */
export function previewMarketToSummary(market: EventMarketSummary): EventMarketSummary {
  // Fields are copied one by one, so a new field of EventMarketSummary gets no further until it is
  // added here. The type is set to binary whatever the market says.
  return {
    marketNo: market.marketNo,
    title: market.title,
    status: market.status,
    marketType: 'binary',
    yesRealtimePrice: market.yesRealtimePrice ?? '',
    noRealtimePrice: market.noRealtimePrice ?? '',
    closesAt: market.closesAt ?? null,
    tradeVolume: market.tradeVolume,
    tradeCount: market.tradeCount,
    imageUrl: market.imageUrl ?? null,
    yesOutcomeLabel: market.yesOutcomeLabel,
    noOutcomeLabel: market.noOutcomeLabel,
    yesImageUrl: market.yesImageUrl ?? null,
    noImageUrl: market.noImageUrl ?? null,
    tagSlugs: market.tagSlugs,
    categorySlug: market.categorySlug,
  };
}

export const eventListMarketToMarket = (market: EventMarketSummary, event: EventRow): DisplayMarket =>
  mapEventMarketSummary(previewMarketToSummary(market), event);

/**
 * Passes null through, so callers get null for an empty slot instead of a mapped market.
 */
const toMarket = (market: EventMarketSummary | null, event: EventRow) =>
  market && eventListMarketToMarket(market, event);

export const eventRowToPrimaryMarket = (event: EventRow) => toMarket(eventRowSlots(event).primary, event);

/**
 * Falls back to the primary market, and gives null only when both slots are empty.
 */
export function eventRowToFeaturedMarket(event: EventRow) {
  const { featured, primary } = eventRowSlots(event);
  return toMarket(featured ?? primary, event);
}

export function eventRowToGaugeMarket(event: EventRow) {
  const { gauge, primary } = eventRowSlots(event);
  return toMarket(gauge ?? primary, event);
}

/** The markets that a card of the event may show. */
export function eventRowToPreviewMarkets(event: EventRow): DisplayMarket[] {
  const { preview, primary, featured } = eventRowSlots(event);
  // The fallback also applies when preview numbers were named but none of them was found.
  const candidates = preview.length > 0 ? preview : [primary, featured];
  const markets = new Map<string, EventMarketSummary>();
  for (const market of candidates) {
    // The first of each number wins and the order stays: previews 7, 9, 7 give 7, 9. A primary
    // market that is also the featured one gives a single card.
    if (market && !markets.has(market.marketNo)) markets.set(market.marketNo, market);
  }
  return [...markets.values()].map((market) => eventListMarketToMarket(market, event));
}
