/*
 * Checks how answers about alert channels are read, and what becomes of an e-mail start whose
 * answer is lost. The table tests hand differently wrapped or named answers to the readers and
 * expect one shape. The last test goes through the real store: the fake server changes its row and
 * then drops the reply, so only the list read afterwards can tell whether the mail went out.
 */
import { OFFLINE, serve } from '@/auth/fakeServer.fixture';
import { store } from '@/core/store';

import {
  channelsApi,
  coerceTelegramStart,
  DEFAULT_TELEGRAM_BOT,
  listNotificationChannels,
  parseEmailChannelLink,
} from './channels';

jest.mock('@/auth/tokenStore', () => ({ ensureFreshAccessToken: async () => ({ accessToken: 't' }) }));

/**
 * Each field tests a rule: 'LINKED' in capitals matches no known status and falls to 'unlinked',
 * the empty name becomes null, 1 becomes true, and the unknown 'sms' is dropped.
 */
const channels = [{ channel: 'email', status: 'LINKED', displayName: '', enabled: 1 }, { channel: 'sms' }];

test.each([channels, { channels }, { data: channels }, { data: { channels } }])(
  'the channels are found in answer %#',
  async (answer) => {
    globalThis.fetch = async () => Response.json(answer);
    expect(await listNotificationChannels()).toEqual([
      { channel: 'email', status: 'unlinked', displayName: null, enabled: true },
    ]);
  },
);

test.each([
  [
    'a numeric code under its other name',
    { data: { otp: 4711 } },
    {
      code: '4711',
      botUsername: DEFAULT_TELEGRAM_BOT,
      url: `https://t.me/${DEFAULT_TELEGRAM_BOT}?start=4711`,
    },
  ],
  [
    'a bot with its sign',
    { code: 'a b', data: { bot_username: '@bot' } },
    { botUsername: 'bot', url: 'https://t.me/bot?start=a%20b' },
  ],
  ['an address of its own', { code: '1', deepLink: 'https://t.me/x' }, { url: 'https://t.me/x' }],
  ['nothing', {}, { code: '', url: '', sentTo: null }],
])('a Telegram start with %s', (_case, answer, expected) => {
  // Compares only the fields that a case names, so the rows may leave out the rest.
  expect(coerceTelegramStart(answer)).toMatchObject(expected);
});

test.each([
  ['email-confirm', ' t ', { kind: 'confirm', token: 't' }],
  [['email-unsubscribe', 'x'], ['t', 'u'], { kind: 'unsubscribe', token: 't' }],
  ['email-confirm', ' ', null],
  ['other', 't', null],
])('the mail link with %j and %j', (screen, token, link) => {
  expect(parseEmailChannelLink(screen, token)).toEqual(link);
});

// Only the address waiting beforehand differs. From ravi's to asha's the list shows news; from
// asha's to asha's it looks the same as before and proves nothing.
test.each([
  ['a mail that went out is told as sent', 'ravi@example.com', { data: { sentTo: 'asha@example.com' } }],
  ['one that was to go where an earlier one waits is not', 'asha@example.com', { error: { status: 0 } }],
])('the answer is lost: %s', async (_case, waitingAt, result) => {
  jest.useFakeTimers();
  let row = { channel: 'email', status: 'pending', displayName: waitingAt };
  const requests = serve({
    'GET /v1/me/notification-channels': () => ({ body: { channels: [row] } }),
    'POST /v1/me/notification-channels/email/start': ({ body }) => {
      // The row changes before the reply is lost, as on a server that did the work.
      row = { ...row, displayName: String(body.email) };
      return OFFLINE;
    },
  });
  const { getNotificationChannels, startEmailChannel } = channelsApi.endpoints;
  // The list must be in the cache before the start, which compares the row found later with the
  // cached one.
  const shown = store.dispatch(getNotificationChannels.initiate(undefined, { forceRefetch: true }));
  await jest.advanceTimersByTimeAsync(100);
  requests.length = 0;
  const sent = store.dispatch(startEmailChannel.initiate('asha@example.com'));
  await jest.advanceTimersByTimeAsync(10_000);
  expect(await sent).toMatchObject(result);
  // Exactly one, since a repeated request would send another mail.
  expect(requests.filter(({ route }) => route.startsWith('POST'))).toHaveLength(1);
  shown.unsubscribe();
  jest.useRealTimers();
});
