/*
 * Folds two partial records of one match into a single object, without fetching or keeping
 * anything. Most fields prefer the lobby, while `league` and `matchDetail` start from the listed
 * match. `LobbyMatch` is derived from the result, so the type follows the function.
 */
import type { FantasyContestLobby } from '../data/contests';
import { formatMatchDetail } from '../data/format';
import type { FantasyHomeMatch } from '../data/matches';

/** What heads a match's lobby. A field that the lobby lacks comes from the list of matches. */
export function lobbyMatchOf(lobby: FantasyContestLobby, listed?: FantasyHomeMatch) {
  // `||` lets an empty name fall through too, which `??` would not. The short names come first
  // because they also stand in for missing team names: 'IND' with no full name gives the team name
  // 'IND'.
  const homeShortName = lobby.homeShortName || listed?.homeShortName || '';
  const awayShortName = lobby.awayShortName || listed?.awayShortName || '';
  // `lineupsLocked` takes `??` because false is an answer: false in the lobby wins over true in
  // the list.
  return {
    sides: {
      homeShortName,
      awayShortName,
      homeTeamName: lobby.homeTeamName || listed?.homeTeamName || homeShortName,
      awayTeamName: lobby.awayTeamName || listed?.awayTeamName || awayShortName,
      homeImageUrl: lobby.homeImageUrl || listed?.homeImageUrl,
      awayImageUrl: lobby.awayImageUrl || listed?.awayImageUrl,
      externalFixtureId: lobby.externalFixtureId || listed?.externalFixtureId,
    },
    scheduledAt: lobby.scheduledAt || listed?.scheduledAt || '',
    matchStatus: lobby.matchStatus || listed?.matchStatus,
    startedAt: lobby.startedAt,
    lineupsLocked: lobby.lineupsLocked ?? listed?.lineupsLocked,
    lineupLockAt: lobby.lineupLockAt || listed?.lineupLockAt,
    tossNote: lobby.tossNote || listed?.tossNote || null,
    league: listed?.tournamentName || lobby.tournamentName || lobby.contests[0]?.tournamentName || null,
    matchDetail: formatMatchDetail(listed ?? lobby),
    lineupsOut: lobby.lineupsOut ?? false,
  };
}

export type LobbyMatch = ReturnType<typeof lobbyMatchOf>;
