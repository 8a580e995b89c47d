import { clearTokens, setTokens } from '@/auth/tokenStore';
import { ApiError } from '@/core/errors';
import { clearMaintenanceGate } from '@/core/maintenanceGate';
import { isOutcomeUnknown } from '@/core/outcome';

import { FAILURE, path, request, requestDone, requestJson } from './request';

type Answer = [status: number, body: unknown];

/**
 * A string goes out as it stands, which allows for an empty body or a web page; anything else
 * becomes JSON.
 */
const json = ([status, body]: Answer) =>
  new Response(typeof body === 'string' ? body : JSON.stringify(body), { status });

const NEW_TOKENS = { accessToken: 'new', refreshToken: 'r2', expiresIn: 900 };

/** Gives the answers in turn; the last one stays. Returns the requests, without those that renew the token. */
function serve(...answers: Answer[]) {
  const requests: { url: string; init: RequestInit; token: string | null }[] = [];
  globalThis.fetch = jest.fn(async (url: string, init: RequestInit) => {
    // Renewals are answered apart and not recorded, so they neither use up an answer nor disturb
    // the counts.
    if (url.includes('/auth/')) return json([200, NEW_TOKENS]);
    requests.push({ url, init, token: new Headers(init.headers).get('Authorization') });
    return json(answers.length > 1 ? (answers.shift() as Answer) : (answers[0] as Answer));
  }) as unknown as typeof fetch;
  return requests;
}

/**
 * The token has 15 minutes left, so a first request carries `old`, and `new` shows up only after a
 * forced renewal.
 */
const signIn = () => setTokens({ accessToken: 'old', refreshToken: 'r1', expiresAtMs: Date.now() + 900_000 });

// A maintenance answer closes the gate for the whole module, and later tests of gated access would
// be stopped by it.
afterEach(clearMaintenanceGate);

// The lists hold the token of each request sent, so their length is the number of attempts. Signed
// out, `signedIn` and the payment API send nothing, `anyone` sends once without a token, and
// `gated` repeats even then.
test.each([
  ['signedIn', [], ['Bearer old', 'Bearer new']],
  ['anyone', [null], ['Bearer old', 'Bearer new']],
  ['gated', [null, null], ['Bearer old', 'Bearer new']],
  ['public', [null], [null]],
  ['pay', [], ['Bearer old', 'Bearer new']],
  ['payUngated', [], ['Bearer old', 'Bearer new']],
] as const)('%s: tokens sent when signed out, and when refused', async (access, signedOut, refused) => {
  await clearTokens();
  // This 401 answers the repeat as well, which shows that there is no third attempt.
  const requests = serve([401, null]);
  await expect(request(access, '/v1/x')).rejects.toThrow();
  expect(requests.map(({ token }) => token)).toEqual(signedOut);

  await signIn();
  requests.length = 0;
  await expect(request(access, '/v1/x')).rejects.toMatchObject({ status: 401 });
  expect(requests.map(({ token }) => token)).toEqual(refused);
});

test.each(['gated', 'signedIn', 'anyone', 'pay'] as const)(
  '%s: what one user sent is not sent again for the next',
  async (access) => {
    await signIn();
    const requests = serve([401, null]);
    const answer = globalThis.fetch;
    // Changes the session while the request is under way. `mayRepeat` then finds another session
    // number than the one noted before sending, and the 401 stands although a new token is at
    // hand.
    globalThis.fetch = async (...sent) => {
      await clearTokens();
      await signIn();
      return answer(...sent);
    };
    await expect(request(access, '/v1/x', { method: 'POST' })).rejects.toMatchObject({ status: 401 });
    expect(requests).toHaveLength(1);
  },
);

test('a repeat that gets no answer is no refusal: it may have been carried out', async () => {
  await signIn();
  serve([401, null]);
  const answer = globalThis.fetch;
  globalThis.fetch = async (url, init) => {
    // Cuts off just the repeat, recognised by its renewed token. The error has to come through:
    // returning the first 401 instead would tell the user that nothing was done.
    if (new Headers(init?.headers).get('Authorization') === 'Bearer new') throw new TypeError('Cut off');
    return answer(url, init);
  };
  const refused = request('signedIn', '/v1/x', { method: 'POST' }).catch((error: unknown) => error);
  expect(isOutcomeUnknown(await refused)).toBe(true);
});

test('a write says what it sends, and only the payment API gets no cookies', async () => {
  await signIn();
  const requests = serve([200, {}]);
  const query = { limit: 20, source: undefined, q: 'a&b' };
  await request('signedIn', path`/v1/${'a/b'}/x`, { method: 'PUT', query, body: { code: 'X' } });
  await request('pay', '/v1/pay/x', { method: 'DELETE' });
  // The slash inside the id becomes `%2F` and stays in one segment; the ampersand becomes `%26`,
  // or it would start another field. `source` has no value and is left out.
  expect(requests).toMatchObject([
    {
      url: 'http://localhost:8787/v1/a%2Fb/x?limit=20&q=a%26b',
      init: { method: 'PUT', body: '{"code":"X"}', headers: { 'Content-Type': 'application/json' } },
    },
    { init: { method: 'DELETE', credentials: 'omit' } },
  ]);
  expect(requests[0]?.init.credentials).toBeUndefined();
  // The type is set along with a body, and this DELETE has none.
  expect(requests[1]?.init).not.toHaveProperty('headers.Content-Type');
});

// Left as it is, `..` would turn `/v1/profiles/../follow` into `/v1/follow`. The tag throws before
// there is a promise, hence the plain `toThrow`.
test.each(['..', '.', ''])('an id "%s" leads to no other address', (id) => {
  expect(() => path`/v1/profiles/${id}/follow`).toThrow(ApiError);
});

// The same message can read differently: a list gives `text` nothing, `firstText` its first entry
// and `anyText` all of them joined. An empty text survives in `exactText` because the status steps
// in for null, not for an empty string.
test.each<[string, keyof typeof FAILURE, unknown, string]>([
  ['a text', 'text', { message: 'Taken' }, 'Taken'],
  ['an empty text', 'text', { message: '' }, 'HTTP 409'],
  ['a list', 'text', { message: ['Too long', 'Taken'] }, 'HTTP 409'],
  ['a list', 'firstText', { message: ['Too long', 'Taken'] }, 'Too long'],
  ['a list', 'anyText', { message: ['Too long', 'Taken'] }, 'Too long, Taken'],
  ['an empty text', 'exactText', { message: '' }, ''],
  ['a text', 'status', { message: 'Taken' }, 'HTTP 409'],
  ['a page', 'text', '<html>', 'HTTP 409'],
])('a refusal with %s, read as %s', async (_case, reader, body, message) => {
  await signIn();
  serve([409, body]);
  const refused = request('signedIn', '/v1/x', { failure: FAILURE[reader] });
  await expect(refused).rejects.toMatchObject({ message, status: 409 });
});

test('the sign-in page of a public network is no answer', async () => {
  serve([200, '<html>Welcome</html>']);
  // Status 0 marks an answer that did not come from the server, although the HTTP status was 200.
  await expect(requestJson('public', '/v1/x')).rejects.toMatchObject({ status: 0 });
  await expect(requestJson('public', '/v1/x', { method: 'POST' })).rejects.toMatchObject({ status: 0 });
  await expect(requestDone('public', '/v1/x')).rejects.toMatchObject({ status: 0 });
});

test('a write is done when the server has nothing to say about it; a question is not answered', async () => {
  serve([200, '']);
  await expect(requestJson('public', '/v1/x', { method: 'POST' })).resolves.toBeUndefined();
  await expect(requestDone('public', '/v1/x', { method: 'DELETE' })).resolves.toBeUndefined();
  // An empty text is no JSON, and a GET has no use for an answer without content, so it fails
  // where the writes above succeed.
  await expect(requestJson('public', '/v1/x')).rejects.toMatchObject({ status: 0 });
});

test('maintenance stops the payment API before anything is sent, not what is asked in spite of it', async () => {
  await signIn();
  const requests = serve([503, { code: 'maintenance_mode' }]);
  await expect(request('pay', '/v1/x')).rejects.toMatchObject({ status: 503 });
  // Leaves time for the gate to close after the 503; the next call must be stopped by it and not
  // by the server.
  await new Promise((resolve) => setTimeout(resolve, 5));
  await expect(request('pay', '/v1/x')).rejects.toMatchObject({ name: 'MaintenanceBlockedError' });
  expect(requests).toHaveLength(1);
  for (const access of ['public', 'payUngated'] as const)
    await expect(request(access, '/v1/x')).rejects.toMatchObject({ message: 'HTTP 503' });
  // One payment request before the gate closed and the two that don't heed it; the blocked one
  // never reached `fetch`.
  expect(requests).toHaveLength(3);
});
