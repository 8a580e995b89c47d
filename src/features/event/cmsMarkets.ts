/** What the published home screen knows of an event's markets beyond the event's own answer. */
import type { CmsSection } from '@/api/cms';
import {
  readAmountOrNull,
  readList,
  readRecord,
  readText,
  readTextOrNull,
  type UnknownRecord,
} from '@/core/read';
import type { EventMarketSummary, ServerAmount } from '@/market/types';

/**
 * Null means the home screen says nothing on that point, which lets the merge below fall through
 * to another source with `??`.
 */
export interface CmsMarket {
  yesOutcomeLabel: string | null;
  noOutcomeLabel: string | null;
  yesImageUrl: string | null;
  noImageUrl: string | null;
  imageUrl: string | null;
  tradeVolume: ServerAmount | null;
  tradeCount: number | null;
}

const RAILS = ['event_rail', 'market_rail'];

/**
 * Turns a blank amount into null, so that `??` moves on to the next source. Anything else is
 * handed on as it came: the cast checks nothing.
 */
const traded = (value: unknown) => (readText(value) === '' ? null : (value as ServerAmount));

/**
 * The volume is read from `tradeVolume` first, and from `tradeAmount` only where that is blank.
 */
const coerceCmsMarket = (market: UnknownRecord): CmsMarket => ({
  yesOutcomeLabel: readTextOrNull(market.yesOutcomeLabel),
  noOutcomeLabel: readTextOrNull(market.noOutcomeLabel),
  yesImageUrl: readTextOrNull(market.yesImageUrl),
  noImageUrl: readTextOrNull(market.noImageUrl),
  imageUrl: readTextOrNull(market.imageUrl),
  tradeVolume: traded(market.tradeVolume) ?? traded(market.tradeAmount),
  tradeCount: readAmountOrNull(market.tradeCount),
});

/**
 * A hero has one item and a rail has many; both come out as a list, so the caller can flatten them
 * alike. Other section types add nothing.
 */
function itemsOf({ type, item, items }: CmsSection): UnknownRecord[] {
  if (type === 'featured_hero') return [readRecord(item)];
  return RAILS.includes(type) ? readList(items, (row) => row) : [];
}

/** By market number; what a later section says of a market counts. */
export function extractCmsMarketSummariesByNo(
  sections: readonly CmsSection[],
): ReadonlyMap<string, CmsMarket> {
  // A later entry replaces the earlier one whole, without merging: if the first has a label and
  // the second has none, the label is gone.
  const markets = new Map<string, CmsMarket>();
  for (const { primaryMarket } of sections.flatMap(itemsOf)) {
    const market = readRecord(primaryMarket);
    const marketNo = readText(market.marketNo);
    if (marketNo) markets.set(marketNo, coerceCmsMarket(market));
  }
  return markets;
}

/** The editors' labels and outcome pictures go before the event's own; all else only fills gaps. */
export const enrichEventMarketSummariesFromCms = (
  summaries: readonly EventMarketSummary[],
  cmsMarkets: ReadonlyMap<string, CmsMarket>,
): EventMarketSummary[] =>
  summaries.map((summary) => {
    const cms = cmsMarkets.get(summary.marketNo);
    if (!cms) return summary;
    // A blank volume counts as a gap. If the home screen has none either, the last step gives back
    // the event's own value, blank as it was.
    return {
      ...summary,
      yesOutcomeLabel: cms.yesOutcomeLabel ?? summary.yesOutcomeLabel ?? null,
      noOutcomeLabel: cms.noOutcomeLabel ?? summary.noOutcomeLabel ?? null,
      yesImageUrl: cms.yesImageUrl ?? summary.yesImageUrl ?? null,
      noImageUrl: cms.noImageUrl ?? summary.noImageUrl ?? null,
      imageUrl: summary.imageUrl ?? cms.imageUrl,
      tradeVolume: traded(summary.tradeVolume) ?? cms.tradeVolume ?? summary.tradeVolume,
      tradeCount: summary.tradeCount ?? cms.tradeCount,
    };
  });
