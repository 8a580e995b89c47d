/*
 * Shows a picture across the full width at a given height, clipped to rounded corners. `Picture`
 * calls the fallback with a flag that tells a failed load from an absent address, and the flag
 * picks the colours behind and on the icon.
 */
import type { StyleProp, ViewStyle } from 'react-native';

import { type Theme, useRs } from '@/theme/theme';

import type { IconName } from '../iconGlyphs';
import { Picture } from '../Picture';
import { Box, Icon } from '../primitives';

interface Props {
  uri?: string | null;
  height: number;
  /** Stands where there is no picture, or one that cannot be loaded. */
  fallbackIcon?: IconName;
  borderRadius?: keyof Theme['borderRadii'];
  accessibilityLabel?: string;
  style?: StyleProp<ViewStyle>;
}

/**
 * The limits are exclusive: a height of 121 gives 36, 120 gives 28 and 80 gives 24.
 */
const iconSize = (height: number) => (height > 120 ? 36 : height > 80 ? 28 : 24);

/** The wide picture of an event. */
export function BannerImage({
  uri,
  height,
  fallbackIcon = 'markets',
  borderRadius = 'lg',
  accessibilityLabel = 'Event banner',
  style,
}: Props) {
  // Applied to the icon's size alone; the banner's height is used as given.
  const rs = useRs();
  return (
    <Box width="100%" height={height} overflow="hidden" borderRadius={borderRadius} style={style}>
      <Picture
        uri={uri}
        label={accessibilityLabel}
        fallback={(failed) => (
          <Box
            flex={1}
            alignItems="center"
            justifyContent="center"
            backgroundColor={failed ? 'secondary50' : 'neutral100'}
          >
            <Icon
              name={fallbackIcon}
              size={rs(iconSize(height))}
              color={failed ? 'secondary600' : 'textPlaceholder'}
            />
          </Box>
        )}
      />
    </Box>
  );
}
