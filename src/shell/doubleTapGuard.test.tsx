/*
 * Checks which second taps the guard swallows after something on the screen has changed. Each case
 * taps once, makes its change, lets time pass on a clock of its own and taps again.
 */
import { fireEvent, render, screen } from '@testing-library/react-native';
import { View } from 'react-native';

import { followScreens } from '@/ui/doubleTap';
import { Dialog } from '@/ui/sheets/Dialog';

import { doubleTapGuard } from './doubleTapGuard';

const app = (asks: boolean) => (
  <View testID="app" {...doubleTapGuard}>
    <Dialog visible={asks} />
  </View>
);

let nowMs = 0;
/** Whether the app gets the tap. */
function tap({ x = 100, target = 1 } = {}): boolean {
  // `target` stands for the view under the finger: a different number means that another view lies
  // there now.
  const nativeEvent = { pageX: x, pageY: 500, timestamp: nowMs, target };
  const isTaken = screen.getByTestId('app').props.onStartShouldSetResponderCapture({ nativeEvent });
  // A tap lasts 80 ms, and `laterMs` counts from its end. With 120 the second tap comes down 200
  // ms after the first.
  nowMs += 80;
  fireEvent(screen.getByTestId('app'), 'touchEnd', { nativeEvent: { timestamp: nowMs } });
  return !isTaken;
}

let shown = 'order';
const opensDialog = () => screen.rerender(app(true));
const closesDialog = () => screen.rerender(app(false));
const leavesScreen = () => (shown = 'market');
const changesCount = () => {};

beforeAll(() => followScreens(() => shown));
beforeEach(() => {
  // A long pause, so that the last tap of one case is not taken for the first half of the next.
  nowMs += 10_000;
  shown = 'order';
});

test.each([
  ['a dialog opened', opensDialog, 120, {}, false],
  ['a dialog closed', closesDialog, 120, {}, false],
  ['a dialog closed, a finger is never still', closesDialog, 290, { x: 107 }, false],
  ['a dialog closed, elsewhere', closesDialog, 120, { x: 140 }, true],
  ['a dialog closed, later', closesDialog, 1210, {}, true],
  ['the screen left', leavesScreen, 120, { target: 2 }, false],
  ['the screen left by a tab, which is still there', leavesScreen, 120, {}, true],
  ['a count changed', changesCount, 60, {}, true],
])('the second half of a double tap: %s', (_case, act, laterMs, second, counts) => {
  // Where a dialog is to close, it has to be open from the start.
  render(app(act === closesDialog));
  expect(tap()).toBe(true);
  act();
  nowMs += laterMs;
  expect(tap(second)).toBe(counts);
});
