import type { AuthTokens } from '@/core/session';

export interface FakeRequest {
  route: string;
  query: Record<string, string>;
  body: Record<string, unknown>;
  headers: Record<string, string>;
}

/** A text goes out as it is, anything else as JSON; an error is a network that failed. */
export type FakeAnswer = { status?: number; body?: unknown } | Error;

type Route = FakeAnswer | Promise<FakeAnswer> | ((request: FakeRequest) => FakeAnswer | Promise<FakeAnswer>);

/** Answers every fetch from these routes ("POST /v1/auth/refresh") and lists what was asked. */
export function serve(routes: Record<string, Route>) {
  const requests: FakeRequest[] = [];
  globalThis.fetch = async (resource, init) => {
    const { pathname, searchParams } = new URL(resource instanceof Request ? resource.url : resource);
    const route = `${init?.method ?? 'GET'} ${pathname}`;
    const request = {
      route,
      query: Object.fromEntries(searchParams),
      body: JSON.parse(typeof init?.body === 'string' ? init.body : '{}'),
      headers: Object.fromEntries(new Headers(init?.headers)),
    };
    requests.push(request);
    const found = routes[route] ?? new TypeError('Network request failed');
    const answer = await (typeof found === 'function' ? found(request) : found);
    if (answer instanceof Error) throw answer;
    const { status = 200, body = '' } = answer;
    return new Response(typeof body === 'string' ? body : JSON.stringify(body), { status });
  };
  return requests;
}

export const OFFLINE = new TypeError('Network request failed');
export const NEVER = new Promise<never>(() => {});
/** What a hotel's network or a gateway sends in the server's place. */
export const HTML_PAGE = { body: '<!doctype html><html><body>Welcome</body></html>' };

const encode = (value: object) => Buffer.from(JSON.stringify(value)).toString('base64url');

export const aToken = (name: string) =>
  `head.${encode({ sub: `user-${name}`, phone: '+919876543210' })}.${name}`;

export const tokens = (name: string, livesForMs: number): AuthTokens => ({
  accessToken: aToken(name),
  refreshToken: `refresh-${name}`,
  expiresAtMs: Date.now() + livesForMs,
});

export const tokenAnswer = (name: string, expiresIn = 900) => ({
  accessToken: aToken(name),
  refreshToken: `refresh-${name}`,
  expiresIn,
});
