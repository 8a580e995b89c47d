/*
 * Drives the PIN dialogue one entry at a time, against actions that refuse or lose their answers
 * in a set order. The first test covers plain refusals, the others a change or reset that may have
 * worked although no answer came. Those send their digits through sendDigits, which lets a later
 * refusal be told from an ordinary one.
 */
import { act, renderHook } from '@testing-library/react-native';

import { sendDigits } from '@/auth/lostTries';
import { ApiError } from '@/core/errors';

import { usePinFlow } from './usePinFlow';

const refusal = (code: string, attemptsLeft?: number) =>
  new ApiError('Refused', 401, JSON.stringify({ code, attemptsLeft }));

test('a PIN change survives a slip of the finger, and asks for the current PIN again when that was wrong', async () => {
  const change = jest.fn().mockRejectedValueOnce(refusal('pin_incorrect', 2)).mockResolvedValue(undefined);
  const onDone = jest.fn();
  const { result } = renderHook(() => usePinFlow({ start: 'current', actions: { change }, onDone }));
  const type = async (...entries: string[]) => {
    // One act per entry: submit closes over the step of its render, so the next entry has to go
    // through the result.current that the last one brought about.
    for (const digits of entries) await act(() => result.current.submit(digits));
  };

  // The slip is 2223 after 2222. It leads back to 'new' with 1111 still held, so the next two
  // entries are enough to send the change.
  await type('1111', '2222', '2223');
  expect(result.current).toMatchObject({ step: 'new', value: '', error: { kind: 'mismatch' } });
  expect(change).not.toHaveBeenCalled();

  await type('2222', '2222');
  expect(result.current).toMatchObject({ step: 'current', error: { kind: 'incorrect', attemptsLeft: 2 } });

  await type('1112', '2222', '2222');
  expect(change.mock.calls).toEqual([
    ['1111', '2222'],
    ['1112', '2222'],
  ]);
  expect(onDone).toHaveBeenCalledTimes(1);
});

test('a PIN whose change got no answer is tried as the current one, and costs no further attempt', async () => {
  const answers = [new TypeError('Network request failed'), refusal('pin_incorrect', 4)];
  const change = (current: string) =>
    sendDigits('PIN change', current, () => Promise.reject(answers.shift()!));
  const check = jest.fn().mockResolvedValue(undefined);
  const onDone = jest.fn();
  const { result } = renderHook(() => usePinFlow({ start: 'current', actions: { change, check }, onDone }));
  const type = async (...entries: string[]) => {
    for (const digits of entries) await act(() => result.current.submit(digits));
  };

  await type('1111', '2222', '2222');
  expect(result.current).toMatchObject({ step: 'new', error: { kind: 'offline' } });
  await type('2222', '2222');
  expect(result.current).toMatchObject({
    step: 'current',
    error: { kind: 'maybeChanged', attemptsLeft: 4 },
  });
  // 2222 went out earlier as a new PIN without an answer, so at the 'current' step it goes
  // straight to check instead of leading on to 'new'.
  await type('2222');
  expect(check).toHaveBeenCalledWith('2222');
  expect(onDone).toHaveBeenCalledTimes(1);
});

test('once the new PIN is refused too, nothing more sends the user after it', async () => {
  const answers = [
    new TypeError('Network request failed'),
    ...[4, 2].map((left) => refusal('pin_incorrect', left)),
  ];
  const actions = {
    change: (current: string) => sendDigits('PIN change', current, () => Promise.reject(answers.shift()!)),
    check: () => Promise.reject(refusal('pin_incorrect', 3)),
  };
  const { result } = renderHook(() => usePinFlow({ start: 'current', actions, onDone: jest.fn() }));
  const told: unknown[] = [];
  // Entries 1 to 3 lose the change, 4 and 5 get it refused, 6 tries 2222 as the current PIN and
  // fails, 7 to 9 change from 1111 again. That last refusal reads as plain 'incorrect', because
  // the failed check made the flow forget its lost tries.
  for (const digits of ['1111', '2222', '2222', '2222', '2222', '2222', '1111', '2222', '2222']) {
    await act(() => result.current.submit(digits));
    if (result.current.error) told.push(result.current.error);
  }
  expect(told).toMatchObject([
    { kind: 'offline' },
    { kind: 'maybeChanged', attemptsLeft: 4 },
    { kind: 'incorrect', attemptsLeft: 3 },
    { kind: 'incorrect', attemptsLeft: 2 },
  ]);
});

test('after a reset without an answer the new PIN can be tried, or another code asked for', async () => {
  const answers = [new TypeError('Network request failed'), new ApiError('x', 401, '{}')];
  const reset = (code: string) => sendDigits('PIN reset', code, () => Promise.reject(answers.shift()!));
  const actions = { reset, sendReset: async () => ({ destination: 'r•••@mail.in' }) };
  const { result } = renderHook(() => usePinFlow({ start: 'enter', actions, onDone: jest.fn() }));
  await act(() => result.current.startReset());
  // The code is typed once: after the lost answer the flow goes back to 'new' and sends 123456
  // again with the repeated PIN.
  for (const digits of ['123456', '2222', '2222', '2222', '2222']) {
    await act(() => result.current.submit(digits));
  }
  expect(result.current).toMatchObject({ step: 'enter', canForget: true, error: { kind: 'maybeReset' } });
});
