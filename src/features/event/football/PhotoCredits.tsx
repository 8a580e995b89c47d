/*
 * Shows a small button that unfolds the list of photo credits, which is closed at first. With no
 * credits neither the button nor the list appears.
 */
import { memo, useState } from 'react';
import { useTranslation } from 'react-i18next';
import { Pressable } from 'react-native';

import { useRs } from '@/theme/theme';
import { Reach } from '@/ui/buttons/Reach';
import { Box, Icon, LETTER_ROOM, Text } from '@/ui/primitives';

import type { PhotoCredit } from './lineupPlayers';

/** Who took the photos, for those who ask. */
export const PhotoCredits = memo(function PhotoCredits({ credits }: { credits: readonly PhotoCredit[] }) {
  const { t } = useTranslation();
  const rs = useRs();
  const [isOpen, setIsOpen] = useState(false);
  // Comes after the hooks, so their order holds even when the list goes from empty to filled.
  if (credits.length === 0) return null;
  // Name and credit together form the key, since either may occur more than once; the list must
  // not hold the same pair twice, or React would meet a duplicate key.
  return (
    <Box gap="space1">
      <Pressable
        role="button"
        aria-expanded={isOpen}
        hitSlop={8}
        onPress={() => setIsOpen(!isOpen)}
        style={{
          flexDirection: 'row',
          alignItems: 'center',
          alignSelf: 'flex-start',
          gap: 4,
          minHeight: rs(28),
        }}
      >
        <Reach />
        <Text variant="meta" {...LETTER_ROOM} numberOfLines={1}>
          {t('football.lineups.photoCredits')}
        </Text>
        <Icon name={isOpen ? 'chevUp' : 'chevDown'} size={rs(14)} color="textSecondary" />
      </Pressable>
      {isOpen &&
        credits.map(({ name, credit }) => (
          <Text key={`${name}|${credit}`} variant="footnote">{`${name} — ${credit}`}</Text>
        ))}
    </Box>
  );
});
