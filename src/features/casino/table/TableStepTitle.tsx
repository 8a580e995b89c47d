import { Box, LETTER_ROOM, Text } from '@/ui/primitives';

/** Heads a step of the table: "Pick a side". */
export const TableStepTitle = ({ title, hint }: { title: string; hint?: string }) => (
  <Box flexDirection="row" alignItems="baseline" gap="space2">
    <Text variant="diceSection" role="heading" flexShrink={1} {...LETTER_ROOM} numberOfLines={1}>
      {title}
    </Text>
    {hint && (
      <Text variant="diceBody" flex={1} textAlign="right" {...LETTER_ROOM} numberOfLines={1}>
        {hint}
      </Text>
    )}
  </Box>
);
