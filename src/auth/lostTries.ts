import { isOutcomeUnknown } from '@/core/outcome';
import { onSignOut } from '@/core/session';

import { AuthRefreshError, AuthRefreshUnavailableError } from './tokenStore';

/**
 * What was sent without an answer: for what, and the mark of its digits. It may have worked, and what works once is
 * refused when it is sent again.
 */
const unanswered = new Set<string>();
/** For when it has turned out that none of it worked, too. */
export const forgetTries = () => unanswered.clear();
onSignOut(forgetTries);

/** Tells the same digits from a slip of the finger, and gives no PIN away: some 900 have the same mark. */
const markOf = (digits: string) =>
  Array.from(digits).reduce((sum, digit) => (sum * 7 + Number(digit)) % 11, 0);

const doubtful = new WeakSet<object>();

/** Without a token nothing was sent. */
const isUnsent = (error: unknown) =>
  error instanceof AuthRefreshError || error instanceof AuthRefreshUnavailableError;

/** Sends a code, or a PIN that is to be replaced; `purpose` tells for what. */
export async function sendDigits<Answer>(
  purpose: string,
  digits: string,
  send: () => Promise<Answer>,
): Promise<Answer> {
  const sent = `${purpose} ${markOf(digits)}`;
  try {
    const answer = await send();
    forgetTries();
    return answer;
  } catch (error) {
    if (unanswered.has(sent)) doubtful.add(error as object);
    else if (isOutcomeUnknown(error) && !isUnsent(error)) unanswered.add(sent);
    throw error;
  }
}

/** Whether this is a no to digits that were sent before, when nobody heard the answer. */
export const mayHaveWorked = (refusal: unknown): boolean => doubtful.has(refusal as object);
