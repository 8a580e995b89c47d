/*
 * Checks which price a share is bought or sold at when book, served price and mark disagree.
 * Markets go through the mapper from server texts, so its reading of prices is tested along with
 * the choice. Books start empty and get only the levels that a case needs.
 */
import { mapActiveMarketRow } from './mappers';
import { emptyBookDisplay, emptyRetailBook } from './retailBook';
import {
  buySharePriceForSide,
  markAndBuyDiverge,
  sellSharePriceForSide,
  sharePriceFromApi,
} from './sharePrices';
import type { RetailBook } from './types';

// Blank text must be caught before Number turns it into 0, which would come out as a real price of
// 0.01.
test.each([
  [undefined, undefined],
  ['   ', undefined],
  ['abc', undefined],
  ['0', 0.01],
  ['9.999', 9.99],
  [12, 9.99],
  ['4.567', 4.57],
  [' 6.2 ', 6.2],
])('the served price %p is %p on the tick', (price, onTick) => {
  expect(sharePriceFromApi(price)).toBe(onTick);
});

const market = (yesRealtimePrice: string, buyYesPrice?: string) =>
  mapActiveMarketRow({ yesRealtimePrice, buyYesPrice });

function bookToBuyAt(price: string | number, qty: number): RetailBook {
  const book = emptyRetailBook();
  // Only the YES level is replaced; the rest stays as in the empty book.
  return { ...book, bestExecutable: { ...book.bestExecutable, buyYes: { price, qty } } };
}

test.each([
  ['the book', market('6.5', '6.6'), bookToBuyAt('6.40', 25), 6.4],
  ['the served price when the book has no shares', market('6.5', '6.6'), bookToBuyAt('6.40', 0), 6.6],
  ['the served price when the book has no price', market('6.5', '6.6'), bookToBuyAt(' ', 25), 6.6],
  ['the mark', market('6.5'), null, 6.5],
  ['the lowest price for a mark of 0', market('0'), null, 0.01],
  ['the highest price for a mark of 10', market('10'), undefined, 9.99],
])('buying: %s', (_case, shown, book, price) => {
  expect(buySharePriceForSide(shown, 'yes', book)).toBe(price);
});

test('selling: the top bid, else the best bid with shares, else the mark as it is', () => {
  const display = emptyBookDisplay();
  // The highest bid has no shares and must not win.
  const bids = [
    { price: '6.1', qty: 5 },
    { price: '6.15', qty: 0 },
    { price: '6.0', qty: 3 },
  ];
  const withTop = (qty: number): RetailBook => {
    const summary = { ...display.yes.summary, topBid: { price: '6.2', qty } };
    return { ...emptyRetailBook(), display: { ...display, yes: { ...display.yes, summary, bids } } };
  };
  expect(sellSharePriceForSide(market('10'), 'yes', withTop(1))).toBe(6.2);
  // A top bid without shares is passed over, and of 6.1 and 6.0 the higher counts.
  expect(sellSharePriceForSide(market('10'), 'yes', withTop(0))).toBe(6.1);
  // Unlike a buy price, the mark isn't pulled down to 9.99 here.
  expect(sellSharePriceForSide(market('10'), 'yes', emptyRetailBook())).toBe(10);
  // The bids stand on the YES side alone, so NO falls back to its mark, 10 - 10 = 0.
  expect(sellSharePriceForSide(market('10'), 'no', withTop(1))).toBe(0);
});

test('a buy price far from the mark', () => {
  expect([markAndBuyDiverge(5, 5.04), markAndBuyDiverge(5, 5.06)]).toEqual([false, true]);
});
