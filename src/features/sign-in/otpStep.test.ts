/*
 * Checks which words a user gets to see when a code is refused, and how the wait is written.
 */
import { ApiError } from '@/core/errors';

import { formatResendWait, otpVerifyFailureMessage } from './otpStep';

const UNKNOWN = 'Something went wrong. Please try again.';

// Null stands for a wrong code, which takes the status 401 and these words together; with 400 the
// same words are shown.
test.each([
  ['a wrong code', 401, '{"message":"Invalid code"}', null],
  ['the same words for another reason', 400, '{"message":"Invalid code"}', 'Invalid code'],
  ['a reason inside', 403, '{"error":{"message":"This account is closed."}}', 'This account is closed.'],
  ['plain words', 409, 'Ask for a new code.', 'Ask for a new code.'],
  ['no reason', 401, '', UNKNOWN],
  ["a gateway's page", 502, '<html><body>Bad gateway</body></html>', UNKNOWN],
])('%s', (_case, status, body, message) => {
  expect(otpVerifyFailureMessage(new ApiError(`Verify OTP failed (${status})`, status, body))).toBe(message);
});

// 61 seconds are one whole minute and a rest of 1.
test.each([
  [9, '00:09'],
  [61, '01:01'],
  [600, '10:00'],
])('%s seconds are %s', (seconds, shown) => {
  expect(formatResendWait(seconds)).toBe(shown);
});
