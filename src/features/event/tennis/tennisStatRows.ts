/*
 * Pairs both players' figures into rows for the statistics card, each figure with a number for the
 * bar and a text. KINDS settles the order of the rows and how a ratio is written. A row is left
 * out when its statistic is missing, or when both players have a ratio out of zero.
 */
import type { TennisRatio, TennisStats } from '@/features/sports/matches/tennisMatch';

/** In the order of the card. */
const KINDS = {
  aces: 'count',
  doubleFaults: 'count',
  firstServe: 'percent',
  firstServePoints: 'percent',
  secondServePoints: 'percent',
  breakPoints: 'fraction',
  serviceGames: 'fraction',
  pointsWon: 'count',
} as const satisfies Record<keyof TennisStats, string>;

export type TennisStatKey = keyof typeof KINDS;

export interface TennisStatFigure {
  /** For the bar, and for who leads. */
  value: number;
  text: string;
}

export interface TennisStatLine {
  key: TennisStatKey;
  player1: TennisStatFigure;
  player2: TennisStatFigure;
}

function figureOf(figure: number | TennisRatio, kind: string): TennisStatFigure {
  if (typeof figure === 'number') return { value: figure, text: String(figure) };
  const { won, of } = figure;
  if (kind === 'fraction') return { value: won, text: `${won}/${of}` };
  // Keeps the division below from 0/0, which is reached when only the other player has attempts.
  // With 3 won of 7 the share is 42.86, shown as 43%.
  if (of === 0) return { value: 0, text: '–' };
  const percent = Math.round((won * 100) / of);
  return { value: percent, text: `${percent}%` };
}

const isEmpty = (figure: number | TennisRatio) => typeof figure !== 'number' && figure.of === 0;

export function tennisStatRows(stats: TennisStats | null): TennisStatLine[] {
  const keys = Object.keys(KINDS) as TennisStatKey[];
  return keys.flatMap((key) => {
    const pair = stats?.[key];
    if (!pair || (isEmpty(pair.player1) && isEmpty(pair.player2))) return [];
    return [
      { key, player1: figureOf(pair.player1, KINDS[key]), player2: figureOf(pair.player2, KINDS[key]) },
    ];
  });
}
