/** Markets as the lines of a list, each with an emoji and a picture chosen by what the market speaks of. */
import type { DisplayMarket } from '@/market/types';
import type { TopMarketItem } from '@/ui/cards/HomeTopMarketRow';

export interface MarketRowItem extends TopMarketItem {
  emoji: string;
  iconUrl: string | null;
}

interface RowOptions {
  fallbackEmoji?: string;
  politicsIconUrl?: string | null;
  categoryIconUrl?: (market: DisplayMarket) => string | null | undefined;
}

// Searched for as they stand, also inside longer words.
const CRICKET = ['cricket', 'ipl'];
const FOOTBALL = ['football', 'fifa', 'soccer'];
const ELECTION = ['election', 'poll', 'vote', 'candidate', 'party', 'president', 'minister', 'parliament'];
const CRYPTO = ['crypto', 'bitcoin', 'btc', 'eth', 'ethereum'];
const SPORT = [...CRICKET, ...FOOTBALL, 'goal'];

function speaksOf({ category, tag, title }: DisplayMarket, words: readonly string[]) {
  const text = `${category} ${tag} ${title}`.toLowerCase();
  return words.some((word) => text.includes(word));
}

/** The first that holds gives the emoji. */
const EMOJIS: readonly [holds: (market: DisplayMarket) => boolean, emoji: string][] = [
  [({ kind }) => kind === 'crypto', '₿'],
  [(market) => speaksOf(market, CRICKET), '🏏'],
  [(market) => speaksOf(market, FOOTBALL), '⚽'],
  [({ kind }) => kind === 'sports', '🏆'],
  [(market) => speaksOf(market, ELECTION), '\u{1F3DB}'],
  [(market) => speaksOf(market, CRYPTO), '₿'],
];

export const emojiForMarket = (market: DisplayMarket, emoji?: string): string =>
  emoji?.trim() || EMOJIS.find(([holds]) => holds(market))?.[1] || '📊';

const isPolitical = (market: DisplayMarket) =>
  market.category.toLowerCase().includes('politic') ||
  (!speaksOf(market, SPORT) && speaksOf(market, ELECTION));

function iconOf(market: DisplayMarket, { politicsIconUrl, categoryIconUrl }: RowOptions) {
  if (isPolitical(market)) return politicsIconUrl?.trim() || null;
  return market.imageUrl || categoryIconUrl?.(market)?.trim() || null;
}

/** A text in place of the options is the emoji of all rows. */
export function mapMarketsToRows(
  markets: readonly DisplayMarket[],
  options: string | RowOptions = {},
): MarketRowItem[] {
  const rules = typeof options === 'string' ? { fallbackEmoji: options } : options;
  return markets.map((market) => ({
    market,
    emoji: emojiForMarket(market, rules.fallbackEmoji),
    iconUrl: iconOf(market, rules),
  }));
}
