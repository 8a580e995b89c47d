/*
 * Lays out one entry in two columns: label over time on the left, amount over an optional note and
 * status on the right. The left column may shrink to nothing, so a long label is cut before it
 * pushes the amount out.
 */
import type { ColorToken } from '@/theme/palette';
import { Box, LETTER_ROOM, Text } from '@/ui/primitives';

/**
 * Texts come ready to show; the row formats nothing.
 */
interface Props {
  label: string;
  time: string;
  amount: string;
  amountColor?: ColorToken;
  note?: string;
  status?: string;
  statusColor?: ColorToken;
}

/**
 * Shared by all texts but the amount.
 */
const ONE_LINE = { ...LETTER_ROOM, numberOfLines: 1 };

/** What was asked for or promised and when, how much it is, and how that stands. */
export const MoneyRow = ({ label, time, amount, amountColor, note, status, statusColor }: Props) => (
  <Box flexDirection="row" gap="space3">
    <Box flex={1} minWidth={0} gap="space1">
      <Text variant="labelStrong" {...ONE_LINE}>
        {label}
      </Text>
      <Text variant="caption" color="textPlaceholder" {...ONE_LINE}>
        {time}
      </Text>
    </Box>
    <Box alignItems="flex-end" gap="space1">
      <Text variant="bodyStrong" color={amountColor} fontVariant={['tabular-nums']} numberOfLines={1}>
        {amount}
      </Text>
      {note && (
        <Text variant="caption" {...ONE_LINE}>
          {note}
        </Text>
      )}
      {status && (
        <Text variant="captionStrong" color={statusColor} {...ONE_LINE}>
          {status}
        </Text>
      )}
    </Box>
  </Box>
);
