/** The user's saved filters: a list of chosen markets, or a search that is run again each time. */
import type { BaseQueryApi } from '@reduxjs/toolkit/query';

import { ApiError, isMissing } from '@/core/errors';
import { isOutcomeUnknown } from '@/core/outcome';
import { isRecord, readList, readRecord, readText, readTexts } from '@/core/read';
import { TAG, userApi } from '@/core/requestCache';
import { getSessionNo, onSignOut } from '@/core/session';
import { store } from '@/core/store';

import { qraftReadFn, type QueryResult } from './adapters';
import { makeSure } from './makeSure';
import { createPendingChanges, sendInTurn, unchanged } from './pendingChanges';
import { path, requestDone, requestJson, type RequestOptions } from './request';

/** Counted after trimming, a run of white space as one. */
export const MARKET_FILTER_NAME_MAX = 24;
export const MAX_MARKET_FILTERS = 20;
export const MAX_MARKETS_PER_FILTER = 100;

export interface SearchCriteria {
  /**
   * Set to 1 on reading, whatever the server sent.
   */
  v: 1;
  q?: string;
  eventType?: string;
  categorySlugs?: string[];
  facets?: Record<string, string[]>;
}

export interface MarketFilter {
  id: string;
  name: string;
  kind: 'list' | 'query';
  /** Null in a list. */
  criteria: SearchCriteria | null;
  marketNos: string[];
}

/** Null for a search that would find everything. */
export function coerceSavedSearchCriteria(value: unknown): SearchCriteria | null {
  // Brings criteria into one fixed form: parts in a set order, empty ones left out. The update of
  // a saved search compares two of these as JSON, so a change of order or of what is left out here
  // affects that comparison. From q " rain ", slugs "" and "a", and a facet with no usable value
  // come q "rain" and slugs "a", with no facets.
  const criteria = readRecord(value);
  const q = readText(criteria.q);
  const eventType = readText(criteria.eventType);
  // Categories or facets alone do not make a search; without a text or an event type they are
  // dropped with the rest.
  if (!q && !eventType) return null;

  const categorySlugs = readTexts(criteria.categorySlugs);
  const facets = Object.entries(readRecord(criteria.facets))
    .map(([key, values]) => [key, readTexts(values)] as const)
    .filter(([, values]) => values.length > 0);
  return {
    v: 1,
    ...(q && { q }),
    ...(eventType && { eventType }),
    ...(categorySlugs.length > 0 && { categorySlugs }),
    ...(facets.length > 0 && { facets: Object.fromEntries(facets) }),
  };
}

/**
 * Needs an id, but the name may be empty as long as it is text. The kind follows from the criteria
 * and not from the server's word alone: a "query" whose criteria come to nothing is read as a
 * list, so a filter is a query exactly when its criteria are not null.
 */
function coerceMarketFilter(value: unknown): MarketFilter | null {
  if (!isRecord(value)) return null;
  const id = readText(value.id);
  const { name } = value;
  if (!id || typeof name !== 'string') return null;
  const criteria = value.kind === 'query' ? coerceSavedSearchCriteria(value.criteria) : null;
  return { id, name, kind: criteria ? 'query' : 'list', criteria, marketNos: readTexts(value.marketNos) };
}

export const coerceMarketFilters = (body: unknown): MarketFilter[] =>
  readList(readRecord(body).data, coerceMarketFilter);

/**
 * The list skips an entry that it can't read, but the answer to a write must be a filter, because
 * it is put into the cached list. One that can't be read therefore becomes an error.
 */
function requireFilter(body: unknown): MarketFilter {
  const filter = coerceMarketFilter(readRecord(body).data);
  if (!filter) throw new ApiError('Unexpected response', 0, body);
  return filter;
}

const FILTERS = '/v1/me/market-filters';

const change = async (address: string, options: RequestOptions) =>
  requireFilter(await requestJson('gated', address, options));

export const getMarketFilters = async () => coerceMarketFilters(await requestJson('gated', FILTERS));

export const createMarketFilter = (name: string, criteria?: SearchCriteria) =>
  change(FILTERS, { method: 'POST', body: criteria ? { name, criteria } : { name } });

export const updateMarketFilter = (id: string, body: { name?: string; criteria?: SearchCriteria }) =>
  change(path`/v1/me/market-filters/${id}`, { method: 'PATCH', body });

export const renameMarketFilter = (id: string, name: string) => updateMarketFilter(id, { name });

/**
 * Answers with the id, so that a deletion that was sent and one that was found already done give
 * the same result.
 */
export async function deleteMarketFilter(id: string): Promise<string> {
  try {
    await requestDone('gated', path`/v1/me/market-filters/${id}`, { method: 'DELETE' });
  } catch (error) {
    if (!isMissing(error)) throw error; // one deleted on another phone is as good as deleted here
  }
  return id;
}

export const addMarketToFilter = (id: string, marketNo: string) =>
  change(path`/v1/me/market-filters/${id}/markets/${marketNo}`, { method: 'POST' });

export const removeMarketFromFilter = (id: string, marketNo: string) =>
  change(path`/v1/me/market-filters/${id}/markets/${marketNo}`, { method: 'DELETE' });

/** No write makes the list stale: these changes alone keep it up to date. */
const filterChanges = createPendingChanges<void, MarketFilter[]>('getMarketFilters');

/**
 * Adds nothing when the id is there, since the list may have been read again with the new filter
 * already in it.
 */
const withFilter = (filter: MarketFilter) => (filters: MarketFilter[]) =>
  filters.some(({ id }) => id === filter.id) ? filters : [...filters, filter];

/**
 * A filter that is no longer in the list is not brought back by a late answer.
 */
const replaceFilter = (filter: MarketFilter) => (filters: MarketFilter[]) =>
  filters.map((held) => (held.id === filter.id ? filter : held));

const withoutFilter = (id: string) => (filters: MarketFilter[]) => filters.filter((held) => held.id !== id);

/**
 * Says how things are to be, not that they are to flip, so applying the same toggle twice changes
 * nothing the second time.
 */
interface MarketToggle {
  id: string;
  marketNo: string;
  add: boolean;
}

const withMarketToggled =
  ({ id, marketNo, add }: MarketToggle) =>
  (filters: MarketFilter[]) =>
    filters.map((filter) => {
      // The same object is returned when the market already is as wished, so no market gets in
      // twice. With markets 1 and 2, adding 2 changes nothing and removing 2 leaves 1.
      if (filter.id !== id || filter.marketNos.includes(marketNo) === add) return filter;
      const others = filter.marketNos.filter((held) => held !== marketNo);
      return { ...filter, marketNos: add ? [...others, marketNo] : others };
    });

/** Each answer brings the whole filter, so a later one must know of every write before it. */
const changeInTurn = <Answer>(
  api: BaseQueryApi,
  request: { id: string },
  send: () => Promise<Answer>,
  findMade: (filters: MarketFilter[]) => Answer | null,
) =>
  sendInTurn(`filter ${request.id}`, api.signal, () =>
    makeSure(api, request, { send, find: async () => findMade(await getMarketFilters()) }),
  );

/** The filter of this id, when it is as it was to be. */
const changed = (id: string, isMade: (filter: MarketFilter) => boolean) => (filters: MarketFilter[]) =>
  filters.find((filter) => filter.id === id && isMade(filter)) ?? null;

type NewFilter = Pick<MarketFilter, 'name'> & { criteria?: SearchCriteria };

/** Of new filters of which nobody could tell whether they were made: the list as it was before the first try. */
const unsure = new Map<string, readonly MarketFilter[]>();
// The remembered lists belong to the user who leaves; kept, they would make the next user's
// filters look newly made.
onSignOut(() => unsure.clear());

/**
 * Creates a filter without making it twice when an answer is lost. The list from before the first
 * try is the measure: a filter of the wished name whose id is not in it counts as the one that was
 * made. A wish that ended unsettled is kept in the map, and the next try of it looks in the list
 * before sending.
 */
async function create(filter: NewFilter, api: BaseQueryApi): Promise<QueryResult<MarketFilter>> {
  const { name, criteria } = filter;
  const mine = getSessionNo();
  // Name and criteria together are the key, so asking for the same name with another search counts
  // as a new wish.
  const wish = JSON.stringify(filter);
  const tried = unsure.get(wish);
  const { data } = filtersApi.endpoints.getMarketFilters.select()(store.getState());
  // The list from the first try wins over the cached one. If that list held A and the lost try
  // made B, a list read since holds both; measured by it, B would look old and be made again.
  const before = tried ?? data ?? [];
  const isNew = ({ id }: MarketFilter) => before.every((known) => known.id !== id);
  // Found by name, because the id is given by the server and was lost with the answer. On a
  // repeated wish a hit takes the place of the POST; on a first try there is nothing to look for,
  // and the POST goes out at once.
  const find = async () => (await getMarketFilters()).find((one) => one.name === name && isNew(one)) ?? null;
  const result = await makeSure(api, name, {
    // Sent again without a look, it would be there twice.
    send: async () => (tried && (await find())) ?? createMarketFilter(name, criteria),
    find,
  });
  if (mine !== getSessionNo()) return result; // the next user has a list of their own
  // Kept only while the end is unknown. A success or a clear refusal settles the wish, and the
  // next one of the same kind starts from the list of its own time.
  if (result.error && isOutcomeUnknown(result.error.data)) unsure.set(wish, before);
  else unsure.delete(wish);
  return result;
}

export const filtersApi = userApi.injectEndpoints({
  endpoints: (build) => ({
    getMarketFilters: build.query<MarketFilter[], void>({
      // Read through the same object that the mutations below hand their changes to, so a fresh
      // answer and changes under way meet in one place.
      queryFn: (_none, api) => filterChanges.read(api, undefined, () => qraftReadFn(getMarketFilters)),
      providesTags: [{ type: TAG.MarketFilters, id: 'LIST' }],
    }),
    createMarketFilter: build.mutation<MarketFilter, NewFilter>({
      queryFn: create,
      // The list can't show the filter ahead of the answer, as its id comes from the server; so
      // nothing changes at first and the answered filter is added.
      onQueryStarted: (_new, mutation) => filterChanges.run(mutation, unchanged, withFilter),
    }),
    renameMarketFilter: build.mutation<MarketFilter, { id: string; name: string }>({
      queryFn: (request, api) => {
        const { id, name } = request;
        const isMade = (filter: MarketFilter) => filter.name === name;
        return changeInTurn(api, request, () => renameMarketFilter(id, name), changed(id, isMade));
      },
      onQueryStarted: (_renamed, mutation) => filterChanges.run(mutation, unchanged, replaceFilter),
    }),
    updateSavedSearch: build.mutation<MarketFilter, { id: string; criteria: SearchCriteria }>({
      queryFn: (request, api) => {
        const { id, criteria } = request;
        // The wish is coerced before it is compared, because the filters in the list have been
        // too. A wish for " rain " would otherwise never equal the "rain" that is read back, and a
        // change that was made would look as if it had not been.
        const wished = JSON.stringify(coerceSavedSearchCriteria(criteria));
        const isMade = (filter: MarketFilter) => JSON.stringify(filter.criteria) === wished;
        return changeInTurn(api, request, () => updateMarketFilter(id, { criteria }), changed(id, isMade));
      },
      onQueryStarted: (_search, mutation) => filterChanges.run(mutation, unchanged, replaceFilter),
    }),
    deleteMarketFilter: build.mutation<string, string>({
      // The proof is the reverse of the other changes: the id missing from the list means done,
      // the id still there means not yet.
      queryFn: (id, api) =>
        changeInTurn(
          api,
          { id },
          () => deleteMarketFilter(id),
          (filters) => (filters.some((filter) => filter.id === id) ? null : id),
        ),
      onQueryStarted: (id, mutation) => filterChanges.run(mutation, withoutFilter(id)),
    }),
    toggleMarketInFilter: build.mutation<MarketFilter, MarketToggle>({
      queryFn: (request, api) => {
        const { id, marketNo, add } = request;
        const send = () => (add ? addMarketToFilter : removeMarketFromFilter)(id, marketNo);
        // One test for both directions: an addition needs the market to be there, a removal needs
        // it to be gone.
        const isMade = ({ marketNos }: MarketFilter) => marketNos.includes(marketNo) === add;
        return changeInTurn(api, request, send, changed(id, isMade));
      },
      // The toggle holds all that is needed to change the list ahead of the answer; the server's
      // filter then replaces that guess.
      onQueryStarted: (toggle, mutation) =>
        filterChanges.run(mutation, withMarketToggled(toggle), replaceFilter),
    }),
  }),
});

export const {
  useGetMarketFiltersQuery,
  useCreateMarketFilterMutation,
  useRenameMarketFilterMutation,
  useUpdateSavedSearchMutation,
  useDeleteMarketFilterMutation,
  useToggleMarketInFilterMutation,
} = filtersApi;
