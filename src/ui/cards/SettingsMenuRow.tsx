/*
 * Draws the rows of a settings screen. A menu row has an icon and a label, then either a switch or
 * a value with a chevron, and `toggle` picks between the two. The same row is built in both cases
 * and wrapped in a pressable only at the end.
 */
import { memo } from 'react';
import { Pressable } from 'react-native';

import type { ColorToken } from '@/theme/palette';
import { useRs } from '@/theme/theme';

import { Switch } from '../controls/Switch';
import type { IconName } from '../iconGlyphs';
import { Box, Icon, Text } from '../primitives';

interface Props {
  icon: IconName;
  label: string;
  value?: string;
  valueColor?: ColorToken;
  /**
   * Has no effect together with `toggle`.
   */
  onPress?: () => void;
  /** The last row of a group has no line below. */
  isLast?: boolean;
  /** A switch in place of value and chevron; the row itself then takes no press. */
  toggle?: { value: boolean; onValueChange: (next: boolean) => void; disabled?: boolean };
}

/**
 * `memo` compares props by reference, so a `toggle` object or an `onPress` made anew in each
 * render of the parent draws the row again.
 */
export const SettingsMenuRow = memo(function SettingsMenuRow({
  icon,
  label,
  value,
  valueColor = 'textSecondary',
  onPress,
  isLast = false,
  toggle,
}: Props) {
  const rs = useRs();
  const row = (
    <Box
      flexDirection="row"
      alignItems="center"
      minHeight={rs(44)}
      paddingVertical="space3"
      paddingHorizontal="cardPadding"
      borderBottomWidth={isLast ? 0 : 1}
      borderColor="neutral100"
      style={{ gap: rs(14) }}
    >
      <SettingsRowIcon name={icon} />
      <Text variant="label" color="textPrimary" flex={1}>
        {label}
      </Text>
      {toggle ? (
        <Switch {...toggle} accessibilityLabel={label} />
      ) : (
        <>
          {value && (
            <Text
              variant="caption"
              color={valueColor}
              fontVariant={['tabular-nums']}
              textAlign="right"
              style={{ maxWidth: '50%' }}
            >
              {value}
            </Text>
          )}
          <Icon name="chevRight" size={rs(18)} color="textPlaceholder" />
        </>
      )}
    </Box>
  );
  // With a toggle the switch must stay the only control: a pressable around it would put one
  // button inside another.
  if (!onPress || toggle) return row;
  return (
    <Pressable role="button" onPress={onPress}>
      {row}
    </Pressable>
  );
});

/**
 * `flexShrink` 0 keeps the tile square beside a long label.
 */
export function SettingsRowIcon({ name }: { name: IconName }) {
  const rs = useRs();
  return (
    <Box
      width={rs(28)}
      height={rs(28)}
      flexShrink={0}
      alignItems="center"
      justifyContent="center"
      backgroundColor="neutral100"
      style={{ borderRadius: rs(8) }}
    >
      <Icon name={name} size={rs(16)} color="textBody" />
    </Box>
  );
}

/**
 * Both texts may shrink, so a long label or value wraps instead of pushing the other out of the
 * row.
 */
export const SettingsValueRow = ({ label, value }: { label: string; value: string }) => (
  <Box
    flexDirection="row"
    alignItems="center"
    justifyContent="space-between"
    gap="space3"
    marginBottom="space1"
  >
    <Text variant="label" color="textBody" flexShrink={1}>
      {label}
    </Text>
    <Text variant="cardTitle" fontVariant={['tabular-nums']} textAlign="right" flexShrink={1}>
      {value}
    </Text>
  </Box>
);
