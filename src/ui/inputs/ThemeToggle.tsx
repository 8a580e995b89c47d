import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { Pressable, StyleSheet, View } from 'react-native';
import Animated from 'react-native-reanimated';

import { usePreferencesActions, useThemePreference } from '@/core/store/preferences';
import { useRs, useTheme } from '@/theme/theme';

import { pressedState } from '../buttons/pressedState';
import { Box, Icon, LETTER_ROOM, Text } from '../primitives';
import { useSlide } from './useSlidingSegmentIndicator';

const OPTIONS = [
  { value: 'system', label: 'theme.auto', icon: 'contrast' },
  { value: 'light', label: 'theme.light', icon: 'sun' },
  { value: 'dark', label: 'theme.dark', icon: 'moon' },
] as const;

const GAP = 4;
const INSET = 4;

interface Props {
  /** The container gives the margins. */
  embedded?: boolean;
  /** Icons alone, beside the caption. */
  compact?: boolean;
}

/** The choice between the phone's, the light and the dark appearance. */
export function ThemeToggle({ embedded = false, compact = false }: Props) {
  const { t } = useTranslation();
  const rs = useRs();
  const { borderRadii, colors, spacing } = useTheme();
  const preference = useThemePreference();
  const { setTheme } = usePreferencesActions();
  const [trackWidth, setTrackWidth] = useState(0);

  const inner = Math.max(0, trackWidth - 2 * INSET);
  const measured = inner > 0 ? (inner - (OPTIONS.length - 1) * GAP) / OPTIONS.length : 0;
  const segmentWidth = compact ? rs(40) : measured;
  const chosen = OPTIONS.findIndex(({ value }) => value === preference);
  const highlight = useSlide(segmentWidth > 0 ? chosen * (segmentWidth + GAP) : null, OPTIONS.length);

  const caption = (
    <Text
      variant="micro"
      color="textSecondary"
      textTransform="uppercase"
      letterSpacing={0.4}
      {...LETTER_ROOM}
      numberOfLines={1}
      flexShrink={1}
    >
      {t('settings.appearance')}
    </Text>
  );

  const track = (
    <View
      testID="track"
      onLayout={compact ? undefined : ({ nativeEvent }) => setTrackWidth(nativeEvent.layout.width)}
      style={[
        {
          flexDirection: 'row',
          gap: rs(GAP),
          padding: spacing.space1,
          borderRadius: borderRadii.lg,
          backgroundColor: colors.surfaceInput,
        },
        compact ? styles.atEnd : { minWidth: 0 },
      ]}
    >
      {segmentWidth > 0 && (
        <Animated.View
          testID="highlight"
          style={[
            styles.highlight,
            { width: segmentWidth, borderRadius: borderRadii.md, backgroundColor: colors.brand600 },
            highlight,
          ]}
        />
      )}
      {OPTIONS.map(({ value, label, icon }) => {
        const selected = value === preference;
        const ink = selected ? 'textOnBrand' : 'textBody';
        return (
          <Pressable
            key={value}
            role="button"
            {...pressedState(selected)}
            aria-label={`${t(label)} mode`}
            hitSlop={4}
            onPress={() => setTheme(value)}
            style={[
              styles.segment,
              { gap: rs(6) },
              compact
                ? { width: rs(40), minHeight: rs(36), paddingVertical: rs(6) }
                : { flex: 1, minHeight: 44, paddingVertical: rs(10) },
            ]}
          >
            <Icon name={icon} size={rs(compact ? 18 : 16)} stroke={2} color={ink} />
            {!compact && (
              <Text variant="label" color={ink} {...LETTER_ROOM} numberOfLines={1} flexShrink={1}>
                {t(label)}
              </Text>
            )}
          </Pressable>
        );
      })}
      {/* Laid over the track: a border of the track itself would take width from the segments alone. */}
      <View style={[styles.border, { borderColor: colors.borderDefault, borderRadius: borderRadii.lg }]} />
    </View>
  );

  if (compact) {
    return (
      <Box flexDirection="row" alignItems="center" gap="space3">
        {caption}
        {track}
      </Box>
    );
  }
  return (
    <View style={{ marginTop: embedded ? 0 : rs(16) }}>
      <View style={{ paddingHorizontal: embedded ? 0 : rs(24), paddingBottom: rs(6) }}>{caption}</View>
      <View style={{ marginHorizontal: embedded ? 0 : spacing.pageGutter }}>{track}</View>
    </View>
  );
}

const styles = StyleSheet.create({
  atEnd: { marginLeft: 'auto', flexShrink: 0 },
  highlight: { position: 'absolute', top: INSET, bottom: INSET, left: INSET, pointerEvents: 'none' },
  segment: { flexDirection: 'row', alignItems: 'center', justifyContent: 'center' },
  border: { ...StyleSheet.absoluteFill, borderWidth: 1, pointerEvents: 'none' },
});
