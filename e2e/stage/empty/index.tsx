/*
 * Renders a one-item list whose row joins an animated view, an SVG circle, an image without a
 * source and a translated text. The item is itself the translation key, so the layout's `ready`
 * entry supplies the words.
 */
import { FlashList } from '@shopify/flash-list';
import { Image } from 'expo-image';
import { useTranslation } from 'react-i18next';
import { Text } from 'react-native';
import Animated, { useAnimatedStyle, useSharedValue } from 'react-native-reanimated';
import Svg, { Circle } from 'react-native-svg';

const ROWS = ['ready'] as const;

/** One row that says "Ready", drawn with each of the libraries. */
export default function EmptyPage() {
  const { t } = useTranslation();
  // Stays at 1, so the row looks the same throughout while the animated style is still set up and
  // evaluated.
  const opacity = useSharedValue(1);
  const style = useAnimatedStyle(() => ({ opacity: opacity.get() }));
  return (
    <FlashList
      data={ROWS}
      renderItem={({ item }) => (
        <Animated.View style={style}>
          <Svg width={24} height={24}>
            <Circle cx={12} cy={12} r={8} />
          </Svg>
          <Image style={{ width: 24, height: 24 }} />
          <Text>{t(item as never)}</Text>
        </Animated.View>
      )}
    />
  );
}
