/*
 * Draws a radio icon and leaves its blinking to the style from usePulse, given 0.25 and 800 ms, on
 * a view around the icon.
 */
import Radio from 'lucide-react-native/icons/radio';
import Animated from 'react-native-reanimated';

import { useTheme } from '@/theme/theme';
import { usePulse } from '@/ui/usePulse';

/** On the chip of the matches in play. */
export function BlinkingLiveIcon() {
  const { colors } = useTheme();
  const pulse = usePulse({ to: 0.25, durationMs: 800 });
  return (
    <Animated.View testID="football-live-icon" style={pulse}>
      <Radio size={18} strokeWidth={2.25} color={colors.no500} />
    </Animated.View>
  );
}
