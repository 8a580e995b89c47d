/*
 * Draws a row of sports in which cricket is permanently active and pressing it does nothing. The
 * others are plain boxes and not chips: faded, without a press handler, and announced as disabled
 * buttons together with the coming-soon text.
 */
import { memo } from 'react';
import { useTranslation } from 'react-i18next';

import { useRs } from '@/theme/theme';
import { Box, LETTER_ROOM, Text } from '@/ui/primitives';

import { FantasyChip, FantasyChipRow } from '../kit/FantasyChip';

/**
 * Translation keys that also serve as React keys; as const keeps them as literal types instead of
 * plain strings.
 */
const TO_COME = ['fantasy.football', 'fantasy.basketball'] as const;

/** Cricket, and the sports that will follow it. */
export const FantasySportTabs = memo(function FantasySportTabs() {
  const { t } = useTranslation();
  const rs = useRs();
  const soon = t('fantasy.comingSoon');
  return (
    <Box paddingHorizontal="pageGutter">
      <FantasyChipRow toEdges>
        <FantasyChip compact active label={t('nav.cricket')} onPress={NOTHING} />
        {TO_COME.map((sport) => (
          <Box
            key={sport}
            accessible
            role="button"
            aria-disabled
            aria-label={`${t(sport)} · ${soon}`}
            flexDirection="row"
            alignItems="center"
            alignSelf="center"
            height={rs(36)}
            paddingHorizontal="space3"
            borderRadius="full"
            backgroundColor="surfaceInput"
            opacity={0.55}
            style={{ gap: rs(6) }}
          >
            <Text variant="labelStrong" color="textSecondary" {...LETTER_ROOM} numberOfLines={1}>
              {t(sport)}
            </Text>
            <Text variant="meta" color="textSecondary" {...LETTER_ROOM} numberOfLines={1}>
              {soon}
            </Text>
          </Box>
        ))}
      </FantasyChipRow>
    </Box>
  );
});

/**
 * May stand below the component, since it is read only on rendering, when the module has already
 * run.
 */
const NOTHING = () => {};
