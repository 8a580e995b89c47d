/** The two tags that stand among the explore tab's categories and switch the home feed. */
import { HOT_TAG_SLUGS, hotTagLabelKey } from '@/market/categoryList';
import type { HotTag } from '@/market/types';

import type { CategoryChip } from './categoryChips';

export const HOT_TRENDING_TAG_SLUGS: ReadonlySet<string> = new Set(HOT_TAG_SLUGS);

const isHotTag = (slug: string): slug is HotTag => HOT_TRENDING_TAG_SLUGS.has(slug);

export const withoutHotTrendingTags = (slugs: readonly string[]) => slugs.filter((slug) => !isHotTag(slug));

export const hotTrendingLabelKey = (slug: string) => (isHotTag(slug) ? hotTagLabelKey(slug) : undefined);

const ICONS = { hot: 'flame', trending: 'markets' } as const satisfies Record<
  HotTag,
  CategoryChip['iconName']
>;

export const hotTrendingRowItems = (): CategoryChip[] =>
  HOT_TAG_SLUGS.map((slug) => ({
    id: slug,
    label: slug, // the row has a text for it
    filterKey: slug,
    tagSlug: slug,
    action: 'filter_tag',
    iconName: ICONS[slug],
  }));

export const isHotTrendingRowItem = ({ id }: Pick<CategoryChip, 'id'>) => isHotTag(id);
