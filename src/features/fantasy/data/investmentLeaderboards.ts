/** Boards that rank people by the entry fees which they pay in a tournament's contests. */
import { isRecord, readAmount, readAmountOrNull, readList, readOneOf, readRecord } from '@/core/read';

import { hasPassed } from './matchState';

/**
 * Both ends belong to the tier, and a prize for a single rank has fromRank equal to toRank. The
 * reader lets no tier through whose end lies before its start.
 */
export interface FantasyPrizeTier {
  fromRank: number;
  toRank: number;
  amountMinor: number;
}

export interface FantasyInvestmentLeaderboard {
  id: string;
  title: string;
  tournamentName: string | null;
  startsAt: string;
  endsAt: string;
  status: 'live' | 'ended' | 'paid';
  prizeTiers: FantasyPrizeTier[];
  totalPrizePoolMinor: number;
}

export interface FantasyInvestmentStanding {
  rank: number;
  userId: string;
  displayName: string;
  avatarUrl: string | null;
  investedMinor: number;
  /** What this rank wins. */
  prizeMinor: number;
}

export interface FantasyInvestmentLeaderboardView {
  leaderboard: FantasyInvestmentLeaderboard;
  rows: FantasyInvestmentStanding[];
  total: number;
  /**
   * Null when the answer holds no usable standing for the user, for example one without a rank.
   */
  me: FantasyInvestmentStanding | null;
}

const PODIUM_RANKS = 3;
const HOUR_MS = 3_600_000;
const DAY_MS = 24 * HOUR_MS;

/**
 * Amounts below zero count as nothing: -5 becomes 0.
 */
const positive = (value: unknown) => Math.max(0, readAmount(value));
const text = (value: unknown) => (typeof value === 'string' ? value : '');

/** Null for what is no whole number; an empty field counts as 0. */
function wholeOf(value: unknown): number | null {
  const number = value === null || value === '' ? 0 : readAmountOrNull(value);
  // Number.isInteger(null) is false, so an unreadable value and a fraction such as 1.5 both end as
  // null.
  return Number.isInteger(number) ? number : null;
}

const readTiers = (value: unknown): FantasyPrizeTier[] =>
  readList(value, (row) => {
    const fromRank = wholeOf(row.fromRank);
    const toRank = wholeOf(row.toRank);
    // A null makes readList leave the row out. Ranks 4 to 3 are dropped here, while 3 to 3 is a
    // valid tier of one.
    if (fromRank === null || toRank === null || toRank < fromRank) return null;
    return { fromRank, toRank, amountMinor: positive(row.amountMinor) };
  });

export function asFantasyInvestmentLeaderboard(value: unknown): FantasyInvestmentLeaderboard | null {
  const { id, title, tournamentName, startsAt, endsAt, status, prizeTiers, totalPrizePoolMinor } =
    readRecord(value);
  const known = readOneOf(status, ['live', 'ended', 'paid'] as const, null);
  // The id and a known status are the two things a board cannot do without. Everything else falls
  // back to an empty text, null, 0 or an empty list.
  if (!text(id) || !known) return null;
  return {
    id: text(id),
    title: text(title),
    tournamentName: text(tournamentName) || null,
    startsAt: text(startsAt),
    endsAt: text(endsAt),
    status: known,
    prizeTiers: readTiers(prizeTiers),
    totalPrizePoolMinor: positive(totalPrizePoolMinor),
  };
}

export const asFantasyInvestmentLeaderboards = (value: unknown): FantasyInvestmentLeaderboard[] =>
  readList(value, asFantasyInvestmentLeaderboard);

function readStanding(value: unknown): FantasyInvestmentStanding | null {
  const row = readRecord(value);
  // A rank that is no whole number becomes 0, so the test for a rank below 1 catches it together
  // with a rank that was sent as 0 or left empty.
  const rank = wholeOf(row.rank) ?? 0;
  const userId = text(row.userId);
  if (rank < 1 || !userId) return null;
  return {
    rank,
    userId,
    displayName: text(row.displayName) || `User ${userId}`,
    avatarUrl: typeof row.avatarUrl === 'string' ? row.avatarUrl : null,
    investedMinor: positive(row.investedMinor),
    prizeMinor: positive(row.prizeMinor),
  };
}

export function asFantasyInvestmentLeaderboardView(value: unknown): FantasyInvestmentLeaderboardView | null {
  const view = isRecord(value) ? value : {};
  const leaderboard = asFantasyInvestmentLeaderboard(view.leaderboard);
  // Rows mean nothing without their board, so an unreadable board makes the whole view null,
  // however good the rows are.
  if (!leaderboard) return null;
  const rows = readList(view.rows, readStanding);
  // The total is never smaller than the number of rows that could be read: a sent total of 0 with
  // one good row gives 1. The user's own standing goes through the same reader as the rows and
  // need not be among them.
  return { leaderboard, rows, total: Math.max(positive(view.total), rows.length), me: readStanding(view.me) };
}

/**
 * Splits by rank and not by position, so people who share a rank stay together: ranks 1, 2, 3, 3
 * and 5 put four on the podium and one in the rest. Both halves keep the order of the rows.
 */
export function splitPodium(rows: readonly FantasyInvestmentStanding[]) {
  return {
    podium: rows.filter(({ rank }) => rank <= PODIUM_RANKS),
    rest: rows.filter(({ rank }) => rank > PODIUM_RANKS),
  };
}

/**
 * One rank gives "#1", a span from 2 to 10 gives "#2–10".
 */
export const tierRankLabel = ({ fromRank, toRank }: FantasyPrizeTier): string =>
  fromRank === toRank ? `#${fromRank}` : `#${fromRank}–${toRank}`;

/** Whole days, and on the last day hours; null when it is over or nobody knows. */
export function timeLeft(endsAt: string, now = Date.now()): { days: number } | { hours: number } | null {
  const left = Date.parse(endsAt) - now;
  // hasPassed is false for a date that cannot be read, because comparisons with NaN are false, so
  // NaN needs its own check. After this line the time left is above zero.
  if (Number.isNaN(left) || hasPassed(endsAt, now)) return null;
  // Days round down and hours round up: 25 hours give 1 day, 1.5 hours give 2 hours, and 0.2 hours
  // still give 1, so the result never says 0 hours.
  return left >= DAY_MS ? { days: Math.floor(left / DAY_MS) } : { hours: Math.ceil(left / HOUR_MS) };
}
