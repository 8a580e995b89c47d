/*
 * Renders the inbox in an Expo Router app against a faked server and checks what a tap does to an
 * entry, to the server's list and to the route. The first test runs through one inbox in order:
 * unfold a market, have a mark refused, mark everything, then open an entry. The second does the
 * same in short for the fantasy scope. Requests move on only while `settle` runs, so an assertion
 * before it sees the immediate state and one after it sees the server's answer.
 */
import { act, fireEvent, renderRouter, screen } from 'expo-router/testing-library';
import { Stack } from 'expo-router';

import { type FakeAnswer, serve, tokens } from '@/auth/fakeServer.fixture';
import { setTokens } from '@/auth/tokenStore';
import { liveStore } from '@/core/store';
import { Providers } from '@/shell/Providers';

import { NotificationsScreen } from './NotificationsScreen';

/**
 * Advances the fake clock twice inside `act`, so that state set by the answers is rendered before
 * the next assertion.
 */
const settle = async () => {
  for (const _turn of [1, 2]) await act(() => jest.advanceTimersByTimeAsync(50));
};

/**
 * Dated five minutes before the real now, and unread unless `more` says otherwise.
 */
const entry = (id: string, title: string, more: object = {}) => ({
  id,
  title,
  body: '',
  createdAt: new Date(Date.now() - 5 * 60_000).toISOString(),
  readAt: null,
  ...more,
});
/**
 * Entries with this share market 7 and fold into one group; an entry without it stands alone.
 */
const rain = { marketTitle: 'Rain in Pune?', metadata: { marketNo: '7', eventType: 'ORDER_MATCHED' } };

const AppLayout = () => (
  <Providers>
    <Stack />
  </Providers>
);

test('entries open what they are about and count as read at once, unless the server refuses', async () => {
  const server = [entry('1', 'Order filled', rain), entry('2', 'Hello'), entry('3', 'Order placed', rain)];
  // The handler below reads this variable when it is called, so a later assignment changes the
  // next answer.
  let answer: FakeAnswer = {};
  const requests = serve({
    'GET /v1/users/me': { body: { id: '7' } },
    'GET /v1/me/notifications': () => ({
      body: { data: server, unreadCount: server.filter(({ readAt }) => readAt === null).length },
    }),
    'PATCH /v1/me/notifications/2/read': () => answer,
    'PATCH /v1/me/notifications/3/read': {},
    'POST /v1/me/notifications/read-all': () => {
      // Any value but null counts as read. The rows are changed in place, so the next GET counts 0
      // unread.
      for (const row of server) Object.assign(row, { readAt: 'now' });
      return {};
    },
  });
  // Must come before rendering: without a session the screen redirects to the sign-in.
  await setTokens(tokens('a', 900_000));
  const app = renderRouter({
    _layout: AppLayout,
    index: () => <NotificationsScreen />,
    'market/[id]': () => null,
  });
  await settle();

  fireEvent.press(screen.getByLabelText('Expand Rain in Pune? — 2 notifications'));
  expect(screen.getByText('Order placed')).toBeOnTheScreen();
  // Two rows of the opened market and "Hello".
  expect(screen.getAllByText('5 min')).toHaveLength(3);

  answer = { status: 409, body: { message: 'No.' } };
  fireEvent.press(screen.getByLabelText(/^Hello. Unread/));
  // No `settle` yet: the entry already shows as read while the refusal is still to come.
  expect(screen.getByLabelText(/^Hello. Read/)).toBeTruthy();
  await settle();
  expect(screen.getByLabelText(/^Hello. Unread/)).toBeTruthy();
  expect(screen.getByText('No.')).toBeTruthy();

  const allRead = screen.getByRole('button', { name: 'Mark all read' });
  fireEvent.press(allRead);
  await settle();
  expect(screen.queryByLabelText(/Unread/)).toBeNull();
  expect(allRead).toBeDisabled();
  // The re-read page has `unreadCount` 0, which clears the bell.
  expect(liveStore.getState().realtime.userHasUnread).toBe(false);

  // There is no `orderId`, so the matched order falls back to its market, 7.
  fireEvent.press(screen.getByText('Order placed'));
  expect(app.getPathname()).toBe('/market/7');
  await settle();
  // One read at the start and one for each of the three marks: the refused one, "all" and this
  // last.
  expect(requests.filter(({ route }) => route === 'GET /v1/me/notifications')).toHaveLength(4);
});

test('a prize leads to the contests and says nothing to the markets', async () => {
  serve({
    'GET /v1/users/me': { body: { id: '7' } },
    'GET /v1/me/notifications': { body: { data: [entry('1', 'You won')], unreadCount: 1 } },
    'PATCH /v1/me/notifications/1/read': {},
  });
  await setTokens(tokens('a', 900_000));
  const app = renderRouter({
    _layout: AppLayout,
    index: () => <NotificationsScreen scope="fantasy" />,
    'fantasy/contests': () => null,
  });
  await settle();
  expect(liveStore.getState().realtime.userHasUnread).toBe(false); // that is the markets' bell
  // No event type and no market: the words "you won" point to the portfolio, which the fantasy
  // scope swaps for the contests.
  fireEvent.press(screen.getByText('You won'));
  expect(app.getPathname()).toBe('/fantasy/contests');
  await settle();
});
