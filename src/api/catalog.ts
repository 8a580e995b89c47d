/** How markets and events are sorted: topics, event types, and the categories and facets of each event type. */
import {
  readAmountOrNull,
  readFlag,
  readList,
  readNumberOrNull,
  readRecord,
  readText,
  readTextOrNull,
  type UnknownRecord,
} from '@/core/read';
import { TAG, tagId, userApi } from '@/core/requestCache';
import type { Locale } from '@/core/store/preferences';
import { userApi as client } from '@/core/userApiClient';

import { qraftReadFn } from './adapters';
import { answerEveryPage, pagedList, readEveryRow } from './paging';
import { getPublicJson } from './publicJson';
import { FAILURE, path, requestJson } from './request';

export interface CatalogTopic {
  slug: string;
  name: string;
  iconUrl: string | null;
}

/**
 * Reads the rows of both the topic list and the tag search, so a change here alters what the two
 * give back.
 */
const coerceCatalogTopic = (row: UnknownRecord): CatalogTopic => ({
  slug: readText(row.slug),
  name: readText(row.name),
  iconUrl: readTextOrNull(row.iconUrl),
});

export interface CatalogEventType {
  eventType: string;
  displayName: string;
  iconUrl: string | null;
  /**
   * Inactive types stay in the list with false here; nothing in the reading filters them out, so
   * whoever shows the list has to look at this field.
   */
  isActive: boolean;
  /** Types without one come last. */
  sortOrder: number | null;
}

const coerceCatalogEventType = (row: UnknownRecord): CatalogEventType => ({
  eventType: readText(row.eventType),
  displayName: readText(row.displayName),
  iconUrl: readTextOrNull(row.iconUrl),
  isActive: readFlag(row.isActive),
  sortOrder: readAmountOrNull(row.sortOrder),
});

/**
 * Takes the row reader first and gives back a reader for the whole answer, which is the form in
 * which qraftReadFn gets it below. The rows are looked for under `data` only.
 */
const coerceData =
  <Item>(readItem: (row: UnknownRecord) => Item) =>
  (body: unknown): { data: Item[] } => ({ data: readList(readRecord(body).data, readItem) });

export interface CatalogTagQuery {
  search?: string;
  limit?: number;
  offset?: number;
}

export interface CatalogTagPage {
  data: CatalogTopic[];
  limit: number | null;
  offset: number | null;
  /**
   * Falls to 0 when the server sends no usable number, whereas limit and offset then become null.
   */
  total: number;
}

export async function searchCatalogTags({ search, limit, offset }: CatalogTagQuery): Promise<CatalogTagPage> {
  // The search text is trimmed, and one of nothing but blanks becomes undefined: '  ' asks the
  // same as no search at all, while ' cup ' asks for 'cup'.
  const query = { search: search?.trim() || undefined, limit, offset };
  const options = { query, failure: FAILURE.firstText };
  const page = readRecord(await requestJson('signedIn', '/v1/catalog/tags/search', options));
  return {
    data: readEveryRow(page.data, coerceCatalogTopic),
    limit: readAmountOrNull(page.limit),
    offset: readAmountOrNull(page.offset),
    total: readAmountOrNull(page.total) ?? 0,
  };
}

/**
 * English is not listed because the plain name fields hold it. A language added here is both read
 * by coerceTranslations and allowed as a key of Translations.
 */
const OTHER_LOCALES = ['hi', 'gu'] as const;
type Translations<Names> = Partial<Record<(typeof OTHER_LOCALES)[number], Names>>;

/** Of each language only what is complete, else a chip would be half in English. */
function coerceTranslations<Names extends object>(value: unknown, names: (keyof Names & string)[]) {
  // Starts empty, so a language that is left out has no key at all and the caller can fall back on
  // the plain name.
  const translations: Translations<Names> = {};
  for (const locale of OTHER_LOCALES) {
    const sent = readRecord(readRecord(value)[locale]);
    const texts = names.map((name) => [name, readText(sent[name])]);
    // One missing text drops the whole language. If 'hi' sends only a displayName while 'gu' sends
    // displayName and shortName, the result holds 'gu' alone.
    if (texts.every(([, text]) => text !== '')) translations[locale] = Object.fromEntries(texts) as Names;
  }
  return translations;
}

export interface MarketCategory {
  eventType: string;
  slug: string;
  displayName: string;
  /** What its chip says. */
  shortName: string;
  /**
   * A category sent without a number gets the largest safe integer, which puts it behind the
   * numbered ones.
   */
  sortOrder: number;
  /**
   * Only the boolean true counts; a 1 or the text 'true' is read as not featured.
   */
  featured: boolean;
  translations: Translations<{ displayName: string; shortName: string }>;
}

/** Stands for the markets without a category. */
export const UNCATEGORISED_SLUG = 'none';

export function coerceMarketCategories(body: unknown): MarketCategory[] {
  const categories = readList(readRecord(body).data, (row) => {
    const eventType = readText(row.eventType);
    const slug = readText(row.slug);
    const displayName = readText(row.displayName);
    // A row that lacks one of these three is dropped by returning null. A missing short name is no
    // reason to drop it, since the full name takes its place.
    if (!eventType || !slug || !displayName) return null;
    return {
      eventType,
      slug,
      displayName,
      shortName: readText(row.shortName) || displayName,
      sortOrder: readNumberOrNull(row.sortOrder) ?? Number.MAX_SAFE_INTEGER,
      featured: row.featured === true,
      translations: coerceTranslations<{ displayName: string; shortName: string }>(row.translations, [
        'displayName',
        'shortName',
      ]),
    };
  });
  // Ascending: orders 2, none and 1 come out as 1, 2, none. Two rows without a number differ by 0
  // and, as the sort is stable, keep the order in which they were sent.
  return categories.sort((a, b) => a.sortOrder - b.sortOrder);
}

export interface MarketFacetValue {
  value: string;
  label: string;
  /**
   * Becomes 0 when the server sends no number, so a value without a count is still offered.
   */
  marketCount: number;
}

/** Something that markets of one type differ in, such as the over. */
export interface MarketFacet {
  key: string;
  displayName: string;
  translations: Translations<{ displayName: string }>;
  values: MarketFacetValue[];
}

export function coerceMarketFacets(body: unknown): MarketFacet[] {
  // Facets keep the order of the answer, as there is no sort order to go by. One whose values are
  // all dropped stays, with an empty list of values.
  return readList(readRecord(body).data, (row) => {
    const key = readText(row.key);
    const displayName = readText(row.displayName);
    if (!key || !displayName) return null;
    return {
      key,
      displayName,
      translations: coerceTranslations<{ displayName: string }>(row.translations, ['displayName']),
      values: readList(row.values, (sent) => {
        const value = readText(sent.value);
        if (!value) return null;
        const marketCount = readNumberOrNull(sent.marketCount) ?? 0;
        // The raw value serves as its own label when none is sent: { value: 'T20' } gives the
        // label 'T20' and a count of 0.
        return { value, label: readText(sent.label) || value, marketCount };
      }),
    };
  });
}

export function facetDisplayName({ displayName, translations }: MarketFacet, locale: Locale): string {
  // For 'en' the left side is false and for a language without a complete translation it is
  // undefined; both fall through to the plain name. Ruling out 'en' first also narrows the locale
  // to the keys that translations can have.
  return (locale !== 'en' && translations[locale]?.displayName) || displayName;
}

export interface EventMarketCategory {
  slug: string;
  label: string;
}

export function coerceEventMarketCategories(body: unknown): EventMarketCategory[] {
  // Made anew for each answer, so slugs are unique within one list and nothing is remembered
  // between calls.
  const slugs = new Set<string>();
  return readList(readRecord(body).data, (row) => {
    const slug = readText(row.slug);
    const label = readText(row.shortName) || readText(row.displayName);
    // The first usable row of a slug wins. One without a label is turned away before its slug is
    // noted, so { slug: 'a' } followed by { slug: 'a', displayName: 'A' } still gives one entry,
    // labelled 'A'.
    if (!slug || !label || slugs.has(slug)) return null;
    slugs.add(slug);
    return { slug, label };
  });
}

/**
 * Only the event type is encoded; `list` goes into the address as it is and must be a plain path
 * segment, as in the two calls below.
 */
const ofEventType = (list: string, eventType: string) =>
  getPublicJson(`/v1/catalog/${list}?eventType=${encodeURIComponent(eventType)}`);

export const getMarketCategories = async (eventType: string) =>
  coerceMarketCategories(await ofEventType('market-categories', eventType));

export const getMarketFacets = async (eventType: string) =>
  coerceMarketFacets(await ofEventType('market-facets', eventType));

/**
 * The path tag throws on an empty id, so without an event number no request goes out.
 */
export const getEventMarketCategories = async (eventNo: string) =>
  coerceEventMarketCategories(await getPublicJson(path`/v1/events/${eventNo}/market-categories`));

export const catalogApi = userApi.injectEndpoints({
  endpoints: (build) => ({
    getCatalogTopics: build.query({
      // The void parameter lets the hook be called without an argument. The client is fetched
      // inside the callback, thus at each request and not when this module loads.
      queryFn: (_none: void) =>
        qraftReadFn(() => client().v1.catalogControllerEventTags(), coerceData(coerceCatalogTopic)),
      providesTags: [{ type: TAG.CatalogTopics, id: 'LIST' }],
    }),
    getCatalogEventTypes: build.query({
      queryFn: (_none: void) =>
        qraftReadFn(() => client().v1.catalogControllerEventTypes(), coerceData(coerceCatalogEventType)),
      providesTags: [{ type: TAG.CatalogEventTypes, id: 'LIST' }],
    }),
    searchCatalogTagsInfinite: build.query({
      ...pagedList('data', (query: CatalogTagQuery) => qraftReadFn(() => searchCatalogTags(query)), [
        'offset',
        'limit',
      ]),
      providesTags: [{ type: TAG.CatalogTopics, id: 'SEARCH' }],
      keepUnusedDataFor: 120,
    }),
    getMarketCategories: build.query({
      // These carry no tag, so no invalidation reaches them. A cached list goes once it has had no
      // subscriber for 300 seconds.
      queryFn: (eventType: string) => qraftReadFn(() => getMarketCategories(eventType)),
      keepUnusedDataFor: 300,
    }),
    getMarketFacets: build.query({
      // Untagged like the categories, but dropped after 30 seconds without a subscriber: facets
      // carry market counts, which a screen opened later should read anew.
      queryFn: (eventType: string) => qraftReadFn(() => getMarketFacets(eventType)),
      keepUnusedDataFor: 30,
    }),
    getEventMarketCategories: build.query<EventMarketCategory[], string>({
      queryFn: (eventNo) => qraftReadFn(() => getEventMarketCategories(eventNo)),
      // Tagged by event number, so that the categories of one event can be invalidated without
      // reading those of the others again.
      providesTags: (_categories, _error, eventNo) => [
        { type: TAG.EventMarketCategories, id: tagId(eventNo) },
      ],
    }),
  }),
});

// Has to come after injectEndpoints, because the endpoint it takes exists only from then on.
answerEveryPage(catalogApi.endpoints.searchCatalogTagsInfinite);

export const {
  useGetCatalogTopicsQuery,
  useGetCatalogEventTypesQuery,
  useSearchCatalogTagsInfiniteQuery,
  useGetMarketCategoriesQuery,
  useGetMarketFacetsQuery,
  useGetEventMarketCategoriesQuery,
} = catalogApi;
