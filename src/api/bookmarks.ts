import type { BaseQueryApi } from '@reduxjs/toolkit/query';

import { readRecord } from '@/core/read';
import { TAG, userApi } from '@/core/requestCache';
import { userApi as client } from '@/core/userApiClient';

import { qraftInvokeArgs, qraftReadFn } from './adapters';
import { makeSure } from './makeSure';
import { tellingMarkets } from './marketNews';
import {
  coerceActiveMarketRow,
  coerceActiveMarkets,
  marketDetailChanges,
  type ActiveMarketsPage,
} from './markets';
import { createPendingChanges, sendInTurn, type StartedMutation } from './pendingChanges';

export interface BookmarksQuery {
  limit?: number;
  offset?: number;
  /** "marketNo" leaves out all else: enough to tell which markets are bookmarked. */
  fields?: string;
}

/** The whole set, by which cards know their state; else the list that the user looks at. */
const isWholeSet = ({ limit }: BookmarksQuery) => Number(limit) >= 500;

const bookmarkChanges = createPendingChanges<BookmarksQuery, ActiveMarketsPage>('listBookmarks');

/** A market that was added comes to the user's list with the next answer: only the server has its whole row. */
const withBookmark = (marketNo: string, on: boolean) => (page: ActiveMarketsPage, query: BookmarksQuery) => {
  const others = page.data.filter((row) => row.marketNo !== marketNo);
  const isHeld = others.length < page.data.length;
  if (on) {
    if (isHeld || !isWholeSet(query)) return page;
    return { data: [coerceActiveMarketRow({ marketNo }), ...page.data], total: page.total + 1 };
  }
  const isBeyondPage = page.total > page.data.length;
  return isHeld || isBeyondPage ? { data: others, total: Math.max(0, page.total - 1) } : page;
};

/** On every card, in the list and on the market's own screen, at once. */
function showBookmark(mutation: StartedMutation<unknown>, marketNo: string, on: boolean) {
  void bookmarkChanges.run(mutation, withBookmark(marketNo, on));
  void marketDetailChanges.run(mutation, (answer, shownMarketNo) =>
    answer.data && shownMarketNo === marketNo && answer.data.isBookmarked !== on
      ? { ...answer, data: { ...answer.data, isBookmarked: on } }
      : answer,
  );
}

const BOTH_LISTS = [
  { type: TAG.Bookmarks, id: 'SCREEN' },
  { type: TAG.Bookmarks, id: 'SET' },
];

/** Of both ways: pressed quickly, they must reach the server in their order. */
const writeBookmark = (on: boolean) => ({
  queryFn: (marketNo: string, api: BaseQueryApi) =>
    sendInTurn(`bookmark ${marketNo}`, api.signal, () =>
      makeSure(api, marketNo, {
        send: async () => {
          const { bookmarksControllerAdd, bookmarksControllerRemove } = client().v1;
          const write = on ? bookmarksControllerAdd : bookmarksControllerRemove;
          return readRecord((await write(qraftInvokeArgs({ path: { marketNo } }))).data);
        },
        find: async () => {
          const query = { limit: 500, offset: 0, fields: 'marketNo' };
          const { data } = await client().v1.bookmarksControllerList(qraftInvokeArgs({ query }));
          const isHeld = coerceActiveMarkets(data).data.some((row) => row.marketNo === marketNo);
          return isHeld === on ? {} : null;
        },
      }),
    ),
  onQueryStarted: (marketNo: string, mutation: StartedMutation<unknown>) =>
    showBookmark(mutation, marketNo, on),
  invalidatesTags: BOTH_LISTS,
});

export const bookmarksApi = userApi.injectEndpoints({
  endpoints: (build) => ({
    listBookmarks: build.query<ActiveMarketsPage, BookmarksQuery>({
      queryFn: (query, api) =>
        bookmarkChanges.read(api, query, () =>
          qraftReadFn(
            ...tellingMarkets(
              () => client().v1.bookmarksControllerList(qraftInvokeArgs({ query })),
              coerceActiveMarkets,
              ({ data }) => data,
            ),
          ),
        ),
      providesTags: (_page, _error, query) => [
        { type: TAG.Bookmarks, id: isWholeSet(query) ? 'SET' : 'SCREEN' },
      ],
    }),
    addBookmark: build.mutation<unknown, string>(writeBookmark(true)),
    removeBookmark: build.mutation<unknown, string>(writeBookmark(false)),
  }),
});

export const { useListBookmarksQuery, useAddBookmarkMutation, useRemoveBookmarkMutation } = bookmarksApi;
