/*
 * Drives the profile screen through the app's store, providers and a test router against a fake
 * server, and checks what a reader sees and which requests go out. The helper open signs in,
 * renders the screen for one username and returns a function that lists the profile requests so
 * far. Time is moved by hand through settle, so the delays named in the tests decide which answers
 * have arrived.
 */
import { act, cleanup, fireEvent, renderRouter, screen } from 'expo-router/testing-library';
import { router, Stack } from 'expo-router';

import { type FakeAnswer, serve, tokenAnswer } from '@/auth/fakeServer.fixture';
import { completeSignIn, signOut } from '@/auth/sessionOperations';
import { store } from '@/core/store';
import { setAuthHydrating } from '@/core/store/auth';
import { RefreshControl } from '@/ui/feedback/RefreshControl';
import { Providers } from '@/shell/Providers';

import { aCopySubscription, aProfile } from '../../../../sandbox/samples/people';
import { CommunityProfileScreen } from './CommunityProfileScreen';

/**
 * Time moves in two turns, so settle(50) passes 100 ms in all; the second turn lets what the first
 * one started come to an end.
 */
const settle = async (ms = 50) => {
  for (const _turn of [1, 2]) await act(() => jest.advanceTimersByTimeAsync(ms));
};
const press = (name: string) => fireEvent.press(screen.getByRole('button', { name }));

const history = (amount: number, pct: number | null) => ({
  body: { points: [0, amount], summary: { amount, pct } },
});

const later = (answer: FakeAnswer) =>
  new Promise<FakeAnswer>((resolve) => setTimeout(() => resolve(answer), 100));

// The screen goes first; still mounted, it would redirect once the session is gone.
afterEach(async () => {
  cleanup();
  await act(async () => store.dispatch(signOut()));
});

/**
 * The routes read profile and closed at each request, so a test can change them later and the next
 * fetch gets the new answer; copied is read once, here.
 */
async function open(answers: { profile: FakeAnswer; copied?: object[]; closed?: FakeAnswer }) {
  const requests = serve({
    'GET /v1/users/me': { body: { id: '7' } },
    'POST /v1/auth/sign-out': {},
    'GET /v1/copy/subscriptions': { body: answers.copied ?? [] },
    'GET /v1/profiles/by-username/nisha': () => answers.profile,
    'GET /v1/profiles/USR1030/stats': { body: { data: { volume: '836000', predictionsCount: 12 } } },
    'GET /v1/profiles/USR1030/closed': () => answers.closed ?? { body: { positions: [] } },
    'GET /v1/profiles/USR1030/pl-history': ({ query }) =>
      query.period === '1M' ? history(0, null) : history(-40, -12.5),
    'POST /v1/profiles/USR1030/follow': () => later({ status: 400, body: { message: 'Not now.' } }),
  });
  store.dispatch(setAuthHydrating(false));
  await act(async () => void (await store.dispatch(completeSignIn(tokenAnswer('a')))));
  const AppLayout = () => (
    <Providers>
      <Stack />
    </Providers>
  );
  renderRouter({
    _layout: AppLayout,
    index: () => <CommunityProfileScreen username="nisha" />,
    elsewhere: () => null,
  });
  await settle();
  await settle(); // for what the profile has to be there first
  return () => requests.filter(({ route }) => route.includes('/profiles/')).map(({ route }) => route);
}

test('figures wait for the profile, stay until those of the next period are there, and give way to a refusal', async () => {
  const answers: { profile: FakeAnswer } = { profile: { body: { data: aProfile() } } };
  const asked = await open(answers);
  expect(asked()[0]).toBe('GET /v1/profiles/by-username/nisha');
  expect(screen.getByText('Since Nov 2027')).toBeOnTheScreen();
  expect(screen.getByText('₹8.36L')).toBeOnTheScreen();
  // An amount of 0 counts as a gain, hence the plus sign and the word Profitable.
  expect(screen.getByText('+₹ 0.00')).toBeOnTheScreen();
  expect(screen.getByText('Profitable')).toBeOnTheScreen();

  fireEvent.press(screen.getByRole('tab', { name: '1W' }));
  expect(screen.getByText('+₹ 0.00')).toBeOnTheScreen();
  await settle();
  expect(screen.getByText('−₹ 40.00')).toBeOnTheScreen();
  expect(screen.getByText('−12.5%')).toBeOnTheScreen();

  press('Follow');
  // Two turns of 20 ms are 40 of the 100 the refusal takes, so the screen still shows the
  // hoped-for state; the next settle brings it to 140, and Follow returns with the message.
  await settle(20);
  expect(screen.getByText('127')).toBeOnTheScreen();
  expect(screen.queryByRole('button', { name: 'Follow' })).toBeNull();
  await settle();
  expect(screen.getByRole('button', { name: 'Follow' })).toBeOnTheScreen();
  expect(screen.getByText('Not now.')).toBeOnTheScreen();

  // A 403 on refresh takes away even a profile already shown.
  answers.profile = { status: 403, body: { message: 'Private.' } };
  fireEvent(screen.UNSAFE_getByType(RefreshControl), 'refresh');
  await settle();
  expect(screen.getByText('This trader has chosen to keep their profile private.')).toBeOnTheScreen();
  expect(screen.queryByText('nisha_reads_pitches')).toBeNull();
});

test('a second look asks nothing, but whoever looks every few minutes sees new figures in the end', async () => {
  const asked = await open({ profile: { body: { data: aProfile() } } });
  // Sorted, since three of the four requests wait for the profile and their order among themselves
  // does not matter.
  const once = asked().sort();
  expect(once).toHaveLength(4);
  const lookAgain = async () => {
    act(() => router.replace('/elsewhere'));
    await settle(120_000);
    act(() => router.replace('/'));
    await settle();
  };
  // Each look lets two turns of 120 seconds pass. After two looks the figures are a little over 8
  // minutes old and still reused; the third passes 12 minutes and asks for all four again. Their
  // age counts from the fetch, not from the last look.
  await lookAgain();
  await lookAgain();
  expect(asked()).toHaveLength(4);
  await lookAgain();
  expect(asked().slice(4).sort()).toEqual(once);
});

test('positions that can not be had are not none', async () => {
  const answers: Parameters<typeof open>[0] = {
    profile: { body: { data: aProfile() } },
    closed: { status: 500 },
  };
  await open(answers);
  await settle(2000);
  expect(screen.queryByText('No open positions')).toBeNull();
  answers.closed = undefined;
  press('Retry');
  await settle();
  expect(screen.getByText('No open positions')).toBeOnTheScreen();
});

/**
 * The same leader serves two cases: closed to new copiers, yet open to one who has a subscription.
 */
const closedLeader = { optedIn: true, enabled: false, commissionBps: 500 };
test.each([
  ['who takes nobody', null, [], 'Not open to copiers yet'],
  ['who takes nobody new', closedLeader, [], 'Not accepting copiers right now'],
  ['whom one copies already', closedLeader, [aCopySubscription()], null],
])('the button for copying a trader %s', async (_case, copyLeader, copied, reason) => {
  await open({ profile: { body: { data: aProfile({ copyLeader }) } }, copied });
  press(reason ? 'Copy' : 'Copying');
  await settle();
  const { copySubscribeRequest } = store.getState().ui;
  if (reason) expect(screen.getByText(reason)).toBeOnTheScreen();
  else expect(copySubscribeRequest).toMatchObject({ leaderUserNo: 'USR1030', commissionBps: 500 });
  expect(copySubscribeRequest === null).toBe(reason !== null);
});
