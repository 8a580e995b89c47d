/** What the parts of a tab screen's top are taken for until they have been measured. */
import { scalePx } from '@/theme/layout';

/** The toolbar row with its margins. */
const APP_HEADER_HEIGHT = 60;
const HEADER_FOOTER_HEIGHT = 72;
export const CATEGORY_TAB_BAR_TABS_HEIGHT = 44;
export const CATEGORY_TAB_BAR_CHIPS_HEIGHT = 36;

export const estimateAppHeaderBodyHeight = (scale: number, withFooter = false) =>
  scalePx(APP_HEADER_HEIGHT, scale) + (withFooter ? scalePx(HEADER_FOOTER_HEIGHT, scale) : 0);

export const estimateStickyExploreHeaderHeight = (scale: number, chips = false) =>
  scalePx(APP_HEADER_HEIGHT, scale) +
  scalePx(chips ? CATEGORY_TAB_BAR_CHIPS_HEIGHT : CATEGORY_TAB_BAR_TABS_HEIGHT, scale);
