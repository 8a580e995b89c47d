/*
 * Works out from plain text what a market lacks: a team's colour and short name, a crypto asset,
 * and the casino game it belongs to. Team lookups go from the exact name to a telling word and end
 * in a value derived from the text itself. Games are found through metadata or through the title,
 * and both ways end in the same map over `CASINO_GAMES`, whose slugs are its keys. Nothing here
 * changes after loading, so equal input gives equal output.
 */
import { isRecord } from '@/core/read';
import type { TextKey } from '@/i18n/types';

import type { MarketAsset } from './types';

/** Colours, assets and games that markets don't carry themselves; they are read out of names and titles. */

const FRANCHISE_COLORS = new Map(
  Object.entries({
    '#004BA0': ['MI', 'MUM', 'MUMBAI INDIANS'],
    '#FACC15': ['CSK', 'CHENNAI SUPER KINGS'],
    '#EC1C24': ['RCB', 'ROYAL CHALLENGERS'],
    '#DD1F2E': ['PBKS', 'PUNJAB KINGS'],
    '#3A0CA3': ['KKR'],
    '#FF822A': ['SRH'],
    '#0078BC': ['DC'],
    '#1C1C1C': ['GT'],
    '#A72056': ['LSG'],
    '#EA1A85': ['RR'],
  }).flatMap(([color, names]) => names.map((name) => [name, color] as const)),
);

/** Words that give a franchise away in the names of its other teams ("Mumbai Indians W"). */
const FRANCHISE_WORDS = [
  ['MUMBAI', 'MI'],
  ['CHENNAI', 'CSK'],
  ['ROYAL', 'RCB'],
  ['RCB', 'RCB'],
  ['PUNJAB', 'PBKS'],
] as const;

/**
 * The names in `FRANCHISE_COLORS` are upper case, so a text has to pass through here before it is
 * looked up.
 */
const plain = (text: string) => text.trim().toUpperCase();

/**
 * Exact names go before words. "Mumbai Indians W" with "MIW" is in neither form a key, but it
 * contains "MUMBAI", which leads to "MI" and its colour. Null means no franchise was recognised.
 */
export function resolveTeamAccentHex(name: string, short: string): string | null {
  const known = FRANCHISE_COLORS.get(plain(short)) ?? FRANCHISE_COLORS.get(plain(name));
  if (known) return known;
  const byWord = FRANCHISE_WORDS.find(([word]) => name.toUpperCase().includes(word));
  return (byWord && FRANCHISE_COLORS.get(byWord[1])) ?? null;
}

/** The same number for the same text on every device; 32 bits without a sign. */
export function textHash(text: string): number {
  let hash = 0;
  // `Math.imul` keeps the product within 32 bits and `>>> 0` drops the sign, so a remainder taken
  // from the hash can't be negative. "IND" runs through 73, 73 * 31 + 78 = 2341 and 2341 * 31 + 68
  // = 72639.
  for (let at = 0; at < text.length; at += 1) hash = (Math.imul(hash, 31) + text.charCodeAt(at)) >>> 0;
  return hash;
}

/** A team's own colour, else one that is always the same for this team. */
export function teamFillHex(name: string, short: string): string {
  const own = resolveTeamAccentHex(name, short);
  // `||` and not `??`, because a blank short name becomes an empty text and must give way to the
  // full name.
  return own ?? `hsl(${textHash(plain(short) || plain(name)) % 360}, 42%, 44%)`;
}

const LIGHT_FRANCHISE_COLOR = '#FACC15';

/** Whether dark text belongs on the colour. */
export function isLightAccentHex(color: string): boolean {
  if (color.toUpperCase() === LIGHT_FRANCHISE_COLOR) return true;
  const digits = color.replace('#', '');
  // Other forms can't be split into channels and count as dark, among them the `hsl(...)` texts of
  // `teamFillHex`.
  if (digits.length !== 6) return false;
  const channel = (at: number) => Number.parseInt(digits.slice(at, at + 2), 16) / 255;
  // Green weighs most. "#FF822A" comes to about 0.213 + 0.365 + 0.012 = 0.59 and stays below the
  // limit; white comes to 1. Digits that aren't hexadecimal give NaN, which is never greater, so
  // the answer is false.
  return 0.2126 * channel(0) + 0.7152 * channel(2) + 0.0722 * channel(4) > 0.62;
}

/**
 * The first match wins, so the order counts. The patterns are upper case without the `i` flag and
 * rely on `plain` having been applied.
 */
const SHORT_BY_WORD: [RegExp, string][] = [
  [/MUMBAI/, 'MI'],
  [/CHENNAI/, 'CSK'],
  [/ROYAL|^RCB/, 'RCB'],
  [/PUNJAB/, 'PBKS'],
  [/KOLKATA/, 'KKR'],
  [/HYDERABAD|SUNRISERS/, 'SRH'],
  [/DELHI/, 'DC'],
  [/GUJARAT/, 'GT'],
  [/LUCKNOW/, 'LSG'],
  [/RAJASTHAN/, 'RR'],
];

export function resolveTeamShort(name: string): string {
  const text = plain(name);
  const known = SHORT_BY_WORD.find(([word]) => word.test(text));
  // Up to four letters stay whole ("OMAN"), a longer name is cut to three ("IRE").
  return known?.[1] ?? (text.length <= 4 ? text : text.slice(0, 3));
}

export function inferCryptoAsset(title: string): MarketAsset | undefined {
  const text = title.toUpperCase();
  // Goes first, so a title with both tickers is about BTC.
  if (text.includes('BTC')) return { ticker: 'BTC', color: '#F7931A' };
  return text.includes('ETH') ? { ticker: 'ETH', color: '#627EEA' } : undefined;
}

interface GameEntry {
  /** As markets' metadata and the lobby name the game. */
  slug: string;
  path: `/casino/${string}`;
  titleKey: TextKey;
  taglineKey: string;
  icon: string;
  /** A file of `assets/games/`. */
  thumbnail: string;
}

/** In the order of the games grid. */
export const CASINO_GAMES = [
  {
    slug: 'crash',
    path: '/casino/crash',
    titleKey: 'casino.crashTitle',
    taglineKey: 'casino.crashTagline',
    icon: 'rocket',
    thumbnail: 'crash-thumbnail.webp',
  },
  {
    slug: 'dice',
    path: '/casino/dice',
    titleKey: 'casino.diceTitle',
    taglineKey: 'casino.diceTagline',
    icon: 'dice',
    thumbnail: 'dice-thumbnail.webp',
  },
  {
    slug: 'coin_toss',
    path: '/casino/coin-toss',
    titleKey: 'casino.coinTossTitle',
    taglineKey: 'casino.coinTossTagline',
    icon: 'handCoins',
    thumbnail: 'cointoss-thumbnail.webp',
  },
  {
    slug: 'flush',
    path: '/casino/flush',
    titleKey: 'casino.flushTitle',
    taglineKey: 'casino.flushTagline',
    icon: 'cards',
    thumbnail: 'flush-thumbnail.webp',
  },
  {
    slug: 'roulette',
    path: '/casino/roulette',
    titleKey: 'casino.rouletteTitle',
    taglineKey: 'casino.rouletteTagline',
    icon: 'target',
    thumbnail: 'roulette-thumbnail.webp',
  },
  {
    slug: 'wheel',
    path: '/casino/wheel',
    titleKey: 'casino.wheelTitle',
    taglineKey: 'casino.wheelTagline',
    icon: 'star',
    thumbnail: 'wheel-thumbnail.png',
  },
  {
    slug: 'chicken',
    path: '/casino/chicken',
    titleKey: 'casino.chickenTitle',
    taglineKey: 'casino.chickenTagline',
    icon: 'zap',
    thumbnail: 'chicken-thumbnail.png',
  },
  {
    slug: 'zorbat',
    path: '/casino/zorbat',
    titleKey: 'casino.zbTitle',
    taglineKey: 'casino.zbTagline',
    icon: 'trophy',
    thumbnail: 'zorbat-thumbnail.png',
  },
  {
    slug: 'plinko',
    path: '/casino/plinko',
    titleKey: 'casino.plinkoTitle',
    taglineKey: 'casino.plinkoTagline',
    icon: 'plinko',
    thumbnail: 'plinko-cover.webp',
  },
] as const satisfies readonly GameEntry[];

/**
 * A union of the literal entries, kept by `as const`; a slug in `GAME_TITLES` that no game has
 * fails to compile.
 */
export type CasinoGame = (typeof CASINO_GAMES)[number];

/**
 * Makes "Coin-Toss", "coin_toss" and "cointoss" one key. Spaces within the text stay, so "coin
 * toss" is a different key.
 */
const gameKey = (text: string) => text.trim().toLowerCase().replace(/[_-]/g, '');

/**
 * The slugs go through `gameKey` just as the lookups do; without that "coin_toss" would never be
 * found.
 */
const GAMES_BY_KEY = new Map<string, CasinoGame>(CASINO_GAMES.map((game) => [gameKey(game.slug), game]));

const gameBySlug = (slug: string): CasinoGame | null => GAMES_BY_KEY.get(gameKey(slug)) ?? null;

const GAME_FIELDS = ['game', 'type', 'metadataType', 'casinoGame', 'gameKey'];

/** The first field that says anything decides, even when it names no game: a cricket event is no casino game. */
export function casinoGameForMetadata(metadata: unknown): CasinoGame | null {
  if (!isRecord(metadata)) return null;
  // The outer record is asked before the nested one, which gets its turn only if none of the outer
  // fields holds text.
  for (const source of [metadata, metadata.eventMetadata]) {
    if (!isRecord(source)) continue;
    const named = GAME_FIELDS.map((field) => source[field]).find(
      (value): value is string => typeof value === 'string' && value.trim() !== '',
    );
    // Returns even when the lookup gives null. With `type: 'cricket'` outside and `game: 'dice'`
    // inside, going on would turn a sport into a dice game.
    if (named) return gameBySlug(named);
  }
  return null;
}

/** How the questions of each game begin, or read in full. */
const GAME_TITLES: [RegExp, CasinoGame['slug']][] = [
  [/^dice/, 'dice'],
  [/^coin toss/, 'coin_toss'],
  [/^(flush|high card|pair|straight|3 of a kind)/, 'flush'],
  [/^(roulette|(red|black|even|odd|low|high|1st dozen|2nd dozen|3rd dozen)$)/, 'roulette'],
  [/^(crash|reaches \d)/, 'crash'],
  [/^(wheel|(blue|green|purple|gold)$)/, 'wheel'],
  [/^(will the )?chicken/, 'chicken'],
  [/^ball lands in/, 'plinko'],
  [/^zorbat/, 'zorbat'],
];

export function casinoGameForTitle(title: unknown): CasinoGame | null {
  // A title that is no text becomes empty, which fits none of the forms and so ends in null.
  const text = typeof title === 'string' ? title.trim().toLowerCase() : '';
  const named = GAME_TITLES.find(([form]) => form.test(text));
  return named ? gameBySlug(named[1]) : null;
}
