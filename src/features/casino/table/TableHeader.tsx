/*
 * Draws the top row of a table: a way back, the game's title, the wallet and a way to the rules.
 * It keeps no state; amounts come in as ready text and presses go out through the callbacks. The
 * title takes the width that the others leave and may shrink its letters to fit. Both round
 * buttons share HeaderButton and differ only in icon, colours and shadow.
 */
import { useTranslation } from 'react-i18next';
import { Pressable, StyleSheet } from 'react-native';

import type { ColorToken } from '@/theme/palette';
import { useRs, useTheme } from '@/theme/theme';
import { Reach } from '@/ui/buttons/Reach';
import type { IconName } from '@/ui/iconGlyphs';
import { Box, Icon, LETTER_ROOM, Text } from '@/ui/primitives';

import { FitLine } from './FitLine';

interface Props {
  title: string;
  /** What can be spent, as text; null while it isn't known. */
  walletAmount: string | null;
  /**
   * Called on a press of the left button; where it leads is up to the screen.
   */
  onBack: () => void;
  onHelp: () => void;
}

/**
 * A null walletAmount leaves out the whole box, and the title widens into its place. An empty
 * string would still draw the box with its caption.
 */
export function TableHeader({ title, walletAmount, onBack, onHelp }: Props) {
  const { t } = useTranslation();
  const { shadows } = useTheme();
  return (
    <Box flexDirection="row" alignItems="center" gap="space3">
      <HeaderButton
        icon="chevLeft"
        stroke={2.5}
        ink="diceInk"
        face="diceCard"
        raised
        label={t('common.goBack')}
        onPress={onBack}
      />
      <FitLine variant="diceTitle" role="heading" flex={1} smallest={0.5}>
        {title}
      </FitLine>
      {walletAmount !== null && (
        <Box
          alignItems="flex-end"
          paddingHorizontal="space3"
          paddingVertical="space1"
          borderRadius="lg"
          backgroundColor="diceCard"
          style={shadows.elev1}
        >
          <Text variant="diceMicro" {...LETTER_ROOM} numberOfLines={1}>
            {t('casino.wallet')}
          </Text>
          <Text variant="diceLabel" fontVariant={['tabular-nums']} numberOfLines={1}>
            {walletAmount}
          </Text>
        </Box>
      )}
      <HeaderButton
        icon="info"
        stroke={2.25}
        ink="diceGold"
        face="diceBar"
        label={t('casino.howToPlay')}
        onPress={onHelp}
      />
    </Box>
  );
}

/**
 * The look of one button, with colours given as names of theme tokens and not as values.
 */
interface HeaderButtonProps {
  icon: IconName;
  stroke: number;
  ink: ColorToken;
  face: ColorToken;
  /**
   * Adds the small shadow; the help button goes without it.
   */
  raised?: boolean;
  /**
   * The only name a screen reader has for the button, since it shows nothing but an icon.
   */
  label: string;
  onPress: () => void;
}

/**
 * The face is a square of rs(40), and hitSlop adds 8 on each side: where rs gives 40, touches
 * count within 40 + 8 + 8 = 56. Without raised the style list holds a false, which React Native
 * skips.
 */
function HeaderButton({ icon, stroke, ink, face, raised = false, label, onPress }: HeaderButtonProps) {
  const { colors, borderRadii, shadows } = useTheme();
  const rs = useRs();
  return (
    <Pressable
      role="button"
      aria-label={label}
      hitSlop={8}
      onPress={onPress}
      style={({ pressed }) => [
        styles.button,
        raised && shadows.elev1,
        {
          width: rs(40),
          height: rs(40),
          borderRadius: borderRadii.lg,
          backgroundColor: colors[face],
          opacity: pressed ? 0.7 : 1,
        },
      ]}
    >
      <Reach />
      <Icon name={icon} size={rs(20)} stroke={stroke} color={ink} />
    </Pressable>
  );
}

/**
 * Only what never changes is here; size, corners and colours depend on the theme and the press, so
 * they are set at each render.
 */
const styles = StyleSheet.create({ button: { alignItems: 'center', justifyContent: 'center' } });
