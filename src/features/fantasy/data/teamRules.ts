/** What a fantasy team may be, and what it scores. Every limit comes with the match's squad. */
import { readAmount } from '@/core/read';

import { ruleNumber } from './fields';
import { FANTASY_ROLES, type FantasyPlayer, type FantasyRole, type FantasyTeamRules } from './players';

/** A player as the rules see one. */
export interface FantasyPick {
  id: string;
  role: FantasyRole;
  teamCode: string;
  credits: number;
}

/** Who plays, by player ids in the order in which they were picked. */
export interface FantasyLineup {
  lineup: string[];
  captainPid: string;
  viceCaptainPid: string;
}

/** A team that the user has saved for a match. */
export interface FantasyTeam extends FantasyLineup {
  teamNo: string;
  label: string;
}

/** The team behind a contest's entry, anybody's. */
export interface FantasyEntryTeam extends FantasyLineup {
  teamLabel: string;
}

export interface FantasyTeamBody {
  pids: string[];
  captainPid: string;
  viceCaptainPid: string;
}

export interface SideCount {
  code: string;
  count: number;
}
export type RoleCounts = Record<FantasyRole, number>;

/** A team seen against the match's squad. */
export interface FantasyTeamView {
  byRole: Record<FantasyRole, FantasyPlayer[]>;
  /**
   * Null when the id isn't in the squad, as with a captain who has since been dropped from it.
   */
  captain: FantasyPlayer | null;
  viceCaptain: FantasyPlayer | null;
  /**
   * One item for each side of the given order, including a side with a count of 0.
   */
  sides: SideCount[];
  roleCounts: RoleCounts;
  credits: number;
  /** How many of the team are no longer in the squad. */
  missing: number;
}

export type LineupViolation = 'count' | 'credits' | 'roles' | 'side';
export type TeamViolation = LineupViolation | 'captain';

/**
 * Either id may be null while nobody has been chosen, and null matches no pick, so such a team
 * breaks the captain rule.
 */
export interface CaptainedPicks {
  picks: readonly FantasyPick[];
  captainId: string | null;
  viceCaptainId: string | null;
}

export const fantasyCredit = (value: unknown): number => readAmount(value);

/** Credits come in tenths, whose sum must not end in a trace of binary fractions. */
export const roundCredits = (credits: number) => Math.round(credits * 1e6) / 1e6;

/**
 * Rounds once, after adding up. Binary addition turns 0.1 + 0.2 into 0.30000000000000004, and a
 * trace like that on a total of 100 would break a cap of 100. No picks cost 0.
 */
export const creditsOf = (picks: readonly Pick<FantasyPick, 'credits'>[]) =>
  roundCredits(picks.reduce((total, { credits }) => total + credits, 0));

export const toPick = ({ pid, role, teamShortName, credit }: FantasyPlayer): FantasyPick => ({
  id: pid,
  role,
  teamCode: teamShortName,
  credits: fantasyCredit(credit),
});

/**
 * Distinct side codes without the empty ones. Sorting makes the result independent of the order of
 * the players, so a side keeps its place, and with it its colour, when the squad comes in another
 * order.
 */
export const fantasySideOrder = (players: readonly Pick<FantasyPlayer, 'teamShortName'>[]): string[] =>
  [...new Set(players.map(({ teamShortName }) => teamShortName).filter(Boolean))].sort();

/** Which of the two colours a side has. */
export const fantasySideIndex = (sideOrder: readonly string[], code: string): 0 | 1 =>
  Math.max(0, sideOrder.indexOf(code)) % 2 === 1 ? 1 : 0;

/**
 * Shortens to an initial and the last word, so "ravi prakash rao" becomes "R rao". A single word
 * stays as it is, and a blank name gives an empty text.
 */
export function fantasyShortName(fullName: string): string {
  const words = fullName.split(/\s+/).filter(Boolean);
  const [first = ''] = words;
  return words.length < 2 ? first : `${first.charAt(0).toUpperCase()} ${words.at(-1)}`;
}

/**
 * Picks whose code isn't in the order are left out, so the counts can add up to less than the
 * number of picks.
 */
export const sideCounts = (picks: readonly FantasyPick[], sideOrder: readonly string[]): SideCount[] =>
  sideOrder.map((code) => ({ code, count: picks.filter(({ teamCode }) => teamCode === code).length }));

/**
 * Gives a new object on each call, because roleCountsOf adds to the one it receives.
 */
export const emptyRoleCounts = (): RoleCounts => ({ WK: 0, BAT: 0, AR: 0, BOWL: 0 });

export function roleCountsOf(picks: readonly Pick<FantasyPick, 'role'>[]): RoleCounts {
  const counts = emptyRoleCounts();
  for (const { role } of picks) counts[role] += 1;
  return counts;
}

export function buildTeamView(
  team: FantasyLineup,
  pool: ReadonlyMap<string, FantasyPlayer>,
  sideOrder: readonly string[],
): FantasyTeamView {
  // Ids that the squad no longer holds drop out here, and the rest keep the order of the lineup.
  // The groups, counts and credits below therefore cover only players who were found, and the
  // difference in length is what is missing.
  const players = team.lineup.flatMap((pid) => pool.get(pid) ?? []);
  const picks = players.map(toPick);
  const ofRole = (wanted: FantasyRole) => players.filter(({ role }) => role === wanted);
  return {
    byRole: { WK: ofRole('WK'), BAT: ofRole('BAT'), AR: ofRole('AR'), BOWL: ofRole('BOWL') },
    captain: pool.get(team.captainPid) ?? null,
    viceCaptain: pool.get(team.viceCaptainPid) ?? null,
    sides: sideCounts(picks, sideOrder),
    roleCounts: roleCountsOf(picks),
    credits: creditsOf(picks),
    missing: team.lineup.length - players.length,
  };
}

/** A limit that nobody has given is passed by none. */
const exceeds = (value: number, limit: unknown) => value > ruleNumber(limit);

/**
 * A player without a side code belongs to no countable side. Otherwise all such players would add
 * up as if they were one side and could break its limit.
 */
const sizeOfSide = (picks: readonly FantasyPick[], code: string) =>
  code === '' ? 0 : picks.filter(({ teamCode }) => teamCode === code).length;

/**
 * Checks all four rules instead of stopping at the first, so that a caller can show everything
 * that is wrong with a lineup. An empty lineup is short of any positive squad size or role
 * minimum.
 */
export function lineupViolations(picks: readonly FantasyPick[], rules: FantasyTeamRules): LineupViolation[] {
  const counts = roleCountsOf(picks);
  // A bound that reads as NaN makes its comparison false, so a role with an unknown bound fails
  // here. The upper limits tested through exceeds behave the other way and let the lineup pass.
  const isWithin = (role: FantasyRole) =>
    counts[role] >= ruleNumber(rules.roles[role].min) && counts[role] <= ruleNumber(rules.roles[role].max);
  const found: Record<LineupViolation, boolean> = {
    count: picks.length !== ruleNumber(rules.squadSize),
    credits: exceeds(creditsOf(picks), rules.creditCap),
    roles: !FANTASY_ROLES.every(isWithin),
    side: picks.some(({ teamCode }) => exceeds(sizeOfSide(picks, teamCode), rules.maxFromOneSide)),
  };
  // Object keys keep the order in which they were written, so the order of the literal above is
  // the order of the result.
  return (Object.keys(found) as LineupViolation[]).filter((violation) => found[violation]);
}

/**
 * Adds the captain rule after those of the lineup. Both leaders must be among the picks and must
 * differ; whichever of these fails, 'captain' appears once.
 */
export function teamViolations(
  { picks, captainId, viceCaptainId }: CaptainedPicks,
  rules: FantasyTeamRules,
): TeamViolation[] {
  const isPicked = (wanted: string | null) => picks.some(({ id }) => id === wanted);
  const isLed = isPicked(captainId) && isPicked(viceCaptainId) && captainId !== viceCaptainId;
  return [...lineupViolations(picks, rules), ...(isLed ? [] : ['captain' as const])];
}

/**
 * Leaves the captains aside, so it can already be true before they are chosen; isLegalTeam asks
 * for them too.
 */
export const isLegalLineup = (picks: readonly FantasyPick[], rules: FantasyTeamRules) =>
  lineupViolations(picks, rules).length === 0;
export const isLegalTeam = (team: CaptainedPicks, rules: FantasyTeamRules) =>
  teamViolations(team, rules).length === 0;

/** How many players each role still needs. */
export function missingRoles(picks: readonly Pick<FantasyPick, 'role'>[], rules: FantasyTeamRules) {
  const counts = roleCountsOf(picks);
  return FANTASY_ROLES.map((role) => {
    const min = ruleNumber(rules.roles[role].min);
    // An unknown minimum owes nothing. A role above its minimum comes out negative, such as 1 - 4
    // = -3, and is filtered out so that it can't offset what another role still needs.
    return { role, need: Number.isNaN(min) ? 0 : min - counts[role] };
  }).filter(({ need }) => need > 0);
}

export const placesOwed = (picks: readonly Pick<FantasyPick, 'role'>[], rules: FantasyTeamRules): number =>
  missingRoles(picks, rules).reduce((total, { need }) => total + need, 0);

/**
 * Tests the team as it would be with the candidate in it, and looks at upper limits only, since a
 * team in the making is naturally short of its minimums. The last check keeps it possible to
 * finish: with 10 of 11 picked and no WK, a further BAT leaves 0 places while 1 is owed, so it is
 * refused. If the squad size reads as NaN, the negated comparison lets the candidate through.
 */
export function canAddPick(
  picks: readonly FantasyPick[],
  candidate: FantasyPick,
  rules: FantasyTeamRules,
): boolean {
  const together = [...picks, candidate];
  if (picks.some(({ id }) => id === candidate.id)) return false;
  if (exceeds(together.length, rules.squadSize)) return false;
  if (exceeds(creditsOf(together), rules.creditCap)) return false;
  // Only the candidate's own role and side grow, so the others need no check.
  if (exceeds(roleCountsOf(together)[candidate.role], rules.roles[candidate.role].max)) return false;
  if (exceeds(sizeOfSide(together, candidate.teamCode), rules.maxFromOneSide)) return false;
  // The places that are left may all be owed to other roles.
  return !(placesOwed(together, rules) > ruleNumber(rules.squadSize) - together.length);
}

type Multipliers = Pick<FantasyTeamRules, 'captainMultiplier' | 'viceCaptainMultiplier'>;

/** A player's points as they count in a team. */
export function displayPoints(
  points: number,
  pid: string,
  captainPid: string | null,
  viceCaptainPid: string | null,
  { captainMultiplier, viceCaptainMultiplier }: Multipliers,
): number {
  // The captain is matched first, so an id given for both posts counts once, as captain.
  if (pid === captainPid) return points * captainMultiplier;
  return pid === viceCaptainPid ? Math.floor(points * viceCaptainMultiplier) : points;
}

/**
 * Each player's points are worked out before adding, so the vice-captain's fraction is cut from
 * his own score and not from the total: 14 + 10 + 7 = 31. No players give 0.
 */
export const teamPoints = (
  players: readonly { id: string; points: number }[],
  captainPid: string | null,
  viceCaptainPid: string | null,
  rules: Multipliers,
): number =>
  players.reduce(
    (total, { id, points }) => total + displayPoints(points, id, captainPid, viceCaptainPid, rules),
    0,
  );
