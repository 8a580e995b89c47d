/*
 * Runs the leaderboard in the app's real providers and router, on fake time and a fake server
 * whose answer each test swaps as it goes. The traders are named after the period and sort that
 * were asked for, so a name on the screen tells which request its row came from. One test changes
 * the sort, the other leaves and comes back; both count the requests.
 */
import { router, Stack } from 'expo-router';
import { act, fireEvent, renderRouter, screen } from 'expo-router/testing-library';

import { type FakeAnswer, type FakeRequest, serve, tokens } from '@/auth/fakeServer.fixture';
import { setTokens } from '@/auth/tokenStore';
import { setAppState } from '@/realtime/phone.fixture';
import { Providers } from '@/shell/Providers';

import { LeaderboardScreen } from './LeaderboardScreen';

/**
 * Moves time on twice by ms, so that timers and requests set off by the first turn get their time
 * in the second. A call with 10,000 therefore takes 20 seconds.
 */
const pass = async (ms: number) => {
  for (const _turn of [1, 2]) await act(() => jest.advanceTimersByTimeAsync(ms));
};

/** Each page holds traders who are named after it. */
const pageOf = ({ query }: FakeRequest): FakeAnswer => ({
  body: {
    entries: [1, 2, 3, 4].map((rank) => ({
      rank,
      userNo: `USR${rank}`,
      username: `${query.period} ${query.sort} ${rank}`,
    })),
    you: { rank: 2, userNo: 'USR2' },
    distribution: {},
  },
});

/**
 * The answer is looked up at each request, so a test can change it later. The tokens are set
 * before the first render, so the app starts signed in.
 */
async function openRanks(answer: (request: FakeRequest) => FakeAnswer) {
  const requests = serve({
    'GET /v1/users/me': { body: { id: '7' } },
    'GET /v1/me/profile': { body: { data: { userNo: 'USR2', username: 'ravi' } } },
    'GET /v1/leaderboard': (request) => answer(request),
  });
  await setTokens(tokens('a', 900_000));
  const AppLayout = () => (
    <Providers>
      <Stack />
    </Providers>
  );
  const app = renderRouter({
    _layout: AppLayout,
    index: () => <LeaderboardScreen />,
    'profile/[userNo]': () => null,
  });
  await pass(100);
  return { app, asked: () => requests.filter(({ route }) => route === 'GET /v1/leaderboard').length };
}

/**
 * The label names the sort that is on now, not the one the press leads to.
 */
const sortBy = (now: string) => fireEvent.press(screen.getByLabelText(`Sort by ${now}. Tap to change.`));

test('another choice never shows the rows of the last one, and a known one is there at once', async () => {
  let answer = pageOf;
  const { app, asked } = await openRanks((request) => answer(request));
  expect(screen.getByText('month accuracy 1')).toBeOnTheScreen();
  expect(screen.getAllByText('#2')).toHaveLength(2); // the user's own card, and the user in the list

  answer = () => ({ status: 500, body: {} });
  sortBy('Accuracy');
  // Looked at before any time passes: the old rows and the user's own card must go with the press
  // itself, not with the answer.
  expect(screen.queryByText(/^month/)).toBeNull();
  expect(screen.queryByText('You')).toBeNull();
  await pass(10_000);
  expect(screen.getByText('Could not load rankings.')).toBeOnTheScreen();

  answer = pageOf;
  fireEvent.press(screen.getByText('Try again'));
  await pass(100);
  expect(screen.getByText('month volume 1')).toBeOnTheScreen();

  // From volume the presses lead to P&L and back to accuracy. Only P&L is new, so one request is
  // all that may be added.
  const before = asked();
  sortBy('Volume');
  await pass(100);
  sortBy('P&L');
  expect(screen.getByText('month accuracy 1')).toBeOnTheScreen();
  await pass(100);
  expect(asked()).toBe(before + 1);

  fireEvent.press(screen.getByText('month accuracy 3'));
  expect(app.getPathname()).toBe('/profile/USR3');
});

test('whoever comes back to old ranks sees them until the new ones are there', async () => {
  let answer = pageOf;
  const { asked } = await openRanks((request) => answer(request));
  // Half the time is given because pass runs twice: sleep(30_000) is 30 seconds in the background.
  const sleep = async (ms: number) => {
    setAppState('background');
    await pass(ms / 2);
    setAppState('active');
  };
  const before = asked();
  // After 30 seconds the ranks still count as fresh, and coming back asks for nothing; after 60
  // they don't.
  await sleep(30_000);
  expect(asked()).toBe(before);

  answer = (request) => pageOf({ ...request, query: { ...request.query, period: 'new' } });
  await sleep(60_000);
  // No time has passed since the return, so these are still the old rows.
  expect(screen.getByText('month accuracy 1')).toBeOnTheScreen();
  await pass(100);
  expect(screen.getByText('new accuracy 1')).toBeOnTheScreen();

  answer = () => ({ status: 500, body: {} });
  // Leaves for a profile and stays for two minutes, so the ranks are old on the way back.
  fireEvent.press(screen.getByText('new accuracy 3'));
  await pass(60_000);
  act(() => router.back());
  await pass(10_000);
  // The refresh after the sleep accounts for one request, so more than that proves that another
  // was tried. It failed, and the rows must stand all the same.
  expect(asked()).toBeGreaterThan(before + 1);
  expect(screen.getByText('new accuracy 1')).toBeOnTheScreen();
});
