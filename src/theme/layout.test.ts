/*
 * Pins the rounded layout sizes at four window widths, with 393 as the width of scale 1.
 */
import { getLayoutMetrics, getResponsiveScale, scalePx } from './layout';

/**
 * The width counts twice: for the scale and for the metrics themselves.
 */
const metricsAt = (width: number) => getLayoutMetrics(getResponsiveScale(width), width);

test.each([
  [360, { pageGutter: 15, tradeButtonHeightMd: 41, exploreSearchBarHeight: 44, iconButtonSizeLg: 52 }],
  [393, { scale: 1, pageGutter: 16, tradeButtonHeightMd: 44, marketCardRailWidth: 272 }],
  [412, { pageGutter: 17, exploreSearchBarHeight: 46, iconButtonSizeLg: 55, marketCardRailWidth: 285 }],
  [800, { scale: 1.06, pageGutter: 17, tradeButtonHeightMd: 47, marketCardRailWidth: 554 }],
])('sizes in a window %i wide', (width, sizes) => {
  expect(metricsAt(width)).toMatchObject(sizes);
});

// At scale 1, -2.5 becomes -2, not -3.
test('halves go upward, also below zero', () => {
  expect([2.5, -2.5, -2].map((px) => scalePx(px, 1))).toEqual([3, -2, -2]);
});
