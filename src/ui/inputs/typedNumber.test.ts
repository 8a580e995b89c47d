import { wholeNumberText, withPlainDigits } from './typedNumber';

/** One key after the other, as the field gives them back. */
const type = (text: string) => text.split('').reduce((shown, key) => wholeNumberText(shown + key), '');

test.each([
  ['3.99', '3.'],
  ['1.5', '1.'],
  ['.5', '0.'],
  ['007', '7'],
  ['₹ 1,000', '1000'],
  ['1,00,000.00', '100000.'],
  ['५००', '500'],
  ['૧૨૦', '120'],
  ['abc', ''],
])('a field for whole numbers keeps of "%s" the text "%s", typed or pasted', (typed, kept) => {
  expect(wholeNumberText(typed)).toBe(kept);
  expect(type(typed)).toBe(kept);
});

test('every digit of both scripts has its number', () => {
  expect(withPlainDigits('०१२३४५६७८९ ૦૧૨૩૪૫૬૭૮૯')).toBe('0123456789 0123456789');
});
