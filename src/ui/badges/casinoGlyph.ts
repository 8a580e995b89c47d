import type { IconName } from '../iconGlyphs';

const GLYPHS: Record<string, IconName> = {
  dice: 'dice',
  cointoss: 'handCoins',
  flush: 'spade',
  wheel: 'star',
  chicken: 'zap',
  plinko: 'plinko',
  zorbat: 'trophy',
};

/** The icon of a casino round's market; null for any other market. */
export function casinoGlyph(
  eventType: string | null | undefined,
  casinoGame: string | null | undefined,
): IconName | null {
  if (eventType?.toLowerCase() !== 'casino') return null;
  const game = casinoGame?.toLowerCase() ?? '';
  return Object.hasOwn(GLYPHS, game) ? (GLYPHS[game] ?? 'dice') : 'dice';
}
