/** A username is a user's public handle. The server takes it once and never changes it. */
import { ApiError } from '@/core/errors';

export const USERNAME_MIN_LENGTH = 4;
export const USERNAME_MAX_LENGTH = 9;

export const hasUsername = (profile: { username: string | null } | null): boolean =>
  Boolean(profile?.username?.trim());

/** What of a typed or pasted text may stand in the field. */
export const sanitizeUsernameInput = (text: string) =>
  text.replace(/[^a-zA-Z0-9_]/g, '').slice(0, USERNAME_MAX_LENGTH);

/** The text to show for what is wrong with a username; "usernameTooLong" takes `USERNAME_MAX_LENGTH` as `max`. */
export function usernameIssueKey(text: string) {
  const username = text.trim();
  if (!username) return null;
  if (!/^[a-zA-Z0-9]*_?[a-zA-Z0-9]*$/.test(username)) return 'profile.usernameInvalid';
  if (username.length < USERNAME_MIN_LENGTH) return 'profile.usernameTooShort';
  return username.length > USERNAME_MAX_LENGTH ? 'profile.usernameTooLong' : null;
}

/**
 * The same for a text as it was typed: whoever has just begun isn't told that it is too short, but whose letters stay out
 * of the field is told why.
 */
export function typedUsernameIssueKey(text: string) {
  const issue = usernameIssueKey(text);
  const hasJustBegun = text.trim().length < USERNAME_MIN_LENGTH - 1;
  return issue === 'profile.usernameTooShort' && hasJustBegun ? null : issue;
}

export const isUsernameComplete = (text: string) =>
  text.trim().length >= USERNAME_MIN_LENGTH && usernameIssueKey(text) === null;

/** Why the server refused a username, when that was the reason. */
export function usernameApiErrorKey(failure: unknown) {
  if (!(failure instanceof ApiError)) return null;
  if (failure.status === 409) return 'profile.usernameTaken';
  return failure.status === 403 ? 'profile.usernameLocked' : null;
}
