/*
 * Checks the auth client by what it sends and what it throws: which authorization header wins, how
 * ids and search values enter the address, and what a refusal carries. The fake server, or a
 * `fetch` passed as an option, takes the place of the network.
 */
import { createVelunAuthClient, VelunAuthError } from './authService';
import { HTML_PAGE, serve } from './fakeServer.fixture';

const client = (options = {}) => createVelunAuthClient({ baseUrl: 'https://api.test/', ...options });

// A default header wins over a token, and the token from `getAccessToken` over the fixed one.
// Tokens are trimmed and a blank one counts as none, so '  ' gives way to ' b ' and "Bearer b" is
// sent.
test.each([
  [{ getAccessToken: () => ' a ', accessToken: 'b' }, 'Bearer a'],
  [{ getAccessToken: () => '  ', accessToken: ' b ' }, 'Bearer b'],
  [{ accessToken: '  ' }, undefined],
  [{ accessToken: 'b', defaultHeaders: { authorization: 'Basic c' } }, 'Basic c'],
])('with %j it sends %s', async (options, authorization) => {
  const requests = serve({ 'GET /v1/users/me': { body: { id: '1' } } });
  await client(options).users.me();
  expect(requests[0]?.headers.authorization).toBe(authorization);
});

test('an id cannot lead to another operation', async () => {
  const requests = serve({});
  await client()
    .admin.deletePermission('a/b', '?all')
    .catch(() => {});
  // Unescaped, the slash would start another path segment and the question mark a query.
  expect(requests[0]?.route).toBe('DELETE /v1/admin/applications/a%2Fb/permissions/%3Fall');
});

test('refusals carry what the server said', async () => {
  serve({
    'POST /v1/auth/sign-in': { status: 400, body: { message: 'Unknown user' } },
    'GET /v1/users/me': { status: 502, ...HTML_PAGE },
  });
  const told = { message: 'Unknown user' };
  const refused = new VelunAuthError('Unknown user', 400, JSON.stringify(told), told);
  await expect(client().auth.signIn({})).rejects.toEqual(refused);
  // A body that is no JSON offers no message, so the status supplies one, and the raw text is
  // kept.
  await expect(client().users.me()).rejects.toMatchObject({
    message: 'Request failed with status 502',
    status: 502,
    body: HTML_PAGE.body,
  });
});

test('a search asks only for what is set', async () => {
  let asked = '';
  const fetch = async (url: unknown) => ((asked = String(url)), new Response('[]'));
  await client({ fetch }).admin.listUsers({ page: 0, limit: 20, search: ' ' });
  // Page 0 and a blank search count as not set, which leaves the limit alone in the query.
  expect(asked).toBe('https://api.test/v1/admin/users?limit=20');
});
