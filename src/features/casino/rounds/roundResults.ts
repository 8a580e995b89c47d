/** What the user put on a round and got back, out of the phone's own notes and the server's later list. */
import type { CasinoMyBet, CasinoMyRound } from '@/api/casino';
import { readAmountOrNull } from '@/core/read';
import type { CasinoBet } from '@/core/store/casinoBets';
import { type BetResult, diceSlugParts } from '@/market/betCodes';
import type { CasinoGame } from '@/market/identity';
import { CONTRACT_FACE_INR, round2 } from '@/market/money';
import type { TradeSide } from '@/market/types';

/** By round number, question and side. */
export type BetLedger = Readonly<Record<string, CasinoBet>>;

export interface RoundInvestment {
  total: number;
  /** Rupees by question and side: "coin_toss:yes". */
  costs: Readonly<Record<string, number>>;
}

export interface RoundResult {
  roundNo: string;
  won: number;
  staked: number;
  /** The server hasn't paid all of it yet. */
  pending: boolean;
}

const startsWith = (start: string) => (slug: string) => slug.startsWith(start);

const OWN_SLUGS: Record<CasinoGame['slug'], (slug: string) => boolean> = {
  dice: (slug) => diceSlugParts(slug) !== null,
  coin_toss: (slug) => /^coin(_toss|_heads|_tails)?$/.test(slug),
  flush: startsWith('flush_'),
  roulette: startsWith('roulette_'),
  crash: startsWith('crash_'),
  wheel: startsWith('wheel_'),
  chicken: startsWith('chicken_'),
  plinko: startsWith('plinko_bucket_'),
  zorbat: startsWith('zb_'),
};

/** Empty for a question of no game here. */
export const gameOfSlug = (slug: string): string =>
  Object.entries(OWN_SLUGS).find(([, owns]) => owns(slug))?.[0] ?? '';

export const gameOwnsSlug = (game: string, slug: string): boolean => gameOfSlug(slug) === game;

export const slugOfBetKey = (key: string): string => key.slice(key.indexOf(':') + 1, key.lastIndexOf(':'));

const costOf = ({ cost }: Pick<CasinoMyBet, 'cost'>) => Math.max(0, readAmountOrNull(cost) ?? 0);
const questionKey = ({ slug, side }: { slug: string; side: TradeSide }) => `${slug}:${side}`;

/** The user's bets of the round as the phone noted them, by question and side. */
function notedBets(roundNo: string, ledger: BetLedger) {
  const start = `${roundNo}:`;
  return Object.entries(ledger)
    .filter(([key, { cost }]) => key.startsWith(start) && cost > 0)
    .map(([key, bet]) => [key.slice(start.length), bet] as const);
}

/**
 * Both lists speak of the same bets, so that the larger figure counts: the phone knows a new bet first, the server those
 * from before a restart.
 */
export function roundInvested(
  roundNo: string | null,
  ledger: BetLedger,
  row: CasinoMyRound | null,
): RoundInvestment {
  if (roundNo === null) return { total: 0, costs: {} };
  const costs: Record<string, number> = {};
  for (const [key, { cost }] of notedBets(roundNo, ledger)) costs[key] = cost;
  const listed: Record<string, number> = {};
  for (const bet of row?.bets ?? []) {
    const key = questionKey(bet);
    if (costOf(bet) > 0) listed[key] = round2((listed[key] ?? 0) + costOf(bet));
  }
  for (const [key, cost] of Object.entries(listed)) costs[key] = Math.max(costs[key] ?? 0, cost);
  return { total: round2(Object.values(costs).reduce((sum, cost) => sum + cost, 0)), costs };
}

interface Bet {
  slug: string;
  side: TradeSide;
  shares: number;
  cost: number;
  /** What the server has paid. */
  payout: number | null;
}

function listedBets(row: CasinoMyRound | null): Map<string, Bet> {
  const bets = new Map<string, Bet>();
  for (const bet of row?.bets ?? []) {
    const cost = costOf(bet);
    if (cost === 0) continue;
    const paid = bet.status === 'settled' ? readAmountOrNull(bet.payout) : null;
    const held = bets.get(questionKey(bet));
    bets.set(questionKey(bet), {
      slug: bet.slug,
      side: bet.side,
      shares: bet.shares + (held?.shares ?? 0),
      cost: cost + (held?.cost ?? 0),
      payout: addPaid(paid, held?.payout ?? null),
    });
  }
  return bets;
}

const addPaid = (one: number | null, other: number | null) =>
  one === null && other === null ? null : (one ?? 0) + (other ?? 0);

/** Null when the user had no money on the round. */
export function settledRound(
  revealed: { roundNo: string } | null,
  winnerFor: (slug: string) => BetResult,
  row: CasinoMyRound | null,
  ledger: BetLedger,
): RoundResult | null {
  if (!revealed) return null;
  const { roundNo } = revealed;
  const bets = listedBets(row?.roundNo === roundNo ? row : null);
  for (const [key, { side, shares, cost }] of notedBets(roundNo, ledger)) {
    const listed = bets.get(key);
    if (listed && listed.cost >= cost) continue;
    bets.set(key, {
      slug: key.slice(0, key.lastIndexOf(':')),
      side,
      shares,
      cost,
      payout: listed?.payout ?? null,
    });
  }

  let [staked, won, pending] = [0, 0, false];
  for (const { slug, side, shares, cost, payout } of bets.values()) {
    staked += cost;
    if (payout !== null) {
      won += payout;
    } else if (winnerFor(slug) === side) {
      won += shares * CONTRACT_FACE_INR;
      pending = true;
    }
  }
  return staked > 0 ? { roundNo, won: round2(won), staked: round2(staked), pending } : null;
}

/** The phone's notes with what was filled since: the server's list tells of it, under the bets that are noted. */
export function withLaterFills(ledger: BetLedger, row: CasinoMyRound | null): BetLedger {
  if (!row) return ledger;
  const later: Record<string, CasinoBet> = {};
  for (const [key, { side, shares, cost }] of listedBets(row)) {
    const noted = ledger[`${row.roundNo}:${key}`];
    if (noted && noted.shares < shares) {
      later[`${row.roundNo}:${key}`] = { side, shares, cost, payout: shares * CONTRACT_FACE_INR };
    }
  }
  return Object.keys(later).length === 0 ? ledger : { ...ledger, ...later };
}
