/*
 * Draws a checkbox row with a label and, if known, a count at its end. Whether it is ticked comes
 * from the caller, and a press only reports back, so without a new value for checked the box stays
 * as it was.
 */
import { Pressable } from 'react-native';

import { useRs } from '@/theme/theme';
import { pressOnSpace } from '@/ui/buttons/pressOnSpace';
import { Box, Icon, LETTER_ROOM, Text } from '@/ui/primitives';

interface Props {
  label: string;
  /** Of the markets behind it. */
  count?: number;
  checked: boolean;
  onPress: () => void;
}

/** One value of a filter, to be ticked. */
export function OptionRow({ label, count, checked, onPress }: Props) {
  const rs = useRs();
  // The box is drawn by hand, so the role and aria-checked are what tell assistive technology its
  // state. The count isn't part of the row's label. It is compared with undefined so that a count
  // of 0 still shows.
  return (
    <Pressable
      role="checkbox"
      aria-checked={checked}
      aria-label={label}
      onPress={onPress}
      {...pressOnSpace(onPress)}
    >
      <Box flexDirection="row" alignItems="center" gap="space3" paddingHorizontal="space3" minHeight={44}>
        <Box
          width={rs(18)}
          height={rs(18)}
          alignItems="center"
          justifyContent="center"
          borderRadius="xs"
          borderWidth={2}
          borderColor={checked ? 'brand500' : 'borderStrong'}
          backgroundColor={checked ? 'brand500' : undefined}
        >
          {checked && <Icon name="check" size={rs(12)} stroke={2.5} color="textOnBrand" />}
        </Box>
        <Text
          variant={checked ? 'labelStrong' : 'bodySm'}
          color={checked ? 'textPrimary' : 'textBody'}
          flex={1}
          {...LETTER_ROOM}
          numberOfLines={1}
        >
          {label}
        </Text>
        {count !== undefined && (
          <Text variant="caption" fontVariant={['tabular-nums']}>
            {count}
          </Text>
        )}
      </Box>
    </Pressable>
  );
}
