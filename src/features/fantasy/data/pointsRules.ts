/** How players earn points: the table that the server scores by, and the rows in which people read it. */
import { isRecord } from '@/core/read';
import type { en } from '@/i18n/en';

export const POINTS_FORMATS = ['t20', 'ipl', 'odi', 'test'] as const;
export type FantasyPointsFormat = (typeof POINTS_FORMATS)[number];

export interface FantasyFormatPoints {
  four: number;
  six: number;
  milestones: { runs: number; points: number }[];
  duck: number;
  /** Balls faced before the strike rate counts; without one it never does. */
  srMinBalls?: number | null;
  wicket: number;
  maiden: number;
  haul: { wickets: number; points: number }[];
  tenWicketBonus: number;
  /** Balls bowled before the economy rate counts. */
  economyMinBalls?: number | null;
  perInnings?: boolean;
}

interface StrikeRateBand {
  atLeast: number;
  points: number;
}
type EconomyBand = { points: number } & (
  | { below: number; atMost?: undefined }
  | { atMost: number; below?: undefined }
);

export interface FantasyPointsRules {
  formats: Record<FantasyPointsFormat, FantasyFormatPoints>;
  shared: {
    run: number;
    catch: number;
    stumping: number;
    runOut: number;
    fieldingBonus: { points: number; atLeast: number };
    playingXi: number;
    playerOfTheMatch: number;
  };
  /** Each band reaches up to the next one; `otherwise` lies below the lowest. */
  strikeRate: { bands: StrikeRateBand[]; otherwise: number };
  /** In rising order; `otherwise` lies above the last. */
  economy: { bands: EconomyBand[]; otherwise: number };
  multipliers: { captain: number; viceCaptain: number };
}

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

export function asFantasyPointsRules(value: unknown): FantasyPointsRules {
  const isWhole =
    isRecord(value) &&
    PARTS.every((part) => isRecord(value[part])) &&
    POINTS_FORMATS.every((format) => isRecord((value.formats as Record<string, unknown>)[format]));
  if (!isWhole) throw new Error('Scoring rules came back incomplete');
  return value as unknown as FantasyPointsRules;
}

export function formatPoints(points: number): string {
  if (points > 0) return `+${points}`;
  return points < 0 ? `−${-points}` : '0';
}

const row = (key: FantasyTextName, points: number, params?: Params): PointsRow => ({
  key,
  ...(params && { params }),
  value: formatPoints(points),
});
const rowIf = (isShown: boolean, ...of: Parameters<typeof row>) => (isShown ? [row(...of)] : []);

const roundTo2 = (value: number) => Math.round(value * 100) / 100;
const isGiven = (value: number | null | undefined): value is number => value !== undefined && value !== null;

function milestoneRow({ runs, points }: { runs: number; points: number }): PointsRow {
  if (runs === 50) return row('pointsFifty', points);
  return runs === 100 ? row('pointsHundred', points) : row('pointsMilestone', points, { runs });
}

/** A band ends where the next one begins, also when that one gives nothing and has no row. */
function strikeRateRows({ bands, otherwise }: FantasyPointsRules['strikeRate']): PointsRow[] {
  const fromTop = [...bands].sort((a, b) => b.atLeast - a.atLeast);
  const rows = fromTop.flatMap(({ atLeast: min, points }, i) => {
    const above = fromTop[i - 1];
    if (!above) return rowIf(points !== 0, 'pointsSrAtLeast', points, { min });
    return rowIf(points !== 0, 'pointsSrRange', points, { min, max: roundTo2(above.atLeast - 0.01) });
  });
  const lowest = fromTop.at(-1);
  return lowest && otherwise !== 0
    ? [...rows, row('pointsSrBelow', otherwise, { max: lowest.atLeast })]
    : rows;
}

function economyRows({ bands, otherwise }: FantasyPointsRules['economy']): PointsRow[] {
  const rows: PointsRow[] = [];
  let from: number | null = null;
  for (const { below, atMost, points } of bands) {
    if (points !== 0 && from === null && below !== undefined)
      rows.push(row('pointsEcoBelow', points, { max: below }));
    else if (points !== 0) {
      const max = below === undefined ? atMost : roundTo2(below - 0.01);
      rows.push(row('pointsEcoRange', points, { min: from ?? 0, max }));
    }
    from = below ?? roundTo2(atMost! + 0.01);
  }
  const last = bands.at(-1);
  if (!last || otherwise === 0) return rows;
  const above =
    last.below === undefined
      ? row('pointsEcoAbove', otherwise, { min: last.atMost })
      : row('pointsEcoAtLeast', otherwise, { min: last.below });
  return [...rows, above];
}

export function pointsRuleSections(rules: FantasyPointsRules, format: FantasyPointsFormat): PointsSection[] {
  const { shared, strikeRate, economy, multipliers } = rules;
  const of = rules.formats[format];
  const { srMinBalls, economyMinBalls } = of;
  const { fieldingBonus } = shared;
  return [
    {
      key: 'batting',
      ...(isGiven(srMinBalls) && { note: { key: 'pointsSrNote', params: { balls: srMinBalls } } }),
      rows: [
        row('pointsRun', shared.run),
        row('pointsFour', of.four),
        row('pointsSix', of.six),
        ...[...of.milestones].sort((a, b) => a.runs - b.runs).map(milestoneRow),
        ...rowIf(of.duck !== 0, 'pointsDuck', of.duck),
        ...(isGiven(srMinBalls) ? strikeRateRows(strikeRate) : []),
      ],
    },
    {
      key: 'bowling',
      ...(isGiven(economyMinBalls) && { note: { key: 'pointsEcoNote', params: { balls: economyMinBalls } } }),
      rows: [
        row('pointsWicket', of.wicket),
        ...rowIf(of.maiden !== 0, 'pointsMaiden', of.maiden),
        ...[...of.haul]
          .sort((a, b) => a.wickets - b.wickets)
          .map(({ wickets, points }) => row('pointsHaul', points, { wickets })),
        ...rowIf(of.tenWicketBonus > 0, 'pointsTenWickets', of.tenWicketBonus),
        ...(isGiven(economyMinBalls) ? economyRows(economy) : []),
      ],
    },
    {
      key: 'fielding',
      rows: [
        row('pointsCatch', shared.catch),
        row('pointsStumping', shared.stumping),
        row('pointsRunOut', shared.runOut),
        row('pointsFieldingBonus', fieldingBonus.points, { count: fieldingBonus.atLeast }),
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
        { key: 'pointsCaptain', value: `${multipliers.captain}×` },
        { key: 'pointsViceCaptain', value: `${multipliers.viceCaptain}×` },
      ],
    },
  ];
}
