/*
 * Checks the arithmetic between value and place on the track, then a whole drag on a rendered
 * slider. The slider's value stays 5 throughout, as the mock owner never takes a new one.
 */
import { ThemeProvider } from '@shopify/restyle';
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { State } from 'react-native-gesture-handler';
import { fireGestureHandler, getByGestureTestId } from 'react-native-gesture-handler/jest-utils';

import { lightTheme } from '@/theme/theme';

import { GameSlider } from './GameSlider';
import { sliderRatio, sliderValue } from './sliderValue';

// With steps of 3 from 0, the end of 10 is no step, so 9 is the highest. Seven steps of 0.1 would
// be 0.7000000000000001 unrounded.
test.each([
  ['the last whole step, not the end', 1, { min: 0, max: 10, step: 3 }, 9],
  ['no float noise', 0.7, { min: 0, max: 1, step: 0.1 }, 0.7],
  ['at most two decimals', 0.1234, { min: 0, max: 1, step: 0.001 }, 0.12],
  ['any value without steps', 0.1234, { min: 0, max: 1, step: 0 }, 0.1234],
  ['a range of one value', 0.5, { min: 4, max: 4, step: 1 }, 4],
])('reports %s', (_case, ratio, range, value) => {
  expect(sliderValue(ratio, range)).toBe(value);
});

test('a value outside the range stands at its end', () => {
  const range = { min: 1, max: 9, step: 1 };
  // 5 lies four eighths along from 1 to 9; NaN goes to the start.
  expect([5, 20, -3, Number.NaN].map((value) => sliderRatio(value, range))).toEqual([0.5, 1, 0, 0]);
});

test('a drag tells every step once, and readers can step too', () => {
  const onChange = jest.fn();
  render(
    <ThemeProvider theme={lightTheme}>
      <GameSlider value={5} max={10} onChange={onChange} accessibilityLabel="Price" />
    </ThemeProvider>,
  );
  // The first place is sent on touching, on activating and again as a move.
  const drag = (...xs: number[]) => {
    fireGestureHandler(getByGestureTestId('slider'), [
      { state: State.BEGAN, x: xs[0] },
      { state: State.ACTIVE, x: xs[0] },
      ...xs.map((x) => ({ x })),
      { state: State.END, x: xs.at(-1) },
    ]);
    // Lets the scheduled reports arrive and the thumb finish its glide.
    act(() => jest.advanceTimersByTime(500));
  };
  // The track's width is still 0, so there is nothing to turn a place into a value.
  drag(124, 174); // not measured yet
  expect(onChange).not.toHaveBeenCalled();

  const slider = screen.getByRole('slider', { name: 'Price' });
  fireEvent(screen.getByTestId('track'), 'layout', { nativeEvent: { layout: { width: 200 } } });
  // The track begins after an inset of 24 and is 200 wide, so 20 make one step. The places give 5,
  // 6.1, 6.05, 6.9 and far past the end: 5 is the value already held, 6 is told once, then come 7
  // and 10.
  drag(24 + 100, 24 + 122, 24 + 121, 24 + 138, 24 + 500);
  expect(onChange.mock.calls.flat()).toEqual([6, 7, 10]);
  // Its owner kept the old value, so that is what the thumb shows once it is let go.
  expect(screen.getByTestId('thumb')).toHaveAnimatedStyle({ transform: [{ translateX: '50%' }] });

  onChange.mockClear();
  // One step down from the owner's 5, not from the 10 of the drag.
  fireEvent(slider, 'accessibilityAction', { nativeEvent: { actionName: 'decrement' } });
  expect(onChange).toHaveBeenCalledWith(4);
});
