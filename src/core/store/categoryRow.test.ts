/*
 * Checks how the category row is split into visible, hidden and movable ids, and how one id is
 * moved within a list. Single letters joined into a string stand for whole rows.
 */
import { arrangeCategoryRow, moveCategoryId } from './categoryRow';

const items = ['A', 'B', 'C', 'D', 'E'].map((id) => ({ id }));
/**
 * A is pinned to the start and E to the end, so only B, C and D can ever be movable.
 */
const pin = ({ id }: { id: string }) => (id === 'A' ? 'start' : id === 'E' ? 'end' : null);
const idsOf = (row: { id: string }[]) => row.map(({ id }) => id).join('');

test.each([
  ['as the server has it', { order: [], hidden: [] }, 'ABCDE', '', 'BCD'],
  ['the user’s order, new categories behind it', { order: ['D'], hidden: [] }, 'ADBCE', '', 'DBC'],
  ['pinned ones stay, also when hidden', { order: ['D', 'B'], hidden: ['C', 'A'] }, 'ADBE', 'C', 'DB'],
])('%s', (_case, arrangement, visible, hidden, movable) => {
  const row = arrangeCategoryRow(items, arrangement, pin);
  expect([idsOf(row.visible), idsOf(row.hidden), row.movableIds.join('')]).toEqual([
    visible,
    hidden,
    movable,
  ]);
});

// From 0 to 2, 'a' is taken out first and then put at index 2 of the remaining 'bc', which gives
// 'bca'. An index outside the list leaves the order as it was.
test.each([
  [0, 2, 'bca'],
  [2, 0, 'cab'],
  [1, 5, 'abc'],
  [-1, 1, 'abc'],
])('moving %i to %i', (from, to, expected) => {
  expect(moveCategoryId(['a', 'b', 'c'], from, to).join('')).toBe(expected);
});
