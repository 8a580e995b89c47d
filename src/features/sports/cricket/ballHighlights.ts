/** The balls that are worth a cheer: sixes, fours and wickets. */
import type { MatchLiveCommentary } from '@/market/liveTypes';

export type BallHighlightKind = 'six' | 'four' | 'wicket';

export interface BallHighlight {
  eventId: string;
  kind: BallHighlightKind;
}

/** What each ball was taken for when it was last looked at, by its `eventId`. */
export type SeenBalls = ReadonlyMap<string, BallHighlightKind | null>;

/** The rest of the commentary is talk. */
export const deliveriesOf = (commentaries: readonly MatchLiveCommentary[]) =>
  commentaries.filter(({ event }) => event === 'ball' || event === 'wicket');

export function ballHighlightKind({
  event,
  score,
  four,
  six,
}: MatchLiveCommentary): BallHighlightKind | null {
  const runs = score.trim().toLowerCase();
  if (event === 'wicket' || runs === 'w') return 'wicket';
  if (event !== 'ball') return null;
  if (six || runs === '6') return 'six';
  return four || runs === '4' ? 'four' : null;
}

export function latestBallHighlight(commentaries: readonly MatchLiveCommentary[]): BallHighlight | null {
  const last = deliveriesOf(commentaries).at(-1);
  const kind = last ? ballHighlightKind(last) : null;
  return last && kind ? { eventId: last.eventId, kind } : null;
}

/**
 * The newest ball, if it is worth a cheer and was not cheered yet. What is there at the first look passes without one,
 * and so do all balls but the newest after a cut. Give back `seen` with the next look.
 */
export function detectNewBallHighlight(
  before: SeenBalls | null,
  commentaries: readonly MatchLiveCommentary[],
): { seen: SeenBalls; highlight: BallHighlight | null } {
  const seen = new Map(before);
  let highlight: BallHighlight | null = null;
  for (const delivery of deliveriesOf(commentaries)) {
    const { eventId } = delivery;
    if (eventId === '') continue;
    const kind = ballHighlightKind(delivery);
    // The scorer may correct a plain ball to a boundary.
    const isNew = !seen.get(eventId);
    if (isNew) seen.set(eventId, kind);
    highlight = isNew && kind ? { eventId, kind } : null;
  }
  return { seen, highlight: before && highlight };
}
