/*
 * Checks when late code is asked for again and when it is given up. The loader fails once and
 * would then succeed, so the outcome depends on what the mocked host answers about the missing
 * file.
 */
import { lateComponent } from './lateComponent';

const Page = () => null;
const unreachable = Object.assign(new Error('Loading module failed'), {
  name: 'AsyncRequireError',
  request: 'https://app/page.js',
});
/**
 * Carries no `request`, so there is no address to ask about and it counts as gone at once.
 */
const unknown = new Error('Requiring unknown module "12"');

beforeEach(() => void jest.useFakeTimers());
afterEach(() => {
  jest.useRealTimers();
  jest.restoreAllMocks();
});

test.each([
  ['comes when the line is back', unreachable, () => Promise.reject(new TypeError('Failed to fetch')), true],
  [
    'comes when its host is well again',
    unreachable,
    () => Promise.resolve(new Response(null, { status: 503 })),
    true,
  ],
  ['comes when its host has not answered', unreachable, () => new Promise<Response>(() => {}), true],
  [
    'is given up when a new version has removed it',
    unreachable,
    () => Promise.resolve(new Response(null, { status: 404 })),
    false,
  ],
  ['is given up when the page comes in its place', unknown, () => Promise.resolve(new Response()), false],
])('late code %s', async (_case, error, askHost, comes) => {
  jest.spyOn(globalThis, 'fetch').mockImplementation(askHost);
  const load = jest.fn().mockRejectedValueOnce(error).mockResolvedValue(Page);
  const code = lateComponent(load).fetchCode();
  // Handles the failure before the clock moves, so that no rejection goes unhandled.
  const outcome = code.then(
    () => true,
    () => false,
  );
  // Enough for the slowest case: 5,000 ms for a silent host and 2,000 ms before the next try.
  await jest.advanceTimersByTimeAsync(10_000);
  expect(await outcome).toBe(comes);
});
