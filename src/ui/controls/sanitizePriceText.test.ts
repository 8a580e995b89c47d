/*
 * Filters typed prices with a limit of 9.99 and '9' as previous text: '12' falls back to '9'.
 */
import { sanitizePriceText } from './sanitizePriceText';

test.each([
  ['5.678', '5.67'],
  ['5.6.7', '5.67'],
  ['007', '7'],
  ['₹4,5', '9'],
  ['12', '9'],
  ['६.२५', '6.25'],
  ['10', '9'],
  ['9.99', '9.99'],
  ['.', '.'],
  ['', ''],
])('a price field keeps of "%s" the text "%s"', (typed, kept) => {
  expect(sanitizePriceText(typed, 9.99, '9')).toBe(kept);
});
