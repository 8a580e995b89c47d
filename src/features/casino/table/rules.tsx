import type { ReactNode } from 'react';

import type { IconName } from '@/ui/iconGlyphs';
import { Box, Icon, Text } from '@/ui/primitives';

/** The pieces of a game's rules. */
export const RuleText = ({ children }: { children: ReactNode }) => (
  <Text variant="body" color="textSecondary">
    {children}
  </Text>
);

export function RuleHeading({ icon, children }: { icon?: IconName; children: ReactNode }) {
  return (
    <Box flexDirection="row" alignItems="center" gap="space2">
      {icon && <Icon name={icon} size={16} color="textPrimary" />}
      <Text variant="bodyStrong" color="textPrimary" role="heading">
        {children}
      </Text>
    </Box>
  );
}

/** Lines that are the same in every language. */
export const RuleList = ({ lines }: { lines: readonly string[] }) =>
  lines.map((line) => <RuleText key={line}>• {line}</RuleText>);

/** The smallest and the largest chip. */
export const STAKE_BOUNDS = ['Minimum stake accepted: ₹10', 'Maximum stake accepted: ₹500'];
