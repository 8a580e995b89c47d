import { Box, LETTER_ROOM, Text } from '@/ui/primitives';

import { FitLine } from './FitLine';

/** Heads a step of the table: "Pick a side". */
export const TableStepTitle = ({ title, hint }: { title: string; hint?: string }) => (
  <Box flexDirection="row" alignItems="baseline" gap="space2">
    <Text variant="diceSection" role="heading" flexShrink={1} {...LETTER_ROOM} numberOfLines={1}>
      {title}
    </Text>
    {hint && (
      <FitLine variant="diceBody" flex={1} textAlign="right" smallest={0.8}>
        {hint}
      </FitLine>
    )}
  </Box>
);
