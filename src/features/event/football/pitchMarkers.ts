/** Where each of the eleven stands on the drawn pitch: the home side above, attacking down. */
import type { FootballLineupPlayer, FootballLineupSide } from '@/features/sports/matches/footballLineups';
import type { FootballSide } from '@/features/sports/matches/footballMatch';

/** The centre of the player's disc, in percent of the pitch. */
export interface PitchMarker {
  player: FootballLineupPlayer;
  left: number;
  top: number;
}

export interface FormationRows {
  keeper: FootballLineupPlayer | null;
  /** From the own goal outwards. */
  rows: FootballLineupPlayer[][];
}

const HALF = 50;
/** Depths are shares of the own half, from the goal line. */
const KEEPER_DEPTH = 0.09;
const FIRST_ROW_DEPTH = 0.3;
const ROWS_SPAN = 0.57;
const ONLY_ROW_DEPTH = 0.585;

/** Positions that change more often than this say nothing about rows. */
const MOST_ROWS = 6;
const RANKS = { D: 0, M: 1, F: 2, G: 1 };

/** "4-3-3" as the sizes of its rows; null when it doesn't add up to the players. */
export function parseFormation(formation: string | null, outfieldCount: number): number[] | null {
  if (!formation) return null;
  const sizes = formation.split('-').map((part) => (part.trim() ? Number(part) : NaN));
  if (!sizes.every((size) => Number.isInteger(size) && size >= 1)) return null;
  return sizes.reduce((sum, size) => sum + size, 0) === outfieldCount ? sizes : null;
}

const rankOf = ({ position }: FootballLineupPlayer) => (position ? RANKS[position] : 1);

function rowsByPosition(players: readonly FootballLineupPlayer[]): FootballLineupPlayer[][] {
  const rows: FootballLineupPlayer[][] = [];
  for (const player of players) {
    const row = rows.at(-1);
    if (row && rankOf(row[0]!) === rankOf(player)) row.push(player);
    else rows.push([player]);
  }
  return rows.length > MOST_ROWS ? [[...players]] : rows;
}

export function formationRows({ formation, starters }: FootballLineupSide): FormationRows {
  const players = [...starters].sort((one, other) => one.order - other.order);
  const keeper = players.find(({ position }) => position === 'G') ?? null;
  const outfield = players.filter((player) => player !== keeper);
  const sizes = parseFormation(formation, outfield.length);
  if (!sizes) return { keeper, rows: rowsByPosition(outfield) };
  let from = 0;
  const rows = sizes.map((size) => {
    from += size;
    return outfield.slice(from - size, from);
  });
  return { keeper, rows };
}

export function pitchMarkers(lineup: FootballLineupSide, side: FootballSide): PitchMarker[] {
  const { keeper, rows } = formationRows(lineup);
  const at = (player: FootballLineupPlayer, across: number, depth: number): PitchMarker =>
    side === 'home'
      ? { player, left: across, top: depth * HALF }
      : { player, left: 100 - across, top: 100 - depth * HALF };
  const outfield = rows.flatMap((row, i) => {
    const depth = rows.length === 1 ? ONLY_ROW_DEPTH : FIRST_ROW_DEPTH + (i * ROWS_SPAN) / (rows.length - 1);
    return row.map((player, j) => at(player, ((j + 0.5) / row.length) * 100, depth));
  });
  return keeper ? [at(keeper, 50, KEEPER_DEPTH), ...outfield] : outfield;
}

const PARTICLES = new Set(
  'van von de da del della di dos das der den le la el al bin ben ter ten'.split(' '),
);

/** Under a player on the pitch: "van Dijk", "Neymar". */
export function shortName(name: string): string {
  const words = name.split(/\s+/).filter(Boolean);
  const isPartOfSurname = PARTICLES.has(words.at(-2)?.toLowerCase() ?? '');
  return words.slice(isPartOfSurname ? -2 : -1).join(' ');
}
