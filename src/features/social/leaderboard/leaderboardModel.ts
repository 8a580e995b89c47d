/** The ranking as its screen shows it, out of the server's answer, and how a trader's figures are written. */
import type { LeaderboardResponse, LeaderboardRow, LeaderboardSort } from '@/api/leaderboard';
import { formatInrVolume, NO_FIGURE, parseAmount } from '@/market/money';
import type { ServerAmount } from '@/market/types';
import { letters, wordInitials } from '@/ui/badges/initials';

export interface LeaderboardEntry {
  rank: number;
  name: string;
  /**
   * 0 where the server gave none, unlike the user's own, which stays null.
   */
  accuracy: number;
  volumeLabel: string;
  /** Rupees. */
  volume: number;
  pnlLabel: string;
  /** Rupees. */
  pnl: number;
  initials: string;
  avatarUrl: string | null;
  isHouse: boolean;
  userNo: string;
}

export interface LeaderboardYou extends Omit<LeaderboardEntry, 'rank' | 'accuracy' | 'userNo'> {
  /** Null for who hasn't traded in the period. */
  rank: number | null;
  accuracy: number | null;
  topPercent: number | null;
  /**
   * Left out when the answer has no number for the user; isYourEntry then goes by rank.
   */
  userNo?: string;
}

export interface LeaderboardSnapshot {
  /**
   * 0 when the server gives none, while the one in you keeps the null.
   */
  topPercent: number;
  activeTraders: number;
  histogram: unknown[];
  highlightIndex: number | null;
  /** The first three rows, whatever their ranks. */
  podium: LeaderboardEntry[];
  list: LeaderboardEntry[];
  you: LeaderboardYou;
}

/** In the order in which the toggle goes through them. */
export const LEADERBOARD_SORTS = ['accuracy', 'volume', 'pnl'] as const satisfies LeaderboardSort[];

export function nextLeaderboardSort(sort: LeaderboardSort): LeaderboardSort {
  // Past the end the index finds nothing and the first sort comes back: pnl is at 2, and 3 is
  // undefined, so accuracy follows.
  return LEADERBOARD_SORTS[LEADERBOARD_SORTS.indexOf(sort) + 1] ?? LEADERBOARD_SORTS[0];
}

type Figure = ServerAmount | null | undefined;

/** A percentage with one decimal, halves upward. */
export function normalizeAccuracyPct(value: Figure): number | null {
  // A null goes in as the empty string and comes out as NaN, so a missing figure gives null and
  // not 0. 62.45 becomes 624.5, rounds to 625 and returns as 62.5.
  const percent = typeof value === 'number' ? value : Number.parseFloat(value ?? '');
  return Number.isFinite(percent) ? Math.round(percent * 10) / 10 : null;
}

export function formatAccuracyLabel(value: Figure): string {
  const percent = normalizeAccuracyPct(value);
  return percent === null ? NO_FIGURE : `${percent.toFixed(1)}%`;
}

/**
 * Commas go first, so that '-1,250.5' is read as a loss of 1250.5. Text without a number ends as
 * 0.
 */
export const parsePnl = (value: Figure): number =>
  parseAmount(typeof value === 'string' ? value.replaceAll(',', '') : value);

/** A gain or loss in few characters: +₹1.5K. */
export function formatInrPnl(value: Figure): string {
  const pnl = parsePnl(value);
  // Zero has no sign. For the rest the sign is written here and formatInrVolume gets only the
  // size: -250 gives − and ₹250.
  if (pnl === 0) return '₹0';
  return `${pnl > 0 ? '+' : '−'}${formatInrVolume(Math.abs(pnl))}`;
}

/** Who has chosen no name is called by the short form of the user number: Player 123 for USR-000123. */
export function leaderboardDisplayName(username: string | null, userNo: string): string {
  // USR-000123 loses its prefix, then its zeros, and leaves 123. USR0000 leaves nothing, so the
  // last four characters of the whole number are used.
  const number = userNo.replace(/^USR[-_]?/i, '').replace(/^0+/, '');
  return username?.trim() || `Player ${number || userNo.slice(-4)}`;
}

/**
 * Tries the chosen name, then the last two digits of the number (USR-000123 gives 23), then the
 * display name without Player, and at last a question mark.
 */
export function initialsForEntry(username: string | null, userNo: string, displayName: string): string {
  if (username?.trim()) return wordInitials(username);
  const digits = userNo.replace(/\D/g, '');
  if (digits.length >= 2) return digits.slice(-2);
  return letters(displayName.replace(/^Player\s*/i, ''), 2).toUpperCase() || '?';
}

type Standing = Omit<LeaderboardRow, 'rank' | 'userNo'>;

/**
 * Returns picked fields alone, so the raw username and accuracyPct don't slip into the result when
 * mapEntry and mapYou spread it.
 */
const mapStanding = ({ avatarUrl, volume, pnl }: Standing) => ({
  avatarUrl,
  volume: parseAmount(volume),
  volumeLabel: formatInrVolume(volume),
  pnl: parsePnl(pnl),
  pnlLabel: formatInrPnl(pnl),
  isHouse: false,
});

function mapEntry(row: LeaderboardRow): LeaderboardEntry {
  const { rank, userNo, username } = row;
  const name = leaderboardDisplayName(username, userNo);
  return {
    ...mapStanding(row),
    rank,
    userNo,
    name,
    accuracy: normalizeAccuracyPct(row.accuracyPct) ?? 0,
    initials: initialsForEntry(username, userNo, name),
  };
}

/**
 * A user without a number is named from '0000', as Player 0000. The 'you' handed to
 * initialsForEntry has no digits, so the initials come from that name.
 */
function mapYou(you: LeaderboardResponse['you']): LeaderboardYou {
  const { rank, topPercent, userNo, username } = you;
  const name = leaderboardDisplayName(username, userNo ?? '0000');
  return {
    ...mapStanding(you),
    rank,
    topPercent,
    name,
    accuracy: normalizeAccuracyPct(you.accuracyPct),
    initials: initialsForEntry(username, userNo ?? 'you', name),
    ...(userNo !== null && { userNo }),
  };
}

export function mapLeaderboardResponse(response: LeaderboardResponse): LeaderboardSnapshot {
  const { entries, you, activeTraders, distribution } = response;
  // The server's order is kept, as the podium is cut from the front. With three rows or fewer the
  // list is empty.
  const rows = entries.map(mapEntry);
  return {
    topPercent: you.topPercent ?? 0,
    activeTraders,
    histogram: distribution.bins,
    highlightIndex: distribution.yourBinIndex,
    podium: rows.slice(0, 3),
    list: rows.slice(3),
    you: mapYou(you),
  };
}

export function isYourEntry(you: LeaderboardYou | null, { userNo, rank }: LeaderboardEntry): boolean {
  if (!you) return false;
  // Two known numbers settle it, even against equal ranks. The rank counts only where a number is
  // missing, and a null rank matches nobody.
  if (you.userNo && userNo) return you.userNo === userNo;
  return you.rank !== null && you.rank === rank;
}
