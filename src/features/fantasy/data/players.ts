/*
 * Turns the server's answers about a match's players into typed records: a squad with its team
 * limits, or one player with past matches. Both readers unwrap the answer first, then look fields
 * up under several spellings, and share `aboutPlayer` for what the two have in common. A missing
 * value becomes a default, null, NaN or an absent field, depending on what callers must tell
 * apart. A squad player without an id or a known role is dropped, while the single player's page
 * falls back to a role.
 */
import { isRecord, pick, readFlag, readList, readOneOf, readRecord, type UnknownRecord } from '@/core/read';
import { isLocalBuild } from '@/core/settings';

import { isPictureAddress, numberIn, ruleNumber, textIn } from './fields';
import { matchKind } from './matches';
import { asFantasyMatchState, type FantasyMatchState } from './matchState';

/** Wicket-keeper, batter, all-rounder and bowler, in the order in which every list shows them. */
export const FANTASY_ROLES = ['WK', 'BAT', 'AR', 'BOWL'] as const;
export type FantasyRole = (typeof FANTASY_ROLES)[number];

export interface RoleBand {
  min: number;
  max: number;
}

/** The limits of a team in this match. NaN where the server gave none. */
export interface FantasyTeamRules {
  squadSize: number;
  creditCap: number;
  maxFromOneSide: number;
  captainMultiplier: number;
  viceCaptainMultiplier: number;
  roles: Record<FantasyRole, RoleBand>;
}

export interface FantasyPlayer {
  pid: string;
  fullName: string;
  teamShortName: string;
  role: FantasyRole;
  imageUrl?: string;
  /** As it was sent; `fantasyCredit` makes a number of it. */
  credit: number | string;
  selectedByPct: number;
  avgPoints: number;
  /** In this match. */
  points: number;
  announcedXi: boolean;
  /**
   * Either true or absent, since `readPlayer` leaves it out when the flag isn't set; comparing it
   * with false would never match.
   */
  playedLastMatch?: true;
  /**
   * Absent where no figure came, whereas `selectedByPct` falls to 0 in that case. A real 0 is
   * kept.
   */
  captainByPct?: number;
  viceCaptainByPct?: number;
}

export interface FantasySquad extends FantasyMatchState {
  rules: FantasyTeamRules;
  tournamentName?: string;
  subtitle: string | null;
  formatStr: string | null;
  formatKey: string | null;
  players: FantasyPlayer[];
}

export interface FantasyPastMatch {
  cricketMatchId?: string;
  matchTitle: string;
  homeShortName?: string;
  awayShortName?: string;
  scheduledAt: string;
  points: number;
  credit: number | string;
  selectedByPct: number | null;
}

export interface FantasyPlayerSummary {
  matchesPlayed: number;
  totalPoints: number;
  avgPoints: number;
  avgSelectedByPct: number | null;
}

export interface FantasyPlayerDetail extends Pick<
  FantasyPlayer,
  'fullName' | 'teamShortName' | 'role' | 'imageUrl' | 'credit' | 'points' | 'avgPoints' | 'selectedByPct'
> {
  battingStyle?: string;
  bowlingStyle?: string;
  summary: FantasyPlayerSummary;
  history: FantasyPastMatch[];
}

const ENVELOPE_KEYS = ['data', 'response', 'error'];

/**
 * Takes off the wrapper only when `data` is a record and no key lies outside `ENVELOPE_KEYS`. So
 * `{ data: {…}, error: null }` gives its inner record, while `{ data: {…}, players: [] }` is a
 * payload that happens to have a `data` field and stays whole.
 */
function unwrap(value: unknown): UnknownRecord {
  const record = readRecord(value);
  const isEnvelope = isRecord(record.data) && Object.keys(record).every((key) => ENVELOPE_KEYS.includes(key));
  return isEnvelope ? readRecord(record.data) : record;
}

const SIDE_NAMES = ['teamShortName', 'team_short_name', 'teamCode', 'team_code', 'shortName', 'short_name'];
const TEAM_NAMES = ['shortName', 'short_name', 'code', 'abbr', 'teamShortName', 'name', 'teamName'];

/** The short name of a player's side, which comes as a text or as a team. */
export function teamLabel(value: unknown): string {
  // `team` is tried twice: first as a text on the player, then as a record with names of its own.
  // The long team name comes last, so it shows only where no short one was found.
  const player = readRecord(value);
  return (
    textIn(player, ...SIDE_NAMES, 'side', 'abbr', 'team') ||
    textIn(readRecord(player.team), ...TEAM_NAMES) ||
    textIn(player, 'teamName', 'team_name')
  );
}

const PICTURE_NAMES = (
  'imageUrl image_url photoUrl photo_url avatarUrl avatar_url playerImageUrl player_image_url ' +
  'playerImage player_image photo avatar thumbUrl thumb_url logoUrl logo_url image'
).split(' ');

/** Sealed, whatever it was sent as. */
function pictureOf(player: UnknownRecord): { imageUrl?: string } {
  // Some answers nest the picture in an inner `player` record, which is searched only when the
  // outer one has none.
  const address = textIn(player, ...PICTURE_NAMES) || textIn(readRecord(player.player), ...PICTURE_NAMES);
  if (!address) return {};
  // A local build keeps an accepted address as it is, because rewriting plain http to https would
  // break pictures from a development server without a certificate.
  if (isLocalBuild() && isPictureAddress(address)) return { imageUrl: address };
  return { imageUrl: address.replace(/^\/\//, 'https://').replace(/^http:\/\//, 'https://') };
}

/**
 * Keeps a text credit as text instead of parsing it here. Any other type, and a missing credit,
 * becomes 0.
 */
function creditOf(record: UnknownRecord): number | string {
  const credit = pick(record, 'credit', 'credits');
  return typeof credit === 'number' || typeof credit === 'string' ? credit : 0;
}

/**
 * Case doesn't matter: 'wk' reads as 'WK'. What an unknown role means is up to the caller, which
 * passes null to reject it or a role to show instead.
 */
const readRole = <Fallback>(value: unknown, fallback: Fallback) =>
  readOneOf(typeof value === 'string' ? value.toUpperCase() : '', FANTASY_ROLES, fallback);

/** What the squad and the player's own page say alike. */
const aboutPlayer = (record: UnknownRecord) => ({
  fullName: textIn(record, 'fullName', 'full_name', 'name'),
  teamShortName: teamLabel(record),
  ...pictureOf(record),
  credit: creditOf(record),
  selectedByPct: numberIn(record, 'selectedByPct', 'selected_by_pct') ?? 0,
  avgPoints: numberIn(record, 'avgPoints', 'avg_points') ?? 0,
  points: numberIn(record, 'points') ?? 0,
});

/**
 * Null tells `readList` to leave the player out. Without a `pid` nothing could refer to the
 * player, and without a role no list could place them.
 */
function readPlayer(record: UnknownRecord): FantasyPlayer | null {
  const pid = textIn(record, 'pid', 'id', 'playerId');
  const role = readRole(record.role, null);
  if (!pid || !role) return null;
  // Read before the object is built, so that the spreads below can compare with null. A plain
  // truth test would lose a share of 0.
  const captainByPct = numberIn(record, 'captainByPct', 'captain_by_pct');
  const viceCaptainByPct = numberIn(record, 'viceCaptainByPct', 'vice_captain_by_pct');
  return {
    pid,
    role,
    ...aboutPlayer(record),
    announcedXi: readFlag(pick(record, 'announcedXi', 'announced_xi', 'playing')),
    ...(readFlag(pick(record, 'playedLastMatch', 'played_last_match')) && { playedLastMatch: true }),
    ...(captainByPct !== null && { captainByPct }),
    ...(viceCaptainByPct !== null && { viceCaptainByPct }),
  };
}

const SIDE_LIMITS =
  'maxFromOneSide maxFromOneTeam max_from_one_side max_from_one_team maxPerTeam max_per_team'.split(' ');

function readBand(value: unknown): RoleBand {
  const { min, max } = readRecord(value);
  return { min: ruleNumber(min), max: ruleNumber(max) };
}

/**
 * A missing limit stays NaN and isn't taken for 0, which would read as a real limit. The
 * multipliers do have defaults: 2 for the captain and 1.5 for the vice-captain.
 */
function readRules(value: unknown): FantasyTeamRules {
  const rules = readRecord(value);
  const roles = readRecord(rules.roles);
  const limit = (...names: string[]) => numberIn(rules, ...names) ?? Number.NaN;
  // The server may key the roles in either case, so `roles.WK` is tried before `roles.wk`. A role
  // found under neither is read as an empty band.
  const bandOf = (role: FantasyRole) => readBand(roles[role] ?? roles[role.toLowerCase()]);
  return {
    squadSize: limit('squadSize', 'squad_size'),
    creditCap: limit('creditCap', 'credit_cap'),
    maxFromOneSide: limit(...SIDE_LIMITS),
    captainMultiplier: numberIn(rules, 'captainMultiplier', 'captain_multiplier') ?? 2,
    viceCaptainMultiplier: numberIn(rules, 'viceCaptainMultiplier', 'vice_captain_multiplier') ?? 1.5,
    roles: { WK: bandOf('WK'), BAT: bandOf('BAT'), AR: bandOf('AR'), BOWL: bandOf('BOWL') },
  };
}

export function asFantasyPlayersPayload(value: unknown): FantasySquad {
  const payload = unwrap(value);
  const tournamentName = textIn(payload, 'tournamentName', 'tournament_name');
  return {
    ...asFantasyMatchState(payload),
    rules: readRules(payload.rules),
    ...(tournamentName && { tournamentName }),
    ...matchKind(payload),
    players: readList(payload.players, readPlayer),
  };
}

/**
 * Two decimals, so 41.666 becomes 41.67.
 */
const roundTo2 = (value: number) => Math.round(value * 100) / 100;

/** Null where nobody has counted, which isn't the same as chosen by nobody. */
function shareOf(record: UnknownRecord, ...names: string[]): number | null {
  const share = pick(record, ...names);
  // An empty text is ruled out before the number is read, so that it can't pass for a share of 0.
  // Wrapping the value in a record lets `numberIn` read it like the other figures.
  return share === undefined || share === '' ? null : numberIn({ share }, 'share');
}

/**
 * Never rejects a record: a match with missing fields still stands in the history and counts
 * towards the computed averages, with 0 points if none came.
 */
function readPastMatch(record: UnknownRecord): FantasyPastMatch {
  const cricketMatchId = textIn(record, 'cricketMatchId', 'cricket_match_id');
  const homeShortName = textIn(record, 'homeShortName', 'home_short_name');
  const awayShortName = textIn(record, 'awayShortName', 'away_short_name');
  return {
    ...(cricketMatchId && { cricketMatchId }),
    matchTitle: textIn(record, 'matchTitle', 'match_title'),
    ...(homeShortName && { homeShortName }),
    ...(awayShortName && { awayShortName }),
    scheduledAt: textIn(record, 'scheduledAt', 'scheduled_at'),
    points: numberIn(record, 'points') ?? 0,
    credit: creditOf(record),
    selectedByPct: shareOf(record, 'selectedByPct', 'selected_by_pct'),
  };
}

/**
 * A summary that was sent is used whole, with its gaps filled by 0 or null. The history is added
 * up only where no summary record came, so the two sources are never mixed.
 */
function summaryOf(value: unknown, history: FantasyPastMatch[]): FantasyPlayerSummary {
  if (isRecord(value)) {
    return {
      matchesPlayed: numberIn(value, 'matchesPlayed', 'matches_played') ?? 0,
      totalPoints: numberIn(value, 'totalPoints', 'total_points') ?? 0,
      avgPoints: numberIn(value, 'avgPoints', 'avg_points') ?? 0,
      avgSelectedByPct: shareOf(value, 'avgSelectedByPct', 'avg_selected_by_pct'),
    };
  }
  const sum = (numbers: number[]) => numbers.reduce((total, number) => total + number, 0);
  // Dividing by the length gives NaN for an empty list, which is why both uses below check the
  // length first.
  const mean = (numbers: number[]) => roundTo2(sum(numbers) / numbers.length);
  const points = history.map((match) => match.points);
  // `?? []` drops null but keeps 0. Shares of 40, null and 0 average to 20 over two matches, while
  // `matchesPlayed` still says 3.
  const shares = history.flatMap(({ selectedByPct }) => selectedByPct ?? []);
  return {
    matchesPlayed: history.length,
    totalPoints: sum(points),
    avgPoints: points.length > 0 ? mean(points) : 0,
    avgSelectedByPct: shares.length > 0 ? mean(shares) : null,
  };
}

/**
 * The history is read before the result is built because the summary may have to be worked out
 * from it.
 */
export function asFantasyPlayerDetail(value: unknown): FantasyPlayerDetail {
  const payload = unwrap(value);
  const battingStyle = textIn(payload, 'battingStyle', 'batting_style');
  const bowlingStyle = textIn(payload, 'bowlingStyle', 'bowling_style');
  const history = readList(payload.history, readPastMatch);
  return {
    ...aboutPlayer(payload),
    role: readRole(payload.role, 'BAT'),
    ...(battingStyle && { battingStyle }),
    ...(bowlingStyle && { bowlingStyle }),
    summary: summaryOf(payload.summary, history),
    history,
  };
}
