/** A market with both outcomes spelled out, as the large card shows it. */
import type { TFunction } from 'i18next';

import { isMarketTradingInactive } from '@/market/marketStatus';
import { labelToShort } from '@/market/outcomes';
import type { OutcomeMarketCard } from '@/market/payout';
import { sideLabels } from '@/market/sides';
import type { DisplayMarket } from '@/market/types';
import { marketBadgeFallbacks } from '@/theme/palette';
import { withoutGaps } from '@/ui/cards/feedCard';

/**
 * One shape for two sources: the builders below fill it from a DisplayMarket or from outcome data,
 * so the card needn't know which it was.
 */
export interface FeaturedMarketCardProps {
  marketNo: string;
  category: string;
  /** Stands in for a missing picture of the market. */
  categoryIconUrl: string | null;
  title: string;
  subtitle: string | null;
  /** YES chance in whole percent. */
  yesPct: number;
  yesLabel: string;
  noLabel: string;
  yesShort: string;
  noShort: string;
  yesPrice: number;
  noPrice: number;
  /** Colour values. */
  yesBadgeColor: string;
  /**
   * In both builders an empty colour counts as missing and gives way to the fallback of its side.
   */
  noBadgeColor: string;
  yesImageUrl: string | null;
  noImageUrl: string | null;
  titleImageUrl: string | null;
  volume: string;
  trades: number;
  closesAtIso: string | null;
  closesIn: string | null;
  tradingInactive?: boolean;
}

/**
 * Knows the English words alone; a translated label gets its badge from labelToShort.
 */
const isWord = (word: 'yes' | 'no', label: string) => label.trim().toLowerCase() === word;

/** A badge never says "Y" or "N": the whole word fits. */
function badgeText(short: string | undefined, label: string): string {
  // A short text of its own wins unless it is a bare capital "Y" or "N". "AR" stays "AR", "Y" with
  // the label "Yes" becomes "YES", and a missing one with the label "Arjun Rane" goes on to
  // labelToShort.
  if (short && short !== 'Y' && short !== 'N') return short;
  return isWord('yes', label) ? 'YES' : isWord('no', label) ? 'NO' : labelToShort(label);
}

/**
 * The short name of the event counts just beside a format: "T20" and "MI vs CSK" give "T20 • MI vs
 * CSK", while without a format the category stands alone.
 */
export function featuredMarketCardPropsFromMarket(
  market: DisplayMarket,
  t: TFunction,
  { eventSubtitle, categoryIconUrl }: { eventSubtitle?: string; categoryIconUrl?: string | null } = {},
): FeaturedMarketCardProps {
  const { teamA, teamB } = market;
  // Needs t because yes and no are worded in the reader's language.
  const { yes, no } = sideLabels(market, t);
  // A text just when both names hold more than blanks; otherwise a falsy value, so that the
  // subtitle falls through. Its order is the event's subtitle, the teams, the market's tag, then
  // null.
  const teams = teamA?.name.trim() && teamB?.name.trim() && `${teamA.name} vs ${teamB.name}`;
  return {
    marketNo: market.id,
    category: market.formatString
      ? withoutGaps([market.formatString, market.eventShortName]).join(' • ')
      : market.category,
    categoryIconUrl: categoryIconUrl ?? null,
    title: market.title,
    subtitle: eventSubtitle?.trim() || teams || market.tag.trim() || null,
    yesPct: market.yes,
    yesLabel: yes.label,
    noLabel: no.label,
    yesShort: badgeText(teamA?.short, yes.label),
    noShort: badgeText(teamB?.short, no.label),
    yesPrice: market.yesPrice,
    noPrice: market.noPrice,
    yesBadgeColor: teamA?.color || marketBadgeFallbacks.yes,
    noBadgeColor: teamB?.color || marketBadgeFallbacks.no,
    yesImageUrl: teamA?.imageUrl ?? null,
    noImageUrl: teamB?.imageUrl ?? null,
    titleImageUrl: market.imageUrl ?? null,
    volume: market.volume,
    trades: market.trades,
    closesAtIso: market.closesAtIso ?? null,
    closesIn: market.closesIn ?? null,
    tradingInactive: isMarketTradingInactive(market),
  };
}

/**
 * Here labels, prices and percents already lie on the two outcomes, so no t is needed. A missing
 * tradingInactive counts as false, whereas the builder above works it out from the market.
 */
export function featuredMarketCardPropsFromOutcomeData({
  id,
  yes,
  no,
  categoryIconUrl = null,
  ...market
}: Omit<OutcomeMarketCard, 'tradingInactive'> & {
  tradingInactive?: boolean;
  categoryIconUrl?: string | null;
}): FeaturedMarketCardProps {
  // Both have to be plain for the subtitle to go: "Yes" and "No" give null, "Yes" and "Draw" give
  // "Yes vs Draw".
  const plain = isWord('yes', yes.label) && isWord('no', no.label);
  return {
    marketNo: id,
    category: market.category,
    categoryIconUrl,
    title: market.title,
    subtitle: plain ? null : `${yes.label} vs ${no.label}`,
    yesPct: yes.pct,
    yesLabel: yes.label,
    noLabel: no.label,
    yesShort: badgeText(yes.short, yes.label),
    noShort: badgeText(no.short, no.label),
    yesPrice: yes.price,
    noPrice: no.price,
    yesBadgeColor: yes.accentColor || marketBadgeFallbacks.yes,
    noBadgeColor: no.accentColor || marketBadgeFallbacks.no,
    yesImageUrl: yes.imageUrl,
    noImageUrl: no.imageUrl,
    titleImageUrl: market.titleImageUrl,
    volume: market.volume,
    trades: market.trades,
    closesAtIso: market.closesAtIso,
    closesIn: market.closesIn,
    tradingInactive: market.tradingInactive ?? false,
  };
}
