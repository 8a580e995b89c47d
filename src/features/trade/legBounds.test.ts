/*
 * Checks how near the legs of a buy may come, by building a small desk of offers and asking
 * `legBoundsOf` for both prices. The last trade is 4 throughout, so each bound shows whether the
 * offers or that trade decided it.
 */
import { RETAIL_TICK } from '@/market/money';
import type { DisplayMarket, RetailBook } from '@/market/types';

import { legBoundsOf } from './legBounds';

/** Shares on offer, by their price. */
type Offers = Record<string, number>;

function deskOf(last: number, offers: Offers) {
  const asks = Object.entries(offers).map(([price, qty]) => ({ price, qty }));
  const book = { display: { yes: { asks, bids: [] }, no: { asks: [], bids: [] } }, tick: RETAIL_TICK };
  const market = { yesPrice: last, noPrice: 10 - last } as DisplayMarket;
  return { market, book: book as unknown as RetailBook, context: null, isMock: false };
}

const AT_MARKET = 0;

// In the third row 10 shares take 5 at 4.20 and 5 at 4.30. The dearest price paid is 4.30, the
// offer at 4.50 is not reached, and Stop Loss is bound by the last trade.
test.each<[string, Offers, number, number, [number, number]]>([
  ['a dear offer', { '4.30': 100 }, 23, AT_MARKET, [4.3, 4]],
  ['a cheap offer', { '3.80': 100 }, 26, AT_MARKET, [4, 3.8]],
  ['several offers', { '4.50': 9, '4.20': 5, '4.30': 9 }, 10, AT_MARKET, [4.3, 4]],
  ['nothing sized yet', { '4.20': 5, '4.30': 9 }, 0, AT_MARKET, [4.2, 4]],
  ['enough within the limit', { '3.80': 10, '4.10': 9 }, 10, 4.5, [4, 3.8]],
  ['more shares than the limit finds', { '3.80': 9, '4.60': 9 }, 10, 4.5, [4.5, 3.8]],
  ['a limit that waits', { '4.30': 9 }, 10, 3.5, [4, 3.5]],
])(
  'legs stay clear of what is paid and of the last price, ₹4: %s',
  (_case, offers, qty, limitPrice, bounds) => {
    const orderKind = limitPrice === AT_MARKET ? 'market' : 'limit';
    const draft = { side: 'yes', intent: 'buy', orderKind, qty, limitPrice } as const;
    const { book_profit, stop_loss } = legBoundsOf(deskOf(4, offers), draft);
    expect([book_profit, stop_loss]).toEqual(bounds);
  },
);
