import { colourDistance, teamButtonTone } from '../kit/teamColors';

/** Players are told apart by their buttons alone, so they need more than teams with crests do. */
const MIN_DISTANCE = 160;

/** Where two players have nearly the same colour, the second stays neutral. */
export function tennisSideTones(fill1: string | null, fill2: string | null) {
  const areAlike = Boolean(fill1 && fill2 && colourDistance(fill1, fill2) < MIN_DISTANCE);
  return { first: teamButtonTone(fill1), second: areAlike ? null : teamButtonTone(fill2) };
}
