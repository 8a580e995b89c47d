/*
 * Checks how settled rows are read into results, and which numbers come from chances and slugs.
 */
import { chickenChancePercent, chickenLanesForSlug, parseChickenMetadata } from './chickenRound';

const round = { roundNo: '7', opensAt: 'o', closesAt: 'c', seedHash: 'h', serverSeed: 's' };

// The last column lists the [chickenLanes, reachedSide] pairs expected on a road of 8 lanes; an
// empty list means the row was dropped.
test.each([
  ['a result as text', { chickenLanes: '3' }, [[3, false]]],
  ['all lanes of a short road', { chickenLanes: 8 }, [[8, true]]],
  ['what the server says about the other side', { chickenLanes: 8, reachedSide: false }, [[8, false]]],
  ['more lanes than the road has', { chickenLanes: 9 }, []],
  ['no lanes at all', {}, []],
])('%s', (_what, result, read) => {
  const meta = parseChickenMetadata({
    game: 'chicken',
    layout: { lanes: '8' },
    recent: [{ ...round, ...result }],
  });
  expect(meta?.recent.map(({ chickenLanes, reachedSide }) => [chickenLanes, reachedSide])).toEqual(read);
});

test('each lane makes it less likely', () => {
  // 0.8 ** 3 = 0.512 becomes 51, and 0.8 ** 10 = 0.107 becomes 11.
  expect([1, 2, 3, 5, 7, 10].map((lanes) => chickenChancePercent(lanes, 0.8))).toEqual([
    80, 64, 51, 33, 21, 11,
  ]);
  expect(['chicken_cross_10', 'chicken_cross_0', 'chicken_cross_11', null].map(chickenLanesForSlug)).toEqual([
    10,
    null,
    null,
    null,
  ]);
});
