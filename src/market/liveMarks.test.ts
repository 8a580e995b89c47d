/*
 * Runs snapshots through the real live reducer and checks that the selected marks count as changed
 * only when a price of a chosen market does.
 */
import { liveReducer, setMarketSnapshot } from '@/core/store/live';

import { aMarketSnapshot } from '../../sandbox/samples/live';
import { liveMarksEqual, selectLiveMarks } from './liveMarks';

test('only a new price of one of its own markets counts as a change', () => {
  const tell = (state: ReturnType<typeof liveReducer>, marketNo: string, seq: number, yes: string) => {
    // A new object every time, so equal prices can pass as unchanged only because the reducer
    // keeps the old object.
    const lastPrice = { yes, no: '5', tsUnix: 1 };
    const snapshot = { ...aMarketSnapshot({ marketNo, seq }), lastPrice, empty: false };
    return liveReducer(state, setMarketSnapshot({ marketNo, snapshot: snapshot as never }));
  };
  const before = tell(tell(liveReducer(undefined, { type: '' }), '1', 1, '5'), '2', 1, '5');
  const hasChanged = (after: typeof before) =>
    !liveMarksEqual(selectLiveMarks(before, ['1', '9']), selectLiveMarks(after, ['1', '9']));

  expect(hasChanged(tell(before, '1', 2, '5'))).toBe(false);
  expect(hasChanged(tell(before, '2', 2, '6'))).toBe(false);
  expect(hasChanged(tell(before, '1', 2, '6'))).toBe(true);
  // Market 9 had no snapshot before; going from nothing to a mark is a change.
  expect(hasChanged(tell(before, '9', 1, '6'))).toBe(true);
  // Without markets the same empty list comes back, not a new one for each call.
  expect(selectLiveMarks(before, [])).toBe(selectLiveMarks(before, []));
});
