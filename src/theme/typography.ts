/*
 * Defines how text looks: the font files, the names they go by, and the variants with their
 * family, size, line height and colour. `type` builds most variants from a face and the sizes at
 * the design width. The theme resizes those in `scaledTextVariants` and lays them over
 * `textVariants`, so the ones listed only in the latter, such as the dice looks, keep their size
 * in every window. Colours are names that the theme resolves, so one table serves both
 * appearances. `withSystemFace` turns the looks into ones that need no loaded font.
 */
import { Inter_400Regular } from '@expo-google-fonts/inter/400Regular';
import { Inter_500Medium } from '@expo-google-fonts/inter/500Medium';
import { Inter_600SemiBold } from '@expo-google-fonts/inter/600SemiBold';
import { Inter_700Bold } from '@expo-google-fonts/inter/700Bold';
import { PlusJakartaSans_400Regular } from '@expo-google-fonts/plus-jakarta-sans/400Regular';
import { PlusJakartaSans_500Medium } from '@expo-google-fonts/plus-jakarta-sans/500Medium';
import { PlusJakartaSans_600SemiBold } from '@expo-google-fonts/plus-jakarta-sans/600SemiBold';
import { PlusJakartaSans_700Bold } from '@expo-google-fonts/plus-jakarta-sans/700Bold';
import { PlusJakartaSans_800ExtraBold } from '@expo-google-fonts/plus-jakarta-sans/800ExtraBold';
import type { TextStyle } from 'react-native';

import type { ColorToken } from './palette';

/** Each weight is a family of its own: name the family and leave `fontWeight` out (see `textVariants`). */
export const fontFamilies = {
  regular: 'PlusJakartaSans_400Regular',
  medium: 'PlusJakartaSans_500Medium',
  semiBold: 'PlusJakartaSans_600SemiBold',
  bold: 'PlusJakartaSans_700Bold',
  extraBold: 'PlusJakartaSans_800ExtraBold',
};

/**
 * Each font is registered under its key, so the keys must match the strings in `fontFamilies`
 * letter for letter. A renamed key would leave the variants asking for a family that does not
 * exist.
 */
export const fontsToLoad = {
  PlusJakartaSans_400Regular,
  PlusJakartaSans_500Medium,
  PlusJakartaSans_600SemiBold,
  PlusJakartaSans_700Bold,
  PlusJakartaSans_800ExtraBold,
  Inter_400Regular,
  Inter_500Medium,
  Inter_600SemiBold,
  Inter_700Bold,
};

/**
 * The same object under a second name, not a copy.
 */
export const allFontsToLoad = fontsToLoad;

/**
 * `color` replaces the one of `TextStyle` and accepts only names from the theme: 'textBody'
 * compiles, a hex value does not. `fontWeight` is allowed for the sake of `withSystemFace`.
 */
export type TextLook = Pick<
  TextStyle,
  'fontFamily' | 'fontWeight' | 'fontSize' | 'lineHeight' | 'letterSpacing' | 'textTransform' | 'fontVariant'
> & { color?: ColorToken };

/**
 * `more` is spread last, so it can replace what stands before it, above all the default colour:
 * `type('regular', 15, 22, { color: 'textBody' })` ends up with 'textBody' and not 'textPrimary'.
 * Without `more` the spread adds nothing.
 */
const type = (
  face: keyof typeof fontFamilies,
  fontSize: number,
  lineHeight: number,
  more?: TextLook,
): TextLook => ({
  fontFamily: fontFamilies[face],
  fontSize,
  lineHeight,
  color: 'textPrimary',
  ...more,
});

/** The variants that follow the window's width. */
export const scaledTextVariants = {
  display: type('bold', 32, 40, { letterSpacing: -0.5 }),
  h1: type('semiBold', 24, 32, { letterSpacing: -0.12 }),
  h2: type('semiBold', 20, 28),
  h3: type('semiBold', 17, 24),
  body: type('regular', 15, 22, { color: 'textBody' }),
  bodyStrong: type('semiBold', 15, 22),
  label: type('medium', 13, 18, { color: 'textSecondary' }),
  labelStrong: type('semiBold', 13, 18),
  bodySm: type('regular', 13, 18, { color: 'textBody' }),
  tabLabel: type('semiBold', 13, 18),
  microStrong: type('semiBold', 10, 12),
  note: type('regular', 11, 15, { color: 'textSecondary' }),
  noteStrong: type('semiBold', 11, 15),
  sectionOverline: type('semiBold', 11, 14, { letterSpacing: 0.6, textTransform: 'uppercase' }),
  labelBold: type('semiBold', 14, 20),
  caption: type('regular', 12, 16, { color: 'textSecondary' }),
  captionStrong: type('semiBold', 12, 16),
  captionBold: type('semiBold', 12, 16),
  microBold: type('semiBold', 10, 12),
  navLabel: type('semiBold', 10, 12),
  micro: type('medium', 11, 14, { color: 'textSecondary', letterSpacing: 0.44, textTransform: 'uppercase' }),
  footnote: type('regular', 10, 12, { color: 'textSecondary' }),
  meta: type('medium', 11, 14, { color: 'textSecondary' }),
  metaStrong: type('semiBold', 11, 14),
  ctaLabel: type('bold', 16, 22),
  amountStrong: type('bold', 15, 22),
  statValue: type('bold', 18, 24),
  currencyValue: type('semiBold', 24, 28),
  scoreValue: type('bold', 22, 28),
  heroValue: type('bold', 28, 34, { letterSpacing: -0.4 }),
  amountMd: type('bold', 24, 32),
  displayAmount: type('bold', 40, 44, { letterSpacing: -0.6 }),
  numericXl: type('bold', 22, 28),
  otpDigit: type('bold', 22, 28),
  numericLg: type('bold', 17, 24),
  subhead: type('semiBold', 18, 24),
  cardTitle: type('semiBold', 14, 20),
};

/**
 * The type scale at the design width. No variant sets a `fontWeight`: beside a family that already has its
 * weight, Android looks for a second, bold file and falls back to the system face, and browsers embolden
 * the letters once more.
 */
export const textVariants = {
  defaults: type('regular', 15, 22, { color: 'textBody' }),
  ...scaledTextVariants,
  tabular: { fontFamily: fontFamilies.regular, fontVariant: ['tabular-nums'] },
  tabularStrong: { fontFamily: fontFamilies.semiBold, fontVariant: ['tabular-nums'] },
  diceTitle: type('extraBold', 22, 28, { color: 'diceInk', letterSpacing: -0.4 }),
  diceClock: type('extraBold', 40, 46, { color: 'diceOnDark', letterSpacing: -1 }),
  diceBigNumber: type('extraBold', 80, 88, { color: 'diceYesInk', letterSpacing: -2 }),
  diceWin: type('extraBold', 26, 32, { color: 'diceYesInk', letterSpacing: -0.4 }),
  diceOverline: type('extraBold', 11, 14, {
    color: 'diceHeroLabel',
    letterSpacing: 1.4,
    textTransform: 'uppercase',
  }),
  diceMicro: type('bold', 11, 14, { color: 'diceInkMuted', letterSpacing: 1, textTransform: 'uppercase' }),
  diceHeading: type('extraBold', 16, 22, { color: 'diceInk' }),
  diceSection: type('extraBold', 16, 22, { color: 'diceInk' }),
  diceKey: type('extraBold', 16, 20, { color: 'diceInk' }),
  diceLabel: type('bold', 14, 18, { color: 'diceInk' }),
  diceSmall: type('bold', 13, 17, { color: 'diceInk' }),
  diceBody: type('medium', 13, 18, { color: 'diceInkMuted' }),
  yes: { color: 'actionYes500' },
  no: { color: 'actionNo500' },
  warn: { color: 'warning500' },
  info: { color: 'info500' },
  muted: { color: 'textSecondary' },
} satisfies Record<string, TextLook>;

/** The same looks in the phone's own face, for when a font could not be loaded. */
export function withSystemFace<K extends string>(looks: Record<K, TextLook>) {
  // A record of its own, as the given looks are shared by the whole app and must keep their
  // families.
  const plain = {} as Record<K, TextLook>;
  for (const key in looks) {
    // The family is taken out of the look, since naming a font that was not loaded would defeat
    // the purpose. Size, spacing, colour and the rest pass through unchanged.
    const { fontFamily, ...look } = looks[key];
    // The weight is read from the first run of digits in the family's name:
    // 'PlusJakartaSans_600SemiBold' gives '600'. This works as long as no family has a digit
    // before its weight. Looks without a family, such as `yes` or `muted`, give undefined.
    const weight = fontFamily?.match(/\d+/)?.[0];
    // The weight comes last and replaces any that the look had, even with undefined. The cast is
    // needed because a match is a plain string to the compiler, which cannot know that it is one
    // of the permitted weights.
    plain[key] = { ...look, fontWeight: weight as TextLook['fontWeight'] };
  }
  // Has the same keys as the argument, so it can take the place of the variants it was made from.
  return plain;
}
