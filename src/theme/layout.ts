/** The window width for which every size in the app is designed. */
export const DESIGN_WIDTH = 393;

/**
 * Lower bounds in window width, each inclusive: 428 already counts as a large phone, 767 is not
 * yet a tablet. `phone` starts at 0 so that no width falls below the first step.
 */
export const breakpoints = { phone: 0, phoneLarge: 428, tablet: 768 };

/** The widest that the column of the app's content is drawn. */
export const WEB_APP_MAX_WIDTH = 430;

/** A card in a horizontal rail: 272 px at the design width. */
export const MARKET_CARD_RAIL_WIDTH_PERCENT = (272 / DESIGN_WIDTH) * 100;

/**
 * Pixels at the design width, which `getLayoutMetrics` turns into sizes for the window. Code that
 * takes a constant directly gets the unscaled value: 168 here is 158 in the layout at scale 0.94
 * and 178 at 1.06.
 */
export const MARKET_CARD_RAIL_HEIGHT = 168;
export const MARKET_CARD_META_ROW_HEIGHT = 26;
export const MARKET_CARD_FOOTER_ROW_HEIGHT = 18;
export const MARKET_CARD_TIMER_MIN_WIDTH = 56;
export const MARKET_CARD_COMPACT_TRADE_HEIGHT = 36;
export const EVENT_CARD_BANNER_HEIGHT = 72;
export const EVENT_CAROUSEL_CARD_HEIGHT = 168;
export const BANNER_CAROUSEL_HEIGHT = 168;
export const CMS_PROMO_STRIP_HEIGHT = 60;
export const CMS_STATIC_HERO_IMAGE_MAX_HEIGHT = 96;
export const OUTCOME_CARD_STACK_GAP = 6;
export const OUTCOME_CARD_RAIL_HEIGHT = 176;
export const EXPLORE_SECTION_GAP = 8;
export const EXPLORE_SEARCH_BAR_HEIGHT = 44;
export const EXPLORE_CHIP_HEIGHT = 36;
export const EXPLORE_HERO_HEIGHT = 180;
/**
 * Small and medium buttons are equally large and differ in their icon, 16 against 20; large ones
 * have the medium icon in a wider square.
 */
export const ICON_BUTTON_SIZE_SM = 44;
export const ICON_BUTTON_SIZE_MD = 44;
export const ICON_BUTTON_SIZE_LG = 52;
export const ICON_BUTTON_ICON_SIZE_SM = 16;
export const ICON_BUTTON_ICON_SIZE_MD = 20;
export const ICON_BUTTON_ICON_SIZE_LG = 20;
export const ICON_BUTTON_BADGE_SIZE = 7;
export const ICON_BUTTON_BADGE_INSET = 7;

/** How much larger or smaller than designed everything is drawn in a window; at most 6 % either way. */
export const getResponsiveScale = (width: number) => Math.min(Math.max(width / DESIGN_WIDTH, 0.94), 1.06);

/** To whole pixels, halves upward also below zero (-2.5 gives -2). */
const round = (px: number) => Math.floor(px + 0.5);

/**
 * Multiplies first and rounds once, so sizes land on whole pixels. Within the range of
 * `getResponsiveScale` sizes up to 8 px do not move at all: 8 gives 7.52 or 8.48, and both round
 * to 8.
 */
export const scalePx = (px: number, scale: number) => round(px * scale);
export const rs = scalePx;
/**
 * Takes percent from 0 to 100, not a fraction, and follows the window without the 6 % limit. The
 * rail card's 69.21 % gives 272 px at 393 and 298 px at 430.
 */
export const wp = (percent: number, width: number) => round((width * percent) / 100);
/**
 * The same sum for heights: the caller passes the window's height as the second argument, as
 * `useResponsive` does.
 */
export const hp = wp;

/**
 * Fills a new record and leaves the given one as it is, so the design sizes can be scaled again
 * for the next window. Scaling an already scaled record would add up both the factors and the
 * rounding.
 */
export function scaleRecord<K extends string>(record: Record<K, number>, scale: number) {
  const scaled = {} as Record<K, number>;
  for (const key in record) scaled[key] = scalePx(record[key], scale);
  return scaled;
}

/**
 * The flags do not exclude each other: at 800 both are true, so whoever tells the two apart must
 * ask for the tablet first.
 */
export const getBreakpointFlags = (width: number) => ({
  isPhoneLarge: width >= breakpoints.phoneLarge,
  isTablet: width >= breakpoints.tablet,
});

/** The layout follows the whole window, also on the web. */
export const capLayoutWidth = (width: number) => width;

/**
 * Taken from what the function returns, so a size added there is part of the type at once.
 */
export type LayoutMetrics = ReturnType<typeof getLayoutMetrics>;

/** The sizes that several screens share, for a scale and a window width. */
export function getLayoutMetrics(scale: number, width: number) {
  const scaled = (px: number) => scalePx(px, scale);
  // Compares after rounding: 44 at scale 0.94 would be 41 and stays 44, while at 1.06 it grows to
  // 47.
  const atLeast = (px: number) => Math.max(px, scaled(px)); // what a finger must hit never shrinks
  // Only the rail card's width comes from `width`; the other sizes depend on `scale` alone. The
  // two arguments therefore have to belong to the same window.
  return {
    scale,
    marketCardRailWidth: wp(MARKET_CARD_RAIL_WIDTH_PERCENT, width),
    marketCardRailHeight: scaled(MARKET_CARD_RAIL_HEIGHT),
    marketCardMetaRowHeight: scaled(MARKET_CARD_META_ROW_HEIGHT),
    marketCardFooterRowHeight: scaled(MARKET_CARD_FOOTER_ROW_HEIGHT),
    marketCardTimerMinWidth: scaled(MARKET_CARD_TIMER_MIN_WIDTH),
    marketCardCompactTradeHeight: scaled(MARKET_CARD_COMPACT_TRADE_HEIGHT),
    eventCardBannerHeight: scaled(EVENT_CARD_BANNER_HEIGHT),
    eventCarouselCardHeight: scaled(EVENT_CAROUSEL_CARD_HEIGHT),
    bannerCarouselHeight: scaled(BANNER_CAROUSEL_HEIGHT),
    cmsPromoStripHeight: scaled(CMS_PROMO_STRIP_HEIGHT),
    cmsStaticHeroImageMaxHeight: scaled(CMS_STATIC_HERO_IMAGE_MAX_HEIGHT),
    outcomeCardStackGap: scaled(OUTCOME_CARD_STACK_GAP),
    outcomeCardRailHeight: scaled(OUTCOME_CARD_RAIL_HEIGHT),
    marketCardPadding: scaled(12),
    marketCardSectionGap: scaled(6),
    marketCardTradeGap: scaled(6),
    sectionGap: scaled(24),
    exploreSectionGap: scaled(EXPLORE_SECTION_GAP),
    exploreSearchBarHeight: atLeast(EXPLORE_SEARCH_BAR_HEIGHT),
    exploreChipHeight: scaled(EXPLORE_CHIP_HEIGHT),
    exploreHeroHeight: scaled(EXPLORE_HERO_HEIGHT),
    explorePageTopPadding: scaled(6),
    heroPadding: scaled(12),
    pageGutter: scaled(16),
    pageTopPadding: scaled(16),
    teamBadgeSize: scaled(36),
    tradeButtonHeightMd: scaled(44),
    tradeButtonHeightLg: scaled(52),
    tradeButtonPaddingH: scaled(14),
    probBarHeight: scaled(8),
    probBarLabelGap: scaled(6),
    footerFontSize: scaled(10),
    footerLineHeight: scaled(12),
    cardTitleSize: scaled(14),
    cardTitleLineHeight: scaled(20),
    probLabelSize: scaled(12),
    probLabelLineHeight: scaled(16),
    heroTitleSize: scaled(18),
    heroTitleLineHeight: scaled(24),
    heroMetaSize: scaled(12),
    footerSaveIconSize: scaled(12),
    iconButtonSizeSm: atLeast(ICON_BUTTON_SIZE_SM),
    iconButtonSizeMd: atLeast(ICON_BUTTON_SIZE_MD),
    iconButtonSizeLg: atLeast(ICON_BUTTON_SIZE_LG),
    iconButtonIconSizeSm: atLeast(ICON_BUTTON_ICON_SIZE_SM),
    iconButtonIconSizeMd: atLeast(ICON_BUTTON_ICON_SIZE_MD),
    iconButtonIconSizeLg: atLeast(ICON_BUTTON_ICON_SIZE_LG),
    iconButtonBadgeSize: atLeast(ICON_BUTTON_BADGE_SIZE),
    iconButtonBadgeInset: atLeast(ICON_BUTTON_BADGE_INSET),
  };
}
