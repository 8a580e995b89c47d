/*
 * Reads the server's match lists into the records that the fantasy screens use. matchRows first
 * finds the array, then readMatch builds each match from texts, numbers and the state read by
 * asFantasyMatchState, and a match without an id is dropped. The user's own matches take the same
 * path and gain two counts. Fields may arrive in camelCase or snake_case, and many optional ones
 * are left off entirely when nothing usable was sent.
 */
import { isRecord, readList, readNumberOrNull, readRecord, type UnknownRecord } from '@/core/read';

import { numberIn, textIn } from './fields';
import { asFantasyMatchState, type FantasyMatchState } from './matchState';

/** A match in the lists of the fantasy area. */
export interface FantasyHomeMatch extends FantasyMatchState {
  /**
   * Never empty; a match without it is not read.
   */
  cricketMatchId: string;
  tournamentName: string;
  subtitle: string | null;
  formatStr: string | null;
  formatKey: string | null;
  title?: string;
  /**
   * Empty when no start was sent, which callers have to expect before they parse it.
   */
  scheduledAt: string;
  homeTeamName: string;
  awayTeamName: string;
  homeShortName: string;
  awayShortName: string;
  /**
   * Required here, though optional in the state: a flag that was not sent counts as false.
   */
  lineupsOut: boolean;
  contestCount?: number;
  /**
   * Either true or absent, never false.
   */
  isPinned?: true;
  /** Only of a pinned match; the lowest comes first. */
  pinPriority?: number;
  homeImageUrl?: string;
  awayImageUrl?: string;
  externalFixtureId?: string;
}

/** A match for which the user has saved a team. */
export interface FantasyMyMatch extends FantasyHomeMatch {
  teamCount: number;
  contestsJoined: number;
}

export type FantasyMatchVisuals = Pick<
  FantasyHomeMatch,
  'homeImageUrl' | 'awayImageUrl' | 'externalFixtureId'
>;

/**
 * Each field with its second name on the wire. The satisfies clause stops the build when a field
 * of FantasyMatchVisuals is missing here.
 */
const VISUALS = {
  homeImageUrl: 'home_image_url',
  awayImageUrl: 'away_image_url',
  externalFixtureId: 'external_fixture_id',
} satisfies Record<keyof FantasyMatchVisuals, string>;

export function fantasyMatchVisuals(value: unknown): FantasyMatchVisuals {
  const record = readRecord(value);
  return Object.fromEntries(
    Object.entries(VISUALS).flatMap(([name, alias]) => {
      // An empty text leaves the key out instead of storing '', so a caller can test for its
      // presence.
      const text = textIn(record, name, alias);
      return text ? [[name, text]] : [];
    }),
  );
}

/** What a match and its squad say of the kind of match. */
export const matchKind = (record: UnknownRecord) => ({
  subtitle: textIn(record, 'subtitle', 'matchSubtitle', 'match_subtitle') || null,
  formatStr: textIn(record, 'formatStr', 'format_str') || null,
  formatKey: textIn(record, 'formatKey', 'format_key') || null,
});

function readMatch(record: UnknownRecord): FantasyHomeMatch | null {
  const cricketMatchId = textIn(record, 'cricketMatchId', 'cricket_match_id');
  if (!cricketMatchId) return null;
  const title = textIn(record, 'title');
  // Read apart from the state, because the state takes the first text it finds, even a blank one.
  // Here a blank toss_note gives way to tossDecision.
  const tossNote = textIn(record, 'tossNote', 'toss_note', 'tossDecision', 'toss_decision');
  const contestCount = numberIn(record, 'contestCount', 'contest_count');
  // Only a real true counts; a text such as 'true' does not pin a match.
  const isPinned = record.isPinned === true || record.is_pinned === true;
  const pinPriority = readNumberOrNull(record.pinPriority ?? record.pin_priority);
  // The state's own note is taken out, so that a blank one cannot slip in through the spread
  // below.
  const { tossNote: _unread, ...state } = asFantasyMatchState(record);
  // The order of the spreads matters: lineupsOut stands after the state so that a missing flag
  // ends as false. Conditional spreads add a key only when there is a value, and a contest count
  // of 0 is kept because it is compared with null.
  return {
    cricketMatchId,
    tournamentName: textIn(record, 'tournamentName', 'tournament_name'),
    ...matchKind(record),
    ...(title && { title }),
    scheduledAt: textIn(record, 'scheduledAt', 'scheduled_at'),
    homeTeamName: textIn(record, 'homeTeamName', 'home_team_name'),
    awayTeamName: textIn(record, 'awayTeamName', 'away_team_name'),
    homeShortName: textIn(record, 'homeShortName', 'home_short_name'),
    awayShortName: textIn(record, 'awayShortName', 'away_short_name'),
    ...state,
    ...(tossNote && { tossNote }),
    lineupsOut: record.lineupsOut === true || record.lineups_out === true,
    ...(contestCount !== null && { contestCount }),
    ...(isPinned && { isPinned }),
    ...(isPinned && pinPriority !== null && { pinPriority }),
    ...fantasyMatchVisuals(record),
  };
}

/** The list itself, or what lies around it. */
function matchRows(value: unknown): unknown {
  // A bare array is no record and is passed on as it is.
  if (!isRecord(value)) return value;
  // An array under matches is preferred; otherwise data is handed on unchecked, and readList deals
  // with whatever it is.
  return Array.isArray(value.matches) ? value.matches : value.data;
}

export const asFantasyHomeMatches = (value: unknown): FantasyHomeMatch[] =>
  readList(matchRows(value), readMatch);

/**
 * The two counts are added to what readMatch gives. They are read under their camelCase names only
 * and become 0 when absent.
 */
export const asFantasyMyMatches = (value: unknown): FantasyMyMatch[] =>
  readList(matchRows(value), (record) => {
    const match = readMatch(record);
    // A null match stays null, so readList drops it instead of getting a record with nothing but
    // counts.
    return (
      match && {
        ...match,
        teamCount: numberIn(record, 'teamCount') ?? 0,
        contestsJoined: numberIn(record, 'contestsJoined') ?? 0,
      }
    );
  });
