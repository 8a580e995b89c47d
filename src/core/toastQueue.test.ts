/*
 * Drives the toast queue with fake timers and compares the text on show after each step. Every
 * test creates its own queue, so no waiting toast passes from one to another. The session is the
 * exception: it lives in its module, and one test changes it to show that missed news stays with
 * the user it was meant for.
 */
import { ApiError } from './errors';

import { changeSession } from './session';
import { createToastQueue, TOAST_MS } from './toastQueue';

beforeEach(() => void jest.useFakeTimers());
afterEach(() => void jest.useRealTimers());

const queue = (message: string) => ({ message, queue: true });
const shownBy = (toasts: ReturnType<typeof createToastQueue>) => toasts.shown.get()?.message;

test('two wait their turn for a full time each, a third is lost, and an urgent one goes first', () => {
  const toasts = createToastQueue();
  // 'one' is shown at once, 'two' and 'three' fill the two waiting places, and 'lost' finds none.
  for (const message of ['one', 'two', 'three', 'lost']) toasts.request(queue(message));
  jest.advanceTimersByTime(2000);
  // Replaces 'one' after 2000 ms and starts a full time of its own; those that wait keep their
  // places.
  toasts.request({ message: 'urgent' });
  const seen = [shownBy(toasts)];
  for (let turn = 0; turn < 3; turn++) {
    jest.advanceTimersByTime(TOAST_MS - 1);
    seen.push(shownBy(toasts)); // still there in its last moment
    jest.advanceTimersByTime(1);
    seen.push(shownBy(toasts));
  }
  expect(seen).toEqual(['urgent', 'urgent', 'two', 'two', 'three', 'three', undefined]);
});

test('what a switch says replaces what it said before, and leaves a failure its time', () => {
  const toasts = createToastQueue();
  const say = (message: string) => toasts.request({ message, queue: 'behindFailure' });
  // No failure is on show, so each of these replaces the one before and none waits.
  ['on', 'off', 'on', 'off'].forEach(say);
  expect(shownBy(toasts)).toBe('off');
  toasts.request({ message: 'refused', kind: 'error' });
  say('on');
  expect(shownBy(toasts)).toBe('refused');
  jest.advanceTimersByTime(TOAST_MS);
  expect(shownBy(toasts)).toBe('on');
});

test('an action brings the next toast at once, but leaves the one that it shows itself', () => {
  const toasts = createToastQueue();
  toasts.request({ message: 'sold', onAction: () => {} });
  toasts.request(queue('next'));
  // The action does nothing here, so 'sold' is still on show afterwards and gives way to 'next'.
  toasts.act(toasts.shown.get()!);
  expect(shownBy(toasts)).toBe('next');

  toasts.request({ message: 'undo?', onAction: () => toasts.request({ message: 'undone' }) });
  // The action has already shown 'undone' under a new id, so `act` must not move on and remove it.
  toasts.act(toasts.shown.get()!);
  expect(shownBy(toasts)).toBe('undone');
});

test('news that were covered are told again to the same user, and failures are not', () => {
  const toasts = createToastQueue();
  toasts.request({ message: 'cancelled', kind: 'warning' });
  // The toast on show at this moment counts as missed too, so 'cancelled' heads the news.
  toasts.setCovered(true);
  toasts.request({ message: 'under maintenance', kind: 'error' });
  toasts.request({ message: 'placed' });
  jest.advanceTimersByTime(TOAST_MS);
  toasts.setCovered(false);
  const seen = [shownBy(toasts)];
  // Covering again while 'cancelled' is being retold starts it anew with a full time, and 'placed'
  // still follows only once.
  toasts.setCovered(true);
  toasts.setCovered(false);
  for (let turn = 0; turn < 2; turn++) {
    jest.advanceTimersByTime(TOAST_MS);
    seen.push(shownBy(toasts));
  }
  expect(seen).toEqual(['cancelled', 'placed', undefined]);

  toasts.request({ message: 'placed' });
  toasts.setCovered(true);
  jest.advanceTimersByTime(TOAST_MS);
  // The missed news carries the session number from when it was covered; a different one now means
  // that it is dropped.
  changeSession();
  toasts.setCovered(false);
  expect(shownBy(toasts)).toBeUndefined();
});

// Plain text is only trimmed, unless its kind is 'error'. An error object goes through the filter
// even as a 'warning', and blank text ends in the general message.
test.each([
  [
    'a market title that looks like a fault',
    ' Will it rain [UTC], or timeout? ',
    undefined,
    'Will it rain [UTC], or timeout?',
  ],
  ['a raw answer of a server', '{"code":"E_12"}', 'error', 'Something went wrong. Please try again.'],
  [
    'an error, whatever the kind',
    new ApiError('Failed to fetch', 0),
    'warning',
    'Network request failed, please check your network',
  ],
  ['nothing at all', '  ', 'success', 'Something went wrong. Please try again.'],
] as const)('%s', (_case, message, kind, text) => {
  const toasts = createToastQueue();
  toasts.request({ message, kind });
  expect(shownBy(toasts)).toBe(text);
});

test('a failure that is told elsewhere keeps its name, also when it was the network', () => {
  const toasts = createToastQueue();
  toasts.request({ message: new TypeError('Failed to fetch'), kind: 'error', about: 'Move to deposit' });
  // `about` is put before the filtered text, so the network message doesn't hide which action
  // failed.
  expect(shownBy(toasts)).toMatch(/^Move to deposit: Network request failed/);
});
