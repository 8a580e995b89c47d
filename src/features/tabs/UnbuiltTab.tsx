/*
 * Puts a tab's name and icon on an empty-state card within the shared tab frame; the name is a
 * translation key, so it is translated before it is shown.
 */
import { useTranslation } from 'react-i18next';

import type { TextKey } from '@/i18n/types';
import { EmptyStateCard } from '@/ui/frames/EmptyStateCard';
import { TabScreen } from '@/ui/frames/TabScreen';
import type { IconName } from '@/ui/iconGlyphs';

/** Says that a tab has no screen yet. */
export function UnbuiltTab({ name, icon }: { name: TextKey; icon: IconName }) {
  const { t } = useTranslation();
  return (
    <TabScreen>
      <EmptyStateCard title={t(name)} description={t('common.nothingHereYet')} icon={icon} />
    </TabScreen>
  );
}
