/*
 * Checks where a dragged tab lands, how far it then lies from its old place, and which ids are
 * reported.
 */
import { dragTargetIndex, landingOffset, reorderedIds } from './categoryDrag';

const row = { widths: [60, 80, 70], gap: 4, lo: 0, hi: 2 };

// From tab 0 the first neighbour gives way at 80/2 + 4/2 = 42, the second at 84 + 70/2 + 2 = 121.
test.each([
  [0, 41, 0],
  [0, 42, 1],
  [0, 120, 1],
  [0, 121, 2],
  [0, 900, 2],
  [2, -41, 2],
  [2, -42, 1],
  [2, -900, 0],
  [1, 0, 1],
])('tab %i dragged by %i lands at %i', (from, dx, to) => {
  expect(dragTargetIndex(from, dx, row)).toBe(to);
});

test('pinned tabs are not passed, and where a tab lands is where it was let go', () => {
  expect(dragTargetIndex(1, -900, { ...row, lo: 1 })).toBe(1);
  expect(landingOffset(0, 2, row)).toBe(158);
  expect(landingOffset(2, 0, row)).toBe(-148);
});

test('only the movable ids are told, in their new order', () => {
  const movable = new Set(['B', 'C', 'D', 'E', 'F']);
  expect(reorderedIds(['A', 'B', 'C', 'D', 'E', 'F', 'G'], 2, 5, movable)).toEqual(['B', 'D', 'E', 'F', 'C']);
});
