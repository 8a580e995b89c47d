/** The chips of categories and topics: how the published home screen sends them, what a press does, where it leads. */
import type { Href } from 'expo-router';

import type { CmsSection } from '@/api/cms';
import { normalizeCmsChip } from '@/core/cmsContent';
import { readList, readText, readTextOrNull } from '@/core/read';
import { parseCmsSeeAllPath } from '@/features/feed/seeAllPath';
import { topicHref } from '@/navigation/links';
import type { IconName } from '@/ui/iconGlyphs';

export interface CategoryChip {
  /** Unique within its row; the chip's address is made of it. */
  id: string;
  /** What the chip says where the app has no text of its own for it. */
  label: string;
  filterKey: string;
  eventType?: string;
  tagSlug?: string;
  /** One of the five that the app knows, or one that it does not know yet. */
  action?: string;
  /** Where an "open_path" chip leads. */
  navigatePath?: string;
  emoji?: string | null;
  iconName?: IconName | 'allGrid';
  iconUrl?: string | null;
  iconKind?: 'url' | 'emoji';
}

type Linked = Pick<CategoryChip, 'filterKey' | 'eventType' | 'tagSlug' | 'action'>;

export function resolveChipAction({ action, filterKey, eventType, tagSlug }: Linked): string {
  if (action) return action;
  if (filterKey === 'trending') return 'filter_trending';
  if (eventType?.trim()) return 'filter_event_type';
  return tagSlug?.trim() ? 'filter_tag' : 'filter_trending';
}

export const isAllCategoryChip = ({ id, filterKey }: Pick<CategoryChip, 'id' | 'filterKey'>) =>
  filterKey === 'all' || id === 'all';
export const isNavigationCategoryChip = (chip: Linked) => resolveChipAction(chip) === 'open_path';
export const isTagChip = (chip: Linked) => ['filter_tag', 'navigate_tag'].includes(resolveChipAction(chip));

/** What leads to the trending markets, and to no category. */
export const isTrendingChip = (chip: Linked) =>
  chip.filterKey === 'trending' || resolveChipAction(chip) === 'filter_trending';

const TRENDING: CategoryChip = {
  id: 'trending',
  label: 'Trending',
  filterKey: 'trending',
  action: 'filter_trending',
};

export const resolveTrendingChip = (chips: readonly CategoryChip[]): CategoryChip =>
  chips.find(isTrendingChip) ?? chips[0] ?? TRENDING;

export const excludeTrendingChips = (chips: readonly CategoryChip[]) =>
  chips.filter((chip) => !isTrendingChip(chip));

/** Chips that lead to another page of the app have no picture of their own. */
export const mapCategoryTabsToHomeCategories = (chips: readonly CategoryChip[]): CategoryChip[] =>
  chips.map((chip) => (isNavigationCategoryChip(chip) ? { ...chip, iconName: 'moreHoriz' } : chip));

/** The chips of the home screen's first row that has any, and all sections that are no chips. */
export function extractCategoryTabsFromSections(sections: readonly CmsSection[]) {
  let categoryTabs: CategoryChip[] = [];
  const contentSections: CmsSection[] = [];
  for (const section of sections) {
    if (section.type !== 'category_chips') contentSections.push(section);
    else if (categoryTabs.length === 0) categoryTabs = readList(section.chips, readChip);
  }
  return { categoryTabs, contentSections };
}

function readChip(row: Record<string, unknown>): CategoryChip | null {
  const { iconKind, emoji, iconUrl, tagSlug, ...fields } = normalizeCmsChip(row);
  const filterKey = readText(fields.filterKey);
  if (!filterKey) return null;
  return {
    id: filterKey,
    label: readText(fields.label),
    filterKey,
    iconKind,
    emoji,
    iconUrl,
    eventType: readTextOrNull(fields.eventType) ?? undefined,
    tagSlug,
    action: readTextOrNull(fields.action) ?? undefined,
    navigatePath: readTextOrNull(fields.navigatePath) ?? undefined,
  };
}

/** The published chip of a topic, which may know more of it than the address does. */
export function findCategoryChip(
  chips: readonly CategoryChip[],
  topic: { slug: string; eventType?: string },
): CategoryChip | undefined {
  const slug = topic.slug.trim();
  const eventType = topic.eventType?.trim();
  if (eventType) {
    return chips.find(
      (chip) =>
        chip.eventType?.trim() === eventType ||
        (chip.filterKey === slug && resolveChipAction(chip) === 'filter_event_type'),
    );
  }
  return chips.find((chip) => chip.tagSlug?.trim() === slug || (chip.filterKey === slug && isTagChip(chip)));
}

/** What an address tells the topic screen. Name and picture aren't in it: anybody can write an address. */
export interface CategoryRouteParams {
  slug: string;
  eventType?: string;
}

export function buildCategoryRouteParams(chip: CategoryChip): CategoryRouteParams | null {
  const { filterKey } = chip;
  if (isTagChip(chip)) {
    const slug = chip.tagSlug?.trim() || filterKey.trim();
    return slug ? { slug } : null;
  }
  if (resolveChipAction(chip) !== 'filter_event_type') return null;
  const eventType = chip.eventType?.trim() || filterKey.trim();
  return eventType ? { slug: filterKey, eventType } : null;
}

export const shouldOpenCategoryScreen = (chip: CategoryChip) => buildCategoryRouteParams(chip) !== null;

export const categoryRouteHref = ({ slug, eventType }: CategoryRouteParams) => topicHref(slug, eventType);

/** Whether the chip led anywhere. */
export function navigateFromCategoryChip(
  router: { push: (href: Href) => void },
  chip: CategoryChip,
): boolean {
  const params = buildCategoryRouteParams(chip);
  const href = isNavigationCategoryChip(chip)
    ? parseCmsSeeAllPath(chip.navigatePath)
    : params && categoryRouteHref(params);
  if (href === null) return false;
  router.push(href);
  return true;
}
