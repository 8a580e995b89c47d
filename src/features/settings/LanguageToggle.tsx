import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { Pressable, StyleSheet, View } from 'react-native';
import Animated from 'react-native-reanimated';

import { useSetLocale } from '@/api/appLanguage';
import { useMePreferences } from '@/api/useMePreferences';
import { useToast } from '@/core/show';
import { coerceLocale, LOCALE_OPTIONS, useLocalePreference } from '@/core/store/preferences';
import { useRs, useTheme } from '@/theme/theme';
import { pressedState } from '@/ui/buttons/pressedState';
import { useSlide } from '@/ui/inputs/useSlidingSegmentIndicator';
import { LETTER_ROOM, Text } from '@/ui/primitives';

const GAP = 4;
const INSET = 4;

interface Props {
  /** The container gives the margins. */
  embedded?: boolean;
  /** Short names, beside the caption. */
  compact?: boolean;
  showFeedback?: boolean;
}

/** The choice of the language, for the app and for what the servers write. */
export function LanguageToggle({ embedded = false, compact = false, showFeedback = true }: Props) {
  const { t, i18n } = useTranslation();
  const rs = useRs();
  const { borderRadii, colors, spacing } = useTheme();
  const { show } = useToast();
  const { preferences } = useMePreferences();
  const deviceLocale = useLocalePreference();
  const locale = coerceLocale(preferences?.locale ?? deviceLocale);
  const { setLocale } = useSetLocale({
    // The language may have changed since this was drawn, and the words are to be in the one that holds now.
    onSuccess: () => showFeedback && show(i18n.t('settings.localeUpdated'), 'success'),
    onError: () => showFeedback && show(i18n.t('settings.localeUpdateFailed'), 'error'),
  });
  const [trackWidth, setTrackWidth] = useState(0);

  const inner = trackWidth - 2 * INSET - (LOCALE_OPTIONS.length - 1) * GAP;
  const segmentWidth = compact ? rs(48) : Math.max(0, inner / LOCALE_OPTIONS.length);
  const chosen = LOCALE_OPTIONS.findIndex(({ value }) => value === locale);
  const indicator = useSlide(
    segmentWidth > 0 ? chosen * (segmentWidth + GAP) : null,
    LOCALE_OPTIONS.length,
    220,
  );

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
      {t('settings.language')}
    </Text>
  );
  const track = (
    <View
      onLayout={compact ? undefined : ({ nativeEvent }) => setTrackWidth(nativeEvent.layout.width)}
      style={[
        styles.track,
        { borderRadius: borderRadii.lg, backgroundColor: colors.surfaceInput },
        compact && styles.atEnd,
      ]}
    >
      {segmentWidth > 0 && (
        <Animated.View
          style={[
            styles.indicator,
            { width: segmentWidth, borderRadius: borderRadii.md, backgroundColor: colors.brand600 },
            indicator,
          ]}
        />
      )}
      {LOCALE_OPTIONS.map(({ value, label, nativeLabel, shortLabel }) => {
        const selected = value === locale;
        return (
          <Pressable
            key={value}
            role="button"
            {...pressedState(selected)}
            aria-label={label}
            hitSlop={4}
            onPress={() => !selected && void setLocale(value)}
            style={[
              styles.segment,
              compact ? { width: rs(48), minHeight: rs(36) } : { flex: 1, minHeight: 44 },
            ]}
          >
            <Text
              variant={compact ? 'caption' : 'label'}
              color={selected ? 'textOnBrand' : 'textBody'}
              {...LETTER_ROOM}
              numberOfLines={1}
            >
              {compact ? shortLabel : nativeLabel}
            </Text>
          </Pressable>
        );
      })}
      {/* Laid over the track: a border of the track itself would take width from the segments alone. */}
      <View style={[styles.border, { borderColor: colors.borderDefault, borderRadius: borderRadii.lg }]} />
    </View>
  );

  if (compact) {
    return (
      <View style={[styles.line, { gap: spacing.space3 }]}>
        {caption}
        {track}
      </View>
    );
  }
  return (
    <View style={{ marginTop: rs(embedded ? 12 : 16) }}>
      <View style={{ paddingHorizontal: embedded ? 0 : rs(24), paddingBottom: rs(6) }}>{caption}</View>
      <View style={{ marginHorizontal: embedded ? 0 : spacing.pageGutter }}>{track}</View>
    </View>
  );
}

const styles = StyleSheet.create({
  line: { flexDirection: 'row', alignItems: 'center' },
  track: { flexDirection: 'row', gap: GAP, padding: INSET },
  atEnd: { marginLeft: 'auto', flexShrink: 0 },
  indicator: { position: 'absolute', top: INSET, bottom: INSET, left: INSET, pointerEvents: 'none' },
  segment: { alignItems: 'center', justifyContent: 'center' },
  border: { ...StyleSheet.absoluteFill, borderWidth: 1, pointerEvents: 'none' },
});
