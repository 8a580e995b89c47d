/*
 * Finds the packaged picture of a casino game, either from the game itself or from the two texts
 * that a market carries. The second way goes through a map built once, when the module loads, from
 * the list of games.
 */
import type { ImageRequireSource } from 'react-native';

import { CASINO_GAMES, type CasinoGame } from '@/market/identity';

// The bundler packs only files that it finds named in full. `assets/games/draw.mjs` draws them.
const PICTURES: Record<CasinoGame['thumbnail'], ImageRequireSource> = {
  'crash-thumbnail.webp': require('../../../assets/games/crash-thumbnail.webp'),
  'dice-thumbnail.webp': require('../../../assets/games/dice-thumbnail.webp'),
  'cointoss-thumbnail.webp': require('../../../assets/games/cointoss-thumbnail.webp'),
  'flush-thumbnail.webp': require('../../../assets/games/flush-thumbnail.webp'),
  'roulette-thumbnail.webp': require('../../../assets/games/roulette-thumbnail.webp'),
  'wheel-thumbnail.png': require('../../../assets/games/wheel-thumbnail.png'),
  'chicken-thumbnail.png': require('../../../assets/games/chicken-thumbnail.png'),
  'zorbat-thumbnail.png': require('../../../assets/games/zorbat-thumbnail.png'),
  'plinko-cover.webp': require('../../../assets/games/plinko-cover.webp'),
};

/**
 * Has to stand above `BY_GAME`, which calls it while the module loads.
 */
export const gameThumbnail = ({ thumbnail }: CasinoGame) => PICTURES[thumbnail];

/**
 * Used both for building the map and for asking it, so spellings meet: "Coin_Toss" and "cointoss"
 * both become "cointoss".
 */
const keyOf = (game: string) => game.toLowerCase().replaceAll('_', '');
const BY_GAME = new Map(CASINO_GAMES.map((game) => [keyOf(game.slug), gameThumbnail(game)]));

/** The picture of a casino round's market; null for any other market. */
export function casinoThumbnail(
  eventType: string | null | undefined,
  casinoGame: string | null | undefined,
): ImageRequireSource | null {
  if (eventType?.toLowerCase() !== 'casino') return null;
  // A casino game that is not in the list gives null too, whereas `casinoGlyph` falls back to the
  // dice.
  return BY_GAME.get(keyOf(casinoGame ?? '')) ?? null;
}
