/*
 * Draws the coloured band at the top of a player's page: the picture on the left, credits and
 * total points on the right. It works from its props alone and leaves the choice of side colour to
 * the caller. Credits go through `fantasyCredit` before they are formatted, as in the match rows,
 * so both places show them alike.
 */
import { useTranslation } from 'react-i18next';

import { useRs } from '@/theme/theme';
import { Box, Text } from '@/ui/primitives';

import { formatFantasyCredits, formatFantasyPoints } from '../data/format';
import type { FantasyPlayerDetail } from '../data/players';
import { fantasyCredit } from '../data/teamRules';
import { FantasyPlayerAvatar } from '../kit/FantasyPlayerAvatar';

interface Props {
  player: FantasyPlayerDetail;
  /** Which of the two colours the player's side has. */
  side: number;
}

export function FantasyPlayerHero({ player, side }: Props) {
  const { t } = useTranslation();
  const rs = useRs();
  const { imageUrl, teamShortName, credit, summary } = player;
  // The ring is the border of an outer box; its padding lets a thin strip of the band's colour
  // show between ring and picture.
  return (
    <Box
      flexDirection="row"
      alignItems="center"
      justifyContent="space-between"
      paddingHorizontal="pageGutter"
      paddingVertical="space4"
      backgroundColor="brand600"
    >
      <Box borderWidth={2} borderColor="textOnBrand" borderRadius="full" style={{ padding: rs(2) }}>
        <FantasyPlayerAvatar imageUrl={imageUrl} side={side} size={72} teamCode={teamShortName} />
      </Box>
      <Box flexDirection="row" style={{ gap: rs(28) }}>
        <Figure label={t('fantasy.creditsLabel')} value={formatFantasyCredits(fantasyCredit(credit))} />
        <Figure label={t('fantasy.pointsLabel')} value={formatFantasyPoints(summary.totalPoints)} />
      </Box>
    </Box>
  );
}

/**
 * The label is dimmed by opacity, so it keeps the same on-brand colour as the figure below it.
 */
const Figure = ({ label, value }: { label: string; value: string }) => (
  <Box alignItems="center">
    <Text variant="caption" color="textOnBrand" style={{ opacity: 0.8 }}>
      {label}
    </Text>
    <Text variant="h1" color="textOnBrand" fontVariant={['tabular-nums']}>
      {value}
    </Text>
  </Box>
);
