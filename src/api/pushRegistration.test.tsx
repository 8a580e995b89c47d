/*
 * Runs registration and sign-out of push messages against a fake server, with the notification
 * kit's functions used as mocks. The code of `pushKit` itself does run, so what a test checks has
 * passed through it: the requests sent and their order, the token left in storage, and the calls
 * that reach the kit. The last two tests catch the listener that `pushKit` hands to the kit and
 * call it with made-up events.
 */
import * as Notifications from 'expo-notifications';

import { OFFLINE, serve, tokens, type FakeAnswer } from '@/auth/fakeServer.fixture';
import { setTokens } from '@/auth/tokenStore';

import { displayForegroundNotification, onForegroundMessage, onTokenRefresh } from './pushKit';
import {
  getStoredFcmToken,
  registerPushForSessionSafe,
  unregisterPushForSessionSafe,
} from './pushRegistration';

const REGISTER = 'POST /v1/me/push-tokens';
/**
 * The colon of the token `t:1` must arrive encoded as `%3A`, so this route also checks that the
 * token is escaped in the path.
 */
const UNREGISTER = 'DELETE /v1/me/push-tokens/t%3A1';

/**
 * Jest lifts `jest.mock` above the other statements and lets its factory use outer variables only
 * if their names begin with `mock`. This one is read when the token module is asked for, by which
 * time it has its value.
 */
const mockAskPhone = jest.fn(async () => 't:1');
jest.mock('expo', () => {
  const expo = jest.requireActual<typeof import('expo')>('expo');
  // Only the token module is replaced; every other name still goes to the real function.
  const requireNativeModule = (name: string) =>
    name === 'ExpoPushTokenManager'
      ? { getDevicePushTokenAsync: mockAskPhone }
      : expo.requireNativeModule(name);
  return { ...expo, requireNativeModule };
});

/**
 * `requestPushPermission` reads nothing but `status`, hence the cast of an otherwise empty answer.
 */
const allow = (status: string) =>
  jest
    .mocked(Notifications.requestPermissionsAsync)
    .mockResolvedValue({ status } as Notifications.NotificationPermissionsStatus);

beforeEach(async () => {
  await setTokens(tokens('a', 900_000));
  allow('granted');
});

test('the token is stored once the server has it, and freed at the sign-out', async () => {
  // Without permission the registration returns before it asks for a token, so the phone is never
  // questioned.
  allow('denied');
  await registerPushForSessionSafe('a');
  expect(mockAskPhone).not.toHaveBeenCalled();

  allow('granted');
  jest.spyOn(console, 'warn').mockImplementation(() => {});
  // The failure is swallowed by the safe variant, so it shows only in the storage: the token is
  // written after the server's answer, and a 500 leaves it null.
  serve({ [REGISTER]: { status: 500 } });
  await registerPushForSessionSafe('a');
  expect(await getStoredFcmToken()).toBeNull();

  const requests = serve({ [REGISTER]: {}, [UNREGISTER]: {} });
  await registerPushForSessionSafe('a');
  // `toMatchObject` compares the length of a list, so this also proves that exactly one request
  // went out. Below, `{}` stands for that same registration.
  expect(requests).toMatchObject([{ route: REGISTER, body: { token: 't:1', platform: 'android' } }]);
  expect(await getStoredFcmToken()).toBe('t:1');

  await unregisterPushForSessionSafe('a');
  expect(requests).toMatchObject([{}, { route: UNREGISTER }]);
  expect(await getStoredFcmToken()).toBeNull();
});

test('a sign-out without the server still ends the messages', async () => {
  serve({ [REGISTER]: {} });
  await registerPushForSessionSafe('a');
  // Earlier calls must not count: the one expected below has to come from this sign-out, after its
  // request has failed.
  jest.mocked(Notifications.unregisterForNotificationsAsync).mockClear();
  serve({ [UNREGISTER]: OFFLINE });
  await unregisterPushForSessionSafe('a');
  expect(Notifications.unregisterForNotificationsAsync).toHaveBeenCalledTimes(1);
  expect(await getStoredFcmToken()).toBeNull();
});

test('what a sign-out without a line could not end, the next start does', async () => {
  const forget = jest.mocked(Notifications.unregisterForNotificationsAsync);
  serve({ [REGISTER]: {} });
  await registerPushForSessionSafe('a');
  serve({ [UNREGISTER]: OFFLINE });
  // Rejects every time, not once: after the first failure `freePhone` calls `forgetToken` again,
  // and a second attempt that worked would clear the stored token this test needs.
  forget.mockRejectedValue(new Error('SERVICE_NOT_AVAILABLE'));
  await unregisterPushForSessionSafe('a');
  forget.mockReset().mockResolvedValue();

  // The first start without a user finds the stored token, deletes it and clears the storage; the
  // second finds none and leaves the kit alone. Hence one call, counted since the `mockReset`.
  await unregisterPushForSessionSafe(null);
  await unregisterPushForSessionSafe(null);
  expect(forget).toHaveBeenCalledTimes(1);
});

test('a slow sign-out does not take the next user’s messages', async () => {
  serve({ [REGISTER]: {} });
  await registerPushForSessionSafe('a');
  // Holds the server's answer to the sign-out back until the test gives it.
  let answer: (answer: FakeAnswer) => void = () => {};
  const requests = serve({ [REGISTER]: {}, [UNREGISTER]: new Promise((resolve) => (answer = resolve)) });
  const left = unregisterPushForSessionSafe('a');
  const registered = registerPushForSessionSafe('b');
  // Time enough for the registration of `b` to go out, if it did not wait for `leaving`. Without
  // that wait the sign-out would clear the token after `b` had stored it.
  await jest.advanceTimersByTimeAsync(100);
  answer(OFFLINE);
  await Promise.all([left, registered]);
  expect(requests.map(({ route }) => route)).toEqual([UNREGISTER, REGISTER]);
  expect(await getStoredFcmToken()).toBe('t:1');
});

test('only a token that is really new counts as one', async () => {
  const heard = jest.fn();
  onTokenRefresh(heard);
  // The kit was given a wrapper around `heard`; the test calls that wrapper as the kit would.
  // `registerPushForSessionSafe` then makes `t:1` the known token, so only `t:2` gets through.
  const [tell] = jest.mocked(Notifications.addPushTokenListener).mock.lastCall!;
  serve({ [REGISTER]: {} });
  await registerPushForSessionSafe('a');
  tell({ type: 'android', data: 't:1' }); // the kit's echo of our own question
  expect(heard).not.toHaveBeenCalled();
  tell({ type: 'android', data: 't:2' });
  expect(heard).toHaveBeenCalledTimes(1);
});

test('what the app shows itself does not come back as news', async () => {
  const heard = jest.fn();
  onForegroundMessage(heard);
  const [tell] = jest.mocked(Notifications.addNotificationReceivedListener).mock.lastCall!;
  // The content is titled `Data` throughout, so a message titled `Filled` can only have taken its
  // texts from `remoteMessage`.
  const notification = (trigger: object | null) =>
    ({
      date: 1,
      request: { identifier: 'm', trigger, content: { title: 'Data', data: { screen: 'home' } } },
    }) as unknown as Notifications.Notification;

  tell(notification({ type: 'channel', channelId: 'default' }));
  expect(heard).not.toHaveBeenCalled();
  tell(notification({ type: 'push', remoteMessage: { notification: { title: 'Filled', body: null } } }));
  expect(heard).toHaveBeenLastCalledWith(expect.objectContaining({ title: 'Filled', body: null }));

  // Data alone: the kit names its fields as title and body, but there is nothing to show.
  tell(notification({ type: 'push', remoteMessage: { notification: null } }));
  // The message has neither title nor body here, so `displayForegroundNotification` returns before
  // it schedules anything.
  await displayForegroundNotification(heard.mock.lastCall![0]);
  expect(Notifications.scheduleNotificationAsync).not.toHaveBeenCalled();
});
