/*
 * Feeds the goal hook a series of match states and checks when it reports a goal, for which side,
 * and whether it counts as caught up on. Time is moved by Jest's fake clock, and leaving a screen
 * is played by rerendering with active set to false. Goals already shown are remembered per match
 * across hooks, so a watch gets a match id of its own unless a test shares one on purpose.
 */
import { act, renderHook } from '@testing-library/react-native';
import * as Haptics from 'expo-haptics';

import { store } from '@/core/store';
import { setNetworkStatus } from '@/core/store/network';
import { StoreProviders } from '@/core/store/StoreProviders';
import type { FootballLiveState } from '@/market/liveTypes';

import { aFootballState } from '../../../../sandbox/samples/topics';
import { coerceLive } from '../matches/footballMatch';
import { GOAL_MOMENT_MS, useGoalMoment } from './useGoalMoment';

// The vibration fails in every test here, so the goal must be shown without it. The rest of the
// real module stays in place.
jest.mock('expo-haptics', () => ({
  ...jest.requireActual('expo-haptics'),
  impactAsync: jest.fn(() => Promise.reject(new Error('no motor'))),
}));

const SECOND = 1000;
const START = { homeScore: 0, awayScore: 0 };
let told = 0;
/** Each told later than the one before. */
const state = (fields: object = {}) =>
  coerceLive(aFootballState({ ...START, ...fields, updatedAt: new Date((told += SECOND)).toISOString() }))!;

interface Watch {
  live: FootballLiveState | null;
  matchId?: string;
  active?: boolean;
  haptics?: boolean;
}
let matches = 0;

/**
 * A rerender replaces all props, so a test that shares a match has to name its matchId each time;
 * left out, it falls back to the watch's own id.
 */
function watch(first: Watch) {
  const ownId = `match ${(matches += 1)}`;
  const hook = renderHook(
    ({ live, matchId = ownId, active = true, haptics = true }: Watch) =>
      useGoalMoment(live, matchId, { active, haptics }),
    { initialProps: first, wrapper: StoreProviders },
  );
  return { ...hook, matchId: ownId, moment: () => hook.result.current };
}
const pass = (ms: number) => act(() => jest.advanceTimersByTime(ms));

// Clears the recorded calls but keeps the rejecting implementation.
beforeEach(() => jest.mocked(Haptics.impactAsync).mockClear());

// Each row gives the state before, the state after and the scorers expected. A side counts only
// when both scores are known and the later one is higher, and the match must already have been
// live with data: from null to 1 is no goal, nor is 0 to 1 together with the kick-off.
test.each([
  ['a goal', {}, { homeScore: 1 }, { home: true, away: false }],
  ['the last goal of the match', {}, { awayScore: 1, status: 'finished' }, { home: false, away: true }],
  ['one on each side', {}, { homeScore: 1, awayScore: 1 }, { home: true, away: true }],
  ['a goal taken back', { homeScore: 1 }, {}, null],
  ['a score that is told of late', { homeScore: null }, { homeScore: 1 }, null],
  ['a score from before the provider watched', { hasLiveData: false }, { homeScore: 1 }, null],
  ['the kick-off and a goal at once', { status: 'scheduled' }, { homeScore: 1 }, null],
])('%s', (_case, before, after, scorers) => {
  const { rerender, moment } = watch({ live: state(before) });
  rerender({ live: state(after) });
  // A null expectation passes through as null; otherwise this is the first play, seen as it
  // happened.
  expect(moment()).toEqual(scorers && { ...scorers, playId: 1, caughtUp: false });
});

test('each goal has its three seconds, and the next one begins anew', () => {
  const { rerender, moment } = watch({ live: state() });
  rerender({ live: state({ homeScore: 1 }) });
  pass(SECOND);
  rerender({ live: state({ homeScore: 2 }) });
  expect(moment()?.playId).toBe(2);
  // Counted from the second goal. Had the first goal's timer gone on, the moment would have ended
  // a second too early.
  pass(GOAL_MOMENT_MS - 1);
  expect(moment()).not.toBeNull();
  pass(1);
  expect(moment()).toBeNull();
  expect(Haptics.impactAsync).toHaveBeenCalledTimes(2);
});

// The columns are seconds away, seconds until the score arrives after the return, and whether it
// is shown. A goal is still shown after 90 seconds but no longer after 180, even if the score
// itself comes late.
test.each([
  [90, 0, true],
  [90, 5, true],
  [180, 0, false],
  [720, 5, false],
])(
  'a goal that fell while the user was away for %i seconds and is told %i seconds after the return',
  (seconds, later, isShown) => {
    const before = state();
    const { rerender, moment } = watch({ live: before });
    const live = state({ homeScore: 1 });
    // With a delay the old state is kept here, so the goal is first told after the return.
    rerender({ live: later > 0 ? before : live, active: false });
    pass(seconds * SECOND);
    expect(moment()).toBeNull();
    rerender({ live: later > 0 ? before : live });
    pass(later * SECOND);
    rerender({ live });
    // Without a moment the optional chain gives undefined, which is why false is turned into
    // undefined.
    expect(moment()?.caughtUp).toBe(isShown || undefined);
    expect(Haptics.impactAsync).not.toHaveBeenCalled();
    // The next goal is watched as it happens, so it is an ordinary one again.
    rerender({ live: state({ homeScore: 2 }) });
    expect(moment()?.caughtUp).toBe(false);
  },
);

// The screen stays active throughout; only the connection is gone, for twelve minutes.
test('a goal that fell long ago, while the phone had no line, is no news', () => {
  const online = (isConnected: boolean) =>
    act(() => void store.dispatch(setNetworkStatus({ isConnected, isInternetReachable: isConnected })));
  const { rerender, moment } = watch({ live: state() });
  online(false);
  pass(720 * SECOND);
  online(true);
  rerender({ live: state({ homeScore: 1 }) });
  expect(moment()).toBeNull();
});

test('a goal that was seen on one screen is not shown again on the next', () => {
  const list = watch({ live: state() });
  const { matchId } = list;
  list.rerender({ live: state(), active: false });
  const event = watch({ live: state(), matchId });
  const live = state({ homeScore: 1 });
  event.rerender({ live, matchId });
  // The list learns the score while it is out of sight, after the event screen has shown the goal.
  list.rerender({ live, active: false });
  expect(event.moment()?.home).toBe(true);
  list.rerender({ live });
  expect(list.moment()).toBeNull();
});

test('nor on a screen that begins with an answer from before it', () => {
  const stored = state();
  const list = watch({ live: state() });
  const { matchId } = list;
  const live = state({ homeScore: 1 });
  list.rerender({ live });
  // This screen starts from the older 0, so to it alone the step to 1 would look new.
  const event = watch({ live: stored, matchId });
  event.rerender({ live, matchId });
  expect(event.moment()).toBeNull();
  // Only the goal already seen is held back; the second one is shown.
  event.rerender({ live: state({ homeScore: 2 }), matchId });
  expect(event.moment()?.home).toBe(true);
});

test('a score that falls back to what was known earlier brings no second goal', () => {
  const { rerender, moment } = watch({ live: state() });
  // Built in this order, so the scored state carries the later time.
  const [earlier, scored] = [state(), state({ homeScore: 1 })];
  rerender({ live: scored });
  // The first moment has to be over, or the null below would prove nothing.
  pass(GOAL_MOMENT_MS);
  rerender({ live: earlier });
  rerender({ live: scored });
  expect(moment()).toBeNull();
});

test('another match on the same card begins without a goal', () => {
  const { rerender, moment } = watch({ live: state() });
  rerender({ live: state({ homeScore: 1 }) });
  // The score goes from 1 to 3, but between two matches. The moment still running for the first
  // one must go as well.
  rerender({ live: state({ homeScore: 3 }), matchId: 'other' });
  expect(moment()).toBeNull();
});
