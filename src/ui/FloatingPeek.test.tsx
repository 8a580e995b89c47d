/*
 * Checks where a floating peek comes to rest, first by the plain functions that reckon its place,
 * then on the drawn component. There the gestures are fired by their test ids and the clock is
 * moved by hand, since both the toggle and the glide end later than the gesture.
 */
import { act, fireEvent, render, screen, within } from '@testing-library/react-native';
import { ThemeProvider } from '@shopify/restyle';
import { State } from 'react-native-gesture-handler';
import { fireGestureHandler, getByGestureTestId } from 'react-native-gesture-handler/jest-utils';
import { SafeAreaInsetsContext } from 'react-native-safe-area-context';

import { lightTheme } from '@/theme/theme';

import { FloatingPeek } from './FloatingPeek';
import { restScorePeekPosition, scorePeekBounds } from './peekPosition';
import { Text } from './primitives';

/**
 * The middle between the sides is (10 + 110) / 2 = 60, which the first two cases below stand on
 * either side of.
 */
const bounds = { minX: 10, maxX: 110, minY: 20, maxY: 200 };

// Without a fling the nearer side wins, and 60 itself goes right. From a speed of 800 the
// direction decides: at x = 20 the peek still crosses to 110.
test.each([
  ['left of the middle', { x: 59, y: 50 }, 0, { x: 10, y: 50 }],
  ['in the middle', { x: 60, y: 50 }, 0, { x: 110, y: 50 }],
  ['not quite flung', { x: 20, y: 50 }, 799, { x: 10, y: 50 }],
  ['flung to the right', { x: 20, y: 50 }, 800, { x: 110, y: 50 }],
  ['flung to the left', { x: 100, y: 50 }, -800, { x: 10, y: 50 }],
  ['outside', { x: 500, y: 500 }, 0, { x: 110, y: 200 }],
])('a peek let go %s', (_case, position, velocityX, rest) => {
  expect(restScorePeekPosition({ position, bounds, velocityX })).toEqual(rest);
});

test('where there is no room to move, it stands at the left and the top', () => {
  // The card with its insets would need 10 + 236 + 10 = 256 of the 240 in width, and from the top
  // at 30 + 10 = 40 it would end at 120, below the 90 there are.
  const room = { screenWidth: 240, screenHeight: 90, cardWidth: 236, cardHeight: 80 };
  expect(scorePeekBounds({ ...room, edgeInset: 10, insetTop: 30, insetBottom: 0 })).toEqual({
    minX: 10,
    maxX: 10,
    minY: 40,
    maxY: 40,
  });
});

test('a tap opens and closes it, a drag moves it without doing so', () => {
  render(
    <SafeAreaInsetsContext value={{ top: 0, right: 0, bottom: 0, left: 0 }}>
      <ThemeProvider theme={lightTheme}>
        <FloatingPeek
          expandedWidth={236}
          labels={{ show: 'Show', hide: 'Hide', dragHint: 'Drag' }}
          bubble={<Text>small</Text>}
          card={<Text>large</Text>}
        />
      </ThemeProvider>
    </SafeAreaInsetsContext>,
  );
  const button = () => screen.getByRole('button');
  const tap = () => {
    fireGestureHandler(getByGestureTestId('peek-tap'));
    act(() => jest.advanceTimersByTime(50));
  };
  // Lets a glide finish before it reads. It relies on `translateX` being the first entry of the
  // component's `transform`.
  const xOf = () => {
    act(() => jest.advanceTimersByTime(500));
    const { transform } = (button().props.jestAnimatedStyle?.value ?? {}) as {
      transform: [{ translateX: number }];
    };
    return transform[0].translateX;
  };
  screen.getByText('small');
  tap();
  screen.getByText('large');
  within(button()).getByLabelText('Hide');
  tap();
  screen.getByText('small');

  const atRight = xOf();
  // The first move of 20 exceeds the least drag of 6; the 600 after it would leave the screen and
  // is held at the left bound.
  fireGestureHandler(getByGestureTestId('peek-drag'), [
    { state: State.BEGAN, translationX: 0, translationY: 0 },
    { state: State.ACTIVE, translationX: -20, translationY: 0 },
    { translationX: -600, translationY: 40 },
    { state: State.END, translationX: -600, translationY: 40, velocityX: 0 },
  ]);
  const atLeft = xOf();
  expect(atLeft).toBeLessThan(atRight / 2);
  screen.getByText('small');
  fireEvent(button(), 'accessibilityAction', { nativeEvent: { actionName: 'activate' } });
  // The card is wider than the bubble, which moves the right bound, but a peek resting at the left
  // keeps its place.
  expect(xOf()).toBe(atLeft);
  screen.getByText('large');
});
