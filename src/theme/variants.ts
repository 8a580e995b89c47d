/*
 * Holds the looks of buttons, tags, pills, chips and cards as tables of token names, which the
 * theme turns into styles. A table has `defaults` and named members, and a member states only what
 * differs. `satisfies` checks the values and yet keeps the exact member names in the type. The
 * text tables use that: most take their keys from the box table beside them, so a state added to
 * one and forgotten in the other doesn't compile. Cards and shadows come in a light and a dark
 * form, since their depth is a number and not a token.
 */
import type { ViewStyle } from 'react-native';

import type { borderRadii, ColorToken, spacing } from './palette';
import { fontFamilies, type TextLook } from './typography';

/**
 * The names of the scale, such as `space3`, and not the amounts behind them.
 */
type Space = keyof typeof spacing;

/** A style in token names. The theme lays a member of a table over the table's `defaults`. */
type BoxLook = Pick<
  ViewStyle,
  'alignItems' | 'alignSelf' | 'flexDirection' | 'justifyContent' | 'borderWidth' | 'width' | 'height'
> & {
  /**
   * From here on the properties take names from the theme, while `borderWidth`, `width` and
   * `height` above stay plain numbers.
   */
  backgroundColor?: ColorToken;
  borderColor?: ColorToken;
  borderRadius?: keyof typeof borderRadii;
  padding?: Space;
  paddingHorizontal?: Space;
  paddingVertical?: Space;
  gap?: Space;
};

/**
 * Without `as const` the values would widen to `string`, and the tables that spread them would no
 * longer pass as a `BoxLook`.
 */
const CENTERED = { alignItems: 'center', justifyContent: 'center' } as const;
const OUTLINED = { borderWidth: 1, borderColor: 'borderDefault' } as const;

export type TradeSide = 'yes' | 'no';

/**
 * Both sides must have the same roles, because the role type is read from `yes` alone and then
 * used to index either side.
 */
export const TRADE_ACTION_COLORS = {
  yes: {
    bg50: 'actionYes50',
    bg100: 'actionYes100',
    accent500: 'actionYes500',
    fill600: 'actionYes600',
    label700: 'actionYes700',
  },
  no: {
    bg50: 'actionNo50',
    bg100: 'actionNo100',
    accent500: 'actionNo500',
    fill600: 'actionNo600',
    label700: 'actionNo700',
  },
} as const;

export type TradeActionRole = keyof (typeof TRADE_ACTION_COLORS)['yes'];

/**
 * Gives a token and not a colour: `('no', 'label700')` becomes `actionNo700`, which the theme has
 * yet to look up.
 */
export const tradeActionColorKey = (side: TradeSide, role: TradeActionRole) =>
  TRADE_ACTION_COLORS[side][role];

/**
 * A `sm` button is 36 high with radius `md`, while `md` and `lg` name no radius and so keep `lg`
 * from the defaults.
 */
export const buttonSizeVariants = {
  defaults: { ...CENTERED, flexDirection: 'row', borderRadius: 'lg' },
  sm: { height: 36, paddingHorizontal: 'space3', borderRadius: 'md' },
  md: { height: 44, paddingHorizontal: 'space5' },
  lg: { height: 52, paddingHorizontal: 'space6' },
} satisfies Record<string, BoxLook>;

/**
 * Each size names the font family again, so another weight must be set in the sizes too: a change
 * to the defaults alone wouldn't reach them.
 */
export const buttonTextSizeVariants = {
  defaults: { fontFamily: fontFamilies.semiBold },
  sm: { fontSize: 13, lineHeight: 18, fontFamily: fontFamilies.semiBold },
  md: { fontSize: 14, lineHeight: 20, fontFamily: fontFamilies.semiBold },
  lg: { fontSize: 16, lineHeight: 22, fontFamily: fontFamilies.semiBold },
} satisfies Record<string, TextLook>;

/**
 * The content goes to both ends of the button, where the size table's defaults would centre it.
 * Both set `justifyContent`, so the one laid on last wins.
 */
const sideButton = (side: TradeSide) =>
  ({
    backgroundColor: tradeActionColorKey(side, 'bg50'),
    borderWidth: 1,
    borderColor: tradeActionColorKey(side, 'bg100'),
    justifyContent: 'space-between',
  }) as const;

/**
 * Nothing is shared here, so each member must bring its whole look, border included.
 */
export const buttonStyleVariants = {
  defaults: {},
  primary: { backgroundColor: 'brand600' },
  secondary: { backgroundColor: 'surfaceCard', ...OUTLINED },
  ghost: { backgroundColor: 'transparent' },
  following: { backgroundColor: 'neutral100', borderWidth: 1, borderColor: 'brand600' },
  danger: { backgroundColor: 'no500' },
  yes: sideButton('yes'),
  no: sideButton('no'),
  disabled: { backgroundColor: 'neutral200' },
} satisfies Record<string, BoxLook>;

/**
 * A label must stay legible on the fill of the same name above, so the two are changed together.
 */
export const buttonTextStyleVariants = {
  defaults: { color: 'textOnBrand' },
  primary: { color: 'textOnBrand' },
  secondary: { color: 'textPrimary' },
  ghost: { color: 'textPrimary' },
  following: { color: 'textPrimary' },
  danger: { color: 'textOnBrand' },
  yes: { color: tradeActionColorKey('yes', 'label700') },
  no: { color: tradeActionColorKey('no', 'label700') },
  disabled: { color: 'textPlaceholder' },
} satisfies Record<keyof typeof buttonStyleVariants, TextLook>;

export const iconButtonVariants = {
  defaults: { ...CENTERED, borderRadius: 'full', backgroundColor: 'transparent' },
  ghost: { backgroundColor: 'transparent' },
  filled: { backgroundColor: 'neutral50', ...OUTLINED },
  danger: { backgroundColor: 'no500' },
} satisfies Record<string, BoxLook>;

/**
 * `sm` and `md` are as large as the defaults, so a smaller size doesn't shrink the area to press;
 * only `lg` grows, to 52.
 */
export const iconButtonSizeVariants = {
  defaults: { width: 44, height: 44 },
  sm: { width: 44, height: 44 },
  md: { width: 44, height: 44 },
  lg: { width: 52, height: 52 },
} satisfies Record<string, BoxLook>;

/**
 * The border's width comes from the defaults, so `brand` needs to name only its colour. `compact`
 * narrows the sides to `space1` and keeps the vertical padding.
 */
export const tagVariants = {
  defaults: {
    ...CENTERED,
    ...OUTLINED,
    flexDirection: 'row',
    alignSelf: 'flex-start',
    backgroundColor: 'surfaceCard',
    borderRadius: 'full',
    paddingHorizontal: 'space2',
    paddingVertical: 'space1',
    gap: 'space1',
  },
  compact: { paddingHorizontal: 'space1' },
  brand: { backgroundColor: 'secondary50', borderColor: 'secondary100' },
  neutral: { backgroundColor: 'neutral50' },
} satisfies Record<string, BoxLook>;

export const statusPillVariants = {
  defaults: {
    flexDirection: 'row',
    alignItems: 'center',
    alignSelf: 'flex-start',
    paddingHorizontal: 'space2',
    paddingVertical: 'space1',
    borderRadius: 'full',
    gap: 'space1',
  },
  live: { backgroundColor: 'no50' },
  open: { backgroundColor: 'yes50' },
  hot: { backgroundColor: 'warning50' },
  closing: { backgroundColor: 'warning50' },
  suspended: { backgroundColor: 'warning50' },
  new: { backgroundColor: 'secondary50' },
  settled: { backgroundColor: 'yes50' },
  voided: { backgroundColor: 'neutral100' },
  closed: { backgroundColor: 'neutral100' },
} satisfies Record<string, BoxLook>;

/**
 * Some states share their colours: `hot`, `closing` and `suspended` look the same, as do `open`
 * and `settled`, so the words in the pill must tell them apart.
 */
export const statusPillTextVariants = {
  defaults: { variant: 'micro', textTransform: 'uppercase' },
  live: { color: 'no700' },
  open: { color: 'yes700' },
  hot: { color: 'warning700' },
  closing: { color: 'warning700' },
  suspended: { color: 'warning700' },
  new: { color: 'secondary700' },
  settled: { color: 'yes700' },
  voided: { color: 'textSecondary' },
  closed: { color: 'textSecondary' },
} satisfies Record<keyof typeof statusPillVariants, TextLook & { variant?: 'micro' }>;

/**
 * The selected states change colours and never the border's width or the padding, so a chip keeps
 * its size when it is chosen. `selectedAccent` gives the border the colour of the fill, which
 * makes it vanish without taking away its room.
 */
export const chipVariants = {
  defaults: {
    ...CENTERED,
    ...OUTLINED,
    backgroundColor: 'surfaceCard',
    borderRadius: 'full',
    paddingHorizontal: 'space3',
    paddingVertical: 'space2',
  },
  selected: { backgroundColor: 'secondary50', borderColor: 'secondary200' },
  selectedAccent: { backgroundColor: 'secondary600', borderColor: 'secondary600' },
  disabled: { backgroundColor: 'surfaceInput', borderColor: 'borderDefault' },
} satisfies Record<string, BoxLook>;

/**
 * Figures of equal width keep the label from shifting when a number in it changes.
 */
export const chipTextVariants = {
  defaults: {
    fontFamily: fontFamilies.semiBold,
    fontSize: 13,
    lineHeight: 18,
    color: 'textPrimary',
    fontVariant: ['tabular-nums'],
  },
  selected: { color: 'secondary700' },
  selectedAccent: { color: 'textOnBrand' },
  disabled: { color: 'textPlaceholder' },
} satisfies Record<keyof typeof chipVariants, TextLook>;

/**
 * Unlike `chipVariants`, this sets no padding, so the chip's size isn't settled here.
 */
export const filterChipVariants = {
  defaults: { ...CENTERED, ...OUTLINED, borderRadius: 'full', backgroundColor: 'surfaceCard' },
  selected: { backgroundColor: 'neutral900', borderColor: 'neutral900' },
} satisfies Record<string, BoxLook>;

/**
 * The text of a selected chip stands at the other end of the neutral scale from its `neutral900`
 * fill; moving one without the other costs contrast.
 */
export const filterChipTextVariants = {
  defaults: { fontFamily: fontFamilies.semiBold, fontSize: 12, lineHeight: 16, color: 'textPrimary' },
  selected: { color: 'neutral0' },
} satisfies Record<keyof typeof filterChipVariants, TextLook>;

/**
 * Only the defaults are checked as a `BoxLook`, for that type has no shadow properties. iOS draws
 * by the `shadow…` values and Android by `elevation`, so a change of depth has to touch both.
 */
const cardVariants = (shadowOpacity: number, elevation: number) => ({
  defaults: {
    ...OUTLINED,
    backgroundColor: 'surfaceCard',
    borderRadius: 'lg',
    padding: 'space4',
  } satisfies BoxLook,
  elevated: {
    shadowColor: 'shadowBase',
    shadowOffset: { width: 0, height: 1 },
    shadowRadius: 2,
    shadowOpacity,
    elevation,
  },
});

export const lightCardVariants = cardVariants(0.04, 1);
/**
 * Ten times the opacity of the light card, and twice its elevation.
 */
export const darkCardVariants = cardVariants(0.4, 2);

/** Spread into a style. On dark surfaces a shadow must be deeper to be seen. */
export const lightShadows = {
  elev0: {},
  elev1: { elevation: 1 },
  elev2: { elevation: 4 },
  elev3: { elevation: 12 },
};
/**
 * The levels must have the same names as in `lightShadows`, so that a component can ask for
 * `elev3` without knowing the appearance: it gets 12 there and 16 here.
 */
export const darkShadows = {
  elev0: {},
  elev1: { elevation: 2 },
  elev2: { elevation: 6 },
  elev3: { elevation: 16 },
};
