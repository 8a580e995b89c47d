/*
 * Pins down how provider phrases become short texts, in three groups: the status line with two
 * known sides, the toss note by itself, and the search for a toss across the match document and
 * the scoreboard. The first group swaps names for codes, the second keeps the name as written.
 */
import { parseStatusDetails } from './statusDetails';
import { formatTossDecisionText, resolveMatchTossNote } from './tossNote';

const INDIA = { code: 'IND', name: 'India' };
const WEST_INDIES = { code: 'WI', name: 'West Indies' };
const sides = { teamA: INDIA, teamB: WEST_INDIES };

// Australia is neither side, so its text stays as it is. "decided" isn't among the verbs of this
// parser, so that toss is told without the decision.
test.each([
  ['India won by 7 wickets', 'winner', 'IND won by 7 wickets'],
  ['West Indies won by 4 wickets', 'winner', 'WI won by 4 wickets'],
  ['Australia won', 'winner', 'Australia won'],
  ['India won the toss and elected to bowl', 'toss', 'IND won toss and elected to bowl'],
  ['India won the toss and decided to bowl', 'toss', 'IND won toss'],
  ['West Indies batting', 'batting', 'WI batting'],
  ['Rain stops play', 'other', 'Rain stops play'],
])('"%s"', (status, type, text) => expect(parseStatusDetails(status, sides)).toMatchObject({ type, text }));

// The last row goes on after "bat", which the anchored patterns don't allow, so it comes back
// unchanged.
test.each([
  ['India won the toss and chose to field', 'India won toss and elected to bowl'],
  ['NZ won toss & decided to field', 'NZ won toss and elected to bowl'],
  ['IND opted to bat', 'IND won toss and elected to bat'],
  ['Australia won the toss', 'Australia won toss'],
  ['India elected to bat first', 'India elected to bat first'],
])('"%s" at the toss', (note, text) => expect(formatTossDecisionText(note)).toBe(text));

test('the toss is found wherever it stands', () => {
  // Wraps a toss the way the live document carries it, with no scoreboard to fall back on.
  const told = (toss: object | string, more: object = {}) =>
    resolveMatchTossNote({ liveScore: { response: { match_info: { toss, ...more } } } }, null);
  // The id is a string while the winner is the number 25; both are compared as numbers.
  const teama = { team_id: '25', short_name: 'IND' };
  expect(told({ winner: 25, decision: 2 }, { teama })).toBe('IND won toss and elected to bowl');
  expect(told({ winner: 'Pakistan', decision: 'Bat' })).toBe('Pakistan won toss');
  expect(told({ winner: 99 }, { teama })).toBeNull();
  // A note that doesn't speak of a toss is passed over for the status line.
  expect(resolveMatchTossNote({ tossNote: 'Match starts at 7 pm' }, { statusLine: 'IND opted to bat' })).toBe(
    'IND won toss and elected to bat',
  );
});
