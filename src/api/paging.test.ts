/*
 * Runs pagedList and answerEveryPage against a real store and a small list in memory that plays
 * the server. Each test opens a list, asks for pages of two rows, changes the server's rows or the
 * order of requests, and compares the joined letters held in the cache. `rows` and `asked` are
 * shared by all tests and are reset before each.
 */
import { TAG, userApi } from '@/core/requestCache';
import { makeStore } from '@/core/store';
import { setNetworkStatus } from '@/core/store/network';

import { answerEveryPage, heldList, pagedList } from './paging';

let rows: string[] = [];
const asked: number[] = [];

const cache = userApi.injectEndpoints({
  endpoints: (build) => ({
    getRows: build.query<{ data: string[]; total: number }, { offset: number; limit: number }>({
      ...pagedList(
        'data',
        async ({ offset, limit }: { offset: number; limit: number }) => {
          asked.push(offset);
          // Rows and total are taken before the wait, so an answer shows the list as it was when
          // asked for, even if `rows` changes meanwhile.
          const data = rows.slice(offset, offset + limit);
          const total = rows.length;
          await new Promise((resolve) => setTimeout(resolve, 5));
          return { data: { data, total } };
        },
        ['offset'],
        heldList,
        (row) => row,
      ),
      providesTags: [{ type: TAG.Orders, id: 'LIST' }],
    }),
  }),
});
const { getRows } = cache.endpoints;
answerEveryPage(getRows);

/** A screen that shows the list and asks for one page after the other. */
function openList() {
  const store = makeStore();
  let shown: { unsubscribe: () => void } | undefined;
  const ask = (offset: number) => {
    // Only the latest question stays subscribed, and answerEveryPage goes by that when it decides
    // whether a page is still wanted.
    shown?.unsubscribe();
    const question = store.dispatch(getRows.initiate({ offset, limit: 2 }));
    shown = question;
    return question;
  };
  return {
    store,
    ask,
    // The offset is no part of the cache key, so the query for the first page finds the whole
    // grown list.
    held: () => getRows.select({ offset: 0, limit: 2 })(store.getState()).data?.data.join(''),
  };
}

/** Until nothing is on its way any more, however slow the machine. */
async function settled({ store }: ReturnType<typeof openList>) {
  // A pending question sets the count back, because a finished request may be followed by another
  // one.
  for (let quiet = 0; quiet < 5; quiet += 1) {
    await new Promise((resolve) => setTimeout(resolve, 10));
    const questions = Object.values(store.getState().userApi.queries);
    if (questions.some((question) => question?.status === 'pending')) quiet = 0;
  }
}

beforeEach(() => {
  rows = ['a', 'b', 'c', 'd', 'e'];
  asked.length = 0;
});

test('a list grows by one request a page and starts over at the first', async () => {
  const { ask, held } = openList();
  await ask(0);
  await ask(2);
  await ask(4);
  expect(held()).toBe('abcde');
  expect(asked).toEqual([0, 2, 4]);
  await ask(0);
  expect(held()).toBe('ab');
});

test.each<[string, (list: ReturnType<typeof openList>) => unknown]>([
  ['invalidated', ({ store }) => store.dispatch(userApi.util.invalidateTags([TAG.Orders]))],
  [
    'back online',
    ({ store }) => {
      store.dispatch(setNetworkStatus({ isConnected: false, isInternetReachable: false }));
      store.dispatch(setNetworkStatus({ isConnected: true, isInternetReachable: true }));
    },
  ],
  ['refetched', ({ ask }) => ask(2).refetch()],
  ['grown although it moved', ({ ask }) => ask(4)],
])('%s, a list with a new row at the top shows every row once', async (_case, happens) => {
  const list = openList();
  await list.ask(0);
  await list.ask(2);
  rows.unshift('n');
  happens(list);
  await settled(list);
  // Four rows are held, so a refetch reads "na" and "bc" anew. Asking for offset 4 finds a total
  // of 6 instead of 5 and reads on until at least five rows are there, which gives "nabcde".
  expect(list.held()).toMatch(/^nabc(de)?$/);
});

test('rows that changed places between two pages are neither doubled nor lost', async () => {
  const { ask, held } = openList();
  await ask(0);
  rows = ['a', 'c', 'b', 'd', 'e'];
  // The total is still 5, but the page "bd" repeats the held "b". So the list is read anew as "ac"
  // and "bd"; merely adding the page would have given "abbd" and lost "c".
  await ask(2);
  expect(held()).toBe('acbd');
});

test('a page asked for while another is on its way is answered too', async () => {
  const list = openList();
  const { ask, held, store } = list;
  await ask(0);
  store.dispatch(userApi.util.invalidateTags([TAG.Orders]));
  // This question joins the refetch of the first page, and its own page is asked for once that has
  // ended.
  void ask(2);
  await settled(list);
  expect(held()).toBe('abcd');

  void ask(4);
  // The later wish wins: the question for offset 4 has lost its subscription, and the first page
  // is fetched after it.
  void ask(0);
  await settled(list);
  expect(held()).toBe('ab');
});
