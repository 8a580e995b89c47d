/** The measures of the peg board, and the ball's way over it. */
import type { Bounce } from './plinkoRound';

export const ROW_COUNT = 16;
export const BUCKET_COUNT = 9;

export const rowsOf = (rowCount: number): number => (rowCount === 8 ? 8 : ROW_COUNT);

/** Slower at first; the ball gains speed. `unit` is the theme's usual length of a motion. */
export const stepMs = (step: number, unit: number): number => Math.max(0.35 * unit, unit * (1 - 0.07 * step));
export const entryMs = (unit: number): number => 1.6 * unit;

/** When the ball meets the pegs of a row. */
export function arrivalMs(row: number, unit: number): number {
  let ms = entryMs(unit);
  for (let step = 0; step < row; step += 1) ms += stepMs(step, unit);
  return ms;
}

export const plinkoDropDurationMs = (unit: number, rowCount = ROW_COUNT): number =>
  arrivalMs(rowCount, unit) + 0.9 * unit;

export interface BoardLayout {
  rows: number;
  ball: number;
  peg: number;
  height: number;
  /** Where the pegs end and the buckets begin. */
  pegAreaHeight: number;
  bucketHeight: number;
  chuteTop: number;
  chute: number;
  /** Height of the first row of pegs. */
  entryY: number;
  /** The row value of the chute's middle, above the first row. */
  chuteRow: number;
}

export function boardLayout(rowCount: number, rs: (px: number) => number): BoardLayout {
  const rows = rowsOf(rowCount);
  const ball = rs(14);
  const chuteTop = rs(6);
  const chute = 1.8 * ball;
  const entryY = chuteTop + chute + 0.95 * ball;
  const pegAreaHeight = rs(202);
  return {
    rows,
    ball,
    peg: rs(5),
    height: rs(230),
    pegAreaHeight,
    bucketHeight: rs(28),
    chuteTop,
    chute,
    entryY,
    chuteRow: ((chuteTop + chute / 2 - entryY) * rows) / Math.max(1, pegAreaHeight - entryY),
  };
}

export const rowY = ({ entryY, pegAreaHeight, rows }: BoardLayout, row: number): number => {
  'worklet';
  return entryY + (row / rows) * (pegAreaHeight - entryY);
};

export const bucketColumn = (bucket: number, rows: number): number => ((bucket + 0.5) * rows) / BUCKET_COUNT;

/** A ball's way from the chute to its bucket. */
export interface Fall {
  /** Where it meets each row, and last the buckets. */
  columns: readonly number[];
  arrivalsMs: readonly number[];
  bucketColumn: number;
  chuteRow: number;
  unit: number;
}

export function layOutFall(
  path: readonly Bounce[],
  bucket: number,
  { rows, chuteRow }: Pick<BoardLayout, 'rows' | 'chuteRow'>,
  unit: number,
): Fall {
  const columns = [rows / 2];
  for (const bounce of path) columns.push(columns.at(-1)! + (bounce === 'R' ? 0.5 : -0.5));
  return {
    columns,
    arrivalsMs: columns.map((_, row) => arrivalMs(row, unit)),
    bucketColumn: bucketColumn(bucket, rows),
    chuteRow,
    unit,
  };
}

/** Fast at first. */
function easeOut(part: number, power: number): number {
  'worklet';
  return 1 - (1 - Math.min(1, part)) ** power;
}

/** Where the ball is so long after it left: down faster and faster, and slower to the side. */
export function ballAt(fall: Fall, ms: number): { column: number; row: number } {
  'worklet';
  const { columns, arrivalsMs, unit } = fall;
  const entersMs = arrivalsMs[0]!;
  if (ms < entersMs) return { column: columns[0]!, row: fall.chuteRow * (1 - easeOut(ms / entersMs, 2)) };

  const last = columns.length - 1;
  for (let row = 0; row < last; row += 1) {
    const [fromMs, toMs] = [arrivalsMs[row]!, arrivalsMs[row + 1]!];
    if (ms >= toMs) continue;
    const part = (ms - fromMs) / (toMs - fromMs);
    const aside = columns[row + 1]! - columns[row]!;
    return { column: columns[row]! + aside * easeOut(part, 2), row: row + part ** 2 };
  }

  // Into the bucket, a little too deep, and up again.
  const landed = (ms - arrivalsMs[last]!) / unit;
  const depth = landed < 0.4 ? (landed / 0.4) ** 2 : 1 - easeOut((landed - 0.4) / 0.5, 3);
  const aside = fall.bucketColumn - columns[last]!;
  return { column: columns[last]! + aside * easeOut(landed / 0.5, 2), row: last + 0.3 * depth };
}
