import { fetchInTime } from './fetchInTime';
import { isRecord } from './read';
import { requestPath } from './requestPath';
import { isPayloadEncEnabled } from './settings';
import type { OpenResponse } from './payloadCrypto';

const REQUEST_HEADER = 'X-Velun-Enc-Req';

/** Read by load balancers and by tools that hold no key. */
function isCleartext(method: string, path: string | null): boolean {
  if (path === null) return false;
  return (
    /^\/(health|v1\/health|metrics|docs)(\/|$)/.test(path) ||
    path === '/openapi.json' ||
    (method === 'GET' && path === '/v1/crypto/key') ||
    (method === 'POST' && path === '/v1/internal/telegram/webhook') ||
    (method === 'GET' && /^\/v1\/app\/releases\/[^/]+\/[^/]+\/download$/.test(path))
  );
}

/**
 * Fetch for the user API, with a limit on its time. It seals the body of the request and opens that of the answer,
 * unless the build goes without payload encryption.
 */
export function payloadEncFetch(
  resource: RequestInfo | URL,
  init?: RequestInit,
  timeoutMs?: number,
): Promise<Response> {
  const isClear = !isPayloadEncEnabled() || isCleartext(methodOf(init), requestPath(resource));
  return fetchInTime(isClear ? fetch : fetchSealed, resource, init, timeoutMs);
}

const methodOf = (init?: RequestInit) => (init?.method ?? 'GET').toUpperCase();

async function fetchSealed(resource: RequestInfo | URL, init: RequestInit): Promise<Response> {
  const method = methodOf(init);
  // Loaded here: the curve arithmetic is a large download and costs a cheap phone a moment, and most builds never need it.
  const { emptyHttpPlaintext, prepareHttpRequest } = await import('./payloadCrypto');
  const bodiless = method === 'GET' || method === 'HEAD';
  const plaintext = bodiless ? null : await bytesOf(init.body);
  const { envelope, openResponse } = prepareHttpRequest(plaintext ?? emptyHttpPlaintext());

  const sealed = JSON.stringify(envelope);
  const headers = new Headers(init.headers);
  headers.set('X-Velun-Enc', '1');
  headers.set(bodiless ? REQUEST_HEADER : 'Content-Type', bodiless ? sealed : 'application/json');
  return openAnswer(
    await fetch(resource, { ...init, headers, body: bodiless ? undefined : sealed }),
    openResponse,
  );
}

/** Null for a request that sends nothing. */
async function bytesOf(body: RequestInit['body']): Promise<Uint8Array | null> {
  if (body === undefined || body === null || body === '') return null;
  if (typeof body === 'string' || body instanceof URLSearchParams)
    return new TextEncoder().encode(String(body));
  if (body instanceof ArrayBuffer) return new Uint8Array(body);
  if (ArrayBuffer.isView(body)) return new Uint8Array(body.buffer, body.byteOffset, body.byteLength);
  if (body instanceof Blob) return new Uint8Array(await body.arrayBuffer());
  throw new Error('payload encryption does not support this request body');
}

async function openAnswer(response: Response, openResponse: OpenResponse): Promise<Response> {
  if (response.status === 204 || response.status === 205) return response;

  const { status, statusText } = response;
  const sealed = await response.text();
  const text = openText(sealed, openResponse);
  const headers = new Headers(response.headers);
  if (text !== '') headers.delete('content-length');
  else if (sealed !== '') headers.set('content-length', '0'); // empty, and not broken off
  // Browsers allow a 304 no body, not even an empty one.
  return new Response(status === 304 ? null : text, { status, statusText, headers });
}

/** Anything but a sealed answer stays as it came: a refusal of the server, or the page of a proxy. */
function openText(text: string, openResponse: OpenResponse): string {
  let answer: unknown;
  try {
    answer = JSON.parse(text);
  } catch {
    return text;
  }
  if (!isRecord(answer) || answer.code === 'enc_required' || answer.code === 'enc_invalid') return text;
  const { v, iv, ct } = answer;
  if (v !== 1 || typeof iv !== 'string' || typeof ct !== 'string' || 'epk' in answer) return text;
  try {
    return new TextDecoder().decode(openResponse(iv, ct));
  } catch (cause) {
    throw new Error('payload decryption failed', { cause });
  }
}
