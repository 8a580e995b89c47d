/** What the server says when it refuses, by a code or by a sentence, in the user's own language. */
import type { TFunction } from 'i18next';

import { ApiError, getErrorMessage } from '@/core/errors';
import { isRecord } from '@/core/read';
import type { TextKey } from '@/i18n/types';

/**
 * Keys are of two kinds, short codes and whole sentences, and both must match to the letter,
 * capitals and full stop included. Several sentences may share one text, as the three about locked
 * lineups do. `satisfies` makes the compiler check that each value is an existing text key.
 */
export const FANTASY_ERROR_KEYS = {
  need_eleven: 'fantasy.errNeedEleven',
  duplicate_player: 'fantasy.errDuplicate',
  captain_is_vice: 'fantasy.errCaptainIsVice',
  captain_not_in_xi: 'fantasy.errCaptainNotInXi',
  player_not_in_pool: 'fantasy.errPlayerNotInPool',
  missing_credit: 'fantasy.errMissingCredit',
  credit_cap: 'fantasy.errCreditCap',
  team_cap: 'fantasy.errTeamCap',
  role_wk: 'fantasy.errRoleWk',
  role_bat: 'fantasy.errRoleBat',
  role_ar: 'fantasy.errRoleAr',
  role_bowl: 'fantasy.errRoleBowl',
  'Entry cap reached': 'fantasy.errEntryCap',
  'Contest is full': 'fantasy.errFull',
  'Contest is not open': 'fantasy.errNotOpen',
  'Lineup is locked': 'fantasy.errLocked',
  'The match has started, so teams and contest entries are locked.': 'fantasy.errLocked',
  'Lineups for this match are locked': 'fantasy.errLocked',
  "This contest isn't open yet": 'fantasy.errNotOpenYet',
  'Team already joined': 'fantasy.errTeamJoined',
  'Team not found': 'fantasy.errTeamNotFound',
  'pids required': 'fantasy.errPidsRequired',
  'teamNo required': 'fantasy.errTeamNoRequired',
  'Teams are revealed when the match starts': 'fantasy.errTeamsHidden',
  'Join this contest to compare teams': 'fantasy.errNotInContest',
  'Entry not found': 'fantasy.errEntryNotFound',
  'Entry is closed': 'fantasy.errEntryClosed',
} as const satisfies Record<string, TextKey>;

/**
 * A Map finds only what was put in it. Looking a server's word up in the plain object would also
 * find inherited members, such as "constructor".
 */
const KEYS = new Map<string, TextKey>(Object.entries(FANTASY_ERROR_KEYS));

/**
 * Nothing is trimmed or lowercased first, so "contest is full" gives null where "Contest is full"
 * gives a key.
 */
export const fantasyErrorKey = (said: string): TextKey | null => KEYS.get(said) ?? null;

function keyOfBody(failure: unknown): TextKey | null {
  if (!(failure instanceof ApiError) || !isRecord(failure.body)) return null;
  // `error` is read only when `code` is null or missing. A code that the table lacks isn't rescued
  // by `error`.
  const said = failure.body.code ?? failure.body.error;
  return typeof said === 'string' ? fantasyErrorKey(said) : null;
}

/**
 * The body goes first: with { code: 'credit_cap' } the result is 'fantasy.errCreditCap' and the
 * message is never looked up.
 */
export const fantasyFailureKey = (failure: unknown): TextKey | null =>
  keyOfBody(failure) ?? fantasyErrorKey(getErrorMessage(failure));

/** The one text that a user sees of any failure in the area. */
export function fantasyFailureMessage(failure: unknown, t: TFunction): string {
  // A refusal that isn't in the table still gets words, those of `getErrorMessage`, untranslated
  // by this function.
  const key = fantasyFailureKey(failure);
  return key ? t(key) : getErrorMessage(failure);
}
