/*
 * Shows two radio groups side by side, one for the language and one for light or dark. Neither
 * keeps a selection of its own: a press goes to `setLocale` or `setTheme`, and the marked segment
 * follows from what i18n and the theme report on the next render. `PillGroup` gives the frame and
 * the group's name, `Segment` one choice in it.
 */
import type { ReactNode } from 'react';
import { useTranslation } from 'react-i18next';
import { Pressable } from 'react-native';

import { useSetLocale } from '@/api/appLanguage';
import { useToast } from '@/core/show';
import { coerceLocale, LOCALE_OPTIONS, usePreferencesActions } from '@/core/store/preferences';
import { useIsDarkAppearance, useRs, useTheme } from '@/theme/theme';
import { Box, Icon, Text } from '@/ui/primitives';

/**
 * `value` is both what `setTheme` receives and what is compared with the current appearance, so
 * the two must keep the same words. `label` is a translation key, looked up at render so that it
 * follows a change of language.
 */
const APPEARANCES = [
  { value: 'light', label: 'theme.light', icon: 'sun' },
  { value: 'dark', label: 'theme.dark', icon: 'moon' },
] as const;

/**
 * The title is used twice, as visible text and as the group's spoken name. The hidden overflow
 * cuts the fill of an end segment to the rounded frame.
 */
const PillGroup = ({ title, children }: { title: string; children: ReactNode }) => (
  <Box gap="space1">
    <Text variant="microBold" color="textSecondary" textTransform="uppercase" letterSpacing={0.6}>
      {title}
    </Text>
    <Box
      role="radiogroup"
      aria-label={title}
      flexDirection="row"
      alignSelf="flex-start"
      borderWidth={1}
      borderRadius="full"
      borderColor="borderDefault"
      backgroundColor="surfaceCard"
      overflow="hidden"
    >
      {children}
    </Box>
  </Box>
);

interface SegmentProps {
  /**
   * Spoken instead of the children, which are just a short form or an icon: a reader hears the
   * language's full name.
   */
  label: string;
  selected: boolean;
  onPress: () => void;
  children: ReactNode;
}

/**
 * The look is flatter than the touch area: with `rs` at a scale of 1, 32 high plus a slop of 6
 * above and 6 below makes 44, equal to the least width. The slop reaches up and down only, so
 * neighbours in the row do not overlap.
 */
function Segment({ label, selected, onPress, children }: SegmentProps) {
  const rs = useRs();
  const { borderRadii, colors, spacing } = useTheme();
  return (
    <Pressable
      role="radio"
      aria-checked={selected}
      aria-label={label}
      hitSlop={{ top: 6, bottom: 6 }}
      onPress={onPress}
      style={{
        minWidth: rs(44),
        minHeight: rs(32),
        alignItems: 'center',
        justifyContent: 'center',
        paddingHorizontal: spacing.space2,
        borderRadius: borderRadii.full,
        backgroundColor: selected ? colors.brand600 : 'transparent',
      }}
    >
      {children}
    </Pressable>
  );
}

/** Language and appearance, for those who have no settings screen yet. */
export function AuthPreferenceRow() {
  const { t, i18n } = useTranslation();
  const rs = useRs();
  const locale = coerceLocale(i18n.language); // the stored one's texts may not have arrived
  const { show } = useToast();
  // A failed change leaves no mark in this row, so the toast is how the user learns of it.
  const { setLocale } = useSetLocale({ onError: () => show(t('common.somethingWentWrong'), 'error') });
  const { setTheme } = usePreferencesActions();
  // Reduced to the two values of `APPEARANCES`, so exactly one segment is marked, also when
  // nothing was ever chosen here.
  const appearance = useIsDarkAppearance() ? 'dark' : 'light';
  // Must be given the same test as the segment's `selected`, or the ink would not suit the fill
  // behind it.
  const ink = (selected: boolean) => (selected ? 'textOnBrand' : 'textSecondary');

  return (
    <Box flexDirection="row" justifyContent="space-between" paddingHorizontal="space6" paddingTop="space3">
      <PillGroup title={t('settings.language')}>
        {LOCALE_OPTIONS.map(({ value, nativeLabel, shortLabel }) => (
          <Segment
            key={value}
            label={nativeLabel}
            selected={value === locale}
            onPress={() => void setLocale(value)} // also the one that is shown, while another's texts are on their way
          >
            <Text variant="captionStrong" color={ink(value === locale)}>
              {shortLabel}
            </Text>
          </Segment>
        ))}
      </PillGroup>
      <PillGroup title={t('settings.appearance')}>
        {APPEARANCES.map(({ value, label, icon }) => (
          // The one that is shown can be pressed too: it then stays, whatever the phone's own appearance does.
          <Segment
            key={value}
            label={t(label)}
            selected={value === appearance}
            onPress={() => setTheme(value)}
          >
            <Icon name={icon} size={rs(16)} stroke={2} color={ink(value === appearance)} />
          </Segment>
        ))}
      </PillGroup>
    </Box>
  );
}
