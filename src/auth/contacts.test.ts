/*
 * Pins down how typed contact details are read: phone numbers to E.164 with India's code, e-mail
 * addresses by their form, and both masked for display. An empty string stands for a number that
 * was refused or a label that cannot be made.
 */
import { normalizePhoneToE164, phoneE164ToDigits } from '@/core/store/phone';

import { isValidEmail } from './email';
import { maskedAccountLabel } from './pinDevice';

test.each([
  ['98765 43210', '+919876543210'],
  ['+91 98765 43210', '+919876543210'],
  ['919876543210', '+919876543210'],
  ['9198765432', '+919198765432'], // ten digits that happen to begin like the country code
  ['09876543210', ''],
  ['98765', ''],
  ['', ''],
])('the number typed as "%s" is "%s"', (typed, phoneE164) => {
  expect(normalizePhoneToE164(typed)).toBe(phoneE164);
  // Digits made from an accepted number must lead back to the same number; refused ones have none
  // to try.
  if (phoneE164) expect(normalizePhoneToE164(phoneE164ToDigits(phoneE164))).toBe(phoneE164);
});

// The long address has 250 + 8 = 258 characters, above the limit of 255.
test.each([
  [' Ravi@Mail.co.in ', true],
  ['ravi@mail', false],
  ['ravi@mail.i', false],
  ['ra vi@mail.in', false],
  ['ravi@@mail.in', false],
  [`${'r'.repeat(250)}@mail.in`, false],
])('"%s" may be an address: %s', (typed, expected) => {
  expect(isValidEmail(typed)).toBe(expected);
});

test.each([
  ['+919876543210', null, '+91 ••••••3210'],
  ['9876543', null, '+91 •••6543'],
  ['9876', ' ravi@mail.in ', 'r•••@mail.in'],
  [null, '@mail.in', ''],
])('%s and %s are masked as "%s"', (phone, email, label) => {
  expect(maskedAccountLabel(phone, email)).toBe(label);
});
