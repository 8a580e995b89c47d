/*
 * Checks the JSON client against a mock passed in as its `fetch`: how the address and headers are
 * put together, the single retry after a 304, and the words of a failure.
 */
import { createJsonClient } from './jsonClient';

const send = jest.fn<Promise<Response>, [RequestInfo | URL, RequestInit?]>();
/**
 * Both closing slashes go, and a path without a leading slash gets one, so the address has exactly
 * one between them.
 */
const client = createJsonClient({ baseUrl: 'https://api.test//', fetch: send, accessToken: 't' });
const notModified = () => new Response(null, { status: 304 });

beforeEach(() => send.mockReset());

test('a request never takes an answer out of a cache', async () => {
  send.mockResolvedValueOnce(notModified()).mockResolvedValueOnce(Response.json({ ok: 1 }));
  expect(await client.request('v1/things')).toEqual({ ok: 1 });
  // The second call is the retry, which must carry the same headers and options as the first.
  const [url, init] = send.mock.calls[1] ?? [];
  expect([url, init?.cache, init?.credentials]).toEqual([
    'https://api.test/v1/things',
    'no-store',
    'include',
  ]);
  expect(Object.fromEntries(new Headers(init?.headers))).toEqual({
    accept: 'application/json',
    'cache-control': 'no-cache',
    pragma: 'no-cache',
    authorization: 'Bearer t',
  });

  // With a 304 to both attempts the client gives up.
  send.mockImplementation(async () => notModified());
  await expect(client.request('/v1/things')).rejects.toMatchObject({
    status: 304,
    message: 'Cached response was not modified; retry failed',
  });
});

test.each([
  ['the message of the server', Response.json({ error: { message: 'Taken' } }, { status: 409 }), 'Taken'],
  ['the status', new Response('Taken', { status: 409 }), 'HTTP 409'],
])('a failure says %s', async (_case, answer, message) => {
  send.mockResolvedValue(answer);
  await expect(client.request('/v1/things')).rejects.toMatchObject({ status: 409, message });
});
