/** The named colours of the light appearance. Steps run from pale tints (25, 50) over the accent (500) to the ink (700, 900). */
export const palette = {
  brand50: '#EAF0FE',
  brand100: '#D2E0FD',
  brand200: '#6C93F8',
  brand500: '#1652F0',
  brand600: '#1041C7',
  brand700: '#0B2F94',
  brand900: '#0B2F94',
  secondary50: '#EAF0FE',
  secondary100: '#D2E0FD',
  secondary200: '#6C93F8',
  secondary500: '#1652F0',
  secondary600: '#1652F0',
  secondary700: '#0B2F94',
  secondary900: '#0B2F94',
  yes50: '#E6F8EC',
  yes100: '#C8ECD6',
  yes500: '#30A159',
  yes700: '#30A159',
  no50: '#FCEEED',
  no100: '#F5D9D7',
  no500: '#E23939',
  no700: '#E23939',
  actionYes25: '#F3FBF6',
  actionYes50: '#E6F8EC',
  actionYes100: '#C8ECD6',
  actionYes500: '#30A159',
  actionYes600: '#2A8D4E',
  actionYes700: '#30A159',
  actionNo25: '#FEF6F5',
  actionNo50: '#FCEEED',
  actionNo100: '#F5D9D7',
  actionNo500: '#E23939',
  actionNo600: '#C92F2F',
  actionNo700: '#E23939',
  warning50: '#FEF3E2',
  warning100: '#FDE4C5',
  warning500: '#F7A93B',
  warning700: '#B45309',
  info50: '#EEF0F3',
  info500: '#6B7280',
  info600: '#4B5261',
  hype500: '#8B7CF6',
  hype600: '#6D5DE6',
  neutral0: '#FFFFFF',
  neutral50: '#FAFAFB',
  neutral100: '#F5F6F8',
  neutral200: '#E2E5EA',
  neutral300: '#CBD0D9',
  neutral400: '#9AA1AF',
  neutral500: '#6B7280',
  neutral700: '#333A47',
  neutral900: '#0B0E14',
  neutral950: '#05070B',
  shadowBase: '#0B0E14',
  transparent: 'transparent',
  medalGoldHi: '#FFD75E',
  medalGoldLo: '#E8A317',
  medalGoldRing: '#E8A317',
  medalGoldTint: '#FCEFCB',
  medalGoldText: '#9A6B00',
  medalSilverHi: '#D7DEE6',
  medalSilverLo: '#9AA7B4',
  medalSilverRing: '#9AA7B4',
  medalSilverTint: '#EDF1F5',
  medalSilverText: '#566472',
  medalBronzeHi: '#E6A871',
  medalBronzeLo: '#CD7F4B',
  medalBronzeRing: '#CD7F4B',
  medalBronzeTint: '#F6E8DC',
  medalBronzeText: '#8A5526',
  medalGold24k: '#FFD700',
  medalGoldDarkText: '#4A3400',
  medalSilverMetallic: '#A0AEC0',
  medalSilverDarkText: '#0F172A',
  medalBronzeMetallic: '#CD7F32',
  medalBronzeLightText: '#FFFFFF',
  rankChipDarkBg: '#262E3B',
  rankChipDarkText: '#F1F5F9',
  rankChipYouBg: '#2563EB',
};

/**
 * The names a brand may override. Roles such as `textLink` are not among them, as they are derived
 * later.
 */
export type PaletteToken = keyof typeof palette;
/**
 * Requires every name of the palette, so that `buildSemantic` can read any of them without a
 * check.
 */
export type PaletteColors = Record<PaletteToken, string>;

/** What the dark appearance changes: tints turn into dark surfaces and inks into light ones. */
export const darkPaletteOverrides = {
  brand50: '#16233F',
  brand100: '#1C325E',
  brand500: '#3E74FF',
  brand600: '#3E74FF',
  brand700: '#6C93F8',
  brand900: '#A9C2FF',
  secondary50: '#16233F',
  secondary100: '#1C325E',
  secondary200: '#2E63F5',
  secondary500: '#6C93F8',
  secondary600: '#84A6FF',
  secondary700: '#A9C2FF',
  secondary900: '#D6E2FF',
  yes50: '#0E2A1E',
  yes100: '#123A28',
  yes500: '#24C88A',
  yes700: '#4FD988',
  no50: '#34191B',
  no100: '#47201F',
  no500: '#F0585A',
  no700: '#F17272',
  actionYes25: '#0B2018',
  actionYes50: '#0E2A1E',
  actionYes100: '#123A28',
  actionYes500: '#24C88A',
  actionYes600: '#0FA968',
  actionYes700: '#4FD988',
  actionNo25: '#271315',
  actionNo50: '#34191B',
  actionNo100: '#47201F',
  actionNo500: '#F0585A',
  actionNo600: '#E43C3C',
  actionNo700: '#F17272',
  warning50: '#2E2410',
  warning100: '#423116',
  warning500: '#F7A93B',
  warning700: '#F9C97A',
  info50: '#1E242E',
  info500: '#A6ADB8',
  info600: '#CDD3DB',
  hype500: '#A99BFA',
  hype600: '#8B7CF6',
  neutral0: '#171C24',
  neutral50: '#0E121A',
  neutral100: '#1E242E',
  neutral200: '#2A313C',
  neutral300: '#3A4250',
  neutral400: '#727A88',
  neutral500: '#A6ADB8',
  neutral700: '#CDD3DB',
  neutral900: '#F5F7F9',
  shadowBase: '#000000',
  rankChipDarkBg: '#262E3B',
  rankChipDarkText: '#F1F5F9',
  rankChipYouBg: '#2563EB',
} satisfies Partial<PaletteColors>;

/** The roles that screens ask for, derived from a palette so that a brand's colours reach them. */
export function buildSemantic(colors: PaletteColors) {
  // Several roles share one source and change together: `secondary600` colours both links and the
  // focus border, `neutral0` both cards and the text on brand fills. `textOnMedia` and
  // `overlayScrim` are fixed values, because what lies over a picture does not depend on the
  // appearance. The result is a snapshot: colours changed in the palette afterwards do not reach
  // it, so overrides must be laid in before the call.
  return {
    surfacePage: colors.neutral50,
    surfaceCard: colors.neutral0,
    surfaceInput: colors.neutral100,
    surfaceDivider: colors.neutral200,
    textPrimary: colors.neutral900,
    textBody: colors.neutral700,
    textSecondary: colors.neutral500,
    textPlaceholder: colors.neutral400,
    textOnBrand: colors.neutral0,
    textOnMedia: '#FFFFFF',
    overlayScrim: '#05070B',
    textLink: colors.secondary600,
    borderDefault: colors.neutral200,
    borderStrong: colors.neutral300,
    borderFocus: colors.secondary600,
    mainBackground: colors.neutral50,
    cardBackground: colors.neutral0,
    chartLineA: colors.brand500,
    chartLineB: colors.warning500,
  };
}

/** The animated splash screen. */
export const lightSplash = {
  splashBackdrop: '#FAFBFF',
  splashBackdropDeep: '#E4EBF9',
  splashHaze: '#AFC7FA',
  splashGlow: '#4C82F5',
  splashGlowAlt: '#A99BFA',
  splashSurface: '#FFFFFF',
  splashSurfaceBorder: 'rgba(120,150,200,0.30)',
  splashOrbCore: '#3E74FF',
  splashOrbShell: '#1B2C86',
  splashPlatform: '#E7EEFB',
  splashPlatformEdge: '#5B8CF7',
  splashChartLine: '#9FBAF0',
  splashChartAccent: '#7FB6E8',
};

/**
 * The type demands exactly the keys of the light splash, so a colour added there does not compile
 * until it has a dark value here.
 */
export const darkSplash: Record<keyof typeof lightSplash, string> = {
  splashBackdrop: '#030A18',
  splashBackdropDeep: '#01050E',
  splashHaze: '#0E3A8F',
  splashGlow: '#2F6BFF',
  splashGlowAlt: '#6D5DE6',
  splashSurface: '#0C1526',
  splashSurfaceBorder: 'rgba(120,150,200,0.25)',
  splashOrbCore: '#1E4FD8',
  splashOrbShell: '#050C28',
  splashPlatform: '#0A1730',
  splashPlatformEdge: '#2F6BFF',
  splashChartLine: '#1B3E8C',
  splashChartAccent: '#1C7FC4',
};

/** The tables of the casino games. */
export const lightDiceGame = {
  dicePage: '#F3F4FA',
  diceCard: '#FFFFFF',
  diceChip: '#E4E6F0',
  diceChipBorder: '#DCDFEB',
  diceInk: '#13163A',
  diceInkMuted: '#5B6078',
  diceGoldText: '#94670F',
  diceGold: '#F8D266',
  diceOnGold: '#13163A',
  diceBlue: '#4A62EA',
  diceHeroDeep: '#171A45',
  diceHeroGlow: '#3F4FE0',
  diceHeroLabel: '#C7CBF0',
  diceHeroTrack: '#3A3D6E',
  diceOnDark: '#FFFFFF',
  diceYes: '#62CF87',
  diceYesEdge: '#4CA46C',
  diceYesInk: '#0E2A18',
  diceNo: '#EF7580',
  diceNoEdge: '#C85C67',
  diceNoInk: '#3B0D14',
  diceCardFace: '#FFFFFF',
  diceRouletteRed: '#E53935',
  diceRouletteBlack: '#212121',
  diceRouletteGreen: '#2E9E4F',
  diceWheelPurple: '#8E4FD6',
  diceCardInk: '#13163A',
  diceCardRed: '#D6343F',
  diceKeyLocked: '#E4E6F0',
  diceKeyLockedEdge: '#C9CCDB',
  diceBar: '#13163A',
  diceScrim: 'rgba(19, 22, 58, 0.72)',
};

/**
 * Starts from the light table and replaces ten of its 32 colours; the spread has to come first, or
 * it would undo them. Playing cards keep their white face and with it their dark ink, and text on
 * gold stays dark too. Because of the spread the compiler does not ask for a dark value when a
 * light colour is added: it is carried over as it is.
 */
export const darkDiceGame: Record<keyof typeof lightDiceGame, string> = {
  ...lightDiceGame,
  dicePage: '#0E1024',
  diceCard: '#1A1D3A',
  diceChip: '#262A4D',
  diceChipBorder: '#2F3358',
  diceInk: '#F2F3FA',
  diceInkMuted: '#A3A7C4',
  diceGoldText: '#F1C75B',
  diceKeyLocked: '#262A4D',
  diceKeyLockedEdge: '#1A1D3A',
  diceBar: '#262A4D',
};

/**
 * What a brand may change, separately for each appearance. Leave a colour out to keep the built-in
 * one: a key that is present but undefined is still copied by the spread and would erase it.
 */
export interface ColorOverrides {
  light?: Partial<PaletteColors>;
  /**
   * Lies over the dark overrides as well as the palette, so it has the last word on the dark
   * tokens.
   */
  dark?: Partial<PaletteColors>;
}

/** The complete colour maps of both appearances, with a brand's colours laid over the palette. */
export function resolveThemeColorLayers(overrides: ColorOverrides = {}) {
  // Later spreads win, and spreading a missing `overrides.light` adds nothing. The result is a new
  // object, so the shared palette is never changed by a brand.
  const light = { ...palette, ...overrides.light };
  // From the built-in palette and not from `light`: a brand's light colours would glare in the dark.
  const dark = { ...palette, ...darkPaletteOverrides, ...overrides.dark };
  // Roles are built from the finished layers, which is how a brand's `secondary600` becomes
  // `textLink`. In the dark the two text colours must follow `buildSemantic`: it sets
  // `textOnBrand` to `neutral0`, which is '#171C24' there, and the later '#FFFFFF' replaces it. In
  // the light `textOnBrand` does follow a brand's `neutral0`. The splash and game tables are added
  // as they are, out of a brand's reach.
  return {
    lightColors: { ...light, ...buildSemantic(light), ...lightSplash, ...lightDiceGame },
    darkColors: {
      ...dark,
      ...buildSemantic(dark),
      textOnBrand: '#FFFFFF', // neutral0 is a dark surface here
      textOnMedia: '#FFFFFF',
      ...darkSplash,
      ...darkDiceGame,
    },
  };
}

/**
 * The maps without a brand, worked out once when the module loads. A branded theme does not start
 * from these but calls the function again with its overrides.
 */
export const { lightColors, darkColors } = resolveThemeColorLayers();

/**
 * Covers roles, splash and game colours besides the palette, so a text look can name `diceInk` as
 * well as `textPrimary`. It is read off the light map, which is why the dark one must have the
 * same keys.
 */
export type ColorToken = keyof typeof lightColors;
/**
 * Widens the values to plain strings, so that the map of either appearance fits.
 */
export type ThemeColors = Record<ColorToken, string>;

/**
 * Pixels at the design width; the number in a step's name times 4 gives its size, so `space5` is
 * 20. The theme holds them scaled and rounded: at 1.06 `space3` is 13 and `cardPadding` 15.
 */
export const spacing = {
  space1: 4,
  space2: 8,
  space3: 12,
  space4: 16,
  space5: 20,
  space6: 24,
  space8: 32,
  space10: 40,
  space12: 48,
  pageGutter: 16,
  cardPadding: 14,
};

/**
 * `full` only has to exceed half the height of what it rounds, which gives half circles at the
 * ends. It is scaled like the others, and 939 or 1059 serves just as well.
 */
export const borderRadii = { xs: 4, sm: 6, md: 10, lg: 14, xl: 20, full: 999 };

/** Plain colours for records that are built outside the theme; they stay the same in the dark. */
export const tradeSideDefaultColors = { yes: palette.yes500, no: palette.no500 };
/**
 * Written out and not taken from the palette, so a change to `yes500` or `no500` moves the trade
 * colours above but not these.
 */
export const marketBadgeFallbacks = { yes: '#1F4FD1', no: '#F5A623' };
