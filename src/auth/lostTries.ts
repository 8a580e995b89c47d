import { isOutcomeUnknown } from '@/core/outcome';
import { onSignOut } from '@/core/session';

import { AuthRefreshError, AuthRefreshUnavailableError } from './tokenStore';

/**
 * Digits that were sent without an answer, each with what they were for. They may have worked, and what works once is
 * refused when it is sent again.
 */
const unanswered = new Set<string>();
onSignOut(() => unanswered.clear());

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
  const sent = `${purpose} ${digits}`;
  try {
    const answer = await send();
    unanswered.clear();
    return answer;
  } catch (error) {
    if (unanswered.has(sent)) doubtful.add(error as object);
    else if (isOutcomeUnknown(error) && !isUnsent(error)) unanswered.add(sent);
    throw error;
  }
}

/** Whether this is a no to digits that were sent before, when nobody heard the answer. */
export const mayHaveWorked = (refusal: unknown): boolean => doubtful.has(refusal as object);

export const hasUnanswered = (purpose: string): boolean =>
  [...unanswered].some((sent) => sent.startsWith(`${purpose} `));
