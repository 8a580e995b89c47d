/*
 * Checks the short names on market chips: a lone title gives its last value or else itself, while
 * titles in a group give the parts in which they differ.
 */
import { deriveChipLabelFromTitle, groupChipLabels } from './chipLabel';

// Ordinals such as "15th" are no values, and a comma inside 80,000 belongs to the number.
test.each([
  ['Over 150 runs?', '150'],
  ['India to score 160+ in the 1st innings?', '160'],
  ['Runs in the 15th over', 'Runs in the 15th over'],
  ['Total 5.5 goals', '5.5'],
  ['Sensex above 80,000?', '80,000'],
  ['At 6:30 pm, will Bitcoin be priced at 96500 or above?', '96500'],
  ['Who will win in 2028, 2029?', '2029'],
  ['Will Brazil win?', 'Will Brazil win?'],
])('%s: %s', (title, label) => {
  expect(deriveChipLabelFromTitle(title)).toBe(label);
});

test('markets of a group are called by all in which their titles differ', () => {
  const chips = (...titles: string[]) => groupChipLabels(titles.map((title) => ({ title })));
  const after = (runs: number, overs: number) => `Will GT 7 have ${runs} or more after ${overs} overs?`;
  expect(chips(after(50, 6), after(80, 10))).toEqual(['50 · 6', '80 · 10']);
  expect(chips(after(123, 15), after(141, 15))).toEqual(['123', '141']);
  // The overs come back for all three, though two of them share 15, because they differ somewhere
  // in the group.
  expect(chips(after(50, 6), after(123, 15), after(141, 15))).toEqual(['50 · 6', '123 · 15', '141 · 15']);
  const scores = (player: string, runs: number) => `Will ${player} score ${runs} or more?`;
  expect(chips(scores('Rohan Iyer', 50), scores('Dev Negi', 50))).toEqual(['Rohan Iyer', 'Dev Negi']);
  expect(chips(scores('Iyer', 30), scores('Iyer', 50), scores('Negi', 30))).toEqual([
    'Iyer score 30',
    'Iyer score 50',
    'Negi score 30',
  ]);
  // A label of the market's own goes before anything derived.
  expect(groupChipLabels([{ title: 'Will India win?', chipLabel: 'IND' }])).toEqual(['IND']);
});
