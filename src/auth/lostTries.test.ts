/*
 * Each case sends 1111 with a first failure, then has a plain 401 refuse the second digits, and
 * checks whether that refusal counts as doubtful.
 */
import { ApiError } from '@/core/errors';

import { OFFLINE } from './fakeServer.fixture';
import { mayHaveWorked, sendDigits } from './lostTries';
import { AuthRefreshUnavailableError } from './tokenStore';

const REFUSED = new ApiError('x', 401, JSON.stringify({ code: 'pin_incorrect', attemptsLeft: 4 }));

// By `markOf`, 1111 comes to 4 and 1121 to 0, so one changed digit is told apart here.
test.each<[string, unknown, string, boolean]>([
  ['the same after a lost answer', OFFLINE, '1111', true],
  ['the same after a server that was unwell', new ApiError('x', 502), '1111', true],
  ['others after a lost answer, one digit off', OFFLINE, '1121', false],
  ['the same after a first no', new ApiError('x', 401), '1111', false],
  ['the same that never left the phone', new AuthRefreshUnavailableError(), '1111', false],
])('a no to digits, %s', async (_case, first, digits, isDoubtful) => {
  const send = (typed: string, error: unknown) =>
    sendDigits('PIN change', typed, () => Promise.reject(error as Error)).catch((thrown: unknown) => thrown);
  // Doubt hangs on the error object itself; a shared one would stay doubtful in later cases.
  const refusal = new ApiError(REFUSED.message, REFUSED.status, REFUSED.body);
  await send('1111', first);
  expect(mayHaveWorked(await send(digits, refusal))).toBe(isDoubtful);
  // A success empties the module's set, or 1111 would still be unanswered in the next case.
  await sendDigits('PIN change', '3333', async () => 'done');
});
