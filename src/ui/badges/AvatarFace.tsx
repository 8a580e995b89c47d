import type { ReactNode } from 'react';

import type { ColorToken } from '@/theme/palette';
import { fontFamilies } from '@/theme/typography';
import { useRs } from '@/theme/theme';

import { Picture } from '../Picture';
import { Box, Icon, Text } from '../primitives';
import { resolveAvatar } from './avatars';

interface Props {
  /** The stored value of the profile. */
  avatarUrl: string | null | undefined;
  initials: string;
  /** In design pixels. */
  size: number;
  /** What the picture is called. A premade one has a name of its own. */
  photoLabel: string;
  premadeLabel?: string;
}

/** A user's round face, from whatever the profile has stored. */
export function AvatarFace({ avatarUrl, initials, size, photoLabel, premadeLabel }: Props) {
  const rs = useRs();
  const avatar = resolveAvatar(avatarUrl);
  const side = rs(size);
  const circle = (backgroundColor: ColorToken, children: ReactNode) => (
    <Box
      width={side}
      height={side}
      flexShrink={0}
      alignItems="center"
      justifyContent="center"
      overflow="hidden"
      backgroundColor={backgroundColor}
      style={{ borderRadius: side / 2 }}
    >
      {children}
    </Box>
  );

  switch (avatar.kind) {
    case 'remote':
      return circle('neutral100', <Picture uri={avatar.uri} label={photoLabel} />);
    case 'premade':
      return circle(
        avatar.backgroundColor,
        <Picture uri={avatar.source} label={premadeLabel ?? avatar.meta.label} />,
      );
    case 'icon':
      return circle(
        avatar.preset.backgroundColor,
        <Icon name={avatar.preset.icon} size={rs(size * 0.42)} stroke={2} color={avatar.preset.iconColor} />,
      );
    case 'initials':
      return circle(
        'secondary50',
        <Text
          color="secondary700"
          fontFamily={fontFamilies.semiBold}
          fontSize={rs(size * 0.34)}
          lineHeight={rs(size * 0.4)}
          numberOfLines={1}
          allowFontScaling={false} // the circle doesn't grow with the letters
        >
          {initials}
        </Text>,
      );
  }
}
