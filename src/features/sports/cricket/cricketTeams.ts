/** The two teams of an event: their scores and their colours. */
import type { SportEventRow } from '@/api/events';
import { readRecord } from '@/core/read';
import type { MatchLiveSnapshot } from '@/market/liveTypes';

import { outcomeTones, type TeamTone } from '../kit/teamColors';
import { readColor } from '../matches/matchFields';
import type { CricketScore } from './eventScoreboard';
import { liveCricketScoreboard, parseScoresFull } from './scoreboard';
import { orientTeamPair, type TeamReference } from './scoreboardTeams';

export interface CricketScoreSide extends TeamReference {
  /** Runs and wickets, or `NO_SCORE`. */
  score: string;
  /** Empty when they are not known. */
  overs: string;
}

/** A colour is "#" and six hex digits. */
export interface CricketTeamColors {
  home: string | null;
  away: string | null;
}

type Pair<Item> = [Item, Item];

/** Home side first. */
export const cricketScoreSides = (line: CricketScore): Pair<CricketScoreSide> => [
  { name: line.homeTeam, code: line.homeShortName, ...parseScoresFull(line.homeScore) },
  { name: line.awayTeam, code: line.awayShortName, ...parseScoresFull(line.awayScore) },
];

/** The side that bats second. */
export function liveScoreSides(snapshot: MatchLiveSnapshot): Pair<CricketScoreSide> {
  const { teamA, teamB } = liveCricketScoreboard(snapshot);
  return [teamA, teamB];
}

export function eventCricketTeamColors(
  event: Partial<Pick<SportEventRow, 'cricketTeamColors'>>,
): CricketTeamColors | null {
  const colors = readRecord(event.cricketTeamColors);
  const [home, away] = [readColor(colors.home), readColor(colors.away)];
  return home || away ? { home, away } : null;
}

/** Colours for two buttons in their order; null where nobody knows which button is whose. */
export function cricketTeamTones(
  buttons: Readonly<Pair<TeamReference>>,
  [home, away]: Readonly<Pair<TeamReference>>,
  colors: CricketTeamColors | null,
): Pair<TeamTone | null> | null {
  const teams = [
    { team: home, color: colors?.home },
    { team: away, color: colors?.away },
  ] as const;
  const matched = orientTeamPair(buttons, teams, ({ team }) => team);
  if (!matched) return null;
  const tones = outcomeTones(matched[0].color, matched[1].color);
  return [tones.home, tones.away];
}
