/*
 * Draws the dark panel that counts a round down, says that it is being decided and then shows its
 * result, with the game's animation beside it. TablePlayfield hands everything but the animation
 * to RoundLines, or puts ClockNotice there while the status is locked. RoundLines chooses between
 * clock and told text from the status first and the result text second. No timer runs here:
 * clockLabel and progress have to come in anew for the clock and TimeBar to move.
 */
import type { ReactNode } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import Animated from 'react-native-reanimated';

import { useMotionDuration } from '@/theme/motion';
import { useRs, useTheme } from '@/theme/theme';
import { Box, Icon, LETTER_ROOM, Text } from '@/ui/primitives';

import type { RoundStatus } from '../rounds/roundClock';
import { TALL_LETTERS } from '../shapes/tallLetters';
import { FitLine } from './FitLine';
import { PlayfieldGlow } from './PlayfieldGlow';

/** "4:05" gives "04" and ":05". */
export function splitClock(clockLabel: string): { head: string; tail: string } {
  // The last colon counts, so only the seconds are cut off: "1:04:05" gives "1:04" and ":05".
  const cut = clockLabel.lastIndexOf(':');
  // A label without a colon, an empty one included, comes back whole and without padding.
  if (cut < 0) return { head: clockLabel, tail: '' };
  const head = clockLabel.slice(0, cut);
  // Only bare minutes are padded to two digits; a head that still has a colon already holds hours
  // and stays as it is.
  return { head: head.includes(':') ? head : head.padStart(2, '0'), tail: clockLabel.slice(cut) };
}

interface Props {
  status: RoundStatus;
  roundNo: string | null;
  clockLabel: string;
  /** What is left of the time, from 1 to 0. */
  progress: number | null;
  /**
   * Ignored while the round is open or rolling, so a text left from before can't show too early.
   */
  resultText: string | null;
  /** Over the clock while there is nothing to bet on: "Coin flip in". */
  throwInLabel: string;
  /** While the round is decided: "Flipping…". */
  inAirLabel: string;
  /** The game's own animation. */
  children: ReactNode;
}

/** The dark stage of a table: its clock or result, and the game beside it. */
export function TablePlayfield({ children, ...round }: Props) {
  const { shadows } = useTheme();
  const rs = useRs();
  return (
    <Box
      flexDirection="row"
      alignItems="center"
      gap="space3"
      minHeight={rs(124)}
      padding="space4"
      borderRadius="xl"
      overflow="hidden"
      backgroundColor="diceHeroDeep"
      style={shadows.elev2}
    >
      <PlayfieldGlow />
      <Box flex={1} minWidth={0} gap="space1">
        {round.status === 'locked' ? <ClockNotice /> : <RoundLines {...round} />}
      </Box>
      {children}
    </Box>
  );
}

/**
 * Three lines and a bar whose places are fixed; only their words change with the status.
 */
function RoundLines({
  status,
  roundNo,
  clockLabel,
  progress,
  resultText,
  throwInLabel,
  inAirLabel,
}: Omit<Props, 'children'>) {
  const { t } = useTranslation();
  const isRolling = status === 'rolling';
  // From here on a result means one that may be shown, not merely one that was passed in.
  const result = isRolling || status === 'open' ? null : resultText;
  // What stands in place of the clock: the in-air label while rolling, else the result. Null or
  // empty brings the clock back.
  const told = isRolling ? inAirLabel : result;
  const { head, tail } = splitClock(clockLabel);
  // Joined again after the padding, so "4:05" is shown and read as "04:05". An empty label stays
  // empty, and then a space holds the line and no time left is announced.
  const clock = head + tail;

  // While rolling, the throw-in label stands here, as there is no result yet and the status isn't
  // open.
  const overline = () => {
    if (result) return t('casino.resultLabel');
    return status === 'open' ? t('casino.betsCloseIn') : throwInLabel;
  };
  // The number of the round gives way to the notice of the next one once a result shows, and is
  // left out while rolling.
  const subline = () => {
    if (result) return t('casino.nextRoundStarting');
    return roundNo && !isRolling ? t('casino.roundHash', { roundNo }) : null;
  };

  // Every line keeps its place while it is empty, or all that stands below would jump.
  return (
    <>
      <Text variant="diceOverline" {...LETTER_ROOM} numberOfLines={2}>
        {overline()}
      </Text>
      {/* Stays while its text changes, or readers would miss the result; the seconds they needn't hear. */}
      <View aria-live={told ? 'polite' : 'off'}>
        {told ? (
          <FitLine variant="diceClock" smallest={0.4} style={TALL_LETTERS}>
            {told}
          </FitLine>
        ) : (
          <Text
            variant="diceClock"
            fontVariant={['tabular-nums']}
            allowFontScaling={false}
            numberOfLines={1}
            aria-label={clock ? t('casino.timeLeft', { clock }) : undefined}
          >
            {clock || '\u00A0'}
          </Text>
        )}
      </View>
      <FitLine variant="diceBody" color="diceHeroLabel">
        {subline() ?? '\u00A0'}
      </FitLine>
      <TimeBar left={progress} />
    </>
  );
}

/**
 * A full-width fill is slid to the left out of a track that clips it. With left at 0.25, gone is
 * 0.75 and the fill moves by -75% of its own width, so a quarter stays in sight.
 */
function TimeBar({ left }: { left: number | null }) {
  const { colors } = useTheme();
  const rs = useRs();
  const glideMs = useMotionDuration(900); // from one second of the clock to the next
  // Values outside 0 to 1 are clamped, so the fill never leaves a gap on its left. Null counts as
  // full, but the track is then invisible.
  const gone = 1 - Math.min(1, Math.max(0, left ?? 1));
  return (
    <View
      style={[
        styles.track,
        { height: rs(6), marginTop: rs(6), backgroundColor: colors.diceHeroTrack },
        left === null && styles.hidden,
      ]}
    >
      <Animated.View
        style={[
          styles.fill,
          {
            backgroundColor: colors.diceGold,
            transform: [{ translateX: `${-100 * gone}%` }],
            transitionProperty: 'transform',
            transitionDuration: glideMs,
            transitionTimingFunction: 'linear',
          },
        ]}
      />
    </View>
  );
}

/**
 * Takes the place of clock, result and time bar alike while the status is locked; the game's
 * animation stays beside it.
 */
function ClockNotice() {
  const { t } = useTranslation();
  const rs = useRs();
  return (
    <Box flexDirection="row" gap="space2">
      <Icon name="clock" size={rs(20)} stroke={2.25} color="diceGold" />
      <Box flex={1} gap="space1">
        <Text variant="diceLabel" color="diceOnDark">
          {t('casino.clockOffTitle')}
        </Text>
        <Text variant="diceBody" color="diceHeroLabel">
          {t('casino.clockOffBody')}
        </Text>
      </Box>
    </Box>
  );
}

/**
 * Hidden works through opacity so that the track keeps its height in the column.
 */
const styles = StyleSheet.create({
  track: { width: '78%', borderRadius: 999, overflow: 'hidden' },
  fill: { width: '100%', height: '100%', borderRadius: 999 },
  hidden: { opacity: 0 },
});
