/** The order of an event's markets, and how they come together on cards. */
import { filterBySearchText } from '@/features/feed/feedSearch';
import type { FootballMatch } from '@/features/sports/matches/footballMatch';
import {
  applyCategoryMarketList,
  type CategoryListFilter,
  type CategoryListSort,
  isCatalogPinned,
  isHotMarket,
} from '@/market/categoryList';
import type { CardMarket } from '@/ui/cards/feedCard';

/**
 * Callers may add fields of their own: the sorters are generic and hand back the same item objects
 * in a new array.
 */
export interface EventMarketItem {
  market: CardMarket;
}

/**
 * A group holds at least one market when built here, and the order of `markets` is the order in
 * which its choices are offered.
 */
export interface MarketGroup {
  groupKey: string;
  /** Empty without one. */
  groupTitle: string;
  markets: CardMarket[];
}

export type EventRenderItem = { type: 'single'; market: CardMarket } | { type: 'group'; group: MarketGroup };

interface ListOptions {
  searchQuery: string;
  filter: CategoryListFilter;
  sort: CategoryListSort;
  featuredMarketNo?: string | null;
  nowMs?: number;
}

/** Pinned markets first, then the featured one, then the chosen order. */
export function filterEventMarketList<Item extends EventMarketItem>(
  items: readonly Item[],
  { searchQuery, filter, sort, featuredMarketNo, nowMs }: ListOptions,
): Item[] {
  // An item is searched by its title and by both outcome labels, so a name that stands on a button
  // alone can be found too.
  const found = filterBySearchText(items, searchQuery, ({ market }) => [
    market.title,
    market.yesOutcomeLabel,
    market.noOutcomeLabel,
  ]);
  // A repeated number keeps the place of its first item but takes the value of its last: 7, 8, 7
  // gives 7, 8, with 7 carrying the later item.
  const byNo = new Map(found.map((item) => [item.market.id, item]));
  const markets = [...byNo.values()].map(({ market }) => market); // one card each, though the server names one twice
  // The category list works on bare markets, so each id leads back to its full item here. An id
  // without an item would add nothing.
  const ordered = applyCategoryMarketList(markets, filter, sort, nowMs).flatMap(
    ({ id }) => byNo.get(id) ?? [],
  );
  // Pinned is asked first, so a market that is both pinned and featured ranks 0. Without a
  // featured number the rest share rank 2.
  const rank = ({ market }: Item) => {
    if (isCatalogPinned(market.pinPriority)) return 0;
    return featuredMarketNo && market.id === featuredMarketNo ? 1 : 2;
  };
  return sortByKey(ordered, (item) => [rank(item)]);
}

/** The first number that differs decides; equal ones stay in their order. */
function sortByKey<Item>(items: readonly Item[], keyOf: (item: Item) => readonly number[]): Item[] {
  // `map` makes a new array, so sorting in place leaves the caller's list alone, and each key is
  // worked out once instead of at every comparison.
  return items
    .map((item) => ({ item, key: keyOf(item) }))
    .sort((a, b) => {
      // Keys must have the same length. For [6, 0, 0, 2.5] and [6, 0, 0, 1.5] the parts differ at
      // index 3, the difference is 1, and the second goes first.
      const at = a.key.findIndex((part, index) => part !== b.key[index]);
      // Two infinite parts count as equal above, so Infinity is not subtracted from itself, which
      // would give NaN.
      return at < 0 ? 0 : a.key[at]! - b.key[at]!;
    })
    .map(({ item }) => item);
}

/**
 * The place in this list is the rank of a family, so moving an entry moves its cards on the
 * screen.
 */
const FOOTBALL_FAMILIES = [
  'match_result',
  'double_chance',
  'draw_no_bet',
  'btts',
  'half_time_result',
  'second_half_result',
  'total_goals_ou',
  'second_half_goals_ou',
  'highest_scoring_half',
  'red_card_in_match',
  'yellow_cards_ou',
  'total_cards_ou',
  'team_cards_ou',
  'most_cards',
  'first_half_yellow_cards_ou',
  'total_corners_ou',
  'corners_handicap',
  'first_half_corners_ou',
  'total_fouls_ou',
  'first_half_fouls_ou',
];
/**
 * Outcomes that are missing here count as 0. That puts HOME, DRAW, AWAY in this order, and
 * likewise HOME_OR_DRAW, HOME_OR_AWAY, AWAY_OR_DRAW.
 */
const FOOTBALL_OUTCOMES: Partial<Record<string, number>> = {
  DRAW: 1,
  AWAY: 2,
  HOME_OR_AWAY: 1,
  AWAY_OR_DRAW: 2,
};
const TENNIS_CATEGORIES = ['match_winner', 'first_set_winner', 'total_games', 'deciding_set'];

const rankIn = (list: readonly string[], name: string | null | undefined) => {
  // A missing name becomes an empty string, which neither list contains, so it ranks behind the
  // known names just as an unknown one does.
  const at = list.indexOf(name ?? '');
  return at < 0 ? list.length : at;
};

export function sortFootballMarketCards<Item extends EventMarketItem>(
  items: readonly Item[],
  { marketIndex }: Pick<FootballMatch, 'marketIndex'>,
): Item[] {
  const references = new Map(marketIndex.map((reference) => [reference.marketNo, reference]));
  return sortByKey(items, ({ market }) => {
    const reference = references.get(market.id);
    // One more than the rank of an unknown family: with 20 families those get 20 and a market
    // without a reference gets 21, at the very end.
    if (!reference) return [FOOTBALL_FAMILIES.length + 1, 0, 0, 0];
    const { family, team, outcome, line } = reference;
    return [
      rankIn(FOOTBALL_FAMILIES, family),
      team === 'away' ? 1 : 0,
      FOOTBALL_OUTCOMES[outcome] ?? 0,
      line ?? 0,
    ];
  });
}

export const sortTennisMarketCards = <Item extends EventMarketItem>(items: readonly Item[]): Item[] =>
  sortByKey(items, ({ market }) => [
    rankIn(TENNIS_CATEGORIES, market.categorySlug),
    Number(/\d+(\.\d+)?/.exec(market.title)?.[0] ?? 0),
  ]);

/** The markets of a group stand together, where the first of them stood. */
export function buildEventMarketRenderItems(items: readonly EventMarketItem[]): EventRenderItem[] {
  const groups = new Map<string, MarketGroup>();
  // Markets A (group g), B (no group) and C (group g) become the group with A and C, then the
  // single B.
  return items.flatMap(({ market }): EventRenderItem[] => {
    const { groupKey, groupTitle } = market;
    if (!groupKey) return [{ type: 'single', market }];
    const known = groups.get(groupKey);
    if (known) {
      // The group is in the result already, as the same object, so adding to its array is enough
      // and the market yields no item of its own.
      known.markets.push(market);
      return [];
    }
    const group = { groupKey, groupTitle: groupTitle ?? '', markets: [market] };
    groups.set(groupKey, group);
    return [{ type: 'group', group }];
  });
}

export const marketsOfItem = (item: EventRenderItem): readonly CardMarket[] =>
  item.type === 'single' ? [item.market] : item.group.markets;

/** Puts what has a place already, by market number, into the order of the places; the rest follows. */
export function inHeldOrder(
  items: readonly EventRenderItem[],
  places: ReadonlyMap<string, number>,
): EventRenderItem[] {
  // A market without a place goes behind those that have one, and several such markets keep the
  // order they came in.
  const placeOf = ({ id }: CardMarket) => places.get(id) ?? Infinity;
  const ordered = items.map((item): EventRenderItem => {
    if (item.type === 'single') return item;
    const markets = sortByKey(item.group.markets, (market) => [placeOf(market)]);
    return { type: 'group', group: { ...item.group, markets } };
  });
  // A group stands where its earliest held market stands. With places 5 → 1 and 9 unknown, a group
  // of 9 and 5 shows 5 first and is itself sorted by 1.
  return sortByKey(ordered, (item) => [Math.min(...marketsOfItem(item).map(placeOf))]);
}

export function pinHotRenderItemsFirst(items: readonly EventRenderItem[]): EventRenderItem[] {
  // One hot market lifts its whole group. Hot items keep their order among themselves, and so do
  // the others.
  return sortByKey(items, (item) => [marketsOfItem(item).some(isHotMarket) ? 0 : 1]);
}
