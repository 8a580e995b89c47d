/*
 * Draws the chances of both players as one bar between two percentages. Each part grows by its
 * player's percent and takes that player's tone, or a neutral white where tennisSideTones gives
 * none. The ball lies over the joint, and a single label reads out the title, both names and both
 * chances.
 */
import { memo, useMemo } from 'react';
import { useTranslation } from 'react-i18next';

import type { TennisPlayer } from '@/features/sports/matches/tennisMatch';
import { tennisSideTones } from '@/features/sports/tennis/tennisSideTones';
import { tennisHero } from '@/theme/mediaColors';
import { useRs } from '@/theme/theme';
import { Box, Text } from '@/ui/primitives';

import type { TennisWinChance } from './tennisWinChance';

interface Props {
  player1: TennisPlayer;
  player2: TennisPlayer;
  chance: TennisWinChance;
}

/** For a player without a colour that can be told from the other's. */
const NEUTRAL = { player1: 'rgba(255,255,255,0.92)', player2: 'rgba(255,255,255,0.38)' };
/**
 * The ball has a negative margin of half its size on either side, so it takes no room in the row:
 * 16 wide, less 8 and 8. The two parts therefore meet under its centre, and their lengths stay
 * true to the percentages.
 */
const BALL = 16;
const END = 8;

/** Both chances as two parts of one bar, with a ball where they meet. */
export const TennisWinChanceBar = memo(function TennisWinChanceBar({ player1, player2, chance }: Props) {
  const { t } = useTranslation();
  const rs = useRs();
  // Both colours go in together because the tones depend on the pair. Depending on the colours and
  // not on the players avoids new work when a player object is replaced by an equal one.
  const tones = useMemo(() => tennisSideTones(player1.color, player2.color), [player1.color, player2.color]);
  const title = t('tennis.winChance');
  const end = rs(END);
  // With a basis of 0 only the percent decides the length: at 66 and 34 a bar of 300 splits into
  // 198 and 102. At 0 the part vanishes and the ball sits on the end of the bar.
  const half = (percent: number) => ({ flexGrow: percent, flexBasis: 0, height: rs(8) });
  return (
    <Box
      accessible
      role="img"
      aria-label={`${title}: ${player1.name} ${chance.player1}%, ${player2.name} ${chance.player2}%`}
      gap="space1"
    >
      <Text variant="caption" textAlign="center">
        {title}
      </Text>
      <Box flexDirection="row" alignItems="center">
        <Percent value={chance.player1} align="left" />
        <Box flex={1} flexDirection="row" alignItems="center">
          <Box
            testID="tennis-chance-player1"
            style={{
              ...half(chance.player1),
              borderTopLeftRadius: end,
              borderBottomLeftRadius: end,
              backgroundColor: tones.first?.fill ?? NEUTRAL.player1,
            }}
          />
          <Box
            zIndex={1}
            width={rs(BALL)}
            height={rs(BALL)}
            borderRadius="full"
            borderWidth={2}
            style={{
              marginHorizontal: -rs(BALL) / 2,
              borderColor: tennisHero.bg,
              backgroundColor: tennisHero.ball,
            }}
          />
          <Box
            testID="tennis-chance-player2"
            style={{
              ...half(chance.player2),
              borderTopRightRadius: end,
              borderBottomRightRadius: end,
              backgroundColor: tones.second?.fill ?? NEUTRAL.player2,
            }}
          />
        </Box>
        <Percent value={chance.player2} align="right" />
      </Box>
    </Box>
  );
});

/**
 * The fixed width keeps the bar equally long whether the value is "5%" or "100%".
 */
const Percent = ({ value, align }: { value: number; align: 'left' | 'right' }) => (
  <Text variant="labelStrong" width={useRs()(44)} textAlign={align} fontVariant={['tabular-nums']}>
    {value}%
  </Text>
);
