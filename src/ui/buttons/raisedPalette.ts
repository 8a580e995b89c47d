/*
 * Turns variant names and trade sides into the colour values that buttons paint with. Raised
 * buttons go from a name through `LOOKS`, a table of theme tokens, to a palette read from the
 * theme's `colors`. The trade side functions build a flatter palette with separate label, price
 * and spinner colours. Both routes ask `isDarkAppearance` for their neutral case, and so change
 * with the page colour.
 */
import type { ColorToken, ThemeColors } from '@/theme/palette';
import type { Theme } from '@/theme/theme';
import { tradeActionColorKey, type TradeSide } from '@/theme/variants';

type Colored = Pick<Theme, 'colors'>;

/** Colour values, not tokens. */
export interface RaisedButtonPalette {
  backgroundColor: string;
  /** The base under the face, and the face's tint while it is pressed. */
  backgroundDarker: string;
  backgroundShadow: string;
  textColor: string;
  /**
   * Colours the spinner and the progress bar. It is filled from the same token as `textColor`.
   */
  activityColor: string;
  borderColor?: string;
  borderWidth?: number;
}

/**
 * Holds token names, which get their values only when a theme is at hand; this lets `LOOKS` be a
 * constant shared by all themes.
 */
interface RaisedLook {
  face: ColorToken;
  base: ColorToken;
  shadow: ColorToken;
  ink: ColorToken;
  border?: ColorToken;
}

const solid = (side: TradeSide): RaisedLook => ({
  face: tradeActionColorKey(side, 'accent500'),
  base: tradeActionColorKey(side, 'fill600'),
  shadow: tradeActionColorKey(side, 'fill600'),
  ink: 'textOnBrand',
});
const soft = (side: TradeSide): RaisedLook => ({
  face: tradeActionColorKey(side, 'bg50'),
  base: tradeActionColorKey(side, 'bg100'),
  shadow: tradeActionColorKey(side, 'bg100'),
  ink: tradeActionColorKey(side, 'accent500'),
});
/**
 * The one builder that sets `border`, which later becomes a border 2 wide.
 */
const outline = (side: TradeSide): RaisedLook => ({
  face: 'surfaceCard',
  base: 'neutral200',
  shadow: 'neutral300',
  ink: tradeActionColorKey(side, 'accent500'),
  border: tradeActionColorKey(side, 'accent500'),
});

const LOOKS = {
  primary: { face: 'brand600', base: 'brand700', shadow: 'brand900', ink: 'textOnBrand' },
  yes: solid('yes'),
  yesSoft: soft('yes'),
  yesOutline: outline('yes'),
  no: solid('no'),
  noSoft: soft('no'),
  noOutline: outline('no'),
  danger: { face: 'no500', base: 'no700', shadow: 'no700', ink: 'textOnBrand' },
  brandSoft: { face: 'secondary50', base: 'secondary200', shadow: 'secondary200', ink: 'secondary700' },
  neutral: { face: 'neutral900', base: 'neutral950', shadow: 'neutral950', ink: 'textOnBrand' },
  neutralSoft: { face: 'neutral100', base: 'neutral300', shadow: 'neutral300', ink: 'textBody' },
  disabled: { face: 'neutral200', base: 'neutral300', shadow: 'neutral400', ink: 'textPlaceholder' },
} satisfies Record<string, RaisedLook>;

/**
 * Replaces `LOOKS.neutral` on dark pages, with `neutral100` for the face instead of `neutral900`.
 */
const NEUTRAL_ON_DARK: RaisedLook = {
  face: 'neutral100',
  base: 'neutral200',
  shadow: 'neutral200',
  ink: 'textPrimary',
};

export type RaisedButtonVariant = keyof typeof LOOKS;

/**
 * `Object.hasOwn` looks at the table's own keys, so an inherited name such as `toString` is not
 * taken for a variant, as it would be with `in`.
 */
const isVariant = (name: string): name is RaisedButtonVariant => Object.hasOwn(LOOKS, name);

export function raisedButtonPaletteForVariant({ colors }: Colored, variant: string): RaisedButtonPalette {
  // Accepts any string, and an unknown name gets the primary look instead of an error.
  const known = isVariant(variant) ? variant : 'primary';
  // The annotation widens the table's narrow types; without it `look.border` would not type-check,
  // as some entries have no such key.
  const look: RaisedLook = known === 'neutral' && isDarkAppearance(colors) ? NEUTRAL_ON_DARK : LOOKS[known];
  return {
    backgroundColor: colors[look.face],
    backgroundDarker: colors[look.base],
    backgroundShadow: colors[look.shadow],
    textColor: colors[look.ink],
    activityColor: colors[look.ink],
    ...(look.border && { borderColor: colors[look.border], borderWidth: 2 }),
  };
}

/** By the page's colour and not by the theme's mode: a brand may have dark pages in its light theme. */
export function isDarkAppearance({ surfacePage }: Pick<ThemeColors, 'surfacePage'>) {
  if (!/^#[0-9a-f]{6}$/i.test(surfacePage)) return false;
  // `at` counts from the `#` at position 0. In `#1a2b3c`, `channel(3)` reads `2b`, which is 43 /
  // 255, about 0.17.
  const channel = (at: number) => parseInt(surfacePage.slice(at, at + 2), 16) / 255;
  // The weights add up to 1, so a grey scores its own channel value: `#1a1a1a` gives about 0.10
  // and is dark, `#808080` gives about 0.50 and is not. Green weighs most, and pure blue scores
  // 0.0722, hence dark.
  return 0.2126 * channel(1) + 0.7152 * channel(3) + 0.0722 * channel(5) < 0.2;
}

export interface TradeSidePalette {
  backgroundColor: string;
  borderColor: string;
  borderWidth: number;
  labelColor: string;
  priceColor: string;
  spinnerColor: string;
}

export type TradeSideEmphasis = 'default' | 'confirm';

export function tradeSideButtonPalette(
  { colors }: Colored,
  side: TradeSide,
  emphasis: TradeSideEmphasis = 'default',
): TradeSidePalette {
  const accent = colors[tradeActionColorKey(side, 'accent500')];
  // Emphasis touches the border alone: `confirm` makes it 2 wide in the accent colour, otherwise
  // it is 1 wide in the `bg100` tone.
  const strong = emphasis === 'confirm';
  return {
    backgroundColor: colors[tradeActionColorKey(side, 'bg50')],
    borderColor: strong ? accent : colors[tradeActionColorKey(side, 'bg100')],
    borderWidth: strong ? 2 : 1,
    labelColor: colors[tradeActionColorKey(side, 'label700')],
    priceColor: accent,
    spinnerColor: accent,
  };
}

export type TradeSideCta = { kind: 'playing' } | { side: TradeSide; emphasis?: TradeSideEmphasis };

export function tradeSideCtaPalette(theme: Colored, request: TradeSideCta): TradeSidePalette {
  // The default differs from that of `tradeSideButtonPalette`: `{ side: 'yes' }` gets the strong
  // border here, while a direct call without emphasis gets the thin one.
  if ('side' in request) return tradeSideButtonPalette(theme, request.side, request.emphasis ?? 'confirm');
  const { colors } = theme;
  const dark = isDarkAppearance(colors);
  const ink = dark ? colors.neutral900 : colors.textOnBrand;
  return {
    backgroundColor: dark ? colors.neutral100 : colors.neutral900,
    borderColor: dark ? colors.neutral200 : colors.neutral900,
    borderWidth: dark ? 1 : 0,
    labelColor: ink,
    priceColor: ink,
    spinnerColor: ink,
  };
}
