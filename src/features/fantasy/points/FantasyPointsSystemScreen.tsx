/*
 * Shows the points rules for one format at a time, chosen by tabs below the header. A single read,
 * which isn't told the format, brings the rules; `pointsRuleSections` picks out the chosen
 * format's sections at each render, so changing tab starts no read of its own.
 */
import { useState } from 'react';
import { useTranslation } from 'react-i18next';

import { StackSubScreen } from '@/ui/frames/StackSubScreen';
import { Box } from '@/ui/primitives';

import { type FantasyPointsFormat, POINTS_FORMATS, pointsRuleSections } from '../data/pointsRules';
import { useFantasyPointsRules } from '../data/reads';
import { BelowHeader } from '../kit/BelowHeader';
import { FantasyListState } from '../kit/FantasyListState';
import { FantasyUnderlineTabs } from '../kit/FantasyUnderlineTabs';
import { PointsSection } from './PointsSection';

/**
 * Indexed with each of `POINTS_FORMATS`, so a new format needs an entry here; `as const` keeps the
 * exact text keys for the typed `t`.
 */
const FORMAT_KEY = {
  t20: 'fantasy.formatT20',
  ipl: 'fantasy.formatIpl',
  odi: 'fantasy.formatOdi',
  test: 'fantasy.formatTest',
} as const;

/** How players earn points in each kind of match. */
export function FantasyPointsSystemScreen() {
  const { t } = useTranslation();
  const [format, setFormat] = useState<FantasyPointsFormat>('t20');
  const { rules, loading, error } = useFantasyPointsRules();
  // An error counts only while there are no rules: after a failed later read, those already held
  // stay on screen.
  return (
    <StackSubScreen title={t('fantasy.pointSystem')}>
      <BelowHeader>
        <FantasyUnderlineTabs
          tabs={POINTS_FORMATS.map((key) => ({ key, label: t(FORMAT_KEY[key]) }))}
          active={format}
          onSelect={setFormat}
        />
      </BelowHeader>
      <Box gap="space5" paddingHorizontal="pageGutter" paddingTop="space4">
        <FantasyListState loading={loading} error={!rules && error}>
          {rules &&
            pointsRuleSections(rules, format).map((section) => (
              <PointsSection key={section.key} section={section} />
            ))}
        </FantasyListState>
      </Box>
    </StackSubScreen>
  );
}
