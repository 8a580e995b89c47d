/*
 * Turns share prices into payout multiples, and a market into a card with both of its sides
 * spelled out. Every multiple is the fixed payout of a share divided by its price, and isPrice
 * guards each division, so a zero, negative or non-finite price ends in a placeholder or null.
 * toOutcomeMarketCard settles the names, the kind of market and the percentage for the market as a
 * whole, then lets cardSide fill in each side from those shared decisions.
 */
import { resolveTeamAccentHex } from './identity';
import { isMarketSettled, isMarketTradingInactive } from './marketStatus';
import { CONTRACT_FACE_INR, NO_FIGURE } from './money';
import { labelToShort } from './outcomes';
import type { DisplayMarket, MarketStatusKind, MarketTeam, TradeSide } from './types';

export const OUTCOME_SHARE_PAYOUT_INR = CONTRACT_FACE_INR;

const isPrice = (price: number) => Number.isFinite(price) && price > 0;

/** How many times its price a winning share returns. */
export function formatReturnMultiplierX(price: number): string {
  return isPrice(price) ? `${(OUTCOME_SHARE_PAYOUT_INR / price).toFixed(2)}×` : '--';
}

/** The better-paying side of a market, which is the cheaper one. */
export function higherReturnMultiplier(
  yesPrice: number,
  noPrice: number,
): { text: string; side: TradeSide } | null {
  if (!isPrice(yesPrice) && !isPrice(noPrice)) return null;
  // YES wins a tie and also when NO has no usable price; NO is picked only when it is strictly
  // cheaper or YES is unusable. At 4 and 6 the answer is YES with 2.50×.
  const yesPaysMore = isPrice(yesPrice) && !(isPrice(noPrice) && noPrice < yesPrice);
  return yesPaysMore
    ? { text: formatReturnMultiplierX(yesPrice), side: 'yes' }
    : { text: formatReturnMultiplierX(noPrice), side: 'no' };
}

export function formatPayoutMultiple(price: number): string {
  if (!isPrice(price)) return NO_FIGURE;
  const multiple = OUTCOME_SHARE_PAYOUT_INR / price;
  // From 10 up the decimals go: a price of 0.8 gives 12.5 and reads 13×, while a price of 4 reads
  // 2.5×.
  return multiple >= 10 ? `${Math.round(multiple)}×` : `${multiple.toFixed(1)}×`;
}

export interface OutcomeCardSide {
  label: string;
  short: string;
  imageUrl: string | null;
  accentColor: string | null;
  pct: number;
  price: number;
}

/** A market with its two sides spelled out. */
export interface OutcomeMarketCard {
  id: string;
  category: string;
  title: string;
  statusKind: MarketStatusKind;
  statusLabel: string;
  closesIn: string | null;
  closesAtIso: string | null;
  marketType: 'binary' | 'single';
  titleImageUrl: string | null;
  titleShort: string;
  yes: OutcomeCardSide;
  no: OutcomeCardSide;
  volume: string;
  trades: number;
  tradingInactive: boolean;
}

interface SideSource {
  name: string;
  team: MarketTeam | undefined;
  outcomeLabel: string | undefined;
  word: 'Yes' | 'No';
}

function cardSide({ name, team, outcomeLabel, word }: SideSource, named: boolean, binary: boolean) {
  // A side that is merely called Yes or No gets no letters from its name, so without a team it
  // ends up as Y or N.
  const ownShort = name.toLowerCase() === word.toLowerCase() ? '' : labelToShort(name);
  const short = team?.short || ownShort || word.charAt(0);
  return {
    label: named ? name : outcomeLabel?.trim() || word,
    short,
    imageUrl: (binary && team?.imageUrl) || null,
    accentColor: named ? team?.color || resolveTeamAccentHex(name, short) : null,
  };
}

export function toOutcomeMarketCard(market: DisplayMarket): OutcomeMarketCard {
  const { teamA, teamB, yesOutcomeLabel, noOutcomeLabel, formatString, eventShortName } = market;
  const yesName = teamA?.name.trim() || yesOutcomeLabel?.trim() || '';
  const noName = teamB?.name.trim() || noOutcomeLabel?.trim() || '';
  const generic = yesName.toLowerCase() === 'yes' && noName.toLowerCase() === 'no';
  // One missing name costs both sides theirs: each then shows its outcome label or its plain word,
  // and neither gets an accent colour.
  const named = Boolean(yesName && noName) && !generic;
  // Two teams are enough even if their names are blank. Only a binary market shows team pictures.
  const binary = Boolean(teamA && teamB) || named;
  const percent = market.yes < 1 ? market.yes * 100 : market.yes; // below 1 it is a fraction
  // Rounded and clamped once, before NO is taken as the rest of 100, so the two sides add up:
  // 0.626 gives 63 and 37.
  const pct = Math.min(100, Math.max(0, Math.round(percent)));
  // The format goes before the category, and filter drops a missing event name so that no
  // separator is left hanging.
  const category = formatString
    ? [formatString, eventShortName].filter(Boolean).join(' • ')
    : market.category || market.tag;
  const yes: SideSource = { name: yesName, team: teamA, outcomeLabel: yesOutcomeLabel, word: 'Yes' };
  const no: SideSource = { name: noName, team: teamB, outcomeLabel: noOutcomeLabel, word: 'No' };
  return {
    id: market.id,
    category: category.toUpperCase(),
    title: market.title,
    statusKind: market.status ?? 'open',
    statusLabel: market.statusLabel ?? (isMarketSettled(market) ? 'common.settled' : 'common.open'),
    closesIn: market.closesIn ?? null,
    closesAtIso: market.closesAtIso ?? null,
    marketType: binary ? 'binary' : 'single',
    titleImageUrl: market.imageUrl ?? null,
    titleShort: labelToShort(market.title) || labelToShort(category) || '?',
    yes: { ...cardSide(yes, named, binary), pct, price: market.yesPrice },
    no: { ...cardSide(no, named, binary), pct: 100 - pct, price: market.noPrice },
    volume: market.volume,
    trades: market.trades,
    tradingInactive: isMarketTradingInactive(market),
  };
}
