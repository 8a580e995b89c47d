import { Slot } from 'expo-router';
import { act, fireEvent, renderRouter, screen } from 'expo-router/testing-library';

import { useGetMePreferencesQuery } from '@/api/me';
import { type FakeAnswer, serve, tokens } from '@/auth/fakeServer.fixture';
import { setTokens } from '@/auth/tokenStore';
import { clearMaintenanceGate, getMaintenanceGate } from '@/core/maintenanceGate';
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

const pass = (ms: number) => act(() => jest.advanceTimersByTimeAsync(ms));

let status: FakeAnswer;
let data: FakeAnswer;
async function open() {
  const requests = serve({
    'GET /v1/users/me': { body: { id: '7' } },
    [STATUS]: ({ headers }) =>
      headers.authorization ? { body: { data: { enabled: true, bypass: true } } } : status,
    [DATA]: () => data,
  });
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
  data = { body: { data: {} } };
});
afterEach(() => act(async () => clearMaintenanceGate()));

test('the server closes the app and opens it again, and all that is on screen is loaded anew', async () => {
  status = CLOSED;
  const { countOf } = await open();
  expect(screen.getByText('Back at noon.')).toBeOnTheScreen();
  const asked = countOf(STATUS);
  const loaded = countOf(DATA);

  await pass(19_900);
  expect(countOf(STATUS)).toBe(asked);
  await pass(5200);
  expect(countOf(STATUS)).toBe(asked + 1);

  status = OPEN;
  fireEvent.press(screen.getByText('Check again'));
  await pass(10);
  expect(screen.queryByText('Back at noon.')).toBeNull();
  expect(countOf(DATA)).toBe(loaded + 1);
  await pass(60_000);
  expect(countOf(STATUS)).toBe(asked + 2);
});

test('where the status cannot be had either, each closing lasts three checks', async () => {
  const { countOf } = await open();
  status = REFUSED;
  data = REFUSED;
  const asked = countOf(STATUS);
  await act(async () => void (await userApiFetch('http://localhost:8787/v1/me/preferences')));
  await pass(10);
  expect(getMaintenanceGate()).toMatchObject({ active: true, notice: { message: 'Not now.' } });

  const loaded = countOf(DATA);
  for (const closing of [1, 2]) {
    await pass(39_000);
    expect(countOf(DATA)).toBe(loaded + closing - 1);
    await pass(11_500); // opens after the third miss; the reload finds the server closed
    expect(countOf(DATA)).toBe(loaded + closing);
    expect(getMaintenanceGate().active).toBe(true);
  }
  expect(countOf(STATUS) - asked).toBeLessThanOrEqual(8);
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
  await setTokens(mine);
  await act(async () => void store.dispatch(setSession({ me: { id: '7' } as Me, tokens: mine })));
  await pass(10);
  expect(getMaintenanceGate().active).toBe(false);
  expect(screen.queryByText('Maintenance is on. Sign in with a tester account.')).toBeNull();
});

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
