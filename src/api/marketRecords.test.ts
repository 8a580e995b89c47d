/*
 * Checks what the readers make of incomplete input: a book is filled up from the empty one, and an
 * amount either passes unchanged or becomes null.
 */
import { coerceRetailBook, readServerAmount } from './marketRecords';

test('a book is whole: a side that was not sent offers no shares, and a level without a price is left out', () => {
  const level = { price: '4.50', qty: 10 };
  const book = coerceRetailBook({
    yesLevels: [level, { qty: 3 }],
    bestExecutable: { buyNo: { price: 5.5, qty: 10 } },
    display: { yes: { bids: [level] } },
  });
  // `buyYes` was not sent, so its price '5.00' comes from `emptyRetailBook`, while its quantity
  // reads as 0.
  expect(book).toMatchObject({
    yesLevels: [level],
    noLevels: [],
    indicative: null,
    bestExecutable: { buyYes: { price: '5.00', qty: 0 }, buyNo: { price: 5.5, qty: 10 } },
    display: { yes: { bids: [level], summary: { topBid: null } }, no: { outcomeKey: 'no', asks: [] } },
  });
  expect(coerceRetailBook({ ok: false })).toBeNull();
});

test('an amount keeps the form in which it came', () => {
  expect(['0.10', 5, ' ', null, Infinity, true].map(readServerAmount)).toEqual([
    '0.10',
    5,
    null,
    null,
    null,
    null,
  ]);
});
