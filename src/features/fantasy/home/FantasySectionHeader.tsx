/*
 * Draws the heading line of a section: optional leading content, the title, and at the end either
 * a button or plain text. The title takes the free width and is cut to one line, which keeps room
 * for what follows it.
 */
import type { ReactNode } from 'react';
import { Pressable } from 'react-native';

import { useRs } from '@/theme/theme';
import { Box, Icon, LETTER_ROOM, Text } from '@/ui/primitives';

import { pressedStyle } from '../kit/pressedStyle';

interface Props {
  title: string;
  /** Before the title. */
  leading?: ReactNode;
  /** At the end of the line, where nothing can be pressed. */
  meta?: string;
  actionLabel?: string;
  /**
   * The button needs both this and actionLabel; with only one of them, meta is shown if there is
   * any. When all three are given, the button wins and meta is left out.
   */
  onAction?: () => void;
}

export function FantasySectionHeader({ title, leading, meta, actionLabel, onAction }: Props) {
  const rs = useRs();
  return (
    <Box flexDirection="row" alignItems="center" gap="space2" minHeight={rs(32)}>
      {leading}
      <Text variant="h3" role="heading" flex={1} {...LETTER_ROOM} numberOfLines={1}>
        {title}
      </Text>
      {actionLabel && onAction ? (
        <Pressable role="button" hitSlop={8} onPress={onAction} style={pressedStyle}>
          <Box flexDirection="row" alignItems="center" minHeight={rs(32)} style={{ gap: rs(2) }}>
            <Text variant="labelStrong" color="brand600" {...LETTER_ROOM}>
              {actionLabel}
            </Text>
            <Icon name="chevRight" size={rs(16)} color="brand600" />
          </Box>
        </Pressable>
      ) : (
        meta && (
          <Text variant="meta" color="textSecondary" fontVariant={['tabular-nums']}>
            {meta}
          </Text>
        )
      )}
    </Box>
  );
}
