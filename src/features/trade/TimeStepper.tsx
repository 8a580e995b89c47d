/*
 * Shows a number between two step buttons and wraps it at both ends of its range. The value
 * belongs to the owner: a tap works out the next one and reports it through onChange, and the
 * display follows once the owner passes it back.
 */
import { useRs } from '@/theme/theme';
import { Box, Text } from '@/ui/primitives';

import { StepButton } from './StepButton';

interface Props {
  value: number;
  min: number;
  /**
   * Included in the range, as min is.
   */
  max: number;
  onChange: (value: number) => void;
  format?: (value: number) => string;
  accessibilityLabel: string;
}

const twoDigits = (value: number) => String(value).padStart(2, '0');

/** A number that goes round: from the last one up to the first, and back. */
export function TimeStepper({ value, min, max, onChange, format = twoDigits, accessibilityLabel }: Props) {
  const rs = useRs();
  const count = max - min + 1;
  // Counted from min, so ranges needn't start at 0: from 1 to 12, one down from 1 is (0 - 1 + 12)
  // % 12 = 11, and so 12. Without adding count, the remainder would be -1 and the result 0.
  const move = (by: number) => onChange(min + ((value - min + by + count) % count));
  return (
    <Box alignItems="center" gap="space1">
      <StepButton
        icon="chevUp"
        size={28}
        ground="round"
        accessibilityLabel={`Increase ${accessibilityLabel}`}
        onPress={() => move(1)}
      />
      <Text variant="numericXl" fontVariant={['tabular-nums']} textAlign="center" minWidth={rs(32)}>
        {format(value)}
      </Text>
      <StepButton
        icon="chevDown"
        size={28}
        ground="round"
        accessibilityLabel={`Decrease ${accessibilityLabel}`}
        onPress={() => move(-1)}
      />
    </Box>
  );
}
