/*
 * Checks the username rules at three points: what the field keeps of a typed text, which message a
 * finished or half-typed name gets, and how a server's refusal is turned into a message.
 */
import { ApiError } from '@/core/errors';

import {
  sanitizeUsernameInput,
  typedUsernameIssueKey,
  usernameApiErrorKey,
  usernameIssueKey,
} from './username';

test.each([
  ['Ab_c d!', 'Ab_cd'],
  ['abcdefghijkl', 'abcdefghi'],
  ['रवि ravi', 'ravi'],
])('of %s stays %s in the field', (text, left) => expect(sanitizeUsernameInput(text)).toBe(left));

// "ab" is too short, but below three characters the typing user isn't told yet; "abc" is told. The
// characters are checked before the length, so "__" is invalid and not too short.
test.each([
  ['', null, null],
  ['ab', 'profile.usernameTooShort', null],
  ['abc', 'profile.usernameTooShort', 'profile.usernameTooShort'],
  [' ravi ', null, null],
  ['_ravi1', null, null],
  ['a_b_c', 'profile.usernameInvalid', 'profile.usernameInvalid'],
  ['__', 'profile.usernameInvalid', 'profile.usernameInvalid'],
  ['ravi kumar', 'profile.usernameInvalid', 'profile.usernameInvalid'],
  ['रवि', 'profile.usernameInvalid', 'profile.usernameInvalid'],
  ['tenletters', 'profile.usernameTooLong', 'profile.usernameTooLong'],
])('"%s" as a username: %s, while it is typed: %s', (text, issue, shown) => {
  expect(usernameIssueKey(text)).toBe(issue);
  expect(typedUsernameIssueKey(text)).toBe(shown);
});

test('only a server that refuses the username itself is quoted so', () => {
  expect(usernameApiErrorKey(new ApiError('taken', 409))).toBe('profile.usernameTaken');
  expect(usernameApiErrorKey(new ApiError('set', 403))).toBe('profile.usernameLocked');
  expect(usernameApiErrorKey(new ApiError('down', 500))).toBeNull();
  // A matching status is not enough: a plain object is no `ApiError`, so it gets no message.
  expect(usernameApiErrorKey({ status: 409 })).toBeNull();
});
