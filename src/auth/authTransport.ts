import { ApiError, coerceErrorMessageText } from '@/core/errors';
import { payloadEncFetch } from '@/core/payloadEnc';
import { isRecord, readRecord, type UnknownRecord } from '@/core/read';
import { getUserApiBaseUrl } from '@/core/settings';

import { parseOrKeep } from './authService';

/** The auth server could not be reached, or something else answered in its place. */
export class AuthTransportError extends Error {
  override name = 'AuthTransportError';

  constructor() {
    super('Authentication request unavailable');
  }
}

/** What phones and browsers call a connection that failed. */
const TRANSPORT_FAILURE = new RegExp(
  [
    'fetch failed|failed to fetch|network request failed|network error|unknownhostexception',
    'unable to resolve host|enotfound|internet connection.*offline|not connected to internet',
    'network is unreachable|timed out|timeout|connection (refused|reset|closed|unavailable)',
    'econnrefused|econnreset|ehostunreach|enetunreach|eai_again|err_internet_disconnected',
  ].join('|'),
  'is',
);

function isUnreachable(failure: unknown): boolean {
  const { name, status } = readRecord(failure);
  if (name === 'AbortError' || status === 0) return true;
  if (typeof status === 'number' && status >= 100) return false;
  return TRANSPORT_FAILURE.test(failureText(failure));
}

/** The message, or that of the cause, or that of the cause's cause. */
function failureText(failure: unknown, causesLeft = 2): string {
  if (typeof failure === 'string') return failure;
  const { message, cause } = readRecord(failure);
  if (typeof message === 'string') return message;
  return causesLeft > 0 ? failureText(cause, causesLeft - 1) : '';
}

/** An `AuthTransportError` for a failure that means an unreachable server, else null. */
export function normalizeAuthTransportError(failure: unknown): AuthTransportError | null {
  if (failure instanceof AuthTransportError) return failure;
  return isUnreachable(failure) ? new AuthTransportError() : null;
}

export const isAuthTransportError = (failure: unknown): boolean =>
  normalizeAuthTransportError(failure) !== null;

/** Seconds to wait before the next code may be asked for, when the server refused one for coming too soon. */
export function otpRetryAfterSec(failure: unknown): number | null {
  if (!(failure instanceof ApiError) || failure.status !== 429) return null;
  const body = readRecord(parseBody(failure.body));
  const response = readRecord(readRecord(readRecord(body.error).details).response);
  const seconds = body.retryAfterSec ?? response.retryAfterSec;
  return Number.isInteger(seconds) && Number(seconds) > 0 ? Number(seconds) : null;
}

/** What the server said with its refusal. The error's own message may name the request, which tells the user nothing. */
export const refusalText = ({ body }: ApiError): string =>
  coerceErrorMessageText(typeof body === 'string' ? parseOrKeep(body) : body).trim();

/** Whether a one-time code was wrong; a 401 may also be about the token. */
export const isWrongCode = (failure: unknown): boolean =>
  failure instanceof ApiError && failure.status === 401 && refusalText(failure) === 'Invalid code';

/** The body of a refusal, which comes as text. */
export function parseBody(body: unknown): unknown {
  if (typeof body !== 'string') return body;
  try {
    return JSON.parse(body) as unknown;
  } catch {
    return null;
  }
}

type Headers = Record<string, string>;

/** Posts to an auth endpoint. The answer comes unread; a refusal without a text is named by `failureLabel`. */
export function postAuthJson(
  path: string,
  body: object,
  headers: Headers,
  failureLabel: string,
): Promise<Response> {
  const init = {
    method: 'POST',
    headers: { 'Content-Type': 'application/json', ...headers },
    body: JSON.stringify(body),
  };
  return requestAuth(path, init, failureLabel);
}

export async function requestAuth(path: string, init: RequestInit, failureLabel: string): Promise<Response> {
  let response: Response;
  try {
    response = await payloadEncFetch(getUserApiBaseUrl() + path, init);
  } catch (failure) {
    throw normalizeAuthTransportError(failure) ?? failure;
  }
  if (response.ok) return response;
  const text = await response.text().catch(() => '');
  throw new ApiError(text || `${failureLabel} (${response.status})`, response.status, text);
}

/** For a write that is merely done: the server may say nothing about it, but nobody else may answer in its place. */
export async function expectDone(response: Response): Promise<void> {
  const text = await response.text();
  if (text !== '' && parseBody(text) === null) throw new AuthTransportError();
}

/**
 * The record that an accepted request answers. Anything else comes from something that stands in between, such as the
 * sign-in page of a hotel's network, and must not pass for a success.
 */
export async function readAuthAnswer(response: Response): Promise<UnknownRecord> {
  const answer = parseBody(await response.text().catch(() => ''));
  if (!isRecord(answer)) throw new AuthTransportError();
  return answer;
}
