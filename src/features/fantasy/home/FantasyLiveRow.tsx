/*
 * Draws a card-like button with a dot, a title, the number of matches in play and a call to view
 * them. It holds no state and doesn't check the count, so the parent decides when it is shown.
 */
import { memo } from 'react';
import { useTranslation } from 'react-i18next';
import { Pressable } from 'react-native';

import { useRs } from '@/theme/theme';
import { Box, Icon, LETTER_ROOM, Text } from '@/ui/primitives';

import { pressedStyle } from '../kit/pressedStyle';

interface Props {
  /** How many matches are in play. */
  count: number;
  onPress: () => void;
}

/** Leads to the matches in play. */
export const FantasyLiveRow = memo(function FantasyLiveRow({ count, onPress }: Props) {
  const { t } = useTranslation();
  const rs = useRs();
  // The three texts are kept in variables because each is both drawn and read out: joined with '.
  // ' they make one label for the whole button.
  const title = t('fantasy.liveNow');
  // In i18next count fills in the number and also picks the plural form, so it has to keep that
  // name.
  const inPlay = t('fantasy.liveInPlay', { count });
  const action = t('fantasy.viewLive');
  return (
    <Box paddingHorizontal="pageGutter">
      <Pressable
        role="button"
        aria-label={[title, inPlay, action].join('. ')}
        onPress={onPress}
        style={pressedStyle}
      >
        <Box
          flexDirection="row"
          alignItems="center"
          gap="space3"
          padding="space3"
          borderWidth={1}
          borderColor="borderDefault"
          borderRadius="lg"
          backgroundColor="surfaceCard"
        >
          <Box width={rs(8)} height={rs(8)} borderRadius="full" backgroundColor="no500" />
          <Box flex={1} minWidth={0}>
            <Text variant="labelStrong" {...LETTER_ROOM} numberOfLines={1}>
              {title}
            </Text>
            <Text variant="caption" color="textSecondary" {...LETTER_ROOM} numberOfLines={1}>
              {inPlay}
            </Text>
          </Box>
          <Box flexDirection="row" alignItems="center" gap="space1">
            <Text variant="labelStrong" color="brand600" {...LETTER_ROOM}>
              {action}
            </Text>
            <Icon name="chevRight" size={rs(14)} color="brand600" />
          </Box>
        </Box>
      </Pressable>
    </Box>
  );
});
