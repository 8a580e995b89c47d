/**
 * Lists that are read page by page and kept as one entry of the request cache:
 *
 *     const api = userApi.injectEndpoints({ endpoints: (build) => ({
 *       getThingsInfinite: build.query<ThingPage, ThingQuery>({
 *         ...pagedList('data', (query: ThingQuery) => qraftReadFn(() => listThings(query))),
 *         providesTags: [{ type: TAG.Things, id: 'LIST' }],
 *       }),
 *     }) });
 *     answerEveryPage(api.endpoints.getThingsInfinite);
 */
import type { BaseQueryApi } from '@reduxjs/toolkit/query';

import { readRecord, type UnknownRecord } from '@/core/read';
import type { AppThunk, RootState } from '@/core/store';

import type { QueryResult } from './adapters';

const PAGE_FIELDS = ['offset', 'limit', 'cursor'] as const;
type PageField = (typeof PAGE_FIELDS)[number];

interface PageQuery {
  offset?: number;
  limit?: number;
  cursor?: string | null;
}

/** Whether a question is for another page than the last one; then the entry that both share must be fetched again. */
export function isOtherPage(query: PageQuery | undefined, previous: PageQuery | undefined): boolean {
  return PAGE_FIELDS.some((field) => query?.[field] !== previous?.[field]);
}

/** What two questions for the same list have in common. */
export function withoutPage<Query extends PageQuery>(query: Query, fields: readonly PageField[]) {
  return Object.fromEntries(
    Object.entries(query).filter(([name]) => !(fields as readonly string[]).includes(name)),
  );
}

/** One item for each row, even for one that is no record: the next page is asked for from the number of rows held. */
export function readEveryRow<Item>(
  rows: unknown,
  readItem: (row: UnknownRecord, index: number) => Item,
): Item[] {
  return Array.isArray(rows) ? rows.map((row: unknown, index) => readItem(readRecord(row), index)) : [];
}

/** What the cache holds of the list that a query is asked for. */
export const heldList = <Data>({ getState, queryCacheKey = '' }: BaseQueryApi) =>
  (getState() as RootState).userApi.queries[queryCacheKey]?.data as Data | undefined;

type Page<Field extends string> = { [Name in Field]: unknown[] } & { total?: number };

/**
 * The options of a query whose list grows by its offset (or, when `keyLeavesOut` names the limit too, by its limit);
 * `field` holds the rows. A page that continues the list is added to it. Everything else (an invalidation, the
 * returned connection, a list that moved meanwhile) reads the rows held so far anew, since one new row at the top moves
 * all others: the last page alone would then show a row twice and never the new one. `load` is told how many rows are
 * still wanted, since some servers give them in one answer.
 */
export function pagedList<Field extends 'data' | 'items', Data extends Page<Field>, Query extends PageQuery>(
  field: Field,
  load: (query: Query, wanted?: number) => Promise<QueryResult<Data>>,
  keyLeavesOut: readonly PageField[] = ['offset'],
  heldIn: (api: BaseQueryApi) => NoInfer<Data> | undefined = heldList,
  /** With it, a page that repeats a row shows that the list has moved, though its length is the same. */
  idOf?: (row: NoInfer<Data>[Field][number]) => unknown,
) {
  const grown = (rows: readonly unknown[], page: Data): { data: Data } => ({
    data: { ...page, [field]: [...rows, ...page[field]] },
  });

  const repeats = (page: Data, held: Data | undefined) => {
    if (!idOf) return false;
    const known = new Set(held?.[field].map(idOf));
    return page[field].some((row) => known.has(idOf(row)));
  };

  async function readAnew(query: Query, wanted: number): Promise<QueryResult<Data>> {
    let rows: readonly unknown[] = [];
    for (;;) {
      const result = await load({ ...query, offset: rows.length }, wanted - rows.length);
      if (result.error) return result;
      const list = grown(rows, result.data);
      if (list.data[field].length >= wanted || result.data[field].length === 0) return list;
      rows = list.data[field];
    }
  }

  return {
    serializeQueryArgs: ({ queryArgs }: { queryArgs: Query }) => withoutPage(queryArgs, keyLeavesOut),
    forceRefetch: ({ currentArg, previousArg }: { currentArg?: Query; previousArg?: Query }) =>
      isOtherPage(currentArg, previousArg),
    async queryFn(query: Query, api: BaseQueryApi) {
      const offset = query.offset ?? 0;
      if (offset === 0) return load(query);

      const heldCount = heldIn(api)?.[field].length ?? 0;
      // The cache calls it a refetch, too, when a screen asks for one more page.
      if (api.startReason === 'refetch' && heldCount === offset) {
        const next = await load(query);
        if (next.error) return next;
        const held = heldIn(api); // its rows may have been changed here meanwhile
        const hasMoved = next.data.total !== held?.total || repeats(next.data, held);
        if (!hasMoved) return grown(held?.[field] ?? [], next.data);
      }
      return readAnew(query, Math.max(offset + 1, heldCount));
    },
  };
}

interface Question extends Promise<{ originalArgs?: unknown }> {
  isSubscribed: () => boolean;
}

interface PagedEndpoint {
  // oxlint-disable-next-line typescript/no-explicit-any -- each endpoint has its own argument and result
  initiate: (query: any, options?: any) => any;
}

/**
 * While one page of a list is on its way, the cache lets every other question for that list join the request, and never
 * asks for the page itself. So it is asked for afterwards, as long as the screen still wants it.
 */
export function answerEveryPage(endpoint: PagedEndpoint): void {
  const initiate = endpoint.initiate as (query: PageQuery, options?: object) => AppThunk<Question>;

  endpoint.initiate =
    (query: PageQuery, options?: object): AppThunk<Question> =>
    (dispatch) => {
      const question = dispatch(initiate(query, options));
      const askAgain = async () => {
        let { originalArgs } = await question;
        while (originalArgs && isOtherPage(query, originalArgs) && question.isSubscribed()) {
          const again = initiate(query, { subscribe: false, forceRefetch: true });
          ({ originalArgs } = await dispatch(again));
        }
      };
      void askAgain();
      return question;
    };
}
