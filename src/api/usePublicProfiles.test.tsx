/*
 * Runs the follower list and the follow button together against a fake server that pages through
 * 120 people. The mutable variables below are the server's state: tests change them midway to take
 * it offline, refuse a follow or see which pages were requested. Each test starts signed in with
 * fresh state and ends signed out, because the store is shared between them.
 */
import { act, cleanup, renderHook } from '@testing-library/react-native';

import { type FakeAnswer, OFFLINE, serve, tokenAnswer } from '@/auth/fakeServer.fixture';
import { completeSignIn, signOut } from '@/auth/sessionOperations';
import { store } from '@/core/store';
import { setAuthHydrating } from '@/core/store/auth';
import { StoreProviders } from '@/core/store/StoreProviders';

import { aPerson } from '../../sandbox/samples/people';
import { useFollowProfile, useProfileSocialList } from './usePublicProfiles';

const settle = (ms = 20) => act(() => jest.advanceTimersByTimeAsync(ms));

let followed: Set<string>;
let isOffline: boolean;
let asked: string[];
let followAnswer: () => FakeAnswer;

beforeEach(async () => {
  followed = new Set();
  isOffline = false;
  asked = [];
  // By default the server remembers the follow, so a list loaded afterwards has USR7 as followed
  // too.
  followAnswer = () => {
    followed.add('USR7');
    return { body: { data: { following: true } } };
  };
  const people = Array.from({ length: 120 }, (_, at) => `USR${at}`);
  serve({
    'GET /v1/users/me': { body: { id: '7' } },
    'POST /v1/auth/sign-out': {},
    'POST /v1/profiles/USR7/follow': () => followAnswer(),
    'GET /v1/profiles/USR1/followers': ({ query }) => {
      // Comes before the push, so `asked` holds only the offsets that were answered.
      if (isOffline) return OFFLINE;
      asked.push(query.offset!);
      const from = Number(query.offset);
      const rows = people.slice(from, from + Number(query.limit));
      const data = rows.map((userNo) => aPerson({ userNo, isFollowing: followed.has(userNo) }));
      // The total is 125 although only 120 rows exist, so counting rows alone never reaches the
      // end.
      return { body: { data, limit: 50, offset: from, total: people.length + 5 } };
    },
  });
  store.dispatch(setAuthHydrating(false));
  await act(async () => void (await store.dispatch(completeSignIn(tokenAnswer('a')))));
});
afterEach(async () => {
  cleanup();
  await act(async () => store.dispatch(signOut()));
});

async function openFollowers() {
  const { result } = renderHook(
    () => ({ list: useProfileSocialList('USR1', 'followers'), follow: useFollowProfile('USR7') }),
    { wrapper: StoreProviders },
  );
  await settle();
  const more = async (ms?: number) => {
    // Two calls in one go, as when a list reports its end twice; they must not skip a page or load
    // one twice.
    act(() => {
      result.current.list.fetchNextPage();
      result.current.list.fetchNextPage();
    });
    await settle(ms);
  };
  const isFollowed = () => result.current.list.items.find(({ userNo }) => userNo === 'USR7')?.isFollowing;
  return { result, more, isFollowed };
}

test('all followers come, page by page, and a page that has failed can be asked for again', async () => {
  const { result, more } = await openFollowers();
  await more();
  isOffline = true;
  await more(10_000);
  expect(result.current.list.items).toHaveLength(100);
  expect(result.current.list.error).not.toBeNull();

  isOffline = false;
  await more();
  // With 120 rows held out of 125, offset 120 is asked for and comes back empty. That ends the
  // list, so the third call sends nothing.
  await more(); // the servers still count five who have closed their accounts
  await more();
  expect(asked).toEqual(['0', '50', '100', '120']);
  expect(result.current.list).toMatchObject({ hasNextPage: false, error: null });
  expect(new Set(result.current.list.items.map(({ userNo }) => userNo)).size).toBe(120);

  // The list is past its first page, so `refetch` starts over and only the first 50 rows remain.
  act(() => result.current.list.refetch());
  await settle();
  expect(result.current.list.items).toHaveLength(50);
});

test('a follow shows at once, and the reload after it doubles nobody', async () => {
  const { result, more, isFollowed } = await openFollowers();
  await more();
  let answer: unknown;
  // Not awaited, so the next check sees the list before the server has answered.
  act(() => void result.current.follow.mutateAsync(true).then((told) => (answer = told)));
  expect(isFollowed()).toBe(true);
  await settle();
  expect(answer).toEqual({ following: true });
  expect(isFollowed()).toBe(true);
  const { items } = result.current.list;
  expect([items.length, new Set(items.map(({ userNo }) => userNo)).size]).toEqual([100, 100]);
});

test.each<[string, FakeAnswer]>([
  ['refused', { status: 400, body: { message: 'No.' } }],
  ['answered with "not followed"', { body: { following: false } }],
])('a follow that is %s goes again, also while the list cannot be read', async (_case, refusal) => {
  const { result, isFollowed } = await openFollowers();
  followAnswer = () => refusal;
  // The reload after the follow fails as well, so the old state cannot come from the server: the
  // change shown early has to be taken back locally.
  isOffline = true;
  act(() => void result.current.follow.mutateAsync(true).catch(() => {}));
  expect(isFollowed()).toBe(true);
  await settle();
  expect(isFollowed()).toBe(false);
});
