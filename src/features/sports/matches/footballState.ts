/** What a football match is doing, and how closely it is worth following. */
import type { FootballLiveState } from '@/market/liveTypes';

import type { FootballMatch } from './footballMatch';
import { msUntil } from './kickoff';

export const FOOTBALL_LIVE_REFRESH_MS = 20_000;
/** While the live channel tells of the goals, the rest may come a little later. */
export const FOOTBALL_PUSHED_REFRESH_MS = 30_000;
export const FOOTBALL_KICKOFF_REFRESH_MS = 30_000;
export const FOOTBALL_SOON_REFRESH_MS = 300_000;

const KICKOFF_WINDOW_MS = 1_800_000;
const SOON_WINDOW_MS = 43_200_000;
/** A match that has not begun by then won't. */
const MISSED_KICKOFF_MS = 10_800_000;

export interface Goals {
  home: number;
  away: number;
}

export type FootballMatchState =
  | { kind: 'upcoming' }
  | { kind: 'cancelled' }
  | {
      kind: 'finished';
      ending: 'fullTime' | 'extraTime' | 'penalties';
      score: Goals | null;
      penalties: Goals | null;
    }
  | { kind: 'live'; minuteLabel: string | null; halfTime: boolean; score: Goals | null };

const goals = (home: number | null, away: number | null): Goals | null =>
  home === null || away === null ? null : { home, away };

/** 45+3' */
export function minuteLabel({ minute, injuryMinutes }: FootballLiveState): string | null {
  if (minute === null) return null;
  return injuryMinutes !== null && injuryMinutes > 0 ? `${minute}+${injuryMinutes}'` : `${minute}'`;
}

export function footballMatchState({ live }: FootballMatch): FootballMatchState {
  const score = live && goals(live.homeScore, live.awayScore);
  switch (live?.status) {
    case 'cancelled':
      return { kind: 'cancelled' };
    case 'finished': {
      const penalties = goals(live.penaltiesHome, live.penaltiesAway);
      const ending = penalties ? 'penalties' : live.extraTime ? 'extraTime' : 'fullTime';
      return { kind: 'finished', ending, score, penalties };
    }
    case 'live':
      return {
        kind: 'live',
        minuteLabel: minuteLabel(live),
        halfTime: /half[\s-]?time|^ht$/i.test(live.periodLabel ?? ''),
        // Without live data the provider sends 0–0, whatever the score is.
        score: live.hasLiveData ? score : null,
      };
    default:
      return { kind: 'upcoming' };
  }
}

function leader(score: Goals | null | undefined): 'home' | 'away' | null {
  if (!score || score.home === score.away) return null;
  return score.home > score.away ? 'home' : 'away';
}

export const finishedWinner = ({ score, penalties }: { score: Goals | null; penalties?: Goals | null }) =>
  leader(score) ?? leader(penalties);

/** From half an hour before the kick-off, and for as long as a late one may still come. */
const isAroundKickoff = (remaining: number) =>
  remaining >= -MISSED_KICKOFF_MS && remaining <= KICKOFF_WINDOW_MS;

/** 0: not asked for again. `pushed` while the live channel is open. */
export function footballRefreshMs(match: FootballMatch, now: number, pushed = false): number {
  const { kind } = footballMatchState(match);
  if (kind === 'live') return pushed ? FOOTBALL_PUSHED_REFRESH_MS : FOOTBALL_LIVE_REFRESH_MS;
  const remaining = kind === 'upcoming' ? msUntil(match.kickoffAt, now) : null;
  if (remaining === null) return 0;
  if (isAroundKickoff(remaining)) return FOOTBALL_KICKOFF_REFRESH_MS;
  return remaining > 0 && remaining <= SOON_WINDOW_MS ? FOOTBALL_SOON_REFRESH_MS : 0;
}

/** Whether the match is worth a place on the live channel. */
export function shouldFollowLive(match: FootballMatch, now: number): boolean {
  const { kind } = footballMatchState(match);
  const remaining = msUntil(match.kickoffAt, now);
  return kind === 'live' || (kind === 'upcoming' && remaining !== null && isAroundKickoff(remaining));
}
