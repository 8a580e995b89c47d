import type { FootballStat } from '@/features/sports/matches/footballMatch';
import type { Goals } from '@/features/sports/matches/footballState';

interface Look {
  /** Among the texts of `football.stats`. */
  text:
    | 'goals'
    | 'assists'
    | 'possession'
    | 'shots'
    | 'shotsOnTarget'
    | 'corners'
    | 'fouls'
    | 'yellowCards'
    | 'redCards';
  glyph?: string;
  /** Counts nothing yet when the provider does not send it; the others are then unknown. */
  startsAtZero?: boolean;
}

/** In the order of the panel. */
export const FOOTBALL_STAT_ROWS = {
  goals: { text: 'goals', glyph: 'goal' },
  assists: { text: 'assists', glyph: 'assist' },
  possession: { text: 'possession' },
  shots: { text: 'shots', startsAtZero: true },
  shots_on_target: { text: 'shotsOnTarget', startsAtZero: true },
  corners: { text: 'corners', glyph: 'corner', startsAtZero: true },
  fouls: { text: 'fouls', startsAtZero: true },
  yellow_cards: { text: 'yellowCards', glyph: 'yellow_card', startsAtZero: true },
  red_cards: { text: 'redCards', glyph: 'red_card', startsAtZero: true },
} satisfies Record<string, Look>;

export type FootballStatRowKey = keyof typeof FOOTBALL_STAT_ROWS;

export interface StatRow {
  key: FootballStatRowKey;
  home: number;
  away: number;
}

const KEYS = Object.keys(FOOTBALL_STAT_ROWS) as FootballStatRowKey[];

/** The goals come from the live score; without any statistics they are no panel of their own. */
export function footballStatRows(stats: readonly FootballStat[], score: Goals | null): StatRow[] {
  if (stats.length === 0) return [];
  return KEYS.flatMap((key) => {
    const look: Look = FOOTBALL_STAT_ROWS[key];
    const known = key === 'goals' ? score : stats.find((stat) => stat.key === key);
    if (known) return { key, home: known.home, away: known.away };
    return look.startsAtZero ? { key, home: 0, away: 0 } : [];
  });
}
