/*
 * Puts an icon and a one-line label side by side in the same colour; the label shrinks and is cut
 * off when the row is narrow.
 */
import { useRs } from '@/theme/theme';
import type { IconName } from '@/ui/iconGlyphs';
import { Box, Icon, LETTER_ROOM, Text } from '@/ui/primitives';

interface Props {
  icon: IconName;
  label: string;
  strong?: boolean;
  positive?: boolean;
}

/** A small figure behind its icon. */
export function FantasyStat({ icon, label, strong = false, positive = false }: Props) {
  const rs = useRs();
  // positive outranks strong for the colour, while either of them makes the label bold.
  const color = positive ? 'yes700' : strong ? 'textPrimary' : 'textSecondary';
  return (
    <Box flexDirection="row" alignItems="center" gap="space1" flexShrink={1} minWidth={0}>
      <Icon name={icon} size={rs(14)} color={color} />
      <Text
        variant={strong || positive ? 'captionStrong' : 'caption'}
        color={color}
        {...LETTER_ROOM}
        flexShrink={1}
        numberOfLines={1}
        fontVariant={['tabular-nums']}
      >
        {label}
      </Text>
    </Box>
  );
}
