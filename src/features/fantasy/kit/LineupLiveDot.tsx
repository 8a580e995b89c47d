/*
 * Draws a small glowing dot whose style from usePulse comes last in the list, so that the animated
 * values win over the fixed ones.
 */
import Animated from 'react-native-reanimated';

import { useRs, useTheme } from '@/theme/theme';
import { usePulse } from '@/ui/usePulse';

/** Pulses beside "Lineups Out". */
export function LineupLiveDot() {
  const rs = useRs();
  const { colors } = useTheme();
  const pulse = usePulse({ to: 0.3, durationMs: 1100 });
  return (
    <Animated.View
      style={[
        {
          width: rs(7),
          height: rs(7),
          borderRadius: rs(4),
          backgroundColor: colors.yes500,
          boxShadow: '0 0 3px rgba(22, 163, 74, 0.8)',
        },
        pulse,
      ]}
    />
  );
}
