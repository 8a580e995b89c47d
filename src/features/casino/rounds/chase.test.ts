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
  let asked = 0;
  const cancel = chaseOpen(90_000, () => {
    asked += 1;
    if (asked === 3) cancel();
  });
  jest.advanceTimersByTime(60_000);
  expect(asked).toBe(3);
});
