/*
 * Draws a button that hands its market number to onRemove and leaves the removal, its failure and
 * any message to the caller.
 */
import { memo } from 'react';
import { useTranslation } from 'react-i18next';
import { Pressable } from 'react-native';

import { Box, Icon, LETTER_ROOM, Text } from '@/ui/primitives';

interface Props {
  marketNo: string;
  /**
   * The memo compares props by identity, so a callback made anew on each render of the parent
   * makes the button render again, too.
   */
  onRemove: (marketNo: string) => void;
}

/** The foot of a market's card in a filter of chosen markets. */
export const RemoveFromFilterButton = memo(function RemoveFromFilterButton({ marketNo, onRemove }: Props) {
  const { t } = useTranslation();
  const label = t('filters.removeFromFilter');
  return (
    <Pressable role="button" aria-label={label} hitSlop={6} onPress={() => onRemove(marketNo)}>
      <Box
        flexDirection="row"
        alignItems="center"
        justifyContent="center"
        gap="space2"
        minHeight={36}
        borderTopWidth={1}
        borderColor="surfaceDivider"
      >
        <Icon name="minus" size={16} color="no500" />
        <Text variant="captionStrong" color="no500" {...LETTER_ROOM} numberOfLines={1}>
          {label}
        </Text>
      </Box>
    </Pressable>
  );
});
