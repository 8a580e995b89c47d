/*
 * Pins down how typed amounts are cleaned, formatted for the payment servers and charged a fee,
 * using tables of inputs and exact results.
 */
import { formatPayAmount, sanitizePayAmount, withdrawalFee } from './payAmount';

test.each([
  ['₹ 2,000.5 ', '2000.50'],
  ['007', '7.00'],
  ['12.', '12.00'],
  ['0', '0.00'],
  ['1.234', null],
  ['.5', null],
  ['-5', null],
  ['1e3', null],
  ['', null],
])('%s goes to the payment servers as %s', (typed, amount) => {
  expect(formatPayAmount(typed)).toBe(amount);
});

test.each([
  ['500.00', '500.', '500.00'],
  ['५००', '500', '500'],
  ['₹ 10,00,000', '1000000', '1000000'],
  ['00.123', '0.', '0.12'],
  ['1.2.3', '1.', '1.23'],
])('%s stays as %s to pay in, as %s to withdraw', (typed, deposit, withdrawal) => {
  expect(sanitizePayAmount(typed)).toBe(deposit);
  expect(sanitizePayAmount(typed, 'payout')).toBe(withdrawal);
});

test('the fee is rounded to the paisa, and the rest arrives', () => {
  // 999 rupees are 99900 paise, and 2.5 % of them is 2497.5, which rounds up to 2498; the net is
  // the remaining 97402 paise, so both parts add up to 999.
  expect(withdrawalFee(999, 2.5)).toEqual({ fee: 24.98, net: 974.02 });
  expect(withdrawalFee(999, 0)).toBeNull();
});
