/*
 * Runs the ball highlight hook through growing lists of balls and checks what it shows and what
 * the phone does. The steps of a test build on each other: felt gathers calls since the test
 * began, so every expectation lists the earlier vibrations too. Time moves only through pass,
 * which needs Jest's fake timers to be on.
 */
import { act, renderHook } from '@testing-library/react-native';
import * as Haptics from 'expo-haptics';

import type { MatchLiveSnapshot } from '@/market/liveTypes';

import { useCricketBallHighlight } from './useCricketBallHighlight';

// Impacts fail on purpose, so each new four or six also goes through the hook's catch.
jest.mock('expo-haptics', () => ({
  ImpactFeedbackStyle: { Light: 'light', Heavy: 'heavy' },
  NotificationFeedbackType: { Warning: 'warning' },
  impactAsync: jest.fn(() => Promise.reject(new Error('no motor'))),
  notificationAsync: jest.fn(() => Promise.resolve()),
}));

/** Each ball by its score: "6", "4", "w", or runs. */
const after = (...balls: string[]) =>
  ({
    commentaries: balls.map((score, i) => {
      // Ids count from 1 by position, so a longer list keeps the ids of its earlier balls and only
      // the added ones are new.
      return { eventId: String(i + 1), event: score === 'w' ? 'wicket' : 'ball', over: '3', score };
    }),
  }) as MatchLiveSnapshot;
const felt = () => [
  ...jest.mocked(Haptics.impactAsync).mock.calls.flat(),
  ...jest.mocked(Haptics.notificationAsync).mock.calls.flat(),
];
const pass = (ms: number) => act(() => jest.advanceTimersByTime(ms));

interface Look {
  snapshot: MatchLiveSnapshot;
  matchId?: string;
  active?: boolean;
}
function watch(first: Look) {
  const { result, rerender } = renderHook(
    ({ snapshot, matchId = 'a', active = true }: Look) =>
      useCricketBallHighlight(snapshot, matchId, { active, haptics: true }),
    { initialProps: first },
  );
  return { look: rerender, shown: () => result.current && [result.current.eventId, result.current.kind] };
}

beforeEach(() => jest.clearAllMocks());

test('what was there is shown in silence, what comes is felt, and each stays four seconds', () => {
  const { look, shown } = watch({ snapshot: after('1', '6') });
  expect([shown(), felt()]).toEqual([['2', 'six'], []]);
  pass(3000);
  look({ snapshot: after('1', '6', '4') });
  // The four came at 3000 and is still there at 6900, long after the six would have gone at 4000.
  pass(3900);
  expect([shown(), felt()]).toEqual([['3', 'four'], ['light']]);
  pass(100);
  expect(shown()).toBeNull();
  look({ snapshot: after('1', '6', '4', 'w') });
  expect([shown(), felt()]).toEqual([
    ['4', 'wicket'],
    ['light', 'warning'],
  ]);
  // The wicket's four seconds are still running, so it is the change of match that hides it.
  look({ snapshot: after('1'), matchId: 'b' });
  expect(shown()).toBeNull();
});

test('balls bowled while nobody looked are not new later', () => {
  const { look, shown } = watch({ snapshot: after('1') });
  look({ snapshot: after('1', '6'), active: false });
  expect(shown()).toBeNull();
  look({ snapshot: after('1', '6') });
  expect([shown(), felt()]).toEqual([['2', 'six'], []]);
});
