/*
 * Picks the one caption that the lobby tile shows, the first that fits: several live matches, then
 * the current over, then the next match.
 */
import type { TFunction } from 'i18next';

import type { CasinoRound } from '../rounds/roundDocument';
import { zbClosesOnOverEnd, type ZbNextMatch, zbStartsIn } from './lobbyRow';

interface Tile {
  currentRound: Pick<CasinoRound, 'opensAt' | 'closesAt'> | null;
  liveMatches: number;
  nextMatch: ZbNextMatch | null;
}

/** What the lobby says about the over game; `timeLeft` is null while there is nothing to bet on. */
export function overGameCaption(
  { currentRound, liveMatches, nextMatch }: Tile,
  timeLeft: string | null,
  nowMs: number,
  t: TFunction,
): string {
  if (liveMatches > 1) return t('casino.zbMatchesLive', { count: liveMatches });
  // A tile without a next match ends here too, so nextMatch is set for the lines below.
  if (liveMatches > 0 || currentRound || !nextMatch) {
    if (timeLeft === null) return t('casino.zbOverLive');
    return zbClosesOnOverEnd(currentRound) ? t('casino.zbPillBettingOpen') : timeLeft;
  }
  const teams = `${nextMatch.teamA} ${t('casino.zbVs')} ${nextMatch.teamB}`;
  const time = zbStartsIn(nextMatch.startsAt, nowMs);
  // A start that has passed gives no time, which selects the wording without a countdown.
  return time ? t('casino.zbTileNext', { time, teams }) : t('casino.zbTileNextSoon', { teams });
}
