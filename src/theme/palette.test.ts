/*
 * Checks that a brand's colours reach the roles derived from them, stay within the appearance they
 * were given for, and leave both appearances with the same set of keys.
 */
import { darkColors, lightColors, resolveThemeColorLayers } from './palette';

/**
 * Found in no built-in table, so a match can only come from the override.
 */
const PINK = '#FF00AA';

test("a brand's light colours reach their roles and never the dark appearance", () => {
  const branded = resolveThemeColorLayers({ light: { secondary600: PINK, brand200: PINK } });
  expect(branded.lightColors).toMatchObject({ brand200: PINK, textLink: PINK, borderFocus: PINK });
  expect(branded.darkColors).toEqual(darkColors);
});

test('text on brand fills stays white when a brand changes the dark surfaces', () => {
  const branded = resolveThemeColorLayers({ dark: { neutral0: PINK } });
  expect(branded.darkColors).toMatchObject({ surfaceCard: PINK, textOnBrand: '#FFFFFF' });
  expect(branded.lightColors).toEqual(lightColors);
});

test('both appearances know the same colours', () => {
  expect(Object.keys(darkColors).toSorted()).toEqual(Object.keys(lightColors).toSorted());
  // 79 from the palette, 19 roles, 13 for the splash and 32 for the games; a new colour changes
  // the sum.
  expect(Object.keys(lightColors)).toHaveLength(143);
});
