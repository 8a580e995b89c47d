/** How players earn points: the table that the server scores by, and the rows in which people read it. */
import { isRecord, readAmountOrNull, readList, readRecord, type UnknownRecord } from '@/core/read';
import type { en } from '@/i18n/en';
import { NO_FIGURE } from '@/market/money';

/**
 * Also the list of formats that `asFantasyPointsRules` insists on: a table without one of them is
 * refused.
 */
export const POINTS_FORMATS = ['t20', 'ipl', 'odi', 'test'] as const;
export type FantasyPointsFormat = (typeof POINTS_FORMATS)[number];

/** Points, or null where the server doesn't say. */
type Points = number | null;

export interface FantasyFormatPoints {
  four: Points;
  six: Points;
  milestones: { runs: number; points: number }[];
  duck: Points;
  /** Balls faced before the strike rate counts; without one it never does. */
  srMinBalls: number | null;
  wicket: Points;
  maiden: Points;
  haul: { wickets: number; points: number }[];
  tenWicketBonus: Points;
  /** Balls bowled before the economy rate counts. */
  economyMinBalls: number | null;
  perInnings: boolean;
}

/**
 * The lower edge belongs to the band; its upper edge comes from its neighbour in `strikeRateRows`.
 */
interface StrikeRateBand {
  atLeast: number;
  points: number;
}
/**
 * `below` leaves its edge out and `atMost` takes it in: below 6 ends at 5.99, at most 7 ends at 7.
 * The undefined twin lets code destructure both and tell them apart. A row sent with both is read
 * as a `below` band.
 */
type EconomyBand = { points: number } & (
  | { below: number; atMost?: undefined }
  | { atMost: number; below?: undefined }
);

export interface FantasyPointsRules {
  formats: Record<FantasyPointsFormat, FantasyFormatPoints>;
  shared: {
    run: Points;
    catch: Points;
    stumping: Points;
    runOut: Points;
    fieldingBonus: { points: number; atLeast: number } | null;
    playingXi: Points;
    playerOfTheMatch: Points;
  };
  /** Each band reaches up to the next one; `otherwise` lies below the lowest. */
  strikeRate: { bands: StrikeRateBand[]; otherwise: Points };
  /** In rising order; `otherwise` lies above the last. */
  economy: { bands: EconomyBand[]; otherwise: Points };
  multipliers: { captain: number | null; viceCaptain: number | null };
}

/**
 * Ties row keys to the English texts, so a key without a text fails to compile.
 */
export type FantasyTextName = keyof (typeof en)['fantasy'];
type Params = Record<string, number>;

export interface PointsRow {
  key: FantasyTextName;
  params?: Params;
  value: string;
}
export interface PointsSection {
  key: 'batting' | 'bowling' | 'fielding' | 'other' | 'multipliers';
  note?: { key: FantasyTextName; params?: Params };
  rows: PointsRow[];
}

const PARTS = ['formats', 'shared', 'multipliers', 'strikeRate', 'economy'];

/**
 * Strict about structure and lenient about figures. A missing part or format throws, since half a
 * table would mislead, but a missing number inside one becomes null and shows as having no figure.
 */
export function asFantasyPointsRules(value: unknown): FantasyPointsRules {
  // The order counts: `value.formats` may be looked into only after the check of `PARTS` has shown
  // that it is a record.
  const isWhole =
    isRecord(value) &&
    PARTS.every((part) => isRecord(value[part])) &&
    POINTS_FORMATS.every((format) => isRecord((value.formats as Record<string, unknown>)[format]));
  if (!isWhole) throw new Error('Scoring rules came back incomplete');
  const part = (name: string) => readRecord(value[name]);
  const formatOf = (name: FantasyPointsFormat) => readFormat(readRecord(part('formats')[name]));
  return {
    formats: { t20: formatOf('t20'), ipl: formatOf('ipl'), odi: formatOf('odi'), test: formatOf('test') },
    shared: {
      ...readNumbers(part('shared'), 'run', 'catch', 'stumping', 'runOut', 'playingXi', 'playerOfTheMatch'),
      fieldingBonus: readWhole(readRecord(part('shared').fieldingBonus), 'points', 'atLeast'),
    },
    strikeRate: {
      bands: readList(part('strikeRate').bands, (row) => readWhole(row, 'atLeast', 'points')),
      ...readNumbers(part('strikeRate'), 'otherwise'),
    },
    economy: {
      bands: readList(
        part('economy').bands,
        (row) => readWhole(row, 'below', 'points') ?? readWhole(row, 'atMost', 'points'),
      ),
      ...readNumbers(part('economy'), 'otherwise'),
    },
    multipliers: readNumbers(part('multipliers'), 'captain', 'viceCaptain'),
  };
}

/**
 * Copies only the named fields, so anything else in the row stays behind.
 */
const readNumbers = <Name extends string>(row: UnknownRecord, ...names: Name[]) =>
  Object.fromEntries(names.map((name) => [name, readAmountOrNull(row[name])])) as Record<Name, number | null>;

/** Null where one of the numbers is missing: half a row says nothing. */
function readWhole<Name extends string>(row: UnknownRecord, ...names: Name[]): Record<Name, number> | null {
  const numbers = readNumbers(row, ...names);
  // Compares with null and not for truth, because 0 points is a full answer: such a band gets no
  // row but still marks where its neighbour ends.
  return names.every((name) => numbers[name] !== null) ? (numbers as Record<Name, number>) : null;
}

const readFormat = (row: UnknownRecord): FantasyFormatPoints => ({
  ...readNumbers(
    row,
    'four',
    'six',
    'duck',
    'wicket',
    'maiden',
    'tenWicketBonus',
    'srMinBalls',
    'economyMinBalls',
  ),
  milestones: readList(row.milestones, (one) => readWhole(one, 'runs', 'points')),
  haul: readList(row.haul, (one) => readWhole(one, 'wickets', 'points')),
  perInnings: row.perInnings === true,
});

/**
 * Null and 0 differ: null shows the sign for no figure, 0 shows '0'. For −2 the number is negated
 * first and the typographic minus put before it, which gives '−2' without a hyphen.
 */
export function formatPoints(points: Points): string {
  if (points === null) return NO_FIGURE;
  if (points > 0) return `+${points}`;
  return points < 0 ? `−${-points}` : '0';
}

const row = (key: FantasyTextName, points: Points, params?: Params): PointsRow => ({
  key,
  ...(params && { params }),
  value: formatPoints(points),
});
/** For what doesn't count everywhere. */
const rowIfCounted = (...[key, points, params]: Parameters<typeof row>) =>
  points === null || points === 0 ? [] : [row(key, points, params)];

/**
 * Adding or subtracting 0.01 in floating point can leave a long tail of digits, which would show
 * up in the rows.
 */
const roundTo2 = (value: number) => Math.round(value * 100) / 100;

/**
 * 50 and 100 have texts of their own and need no params; another milestone, such as 30, passes its
 * runs to the general text.
 */
function milestoneRow({ runs, points }: { runs: number; points: number }): PointsRow {
  if (runs === 50) return row('pointsFifty', points);
  return runs === 100 ? row('pointsHundred', points) : row('pointsMilestone', points, { runs });
}

/** A band ends where the next one begins, also when that one gives nothing and has no row. */
function strikeRateRows({ bands, otherwise }: FantasyPointsRules['strikeRate']): PointsRow[] {
  // Sorts a copy, because `sort` works in place and would reorder the caller's rules. Going from
  // the top makes the previous item the band above.
  const fromTop = [...bands].sort((a, b) => b.atLeast - a.atLeast);
  // With bands from 170, 150 and 130, the first gives 'at least 170', the next 150 to 169.99 and
  // the last 130 to 149.99. If the band from 150 gave 0, it would have no row, but 130 would still
  // end at 149.99.
  const rows = fromTop.flatMap(({ atLeast: min, points }, i) => {
    const above = fromTop[i - 1];
    if (!above) return rowIfCounted('pointsSrAtLeast', points, { min });
    return rowIfCounted('pointsSrRange', points, { min, max: roundTo2(above.atLeast - 0.01) });
  });
  // Below the lowest band `otherwise` applies. Without bands there is no edge to name, so it isn't
  // shown.
  const lowest = fromTop.at(-1);
  return lowest ? [...rows, ...rowIfCounted('pointsSrBelow', otherwise, { max: lowest.atLeast })] : rows;
}

/**
 * Walks the bands in the order given and doesn't sort them, so it relies on their rising order.
 * Below 5, below 6 and at most 7 give 'below 5', 5 to 5.99 and 6 to 7.
 */
function economyRows({ bands, otherwise }: FantasyPointsRules['economy']): PointsRow[] {
  const rows: PointsRow[] = [];
  // Where the next band starts, or null before the first one has been passed.
  let from: number | null = null;
  for (const { below, atMost, points } of bands) {
    // Only a first band with an open edge reads as 'below'. A first band with `atMost` falls to
    // the range branch and starts at 0.
    if (points !== 0 && from === null && below !== undefined)
      rows.push(row('pointsEcoBelow', points, { max: below }));
    else if (points !== 0) {
      const max = below === undefined ? atMost : roundTo2(below - 0.01);
      rows.push(row('pointsEcoRange', points, { min: from ?? 0, max }));
    }
    // Moves on even when the band gave no points; otherwise the next row would start too low.
    // After a silent band of at most 10, the next one starts at 10.01.
    from = below ?? roundTo2(atMost! + 0.01);
  }
  const last = bands.at(-1);
  if (!last) return rows;
  // What lies beyond depends on the last edge. After at most 12 comes 'above 12', but after below
  // 12 the 12 itself is already outside, so the text is 'at least 12'.
  const above =
    last.below === undefined
      ? rowIfCounted('pointsEcoAbove', otherwise, { min: last.atMost })
      : rowIfCounted('pointsEcoAtLeast', otherwise, { min: last.below });
  return [...rows, ...above];
}

/**
 * Lays out the sections for one format in a fixed order. The basic rows are there even without a
 * figure, while duck, maiden and ten wickets vanish at null or 0. The format's minimum of balls
 * decides about the rate rows: where it is null, both the note and the rows drop out, though the
 * bands are shared by all formats.
 */
export function pointsRuleSections(rules: FantasyPointsRules, format: FantasyPointsFormat): PointsSection[] {
  const { shared, strikeRate, economy, multipliers } = rules;
  const of = rules.formats[format];
  const { srMinBalls, economyMinBalls } = of;
  const { fieldingBonus } = shared;
  return [
    {
      key: 'batting',
      ...(srMinBalls !== null && { note: { key: 'pointsSrNote', params: { balls: srMinBalls } } }),
      rows: [
        row('pointsRun', shared.run),
        row('pointsFour', of.four),
        row('pointsSix', of.six),
        ...[...of.milestones].sort((a, b) => a.runs - b.runs).map(milestoneRow),
        ...rowIfCounted('pointsDuck', of.duck),
        ...(srMinBalls !== null ? strikeRateRows(strikeRate) : []),
      ],
    },
    {
      key: 'bowling',
      ...(economyMinBalls !== null && { note: { key: 'pointsEcoNote', params: { balls: economyMinBalls } } }),
      rows: [
        row('pointsWicket', of.wicket),
        ...rowIfCounted('pointsMaiden', of.maiden),
        ...[...of.haul]
          .sort((a, b) => a.wickets - b.wickets)
          .map(({ wickets, points }) => row('pointsHaul', points, { wickets })),
        ...rowIfCounted('pointsTenWickets', of.tenWicketBonus),
        ...(economyMinBalls !== null ? economyRows(economy) : []),
      ],
    },
    {
      key: 'fielding',
      rows: [
        row('pointsCatch', shared.catch),
        row('pointsStumping', shared.stumping),
        row('pointsRunOut', shared.runOut),
        ...(fieldingBonus
          ? [row('pointsFieldingBonus', fieldingBonus.points, { count: fieldingBonus.atLeast })]
          : []),
      ],
    },
    {
      key: 'other',
      ...(of.perInnings && { note: { key: 'pointsTestInnings' } }),
      rows: [row('pointsPlayingXi', shared.playingXi), row('pointsMotm', shared.playerOfTheMatch)],
    },
    {
      key: 'multipliers',
      rows: [
        { key: 'pointsCaptain', value: `${multipliers.captain ?? NO_FIGURE}×` },
        { key: 'pointsViceCaptain', value: `${multipliers.viceCaptain ?? NO_FIGURE}×` },
      ],
    },
  ];
}
