import type { ReactNode } from 'react';

import type { ColorToken } from '@/theme/palette';
import { useRs } from '@/theme/theme';
import { IconTile } from '@/ui/badges/IconTile';
import type { IconName } from '@/ui/iconGlyphs';
import { Box, Icon, LETTER_ROOM, Text } from '@/ui/primitives';

export interface TileLook {
  icon: IconName;
  /** Of the tile behind the icon. */
  iconBg: ColorToken;
  iconColor: ColorToken;
}

interface Props extends TileLook {
  title: string;
  subtitle: string;
  subtitleLines?: number;
  /** At the right end. */
  children: ReactNode;
}

/** An icon on a coloured tile, two lines beside it, and what they are about or lead to. */
export function TileRow({ icon, iconBg, iconColor, title, subtitle, subtitleLines = 1, children }: Props) {
  return (
    <Box flexDirection="row" alignItems="center" gap="space3">
      <IconTile icon={icon} color={iconColor} ground={iconBg} size={40} iconSize={20} radius="md" />
      <Box flex={1}>
        <Text variant="labelBold" color="textPrimary" numberOfLines={1} {...LETTER_ROOM}>
          {title}
        </Text>
        <Text variant="caption" numberOfLines={subtitleLines} {...LETTER_ROOM}>
          {subtitle}
        </Text>
      </Box>
      {children}
    </Box>
  );
}

export const LeadsOn = () => <Icon name="chevRight" size={useRs()(18)} color="textPlaceholder" />;
