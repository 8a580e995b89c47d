/*
 * Checks the pure parts of the wheel, the landing angle, the default layout and the parsing of a
 * document, without drawing anything.
 */
import { landingAngle } from './landingAngle';
import { DEFAULT_WHEEL_SEGMENTS, parseWheelMetadata, type WheelColor } from './wheelRound';

test('the wheel stops with the slice of the result at the top', () => {
  // 20 is the default layout; 12 shows that the angle is not tied to it.
  for (const slices of [12, 20]) {
    for (let slice = 0; slice < slices; slice += 1) {
      const angle = landingAngle(slice, slices);
      // The slice began so far clockwise from the top.
      expect((angle + (slice * 360) / slices) % 360).toBeCloseTo(0);
    }
  }
});

test('half of the wheel is blue, and one slice is gold', () => {
  const count = (color: WheelColor) => DEFAULT_WHEEL_SEGMENTS.filter((one) => one === color).length;
  expect((['blue', 'green', 'purple', 'gold'] as const).map(count)).toEqual([10, 6, 3, 1]);
});

/**
 * The fields that each row needs besides its result.
 */
const round = { roundNo: '7', opensAt: 'o', closesAt: 'c', seedHash: 'h', serverSeed: 's' };

// Slice 3 is odd and so blue by default. Slice 25 is beyond the 20, yet the row stays because it
// brings its own colour. No slice 2.5 exists, so that row is dropped.
test.each([
  ['the colour comes from the layout', { wheelSegment: 3 }, ['blue']],
  ['the sent colour counts', { wheelSegment: 25, wheelColor: 'purple' }, ['purple']],
  ['a slice that the wheel lacks has none', { wheelSegment: 2.5 }, []],
])('%s', (_what, result, colors) => {
  const meta = parseWheelMetadata({ game: 'wheel', recent: [{ ...round, ...result }] });
  expect(meta?.recent.map(({ wheelColor }) => wheelColor)).toEqual(colors);
});

test('a layout with an unknown colour is none', () => {
  const layout = { segments: ['blue', 'red'] };
  // `toBe` asks for the very same array, so a filtered copy of the layout would fail.
  expect(parseWheelMetadata({ game: 'wheel', layout })?.segments).toBe(DEFAULT_WHEEL_SEGMENTS);
});
