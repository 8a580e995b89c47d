/*
 * Checks the short label of the countdown against jest's clock: as time passes, when the target
 * changes, at expiry and without a target.
 */
import { ThemeProvider } from '@shopify/restyle';
import { act, render, screen } from '@testing-library/react-native';

import { lightTheme } from '@/theme/theme';

import { CountdownText } from './CountdownText';

const closesIn = (targetIso: string | null) => (
  <ThemeProvider theme={lightTheme}>
    <CountdownText targetIso={targetIso} prefix="Closes in " spacedUnits hideWhenExpired={false} />
  </ThemeProvider>
);
const inSeconds = (seconds: number) => new Date(Date.now() + seconds * 1000).toISOString();

test('it counts down, follows a new time at once, and leaves no prefix behind', () => {
  // One second over the hour: two seconds later 3599 are left, which must read as 59 whole
  // minutes.
  const { rerender } = render(closesIn(inSeconds(3601)));
  screen.getByText('Closes in 1 hour');
  act(() => jest.advanceTimersByTime(2000));
  screen.getByText('Closes in 59 min');

  rerender(closesIn(inSeconds(2 * 86400)));
  screen.getByText('Closes in 2 days');
  rerender(closesIn(inSeconds(1)));
  act(() => jest.advanceTimersByTime(1000));
  // Hiding at expiry is switched off in closesIn, so only an empty label can make the prefix go.
  expect(screen.queryByText(/Closes/)).toBeNull();

  rerender(closesIn(null));
  expect(jest.getTimerCount()).toBe(0);
});
