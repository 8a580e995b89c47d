/*
 * Holds the colours and texts for entries that are outside the contest, and the small pill that
 * shows them. OUTSIDE_ENTRY maps a status to icon, text key and look; a caller spreads that record
 * into the chip and passes the translated text as children. A chip given no look falls back to
 * PLAIN_CHIP.
 */
import type { ReactNode } from 'react';

import type { TextKey } from '@/i18n/types';
import type { ColorToken } from '@/theme/palette';
import { useRs } from '@/theme/theme';
import type { IconName } from '@/ui/iconGlyphs';
import { Box, Icon, LETTER_ROOM, Text } from '@/ui/primitives';

export interface ChipLook {
  fill: ColorToken;
  border: ColorToken;
  icon: ColorToken;
  ink: ColorToken;
}
/**
 * WAITING is spread from this look, so a change of fill or border here reaches waiting chips too,
 * but not LOST, which sets all four colours itself.
 */
export const PLAIN_CHIP: ChipLook = {
  fill: 'surfaceCard',
  border: 'borderDefault',
  icon: 'textSecondary',
  ink: 'textPrimary',
};

interface EntryState {
  icon: IconName;
  /**
   * A key and not a finished text, since the map is built once at load, before any component can
   * translate.
   */
  text: TextKey;
  look: ChipLook;
}
const WAITING: ChipLook = { ...PLAIN_CHIP, icon: 'warning500', ink: 'warning700' };
const LOST: ChipLook = { fill: 'no50', border: 'no50', icon: 'no700', ink: 'no700' };

/** Entries that don't take part, or not yet, by their status. */
export const OUTSIDE_ENTRY: ReadonlyMap<string, EntryState> = new Map<string, EntryState>([
  ['pending_payment', { icon: 'clock', text: 'fantasy.pendingPayment', look: WAITING }],
  ['rejected', { icon: 'close', text: 'fantasy.entryRejected', look: LOST }],
  ['voided', { icon: 'close', text: 'fantasy.voided', look: LOST }],
]);

/** One fact about an entry. */
export function FantasyEntryChip({
  icon,
  look = PLAIN_CHIP,
  children,
}: {
  icon: IconName;
  look?: ChipLook;
  children: ReactNode;
}) {
  const rs = useRs();
  return (
    <Box
      maxWidth="100%"
      flexDirection="row"
      alignItems="center"
      gap="space1"
      paddingHorizontal="space2"
      paddingVertical="space1"
      borderWidth={1}
      borderRadius="full"
      borderColor={look.border}
      backgroundColor={look.fill}
    >
      <Icon name={icon} size={rs(13)} color={look.icon} />
      <Text
        variant="captionStrong"
        color={look.ink}
        {...LETTER_ROOM}
        flexShrink={1}
        numberOfLines={1}
        fontVariant={['tabular-nums']}
      >
        {children}
      </Text>
    </Box>
  );
}
