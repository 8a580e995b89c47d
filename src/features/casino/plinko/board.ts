/** The measures of the peg board, and how long a ball takes to fall. */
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
