/*
 * Shows a panel whose contents follow the round's status. A locked round gets only a title, a
 * rolling one a small line about the run, and otherwise there is the clock with its bar, or the
 * result. A result is held back while the round is open or rolling, so that it never takes the
 * place of the countdown.
 */
import { useTranslation } from 'react-i18next';

import { Box, Text } from '@/ui/primitives';

import type { RoundStatus } from '../rounds/roundClock';
import { TALL_LETTERS } from '../shapes/tallLetters';
import { FitLine } from '../table/FitLine';

interface Props {
  status: RoundStatus;
  roundNo: string | null;
  clockLabel: string;
  /**
   * A share from 0 to 1, cut to that range when drawn; null leaves the bar out.
   */
  progress: number | null;
  resultText: string | null;
}

/** During the run: barricades and cars come from behind the panel. */
const SMALL = { fontSize: 24, lineHeight: 30 };

/** The clock over the road, and the result after the run. */
export function ChickenHud({ status, roundNo, clockLabel, progress, resultText }: Props) {
  const { t } = useTranslation();
  const rolling = status === 'rolling';
  const tells = resultText !== null && !rolling && status !== 'open';
  const round = roundNo === null ? null : t('casino.roundHash', { roundNo });

  // During the run the round's number stands up here, which is why the small line under the clock
  // leaves it out then. Without a number the general wording steps in.
  const overline = () => {
    if (tells) return t('casino.resultLabel');
    if (status === 'open') return t('casino.betsCloseIn');
    return (rolling ? round : null) ?? t('casino.chickenRunIn');
  };
  const panel = {
    margin: 'space3',
    padding: 'space3',
    alignSelf: 'flex-start',
    borderRadius: 'lg',
    backgroundColor: 'diceScrim',
  } as const;
  // Comes before everything else: a locked round shows neither clock nor result, even if a result
  // is given.
  if (status === 'locked') {
    return (
      <Box {...panel}>
        <Text variant="diceOverline">{t('casino.clockOffTitle')}</Text>
      </Box>
    );
  }
  const running = rolling ? t('casino.chickenRunning') : null;
  return (
    <Box {...panel} gap="space1">
      <Text variant="diceOverline">{overline()}</Text>
      <FitLine
        variant="diceClock"
        {...(rolling && SMALL)}
        fontVariant={['tabular-nums']}
        aria-live={rolling || tells ? 'polite' : 'off'}
        style={TALL_LETTERS}
      >
        {running ?? (tells ? resultText : clockLabel)}
      </FitLine>
      {round !== null && !rolling && !tells && (
        <Text variant="diceSmall" color="diceHeroLabel">
          {round}
        </Text>
      )}
      {progress !== null && !rolling && (
        <Box height={6} borderRadius="full" overflow="hidden" backgroundColor="diceHeroTrack">
          <Box
            height="100%"
            backgroundColor="diceGold"
            style={{ width: `${Math.min(1, Math.max(0, progress)) * 100}%` }}
          />
        </Box>
      )}
    </Box>
  );
}
