/*
 * Draws a view with the pulse and moves the clock by hand: the opacity starts at `from`, leaves
 * it, and goes to `atRest` once inactive.
 */
import { act, render, screen } from '@testing-library/react-native';
import Animated from 'react-native-reanimated';

import { usePulse } from './usePulse';

function Dot({ active }: { active: boolean }) {
  const pulse = usePulse({ from: 0.4, to: 1, durationMs: 700, atRest: 0.5, active });
  return <Animated.View testID="dot" style={pulse} />;
}

const pass = (ms: number) => act(() => jest.advanceTimersByTime(ms));
const dot = () => expect(screen.getByTestId('dot'));

test('fades until nobody looks any more, and rests then', () => {
  render(<Dot active />);
  dot().toHaveAnimatedStyle({ opacity: 0.4 });
  pass(350);
  dot().not.toHaveAnimatedStyle({ opacity: 0.4 });
  screen.rerender(<Dot active={false} />);
  pass(1000);
  dot().toHaveAnimatedStyle({ opacity: 0.5 });
  // Time goes on once more, as a repeat still running would move the opacity away from 0.5.
  pass(350);
  dot().toHaveAnimatedStyle({ opacity: 0.5 });
});
