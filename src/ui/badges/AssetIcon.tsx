/*
 * Draws a ticker on a single line in a rounded square; a given colour is laid over the neutral
 * ground as a style, and the size goes to the box as it comes, unscaled.
 */
import { Box, LETTER_ROOM, Text } from '../primitives';

interface Props {
  ticker: string;
  /** A colour value, not a token. */
  color?: string;
  size?: number;
}

/** A traded asset, by its ticker. */
export function AssetIcon({ ticker, color, size = 36 }: Props) {
  return (
    <Box
      width={size}
      height={size}
      flexShrink={0}
      alignItems="center"
      justifyContent="center"
      overflow="hidden"
      borderRadius="md"
      backgroundColor="neutral400"
      style={color ? { backgroundColor: color } : undefined}
    >
      <Text variant="metaStrong" color="textOnBrand" letterSpacing={-0.2} {...LETTER_ROOM} numberOfLines={1}>
        {ticker}
      </Text>
    </Box>
  );
}
