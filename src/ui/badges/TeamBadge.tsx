import { useTheme } from '@/theme/theme';

import { Picture } from '../Picture';
import { Box, Text } from '../primitives';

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
  const { colors } = useTheme();
  const circle = { width: size, height: size, borderRadius: size / 2 };
  return (
    <Picture
      uri={imageUrl}
      label={short}
      style={{ ...circle, backgroundColor: colors.surfaceInput }}
      fallback={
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
      }
    />
  );
}
