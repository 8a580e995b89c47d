/*
 * Runs the host, the gate and the checks together against a fake server and a clock moved by hand.
 * The tests change the shared `status` and `data` answers while the app is running, then count
 * requests per route to see when it asked and what it loaded again. The gate and the request cache
 * outlive a single test, so both are cleared after each one. The last table tests the wording of
 * the expected time alone.
 */
import { Slot } from 'expo-router';
import { act, fireEvent, renderRouter, screen } from 'expo-router/testing-library';

import { useGetMePreferencesQuery } from '@/api/me';
import { type FakeAnswer, serve, tokens } from '@/auth/fakeServer.fixture';
import { setTokens } from '@/auth/tokenStore';
import { clearMaintenanceGate, getMaintenanceGate, subscribeMaintenanceGate } from '@/core/maintenanceGate';
import { userApi } from '@/core/requestCache';
import { store } from '@/core/store';
import { type Me, setSession } from '@/core/store/auth';
import { userApiFetch } from '@/core/userApiClient';

import { Providers } from '../Providers';
import { formatMaintenanceEta } from './formatMaintenanceEta';
import { MaintenanceHost } from './MaintenanceHost';

const STATUS = 'GET /v1/app/maintenance';
const DATA = 'GET /v1/me/preferences';
const OPEN = { body: { data: { enabled: false } } };
const CLOSED = { body: { data: { enabled: true, message: ' Back at noon. ' } } };
const REFUSED = { status: 503, body: { code: 'maintenance_mode', message: 'Not now.' } };

/**
 * The asynchronous form also lets promises settle between timers, which a check needs: its next
 * wait begins only after its answer.
 */
const pass = (ms: number) => act(() => jest.advanceTimersByTimeAsync(ms));

let status: FakeAnswer;
let data: FakeAnswer;
let statusTakesMs = 0;
/** For the next answers with data. */
let delays: number[] = [];
const late = (answer: FakeAnswer, ms = 0): FakeAnswer | Promise<FakeAnswer> =>
  ms === 0 ? answer : new Promise((resolve) => setTimeout(() => resolve(answer), ms));

/**
 * Must be called before a test counts anything: it starts the server, draws the app and waits for
 * the first check and load.
 */
async function open() {
  const requests = serve({
    'GET /v1/users/me': { body: { id: '7' } },
    // A request with a token is let through at once; one without gets the answer set at that
    // moment, which is why this is a function.
    [STATUS]: ({ headers }) =>
      headers.authorization
        ? { body: { data: { enabled: true, bypass: true } } }
        : late(status, statusTakesMs),
    [DATA]: () => late(data, delays.shift()),
  });
  // Draws nothing. Its query stands for data on screen, which has to be asked for again when the
  // gate opens.
  const Page = () => (useGetMePreferencesQuery(), null);
  const AppLayout = () => (
    <Providers>
      <Page />
      <Slot />
      <MaintenanceHost />
    </Providers>
  );
  const app = renderRouter({ _layout: AppLayout, index: () => null, '(auth)/phone': () => null });
  await pass(10);
  return { app, countOf: (route: string) => requests.filter((request) => request.route === route).length };
}

beforeEach(() => {
  status = OPEN;
  statusTakesMs = 0;
  data = { body: { data: {} } };
});
afterEach(() =>
  act(async () => {
    clearMaintenanceGate();
    store.dispatch(userApi.util.resetApiState()); // a request under way would never end
  }),
);

test('the server closes the app and opens it again, and all that is on screen is loaded anew', async () => {
  status = CLOSED;
  const { countOf } = await open();
  expect(screen.getByText('Back at noon.')).toBeOnTheScreen();
  const asked = countOf(STATUS);
  const loaded = countOf(DATA);

  // The next check is due 20 to 25 seconds after the last answer: none may come before 20, and
  // exactly one has come after 25.1.
  await pass(19_900);
  expect(countOf(STATUS)).toBe(asked);
  await pass(5200);
  expect(countOf(STATUS)).toBe(asked + 1);

  status = OPEN;
  fireEvent.press(screen.getByText('Check again'));
  await pass(10);
  expect(screen.queryByText('Back at noon.')).toBeNull();
  expect(countOf(DATA)).toBe(loaded + 1);
  // Long enough for two more checks, had the opening not ended the timer. The one added request is
  // that of the button.
  await pass(60_000);
  expect(countOf(STATUS)).toBe(asked + 2);
});

const isClosed = () => getMaintenanceGate().active;
const askForData = (times = 1) =>
  act(async () => {
    for (let time = 0; time < times; time += 1) {
      void userApiFetch('http://localhost:8787/v1/me/preferences').catch(() => {});
    }
  });

test('while every address is closed, the one for the status too, the app does not show through', async () => {
  const { countOf } = await open();
  status = REFUSED;
  data = REFUSED;
  await askForData();
  await pass(10);
  expect(getMaintenanceGate()).toMatchObject({ active: true, notice: { message: 'Not now.' } });

  const loaded = countOf(DATA);
  // Time for at least seven checks. Each is refused with a notice, which counts as an answer, so
  // the misses that would open the gate do not add up.
  await pass(180_000);
  expect(isClosed()).toBe(true);
  expect(countOf(DATA)).toBe(loaded);

  status = OPEN;
  // Longer than the longest wait of 25 seconds, so one check has found the server open.
  await pass(26_000);
  expect(countOf(DATA)).toBe(loaded + 1);
});

// The last number is the most openings that 180 seconds can hold. A refusal soon after an opening
// starts no check of its own, so where the status says all is well a closing lasts one wait, at
// least 20.2 seconds with the answer. Eight of these fit after a first opening, which makes 9.
test.each<[string, FakeAnswer, number]>([
  ['cannot be had: each closing lasts three checks', { status: 502 }, 4],
  ['says that all is well: the app opens when the next check is due', OPEN, 9],
])('where only the status %s', async (_case, answer, mostOpenings) => {
  const { countOf } = await open();
  status = answer;
  statusTakesMs = 200;
  data = REFUSED;
  await askForData();
  const loaded = countOf(DATA);
  for (let tick = 0; tick < 1800; tick += 1) await pass(100); // the screens draw only between two of these
  // Every opening loads the page's data once more, so these requests count the openings.
  const openings = countOf(DATA) - loaded;
  expect(openings).toBeGreaterThan(1);
  expect(openings).toBeLessThanOrEqual(mostOpenings);
});

test('refusals that come one after the other do not pass for checks', async () => {
  await open();
  status = { status: 502 };
  data = REFUSED;
  // Twenty refusals, 100 ms apart. Each sets the misses back to zero, so the failed checks between
  // them never reach three, and the closing remains the one change.
  delays = Array.from({ length: 20 }, (_, no) => 100 * no);
  const changed = jest.fn();
  const stop = subscribeMaintenanceGate(changed);
  await askForData(20);
  await pass(10_000);
  stop();
  expect(changed).toHaveBeenCalledTimes(1);
});

test('a tester signs in under the closed gate, and is let through', async () => {
  status = CLOSED;
  const { app } = await open();
  fireEvent.press(screen.getByText('Tester sign-in'));
  await pass(10);
  expect(app.getPathname()).toBe('/phone');
  expect(screen.queryByText('Back at noon.')).toBeNull();
  fireEvent.press(screen.getByText('Back'));
  expect(screen.getByText('Back at noon.')).toBeOnTheScreen();
  fireEvent.press(screen.getByText('Tester sign-in'));

  const mine = tokens('a', 900_000);
  // Comes before the session: the new access token sets off a check, and that check reads the
  // token store. Finding nothing there, it would ask without a token and be told that the app is
  // closed.
  await setTokens(mine);
  await act(async () => void store.dispatch(setSession({ me: { id: '7' } as Me, tokens: mine })));
  await pass(10);
  expect(getMaintenanceGate().active).toBe(false);
  expect(screen.queryByText('Maintenance is on. Sign in with a tester account.')).toBeNull();
});

// Now is midnight UTC on 2 May 2026, so the third time is past. Both "soon" and null make an
// invalid date, which is later than nothing.
test.each([
  ['2026-05-02T06:30:00Z', 'en', /2 May|May 2/],
  ['2026-05-02T06:30:00Z', 'hi', /मई/],
  ['2026-05-01T06:30:00Z', 'en', null],
  ['soon', 'en', null],
  [null, 'en', null],
])('expected back %s in %s', (eta, locale, text) => {
  const told = formatMaintenanceEta(eta, Date.parse('2026-05-02T00:00:00Z'), locale);
  if (text) expect(told).toMatch(text);
  else expect(told).toBeNull();
});
