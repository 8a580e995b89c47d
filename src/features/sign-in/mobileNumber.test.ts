/*
 * Checks how typed, pasted and filled-in numbers are cut to ten digits, judged and shown.
 */
import {
  formatPhoneDisplay,
  hasInvalidMobileStart,
  isValidIndianMobile,
  readMobileDigits,
} from './mobileNumber';

// "+91 98765-43210" has 12 digits and loses its 91; "91987 65432" has only 10 and keeps it.
test.each([
  ['typed', '98765 4321', '987654321', false],
  ['complete', '98765 43210', '9876543210', true],
  ['one digit too many', '98765 432109', '9876543210', true],
  ['with its country code', '+91 98765-43210', '9876543210', true],
  ['from a Hindi keyboard', '९८७६५ ४३२१०', '9876543210', true],
  ['that begins like the country code', '91987 65432', '9198765432', true],
  ['with a leading zero', '098765 43210', '0987654321', false],
])('a number %s', (_case, text, digits, valid) => {
  expect(readMobileDigits(text)).toBe(digits);
  expect(isValidIndianMobile(digits)).toBe(valid);
});

// The space comes with the sixth digit, not after the fifth, and an empty field isn't wrong yet.
test.each([
  ['', '', false],
  ['9', '9', false],
  ['5', '5', true],
  ['98765', '98765', false],
  ['987654', '98765 4', false],
])('"%s" is shown as "%s"', (digits, shown, invalid) => {
  expect(formatPhoneDisplay(digits)).toBe(shown);
  expect(hasInvalidMobileStart(digits)).toBe(invalid);
});
