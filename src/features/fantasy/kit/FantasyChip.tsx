/*
 * Draws the area's pill-shaped buttons and the sideways scrolling row that holds them. A chip
 * keeps no state: its caller says whether it is active, and that sets both the colours and the
 * pressed state.
 */
import type { ReactNode } from 'react';
import { Pressable, ScrollView } from 'react-native';

import { useRs, useTheme } from '@/theme/theme';
import { pressedState } from '@/ui/buttons/pressedState';
import { Box, LETTER_ROOM, Text } from '@/ui/primitives';

interface Props {
  label: string;
  active: boolean;
  onPress: () => void;
  compact?: boolean;
  small?: boolean;
}

/** All of them are 44 units tall to a finger. */
const SIZES = {
  usual: { height: 44, margin: 0 },
  compact: { height: 36, margin: 4 },
  small: { height: 28, margin: 8 },
};

export function FantasyChip({ label, active, onPress, compact = false, small = false }: Props) {
  const rs = useRs();
  // `small` wins if both flags are set. The margin becomes padding of the Pressable around the
  // coloured pill, so a small chip is 8 + 28 + 8 = 44 units to press.
  const { height, margin } = SIZES[small ? 'small' : compact ? 'compact' : 'usual'];
  return (
    <Pressable
      role="button"
      {...pressedState(active)}
      onPress={onPress}
      style={{ paddingVertical: rs(margin) }}
    >
      <Box
        minHeight={rs(height)}
        justifyContent="center"
        paddingHorizontal={small ? 'space2' : 'space3'}
        borderRadius="full"
        backgroundColor={active ? 'brand600' : 'surfaceInput'}
      >
        <Text
          variant={small ? 'captionStrong' : 'label'}
          color={active ? 'textOnBrand' : 'textPrimary'}
          {...LETTER_ROOM}
          numberOfLines={1}
        >
          {label}
        </Text>
      </Box>
    </Pressable>
  );
}

interface RowProps {
  /** Within the page's gutter: scrolls out to the edges of the screen. */
  toEdges?: boolean;
  children: ReactNode;
}

export function FantasyChipRow({ toEdges = false, children }: RowProps) {
  const rs = useRs();
  const { pageGutter } = useTheme().spacing;
  // The negative margin widens the scroll view by one gutter on each side, and equal padding
  // inside moves the first chip back into line with the page.
  const beyond = toEdges ? pageGutter : 0;
  return (
    <ScrollView
      horizontal
      showsHorizontalScrollIndicator={false}
      style={{ flexGrow: 0, marginHorizontal: -beyond }}
      contentContainerStyle={{ gap: rs(8), paddingHorizontal: beyond }}
    >
      {children}
    </ScrollView>
  );
}
