import { Image } from 'expo-image';
import { type StyleProp, StyleSheet, type ViewStyle } from 'react-native';

import { type Theme, useRs } from '@/theme/theme';

import { usePictureUri } from '../badges/usePictureUri';
import type { IconName } from '../iconGlyphs';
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
  const rs = useRs();
  const picture = usePictureUri(uri);
  return (
    <Box
      width="100%"
      height={height}
      alignItems="center"
      justifyContent="center"
      overflow="hidden"
      borderRadius={borderRadius}
      backgroundColor={picture.failed ? 'secondary50' : 'neutral100'}
      style={style}
    >
      {picture.uri ? (
        <Image
          source={picture.uri}
          contentFit="cover"
          cachePolicy="memory-disk"
          recyclingKey={picture.uri}
          onError={picture.onError}
          accessibilityLabel={accessibilityLabel}
          style={StyleSheet.absoluteFill}
        />
      ) : (
        <Icon
          name={fallbackIcon}
          size={rs(iconSize(height))}
          color={picture.failed ? 'secondary600' : 'textPlaceholder'}
        />
      )}
    </Box>
  );
}
