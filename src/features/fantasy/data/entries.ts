/** The user's entries in contests: what they are, how many more there may be, and what joining costs. */
import {
  isRecord,
  readAmountOrNull,
  readList,
  readOptionalText,
  readRecord,
  readText,
  readTexts,
  readTextOrNull,
  type UnknownRecord,
} from '@/core/read';
import { depositedAvailableRupees, selectDepositedWallet } from '@/api/useWallet';
import type { WalletEntry } from '@/api/wallet';
import { rupeesToMinor } from '@/market/money';

import { fantasyMinorNumber, type FantasyContest, type Minor } from './contests';
import type { FantasyHomeMatch } from './matches';
import type { FantasyMatchState } from './matchState';
import type { FantasyEntryTeam, FantasyLineup, FantasyTeam } from './teamRules';

export interface FantasyEntry extends FantasyLineup {
  /** One without a number can't be opened, compared or swapped. */
  entryNo?: string;
  teamNo?: string;
  teamLabel: string;
  /** "pending_payment", "paid", "rejected", "voided"; in the user's own list also "live", "settled", "completed". */
  status: string;
  /** Null while nobody knows them. */
  points: number | null;
  /** 0 while there are no ranks. */
  rank?: number | null;
}

/** An entry in the list of all that the user has. */
export interface FantasyMyEntry extends FantasyEntry {
  contestNo: string;
  cricketMatchId: string;
  contestTitle: string;
  matchTitle: string;
  size?: string;
  entryFeeMinor?: Minor;
  prizeMinor?: Minor;
}

export interface FantasyContestStanding {
  entryNo: string;
  displayName: string;
  avatarUrl?: string | null;
  teamLabel?: string;
  points: number | null;
  rank?: number | null;
  prizeMinor?: Minor;
}

export interface FantasyContestDetail {
  contest: FantasyContest &
    Partial<
      Pick<
        FantasyHomeMatch,
        'cricketMatchId' | 'homeShortName' | 'awayShortName' | 'tournamentName' | 'scheduledAt'
      >
    > & { subtitle?: string | null; matchSubtitle?: string | null; formatStr?: string | null };
  match?: FantasyMatchState;
  /** The newest last. */
  myEntries: FantasyEntry[];
  /** Every entry, in the order of the ranks. */
  leaderboard: FantasyContestStanding[];
}

const withLineup = <Row>(row: Record<string, unknown>): Row =>
  ({ ...row, lineup: Array.isArray(row.lineup) ? row.lineup : [] }) as Row;

const readEntry = (row: UnknownRecord): FantasyEntry => ({
  entryNo: readOptionalText(row.entryNo),
  teamNo: readOptionalText(row.teamNo),
  teamLabel: readText(row.teamLabel),
  status: readText(row.status),
  points: readAmountOrNull(row.points),
  rank: readAmountOrNull(row.rank),
  lineup: readTexts(row.lineup),
  captainPid: readText(row.captainPid),
  viceCaptainPid: readText(row.viceCaptainPid),
});

const readMyEntry = (row: UnknownRecord): FantasyMyEntry => ({
  ...readEntry(row),
  contestNo: readText(row.contestNo),
  cricketMatchId: readText(row.cricketMatchId),
  contestTitle: readText(row.contestTitle),
  matchTitle: readText(row.matchTitle),
  size: readOptionalText(row.size),
  entryFeeMinor: readAmountOrNull(row.entryFeeMinor),
  prizeMinor: readAmountOrNull(row.prizeMinor),
});

const readStanding = (row: UnknownRecord): FantasyContestStanding => ({
  entryNo: readText(row.entryNo),
  displayName: readText(row.displayName),
  avatarUrl: readTextOrNull(row.avatarUrl),
  teamLabel: readOptionalText(row.teamLabel),
  points: readAmountOrNull(row.points),
  rank: readAmountOrNull(row.rank),
  prizeMinor: readAmountOrNull(row.prizeMinor),
});

/** Teams, contests and matches are used as they were sent; a list that is missing counts as empty. */
export const asFantasyTeams = (value: unknown): FantasyTeam[] => readList(value, withLineup<FantasyTeam>);
export const asFantasyEntries = (value: unknown): FantasyMyEntry[] => readList(value, readMyEntry);
export const asFantasyEntryTeam = (value: unknown): FantasyEntryTeam | null =>
  isRecord(value) ? withLineup<FantasyEntryTeam>(value) : null;

/** Fails without a contest: such an answer would say that the user hasn't joined. */
export function asFantasyContestDetail(value: unknown): FantasyContestDetail {
  const detail = readRecord(value);
  if (!isRecord(detail.contest)) throw new Error(''); // users read the general words
  return {
    ...detail,
    myEntries: readList(detail.myEntries, readEntry),
    leaderboard: readList(detail.leaderboard, readStanding),
  } as FantasyContestDetail;
}

/** One that takes a place in its contest. */
export const isActiveEntry = ({ status }: Pick<FantasyEntry, 'status'>) =>
  status === 'pending_payment' || status === 'paid';

export const activeEntries = <Entry extends Pick<FantasyEntry, 'status'>>(entries: readonly Entry[]) =>
  entries.filter(isActiveEntry);

export function entriesLeft({
  maxEntriesPerUser,
  spotsLeft,
  entries,
}: Pick<FantasyContest, 'maxEntriesPerUser' | 'spotsLeft'> & { entries: readonly FantasyEntry[] }): number {
  const own = (maxEntriesPerUser ?? Number.POSITIVE_INFINITY) - activeEntries(entries).length;
  return Math.max(0, Math.min(own, spotsLeft));
}

export function joinableTeams(teams: readonly FantasyTeam[], entries: readonly FantasyEntry[]) {
  const joined = new Set(activeEntries(entries).map(({ teamNo }) => teamNo || null));
  return teams.map((team) => ({ team, joined: joined.has(team.teamNo) }));
}

export function joinedCountByContest(
  entries: readonly Pick<FantasyMyEntry, 'status' | 'contestNo'>[],
): Map<string, number> {
  const counts = new Map<string, number>();
  for (const { contestNo } of activeEntries(entries)) counts.set(contestNo, (counts.get(contestNo) ?? 0) + 1);
  return counts;
}

export const atEntryCap = (maxEntriesPerUser: number | null | undefined, joined: number): boolean =>
  typeof maxEntriesPerUser === 'number' && joined >= maxEntriesPerUser;

/** What entry fees are paid from; null while nobody knows. */
export function walletBalanceMinor(wallets: readonly WalletEntry[], isKnown: boolean): number | null {
  if (!isKnown) return null;
  return rupeesToMinor(depositedAvailableRupees(selectDepositedWallet(wallets)) ?? 0);
}

export interface FantasyJoinQuote {
  free: boolean;
  totalMinor: number;
  /** What the wallet lacks. */
  shortfallMinor: number;
  enough: boolean;
}

/** An unknown balance keeps nobody from joining: the server decides. */
export function joinQuote({
  feeMinor,
  count,
  balanceMinor,
}: {
  feeMinor: Minor;
  count: number;
  balanceMinor: number | null;
}): FantasyJoinQuote {
  const fee = fantasyMinorNumber(feeMinor);
  const totalMinor = fee * count;
  const shortfallMinor = balanceMinor === null ? 0 : Math.max(0, totalMinor - balanceMinor);
  return { free: fee <= 0, totalMinor, shortfallMinor, enough: shortfallMinor === 0 };
}

export function fantasyJoinTarget({ joinable, teamCount }: { joinable: boolean; teamCount: number }) {
  if (!joinable) return 'detail';
  return teamCount > 0 ? 'sheet' : 'create-team';
}

/** Null while there are no ranks, which servers also write as 0. */
export const knownRank = (rank: number | null | undefined) =>
  typeof rank === 'number' && rank > 0 ? rank : null;

/** The paid entry with the best rank: the one that is compared with others. */
export function bestPaidEntry(entries: readonly FantasyEntry[]): FantasyEntry | null {
  const rankOf = ({ rank }: FantasyEntry) => knownRank(rank) ?? Number.MAX_SAFE_INTEGER;
  const paid = entries.filter(({ status, entryNo }) => status === 'paid' && Boolean(entryNo));
  return paid.sort((a, b) => rankOf(a) - rankOf(b))[0] ?? null;
}
