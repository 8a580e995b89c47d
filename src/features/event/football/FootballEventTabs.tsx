import { memo, useMemo } from 'react';
import { useTranslation } from 'react-i18next';

import { SegmentedControl } from '@/ui/inputs/SegmentedControl';

type Tab = 'markets' | 'timeline' | 'stats' | 'lineups';

interface Props {
  tabs: readonly Tab[];
  value: Tab;
  onChange: (tab: Tab) => void;
}

/** Chooses between a match's markets and what is known of the match; nothing where there are only markets. */
export const FootballEventTabs = memo(function FootballEventTabs({ tabs, value, onChange }: Props) {
  const { t } = useTranslation();
  const options = useMemo(
    () => tabs.map((tab) => ({ value: tab, label: t(`football.tabs.${tab}`) })),
    [tabs, t],
  );
  if (options.length < 2) return null;
  return <SegmentedControl variant="underline" {...{ options, value, onChange }} />;
});
