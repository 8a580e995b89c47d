/*
 * Runs the search hooks inside the store's providers against a fake server, with the toasts
 * replaced by mocks. `open` signs in, renders a hook and lets the first answers arrive, while the
 * two catalogue lists stay held until `answer` releases them, so a case decides what comes first.
 * Time moves on through `pass`, which steps over the typing pause and the reset delay. All cases
 * share one store, so each ends by signing out and emptying the request cache.
 */
import { act, renderHook } from '@testing-library/react-native';
import type { ReactNode } from 'react';

import { type FakeAnswer, serve, tokenAnswer } from '@/auth/fakeServer.fixture';
import { completeSignIn, signOut } from '@/auth/sessionOperations';
import { userApi } from '@/core/requestCache';
import { ToastContext } from '@/core/show';
import { store } from '@/core/store';
import { setAuthHydrating } from '@/core/store/auth';
import { StoreProviders } from '@/core/store/StoreProviders';
import { initI18n } from '@/i18n';

import { selectCategory } from './searchScope';
import { useAddToList } from './useAddToList';
import { useSearch } from './useSearch';

/**
 * 'gone' is missing from the catalogue answers below, while 'toss' is there. Together with the two
 * `over` values this gives separate counts of 1 and 2 removed conditions.
 */
const SAVED = {
  id: 's',
  name: 'Sixes',
  kind: 'query',
  criteria: {
    v: 1,
    q: 'six',
    eventType: 'cricket',
    categorySlugs: ['gone', 'toss'],
    facets: { over: ['9', '12'] },
  },
  marketNos: [],
};
const LIST = { id: 'l', name: 'Mine', kind: 'list', criteria: null, marketNos: [] };
const CATEGORIES = 'GET /v1/catalog/market-categories';
const FACETS = 'GET /v1/catalog/market-facets';

/**
 * The open requests' resolvers by route. A second request to the same route replaces the first
 * one's resolver.
 */
let held: Record<string, (answer: FakeAnswer) => void>;
const later = (route: string) => () =>
  new Promise<FakeAnswer>((resolve) => {
    held[route] = resolve;
  });
/**
 * Runs due timers and the promises between them inside `act`, so the hook has rendered the outcome
 * before the next expectation.
 */
const pass = (ms = 10) => act(async () => jest.advanceTimersByTimeAsync(ms));
const answer = async (route: string, data: unknown) => {
  // The request must have gone out already: without a resolver under this route the call throws.
  held[route]!({ body: { data } });
  await pass();
};

const show = jest.fn();
const showWithAction = jest.fn();
const wrapper = ({ children }: { children: ReactNode }) => (
  <StoreProviders>
    <ToastContext value={{ show, showWithAction }}>{children}</ToastContext>
  </StoreProviders>
);

/**
 * `routes` is spread last, so a case can replace a default answer, for example to hold back the
 * saved filters.
 */
async function open<Result>(useIt: () => Result, routes: Parameters<typeof serve>[0] = {}) {
  const requests = serve({
    'GET /v1/users/me': { body: { id: '7' } },
    'POST /v1/auth/sign-out': {},
    'GET /v1/me/market-filters': { body: { data: [SAVED, LIST] } },
    'GET /v1/catalog/event-types': {
      body: { data: [{ eventType: 'cricket', displayName: 'Cricket', isActive: true, sortOrder: 1 }] },
    },
    [CATEGORIES]: later(CATEGORIES),
    [FACETS]: later(FACETS),
    ...routes,
  });
  store.dispatch(setAuthHydrating(false));
  await act(async () => void (await store.dispatch(completeSignIn(tokenAnswer('a')))));
  const { result } = renderHook(useIt, { wrapper });
  await pass();
  return { result, requests };
}

beforeAll(() => initI18n('en'));
beforeEach(() => {
  held = {};
});
afterEach(async () => {
  await act(async () => store.dispatch(signOut()));
  // Without this the next case would find cached answers and not send the requests that it wants
  // to hold.
  store.dispatch(userApi.util.resetApiState());
  jest.clearAllMocks();
});

test('a saved search opens at once, and loses what the catalogue no longer has as soon as that is known', async () => {
  // The filters and event types are answered within `open`, which is enough to open the search.
  // The subcategories and facets are still held, so nothing is checked yet.
  const { result } = await open(() => useSearch('s', jest.fn()));
  expect(result.current).toMatchObject({ text: 'six', query: 'six', hasChanges: false });

  await answer(CATEGORIES, [{ eventType: 'cricket', slug: 'toss', displayName: 'Toss' }]);
  expect(result.current.scope).toMatchObject({ subcategories: ['toss'], facets: { over: ['9', '12'] } });
  // An empty answer is still an answer: no facet is offered, so both values of `over` go.
  await answer(FACETS, []);
  expect(result.current.scope).toMatchObject({ subcategories: ['toss'], facets: {} });
  // Each list is checked when it arrives, hence two messages instead of one about 3 conditions.
  expect(show.mock.calls.map(([text]) => text)).toEqual([
    '1 condition is no longer available and was removed.',
    '2 conditions are no longer available and were removed.',
  ]);
  // The pruned scope no longer equals what is saved, so the search can be offered for saving
  // again.
  expect(result.current.hasChanges).toBe(true);
});

test('another category’s lists take nothing from a saved search', async () => {
  const { result } = await open(() => useSearch(undefined, jest.fn()));
  act(() => result.current.choose(selectCategory({ eventType: 'tennis', label: 'Tennis' })));
  // Lets the tennis requests go out, so that `answer` finds their resolvers.
  await pass();
  await answer(CATEGORIES, [{ eventType: 'tennis', slug: 'games', displayName: 'Games' }]);
  await answer(FACETS, []);
  act(() => result.current.openSaved(result.current.filters[0]!));
  await pass();
  // The cricket lists are still held. Were the tennis lists taken for them, both slugs and both
  // facet values would be gone.
  expect(result.current.scope).toMatchObject({
    subcategories: ['gone', 'toss'],
    facets: { over: ['9', '12'] },
  });
  expect(show).not.toHaveBeenCalled();
});

test('the query follows the last key by 300 ms, and a saved search that comes late leaves the user’s words', async () => {
  const route = 'GET /v1/me/market-filters';
  const { result } = await open(() => useSearch('s', jest.fn()), { [route]: later(route) });
  act(() => result.current.type('ind'));
  await pass(200);
  act(() => result.current.type(' india '));
  // The second key restarted the pause, so 290 ms after it the query is still empty although 490
  // ms have passed since the first. The next 20 ms complete the 300.
  await pass(290);
  expect(result.current).toMatchObject({ text: ' india ', query: '' });
  await pass(20);
  expect(result.current.query).toBe('india');
  // Typing has withdrawn the wanted search, so the filters arriving now open nothing.
  await answer(route, [SAVED]);
  expect(result.current.text).toBe(' india ');

  act(() => result.current.type('x'));
  act(() => result.current.openSaved(result.current.filters[0]!));
  // Longer than the pause: the timer started by 'x' must have been cancelled, or the query would
  // now be 'x'.
  await pass(400);
  expect(result.current).toMatchObject({ text: 'six', query: 'six' });
});

test('a new list gets the markets up to the first that fails, and the search begins anew once', async () => {
  const onAdded = jest.fn();
  const { result, requests } = await open(() => useAddToList(['1', '2', '3'], onAdded), {
    'POST /v1/me/market-filters': { body: { data: LIST } },
    'POST /v1/me/market-filters/l/markets/1': { body: { data: { ...LIST, marketNos: ['1'] } } },
    'POST /v1/me/market-filters/l/markets/2': { status: 409, body: { message: 'Closed' } },
  });
  await act(async () => void (await result.current.addToNew('Mine')));
  // Market 2 is refused, so market 3 is never asked for. It has no route above either.
  expect(requests.some(({ route }) => route.endsWith('/3'))).toBe(false);
  expect(show.mock.calls).toEqual([['Closed', 'error']]);
  // Behind the failure, which would else be gone before anybody has read it.
  expect(showWithAction.mock.calls).toEqual([[{ message: 'Added 1 market to “Mine”', queue: true }]]);
  // With a new list the reset waits for the name sheet to close or for 2500 ms, whichever comes
  // first.
  expect(onAdded).not.toHaveBeenCalled();
  act(() => result.current.resetNow());
  // Goes beyond the 2500 ms, to show that `resetNow` has cancelled the timer and no second reset
  // follows.
  await pass(3000);
  expect(onAdded).toHaveBeenCalledTimes(1);
});

test('a double tap on a list adds the markets once', async () => {
  const onAdded = jest.fn();
  const { result, requests } = await open(() => useAddToList(['1'], onAdded), {
    'POST /v1/me/market-filters/l/markets/1': { body: { data: { ...LIST, marketNos: ['1'] } } },
  });
  const { addTo } = result.current;
  const list = { ...LIST, kind: 'list' as const };
  // Both calls come from the same render, so `busy` cannot stop the second one. Holding the change
  // under one name has to.
  await act(async () => void (await Promise.all([addTo(list), addTo(list)])));
  expect(requests.filter(({ route }) => route.startsWith('POST /v1/me'))).toHaveLength(1);
  expect(onAdded).toHaveBeenCalledTimes(1);
});
