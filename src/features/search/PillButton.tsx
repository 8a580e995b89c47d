/*
 * Draws a rounded, bordered button with an icon and a one-line label, where the tone picks one ink
 * for icon, label and chevron alike, and the chevron appears only when `open` is given.
 */
import { Pressable } from 'react-native';

import { useRs } from '@/theme/theme';
import { Reach } from '@/ui/buttons/Reach';
import type { IconName } from '@/ui/iconGlyphs';
import { Box, Icon, LETTER_ROOM, Text } from '@/ui/primitives';

/**
 * Unscaled: it goes through `rs` and serves as a minimum, so taller text can still stretch the
 * pill.
 */
export const PILL_HEIGHT = 32;

/**
 * Theme colours by tone. The keys are also the allowed values of `tone`, so a further tone needs
 * just an entry here.
 */
const INK = { plain: 'textPrimary', accent: 'brand600', danger: 'no500' } as const;

interface Props {
  icon: IconName;
  label: string;
  tone?: keyof typeof INK;
  /** Only of a pill that opens a panel. */
  open?: boolean;
  onPress: () => void;
}

/** A small action of the search. */
export function PillButton({ icon, label, tone = 'plain', open, onPress }: Props) {
  const rs = useRs();
  const ink = INK[tone];
  return (
    <Pressable role="button" aria-expanded={open} aria-label={label} hitSlop={6} onPress={onPress}>
      <Reach />
      <Box
        flexDirection="row"
        alignItems="center"
        gap="space1"
        paddingHorizontal="space3"
        borderWidth={1}
        borderRadius="full"
        borderColor="borderDefault"
        style={{ minHeight: rs(PILL_HEIGHT) }}
      >
        <Icon name={icon} size={rs(14)} color={ink} />
        <Text variant="captionStrong" color={ink} {...LETTER_ROOM} numberOfLines={1}>
          {label}
        </Text>
        {open !== undefined && <Icon name={open ? 'chevUp' : 'chevDown'} size={rs(14)} color={ink} />}
      </Box>
    </Pressable>
  );
}
