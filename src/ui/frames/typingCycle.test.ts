/*
 * Checks the typing animation by running its steps on a simulated clock, with no real timers, and
 * then checks which terms are chosen from given placeholders.
 */
import {
  advanceTypingCycle,
  delayAfterTypingAdvance,
  resolveSearchTypingTerms,
  TYPING_START,
  typingCycleDisplay,
} from './typingCycle';

/** What the field shows, and when it changes. */
function play(terms: string[], untilMs: number) {
  const shown: [number, string][] = [];
  let state = TYPING_START;
  for (let atMs = 0; atMs <= untilMs;) {
    const next = advanceTypingCycle(state, terms);
    const text = typingCycleDisplay(next, terms);
    // Steps that change only the phase leave the text alone and add no entry, so the list holds
    // visible changes.
    if (shown.at(-1)?.[1] !== text) shown.push([atMs, text]);
    // Needs the state from before the step, so it must come ahead of the assignment below.
    atMs += delayAfterTypingAdvance(state, next);
    state = next;
  }
  return shown;
}

test('a term is typed, held, erased quickly, and after a pause the next one begins', () => {
  const shown = play(['cricket', 'football'], 3005);
  expect(shown.slice(0, 2)).toEqual([
    [0, 'c'],
    [75, 'cr'],
  ]);
  // Seven letters end at 6 × 75 = 450. The hold begins at 525 and lasts 1800, then one step of 45
  // turns to deleting before the first letter goes at 2370.
  expect(shown.slice(6, 8)).toEqual([
    [450, 'cricket'],
    [2370, 'cricke'],
  ]);
  // Six more letters at 45 each give 2640. The next term is taken up at 2685, still empty, and its
  // first letter follows 320 later.
  expect(shown.slice(-2)).toEqual([
    [2640, ''],
    [3005, 'f'],
  ]);
});

const DEFAULTS = ['cricket', 'football', 'politics', 'matches'];
test.each([
  ['one, before the usual ones', [' Elections '], ['Elections', ...DEFAULTS]],
  ['one that is among the usual', ['Football'], ['Football', 'cricket', 'politics', 'matches']],
  ['two stand alone', ['', 'polls', ' ', 'IPL'], ['polls', 'IPL']],
  ['one that says "search" itself', ['Search markets'], DEFAULTS],
  ['a word that only begins like it', ['searching'], ['searching', ...DEFAULTS]],
  ['one that is too long', ['x'.repeat(33)], DEFAULTS],
])('what is suggested: %s', (_case, placeholders, terms) => {
  // A language that doesn't start with "hi" gets the English defaults.
  expect(resolveSearchTypingTerms(placeholders, 'gu')).toEqual(terms);
});
