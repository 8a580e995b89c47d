import { useTranslation } from 'react-i18next';

import { usePreferencesActions, useThemePreference } from '@/core/store/preferences';
import { useRs } from '@/theme/theme';

import { Box, Icon, LETTER_ROOM, Text } from '../primitives';
import { SegmentToggle } from './SegmentToggle';

const OPTIONS = [
  { value: 'system', label: 'theme.auto', icon: 'contrast' },
  { value: 'light', label: 'theme.light', icon: 'sun' },
  { value: 'dark', label: 'theme.dark', icon: 'moon' },
] as const;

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
  const preference = useThemePreference();
  const { setTheme } = usePreferencesActions();
  return (
    <SegmentToggle
      caption={t('settings.appearance')}
      options={OPTIONS}
      chosen={preference}
      onChoose={setTheme}
      labelOf={({ label }) => `${t(label)} mode`}
      marginTop={embedded ? 0 : 16}
      embedded={embedded}
      compactWidth={compact ? 40 : undefined}
      draw={({ label, icon }, ink) => (
        <Box
          flexDirection="row"
          alignItems="center"
          style={{ gap: rs(6), paddingVertical: rs(compact ? 6 : 10) }}
        >
          <Icon name={icon} size={rs(compact ? 18 : 16)} stroke={2} color={ink} />
          {!compact && (
            <Text variant="label" color={ink} {...LETTER_ROOM} numberOfLines={1} flexShrink={1}>
              {t(label)}
            </Text>
          )}
        </Box>
      )}
    />
  );
}
