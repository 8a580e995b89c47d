/*
 * Turns a list of markets into what a category page shows. The list is first filtered and then
 * ordered, both against one clock reading. For the order, markets with a catalogue pin are split
 * off and go first, while the rest are sorted by a numeric key and then divided into hot and not
 * hot without losing that order. The hot tag helpers work on bare slugs, so the same ranking
 * serves a market, a group of markets and an event. The icon helpers at the end stand apart from
 * the sorting.
 */
import type { TextKey } from '@/i18n/types';

import { textHash } from './identity';
import { hasDisplayVolume } from './money';
import type { DisplayMarket, EventRow, HotTag, MarketKind } from './types';

/** How lists of markets are filtered and ordered: what the catalogue pins, then what is hot, then the chosen order. */

/** In the order of the chips. */
export const CATEGORY_LIST_FILTERS = ['all', 'closing_soon', 'high_volume'] as const;
/** In the order in which the sort button steps through them. */
export const CATEGORY_LIST_SORTS = ['trending', 'volume', 'newest', 'closing'] as const;

export type CategoryListFilter = (typeof CATEGORY_LIST_FILTERS)[number];
export type CategoryListSort = (typeof CATEGORY_LIST_SORTS)[number];

export const CLOSING_SOON_MS = 24 * 60 * 60 * 1000;

/**
 * An unknown sort is found at -1, so the step lands on index 0; after "closing" the index runs off
 * the end. Both give "trending".
 */
export function nextCategoryListSort(sort: string): CategoryListSort {
  const at = CATEGORY_LIST_SORTS.findIndex((known) => known === sort);
  return CATEGORY_LIST_SORTS[at + 1] ?? 'trending';
}

/**
 * A missing date and one that can't be parsed both give null, so each caller picks its own
 * fallback.
 */
const timeOf = (iso: string | null | undefined): number | null => {
  const time = Date.parse(iso ?? '');
  return Number.isNaN(time) ? null : time;
};

export function isClosingSoon(market: DisplayMarket, nowMs: number): boolean {
  // Without a closing time nothing is left (now minus now is 0), and the check for more than 0
  // turns the market down. Exactly 24 hours left still counts.
  const leftMs = (timeOf(market.closesAtIso) ?? nowMs) - nowMs;
  return leftMs > 0 && leftMs <= CLOSING_SOON_MS;
}

export function hasTradeVolume(market: DisplayMarket): boolean {
  return (market.tradeAmount ?? 0) > 0 || hasDisplayVolume(market.volume);
}

export function filterCategoryMarkets(
  markets: readonly DisplayMarket[],
  filter: CategoryListFilter,
  nowMs: number,
): DisplayMarket[] {
  // A copy, so that the result can be reordered without touching the caller's list.
  if (filter === 'all') return [...markets];
  return markets.filter(
    filter === 'closing_soon' ? (market) => isClosingSoon(market, nowMs) : hasTradeVolume,
  );
}

type Pin = number | null | undefined;

/**
 * Zero and negative numbers are pins too; NaN and the infinities are not.
 */
export function isCatalogPinned(pin: Pin): pin is number {
  return typeof pin === 'number' && Number.isFinite(pin);
}

/**
 * Smaller pins go first. With only a pinned this gives 0 - 1 = -1, so a leads; with neither pinned
 * it gives 0.
 */
export function compareCatalogPinPriority(a: Pin, b: Pin): number {
  if (isCatalogPinned(a) && isCatalogPinned(b)) return a - b;
  return Number(isCatalogPinned(b)) - Number(isCatalogPinned(a));
}

export function sortWithCatalogPinFirst<Item>(
  items: readonly Item[],
  pinOf: (item: Item) => Pin,
  sortRest: (rest: Item[]) => Item[],
): Item[] {
  // Filtering makes a new array, so the sort in place below leaves the input alone. Equal pins
  // keep the order they came in.
  const pinned = items.filter((item) => isCatalogPinned(pinOf(item)));
  const rest = items.filter((item) => !isCatalogPinned(pinOf(item)));
  return [...pinned.sort((a, b) => compareCatalogPinPriority(pinOf(a), pinOf(b))), ...sortRest(rest)];
}

/**
 * Epoch milliseconds are around 1.7e12 today, so 1e15 plus a past time is larger than any
 * realistic closing time ahead, yet smaller than NEVER. That keeps three groups apart within one
 * number.
 */
const PAST = 1e15;
const NEVER = 2e15;

/** What each sort counts by; the smallest goes first. */
const sortKeys = (nowMs: number) => {
  // Negated because the smallest key goes first; a market without an amount counts as 0.
  const amount = (market: DisplayMarket) => -(market.tradeAmount ?? 0);
  return {
    trending: amount,
    volume: amount,
    // Without an opening time the key is that of 1970, which puts the market behind all that
    // opened since.
    newest: (market: DisplayMarket) => -(timeOf(market.opensAtIso) ?? 0),
    /** The next to close; behind all of these the ones past their time, and last those without one. */
    closing: (market: DisplayMarket) => {
      const closesAt = timeOf(market.closesAtIso);
      if (closesAt === null) return NEVER;
      // A market that closes at this very moment already counts as past.
      return closesAt > nowMs ? closesAt : PAST + closesAt;
    },
  } satisfies Record<CategoryListSort, (market: DisplayMarket) => number>;
};

export function sortCategoryMarkets(
  markets: readonly DisplayMarket[],
  sort: CategoryListSort,
  nowMs: number,
): DisplayMarket[] {
  const keyOf = sortKeys(nowMs)[sort];
  return sortWithCatalogPinFirst(
    markets,
    (market) => market.pinPriority,
    (rest) => {
      // Keys are worked out once for each market, so dates aren't parsed again at every
      // comparison.
      const keyed = rest.map((market) => ({ market, key: keyOf(market) }));
      // The hot split must come after the sort: it keeps the order inside both halves, so a hot
      // market with little volume still stands before a cold one with much.
      return pinHotMarketsFirst(keyed.sort((a, b) => a.key - b.key).map(({ market }) => market));
    },
  );
}

export function applyCategoryMarketList(
  markets: readonly DisplayMarket[],
  filter: CategoryListFilter,
  sort: CategoryListSort,
  nowMs: number = Date.now(),
): DisplayMarket[] {
  return sortCategoryMarkets(filterCategoryMarkets(markets, filter, nowMs), sort, nowMs);
}

/** The stronger tag first. */
export const HOT_TAG_SLUGS: readonly HotTag[] = ['hot', 'trending'];

const HOT_TAG_LABELS = {
  hot: 'explore.tagHotChip',
  trending: 'explore.tagTrendingChip',
} as const satisfies Record<HotTag, TextKey>;

export const hotTagLabelKey = (tag: HotTag) => HOT_TAG_LABELS[tag];

/**
 * The search runs over the ranking and not over the slugs, so ["trending", "hot"] gives "hot".
 */
export function hotTagOf(slugs: readonly string[] | null | undefined): HotTag | null {
  return HOT_TAG_SLUGS.find((tag) => slugs?.includes(tag)) ?? null;
}

type Tagged = Pick<DisplayMarket, 'tagSlugs'>;

export const marketHotTag = (market: Tagged): HotTag | null => hotTagOf(market.tagSlugs);
export const isHotMarket = (market: Tagged): boolean => marketHotTag(market) !== null;

/** The strongest tag among them. */
export function marketsHotTag(markets: readonly (Tagged | null | undefined)[]): HotTag | null {
  // All slugs are pooled first, so "hot" on the last market beats "trending" on the first.
  return hotTagOf(markets.flatMap((market) => market?.tagSlugs ?? []));
}

/** The event's own tag, else that of its markets. */
export function eventHotTag(event: EventRow): HotTag | null {
  const { hotTagSlugs, primaryMarket, featuredMarket, gaugeMarket } = event;
  const listed = [...(event.previewMarkets ?? []), ...(event.referencedMarkets ?? [])];
  // The event's own tag wins even when it is the weaker one: "trending" on the event hides "hot"
  // on its markets.
  return hotTagOf(hotTagSlugs) ?? marketsHotTag([primaryMarket, featuredMarket, gaugeMarket, ...listed]);
}

export function pinHotMarketsFirst<Market extends Tagged>(markets: readonly Market[]): Market[] {
  return [...markets.filter(isHotMarket), ...markets.filter((market) => !isHotMarket(market))];
}

export function marketListIconName(kind: MarketKind): 'markets' | 'award' | 'arrowUpRt' {
  if (kind === 'crypto') return 'markets';
  return kind === 'sports' ? 'award' : 'arrowUpRt';
}

/**
 * Colours are picked by position, so adding, removing or moving an entry recolours markets that
 * are already known by theirs.
 */
const ICON_COLORS = ['#1652F0', '#8B7CF6', '#F0703C', '#79B8F5', '#6D5DE6', '#E9548B'] as const;
const CRYPTO_ICON_COLOR = '#F7A93B';

/** The same colour for the same key everywhere; cards of a market use its number. */
export function marketListIconColor(kind: MarketKind, key: string): string {
  if (kind === 'crypto') return CRYPTO_ICON_COLOR;
  return ICON_COLORS[textHash(key) % ICON_COLORS.length] ?? ICON_COLORS[0];
}
