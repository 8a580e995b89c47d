/*
 * Calls the user API client as the app does and looks at what reaches `fetch`, which is a mock
 * here, as is the token service. A call so runs through the building of its URL, the maintenance
 * gate, the token, the repeat after a 401 and the conversion of failures. The gate and both mocks
 * are shared by all tests of the file, hence the reset before each.
 */
import { ApiError, MaintenanceBlockedError } from './errors';
import { clearMaintenanceGate, getMaintenanceGate, setMaintenanceGate } from './maintenanceGate';
import { services } from './operations';
import { provideTokenService } from './session';
import { userApi, userApiFetch } from './userApiClient';

const send = jest.spyOn(globalThis, 'fetch');
/**
 * The token names the attempt: 'old' for a first request, 'new' only when the client forces a
 * renewal.
 */
const ensureFreshAccessToken = jest.fn(async (options?: { force?: boolean }) => ({
  accessToken: options?.force ? 'new' : 'old',
  refreshToken: 'r',
  expiresAtMs: 0,
}));

/** The requests as the server met them. */
const sent = () =>
  send.mock.calls.map(([input, init]) => {
    // `Headers` turns names into lower case, so the expectations below spell them that way.
    const headers = new Headers(init?.headers);
    return {
      url: input as string,
      method: init?.method,
      body: init?.body,
      headers: Object.fromEntries(headers),
    };
  });

beforeEach(() => {
  clearMaintenanceGate();
  // A function and not one ready `Response`: a body can be read only once, and a repeat would get
  // a used one.
  send.mockReset().mockImplementation(async () => Response.json({ data: [] }));
  // Forgets the calls but keeps the implementation. Rejections queued with `mockRejectedValueOnce`
  // stay too, so a test has to use up what it queues.
  ensureFreshAccessToken.mockClear();
  provideTokenService(ensureFreshAccessToken);
});

test('an order is repeated whole after a 401, with a new token, and only once', async () => {
  // The 401 never ends, so a client without a limit would go on asking.
  send.mockImplementation(async () => Response.json({ message: 'Expired' }, { status: 401 }));
  const order = userApi().v1.tradingControllerPlace({
    parameters: { header: { 'Idempotency-Key': 'k-1' } },
    body: { marketNo: '7', qty: 2 },
  });
  await expect(order).rejects.toMatchObject({ name: 'ApiError', status: 401, message: 'Expired' });

  const request = {
    url: 'http://localhost:8787/v1/trading/orders',
    method: 'POST',
    body: '{"marketNo":"7","qty":2}',
  };
  const headers = { 'idempotency-key': 'k-1', 'content-type': 'application/json' };
  // The lengths are compared as well: a third request would fail here.
  expect(sent()).toMatchObject([
    { ...request, headers: { ...headers, authorization: 'Bearer old' } },
    { ...request, headers: { ...headers, authorization: 'Bearer new' } },
  ]);
});

test('without a token the request goes out all the same, with the header of its caller if there is one', async () => {
  // One rejection for each of the first two requests. The third gets a token, which replaces its
  // caller's header, because the client sets its own after copying those of `init`.
  ensureFreshAccessToken.mockRejectedValueOnce(new Error('No stored tokens'));
  ensureFreshAccessToken.mockRejectedValueOnce(new Error('No stored tokens'));
  await userApi().v1.marketsControllerListActive();
  await userApiFetch('http://localhost/', { headers: { Authorization: 'Bearer mine' } });
  await userApiFetch('http://localhost/', { headers: { Authorization: 'Bearer mine' } });
  expect(sent().map(({ headers }) => headers.authorization)).toEqual([
    undefined,
    'Bearer mine',
    'Bearer old',
  ]);
});

test('path values stay in their segment, and query fields without a value are left out', async () => {
  await userApi().v1.marketFiltersControllerAddMarket({
    parameters: {
      path: { filterId: 'a/b', marketNo: '7?x=1' },
      query: { q: 'a&b', page: 0, tag: undefined, sort: null },
    },
  });
  // Page 0 stays, since only undefined and null are dropped, not everything falsy.
  expect(sent()[0]).toMatchObject({
    url: 'http://localhost:8787/v1/me/market-filters/a%2Fb/markets/7%3Fx%3D1?q=a%26b&page=0',
    method: 'POST',
    body: undefined,
  });
});

test.each(['', '.', '..'])(
  'the path value "%s" would lead to another operation, so nothing is sent',
  async (orderId) => {
    const call = userApi().v1.tradingControllerCancel({ parameters: { path: { orderId } } });
    // `fillPath` throws inside the `try` of the operation, so the caller gets a rejection; being
    // an `ApiError` already, it keeps its 404 instead of the fallback 0.
    await expect(call).rejects.toMatchObject({ name: 'ApiError', status: 404 });
    expect(send).not.toHaveBeenCalled();
  },
);

// A status in the body goes before that of the response: 422 over 400, or 409 from `upstream` over
// 502 as `status` is null. Text that isn't JSON has no fields, so 502 stays; with a 200 it still
// counts as a failure, with status 0.
test.each<[string, () => Response, object]>([
  [
    'the status and the texts of the body',
    () => Response.json({ statusCode: 422, message: ['Too late', 'Closed'] }, { status: 400 }),
    { status: 422, message: 'Too late, Closed' },
  ],
  [
    'the status of a server behind it',
    () => Response.json({ status: null, upstream: { statusCode: 409 } }, { status: 502 }),
    { status: 409, message: 'HTTP 409' },
  ],
  [
    'a page of a proxy',
    () => new Response('<html>', { status: 502 }),
    { status: 502, message: 'HTTP 502', body: '<html>' },
  ],
  ['a sign-in page of a public network', () => new Response('<html>'), { status: 0 }],
])('failure: %s', async (_case, answer, error) => {
  send.mockImplementation(async () => answer());
  // Caught as a value for two expectations; a call that succeeded would fail the first.
  const failure = await userApi()
    .v1.walletControllerWallet()
    .catch((thrown: unknown) => thrown);
  expect(failure).toBeInstanceOf(ApiError);
  expect(failure).toMatchObject(error);
});

test('a failure of the network has status 0 and its cause', async () => {
  const cause = new TypeError('fetch failed');
  send.mockRejectedValue(cause);
  await expect(userApi().v1.walletControllerWallet()).rejects.toMatchObject({ status: 0, body: cause });
});

test('an empty answer is a success', async () => {
  // The text of a 204 is '', which `JSON.parse` would refuse; `readAnswer` returns before it.
  send.mockImplementation(async () => new Response(null, { status: 204 }));
  await expect(userApi().v1.meControllerNotificationsReadAll()).resolves.toMatchObject({ data: undefined });
});

test('during maintenance only orders can be taken back', async () => {
  setMaintenanceGate({ active: true, notice: null });
  // `toApiError` wraps any error that isn't an `ApiError`, so this class reaches the caller only
  // as a subclass of it.
  await expect(userApi().v1.walletControllerWallet()).rejects.toBeInstanceOf(MaintenanceBlockedError);
  expect(send).not.toHaveBeenCalled();
  await userApi().v1.tradingControllerCancel({ parameters: { path: { orderId: 'o-1' } } });
  await userApi().v1.tradingControllerBatchCancel({ body: { orderIds: ['o-1'] } });
  expect(send).toHaveBeenCalledTimes(2);
});

test('the answer that closes the gate is still the error of its own call', async () => {
  send.mockImplementation(async () =>
    Response.json({ code: 'maintenance_mode', message: 'Back at ten' }, { status: 503 }),
  );
  // The gate was still open when this request passed it. The server's message also shows that the
  // body is left for `readAnswer` after the gate has been given the response.
  await expect(userApi().v1.walletControllerWallet()).rejects.toMatchObject({
    name: 'ApiError',
    message: 'Back at ten',
  });
  expect(getMaintenanceGate().active).toBe(true);
});

test('the table is whole, and the client adds the published screens', async () => {
  const schemas = Object.values(services.v1).map(({ schema }) => schema);
  const count = (method: string) => schemas.filter((schema) => schema.method === method).length;
  // These numbers change with the table. An operation that lost its `mediaType` would send no
  // body, without an error.
  expect(['get', 'post', 'patch', 'delete'].map(count)).toEqual([99, 20, 10, 7]);
  expect(schemas.filter((schema) => 'mediaType' in schema)).toHaveLength(12);
  expect(schemas.filter((schema) => 'security' in schema)).toHaveLength(93);

  // Not in the table: `createAPIClient` adds it, with its path from the settings.
  await userApi().v1.cmsControllerGetPublished({ parameters: { path: { key: 'mobile_home' } } });
  expect(sent()[0]?.url).toBe('http://localhost:8787/v1/cms/screens/mobile_home');
});
