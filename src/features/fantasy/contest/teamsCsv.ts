/** All teams of a contest as a file for spreadsheets. */
import { isRecord, readRecord } from '@/core/read';

import { FANTASY_ROLES, type FantasyPlayer } from '../data/players';
import type { FantasyLineup } from '../data/teamRules';

type Missing = null | undefined;

/**
 * `asTeamsExport` checks `contestNo`, that both lists hold records, and that each team has a
 * `lineup` list. The other fields are not looked at there, which is why they may be missing here.
 */
export interface FantasyContestTeamsExport {
  contestNo: string;
  homeShortName?: string | null;
  awayShortName?: string | null;
  players: Partial<Pick<FantasyPlayer, 'pid' | 'role' | 'fullName'>>[];
  teams: (Partial<Omit<FantasyLineup, 'lineup'>> & {
    lineup: string[];
    rank?: number | null;
    displayName?: string | null;
    teamLabel?: string | null;
    points?: number | null;
  })[];
}

const PLAYERS = 11;
const HEADER = ['Rank', 'Name', 'Team', 'Points', 'Captain', 'Vice-captain'].concat(
  Array.from({ length: PLAYERS }, (_, i) => `Player ${i + 1}`),
);
/** Tells spreadsheets that the text is in UTF-8. */
const BYTE_ORDER_MARK = '\uFEFF';
const LINE_END = '\r\n';

/** Its failure has no words of its own, so that the user reads the general ones. */
export function asTeamsExport(answer: unknown): FantasyContestTeamsExport {
  const { contestNo, players, teams, ...names } = readRecord(answer);
  // Lists that are null or absent count as empty, so a contest without teams still gives a file
  // with its header.
  const [known, listed] = [players ?? [], teams ?? []];
  const isWhole =
    typeof contestNo === 'string' &&
    Array.isArray(known) &&
    known.every(isRecord) &&
    Array.isArray(listed) &&
    listed.every((team) => isRecord(team) && Array.isArray(team.lineup));
  if (!isWhole) throw new Error('');
  return { ...names, contestNo, players: known, teams: listed } as FantasyContestTeamsExport;
}

/** Spreadsheets would run such a text as a formula, and anybody may have chosen it as a name. */
const harmless = (text: string | Missing) => (/^[=+\-@\t\r]/.test(text ?? '') ? `'${text}` : text);

/**
 * A missing value becomes an empty cell. Text with a quote, comma or line break is put in quotes
 * and its own quotes are doubled: `Bo "Bat", Jr` becomes `"Bo ""Bat"", Jr"`.
 */
function cell(value: string | number | Missing): string {
  const text = String(value ?? '');
  return /[",\r\n]/.test(text) ? `"${text.replaceAll('"', '""')}"` : text;
}

export function buildTeamsCsv({ players, teams }: FantasyContestTeamsExport): string {
  const pool = new Map(players.map((player) => [player.pid, player]));
  // A player who is not in the pool, or has an empty name there, appears under their pid; a
  // missing pid stays an empty cell.
  const nameOf = (pid: string | Missing) => harmless(pid && (pool.get(pid)?.fullName || pid));
  // Unknown players and unknown roles get the place after the last role.
  const placeOf = (pid: string) => {
    const role = pool.get(pid)?.role;
    return role && FANTASY_ROLES.includes(role) ? FANTASY_ROLES.indexOf(role) : FANTASY_ROLES.length;
  };
  const records = teams.map((team) => {
    // Sorts a copy, since `sort` would reorder the answer itself. Players of one role keep their
    // order in the lineup.
    const lineup = [...team.lineup].sort((a, b) => placeOf(a) - placeOf(b));
    return [
      team.rank,
      harmless(team.displayName),
      harmless(team.teamLabel),
      team.points,
      nameOf(team.captainPid),
      nameOf(team.viceCaptainPid),
      ...Array.from({ length: PLAYERS }, (_, i) => nameOf(lineup[i])),
    ];
  });
  const lines = [HEADER, ...records].map((record) => record.map(cell).join(',') + LINE_END);
  return BYTE_ORDER_MARK + lines.join('');
}

/**
 * A run of other characters becomes one hyphen, so one at either end is the most there is to cut:
 * `../../7` turns into `-7` and then `7`.
 */
const cleaned = (text: string | Missing) => (text ?? '').replace(/[^A-Za-z0-9]+/g, '-').replace(/^-|-$/g, '');

export function teamsFileName({
  contestNo,
  homeShortName,
  awayShortName,
}: Pick<FantasyContestTeamsExport, 'contestNo' | 'homeShortName' | 'awayShortName'>): string {
  // One side alone would make half a name, so both must be left after cleaning.
  const [home, away] = [cleaned(homeShortName), cleaned(awayShortName)];
  return `${home && away ? `${home}-vs-${away}` : 'teams'}-${cleaned(contestNo)}`;
}
