/*
 * Follows the maintenance gate from the answer that closes it to the requests it then refuses.
 * Most tests send through `gatedFetch` with a mocked `fetch` and then look at the gate, whose
 * state belongs to the module and is shared by the tests. The rest call the gate's helpers
 * directly, to settle which requests are cancellations and which errors mean maintenance.
 */
import { ApiError, MaintenanceBlockedError } from './errors';
import { gatedFetch } from './gatedFetch';
import {
  assertMaintenanceOpen,
  clearMaintenanceGate,
  getMaintenanceGate,
  isMaintenanceError,
  isOrderCancelRequest,
  setMaintenanceGate,
  subscribeMaintenanceGate,
  subscribeMaintenanceRecheck,
} from './maintenanceGate';

const send = jest.spyOn(globalThis, 'fetch');
const maintenance = (fields: object) =>
  Response.json({ statusCode: 503, code: 'maintenance_mode', ...fields }, { status: 503 });

beforeEach(() => {
  // Opens the gate a former test may have left closed, or the next request would be refused.
  clearMaintenanceGate();
  send.mockReset();
});

test('a maintenance answer closes the gate, and its caller can still read it', async () => {
  send.mockResolvedValue(maintenance({ message: ' Back at ten ', eta: '' }));
  const response = await gatedFetch('http://localhost/v1/pay/sessions');
  expect(await response.json()).toMatchObject({ code: 'maintenance_mode' });
  // The text is trimmed, and a blank one becomes null.
  expect(getMaintenanceGate()).toEqual({ active: true, notice: { message: 'Back at ten', eta: null } });

  await expect(gatedFetch('http://localhost/v1/pay/sessions')).rejects.toMatchObject({
    name: 'MaintenanceBlockedError',
    message: 'Back at ten',
    status: 503,
  });
  // The second request was refused before it reached `fetch`.
  expect(send).toHaveBeenCalledTimes(1);
});

test.each([
  ['another status', () => Response.json({ code: 'maintenance_mode' }, { status: 500 })],
  ['another code', () => Response.json({ code: 'overloaded' }, { status: 503 })],
  ['a page of a proxy', () => new Response('<html>', { status: 503 })],
])('the gate stays open after %s', async (_case, answer) => {
  send.mockResolvedValue(answer());
  // `gatedFetch` doesn't wait for its copy of the body to be parsed; reading the answer gives that
  // time to happen.
  await (await gatedFetch('http://localhost/')).text();
  expect(getMaintenanceGate().active).toBe(false);
});

test('subscribers hear of changes only, the status poll of every maintenance answer', async () => {
  const changed = jest.fn();
  const recheck = jest.fn();
  const stop = [subscribeMaintenanceGate(changed), subscribeMaintenanceRecheck(recheck)];
  // The first closes the gate, the second says the same, the third has a new end: two changes, but
  // three rechecks.
  const answers = [{ eta: '10:00' }, { eta: '10:00' }, { eta: '11:00' }].map(maintenance);
  send.mockImplementation(async () => answers.shift() ?? Response.error());
  // All three are on their way before the first answer closes the gate.
  await Promise.all([1, 2, 3].map(async () => (await gatedFetch('http://localhost/')).text()));
  expect([changed.mock.calls.length, recheck.mock.calls.length]).toEqual([2, 3]);

  stop.forEach((remove) => remove());
  clearMaintenanceGate();
  expect(changed).toHaveBeenCalledTimes(2);
});

test('an answer that was on its way when the gate opened does not close it again', async () => {
  let answer: (response: Response) => void = () => {};
  send.mockReturnValueOnce(new Promise((resolve) => (answer = resolve)));
  // Runs as far as `fetch` at once, so the opening number is noted before the gate moves.
  const late = gatedFetch('http://localhost/');
  setMaintenanceGate({ active: true, notice: null });
  // Opening raises the number by one, so the late answer no longer matches and is dropped.
  clearMaintenanceGate();
  answer(maintenance({}));
  await (await late).text();
  expect(getMaintenanceGate().active).toBe(false);

  // A request sent after the opening carries the new number, so its answer closes the gate again.
  send.mockResolvedValueOnce(maintenance({}));
  await (await gatedFetch('http://localhost/')).text();
  expect(getMaintenanceGate().active).toBe(true);
});

test('a closed gate without a notice has a message of its own', () => {
  setMaintenanceGate({ active: true, notice: { message: null, eta: null } });
  expect(assertMaintenanceOpen).toThrow('The app is under maintenance.');
});

test.each([
  ['POST', '/v1/trading/orders/batch-cancel', true],
  ['post', 'https://api.test/v1/trading/orders/o-1/cancel?x=1', true],
  ['GET', '/v1/trading/orders/o-1/cancel', false],
  ['POST', '/v1/trading/orders/o-1/cancel/now', false],
  ['POST', '/v1/trading/orders//cancel', false],
  ['POST', '/v1/trading/orders', false],
])('order cancellation: %s %s', (method, url, cancels) => {
  // The path must match to its end and the order id may not be empty, which rules out
  // `/cancel/now` and `//cancel`. The query and the case of the method don't matter.
  expect(isOrderCancelRequest(url, { method })).toBe(cancels);
  // Here the method comes from the `Request` itself, as no `init` is given.
  expect(isOrderCancelRequest(new Request(new URL(url, 'http://localhost'), { method }))).toBe(cancels);
});

test('what counts as a maintenance error', () => {
  expect(isMaintenanceError(new MaintenanceBlockedError())).toBe(true);
  // The code in the body decides; the same status with another code doesn't count.
  expect(isMaintenanceError(new ApiError('Down', 503, { code: 'maintenance_mode' }))).toBe(true);
  expect(isMaintenanceError(new ApiError('Down', 503, { code: 'overloaded' }))).toBe(false);
  expect(isMaintenanceError(new Error('maintenance_mode'))).toBe(false);
});
