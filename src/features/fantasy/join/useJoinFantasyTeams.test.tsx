/*
 * Drives the join hook against the fake server and the real store, and checks what a run tells its
 * sheet and which requests it sent. Each test sets up the server's entries, then `join` primes the
 * contest cache, starts a run without awaiting it, lets the test interfere, and moves the timers
 * on until the run has ended. The `let` variables below are the server's state: the handlers read
 * them at each request, so a change in mid-run shows in later answers.
 */
import { act, cleanup, renderHook } from '@testing-library/react-native';

import { type FakeAnswer, OFFLINE, serve, tokenAnswer } from '@/auth/fakeServer.fixture';
import { completeSignIn, signOut } from '@/auth/sessionOperations';
import { store } from '@/core/store';
import { setAuthHydrating } from '@/core/store/auth';
import { StoreProviders } from '@/core/store/StoreProviders';

import { fantasyApi } from '../data/fantasyApi';
import { type JoinRunResult, useJoinFantasyTeams } from './useJoinFantasyTeams';

const CONTEST = 'GET /v1/fantasy/contests/7';
const JOIN = 'POST /v1/fantasy/contests/7/entries';

let entries: { entryNo: string; teamNo: string; status: string }[];
/**
 * Team numbers in the order of the requests, including those whose answer was lost: a repeated
 * request would show up here as a duplicate.
 */
let joined: string[];
let contestStatus: string;
let isContestMissing: boolean;

beforeEach(async () => {
  entries = [];
  joined = [];
  contestStatus = 'upcoming';
  isContestMissing = false;
  serve({ 'GET /v1/users/me': { body: { id: '7' } }, 'POST /v1/auth/sign-out': {} });
  store.dispatch(setAuthHydrating(false));
  await act(async () => void (await store.dispatch(completeSignIn(tokenAnswer('a')))));
});
afterEach(async () => {
  cleanup();
  // Signing out also empties the hook's module-wide set of told entries. Numbers such as "a0" come
  // back in the next test and would count as known there.
  await act(async () => store.dispatch(signOut()));
});

/** Runs the joins; `answer` says what the server tells of each. */
async function join(teamNos: string[], answer: (teamNo: string) => FakeAnswer, whileRunning?: () => unknown) {
  serve({
    'POST /v1/auth/sign-out': {},
    [CONTEST]: () => {
      const contest = { contestNo: '7', status: contestStatus };
      return { body: isContestMissing ? {} : { contest, myEntries: entries, leaderboard: [] } };
    },
    [JOIN]: ({ body }) => {
      const { teamNo } = body as { teamNo: string };
      // Noted before the answer is made, so that a request ending in OFFLINE counts too.
      joined.push(teamNo);
      return answer(teamNo);
    },
  });
  // The sheet shows the contest already.
  await act(async () => void (await store.dispatch(fantasyApi.endpoints.getFantasyContest.initiate('7'))));
  const openSheet = () =>
    renderHook(() => useJoinFantasyTeams({ contestNo: '7' }), { wrapper: StoreProviders }).result;
  const result = openSheet();
  let outcome: JoinRunResult | null | undefined;
  // Not awaited: the run may need timers that only move further down. `outcome` stays undefined
  // until the run ends, which keeps "still running" apart from the null of an abandoned run.
  await act(async () => void result.current.run(teamNos).then((told) => (outcome = told)));
  await act(async () => void whileRunning?.());
  // A second hook has its own empty `progress`; only `isRunning` is shared, through the key made
  // of the contest number.
  const isFoundRunning = openSheet().current.isRunning;
  await act(async () => jest.advanceTimersByTimeAsync(40_000));
  const steps = Object.values(result.current.progress).map(({ step }) => step);
  return { outcome, steps, isFoundRunning };
}

/**
 * The number is the team plus the list's length: a first try of "a" is "a0", the next "a1".
 */
const list = (teamNo: string, status: string) =>
  void entries.push({ entryNo: `${teamNo}${entries.length}`, teamNo, status });

test('the first team that the server refuses ends the run', async () => {
  const { outcome, steps } = await join(['a', 'b', 'c'], (teamNo) =>
    teamNo === 'b' ? { status: 409, body: { message: 'Contest is full' } } : { body: { status: 'paid' } },
  );
  expect(outcome).toMatchObject({ paid: ['a'], stoppedBy: 'failed', error: { message: 'Contest is full' } });
  expect(steps).toEqual(['paid', 'failed', 'skipped']);
  expect(joined).toEqual(['a', 'b']);
});

// "a0" is in the cache before the run and so among the known entries; only "a1" can be the answer
// to this request.
test('a join without an answer is looked for among the new entries, and sent once', async () => {
  list('a', 'rejected'); // an earlier try
  const { outcome } = await join(['a'], () => {
    list('a', 'paid');
    return OFFLINE;
  });
  expect(outcome).toEqual({ paid: ['a'], stoppedBy: null });
  expect(joined).toEqual(['a']);
});

// After this refusal the hook waits with neither an entry number nor the known entries, so the
// team's whole list counts, and the paid "a1" outweighs the rejected "a0".
test('a team that came in unseen is told as joined', async () => {
  list('a', 'rejected');
  const { outcome } = await join(['a'], () => {
    list('a', 'paid'); // by the first of two copies of the request
    return { status: 409, body: { message: 'Team already joined' } };
  });
  expect(outcome).toEqual({ paid: ['a'], stoppedBy: null });
});

test('a sheet that is opened again finds the join still running', async () => {
  const { outcome, isFoundRunning } = await join(['a'], () => {
    setTimeout(() => list('a', 'paid'), 3000);
    return OFFLINE;
  });
  expect(isFoundRunning).toBe(true);
  expect(outcome).toEqual({ paid: ['a'], stoppedBy: null });
  expect(joined).toEqual(['a']);
});

// For six seconds the answers lack the contest although "a0" is paid. Reading them as an empty
// list would end the run as failed.
test('an answer without the contest does not tell that nobody has joined', async () => {
  const { outcome } = await join(['a'], () => {
    list('a', 'paid');
    isContestMissing = true;
    setTimeout(() => (isContestMissing = false), 6000);
    return OFFLINE;
  });
  expect(outcome).toEqual({ paid: ['a'], stoppedBy: null });
});

test('a join that never arrived is told as failed, not as being confirmed', async () => {
  const { outcome } = await join(['a', 'b'], () => OFFLINE);
  expect(outcome).toMatchObject({ paid: [], stoppedBy: 'failed' });
  expect(joined).toEqual(['a']);
});

test('an entry of a contest that was called off is no declined payment', async () => {
  const { outcome } = await join(['a'], () => {
    list('a', 'voided');
    contestStatus = 'cancelled';
    return { body: { status: 'pending_payment' } };
  });
  expect(outcome).toEqual({ paid: [], stoppedBy: 'voided' });
});

test('while the phone is asleep nobody waits: the next team is joined after it wakes', async () => {
  const { outcome } = await join(
    ['a', 'b'],
    (teamNo) => {
      list(teamNo, teamNo === 'a' ? 'pending_payment' : 'paid');
      return { body: { status: 'pending_payment' } };
    },
    () => {
      // Moves the clock ten minutes on without firing a timer, as sleep does. A wait that measured
      // by the clock alone would end in a timeout here.
      jest.setSystemTime(Date.now() + 600_000);
      entries[0]!.status = 'paid';
    },
  );
  expect(outcome).toEqual({ paid: ['a', 'b'], stoppedBy: null });
});

// The listed entry carries team "b", so it can only be found by the entry number from the answer,
// not by the team that was sent.
test('an entry that gets another team while it is paid is told as paid', async () => {
  const { outcome } = await join(['a'], () => {
    entries.push({ entryNo: 'new', teamNo: 'b', status: 'paid' });
    return { body: { entryNo: 'new', status: 'pending_payment' } };
  });
  expect(outcome).toEqual({ paid: ['a'], stoppedBy: null });
});

test('an earlier refusal is no answer to a new entry that is not listed yet', async () => {
  list('a', 'rejected');
  const { outcome, steps } = await join(['a'], () => ({
    body: { entryNo: 'new', status: 'pending_payment' },
  }));
  expect(outcome).toEqual({ paid: [], stoppedBy: 'timeout' });
  expect(steps).toEqual(['timeout']);
});

// Null, not undefined: the run has ended by itself once the session number no longer matched,
// before it came to "b".
test('after a sign-out no further team is joined, and nobody is told', async () => {
  const { outcome } = await join(
    ['a', 'b'],
    () => ({ body: { entryNo: 'x', status: 'pending_payment' } }),
    () => store.dispatch(signOut()),
  );
  expect(outcome).toBeNull();
  expect(joined).toEqual(['a']);
});
