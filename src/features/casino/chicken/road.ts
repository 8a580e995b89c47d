/** The measures of the road, and the times of a run. The chicken crosses it from left to right. */
export interface RoadGeometry {
  viewW: number;
  viewH: number;
  laneW: number;
  /** The pavements at both ends. */
  startW: number;
  finishW: number;
  worldW: number;
  /** The height at which the chicken walks. */
  rowY: number;
  lanes: number;
}

export function roadGeometry(width: number, lanes: number): RoadGeometry {
  const laneW = width / 3.2;
  const startW = 1.15 * laneW;
  const finishW = 1.5 * laneW;
  const viewH = 0.92 * width;
  const worldW = startW + lanes * laneW + finishW;
  return { viewW: width, viewH, laneW, startW, finishW, worldW, rowY: 0.58 * viewH, lanes };
}

export const farEdge = ({ startW, lanes, laneW }: RoadGeometry): number => startW + lanes * laneW;

/** The middle of a lane; 0 is the start, and one more than there are lanes is the other side. */
export function spotX(spot: number, g: RoadGeometry): number {
  if (spot <= 0) return g.startW / 2;
  if (spot > g.lanes) return farEdge(g) + g.finishW / 2;
  return g.startW + (spot - 0.5) * g.laneW;
}

export const HOP_MS = 340;
/** The car that hits drives up to the chicken, and on. */
export const APPROACH_MS = 300;
export const DRIVE_ON_MS = 380;
export const SETTLE_MS = 700;

/** From the start until all has come to rest. */
export function chickenRunMs(crossed: number, lanes: number): number {
  const isHit = crossed < lanes;
  return (Math.min(crossed, lanes) + 1) * HOP_MS + (isHit ? APPROACH_MS : 0) + SETTLE_MS;
}

export interface Run {
  reached: boolean;
  hops: number;
  /** When the last hop ends, and when the car arrives. */
  arrivalMs: number;
  impactMs: number;
}

export function runOf(crossed: number, lanes: number): Run {
  const reached = crossed >= lanes;
  const hops = Math.min(crossed, lanes) + 1;
  const arrivalMs = hops * HOP_MS;
  return { reached, hops, arrivalMs, impactMs: arrivalMs + APPROACH_MS };
}
