/** What the top of an event's screen says: title, traded figures, and the score or the chance of the main market. */
import {
  eventCricketScoreboard,
  isCricketMatch,
  type MatchReference,
} from '@/features/sports/cricket/eventScoreboard';
import type { CricketScoreboard } from '@/features/sports/cricket/scoreboard';
import type { TextKey } from '@/i18n/types';
import { eventTeamsOf, formatEventType } from '@/market/mappers';
import { isEventLive, isVoidedMarketStatus } from '@/market/marketStatus';
import { formatGrouped, formatInrVolume, NO_FIGURE } from '@/market/money';
import { namesToCut } from '@/market/shortNames';
import { sideNames } from '@/market/sides';
import type { DisplayMarket, EventMarketSummary, MarketStatusKind, ServerAmount } from '@/market/types';

type Amount = ServerAmount | null | undefined;

/**
 * The event's own tradeVolume and tradeAmount are a fallback: they are read only when the volumes
 * of its markets add up to nothing.
 */
export interface EventDetailHeroInput extends MatchReference {
  eventNo: string;
  eventType: string;
  status?: string | null;
  tradeVolume?: Amount;
  tradeAmount?: Amount;
  marketCount: number;
  markets: readonly EventMarketSummary[];
}

export interface PredictionSideView {
  code: string;
  name: string;
  /** For the narrow bar. */
  shown: string;
  /** Whole percent; null while no market of the event has a price. */
  pct: number | null;
}

export interface PredictionScoreboardView {
  kind: 'prediction';
  sideA: PredictionSideView;
  sideB: PredictionSideView;
  /** How the main market stands. */
  statusLine: string;
}

export interface EventEnding {
  kind: MarketStatusKind;
  label: TextKey;
}

export interface EventDetailHeroView {
  title: string;
  /** In capitals. */
  categoryLabel: string;
  isLive: boolean;
  /** Null while the event goes on or is still to come. */
  ending: EventEnding | null;
  volumeLabel: string;
  marketCount: number;
  tradersLabel: string;
  scoreboard: CricketScoreboard | PredictionScoreboardView;
}

/** 0 for what is no number. */
export function numericAmount(value: unknown): number {
  // Other types stop here because Number would turn some of them into figures, true into 1 for
  // example.
  if (typeof value !== 'number' && typeof value !== 'string') return 0;
  // Without its commas '1,200' reads as 1200; with them Number would give NaN, and the amount
  // would count as 0.
  const amount = Number(typeof value === 'string' ? value.replaceAll(',', '') : value);
  return Number.isFinite(amount) ? amount : 0;
}

/** The chance that a price in rupees stands for; null without a price. */
export function priceToPercent(price: unknown): number | null {
  const rupees = numericAmount(price);
  // The test is on the rupees and not on the percent, so a price of 0.01 gives 0 and not null. A
  // price of 6.5 gives 65, and from 10 rupees upward the result stays at 100.
  return rupees > 0 ? Math.min(100, Math.round(rupees * 10)) : null;
}

const volumeOf = ({ tradeVolume }: EventMarketSummary) => numericAmount(tradeVolume);

export function highestVolumeMarket(markets: readonly EventMarketSummary[]): EventMarketSummary | null {
  // The leading 0 keeps an empty list from giving -Infinity, so that it ends in null like a list
  // without trades.
  const most = Math.max(0, ...markets.map(volumeOf));
  return most > 0 ? (markets.find((market) => volumeOf(market) === most) ?? null) : null;
}

/**
 * Looks at the YES price alone: a market that has just a NO price is passed over here, though
 * predictionBoard can still work out a chance from it.
 */
export const firstPricedMarket = (markets: readonly EventMarketSummary[]): EventMarketSummary | null =>
  markets.find(({ yesRealtimePrice }) => priceToPercent(yesRealtimePrice) !== null) ?? null;

/** The market that stands for the event in its header; a cricket match shows its score instead. */
export function mainEventMarket(
  event: MatchReference & Pick<EventDetailHeroInput, 'markets'>,
): EventMarketSummary | null {
  if (isCricketMatch(event)) return null;
  // Trading comes before list order; the first priced market counts only when no market has a
  // volume above 0.
  return highestVolumeMarket(event.markets) ?? firstPricedMarket(event.markets);
}

export const resolveEventVolume = (markets: readonly EventMarketSummary[]): number =>
  markets.reduce((sum, market) => sum + volumeOf(market), 0);

export const resolveEventTraders = (markets: readonly EventMarketSummary[]): number =>
  markets.reduce((sum, { tradeCount }) => sum + numericAmount(tradeCount), 0);

/**
 * Takes the sum from resolveEventTraders. Zero, negative and non-finite counts give the sign for
 * no figure; counts under 1000 are written out in full.
 */
export function formatHeroTraders(count: number): string {
  if (!Number.isFinite(count) || count <= 0) return NO_FIGURE;
  // Rounds to one decimal and drops a zero after the point, because the result is a number again
  // before it becomes text: 83,630 gives 83.6K, and 1000 gives 1K.
  const short = (unit: number, sign: string) => `${Math.round((count / unit) * 10) / 10}${sign}`;
  if (count >= 1_000_000) return short(1_000_000, 'M');
  return count >= 1000 ? short(1000, 'K') : formatGrouped(count);
}

/**
 * The words must be in lower case, since marketStatusLine lowers the status before it looks for it
 * here.
 */
const STATUS_LINES: [statuses: string[], line: string][] = [
  [['live', 'open', 'active'], 'Market open for trading'],
  [['paused', 'suspended'], 'Market temporarily paused'],
  [['closed', 'settled', 'resolved'], 'Market closed'],
];

/** Empty for a status that the app doesn't know. */
export function marketStatusLine(status: string | null | undefined): string {
  const known = status?.toLowerCase() ?? '';
  return STATUS_LINES.find(([statuses]) => statuses.includes(known))?.[1] ?? '';
}

/**
 * Also works without a market: both chances are then null, the names fall back to Yes and No, and
 * the status line is empty.
 */
function predictionBoard(
  market: EventMarketSummary | null,
  eventTeams: DisplayMarket['eventTeams'],
): PredictionScoreboardView {
  const yes = priceToPercent(market?.yesRealtimePrice);
  const no = priceToPercent(market?.noRealtimePrice);
  const isPriced = yes !== null || no !== null;
  // A missing side is filled in before the share is taken. YES alone at 65 gets 35 as its
  // counterpart and stays 65; NO alone at 30 is set against an even 50, which gives 63. Only when
  // both are missing is there no chance.
  const pct = isPriced ? shareOf(yes ?? 50, no ?? 100 - (yes ?? 50)) : null;
  // The teams of the event are spread last, so they replace those that the market itself carries.
  const names = market && sideNames({ ...market, eventTeams });
  const [yesName, noName] = [names?.yes ?? 'Yes', names?.no ?? 'No'];
  const [yesShown, noShown] = namesToCut([yesName, noName], eventTeams);
  return {
    kind: 'prediction',
    sideA: { code: 'YES', name: yesName, shown: yesShown, pct },
    sideB: { code: 'NO', name: noName, shown: noShown, pct: pct === null ? null : 100 - pct },
    statusLine: marketStatusLine(market?.status),
  };
}

/** Both chances come from prices with a spread between them, and are shown as parts of a whole. */
function shareOf(yes: number, no: number): number {
  const total = yes + no;
  // Both sides can round to 0, and 0 divided by 0 would be NaN; YES is then returned as it is.
  // Otherwise 55 and 40 give 58, and the caller makes the other side 42, so that the two add up to
  // 100.
  return total > 0 ? Math.round((yes / total) * 100) : yes;
}

/**
 * A volume of 0 or an empty string gives way to the amount just as null and undefined do, which ??
 * alone would not bring about.
 */
const ownVolume = ({ tradeVolume, tradeAmount }: EventDetailHeroInput) =>
  tradeVolume === 0 || tradeVolume === '' ? tradeAmount : (tradeVolume ?? tradeAmount);

/**
 * Voided statuses are asked for first, so they win over the words below. 'ended' and 'closed'
 * share one label, and a status found in none of the checks counts as no ending.
 */
function endingOf(status: string | null | undefined): EventEnding | null {
  if (isVoidedMarketStatus(status)) return { kind: 'voided', label: 'common.cancelled' };
  const word = status?.toLowerCase() ?? '';
  if (['ended', 'closed'].includes(word)) return { kind: 'closed', label: 'common.closed' };
  return word === 'settled' ? { kind: 'settled', label: 'common.settled' } : null;
}

export function buildEventDetailHeroView(event: EventDetailHeroInput): EventDetailHeroView {
  const { title, eventType, status, markets, marketCount } = event;
  // The sum over the markets wins when it is above 0. An event without markets but with a
  // tradeAmount of '836000' shows ₹8.36L.
  const volume = resolveEventVolume(markets);
  return {
    title,
    categoryLabel: formatEventType(eventType).toUpperCase(),
    isLive: isEventLive(status),
    ending: endingOf(status),
    volumeLabel: formatInrVolume(volume > 0 ? volume : ownVolume(event)),
    marketCount,
    tradersLabel: formatHeroTraders(resolveEventTraders(markets)),
    scoreboard: isCricketMatch(event)
      ? eventCricketScoreboard(event)
      : predictionBoard(mainEventMarket(event), eventTeamsOf(event.metadata)),
  };
}
