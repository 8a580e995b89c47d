/** The lobby's word on each game, and when there will be something new to ask for. */
import { isRecord, type UnknownRecord } from '@/core/read';

import { zbLobbyLiveMatches, zbLobbyNextMatch, type ZbNextMatch } from '../overGame/lobbyRow';
import { parseClock } from '../rounds/roundClock';
import { type CasinoRound, readWritten } from '../rounds/roundDocument';
import { roundBackstopMs } from '../rounds/useCasinoRound';

export interface CasinoLobbyEntry {
  game: string;
  displayName: string | null;
  currentRound: Pick<CasinoRound, 'roundNo' | 'opensAt' | 'closesAt'> | null;
  lastRound: Pick<CasinoRound, 'roundNo'> | null;
  intervalSeconds: number;
  /** How often the game's rounds come. */
  roundMs: number;
  /** Of live cricket. */
  liveMatches: number;
  nextMatch: ZbNextMatch | null;
}

const DEFAULT_INTERVAL_SECONDS = 5;

function readRound(row: unknown): CasinoLobbyEntry['currentRound'] {
  if (!isRecord(row)) return null;
  const [roundNo, opensAt, closesAt] = [row.roundNo, row.opensAt, row.closesAt].map(readWritten);
  return roundNo && opensAt && closesAt ? { roundNo, opensAt, closesAt } : null;
}

export function readLobbyEntry(row: UnknownRecord): CasinoLobbyEntry | null {
  const game = readWritten(row.game);
  if (!game) return null;
  const { intervalSeconds, lastRound } = row;
  const lastNo = isRecord(lastRound) ? readWritten(lastRound.roundNo) : null;
  return {
    game,
    displayName: readWritten(row.displayName),
    currentRound: readRound(row.currentRound),
    lastRound: lastNo ? { roundNo: lastNo } : null,
    intervalSeconds:
      typeof intervalSeconds === 'number' && Number.isFinite(intervalSeconds)
        ? intervalSeconds
        : DEFAULT_INTERVAL_SECONDS,
    roundMs: roundBackstopMs(row),
    liveMatches: zbLobbyLiveMatches(row),
    nextMatch: zbLobbyNextMatch(row),
  };
}

/** How often the lobby is asked for in any case; 0 when no game says how long its rounds are. */
export function lobbyBackstopMs(games: readonly Pick<CasinoLobbyEntry, 'roundMs'>[]): number {
  const paces = games.map(({ roundMs }) => roundMs).filter((ms) => ms > 0);
  return paces.length === 0 ? 0 : Math.min(...paces);
}

export interface LobbyBoundary {
  atMs: number;
  /** A round opens; otherwise its betting closes. */
  opens: boolean;
}

/** The next close or opening of any game. A game that has stopped doesn't stand before the others. */
export function soonestLobbyBoundary(
  games: readonly Pick<CasinoLobbyEntry, 'currentRound' | 'intervalSeconds'>[],
  nowMs: number,
): LobbyBoundary | null {
  const boundaries = games.flatMap(({ currentRound, intervalSeconds }): LobbyBoundary[] => {
    const closesAtMs = parseClock(currentRound?.closesAt);
    if (Number.isNaN(closesAtMs)) return [];
    if (nowMs < closesAtMs) return [{ atMs: closesAtMs, opens: false }];
    return [{ atMs: closesAtMs + intervalSeconds * 1000, opens: true }];
  });
  const ahead = boundaries.filter(({ atMs }) => atMs > nowMs);
  const soonest = (one: LobbyBoundary, other: LobbyBoundary) => (other.atMs < one.atMs ? other : one);
  const candidates = ahead.length > 0 ? ahead : boundaries;
  return candidates.length === 0 ? null : candidates.reduce(soonest);
}
