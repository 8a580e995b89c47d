/*
 * Feeds the readers malformed and borderline values and compares what they give, with no setup, as
 * they are plain functions.
 */
import {
  pick,
  readAmount,
  readAmountOrNull,
  readFlag,
  readList,
  readOneOf,
  readText,
  readTexts,
  readTimeMs,
} from './read';

// The readers run while this table is built, before a case starts, so one that throws would fail
// the whole file and not just its own row.
test.each<[string, unknown, unknown]>([
  ['an amount as text', readAmount(' 150.5 '), 150.5],
  ['an empty amount', readAmount(''), 0],
  ['a word for an amount', readAmountOrNull('abc'), null],
  ['an endless amount', readAmountOrNull(Infinity), null],
  ['a truth value for an amount', readAmountOrNull(true), null],
  ['zero is an amount', readAmountOrNull('0'), 0],
  ['a numeric id', readText(101), '101'],
  ['a record for a text', readText({ a: 1 }), ''],
  ['a flag not sent', readFlag(undefined, true), true],
  ['a flag sent as text', readFlag('false', true), false],
  ['a choice that is none', readOneOf('x', ['a', 'b'], 'a'), 'a'],
  ['a date', readTimeMs('2026-01-02T03:04:05Z'), Date.UTC(2026, 0, 2, 3, 4, 5)],
  ['no date', readTimeMs('soon'), null],
  ['null under the newer name', pick({ marketNo: null, market_no: '7' }, 'marketNo', 'market_no'), '7'],
  ['texts', readTexts(['a', ' ', null, 'b ']), ['a', 'b']],
])('%s', (_case, read, expected) => {
  expect(read).toEqual(expected);
});

test('rows that are none, or that their reader refuses, are left out', () => {
  const rows = [{ id: '1' }, null, 'text', { id: '' }, { id: '2' }];
  // The null and the bare text are dropped before the callback sees them; the blank id reads as an
  // empty text, which `|| null` turns into a refusal.
  expect(readList(rows, (row) => readText(row.id) || null)).toEqual(['1', '2']);
  expect(readList({ id: '1' }, (row) => row)).toEqual([]);
});
