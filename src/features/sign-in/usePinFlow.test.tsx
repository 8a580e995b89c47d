import { act, renderHook } from '@testing-library/react-native';

import { ApiError } from '@/core/errors';

import { usePinFlow } from './usePinFlow';

const refusal = (code: string, attemptsLeft?: number) =>
  new ApiError('Refused', 401, JSON.stringify({ code, attemptsLeft }));

test('a PIN change survives a slip of the finger, and asks for the current PIN again when that was wrong', async () => {
  const change = jest.fn().mockRejectedValueOnce(refusal('pin_incorrect', 2)).mockResolvedValue(undefined);
  const onDone = jest.fn();
  const { result } = renderHook(() => usePinFlow({ start: 'current', actions: { change }, onDone }));
  const type = async (...entries: string[]) => {
    for (const digits of entries) await act(() => result.current.submit(digits));
  };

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
