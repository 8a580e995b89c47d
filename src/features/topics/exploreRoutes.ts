/** The addresses below the explore tab: each chip has one, and an address names a chip. */
import { homePageHref } from '@/navigation/links';

/** "myfilter:12" has the address "/myfilter-12". */
export const exploreCategorySlug = (chipId: string) => chipId.replaceAll(':', '-').toLowerCase();

export const exploreCategoryHref = (chipId: string) =>
  chipId === 'all' ? homePageHref() : homePageHref(exploreCategorySlug(chipId));

export const exploreTagHref = (tag: string) => homePageHref(tag.toLowerCase());

const normalize = (slug: string) => slug.trim().toLowerCase();

export function findExploreCategoryIndex(chips: readonly { id: string }[], slug: string): number {
  const wanted = normalize(slug);
  return wanted ? chips.findIndex(({ id }) => exploreCategorySlug(id) === wanted) : -1;
}

export function exploreTagFromSlug(slug: string, tags: ReadonlySet<string>): string | null {
  const tag = normalize(slug);
  return tags.has(tag) ? tag : null;
}

/** As the router gives them: a parameter that is written several times counts by its first value. */
export type RouteParams = Record<string, string | string[] | undefined>;
const first = (param: string | string[] | undefined) => (Array.isArray(param) ? param[0] : param);

export interface ExploreRoute {
  /** As written in the address. */
  slug: string;
  /** From the older form of links, "/?tab=cricket". */
  isTabLink: boolean;
}

/** Null on every other tab and on screens above the tabs. */
export function readExploreRoute(segments: readonly string[], params: RouteParams): ExploreRoute | null {
  if (segments[0] !== '(tabs)' || segments[1] !== '(explore)') return null;
  if (segments[2] === '[category]') return { slug: first(params.category) ?? '', isTabLink: false };
  const tab = first(params.tab);
  return { slug: tab ?? 'all', isTabLink: tab !== undefined };
}

/** The path by which promotions are published for one page of the tab. */
export function exploreRoutePath(segments: readonly string[], params: RouteParams): string | null {
  const route = readExploreRoute(segments, params);
  if (!route) return null;
  const slug = normalize(route.slug) || (segments[2] === '[category]' ? '' : 'all');
  if (!slug) return null;
  return slug === 'all' ? '/' : `/${slug}`;
}
