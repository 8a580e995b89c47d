/** By what the markets of an event can be narrowed. */
import type { EventMarketCategory } from '@/api/catalog';
import type { TextKey } from '@/i18n/types';
import type { DisplayMarket } from '@/market/types';

import { type EventRenderItem, marketsOfItem } from './eventMarketList';

export interface MarketCategory {
  id: string;
  label: string;
  /** Of the label's translation. */
  i18nKey?: TextKey;
}

export const ALL_CATEGORY_ID = 'all';
export const OTHER_CATEGORY_ID = 'other';

const ALL: MarketCategory = { id: ALL_CATEGORY_ID, label: 'All', i18nKey: 'event.marketCatAll' };
const OTHER: MarketCategory = { id: OTHER_CATEGORY_ID, label: 'Other', i18nKey: 'event.marketCatOther' };

const CRICKET_KEYS: Partial<Record<string, TextKey>> = {
  match_winner: 'event.marketCatWinner',
  toss: 'event.marketCatToss',
  runs_by_over: 'event.marketCatSession',
  match_aggregate: 'event.marketCatTotal',
  innings_count_threshold: 'event.marketCatInnings',
  match_extras: 'event.marketCatExtras',
  match_sixes: 'event.marketCatSixes',
  fall_of_wicket: 'event.marketCatWickets',
  dismissal_type: 'event.marketCatDismissal',
  next_man_out: 'event.marketCatNextOut',
  player_runs: 'event.marketCatPlayerRuns',
  player_boundaries: 'event.marketCatBoundaries',
  player_balls_faced: 'event.marketCatBallsFaced',
};

type Sorted = Pick<DisplayMarket, 'categorySlug'>;

const slugsOf = (markets: readonly Sorted[]) => [
  ...new Set(markets.flatMap(({ categorySlug }) => categorySlug || [])),
];
const otherOf = (markets: readonly Sorted[]) =>
  markets.some(({ categorySlug }) => !categorySlug) ? [OTHER] : [];

const inTitleCase = (slug: string) =>
  slug
    .split('_')
    .filter(Boolean)
    .map((word) => word.charAt(0).toUpperCase() + word.slice(1))
    .join(' ');

export function deriveCricketMarketCategories(markets: readonly Sorted[]): MarketCategory[] {
  const own = slugsOf(markets).map((id) => ({ id, label: inTitleCase(id), i18nKey: CRICKET_KEYS[id] }));
  return [ALL, ...own, ...otherOf(markets)];
}

/**
 * In the server's order and words; none when there is nothing to choose between. Until those are there, "All" keeps the
 * place of the others, so that the markets below stay where they are.
 */
export function deriveFootballMarketCategories(
  markets: readonly Sorted[],
  categories: readonly EventMarketCategory[] | null,
): MarketCategory[] {
  const slugs = slugsOf(markets);
  if (!categories) return slugs.length + otherOf(markets).length < 2 ? [] : [ALL];
  const own = categories
    .filter(({ slug }) => slugs.includes(slug))
    .map(({ slug: id, label }) => ({ id, label }));
  const chips = [...own, ...otherOf(markets)];
  return chips.length < 2 ? [] : [ALL, ...chips];
}

export const deriveTennisMarketCategories = deriveFootballMarketCategories;

/** A group stays whole as soon as one of its markets belongs here. */
export function filterRenderItemsByCategory(
  items: readonly EventRenderItem[],
  categoryId: string,
): readonly EventRenderItem[] {
  if (categoryId === ALL_CATEGORY_ID) return items;
  return items.filter((item) =>
    marketsOfItem(item).some(({ categorySlug }) =>
      categoryId === OTHER_CATEGORY_ID ? !categorySlug : categorySlug === categoryId,
    ),
  );
}
