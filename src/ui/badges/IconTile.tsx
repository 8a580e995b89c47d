import type { ColorToken } from '@/theme/palette';
import { type Theme, useRs } from '@/theme/theme';

import type { IconName } from '../iconGlyphs';
import { Box, Icon } from '../primitives';

interface Props {
  icon: IconName;
  color: ColorToken;
  ground: ColorToken;
  /** In design pixels, as is the icon's. */
  size: number;
  iconSize: number;
  stroke?: number;
  radius?: keyof Theme['borderRadii'];
}

/** An icon in the middle of a coloured disc or tile. */
export function IconTile({ icon, color, ground, size, iconSize, stroke, radius = 'full' }: Props) {
  const rs = useRs();
  return (
    <Box
      width={rs(size)}
      height={rs(size)}
      flexShrink={0}
      alignItems="center"
      justifyContent="center"
      borderRadius={radius}
      backgroundColor={ground}
    >
      <Icon name={icon} size={rs(iconSize)} stroke={stroke} color={color} />
    </Box>
  );
}
