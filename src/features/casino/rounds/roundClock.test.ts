/*
 * Checks the round clock against a made-up timetable, with times given in seconds from the opening
 * of round 101. The helpers build documents by round number, so a case reads as the current round,
 * the last settled one and the moment of reading. Statuses, missing results, roll lengths and
 * retention are then compared at their exact boundaries.
 */
import {
  awaitingPreviousResult,
  getRollDurationMs,
  holdRoll,
  isRoundSettled,
  parseClock,
  retainableMetadata,
  roundStatus,
  roundTiming,
} from './roundClock';

const OPENS = Date.parse('2026-03-01T12:00:00Z');
const iso = (second: number) => new Date(OPENS + second * 1000).toISOString();
const at = (second: number) => OPENS + second * 1000;

/** Round 101 takes bets from second 0 to 55, round 102 from 60 to 115. */
const round = (no: number) => ({
  roundNo: String(no),
  opensAt: iso((no - 101) * 60),
  closesAt: iso((no - 101) * 60 + 55),
  seedHash: 'hash',
});
/**
 * The last round borrows the times of round 100 whatever its number, as the clock reads only its
 * number.
 */
const told = (current: number, last: number | string) => ({
  currentRound: round(current),
  lastRound: { ...round(100), roundNo: String(last), serverSeed: 'seed' },
  intervalSeconds: 5,
});

// Read at 10, round 101 lacks its result: the roll runs from 55 to 57.5 and is held 5 seconds
// more, to 62.5. Read at 56.5, the document of round 102 brings the result, so the same roll
// closes at 57.5.
test.each([
  [
    'the current round',
    told(101, 100),
    10,
    [
      [-31, 'locked'],
      [-29, 'open'],
      [54.999, 'open'],
      [55, 'rolling'],
      [62.499, 'rolling'],
      [62.5, 'closed'],
    ],
  ],
  [
    'the next one, with the result',
    told(102, 101),
    56.5,
    [
      [57.4, 'rolling'],
      [57.5, 'closed'],
      [60, 'open'],
      [115, 'closed'],
    ],
  ],
  [
    'the next one, after its opening',
    told(102, 101),
    60,
    [
      [60, 'open'],
      [115, 'rolling'],
      [122.5, 'closed'],
    ],
  ],
] as const)('a document of %s keeps its table right while time goes on', (_what, meta, readAt, steps) => {
  // Worked out once at the reading, then asked at each step, as for a document that isn't
  // refreshed.
  const timing = roundTiming(meta, at(readAt));
  expect(steps.map(([second]) => [second, roundStatus(timing, at(second))])).toEqual(steps);
});

test('a result is missed until the round before the next one has it', () => {
  expect(awaitingPreviousResult(told(102, 100), at(56.5))).toBe(true);
  expect(awaitingPreviousResult(told(102, 101), at(56.5))).toBe(false);
  expect(awaitingPreviousResult(told(102, 100), at(60))).toBe(false);
  expect(awaitingPreviousResult(told(102, 'x'), at(56.5))).toBe(false);
});

// Both numbers are beyond 2^53 and would round to the same value as ordinary numbers, so the first
// check would fail.
test('round numbers are compared exactly, however long', () => {
  const long = { ...round(101), roundNo: '90071992547409931' };
  const one = { ...told(101, '90071992547409930'), currentRound: long };
  expect(isRoundSettled(one)).toBe(false);
  expect(isRoundSettled({ ...one, lastRound: { ...one.lastRound, roundNo: long.roundNo } })).toBe(true);
});

test('a roll is shown for a moment at least', () => {
  expect(holdRoll('closed', 101, 100)).toBe('rolling');
  expect(holdRoll('locked', 101, 100)).toBe('locked');
  // Half the interval below 5 seconds, so 3.5 gives 1750; for 2 the half is 1000 and the minimum
  // of 1500 applies.
  expect([10, 8, 7.9, 5, 4, 3.5, 2].map(getRollDurationMs)).toEqual([
    3000, 3000, 2500, 2500, 2000, 1750, 1500,
  ]);
});

test('a document outlives its roll by twenty seconds', () => {
  const meta = told(101, 100);
  // The roll starts at 55, and 5 seconds of interval plus 15 of retention end at 75, which still
  // counts.
  expect(retainableMetadata(meta, at(75))).toBe(meta);
  expect(retainableMetadata(meta, at(75.001))).toBeNull();
});

test('a time may carry the name of its zone', () => {
  expect(parseClock('2026-03-01T12:00:00Z (Coordinated Universal Time)')).toBe(OPENS);
  expect(parseClock('')).toBeNaN();
});
