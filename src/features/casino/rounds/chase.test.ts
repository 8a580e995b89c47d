import { chaseOpen, chaseRoll } from './chase';

beforeEach(() => jest.useFakeTimers({ now: 100_000 }));
afterEach(() => jest.useRealTimers());

test('a result is asked for eight times at most, from a moment after the close on', () => {
  const asked: number[] = [];
  chaseRoll(100_000, () => asked.push(Date.now() - 100_000));
  jest.advanceTimersByTime(60_000);
  expect(asked).toEqual([1500, 2700, 3900, 5100, 6300, 7500, 8700, 9900]);
});

test('a search that is called off asks no more, also by its own answer', () => {
  const ask = jest.fn(() => ask.mock.calls.length === 3 && cancel());
  const cancel = chaseOpen(90_000, ask);
  jest.advanceTimersByTime(60_000);
  expect(ask).toHaveBeenCalledTimes(3);
});
