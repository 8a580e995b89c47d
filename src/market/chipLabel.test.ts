import { deriveChipLabelFromTitle } from './chipLabel';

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
