/*
 * Builds a small client around a base address and an optional token. Each request gets its headers
 * and address, goes out under the shared time limit, is sent once more after a 304, and ends as a
 * parsed body or as an `ApiError` that carries status and body.
 */
import { fetchInTime } from './fetchInTime';
import { readRecord } from './read';

/** Not the app-wide error of the same name: this client knows nothing of maintenance, sessions or users. */
export class ApiError extends Error {
  readonly status: number;
  /**
   * Parsed JSON, plain text, or null when the body couldn't be read.
   */
  readonly body: unknown;

  constructor({ status, message, body }: { status: number; message: string; body: unknown }) {
    super(message);
    this.status = status;
    this.body = body;
  }
}

export interface JsonClientOptions {
  baseUrl: string;
  fetch?: typeof fetch;
  credentials?: RequestCredentials;
  accessToken?: string;
}

/** A plain client for a JSON server: no gate, no refresh, no encryption, and never an answer out of a cache. */
export function createJsonClient({
  baseUrl,
  accessToken,
  credentials = 'include',
  ...options
}: JsonClientOptions) {
  // Chosen once, when the client is made: replacing the global `fetch` later doesn't reach it.
  const send = options.fetch ?? fetch;
  const base = baseUrl.replace(/\/+$/, '');

  async function request(path: string, init?: RequestInit): Promise<unknown> {
    // A copy, so the caller's headers stay untouched. `set` replaces what the caller gave under
    // the same name.
    const headers = new Headers(init?.headers);
    headers.set('Accept', 'application/json');
    headers.set('Cache-Control', 'no-cache');
    headers.set('Pragma', 'no-cache');
    if (accessToken) headers.set('Authorization', `Bearer ${accessToken}`);

    const url = path.startsWith('/') ? base + path : `${base}/${path}`;
    // The client's own values come after `init` and win over it. Each attempt has a full time
    // limit of its own.
    const attempt = () => fetchInTime(send, url, { ...init, headers, credentials, cache: 'no-store' });
    const first = await attempt();
    const response = first.status === 304 ? await attempt() : first;
    const { status, ok } = response;
    const body = await readBody(response);
    if (ok) return body;
    const message =
      status === 304 ? 'Cached response was not modified; retry failed' : failureMessage(status, body);
    throw new ApiError({ status, message, body });
  }

  return { request };
}

/**
 * A body that can't be parsed becomes null instead of an error, so even a successful request may
 * resolve to null.
 */
async function readBody(response: Response): Promise<unknown> {
  const isJson = response.headers.get('content-type')?.includes('application/json');
  return (isJson ? response.json() : response.text()).catch(() => null);
}

/**
 * `{ error: { message: 'Taken' } }` gives `Taken`, a message that is a list or an object is
 * written out as JSON, and without one a 409 gives `HTTP 409`.
 */
function failureMessage(status: number, body: unknown): string {
  const message = readRecord(readRecord(body).error).message;
  if (message === undefined || message === null) return `HTTP ${status}`;
  return typeof message === 'string' ? message : JSON.stringify(message);
}
