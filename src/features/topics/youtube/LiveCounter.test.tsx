/*
 * Drives the counter through a missing value, a first number, a rise, a turn and another missing
 * value, with the clock moved by hand.
 */
import { ThemeProvider } from '@shopify/restyle';
import { act, render, screen } from '@testing-library/react-native';

import { lightTheme } from '@/theme/theme';

import { LiveCounter } from './LiveCounter';

const counter = (value: number | null) => (
  <ThemeProvider theme={lightTheme}>
    <LiveCounter value={value} durationMs={20_000} fontSize={13} lineHeight={18} fontFamily="Inter" />
  </ThemeProvider>
);
/**
 * Read from the label, because the digits are drawn as separate texts and each holds two of them.
 */
const shown = () => String(screen.getByRole('img').props['aria-label']);
const pass = (ms: number) => act(() => jest.advanceTimersByTime(ms));

test('the first number stands at once, and the next ones are counted to', () => {
  const { rerender } = render(counter(null));
  expect(shown()).toBe('—');
  rerender(counter(900));
  expect(shown()).toBe('900');

  rerender(counter(1100));
  // 2 of the 20 seconds: under way, but not there yet.
  pass(2000);
  const onTheWay = Number(shown().replace(',', ''));
  expect(onTheWay).toBeGreaterThan(900);
  expect(onTheWay).toBeLessThan(1100);

  rerender(counter(800)); // before it has got there: it turns round where it is
  pass(100);
  expect(Number(shown().replace(',', ''))).toBeLessThan(1100);
  rerender(counter(null)); // an answer without a number
  pass(20_000);
  // The null did not stop the count, which went on to its last target.
  expect(shown()).toBe('800');
});
