/*
 * Checks which wallet movements the fantasy list shows, how the steps of a withdrawal collapse
 * into one row, and how dates and amounts are written. Rows come from two builders, and the
 * results are compared by id and in order.
 */
import type { ActivityTransaction } from '@/features/wallet/activity/activityTransactions';

import {
  filterFantasyTransactions,
  formatFantasyTxnAmount,
  formatFantasyTxnDate,
  type FantasyTxnFilter,
} from './fantasyTransactions';

/**
 * Makes a distinct id for rows that aren't given one.
 */
let count = 0;
const move = (given: Partial<ActivityTransaction>): ActivityTransaction => ({
  id: `t-${++count}`,
  kind: 'fantasy',
  label: '',
  amount: 0,
  at: '',
  pnlImpact: false,
  meta: null,
  createdAt: '',
  ...given,
});
/**
 * Puts the step and the request into the id, so that an expected row shows which of the two
 * survived.
 */
const step = (txType: string, requestId?: string) =>
  move({ id: `${txType} ${requestId}`, kind: 'withdraw', txType, meta: { requestId } });

// The ends stand before their holds here, and a release without its hold gives no row. Holds with
// an empty or absent request can't be matched to an end, so each stays pending.
test('a withdrawal has one line, and none when its money came back', () => {
  const rows = [
    step('WITHDRAW', 'paid'),
    step('WITHDRAW_HOLD', 'paid'),
    step('WITHDRAW_RELEASE', 'returned'),
    step('WITHDRAW_HOLD', 'returned'),
    step('WITHDRAW_RELEASE', 'older'),
    step('WITHDRAW_HOLD', 'open'),
    step('WITHDRAW_HOLD', ''),
    step('WITHDRAW_HOLD'),
  ];
  expect(filterFantasyTransactions(rows, 'all').map((row) => [row.id, row.pendingWithdrawal])).toEqual([
    ['WITHDRAW paid', undefined],
    ['WITHDRAW_HOLD open', true],
    ['WITHDRAW_HOLD ', true],
    ['WITHDRAW_HOLD undefined', true],
  ]);
});

test.each<[FantasyTxnFilter, string[]]>([
  ['all', ['fee', 'refund', 'prize', 'paid in', 'paid out']],
  ['entries', ['fee']],
  ['winnings', ['refund', 'prize']],
  ['deposit', ['paid in', 'paid out']],
])('the filter %s', (filter, ids) => {
  // The share purchase is in no expected list, not even under 'all'. A refund counts as winnings
  // because its amount is positive.
  const rows = [
    move({ id: 'fee', amount: -49 }),
    move({ id: 'refund', amount: 49 }),
    move({ id: 'prize', amount: 200 }),
    move({ id: 'paid in', kind: 'deposit', amount: 500 }),
    move({ id: 'paid out', kind: 'withdraw', amount: -100 }),
    move({ id: 'shares', kind: 'trade_buy', amount: -5 }),
  ];
  expect(filterFantasyTransactions(rows, filter).map(({ id }) => id)).toEqual(ids);
});

// The dates are built from local parts and written in local time, so the texts hold in any time
// zone. Midnight and half past noon both need hour 12.
test.each([
  [new Date(2026, 2, 5, 14, 7), '5 March, 2026, 02:07 PM'],
  [new Date(2026, 11, 31, 0, 0), '31 December, 2026, 12:00 AM'],
  [new Date(2026, 0, 1, 12, 30), '1 January, 2026, 12:30 PM'],
])('%s', (date, text) => expect(formatFantasyTxnDate(date.toISOString())).toBe(text));

test.each([
  [1234.5, '+ ₹1,234.50', 'credit'],
  [-49, '- ₹49.00', 'debit'],
  [0, '₹0.00', 'zero'],
  [Number.NaN, '—', 'zero'],
])('%d', (amount, text, tone) => expect(formatFantasyTxnAmount(amount)).toEqual({ text, tone }));
