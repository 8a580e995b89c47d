/** How the hand-written clients ask a server: with which token, through which fetch, and what they say of a refusal. */
import { ensureFreshAccessToken } from '@/auth/tokenStore';
import { ApiError, coerceErrorMessageText, NotSentError } from '@/core/errors';
import { fetchInTime } from '@/core/fetchInTime';
import { gatedFetch } from '@/core/gatedFetch';
import { payloadEncFetch } from '@/core/payloadEnc';
import { readRecord, readTextAsSent } from '@/core/read';
import { getSessionNo } from '@/core/session';
import { getPayApiBaseUrl, getUserApiBaseUrl } from '@/core/settings';
import { userApiFetch } from '@/core/userApiClient';

interface Sendable extends RequestInit {
  headers: Record<string, string>;
}

async function withToken(init: Sendable, options?: { force: boolean }): Promise<Sendable> {
  const { accessToken } = await ensureFreshAccessToken(options).catch((error: unknown) => {
    throw new NotSentError(error);
  });
  return { ...init, headers: { ...init.headers, Authorization: `Bearer ${accessToken}` } };
}

const withTokenIfAny = (init: Sendable) => withToken(init).catch(() => init);

/** Whether a new token may help. After a sign-out it would be the next user's, and a payment would be theirs. */
const mayRepeat = ({ status }: Response, mine: number) => status === 401 && mine === getSessionNo();

type ReadFailure = (response: Response) => Promise<Error>;

/** The server's `message` where `read` finds a text in it, else the bare status. */
const failure =
  (read: (message: unknown) => string | null): ReadFailure =>
  async (response) => {
    const body: unknown = await response.json().catch(() => null);
    const message = read(readRecord(body).message) ?? `HTTP ${response.status}`;
    return new ApiError(message, response.status, body);
  };

const textOrNull = (message: unknown) => (typeof message === 'string' && message !== '' ? message : null);

/** What becomes of the `message` in a refusal. */
export const FAILURE = {
  text: failure(textOrNull),
  /** Also the first text of a list of them. */
  firstText: failure((message) => textOrNull(Array.isArray(message) ? message[0] : message)),
  /** Whatever text there is in it, at any depth. */
  anyText: failure((message) => coerceErrorMessageText(message) || null),
  /** As it stands, even when empty. */
  exactText: failure(readTextAsSent),
  status: failure(() => null),
  /** Whatever text there is in the body, which comes along whole. */
  wholeBody: async (response: Response) => {
    const text = await response.text();
    const body = text === '' ? null : (parseJson(text) ?? text);
    return new ApiError(coerceErrorMessageText(body) || `HTTP ${response.status}`, response.status, body);
  },
  /** The status without the body: the payment API says nothing in it that is meant for users. */
  statusOnly: async ({ status }: Response) => new ApiError(`HTTP ${status}`, status, null),
} satisfies Record<string, ReadFailure>;

interface Access {
  baseUrl: () => string;
  send: (url: string, init: Sendable) => Promise<Response>;
  failure: ReadFailure;
}

/**
 * Sends a request, and once more with a new token when the servers have dropped the one that it carried. Where no other
 * is to be had the refusal stands; a repeat that gets no answer may have been carried out, and fails as such.
 */
async function sendSigned(url: string, init: Sendable, signing: Promise<Sendable>): Promise<Response> {
  const mine = getSessionNo();
  const signed = await signing;
  const first = await payloadEncFetch(url, signed);
  if (signed === init || !mayRepeat(first, mine)) return first;
  const renewed = await withToken(init, { force: true }).catch(() => null);
  return renewed ? payloadEncFetch(url, renewed) : first;
}

const payAccess = (send: (url: string, init: RequestInit) => Promise<Response>): Access => ({
  baseUrl: getPayApiBaseUrl,
  send: async (url, init) => {
    const attempt = async (options?: { force: boolean }) =>
      send(url, { ...(await withToken(init, options)), credentials: 'omit' });
    const mine = getSessionNo();
    const first = await attempt();
    return mayRepeat(first, mine) ? attempt({ force: true }) : first;
  },
  failure: FAILURE.statusOnly,
});

const ACCESS = {
  /** For the signed-in user; without a token nothing is sent. */
  signedIn: {
    baseUrl: getUserApiBaseUrl,
    send: (url, init) => sendSigned(url, init, withToken(init)),
    failure: FAILURE.text,
  },
  /** With a token when there is one. */
  anyone: {
    baseUrl: getUserApiBaseUrl,
    send: (url, init) => sendSigned(url, init, withTokenIfAny(init)),
    failure: FAILURE.text,
  },
  /** As the typed client does: with a token when there is one, repeated after a 401, refused during maintenance. */
  gated: { baseUrl: getUserApiBaseUrl, send: userApiFetch, failure: FAILURE.anyText },
  public: { baseUrl: getUserApiBaseUrl, send: payloadEncFetch, failure: FAILURE.status },
  /** The payment API, for the signed-in user: refused during maintenance, repeated after a 401, never with cookies. */
  pay: payAccess(gatedFetch),
  /** The same, whatever the app knows of a maintenance. */
  payUngated: payAccess((url, init) => fetchInTime(fetch, url, init)),
} satisfies Record<string, Access>;

export interface RequestOptions {
  method?: 'GET' | 'POST' | 'PUT' | 'PATCH' | 'DELETE';
  /** Sent in this order; a field without a value is left out. */
  query?: Record<string, string | number | undefined>;
  /** Sent as JSON. */
  body?: object;
  signal?: AbortSignal;
  failure?: ReadFailure;
}

/** A successful answer, still to be read; any other becomes an `ApiError`. */
export async function request(
  access: keyof typeof ACCESS,
  path: string,
  { method = 'GET', query = {}, body, signal, failure: ownFailure }: RequestOptions = {},
): Promise<Response> {
  const { baseUrl, send, failure: usualFailure }: Access = ACCESS[access];
  const pairs = Object.entries(query)
    .filter(([, value]) => value !== undefined)
    .map(([name, value]) => `${name}=${encodeURIComponent(String(value))}`);
  const url = baseUrl() + path + (pairs.length > 0 ? `?${pairs.join('&')}` : '');

  const headers: Record<string, string> = { Accept: 'application/json' };
  if (body) headers['Content-Type'] = 'application/json';
  const response = await send(url, {
    method,
    headers,
    ...(body && { body: JSON.stringify(body) }),
    ...(signal && { signal }),
  });
  if (response.ok) return response;
  throw await (ownFailure ?? usualFailure)(response);
}

function parseJson(text: string): unknown {
  try {
    return JSON.parse(text);
  } catch {
    return undefined;
  }
}

function parseAnswer(text: string): unknown {
  const answer = parseJson(text);
  // A public network's sign-in page answers 200 to everything.
  if (answer === undefined) throw new ApiError('The answer is not from the server', 0, text);
  return answer;
}

/** For what is merely done. The server may say nothing about it, but nobody else may answer in its place. */
export async function requestDone(...call: Parameters<typeof request>): Promise<unknown> {
  const text = await (await request(...call)).text();
  return text === '' ? undefined : parseAnswer(text);
}

/** The JSON of a successful answer, for a reader to make sense of. */
export async function requestJson(...call: Parameters<typeof request>): Promise<unknown> {
  // A write without an answer is done. Taken for a failure, the user would do it again.
  if ((call[2]?.method ?? 'GET') !== 'GET') return requestDone(...call);
  return parseAnswer(await (await request(...call)).text());
}

/** A path whose values become one segment each: ids come from links, and must not lead to another address. */
export function path(texts: TemplateStringsArray, ...values: (string | number)[]): string {
  return texts.reduce((start, text, index) => {
    const value = String(values[index - 1]);
    // Encoding leaves dots alone, and the URL would climb.
    if (['', '.', '..'].includes(value)) throw new ApiError('Not found', 404, null);
    return start + encodeURIComponent(value) + text;
  });
}
