/*
 * Draws the card above the tabs: tournament and match, the prize pool, a bar with the places
 * taken, an optional closed label and a line of short facts. It keeps no state and works its texts
 * out of the contest. Being memoised, it is drawn again for new props only if the contest object
 * or the label has changed, though the screen makes a new element each time.
 */
import { memo } from 'react';
import { useTranslation } from 'react-i18next';

import { useRs } from '@/theme/theme';
import { Box, Icon, LETTER_ROOM, Text } from '@/ui/primitives';

import { fantasyFillRatio, formatFantasyMinor } from '../data/contests';
import type { FantasyContestDetail } from '../data/entries';
import { formatMatchDetail } from '../data/format';

/**
 * The label arrives already translated; null leaves its line out.
 */
interface Props {
  contest: FantasyContestDetail['contest'];
  /** Why nobody can join any more. */
  statusLabel: string | null;
}

/**
 * Digits of equal width keep the numbers from shifting as they change. The array stands outside
 * the component, so each drawing passes the same one.
 */
const FIGURES = ['tabular-nums' as const];

/** What a contest is about: its prizes, and how full it is. */
export const FantasyContestSummary = memo(function FantasyContestSummary({ contest, statusLabel }: Props) {
  const { t } = useTranslation();
  const rs = useRs();
  const { tournamentName, flexible, max, current, spotsLeft, capacity } = contest;
  // Without this text and a tournament name, the whole head of the card is left out, so that no
  // empty box takes up a gap.
  const match = formatMatchDetail(contest);
  // A flexible contest shows the pool as it stands now, with the highest possible one in a line of
  // its own below; any other shows the maximum as its pool.
  const pool = formatFantasyMinor((flexible ? current : max)?.prizePoolMinor);
  // For a contest that isn't flexible the last entry is no text, and it is filtered out before
  // joining so that no separator is left hanging. An unknown number of winners is shown as 0.
  const facts = [
    t('fantasy.winners', { count: max?.winnerCount ?? 0 }),
    t('fantasy.firstPrize', { prize: formatFantasyMinor(max?.firstPrizeMinor) }),
    flexible && t('fantasy.flexible'),
  ];
  // The bar's inner box takes its width from the fill ratio as a percentage: a ratio of 0.25 gives
  // 25%. The outer box cuts off whatever would reach past its rounded ends.
  return (
    <Box
      gap="space3"
      margin="pageGutter"
      padding="space4"
      borderWidth={1}
      borderColor="borderDefault"
      borderRadius="lg"
      backgroundColor="surfaceCard"
    >
      {(tournamentName || match) && (
        <Box>
          {tournamentName && (
            <Text variant="captionStrong" {...LETTER_ROOM} numberOfLines={1}>
              {tournamentName}
            </Text>
          )}
          {match && (
            <Text variant="caption" {...LETTER_ROOM} numberOfLines={1}>
              {match}
            </Text>
          )}
        </Box>
      )}
      <Box flexDirection="row" alignItems="center" gap="space3">
        <Box flex={1} minWidth={0}>
          <Text variant="label">{t(flexible ? 'fantasy.currentPool' : 'fantasy.prizePoolLabel')}</Text>
          <Text variant="heroValue" numberOfLines={1} adjustsFontSizeToFit fontVariant={FIGURES}>
            {pool}
          </Text>
          {flexible && (
            <Text variant="caption" fontVariant={FIGURES}>
              {`${t('fantasy.maxPool')} ${formatFantasyMinor(max?.prizePoolMinor)}`}
            </Text>
          )}
        </Box>
        <Box padding="space3" borderRadius="full" backgroundColor="warning50">
          <Icon name="trophy" size={rs(28)} color="warning700" />
        </Box>
      </Box>
      <Box gap="space2">
        <Box height={rs(4)} overflow="hidden" borderRadius="full" backgroundColor="surfaceDivider">
          <Box
            height="100%"
            width={`${fantasyFillRatio(contest) * 100}%`}
            borderRadius="full"
            backgroundColor="brand600"
          />
        </Box>
        <Box flexDirection="row" justifyContent="space-between" gap="space3">
          <Text variant="captionStrong" color="brand600" fontVariant={FIGURES}>
            {t('fantasy.spotsLeft', { left: spotsLeft })}
          </Text>
          <Text variant="caption" fontVariant={FIGURES}>
            {t('fantasy.spotsTotal', { count: capacity })}
          </Text>
        </Box>
      </Box>
      {statusLabel && (
        <Text variant="labelStrong" color="no700" textAlign="center">
          {statusLabel}
        </Text>
      )}
      <Text variant="caption" color="textBody" fontVariant={FIGURES}>
        {facts.filter(Boolean).join(' · ')}
      </Text>
    </Box>
  );
});
