/*
 * Turns the state of a line-up into at most one translated sentence, or null if there is nothing
 * to tell. A line-up that is still short is judged only by whether its free places are all owed to
 * roles below their minimum. A full one is judged by its first violation, and roleNote then finds
 * the role at fault.
 */
import type { TFunction } from 'i18next';

import { ruleNumber } from '../data/fields';
import { FANTASY_ROLES, type FantasyTeamRules } from '../data/players';
import {
  type FantasyPick,
  lineupViolations,
  missingRoles,
  placesOwed,
  roleCountsOf,
} from '../data/teamRules';
import { ROLE_KEY } from '../kit/roleKeys';

function roleNote(picks: readonly FantasyPick[], rules: FantasyTeamRules, t: TFunction): string | null {
  const counts = roleCountsOf(picks);
  // Ends at the first role out of range, so a line-up with several such roles gets one note at a
  // time.
  for (const role of FANTASY_ROLES) {
    const min = ruleNumber(rules.roles[role].min);
    const max = ruleNumber(rules.roles[role].max);
    // A limit that comes out as NaN makes its comparison false, so it yields no note.
    if (counts[role] < min) return t('fantasy.errRoleMin', { min, role: t(ROLE_KEY[role]) });
    if (counts[role] > max) return t('fantasy.errRoleMax', { max, role: t(ROLE_KEY[role]) });
  }
  return null;
}

/** What keeps the user from going on, as soon as it isn't just that players are missing. */
export function lineupBlockNote(
  picks: readonly FantasyPick[],
  rules: FantasyTeamRules,
  t: TFunction,
): string | null {
  const size = ruleNumber(rules.squadSize);
  // Comparisons with NaN are false, so without this line a short line-up would be judged as a full
  // one.
  if (Number.isNaN(size)) return null;
  if (picks.length < size) {
    const owed = missingRoles(picks, rules);
    // With 8 of 11 picked and 2 places owed, one place is still free to choose and nothing is
    // said; with 3 owed, the note names the roles.
    if (owed.length === 0 || placesOwed(picks, rules) < size - picks.length) return null;
    return t('fantasy.needRoles', { roles: owed.map(({ role }) => t(ROLE_KEY[role])).join(', ') });
  }
  // Left in, a leading 'count' would be taken as the fault and end in null, hiding a later
  // violation that has a sentence.
  const [fault] = lineupViolations(picks, rules).filter((violation) => violation !== 'count');
  if (fault === 'credits') return t('fantasy.errCreditCap');
  if (fault === 'side') return t('fantasy.errSideCap', { count: ruleNumber(rules.maxFromOneSide) });
  return fault === 'roles' ? roleNote(picks, rules, t) : null;
}
