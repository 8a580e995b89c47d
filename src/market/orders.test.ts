/*
 * Pins how an order from the server turns into what a screen shows: a status word, the rupees
 * invested and returned, a side with its name, a card, and rows cut down to the shares that can
 * still be sold. Orders are built from one sample and override only the fields that matter, so a
 * change to the sample's id 'o-1' or its 10 shares moves expectations in many cases. The last
 * group takes the shares of resting sells out of filled lots, and ends with a random check on the
 * total.
 */
import fc from 'fast-check';

import { anOrder } from '../../sandbox/samples/trading';
import {
  exactOrderInvested,
  expandOrdersForDisplay,
  mapOrderToPosition,
  outcomeLabel,
  outcomeSide,
  ownOrderId,
  portfolioOrderReturn,
  resolveOrderStatusKind,
  withoutListedShares,
} from './orders';
import type { OrderRow } from './types';

// Counts come as text or as numbers, and 'x' reads as 0, so that cancelled order has no fill. For
// a filled order null and 0 differ: null stays 'matched', only 0 means 'sold'. A missing status
// equals none of the constants and falls through to the last line of the function.
test.each([
  ['resting, nothing filled', { status: 1 }, 'unmatched'],
  ['resting, some filled', { status: 2, matchedShares: '3' }, 'partial'],
  ['filled, shares not told', { status: 3, availableShares: null }, 'matched'],
  ['filled, all sold on', { status: 3, availableShares: 0 }, 'sold'],
  ['closed by the market after a fill', { status: 5, matchedShares: 2 }, 'partialCancelled'],
  ['cancelled, an unreadable count', { status: 4, matchedShares: 'x' }, 'cancelled'],
  ['no status at all', { status: undefined }, 'unmatched'],
])('%s', (_case, fields, kind) => {
  expect(resolveOrderStatusKind(anOrder(fields))).toBe(kind);
});

// A paid amount above 0 wins, even where 9 × 4 would give 36. Once it is 0 or unreadable, price
// times shares counts: 2.125 × 4 is 8.5, where the rounded price would give 8.4.
test.each([
  ['the amount paid', { matchedAmount: '25.00', avgMatchPrice: 9, matchedShares: 4 }, 25],
  ['price times shares', { matchedAmount: 0, avgMatchPrice: 2.5, matchedShares: 4 }, 10],
  [
    'the exact price first',
    { matchedAmount: 'x', exactAvgMatchPrice: '2.125', avgMatchPrice: 2.1, matchedShares: '4' },
    8.5,
  ],
  ['nothing filled', {}, 0],
])('invested: %s', (_case, fields, rupees) => {
  expect(exactOrderInvested(anOrder(fields))).toBe(rupees);
});

test('the return is the first one told', () => {
  // An empty text counts as not sent, so the search moves on to -3.2. The unreadable 'x' counts as
  // a known 0 and ends the search before the 4 is reached.
  const returns = [{ settlementPnl: '', unrealizedPnl: '-3.2' }, { settlementPnl: 'x', realizedPnl: 4 }, {}];
  expect(returns.map((fields) => portfolioOrderReturn(anOrder(fields)))).toEqual([-3.2, 0, null]);
});

/**
 * Blanks the sample's own names, so that each case decides alone. The id '7' stands for neither
 * side, which leaves 'draw' without one.
 */
const unnamed = { outcomeId: '7', outcomeKey: null, outcomeLabel: null, yesOutcomeLabel: null };
// A label that only says 'Yes' gives way to the market's name, but comes back when that name is
// blank. 'India' says more than yes or no, so it beats 'Home'.
test.each([
  [{ outcomeKey: 'NO', noOutcomeLabel: null }, 'no', 'No'],
  [{ outcomeId: 2, noOutcomeLabel: 'Oman' }, 'no', 'Oman'],
  [{ outcomeId: 'm1:yes', outcomeLabel: 'Yes', yesOutcomeLabel: ' ' }, 'yes', 'Yes'],
  [{ outcomeKey: 'yes', outcomeLabel: 'India', yesOutcomeLabel: 'Home' }, 'yes', 'India'],
  [{ outcomeKey: 'draw' }, null, 'draw'],
])('%j is the side %p, named %p', (fields, side, label) => {
  const order = anOrder({ ...unnamed, ...fields });
  expect([outcomeSide(order), outcomeLabel(order)]).toEqual([side, label]);
});

test('an order as a card', () => {
  // 5 won on 20 paid makes the 25 percent. The blank `type` is passed over, and the game's name is
  // trimmed.
  const order = anOrder({
    status: 3,
    matchedAmount: 20,
    unrealizedPnl: '5',
    eventMetadata: { type: ' ', game: 'dice ' },
  });
  expect(mapOrderToPosition(order, 'India')).toMatchObject({
    id: 'o-1',
    title: 'Will Mumbai Indians win the match?',
    side: 'yes',
    pnl: 5,
    pnlPct: 25,
    casinoGame: 'dice',
    showReturns: true,
  });
});

describe('rows to show', () => {
  const partly = anOrder({ status: 2, matchedShares: 3, remainingShares: 7, matchedAmount: '12' });
  // An `availability` left undefined takes the function's default, which leaves out the shares
  // listed by resting sells.
  const rows = (orders: OrderRow[], mode: string, availability?: 'raw') =>
    expandOrdersForDisplay(orders, mode, { availability }).map((row) => [
      row.orderId,
      row.shares,
      row.status,
    ]);

  // The suffixes keep the two row ids apart in one list. A mode that returns a single part needs
  // none, so the plain id stays.
  test('a partly filled buy shows in two parts, each alone under its own id', () => {
    expect(rows([partly], 'all')).toEqual([
      ['o-1-matched', 3, 3],
      ['o-1-unmatched', 7, 1],
    ]);
    expect([rows([partly], 'matched'), rows([partly], 'unmatched')]).toEqual([
      [['o-1', 3, 3]],
      [['o-1', 7, 1]],
    ]);
    expect(['o-1-matched', 'o-1-unmatched', 'o-1'].map(ownOrderId)).toEqual(['o-1', 'o-1', 'o-1']);
  });

  // A cancelled order loses its resting part but keeps the '-matched' suffix on the filled one.
  // Sells never yield a filled part, since they leave nothing to hold.
  test.each([
    ['cancelled after a fill', { status: 4, matchedShares: 4 }, [['o-1-matched', 4, 3]]],
    ['cancelled with nothing filled', { status: 5 }, []],
    ['a cancelled sell', { status: 4, tradeType: 2, matchedShares: 4 }, []],
    ['a filled sell', { status: 3, tradeType: 2, matchedShares: 4 }, []],
    ['a filled buy, some sold', { status: 3, matchedShares: 10, availableShares: 6 }, [['o-1', 6, 3]]],
    ['resting', { status: 1 }, [['o-1', 10, 1]]],
  ])('%s', (_case, fields, expected) => {
    expect(rows([anOrder(fields)], 'all')).toEqual(expected);
  });

  test('shares in a resting sell are gone, unless raw ones are asked for', () => {
    const listed = anOrder({
      status: 3,
      matchedShares: 10,
      availableShares: 10,
      availableSharesAfterRestingSells: 0,
    });
    expect([rows([listed], 'matched'), rows([listed], 'matched', 'raw')]).toEqual([[], [['o-1', 10, 3]]]);
  });

  // One share of three is left, so a third of the 10 rupees stays, compared to 12 digits because
  // it must not be rounded to paise.
  test('the amount goes with the shares', () => {
    const sold = anOrder({ status: 3, matchedShares: 3, availableShares: 1, matchedAmount: '10' });
    expect(Number(expandOrdersForDisplay([sold], 'all')[0]?.matchedAmount)).toBeCloseTo(10 / 3, 12);
  });

  // Cost and profit are scaled from different counts. The 40 rupees belong to all 10 shares
  // bought, the profit only to those still held: with 8 held and 3 unlisted, 16 × 3 / 8 is 6,
  // while dividing by 10 would give 4.8.
  test.each([
    ['8 of 10 listed', { availableShares: 10, availableSharesAfterRestingSells: 2 }, '20.00', 2, 4],
    ['6 of 10 sold, none listed', { availableShares: 4, availableSharesAfterRestingSells: 4 }, '8.00', 4, 8],
    ['2 of 10 sold, 5 listed', { availableShares: 8, availableSharesAfterRestingSells: 3 }, '16.00', 3, 6],
  ])('bought at 4, now at 6: %s', (_case, held, unrealizedPnl, shares, gain) => {
    const buy = anOrder({ status: 3, matchedShares: 10, matchedAmount: '40.00', unrealizedPnl, ...held });
    const [row] = expandOrdersForDisplay([buy], 'all');
    expect([row?.shares, portfolioOrderReturn(row!), exactOrderInvested(row!)]).toEqual([
      shares,
      gain,
      shares * 4,
    ]);
  });
});

describe('shares listed for sale', () => {
  const lot = (orderId: string, createdAt: string | null, fields: Partial<OrderRow> = {}) =>
    anOrder({ orderId, createdAt, status: 3, matchedShares: 10, matchedAmount: '25.00', ...fields });
  // Sets no status, so the sample's own has to be a resting one; otherwise `isResting` would drop
  // the sell and no shares would be taken.
  const sell = (remainingShares: number, targetLotTradeId?: string) =>
    anOrder({ orderId: 's1', tradeType: 2, remainingShares, targetLotTradeId });
  // Carries the suffix of a displayed part, so a sell that names 'ord:young' has to find it by the
  // start of its id.
  const young = lot('young-matched', '2026-03-05T12:00:00Z');
  const old = lot('old', '2026-03-01T12:00:00Z');
  // The younger lot goes in first, so taking by age differs from taking by row order, and the
  // result must still keep the row order.
  const left = (sells: OrderRow[]) =>
    withoutListedShares([young, old], sells).map((row) => [row.orderId, row.shares]);

  // A sell of 12 empties the old lot of 10, which then disappears, and takes 2 from the young one.
  // A target without the 'ord:' start matches no lot and does not fall back to age.
  test.each([
    [
      'out of the lot it names',
      [sell(5, ' ord:young ')],
      [
        ['young-matched', 5],
        ['old', 10],
      ],
    ],
    ['out of the oldest lot first', [sell(12)], [['young-matched', 8]]],
    [
      'out of none it cannot name',
      [sell(5, 'trade:young')],
      [
        ['young-matched', 10],
        ['old', 10],
      ],
    ],
    [
      'out of no other outcome',
      [{ ...sell(5), outcomeId: '8' }],
      [
        ['young-matched', 10],
        ['old', 10],
      ],
    ],
  ])('a resting sell takes them %s', (_case, sells, expected) => {
    expect(left(sells)).toEqual(expected);
  });

  // 6 of 10 shares are left: 25 × 6 / 10 is 15 and 20 × 6 / 10 is 12. All three share counts move
  // together, so later scaling starts from the right base.
  test('the rest of a lot keeps its share of the price and of the profit', () => {
    expect(withoutListedShares([{ ...old, unrealizedPnl: '20.00' }], [sell(4)])).toEqual([
      {
        ...old,
        shares: 6,
        matchedShares: 6,
        availableShares: 6,
        matchedAmount: '15',
        unrealizedPnl: '12',
      },
    ]);
  });

  test('no share is lost or sold twice', () => {
    const count = fc.integer({ min: 1, max: 20 });
    fc.assert(
      fc.property(fc.array(count), fc.array(count), (held, sold) => {
        // Without dates the lots are equally old, and the sum must hold whichever is used first.
        const lots = held.map((shares, at) => lot(`o${at}`, null, { shares }));
        const rows = withoutListedShares(
          lots,
          sold.map((shares) => sell(shares)),
        );
        const total = (shares: number[]) => shares.reduce((sum, next) => sum + next, 0);
        // Selling more than is held stops at 0: lots of 3 and 5 against sells of 4 and 6 leave
        // nothing, not -2.
        expect(total(rows.map((row) => row.shares))).toBe(Math.max(0, total(held) - total(sold)));
      }),
    );
  });
});
