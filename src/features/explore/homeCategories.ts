/** The categories of the explore tab: the catalogue names them, the editors dress them. */
import type { CatalogEventType } from '@/api/catalog';
import type { CmsSection } from '@/api/cms';
import { readTextOrNull, readTexts } from '@/core/read';
import { type CategoryChip, isAllCategoryChip } from '@/features/topics/categoryChips';
import type { TextKey } from '@/i18n/types';

const category = (eventType: string, label: string, emoji?: string): CategoryChip => ({
  id: eventType,
  label,
  filterKey: eventType,
  eventType,
  action: 'filter_event_type',
  ...(emoji && { emoji }),
});

const EMOJIS: Record<string, string> = { cricket: '🏏', bitcoin: '₿' };

const ALL: CategoryChip = { id: 'all', label: 'All', filterKey: 'all', iconName: 'allGrid' };

/** What the tab shows until the catalogue has answered, or when it has nothing. */
export const HOME_DESIGN_CATEGORIES: readonly CategoryChip[] = [
  ALL,
  category('cricket', 'Cricket', EMOJIS.cricket),
  category('football', 'Football'),
  category('tennis', 'Tennis'),
  category('bitcoin', 'Bitcoin', EMOJIS.bitcoin),
  category('youtube', 'YouTube'),
  category('weather', 'Weather'),
];

/** Null without any event type. */
export function categoriesFromCatalog(
  eventTypes: readonly Pick<CatalogEventType, 'eventType' | 'displayName' | 'isActive' | 'sortOrder'>[],
): CategoryChip[] | null {
  if (eventTypes.length === 0) return null;
  const place = ({ sortOrder }: Pick<CatalogEventType, 'sortOrder'>) => sortOrder ?? Number.MAX_SAFE_INTEGER;
  const active = eventTypes.filter(({ isActive }) => isActive).sort((a, b) => place(a) - place(b));
  return [
    ALL,
    ...active.map(({ eventType, displayName }) => category(eventType, displayName, EMOJIS[eventType])),
  ];
}

const sameText = (a: string | undefined, b: string | undefined) => Boolean(a) && a?.trim() === b;

/** Editors change how a category looks, and what its page lists; they don't add any. */
export function buildHomeDesignCategories(
  published: readonly CategoryChip[],
  eventTypes: Parameters<typeof categoriesFromCatalog>[0] = [],
): CategoryChip[] {
  const chips = categoriesFromCatalog(eventTypes) ?? HOME_DESIGN_CATEGORIES;
  return chips.map((chip) => {
    const look = isAllCategoryChip(chip) ? undefined : findLook(published, chip);
    return look ? dress(chip, look) : chip;
  });
}

const findLook = (published: readonly CategoryChip[], { eventType, tagSlug, filterKey }: CategoryChip) =>
  published.find((one) => sameText(one.eventType, eventType)) ??
  published.find((one) => sameText(one.tagSlug, tagSlug)) ??
  published.find((one) => one.filterKey === filterKey);

function dress(chip: CategoryChip, look: CategoryChip): CategoryChip {
  const lookKind = look.iconKind === 'url' ? undefined : look.iconKind;
  return {
    ...look,
    id: chip.id,
    label: chip.label,
    filterKey: chip.filterKey,
    iconName: chip.iconName,
    emoji: chip.emoji || look.emoji,
    eventType: chip.eventType || look.eventType,
    tagSlug: chip.tagSlug || look.tagSlug,
    action: chip.action || look.action,
    iconUrl: undefined,
    iconKind: chip.emoji ? 'emoji' : lookKind,
  };
}

const LABELS: Record<string, TextKey> = {
  all: 'explore.tagAll',
  hot: 'explore.tagHotChip',
  trending: 'explore.tagTrendingChip',
  cricket: 'explore.categoryCricket',
  football: 'explore.categoryFootball',
  tennis: 'explore.categoryTennis',
  bitcoin: 'explore.categoryBitcoin',
  youtube: 'explore.categoryYoutube',
  weather: 'explore.categoryWeather',
};

/** The app's own text for a category; the catalogue sends its names in one language. */
export function homeCategoryLabelKey({
  id,
  eventType,
  filterKey,
}: Pick<CategoryChip, 'id' | 'eventType' | 'filterKey'>): TextKey | undefined {
  return [id, eventType, filterKey].map((name) => (name ? LABELS[name] : undefined)).find(Boolean);
}

export interface HomeExploreLayout {
  /** What the search button suggests; never empty. */
  searchPlaceholders: string[];
}

export function parseHomeExploreLayout(sections: readonly CmsSection[], usual: string): HomeExploreLayout {
  const searchBar = sections.find(({ type }) => type === 'search_bar');
  const suggestions = readTexts(searchBar?.suggestions);
  if (suggestions.length > 0) return { searchPlaceholders: suggestions };
  return { searchPlaceholders: [readTextOrNull(searchBar?.placeholder) ?? usual] };
}

/** Shows a fixed preview of a new home design in place of the explore tab. Off in every build for users. */
export const isHomeDesignMockEnabled = () => false;
