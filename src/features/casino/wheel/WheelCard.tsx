/*
 * Shows the stage of the wheel game: a caption with a countdown or result, the round number, the
 * wheel and a progress bar. All of it derives from the phase, the revealed result and that
 * result's name. The result arrives before its name does, and in between the card still counts as
 * busy, so the words don't give away where the wheel will stop.
 */
import { useState } from 'react';
import { useTranslation } from 'react-i18next';

import { useRs, useTheme } from '@/theme/theme';
import { Box, Text } from '@/ui/primitives';

import { TALL_LETTERS } from '../shapes/tallLetters';
import { FitLine } from '../table/FitLine';
import type { GameTable } from '../table/useGameTable';
import type { WheelMetadata, WheelResult } from './wheelRound';
import { WheelSpinner } from './WheelSpinner';

interface Props {
  table: Pick<GameTable<WheelMetadata>, 'phase' | 'clock' | 'roundNo'>;
  segments: WheelMetadata['segments'];
  /** The result on which the wheel lands, and its name once it has. */
  reveal: WheelResult | null;
  resultName: string | null;
}

/** The wheel mustn't jump when a line beside it goes. */
const KEEPS_ROOM = '\u00a0';

/** The stage of the game: its clock or result, and the wheel. */
export function WheelCard({ table, segments, reveal, resultName }: Props) {
  const { phase, clock, roundNo } = table;
  const { t } = useTranslation();
  const { shadows, spacing } = useTheme();
  const rs = useRs();
  // Stays 0 until the first layout, and the wheel is drawn only once the room inside the padding
  // is known.
  const [width, setWidth] = useState(0);
  const spinning = phase === 'rolling';
  // Outlasts the rolling phase: a result without its name means that the wheel hasn't landed yet.
  const isBusy = spinning || (reveal !== null && resultName === null);
  // Once betting is open the countdown takes over, even if the last result's name is still there.
  const tells = resultName !== null && !isBusy && phase !== 'open';

  // The order matters: a locked table hides the large line whatever else holds, and a busy one
  // comes before result and countdown.
  const line = () => {
    if (phase === 'locked') return { over: t('casino.clockOffTitle'), big: null };
    if (isBusy) return { over: t('casino.bettingClosed'), big: t('casino.wheelSpinning') };
    if (tells) return { over: t('casino.resultLabel'), big: resultName };
    return {
      over: t(phase === 'open' ? 'casino.betsCloseIn' : 'casino.wheelSpinIn'),
      big: clock.clockLabel,
    };
  };
  const { over, big } = line();
  // A revealed result keeps its own round number, as the table may have moved on to the next
  // round. While busy without a result no number is shown, and the blank keeps the line's height.
  const shownRound = reveal?.roundNo ?? (isBusy ? null : roundNo);
  const labels = {
    blue: t('casino.wheelColor.blue'),
    green: t('casino.wheelColor.green'),
    purple: t('casino.wheelColor.purple'),
    gold: t('casino.wheelColor.gold'),
  };
  return (
    <Box
      alignItems="center"
      gap="space2"
      padding="space4"
      borderRadius="xl"
      backgroundColor="diceCard"
      style={shadows.elev2}
      onLayout={({ nativeEvent }) => setWidth(Math.round(nativeEvent.layout.width - 2 * spacing.space4))}
    >
      <Text variant="diceMicro">{over}</Text>
      {big !== null && (
        <FitLine
          variant="diceClock"
          color="diceInk"
          fontVariant={['tabular-nums']}
          aria-live={isBusy || tells ? 'polite' : 'off'}
          style={TALL_LETTERS}
        >
          {big}
        </FitLine>
      )}
      <Text variant="diceBody">
        {shownRound === null ? KEEPS_ROOM : t('casino.roundHash', { roundNo: shownRound })}
      </Text>
      {width > 0 && (
        <WheelSpinner
          size={Math.min(width, 9 * rs(48))}
          segments={segments}
          labels={labels}
          spinning={spinning}
          landedSegment={reveal?.wheelSegment ?? null}
          hubLabel={tells ? resultName : t('casino.wheelHubSpin')}
        />
      )}
      <Progress share={isBusy || tells ? null : clock.progress} />
    </Box>
  );
}

/** Keeps its room without a share, too. */
const Progress = ({ share }: { share: number | null }) => (
  <Box
    width="80%"
    height={6}
    borderRadius="full"
    overflow="hidden"
    backgroundColor="diceChip"
    opacity={share === null ? 0 : 1}
  >
    <Box
      height="100%"
      backgroundColor="diceGold"
      style={{ width: `${Math.min(1, Math.max(0, share ?? 0)) * 100}%` }}
    />
  </Box>
);
