/** What the cards of a feed show of a market, in plain values. */
import type { TFunction } from 'i18next';

import { marketHotTag, marketListIconColor, marketListIconName } from '@/market/categoryList';
import { teamFillHex } from '@/market/identity';
import { isMarketSuspended, isMarketTradingInactive } from '@/market/marketStatus';
import { formatGrouped, formatMarketVolumeLabel } from '@/market/money';
import { isGenericYesNoLabel } from '@/market/outcomes';
import { markSharePriceForSide } from '@/market/sharePrices';
import { sideLabels, type SideLabel } from '@/market/sides';
import type { DisplayMarket, HotTag, MarketTeam, MatchupCrest, MatchupCrests } from '@/market/types';

import type { IconName } from '../iconGlyphs';

interface MatchupSide {
  name: string;
  imageUrl?: string | null;
}

/** Tennis markets carry their players beside the teams, which are their outcomes there. */
export type CardMarket = DisplayMarket & { matchup?: { home: MatchupSide; away: MatchupSide } | null };

/** One market as a row of its event's card. */
export interface EventCardRow {
  /** The market number. */
  id: string;
  question: string;
  /** YES chance in whole percent. */
  pct: number;
  yesLabel: SideLabel;
  noLabel: SideLabel;
  yesPrice: number;
  noPrice: number;
  tradingInactive: boolean;
  suspended: boolean;
}

/** One market as a card of its own. */
export interface MarketFeedCard {
  marketNo: string;
  iconName: IconName;
  /** A colour value. */
  iconColor: string;
  imageUrl: string | null;
  matchupTeams: MatchupCrests | null;
  title: string;
  hotTag: HotTag | null;
  category: string | null;
  /** YES chance in whole percent. */
  pct: number;
  upLabel: SideLabel;
  downLabel: SideLabel;
  yesPrice: number;
  noPrice: number;
  live: boolean;
  tradingInactive: boolean;
  suspended: boolean;
  footerParts: string[];
}

/** "12,34,567 trades" */
export function formatTradeCount(trades: number, t: TFunction): string {
  return t('common.trades', { count: trades }).replace(String(trades), formatGrouped(trades));
}

export const withoutGaps = (texts: (string | false | null | undefined)[]): string[] =>
  texts.filter((text): text is string => Boolean(text));

export function marketFooterParts(volume: string, trades: number, t: TFunction): string[] {
  const traded = withoutGaps([formatMarketVolumeLabel(volume), trades > 0 && formatTradeCount(trades, t)]);
  return traded.length > 0 ? traded : [t('trading.noTradesYet')];
}

export const isCricket = (market: Pick<DisplayMarket, 'category'>) =>
  market.category.toLowerCase() === 'cricket';

/** "IND vs AUS" for cricket, else the event's short name. */
export function matchLine(market: DisplayMarket): string | undefined {
  const { teamA, teamB, eventShortName, eventTeams } = market;
  if (isCricket(market) && eventTeams) return eventTeams.map(({ short }) => short).join(' vs ');
  // The teams may be a market's two answers, "India" and "Not India" or "Yes" and "No".
  const areTeams = ![teamA, teamB].some(
    (team) => /^not /i.test(team?.name ?? '') || isGenericYesNoLabel(team?.short),
  );
  return areTeams && isCricket(market) && teamA?.short && teamB?.short
    ? `${teamA.short} vs ${teamB.short}`
    : eventShortName;
}

const crest = (url: string, name: string, short: string): MatchupCrest => ({
  url,
  accent: teamFillHex(name, short),
});

/** Both teams' pictures on their colours, when both have one. */
export function teamCrests(
  teamA: Partial<MarketTeam> | undefined,
  teamB: Partial<MarketTeam> | undefined,
): MatchupCrests | null {
  if (!teamA?.imageUrl || !teamB?.imageUrl) return null;
  return [
    crest(teamA.imageUrl, teamA.name ?? '', teamA.short ?? ''),
    crest(teamB.imageUrl, teamB.name ?? '', teamB.short ?? ''),
  ];
}

export function eventMarketRow(market: DisplayMarket, t: TFunction): EventCardRow {
  const labels = sideLabels(market, t);
  return {
    id: market.id,
    question: market.title,
    pct: market.yes,
    yesLabel: labels.yes,
    noLabel: labels.no,
    yesPrice: market.yesPrice,
    noPrice: market.noPrice,
    tradingInactive: isMarketTradingInactive(market),
    suspended: isMarketSuspended(market),
  };
}

/** What stands before the traded figures at the foot of the card. */
export const marketNameParts = (market: DisplayMarket, showCategory: boolean): string[] =>
  withoutGaps([showCategory && market.category, isCricket(market) && market.formatString, matchLine(market)]);

/** With `showCategory` the footer names it first. */
export function buildMarketCard(market: CardMarket, t: TFunction, showCategory = false): MarketFeedCard {
  const labels = sideLabels(market, t);
  const { matchup, category } = market;
  return {
    marketNo: market.id,
    iconName: marketListIconName(market.kind),
    iconColor: marketListIconColor(market.kind, market.id),
    imageUrl: market.imageUrl || null,
    matchupTeams: teamCrests(market.teamA, market.teamB) ?? teamCrests(matchup?.home, matchup?.away),
    title: market.title,
    hotTag: marketHotTag(market),
    category: category || null,
    pct: market.yes,
    upLabel: labels.yes,
    downLabel: labels.no,
    yesPrice: markSharePriceForSide(market, 'yes'),
    noPrice: markSharePriceForSide(market, 'no'),
    live: market.status === 'live',
    tradingInactive: isMarketTradingInactive(market),
    suspended: isMarketSuspended(market),
    footerParts: [
      ...marketNameParts(market, showCategory),
      ...marketFooterParts(market.volume, market.trades, t),
    ],
  };
}
