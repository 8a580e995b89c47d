/*
 * Draws the round chips from which a user picks an avatar: icons or initials, characters, and
 * background colours. All three share one frame, which handles size, border, opacity, presses and
 * the radio role, while each chip adds its own content and reports its id when pressed. The chips
 * keep no choice of their own; the parent says which one is selected. They are memoized, so a
 * change in one need not draw its neighbours again.
 */
import { memo, type ReactNode } from 'react';
import { Pressable } from 'react-native';

import type { ColorToken } from '@/theme/palette';
import { useRs } from '@/theme/theme';
import type { AvatarIconPreset, PremadeAvatarBackground, PremadeBackgroundId } from '@/ui/badges/avatars';
import type { PremadeAvatar } from '@/ui/badges/premadeAvatars';
import { pressOnSpace } from '@/ui/buttons/pressOnSpace';
import { Reach } from '@/ui/buttons/Reach';
import { Picture } from '@/ui/Picture';
import { Box, Icon, Text } from '@/ui/primitives';

/** In design pixels. */
export const AVATAR_CHIP_SIZE = 52;
const BACKGROUND_CHIP_SIZE = 36;

interface FrameProps {
  label: string;
  selected: boolean;
  /** In design pixels. */
  size: number;
  /**
   * Used only while the chip is not selected; a selected one is fully opaque.
   */
  opacityAtRest?: number;
  backgroundColor?: ColorToken;
  onPress: () => void;
  children?: ReactNode;
}

function ChipFrame({
  label,
  selected,
  size,
  opacityAtRest = 0.85,
  backgroundColor,
  onPress,
  children,
}: FrameProps) {
  // Turns design pixels into the size for this screen; the border widths below are not scaled.
  const side = useRs()(size);
  return (
    <Pressable
      role="radio"
      aria-label={label}
      aria-checked={selected}
      onPress={onPress}
      {...pressOnSpace(onPress)}
    >
      <Box
        width={side}
        height={side}
        alignItems="center"
        justifyContent="center"
        borderRadius="full"
        borderWidth={selected ? 2.5 : 1}
        borderColor={selected ? 'brand600' : 'borderDefault'}
        backgroundColor={backgroundColor}
        opacity={selected ? 1 : opacityAtRest}
      >
        {children}
      </Box>
      <Reach />
    </Pressable>
  );
}

/**
 * Id is a plain string unless a chip narrows it, as the background chip does so that its handler
 * receives only known backgrounds.
 */
interface Props<Choice, Id = string> {
  selected: boolean;
  /** Called with the id of the choice. Give it one function for all chips: a row is drawn again only when its own choice changes. */
  onPress: (id: Id) => void;
  preset: Choice;
}

export const AvatarIconChip = memo(function AvatarIconChip({
  preset,
  selected,
  initials,
  onPress,
}: Props<AvatarIconPreset> & { initials: string }) {
  const rs = useRs();
  // The id "none" stands for no icon: that chip shows the initials, and the others ignore them.
  const { id, label, icon, backgroundColor, iconColor } = preset;
  return (
    <ChipFrame
      label={label}
      selected={selected}
      size={AVATAR_CHIP_SIZE}
      backgroundColor={backgroundColor}
      onPress={() => onPress(id)}
    >
      {id === 'none' ? (
        <Text variant="labelStrong" color={iconColor} numberOfLines={1} allowFontScaling={false}>
          {initials}
        </Text>
      ) : (
        <Icon name={icon} size={rs(22)} stroke={2} color={iconColor} />
      )}
    </ChipFrame>
  );
});

export const AvatarPremadeChip = memo(function AvatarPremadeChip({
  preset: { id, label, source },
  selected,
  backgroundColor,
  onPress,
}: Props<PremadeAvatar> & { backgroundColor: PremadeBackgroundId }) {
  // 47 of the 52 design pixels, which leaves room for a selected chip's border of 2.5 on either
  // side. The size is the same at rest, so the picture does not jump when it is chosen.
  const side = useRs()(AVATAR_CHIP_SIZE - 5);
  return (
    <ChipFrame label={label} selected={selected} size={AVATAR_CHIP_SIZE} onPress={() => onPress(id)}>
      <Box
        width={side}
        height={side}
        borderRadius="full"
        overflow="hidden"
        backgroundColor={selected ? backgroundColor : 'neutral100'}
      >
        <Picture uri={source} fit="contain" />
      </Box>
    </ChipFrame>
  );
});

/**
 * Takes background in place of preset, hence the Omit. The id of a background is also its colour
 * token, so it fills the frame directly and needs no child.
 */
export const AvatarBackgroundChip = memo(function AvatarBackgroundChip({
  background: { id, label },
  selected,
  onPress,
}: Omit<Props<never, PremadeBackgroundId>, 'preset'> & { background: PremadeAvatarBackground }) {
  return (
    <ChipFrame
      label={label}
      selected={selected}
      size={BACKGROUND_CHIP_SIZE}
      opacityAtRest={0.9}
      backgroundColor={id}
      onPress={() => onPress(id)}
    />
  );
});
