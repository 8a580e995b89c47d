/** Where a floating peek may stand. These functions also run on the thread that moves it. */
export interface Point {
  x: number;
  y: number;
}

/** Of the peek's top left corner. */
export interface PeekBounds {
  minX: number;
  maxX: number;
  minY: number;
  maxY: number;
}

/** Points per second from which a peek goes to the side that it was flung towards. */
export const SCORE_PEEK_FLING_VELOCITY = 800;

export function scorePeekBounds(room: {
  screenWidth: number;
  screenHeight: number;
  cardWidth: number;
  cardHeight: number;
  edgeInset: number;
  insetTop: number;
  insetBottom: number;
}): PeekBounds {
  const { screenWidth, screenHeight, cardWidth, cardHeight, edgeInset, insetTop, insetBottom } = room;
  const minY = insetTop + edgeInset;
  return {
    minX: edgeInset,
    maxX: Math.max(edgeInset, screenWidth - cardWidth - edgeInset),
    minY,
    maxY: Math.max(minY, screenHeight - cardHeight - insetBottom - edgeInset),
  };
}

export function clampScorePeekPosition({ x, y }: Point, { minX, maxX, minY, maxY }: PeekBounds): Point {
  'worklet';
  return { x: Math.max(minX, Math.min(maxX, x)), y: Math.max(minY, Math.min(maxY, y)) };
}

/** Where a peek that is let go comes to rest: at one of the sides. */
export function restScorePeekPosition({
  position,
  bounds,
  velocityX,
}: {
  position: Point;
  bounds: PeekBounds;
  velocityX: number;
}): Point {
  'worklet';
  const { x, y } = clampScorePeekPosition(position, bounds);
  const { minX, maxX } = bounds;
  const isFlung = Math.abs(velocityX) >= SCORE_PEEK_FLING_VELOCITY;
  const goesRight = isFlung ? velocityX > 0 : x >= (minX + maxX) / 2;
  return { x: goesRight ? maxX : minX, y };
}
