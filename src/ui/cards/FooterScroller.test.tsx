/*
 * Checks where the footer's edge falls: two items of 60 leave 30 of 150, so the third moves by 30.
 */
import { shiftBeyondEdge } from './FooterScroller';

test.each([
  ['the third would be cut', [60, 60, 60], 150, { at: 2, by: 30 }],
  ['all fit', [60, 60], 120, null],
  ['one alone is longer than the line', [200, 60], 150, null],
  ['nothing is measured yet', [0, 0], 0, null],
])('a footer ends at a whole item: %s', (_case, widths, room, shift) => {
  expect(shiftBeyondEdge(widths, room)).toEqual(shift);
});
