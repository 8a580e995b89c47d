import { Pressable, type PressableProps } from 'react-native';

import { useRs } from '@/theme/theme';
import { BlurSurface } from '@/ui/BlurSurface';
import type { IconName } from '@/ui/iconGlyphs';
import { Icon } from '@/ui/primitives';

/** Blur is too slow for the phones that most people have, and small letters need a quiet ground. */
export const HEADER_GLASS = { androidFrostedFillOnly: true, fillOpacityAndroid: 0.92 };

interface Props extends Omit<PressableProps, 'children' | 'style'> {
  icon: IconName;
  accessibilityLabel: string;
}

/** A round button over whatever scrolls below it. */
export function BlurIconButton({ icon, accessibilityLabel, ...press }: Props) {
  const rs = useRs();
  const diameter = rs(36);
  const reach = rs(4); // around the circle, for the finger
  return (
    <Pressable
      role="button"
      aria-label={accessibilityLabel}
      {...press}
      style={{ padding: reach, margin: -reach }}
    >
      {({ pressed }) => (
        <BlurSurface
          {...HEADER_GLASS}
          borderRadius={diameter / 2}
          style={{
            width: diameter,
            height: diameter,
            alignItems: 'center',
            justifyContent: 'center',
            opacity: pressed ? 0.85 : 1,
          }}
        >
          <Icon name={icon} size={rs(16)} color="textPrimary" />
        </BlurSurface>
      )}
    </Pressable>
  );
}
