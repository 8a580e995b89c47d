/*
 * Checks how changes show in the cache before the server has answered, and what remains of them
 * when it refuses, answers late or answers out of order. The endpoints run in a real store, but
 * `fetch` is replaced: every request waits in `requests` until the test takes it with `sent` and
 * answers it. Each test therefore decides the order of events itself, and compares what the
 * selectors show after each step. Time is faked and moves only when `settled` pushes it on, so an
 * answer has to be awaited before its effect is compared.
 */
import { combineReducers, configureStore } from '@reduxjs/toolkit';

import { userApi } from '@/core/requestCache';
import { clearUserMemories, provideTokenService } from '@/core/session';
import { networkReducer } from '@/core/store/network';

import { bookmarksApi } from './bookmarks';
import { filtersApi } from './filters';
import { marketsApi } from './markets';
import { meApi } from './me';
import { profilesApi } from './profiles';

// Gives a token at once, so that requests get as far as the replaced `fetch`.
jest.mock('@/auth/tokenStore', () => ({ ensureFreshAccessToken: async () => ({ accessToken: 't' }) }));

/**
 * `name` is the method, the path without "/v1/" and the query string, as in "GET
 * me/bookmarks?limit=1". The status is 200 unless the test gives another.
 */
interface Request {
  name: string;
  answer: (body: unknown, status?: number) => Promise<void>;
}

/**
 * Holds only what no test step has taken yet, so an empty list proves that nothing further was
 * sent.
 */
let requests: Request[] = [];
/**
 * The async form also lets promises run between the timers, which the steps from a dispatch to its
 * `fetch` need.
 */
const settled = () => jest.advanceTimersByTimeAsync(5);

/** The oldest request of this name that waits for its answer. */
async function sent(name: string): Promise<Request> {
  await settled();
  const request = requests.find((waiting) => waiting.name === name);
  if (!request) throw new Error(`${name} was not sent, but ${requests.map((one) => one.name).join()}`);
  // Taken out here and not when answered, so a second call with the same name gets the next
  // request, even while the first is still open.
  requests = requests.filter((waiting) => waiting !== request);
  return request;
}

beforeAll(() => {
  jest.useFakeTimers(); // what is never answered here would be looked for long after the last test
  // The token never expires, so no renewal gets in among the requests.
  provideTokenService(async () => ({ accessToken: 't', refreshToken: 'r', expiresAtMs: Infinity }));
  // The promise stays open until the test calls `answer`; that is what allows a later request to
  // be answered before an earlier one.
  globalThis.fetch = (url, init) =>
    new Promise((resolve) => {
      const { pathname, search } = new URL(url as string);
      const name = `${init?.method} ${pathname.replace('/v1/', '')}${search}`;
      const answer = async (body: unknown, status = 200) => {
        resolve(new Response(JSON.stringify(body), { status }));
        // Waits until the store has dealt with the answer, so the caller can compare right after
        // awaiting it.
        await settled();
      };
      requests.push({ name, answer });
    });
});

function openStore() {
  // Requests that an earlier test left unanswered must not be found by this one.
  requests = [];
  return configureStore({
    reducer: combineReducers({ userApi: userApi.reducer, network: networkReducer }),
    middleware: (getDefaultMiddleware) =>
      getDefaultMiddleware({ serializableCheck: false }).concat(userApi.middleware),
  });
}

const aFilter = (id: string, ...marketNos: string[]) => ({ id, name: id, kind: 'list', marketNos });

/**
 * Starts with three filters, of which only "a" holds a market. The first answer is in before this
 * returns, so changes have a list to be laid over.
 */
async function openFilters() {
  const store = openStore();
  const { getMarketFilters, deleteMarketFilter, toggleMarketInFilter } = filtersApi.endpoints;
  void store.dispatch(getMarketFilters.initiate());
  await (
    await sent('GET me/market-filters')
  ).answer({ data: [aFilter('a', '1'), aFilter('b'), aFilter('c')] });
  return {
    store,
    // Without forceRefetch the cache would give the answer it already holds and send nothing.
    refetch: () => void store.dispatch(getMarketFilters.initiate(undefined, { forceRefetch: true })),
    remove: (id: string) => void store.dispatch(deleteMarketFilter.initiate(id)),
    toggle: (id: string, marketNo: string, add = true) =>
      void store.dispatch(toggleMarketInFilter.initiate({ id, marketNo, add })),
    // Each filter becomes its id followed by its markets: "a12" is filter "a" with the markets 1
    // and 2.
    shown: () =>
      getMarketFilters
        .select()(store.getState())
        .data?.map(({ id, marketNos }) => id + marketNos.join('')),
  };
}

test('a filter is gone at once and back at its place when the server refuses, whatever else changed', async () => {
  const { remove, toggle, shown } = await openFilters();
  remove('b');
  toggle('a', '2');
  // Compared with no wait after the dispatches, so both changes have to show before any request is
  // answered.
  expect(shown()).toEqual(['a12', 'c']);
  await (await sent('DELETE me/market-filters/b')).answer({}, 409);
  // Only the removal is undone. "b" stands between its old neighbours again, and the market added
  // to "a" meanwhile stays; putting back a copy of the whole list would have lost it.
  expect(shown()).toEqual(['a12', 'b', 'c']);
  await (await sent('POST me/market-filters/a/markets/2')).answer({}, 409);
  expect(shown()).toEqual(['a1', 'b', 'c']);
});

test('changes of one filter reach the server in their order, and a refused one takes no other with it', async () => {
  const { toggle, shown } = await openFilters();
  toggle('a', '2');
  toggle('a', '3');
  toggle('a', '1', false);
  expect(shown()).toEqual(['a23', 'b', 'c']);
  const first = await sent('POST me/market-filters/a/markets/2');
  // The other two changes concern the same filter and wait for their turn, so nothing else has
  // been sent.
  expect(requests).toEqual([]);
  await first.answer({}, 409);
  // The refused market 2 goes, while the waiting addition of 3 and the waiting removal of 1 still
  // show.
  expect(shown()).toEqual(['a3', 'b', 'c']);
  await (await sent('POST me/market-filters/a/markets/3')).answer({ data: aFilter('a', '1', '3') });
  // The server still names market 1, as it has not been asked to remove it yet. The waiting
  // removal is laid over that answer and keeps it hidden.
  expect(shown()).toEqual(['a3', 'b', 'c']);
  await (await sent('DELETE me/market-filters/a/markets/1')).answer({ data: aFilter('a', '3') });
  expect(shown()).toEqual(['a3', 'b', 'c']);
});

test('a list that was asked for before a change does not hide it', async () => {
  const { refetch, toggle, shown } = await openFilters();
  refetch();
  // Taken before the change is made, so this request stands for a list read from the older state.
  const early = await sent('GET me/market-filters');
  toggle('b', '7');
  await (await sent('POST me/market-filters/b/markets/7')).answer({ data: aFilter('b', '7') });
  await early.answer({ data: [aFilter('a'), aFilter('b')] });
  // "c" is gone because the early answer no longer has it, but market 7 stays although that answer
  // does not know of it.
  expect(shown()).toEqual(['a', 'b7']);
});

test('what the last user changed does not reach the next one', async () => {
  const { store, toggle, shown } = await openFilters();
  toggle('a', '2');
  toggle('a', '3');
  const late = await sent('POST me/market-filters/a/markets/2');
  // Both steps are part of changing the user: one clears what is remembered outside the store, the
  // other empties the request cache.
  clearUserMemories();
  store.dispatch(userApi.util.resetApiState());
  void store.dispatch(filtersApi.endpoints.getMarketFilters.initiate());
  await (await sent('GET me/market-filters')).answer({ data: [aFilter('a')] });
  await late.answer({ data: aFilter('a', '2') });
  expect(shown()).toEqual(['a']);
  // The addition of market 3 was still waiting behind that of market 2. It must not be sent for
  // the next user once the late answer has come in.
  expect(requests).toEqual([]);
});

test('a bookmark shows on cards, in the list and on the market at once, and goes back when refused', async () => {
  const store = openStore();
  const { listBookmarks, addBookmark, removeBookmark } = bookmarksApi.endpoints;
  const { getMarketDetail } = marketsApi.endpoints;
  // Two questions for the same bookmarks, one of them for the numbers only; they are separate
  // cache entries and both have to follow a change.
  const set = { limit: 500, offset: 0, fields: 'marketNo' };
  const list = { limit: 50, offset: 0 };
  const page = { data: [{ marketNo: '1' }, { marketNo: '2' }], total: 2 };
  void store.dispatch(listBookmarks.initiate(set));
  void store.dispatch(listBookmarks.initiate(list));
  void store.dispatch(getMarketDetail.initiate('1'));
  await (await sent('GET me/bookmarks?limit=500&offset=0&fields=marketNo')).answer(page);
  await (await sent('GET me/bookmarks?limit=50&offset=0')).answer(page);
  await (await sent('GET markets/1')).answer({ ok: true, data: { marketNo: '1', isBookmarked: true } });
  const shown = () => {
    const numbers = (query: object) =>
      listBookmarks
        .select(query)(store.getState())
        .data?.data.map(({ marketNo }) => marketNo)
        .join('');
    return [
      numbers(set),
      numbers(list),
      getMarketDetail.select('1')(store.getState()).data?.data?.isBookmarked,
    ];
  };

  void store.dispatch(removeBookmark.initiate('1'));
  void store.dispatch(addBookmark.initiate('3'));
  // Bookmark 1 is gone from both lists and from the market. The new 3 shows at the front of the
  // list of numbers, but not in the other.
  expect(shown()).toEqual(['32', '2', false]);
  await (await sent('DELETE me/bookmarks/1')).answer({}, 409);
  // The refused removal brings 1 back to its place before 2 in both lists, and 3 stays, as its own
  // request is still open.
  expect(shown()).toEqual(['312', '12', true]);
  // The refusal makes both lists stale; the addition is still under way.
  await (await sent('GET me/bookmarks?limit=500&offset=0&fields=marketNo')).answer(page);
  // The fresh page holds only 1 and 2, so the 3 that still shows comes from the open addition.
  expect(shown()).toEqual(['312', '12', true]);
});

test('a bookmark beyond the page is counted off once, also by the answer that already knows of it', async () => {
  const store = openStore();
  const { listBookmarks, removeBookmark } = bookmarksApi.endpoints;
  void store.dispatch(listBookmarks.initiate({ limit: 1 }));
  const page = (total: number) => ({ data: [{ marketNo: '1' }], total });
  const total = () => listBookmarks.select({ limit: 1 })(store.getState()).data?.total;
  await (await sent('GET me/bookmarks?limit=1')).answer(page(9));
  void store.dispatch(removeBookmark.initiate('7'));
  // Market 7 is not among the rows held, so only the total can show its removal: 9 becomes 8.
  expect(total()).toBe(8);
  await (await sent('DELETE me/bookmarks/7')).answer({});
  await (await sent('GET me/bookmarks?limit=1')).answer(page(8));
  // This total of 8 already leaves the bookmark out. Laying the removal over it once more would
  // give 7.
  expect(total()).toBe(8);
});

test('two settings change at once and only the refused one goes back', async () => {
  const store = openStore();
  const { getMePreferences, patchMePreferences } = meApi.endpoints;
  void store.dispatch(getMePreferences.initiate());
  await (await sent('GET me/preferences')).answer({ data: { locale: 'en', pushEnabled: true } });
  const shown = () => {
    const preferences = getMePreferences.select()(store.getState()).data?.data;
    return [preferences?.pushEnabled, preferences?.profilePrivate];
  };
  void store.dispatch(patchMePreferences.initiate({ pushEnabled: false }));
  void store.dispatch(patchMePreferences.initiate({ profilePrivate: true }));
  expect(shown()).toEqual([false, true]);
  // Both are sent before either is answered, since patches of different settings do not wait for
  // each other. The older one, for `pushEnabled`, is taken first.
  const [refused, accepted] = [await sent('PATCH me/preferences'), await sent('PATCH me/preferences')];
  await accepted.answer({ ok: true, data: {} });
  await refused.answer({}, 409);
  // `pushEnabled` returns to the true of the first answer, and `profilePrivate` keeps its accepted
  // value, though the answers came in the reverse order and the accepting one named no settings.
  expect(shown()).toEqual([true, true]);
});

test('a follow shows on the profile and in the lists at once and goes back when refused', async () => {
  const store = openStore();
  const { getPublicProfile, getProfileSocialInfinite, followProfile } = profilesApi.endpoints;
  const list = { userNo: 'U2', kind: 'followers' } as const;
  void store.dispatch(getPublicProfile.initiate({ username: 'asha' }));
  void store.dispatch(getProfileSocialInfinite.initiate(list));
  await (await sent('GET profiles/by-username/asha')).answer({ data: { userNo: 'U1', followerCount: 4 } });
  // U1 comes without `isFollowing`, which shows as false; U3 is followed already and must stay so
  // throughout.
  const rows = [{ userNo: 'U1' }, { userNo: 'U3', isFollowing: true }];
  await (await sent('GET profiles/U2/followers?limit=50&offset=0')).answer({ data: rows, total: 2 });
  const shown = () => {
    const profile = getPublicProfile.select({ username: 'asha' })(store.getState()).data;
    const page = getProfileSocialInfinite.select(list)(store.getState()).data;
    return [profile?.isFollowing, profile?.followerCount, page?.items.map(({ isFollowing }) => isFollowing)];
  };

  void store.dispatch(followProfile.initiate('U1'));
  // One follow changes two cache entries: the profile counts 5 followers instead of 4, and the row
  // of U1 in another user's list turns true.
  expect(shown()).toEqual([true, 5, [true, true]]);
  await (await sent('POST profiles/U1/follow')).answer({}, 409);
  expect(shown()).toEqual([false, 4, [false, true]]);
});

test('a list that grows while a follow is under way does not keep it when refused', async () => {
  const store = openStore();
  const { getProfileSocialInfinite, followProfile } = profilesApi.endpoints;
  const list = { userNo: 'U2', kind: 'followers', limit: 1 } as const;
  const page = (userNo: string) => ({ data: [{ userNo }], total: 2 });
  const shown = () =>
    getProfileSocialInfinite
      .select(list)(store.getState())
      .data?.items.map(({ isFollowing }) => isFollowing);

  void store.dispatch(getProfileSocialInfinite.initiate(list));
  await (await sent('GET profiles/U2/followers?limit=1&offset=0')).answer(page('U1'));
  void store.dispatch(followProfile.initiate('U1'));
  // The next page is asked for after the follow and before its answer, so the list grows while the
  // change is laid over it.
  void store.dispatch(getProfileSocialInfinite.initiate({ ...list, offset: 1 }));
  await (await sent('GET profiles/U2/followers?limit=1&offset=1')).answer(page('U3'));
  expect(shown()).toEqual([true, false]);
  await (await sent('POST profiles/U1/follow')).answer({}, 409);
  // Only the mark on U1 is taken back. The row of U3, which came later, has to survive, so the
  // list cannot simply be put back as it was before the follow.
  expect(shown()).toEqual([false, false]);
});

test('a new picture shows as soon as it is accepted, and not before', async () => {
  const store = openStore();
  const { getMeProfile, patchMeProfile } = meApi.endpoints;
  void store.dispatch(getMeProfile.initiate());
  await (await sent('GET me/profile')).answer({ data: { userNo: 'USR7', bio: 'Hi', followerCount: 3 } });
  const shown = () => getMeProfile.select()(store.getState()).data?.data;
  void store.dispatch(patchMeProfile.initiate({ avatarUrl: 'velun:preset:sun' }));
  const patch = await sent('PATCH me/profile');
  // The patch has been sent but not answered; unlike a setting, the picture must not show yet.
  expect(shown()?.avatarUrl).toBeNull();
  // The answer names no picture, so the one shown next can only come from what was sent.
  await patch.answer({ data: {} });
  expect(shown()).toMatchObject({ avatarUrl: 'velun:preset:sun', bio: 'Hi', followerCount: 3 });
  // The reload was sent but is not answered, which proves that the new picture did not wait for
  // it; `sent` would throw if there were no such request.
  await sent('GET me/profile'); // still on its way
});
