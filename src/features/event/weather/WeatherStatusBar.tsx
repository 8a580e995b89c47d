/*
 * Draws a strip as tall as the top safe-area inset, whose opacity follows the scrolling. Two
 * shared values are read inside an animated style, so the fade needs no React render.
 */
import Animated, {
  Extrapolation,
  interpolate,
  type SharedValue,
  useAnimatedStyle,
} from 'react-native-reanimated';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { useWeatherPalette } from '@/features/topics/weather/weatherPalette';

/** In points of scrolling. */
const FADE = 24;

interface Props {
  scrollY: SharedValue<number>;
  marketsTop: SharedValue<number>;
}

/** Fills the area under the system's status bar as the markets come up to it. */
export function WeatherStatusBar({ scrollY, marketsTop }: Props) {
  const { gradStart } = useWeatherPalette();
  const { top: height } = useSafeAreaInsets();
  const reveal = useAnimatedStyle(() => {
    const end = marketsTop.get() - height;
    // With marketsTop at 300 and an inset of 50, end is 250: opacity is 0 up to a scroll of 226,
    // 0.5 at 238, and stays at 1 from 250 on.
    const shown = interpolate(scrollY.get(), [end - FADE, end], [0, 1], Extrapolation.CLAMP);
    // At a marketsTop of 0, end would be negative and the strip would show before any scrolling.
    return { opacity: marketsTop.get() > 0 ? shown : 0 };
  });
  return (
    <Animated.View
      testID="weather-status-bar"
      style={[
        {
          position: 'absolute',
          top: 0,
          left: 0,
          right: 0,
          height,
          zIndex: 20,
          backgroundColor: gradStart,
          pointerEvents: 'none',
        },
        reveal,
      ]}
    />
  );
}
