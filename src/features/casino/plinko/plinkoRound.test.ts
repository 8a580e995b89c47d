/*
 * Checks where paths end on both boards, and which settled rounds the parser keeps.
 */
import { type Bounce, cupForPath, parsePlinkoMetadata } from './plinkoRound';

/**
 * The right bounces all come first, which is enough here: the bucket depends on their number, not
 * on their order.
 */
const path = (rights: number, rows: number): Bounce[] =>
  Array.from({ length: rows }, (_, i) => (i < rights ? 'R' : 'L'));

test('sixteen rows end in nine buckets, as eight do', () => {
  expect([3, 4, 5, 7, 8, 12, 13].map((rights) => cupForPath(path(rights, 16), 16))).toEqual([
    0, 0, 1, 3, 4, 8, 8,
  ]);
  expect([0, 5, 8].map((rights) => cupForPath(path(rights, 8), 8))).toEqual([0, 5, 8]);
});

const result = {
  roundNo: '7',
  opensAt: '2026-03-01T12:00:00Z',
  closesAt: '2026-03-01T12:00:50Z',
  seedHash: 'hash',
  serverSeed: 'seed',
  path: path(5, 8),
  bucket: 5,
};

test.each([
  ['a path that ends in its bucket', {}, 1],
  ['a bucket written as text', { bucket: '5' }, 1],
  ['another bucket than the path leads to', { bucket: 4 }, 0],
  ['a path of the wrong length', { rowCount: 16 }, 0],
  ['a bounce that is none', { path: [...path(5, 7), 'l'] }, 0],
  ['a board that nobody draws', { rowCount: 12 }, 0],
])('%s', (_what, more, accepted) => {
  // Without a `rowCount` the row is read as one of eight rows. A refused row must leave an empty
  // list in a document that still parses; a null document would fail the cases that expect 0 as
  // well.
  const recent = [{ ...result, ...more }];
  expect(parsePlinkoMetadata({ game: 'plinko', recent })?.recent).toHaveLength(accepted);
});
