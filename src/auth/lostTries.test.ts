import { ApiError } from '@/core/errors';
import { makeStore } from '@/core/store';
import { setSession } from '@/core/store/auth';

import { OFFLINE, serve, tokens, type FakeAnswer } from './fakeServer.fixture';
import { mayHaveWorked, sendDigits } from './lostTries';
import { getRememberedPinDevice } from './pinDevice';
import { setPin } from './pinOperations';
import { AuthRefreshUnavailableError, endSession, setTokens } from './tokenStore';

const REFUSED = new ApiError('x', 401, JSON.stringify({ code: 'pin_incorrect', attemptsLeft: 4 }));

test.each<[string, unknown, string, boolean]>([
  ['the same after a lost answer', OFFLINE, '1111', true],
  ['the same after a server that was unwell', new ApiError('x', 502), '1111', true],
  ['others after a lost answer', OFFLINE, '2222', false],
  ['the same after a first no', new ApiError('x', 401), '1111', false],
  ['the same that never left the phone', new AuthRefreshUnavailableError(), '1111', false],
])('a no to digits, %s', async (_case, first, digits, isDoubtful) => {
  const send = (typed: string, error: unknown) =>
    sendDigits('PIN change', typed, () => Promise.reject(error as Error)).catch((thrown: unknown) => thrown);
  const refusal = new ApiError(REFUSED.message, REFUSED.status, REFUSED.body);
  await send('1111', first);
  expect(mayHaveWorked(await send(digits, refusal))).toBe(isDoubtful);
  await sendDigits('PIN change', '3333', async () => 'done');
});

test('a first PIN whose answer was lost makes the device remembered with the second press', async () => {
  await endSession();
  const store = makeStore();
  const held = tokens('a', 900_000);
  await setTokens(held);
  store.dispatch(setSession({ tokens: held, me: { id: '7' } as never }));
  const answers: FakeAnswer[] = [OFFLINE, { status: 409, body: { code: 'pin_already_set' } }];
  serve({
    'POST /v1/auth/pin/set': () => answers.shift()!,
    'POST /v1/auth/pin/device/remember': ({ body }) =>
      body.pin === '4711' ? { body: { deviceKey: 'key', deviceKeyExpiresInSec: 60 } } : { status: 401 },
  });
  await expect(store.dispatch(setPin('4711'))).rejects.toThrow('Authentication request unavailable');
  await store.dispatch(setPin('4711'));
  expect(await getRememberedPinDevice()).toMatchObject({ deviceKey: 'key' });
});
