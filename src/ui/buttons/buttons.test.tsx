/*
 * Checks the two buttons and their palettes through what a user or a screen reader would notice:
 * presses that arrive, the busy state, colours and the raise. Elements are drawn inside a
 * `ThemeProvider` with the light theme, and expected colours are read from that theme rather than
 * written out. The raise is read from the bottom margin of the view marked `face`.
 */
import { ThemeProvider } from '@shopify/restyle';
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import type { ReactElement } from 'react';
import { AccessibilityInfo } from 'react-native';

import { darkTheme, lightTheme } from '@/theme/theme';

import { Button } from './Button';
import { RaisedButton } from './RaisedButton';
import type { Release } from './RaisedFrame';
import { isDarkAppearance, raisedButtonPaletteForVariant, tradeSideCtaPalette } from './raisedPalette';

const draw = (element: ReactElement) => render(<ThemeProvider theme={lightTheme}>{element}</ThemeProvider>);
const button = () => screen.getByRole('button');
const { colors } = lightTheme;

test('a loading button takes no presses and looks disabled, a raised one keeps its colours', () => {
  // One mock serves both buttons, so the single check at the end covers the flat and the raised
  // press.
  const onPress = jest.fn();
  const { rerender } = draw(<Button title="Retry" loading onPress={onPress} />);
  fireEvent.press(button());
  expect(button()).toHaveStyle({ backgroundColor: colors.neutral200 });
  expect(button()).toBeBusy();

  // `rerender` replaces the whole tree, so the provider that `draw` added has to be given again.
  rerender(
    <ThemeProvider theme={lightTheme}>
      <RaisedButton title="Retry" variant="yes" loading onPress={onPress} />
    </ThemeProvider>,
  );
  fireEvent.press(button());
  expect(screen.getByTestId('face')).toHaveStyle({ backgroundColor: colors.actionYes500 });
  expect(onPress).not.toHaveBeenCalled();
});

test('progress lasts until the caller releases it, and swallows further presses', () => {
  // Keeps the release functions without calling them, which holds the progress state open for as
  // long as the test wants.
  const orders: Release[] = [];
  draw(<RaisedButton title="Place order" progress onPressWithNext={(release) => orders.push(release)} />);
  fireEvent.press(button());
  fireEvent.press(button());
  // A minute goes by without a release, to show that the end of the bar's animation does not end
  // progress.
  act(() => jest.advanceTimersByTime(60_000));
  expect(orders).toHaveLength(1);
  expect(button()).toBeBusy();

  act(() => orders[0]?.());
  expect(button()).not.toBeBusy();
  // The same button must accept a press again after its release, which brings the count from 1 to
  // 2.
  fireEvent.press(button());
  expect(orders).toHaveLength(2);
});

test('with a plain handler progress ends as soon as it returns', () => {
  const onPress = jest.fn();
  draw(<RaisedButton title="Continue" progress onPress={onPress} />);
  fireEvent.press(button());
  expect(onPress).toHaveBeenCalledTimes(1);
  expect(button()).not.toBeBusy();
});

test('a raised button lies flat while the system asks for less motion', async () => {
  // Holds the listener handed to the mocked `addEventListener`, so that the test can announce a
  // change of the system setting itself.
  let change = (_reduced: boolean) => {};
  jest.spyOn(AccessibilityInfo, 'isReduceMotionEnabled').mockResolvedValue(false);
  jest.spyOn(AccessibilityInfo, 'addEventListener').mockImplementation((_event, handler) => {
    change = handler as unknown as typeof change;
    return { remove: () => {} } as never;
  });
  draw(<RaisedButton title="Continue" />);
  // Lets the mocked promise of `isReduceMotionEnabled` resolve, and the state that follows from it
  // settle, before the first check.
  await act(async () => {});
  expect(screen.getByTestId('face')).toHaveStyle({ marginBottom: 4 });
  act(() => change(true));
  expect(screen.getByTestId('face')).toHaveStyle({ marginBottom: 0 });
  act(() => change(false));
});

test('the page colour decides what a neutral button looks like', () => {
  expect(isDarkAppearance(lightTheme.colors)).toBe(false);
  // Black in the short form still counts as not dark, because only six-digit hex colours are read.
  expect(isDarkAppearance({ surfacePage: '#000' })).toBe(false);
  // Changes the page colour alone and keeps the light theme's other colours, so a different result
  // can come only from the page.
  const darkPage = { colors: { ...colors, surfacePage: darkTheme.colors.surfacePage } };
  expect(raisedButtonPaletteForVariant(lightTheme, 'neutral').backgroundColor).toBe(colors.neutral900);
  expect(raisedButtonPaletteForVariant(darkPage, 'neutral').backgroundColor).toBe(colors.neutral100);
  expect(tradeSideCtaPalette(darkPage, { kind: 'playing' }).labelColor).toBe(colors.neutral900);
});
