import { Image } from 'expo-image';

import { Box, Text } from '../primitives';
import { usePictureUri } from './usePictureUri';

interface Props {
  /** Stands for the picture where there is none. */
  short: string;
  /** A colour value, not a token. */
  color?: string;
  size?: number;
  imageUrl?: string | null;
}

/** A round crest: the team's picture, else its short name on its colour. */
export function TeamBadge({ short, color, size = 36, imageUrl }: Props) {
  const picture = usePictureUri(imageUrl);
  const circle = { width: size, height: size, borderRadius: size / 2 };
  if (picture.uri) {
    return (
      <Box style={circle} flexShrink={0} overflow="hidden" backgroundColor="surfaceInput">
        <Image
          source={picture.uri}
          contentFit="cover"
          cachePolicy="memory-disk"
          recyclingKey={picture.uri}
          onError={picture.onError}
          accessibilityLabel={short || undefined}
          style={circle}
        />
      </Box>
    );
  }
  return (
    <Box
      style={[circle, color ? { backgroundColor: color } : null]}
      flexShrink={0}
      alignItems="center"
      justifyContent="center"
      overflow="hidden"
      backgroundColor="neutral400"
    >
      <Text
        variant="microBold"
        color="textOnBrand"
        fontSize={size * (short.length > 3 ? 0.28 : 0.36)} // four letters would touch the rim
        lineHeight={size * 0.4}
        numberOfLines={1}
        allowFontScaling={false}
      >
        {short}
      </Text>
    </Box>
  );
}
