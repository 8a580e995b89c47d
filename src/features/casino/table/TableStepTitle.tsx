import { useWindowDimensions } from 'react-native';

import { Box, Text } from '@/ui/primitives';

import { FitLine } from './FitLine';

/** Heads a step of the table: "Pick a side". */
export function TableStepTitle({ title, hint }: { title: string; hint?: string }) {
  const isBeside = useWindowDimensions().fontScale <= 1; // beside larger letters it would be cut off
  return (
    <Box
      flexDirection={isBeside ? 'row' : 'column'}
      alignItems={isBeside ? 'baseline' : 'stretch'}
      gap="space2"
    >
      <Text variant="diceSection" role="heading" flexShrink={1}>
        {title}
      </Text>
      {hint && (
        <FitLine variant="diceBody" smallest={0.8} {...(isBeside && { flex: 1, textAlign: 'right' })}>
          {hint}
        </FitLine>
      )}
    </Box>
  );
}
