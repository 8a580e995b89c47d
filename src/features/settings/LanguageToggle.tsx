import { useTranslation } from 'react-i18next';

import { useSetLocale } from '@/api/appLanguage';
import { isNetworkError } from '@/core/errors';
import { isCodeMissing } from '@/core/lateComponent';
import { isNewVersionOnline } from '@/core/newVersion';
import { useToast } from '@/core/show';
import { coerceLocale, LOCALE_OPTIONS } from '@/core/store/preferences';
import { SegmentToggle } from '@/ui/inputs/SegmentToggle';
import { LETTER_ROOM, Text } from '@/ui/primitives';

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
  const { show } = useToast();
  const locale = coerceLocale(i18n.language);
  const { setLocale } = useSetLocale({
    // The language may have changed since this was drawn, and the words are to be in the one that holds now.
    onSuccess: () => showFeedback && show(i18n.t('settings.localeUpdated'), 'success'),
    onError: (error) => {
      if (showFeedback) void explain(error).then((reason) => show(reason, 'error'));
    },
  });
  const explain = async (error: unknown) => {
    const isOutdated = isCodeMissing(error) && (await isNewVersionOnline().catch(() => false));
    if (isOutdated) return i18n.t('common.newVersionOnline');
    return isNetworkError(error) ? error : i18n.t('settings.localeUpdateFailed');
  };
  return (
    <SegmentToggle
      caption={t('settings.language')}
      options={LOCALE_OPTIONS}
      chosen={locale}
      onChoose={(value) => value !== locale && void setLocale(value)}
      labelOf={({ label }) => label}
      marginTop={embedded ? 12 : 16}
      embedded={embedded}
      compactWidth={compact ? 48 : undefined}
      draw={({ nativeLabel, shortLabel }, ink) => (
        <Text variant={compact ? 'caption' : 'label'} color={ink} {...LETTER_ROOM} numberOfLines={1}>
          {compact ? shortLabel : nativeLabel}
        </Text>
      )}
    />
  );
}
