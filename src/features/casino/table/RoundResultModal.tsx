/*
 * Opens a dialog over the table once a round has a result and tells in colours and words what the
 * user got back. The result prop alone opens and closes it, while a copy in state keeps the card
 * filled during the fade out. ResultCard chooses the colours and useResultTexts the words; both
 * compare won with staked, so a change to that test has to be made in both. The button and the
 * system's request to close end in the same onClose, and the dialog goes only when the caller then
 * passes a null result.
 */
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { Pressable, StyleSheet, useWindowDimensions } from 'react-native';

import { round2 } from '@/market/money';
import { WEB_APP_MAX_WIDTH } from '@/theme/layout';
import { useReducedMotion } from '@/theme/motion';
import { useRs, useTheme } from '@/theme/theme';
import { Box, Text } from '@/ui/primitives';
import { Dialog } from '@/ui/sheets/Dialog';

import { formatDiceRupees } from '../bets/tableMoney';
import type { RoundResult } from '../rounds/roundResults';
import { TALL_LETTERS } from '../shapes/tallLetters';
import { FitLine } from './FitLine';
import { WinRays } from './WinRays';

/**
 * Used twice, as the scrim's side padding and in the card's width, which must agree. With a window
 * of 360 the card is 360 - 2 * 24 = 312 wide.
 */
const MARGIN = 24;

interface Props {
  /** Open while there is one. */
  result: RoundResult | null;
  /** The game's name, or that of its result. */
  overline: string;
  /** How the round ended: "HEADS". */
  value: string;
  /**
   * Has to clear the result in the owner's state, as nothing here hides the dialog by itself.
   */
  onClose: () => void;
}

/** Tells what a round has brought the user. */
export function RoundResultModal({ result, overline, value, onClose }: Props) {
  // With reduced motion the dialog goes at once, without a fade.
  const still = useReducedMotion();
  // Its texts stay while it fades away.
  const [shown, setShown] = useState({ result, overline, value });
  // Set during the render, so the new texts are there before anything is painted. The test stops
  // the loop: once copied, result and value equal the shown ones. A null result is never copied,
  // and a change of overline alone isn't either.
  if (result && (result !== shown.result || value !== shown.value)) setShown({ result, overline, value });
  return (
    <Dialog
      visible={result !== null}
      transparent
      statusBarTranslucent
      animationType={still ? 'none' : 'fade'}
      onRequestClose={onClose}
      aria-label={overline}
    >
      <Box
        flex={1}
        alignItems="center"
        justifyContent="center"
        backgroundColor="diceScrim"
        tabIndex={-1}
        style={styles.scrim}
      >
        {shown.result && <ResultCard {...shown} result={shown.result} onClose={onClose} />}
      </Box>
    </Dialog>
  );
}

/**
 * Here won is all that came back, stake included. Staked 100 and won 40 gives a down of 60, told
 * as a partial return. The difference is rounded because subtracting decimals leaves tails, as 0.3
 * - 0.1 gives 0.19999999999999998.
 */
function useResultTexts({ won, staked, pending }: RoundResult) {
  const { t } = useTranslation();
  const amounts = { staked: formatDiceRupees(staked), down: formatDiceRupees(round2(staked - won)) };
  const amount = formatDiceRupees(won);
  // Getting exactly the stake back counts as a win too. Only this case looks at pending.
  if (won >= staked) {
    return {
      headline: t('casino.youWonBang', { amount }),
      body: t(pending ? 'casino.wonPendingBody' : 'casino.wonBody', amounts),
    };
  }
  // Less than the stake, but not nothing: the headline names what came back and the body gets the
  // amounts to explain the rest.
  if (won > 0)
    return { headline: t('casino.youGotBack', { amount }), body: t('casino.partialBody', amounts) };
  // Nothing came back, so the headline names the stake; won would read as zero.
  return {
    headline: t('casino.youLostAmount', { amount: amounts.staked }),
    body: t('casino.lostBody', amounts),
  };
}

/**
 * Takes a result that can't be null, which is why the modal checks shown.result before drawing it.
 */
function ResultCard({ result, overline, value, onClose }: Props & { result: RoundResult }) {
  const { t } = useTranslation();
  const { shadows } = useTheme();
  const { width } = useWindowDimensions();
  const { headline, body } = useResultTexts(result);
  // A partial return has the colours of a loss, though its headline speaks of money got back.
  const isWin = result.won >= result.staked;
  const ink = isWin ? 'diceYesInk' : 'diceNoInk';
  return (
    <Box
      role="alert"
      aria-modal
      accessibilityLiveRegion="assertive"
      width={Math.min(width, WEB_APP_MAX_WIDTH) - 2 * MARGIN}
      alignItems="center"
      gap="space2"
      padding="space5"
      borderRadius="xl"
      overflow="hidden"
      backgroundColor={isWin ? 'diceYes' : 'diceNo'}
      style={shadows.elev3}
    >
      {isWin && <WinRays />}
      <Text variant="diceOverline" color={ink} textAlign="center">
        {overline}
      </Text>
      <FitLine
        variant="diceBigNumber"
        color={ink}
        fontVariant={['tabular-nums']}
        textAlign="center"
        smallest={0.3}
        style={TALL_LETTERS}
      >
        {value}
      </FitLine>
      <Text variant="diceWin" color={ink} fontVariant={['tabular-nums']} textAlign="center">
        {headline}
      </Text>
      <Text variant="diceBody" color={ink} opacity={0.85} fontVariant={['tabular-nums']} textAlign="center">
        {body}
      </Text>
      <NextRoundButton label={t('casino.nextRound')} onPress={onClose} />
    </Box>
  );
}

/**
 * Starts nothing itself: its press is the modal's onClose, and the label only says what the user
 * goes on to.
 */
function NextRoundButton({ label, onPress }: { label: string; onPress: () => void }) {
  const { colors, borderRadii, spacing } = useTheme();
  const rs = useRs();
  return (
    <Pressable
      role="button"
      onPress={onPress}
      style={({ pressed }) => [
        styles.button,
        {
          minHeight: rs(46),
          marginTop: spacing.space3,
          borderRadius: borderRadii.lg,
          backgroundColor: colors.diceHeroDeep,
          opacity: pressed ? 0.85 : 1,
        },
      ]}
    >
      <Text variant="diceKey" color="diceOnDark" textAlign="center">
        {label}
      </Text>
    </Pressable>
  );
}

/**
 * The scrim can take focus through its tabIndex of -1, and the outline of width 0 keeps a browser
 * from drawing a ring around the whole screen.
 */
const styles = StyleSheet.create({
  scrim: { paddingHorizontal: MARGIN, outlineStyle: 'solid', outlineWidth: 0 },
  button: { alignSelf: 'stretch', alignItems: 'center', justifyContent: 'center', padding: 8 },
});
