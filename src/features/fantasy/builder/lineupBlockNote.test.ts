/*
 * Runs lineupBlockNote over a table of line-ups and compares the exact English sentence, or null
 * where the user may simply go on picking. A row holds its name, the picks, the rules that differ
 * from the shared ones, and the expected note. The real translator is used, so English has to be
 * loaded before the rows run.
 */
import { i18n, initI18n } from '@/i18n';

import type { FantasyRole, FantasyTeamRules } from '../data/players';
import type { FantasyPick } from '../data/teamRules';
import { lineupBlockNote } from './lineupBlockNote';

const RULES: FantasyTeamRules = {
  squadSize: 11,
  creditCap: 100,
  maxFromOneSide: 7,
  captainMultiplier: 2,
  viceCaptainMultiplier: 1.5,
  roles: {
    WK: { min: 1, max: 4 },
    BAT: { min: 1, max: 6 },
    AR: { min: 1, max: 4 },
    BOWL: { min: 3, max: 6 },
  },
};

/** So many of each role, half of them from each side. */
const pick = (counts: [wk: number, bat: number, ar: number, bowl: number], credits = 9): FantasyPick[] =>
  (['WK', 'BAT', 'AR', 'BOWL'] as FantasyRole[])
    .flatMap((role, at) => Array.from({ length: counts[at]! }, () => role))
    .map((role, at) => ({ id: String(at), role, teamCode: at % 2 === 0 ? 'RCB' : 'CSK', credits }));
/**
 * Overwrites the alternating sides, so that a good eleven of 6 and 5 becomes 11 from one side,
 * over the cap of 7.
 */
const fromOneSide = (picks: FantasyPick[]) => picks.map((one) => ({ ...one, teamCode: 'RCB' }));

beforeAll(() => initI18n('en'));

// The first two rows differ by one batter. With 7 picked, 4 places are free and 3 are owed (1 WK,
// 2 BOWL), so nothing is said; with 8 picked, 3 are free and 3 owed, so the note comes.
test.each<[string, FantasyPick[], Partial<FantasyTeamRules>, string | null]>([
  ['free places beyond the owed ones', pick([0, 4, 2, 1]), {}, null],
  ['every free place owed', pick([0, 5, 2, 1]), {}, 'Still need: WK, BOWL'],
  ['a good eleven', pick([1, 4, 2, 4]), {}, null],
  ['too dear, and too many batters', pick([1, 7, 0, 3], 10), {}, 'The team is over the credit cap.'],
  ['a role missing', pick([1, 6, 0, 4]), {}, 'Pick at least 1 AR.'],
  ['too many of a role', pick([1, 2, 5, 3]), {}, 'Pick at most 4 AR.'],
  ['too many of a side', fromOneSide(pick([1, 4, 2, 4])), {}, 'At most 7 players from one team.'],
  ['no size told', pick([0, 5, 2, 1]), { squadSize: Number.NaN }, null],
])('%s', (_case, picks, rules, note) => {
  expect(lineupBlockNote(picks, { ...RULES, ...rules }, i18n.t)).toBe(note);
});
