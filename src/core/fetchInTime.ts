import { ApiError, NETWORK_REQUEST_FAILED_MESSAGE, RequestTimeoutError } from './errors';

/** Longer than any server takes to answer, and short enough for somebody who looks at a turning wheel. */
export const REQUEST_TIMEOUT_MS = 30_000;

type Send = (resource: RequestInfo | URL, init: RequestInit) => Promise<Response>;

/**
 * Sends a request and gives up when its answer is not here, to the last byte, in time. Not for event streams, whose
 * answers have no end.
 */
export function fetchInTime(
  send: Send,
  resource: RequestInfo | URL,
  init: RequestInit = {},
  timeoutMs = REQUEST_TIMEOUT_MS,
): Promise<Response> {
  const aborter = new AbortController();
  const { signal } = init;
  const abort = () => aborter.abort(signal?.reason);
  if (signal?.aborted) abort();
  signal?.addEventListener('abort', abort);

  return new Promise<Response>((resolve, reject) => {
    const timer = setTimeout(() => {
      reject(new RequestTimeoutError());
      aborter.abort(); // frees the line: browsers keep only a few to each server
    }, timeoutMs);
    send(resource, { ...init, signal: aborter.signal })
      .then((response) => readWhole(response, init.method ?? 'GET'))
      .then(resolve, reject)
      .finally(() => {
        clearTimeout(timer);
        signal?.removeEventListener('abort', abort);
      });
  });
}

async function readWhole(response: Response, method: string): Promise<Response> {
  const { status, statusText, headers } = response;
  const text = await response.text();
  // On the phone an answer whose line breaks after the headers counts as complete, and would read as an empty wallet.
  if (text === '' && status === 200 && method === 'GET' && headers.get('Content-Length') !== '0') {
    throw new ApiError(NETWORK_REQUEST_FAILED_MESSAGE, 0);
  }
  // Some statuses allow no body, not even an empty one.
  return new Response(text === '' ? null : text, { status, statusText, headers });
}
