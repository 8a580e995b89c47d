/*
 * Checks the price derived from the bids on the other side, and the multiple shown for it.
 */
import { emptyRetailBook } from '@/market/retailBook';

import { houseAskForSide, payoutMultipleLabel } from './houseAsk';

test("a side costs what the house's large bid on the other side leaves", () => {
  const noLevels = [
    { price: '5.70', qty: 100 },
    { price: '5.50', qty: 100 },
    { price: '6.00', qty: 300, source: 'complement' },
    { price: '9.00', qty: 2 },
  ];
  // 5.70 and 5.50 tie at 100 shares, and the lower bid wins: 10 − 5.50 = 4.50. The 300 are no
  // native level, and 9.00 has only 2 shares.
  expect(houseAskForSide({ ...emptyRetailBook(), noLevels }, 'yes')).toEqual({ price: 4.5, qty: 100 });
  expect(houseAskForSide({ ...emptyRetailBook(), noLevels }, 'no')).toBeNull();
});

// 10 / 4.3 is 2.325…, cut to 2.32.
test.each([
  [4.3, '2.32x'],
  [5, '2.00x'],
  [0.1, '100.00x'],
  [9.99, '1.00x'],
  [0, null],
  [null, null],
])('at ₹%s a rupee brings %s', (price, multiple) => {
  expect(payoutMultipleLabel(price)).toBe(multiple);
});
