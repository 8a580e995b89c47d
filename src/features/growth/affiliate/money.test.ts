/*
 * Pins down how the affiliate helpers read typed rupees and write amounts, shares, days and names.
 */
import {
  formatAffiliateBps,
  formatAffiliateMinor,
  formatEarningDay,
  referredUserName,
  rupeeInputToMinor,
} from './money';

test('typed rupees become paise, and anything else nothing', () => {
  // The sign and the comma are ignored and "12." is 12 rupees, but three decimals make "1.234" no
  // amount.
  expect(['500', '12.5', '₹1,000.05', '12.', '', '0', '0.00', '1.234'].map(rupeeInputToMinor)).toEqual([
    50000,
    1250,
    100005,
    1200,
    null,
    null,
    null,
    null,
  ]);
});

test('amounts and shares are written short', () => {
  expect([150000, 150050, 5, 0].map(formatAffiliateMinor)).toEqual(['₹1,500', '₹1,500.5', '₹0.05', '₹0']);
  expect([2500, 1250, 5].map(formatAffiliateBps)).toEqual(['25%', '12.5%', '0.05%']);
});

test('a day that is none stays as it came', () => {
  expect(['2025-03-07', '2025-00-10', 'soon'].map(formatEarningDay)).toEqual([
    '7 Mar 2025',
    '2025-00-10',
    'soon',
  ]);
});

test('whoever has no name is shown by number', () => {
  // A blank name counts as none; twelve characters exceed nine, so the first three and last five
  // remain.
  expect(referredUserName({ username: ' ', userNo: 'USR000012345' })).toBe('USR…12345');
});
