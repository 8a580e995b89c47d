/*
 * Plays a first PIN setup against a fake server that stores the PIN but loses its answers. The
 * user then presses again, with the same PIN or another, until the form reports success. At the
 * end the server must hold the PIN typed last, and the phone must be remembered with its device
 * key.
 */
import { act, renderHook } from '@testing-library/react-native';

import { OFFLINE, serve, tokenAnswer, type FakeAnswer, type FakeRequest } from '@/auth/fakeServer.fixture';
import { getRememberedPinDevice } from '@/auth/pinDevice';
import { completeSignIn } from '@/auth/sessionOperations';
import { store } from '@/core/store';
import { StoreProviders } from '@/core/store/StoreProviders';

import { usePinSetupForm } from './usePinSetupForm';

const KEY = { body: { deviceKey: 'key', deviceKeyExpiresInSec: 60 } };

test.each<[string, string[], number]>([
  ['the same PIN again, and it holds', ['4711', '4711'], 1],
  ['another one, and that one holds', ['4711', '5822'], 1],
  ['another one, whose change gets no answer either', ['4711', '5822', '5822'], 2],
])('after a first PIN whose answer was lost the user presses for %s', async (_case, pins, lostAnswers) => {
  let held: string | null = null;
  let toLose = lostAnswers;
  const write = (carryOut: (request: FakeRequest) => FakeAnswer) => (request: FakeRequest) => {
    const answer = carryOut(request);
    // The request is carried out before its answer is lost, so held has already changed when the
    // form sees OFFLINE. Refusals carry a status and get through without using up a loss. With two
    // losses, both the set of 4711 and the later change to 5822 take effect unheard.
    return !('status' in answer) && toLose-- > 0 ? OFFLINE : answer;
  };
  const refusal = (status: number, code: string) => ({ status, body: { code, attemptsLeft: 4 } });
  serve({
    'GET /v1/users/me': { body: { id: '7' } },
    'POST /v1/auth/pin/set': write(({ body }) => {
      if (held !== null) return refusal(409, 'pin_already_set');
      held = String(body.pin);
      return KEY;
    }),
    'POST /v1/auth/pin/change': write(({ body }) => {
      if (held !== body.currentPin) return refusal(401, 'pin_incorrect');
      held = String(body.newPin);
      return {};
    }),
    'POST /v1/auth/pin/device/remember': write(({ body }) =>
      held === body.pin ? KEY : refusal(401, 'pin_incorrect'),
    ),
  });
  await act(async () => void (await store.dispatch(completeSignIn(tokenAnswer('a')))));
  const { result } = renderHook(() => usePinSetupForm(), { wrapper: StoreProviders });

  // Typing and submitting need separate acts, since submit reads the PIN of the last render.
  const told: boolean[] = [];
  for (const pin of pins) {
    await act(async () => {
      result.current.changePin(pin);
      result.current.changeConfirm(pin);
    });
    await act(async () => void told.push(await result.current.submit()));
  }
  // Every press but the last must report false: for 4711, 5822, 5822 that is false, false, true.
  expect(told).toEqual(pins.map((_pin, index) => index === pins.length - 1));
  expect(held).toBe(pins.at(-1));
  expect(await getRememberedPinDevice()).toMatchObject({ deviceKey: 'key' });
});
