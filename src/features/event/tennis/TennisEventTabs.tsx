import { memo, useMemo } from 'react';
import { useTranslation } from 'react-i18next';

import { SegmentedControl } from '@/ui/inputs/SegmentedControl';

type Tab = 'markets' | 'stats';

interface Props {
  tabs: readonly Tab[];
  value: Tab;
  onChange: (tab: Tab) => void;
}

/** Chooses between a match's markets and its figures; nothing where there are only markets. */
export const TennisEventTabs = memo(function TennisEventTabs({ tabs, value, onChange }: Props) {
  const { t } = useTranslation();
  const options = useMemo(
    () => tabs.map((tab) => ({ value: tab, label: t(`tennis.tabs.${tab}`) })),
    [tabs, t],
  );
  if (options.length < 2) return null;
  return <SegmentedControl variant="underline" {...{ options, value, onChange }} />;
});
