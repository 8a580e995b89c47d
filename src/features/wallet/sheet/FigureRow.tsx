/*
 * Lays out one line of a money summary: the label takes the spare width, so the value stands at
 * the end, and digits of equal width keep figures in stacked rows aligned.
 */
import type { ReactNode } from 'react';

import type { ColorToken } from '@/theme/palette';
import { Box, Text } from '@/ui/primitives';

interface Props {
  label: string;
  value: string;
  isStrong?: boolean;
  /** Before the label. */
  icon?: ReactNode;
  /**
   * Colours the value alone; left out, the value is textPrimary.
   */
  color?: ColorToken;
}

/** An amount of money and what it is. */
export const FigureRow = ({ label, value, isStrong = false, icon, color }: Props) => (
  <Box flexDirection="row" alignItems="center" gap="space2">
    {icon}
    <Text variant={isStrong ? 'labelStrong' : 'label'} flex={1}>
      {label}
    </Text>
    <Text
      variant={isStrong ? 'bodyStrong' : 'labelStrong'}
      color={color ?? 'textPrimary'}
      fontVariant={['tabular-nums']}
    >
      {value}
    </Text>
  </Box>
);
