/*
 * Checks which rows of a mixed history are taken for YES, on small lists made by hand. Their order
 * is chosen so that neither place in the list nor order of arrival gives the right answer by
 * chance.
 */
import type { PriceHistoryPoint } from '@/market/types';

import { selectYesOutcomeRows } from './priceHistory';

const row = (outcomeId: string | undefined, tsUnix: number, chance: number): PriceHistoryPoint => ({
  id: `${outcomeId}-${tsUnix}`,
  marketNo: 'M1',
  outcomeId,
  tsUnix,
  timeLabel: null,
  chance,
  ctxInt1: null,
  ctxInt2: null,
  createdAt: null,
});

/**
 * Newest first: the latest chance is 0.3, while the older 0.7 would match 70 exactly and win
 * wrongly.
 */
const one = [row('1', 20, 0.3), row('1', 10, 0.7)];
const two = [row('2', 10, 0.3), row('2', 20, 0.68)];
const loose = row(undefined, 15, 0.5);
/**
 * Outcome 2 comes first, so "first by number" differs from first met.
 */
const mixed = [two[0], one[0], loose, one[1], two[1]].filter((found) => found !== undefined);

// Rows without an outcome move to the end. A null expectation means the rows as given: 'no' and
// 'yes' make no number to compare.
test.each([
  ['the outcome whose latest chance is nearest', mixed, 70, [...two, loose]],
  ['without a chance the first by number', mixed, null, [...one, loose]],
  ['of one outcome everything', [...one, loose], 70, [...one, loose]],
  ['of outcomes that cannot be told apart everything', [row('no', 1, 0.4), row('yes', 1, 0.6)], null, null],
])('%s', (_case, rows, chance, expected) => {
  expect(selectYesOutcomeRows(rows, chance)).toEqual(expected ?? rows);
});
