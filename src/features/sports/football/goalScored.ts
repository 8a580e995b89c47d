import type { FootballLiveState } from '@/market/liveTypes';

export interface Scorers {
  home: boolean;
  away: boolean;
}

const rose = (before: number | null, after: number | null) =>
  before !== null && after !== null && after > before;

/** Who has scored between two states of a match. Scores that the provider only now begins to tell are no goals. */
export function goalScored(
  before: FootballLiveState | null,
  after: FootballLiveState | null,
): Scorers | null {
  if (before?.status !== 'live' || !before.hasLiveData || !after?.hasLiveData) return null;
  if (after.status !== 'live' && after.status !== 'finished') return null;
  const home = rose(before.homeScore, after.homeScore);
  const away = rose(before.awayScore, after.awayScore);
  return home || away ? { home, away } : null;
}
