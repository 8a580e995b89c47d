/** Finds out which team of a market is which on the board: both name them in their own way and order. */
import { apart } from '@/market/shortNames';

import type { CricketScoreboard, CricketScoreboardView } from './scoreboard';

export interface TeamReference {
  name?: string | null;
  code?: string | null;
}

export interface TeamWithImage {
  name?: string | null;
  short?: string | null;
  imageUrl?: string | null;
}

export const normalizeTeamKey = (text: string | null | undefined): string =>
  (text ?? '').toLowerCase().replace(/[^a-z0-9]+/g, '');

/** From 0, strangers, to 4, the same name. */
export function teamMatchScore(a: TeamReference, b: TeamReference): number {
  const compare = (one: TeamReference['name'], other: TeamReference['name'], whenSame: number) => {
    const [left, right] = [normalizeTeamKey(one), normalizeTeamKey(other)];
    if (left === '' || right === '') return 0;
    if (left === right) return whenSame;
    return left.includes(right) || right.includes(left) ? 1 : 0;
  };
  return Math.max(
    compare(a.name, b.name, 4),
    compare(a.code, b.code, 3),
    compare(a.name, b.code, 2),
    compare(a.code, b.name, 2),
  );
}

/** The candidates in the order of the board's sides, or null when either order fits as well. */
export function orientTeamPair<Candidate>(
  [sideA, sideB]: readonly [TeamReference, TeamReference],
  [first, second]: readonly [Candidate, Candidate],
  referenceOf: (candidate: Candidate) => TeamReference,
): [Candidate, Candidate] | null {
  const straight = teamMatchScore(sideA, referenceOf(first)) + teamMatchScore(sideB, referenceOf(second));
  const crossed = teamMatchScore(sideA, referenceOf(second)) + teamMatchScore(sideB, referenceOf(first));
  if (straight === crossed) return null;
  return straight > crossed ? [first, second] : [second, first];
}

type TeamImages = readonly [TeamWithImage | undefined, TeamWithImage | undefined];

/** The pictured teams in the order of the given ones, or null when their names don't tell. */
export const orientTeamImages = (teams: readonly [TeamReference, TeamReference], images: TeamImages) =>
  orientTeamPair(teams, images, (team) => ({ name: team?.name, code: team?.short }));

/** Puts each crest beside its own team, whatever the order of the market's teams. */
export function withScoreboardTeamImages<Board extends CricketScoreboardView>(
  board: Board,
  teams: TeamImages | null | undefined,
): Board {
  if (board.kind !== 'cricket' || !teams) return board;
  const { teamA, teamB } = board;
  const [a, b] = orientTeamImages([teamA, teamB], teams) ?? teams;
  const imageOf = (team: TeamWithImage | undefined) => team?.imageUrl?.trim() || null;
  return {
    ...board,
    teamA: { ...teamA, imageUrl: imageOf(a) },
    teamB: { ...teamB, imageUrl: imageOf(b) },
  };
}

/** Two teams that share their letters go by their names. */
export function withDistinctCodes(board: CricketScoreboard): CricketScoreboard {
  const { teamA, teamB } = board;
  const [a, b] = apart([teamA.code, teamB.code], [teamA.name || teamA.code, teamB.name || teamB.code]);
  return { ...board, teamA: { ...teamA, code: a }, teamB: { ...teamB, code: b } };
}
