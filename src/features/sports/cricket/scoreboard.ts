/** The live score of a cricket match as every screen draws it. */
import type { MatchLiveCommentary, MatchLiveSnapshot, MatchLiveTeam } from '@/market/liveTypes';

import { ballHighlightKind, deliveriesOf, type BallHighlightKind } from './ballHighlights';

export const NO_SCORE = '—';

export interface ScoreboardTeam {
  /** Short and in capitals. */
  code: string;
  name: string;
  /** Runs and wickets, innings joined by " & ", or `NO_SCORE`. */
  score: string;
  /** Empty when they are not known. */
  overs: string;
  imageUrl: string | null;
}

export interface BallChip {
  key: string;
  label: string;
  kind: BallHighlightKind | 'dot';
}

export interface CricketScoreboard {
  kind: 'cricket';
  teamA: ScoreboardTeam;
  /** On a board made of a live snapshot always the side that bats. */
  teamB: ScoreboardTeam;
  /** Only on boards made of an event's own score line. */
  battingSide?: 'A' | 'B';
  crr: string;
  rrr: string;
  /** 0 without a chase. */
  target: number;
  runsNeeded: number | null;
  ballsLeft: number | null;
  statusLine: string;
  /** The over in progress, in bowling order. */
  currentOverBalls: BallChip[];
}

/** Of an event that is not cricket: what people think of both sides. */
export interface PredictionScoreboard {
  kind: 'prediction';
  sideA: PredictionSide;
  sideB: PredictionSide;
  statusLine: string;
}
export interface PredictionSide {
  code: string;
  name: string;
  pct: number;
}

export type CricketScoreboardView = CricketScoreboard | PredictionScoreboard;

const OVERS_BY_FORMAT: Partial<Record<string, number>> = {
  T10: 10,
  T20: 20,
  T20I: 20,
  'WOMEN T20': 20,
  ODI: 50,
  'LIST A': 50,
};
const INNINGS = /^\*?(\d+\/\d+d?)\s*(?:\(([\d.]+)\s*(?:ov)?\))?$/i;

/** Reads innings as the provider writes them. What is written otherwise stays as it came. */
export function parseScoresFull(text: string | null | undefined): { score: string; overs: string } {
  const whole = text?.trim() ?? '';
  if (whole === '') return { score: NO_SCORE, overs: '' };
  const innings = whole.split(/\s*&\s*/).map((part) => INNINGS.exec(part.trim()));
  if (!innings.every((one) => one !== null)) return { score: whole, overs: '' };
  return { score: innings.map(([, score]) => score).join(' & '), overs: innings.at(-1)![2] ?? '' };
}

export const lastInnings = (score: string): string => score.split(' & ').at(-1)!;

const RESULT =
  /\b(won (by|in|the super over)|abandoned|no result|called off|cancelled|match (tied|drawn|awarded))\b/i;
/** Sounds like a result, but there is more to play. */
const GOES_ON =
  /\b(toss won by|day \d+\W+(play )?(abandoned|called off|cancelled)|match tied(?!.*\bwon\b).*super over)\b/gi;

/** The event goes on for a while after the last ball, and only the provider's note says that the match has ended. */
export const tellsCricketResult = (note: string | null | undefined): boolean =>
  RESULT.test((note ?? '').replace(GOES_ON, ''));

/** 18.2 overs are 110 balls. */
export function ballsFromOversNotation(overs: number): number {
  const complete = Math.trunc(overs);
  return complete * 6 + Math.round((overs - complete) * 10);
}

export function mapMatchLiveSnapshotToScoreboardView(snapshot: MatchLiveSnapshot): CricketScoreboard {
  const { matchInfo, liveScore, liveInning, commentaries } = snapshot;
  const { teamId, scoresFull } = matchInfo.teamA;
  // The provider also marks who bats with a star.
  const isFirstBatting = liveInning
    ? liveInning.battingTeamId === teamId
    : scoresFull?.trim().startsWith('*');
  const [fielding, batting] = isFirstBatting
    ? [matchInfo.teamB, matchInfo.teamA]
    : [matchInfo.teamA, matchInfo.teamB];
  const chase = chaseOf(snapshot);
  const battingScore = liveScore
    ? { score: `${liveScore.runs}/${liveScore.wickets}`, overs: String(liveScore.overs) }
    : parseScoresFull(batting.scoresFull);
  return {
    kind: 'cricket',
    teamA: boardTeam(fielding, parseScoresFull(fielding.scoresFull)),
    teamB: boardTeam(batting, battingScore),
    crr: (liveScore?.runrate ?? 0).toFixed(2),
    rrr: (liveScore?.requiredRunrate ?? 0).toFixed(2),
    target: liveScore?.target ?? 0,
    runsNeeded: chase?.runsNeeded ?? null,
    ballsLeft: chase?.ballsLeft ?? null,
    statusLine:
      matchInfo.statusNote ??
      (chase
        ? `${batting.name} need ${chase.runsNeeded} in ${chase.ballsLeft} balls`
        : `${batting.name} batting`),
    currentOverBalls: currentOver(commentaries),
  };
}

/** As screens show it. The stream tells the innings in play alone, but in a Test the earlier ones count too. */
export function liveCricketScoreboard(snapshot: MatchLiveSnapshot): CricketScoreboard {
  const board = mapMatchLiveSnapshotToScoreboardView(snapshot);
  const { liveScore, matchInfo } = snapshot;
  if (!liveScore) return { ...board, crr: NO_SCORE, rrr: NO_SCORE };
  const { teamB: batting, rrr } = board;
  const { scoresFull } = matchInfo.teamA.name === batting.name ? matchInfo.teamA : matchInfo.teamB;
  const earlier = parseScoresFull(scoresFull).score.split(' & ').slice(0, -1);
  return {
    ...board,
    teamB: { ...batting, score: [...earlier, batting.score].join(' & ') },
    rrr: (liveScore.requiredRunrate ?? 0) > 0 ? rrr : NO_SCORE,
  };
}

const boardTeam = ({ name, shortName }: MatchLiveTeam, score: { score: string; overs: string }) => ({
  code: shortName.toUpperCase(),
  name,
  ...score,
  imageUrl: null,
});

/** What is left to get, where the match has a known length. */
function chaseOf({ matchInfo, liveScore }: MatchLiveSnapshot) {
  const overs = OVERS_BY_FORMAT[matchInfo.formatStr?.trim().toUpperCase() ?? ''];
  if (!liveScore || liveScore.target <= 0 || overs === undefined) return null;
  return {
    runsNeeded: Math.max(0, liveScore.target - liveScore.runs),
    ballsLeft: Math.max(0, overs * 6 - ballsFromOversNotation(liveScore.overs)),
  };
}

function currentOver(commentaries: readonly MatchLiveCommentary[]): BallChip[] {
  const deliveries = deliveriesOf(commentaries);
  const over = deliveries.at(-1)?.over;
  const before = deliveries.findLastIndex((delivery) => delivery.over !== over);
  return deliveries.slice(before + 1).map((delivery) => {
    const kind = ballHighlightKind(delivery) ?? 'dot';
    return { key: delivery.eventId, label: kind === 'wicket' ? 'W' : delivery.score, kind };
  });
}

export function resolveCricketBattingSide(
  { battingSide, target }: Pick<CricketScoreboard, 'battingSide' | 'target'>,
  { fromLiveSnapshot }: { fromLiveSnapshot: boolean },
): 'A' | 'B' {
  if (fromLiveSnapshot) return 'B';
  return battingSide ?? (target > 0 ? 'B' : 'A');
}

/** Also true for a live board of a match in which no ball was bowled. */
export const isEmptyCricketScoreboard = ({ teamA, teamB, target }: CricketScoreboard): boolean =>
  teamA.score === NO_SCORE && teamB.score === NO_SCORE && target === 0;
