/*
 * Runs the round hooks together against a fake server and moves the timers by hand, to see what a
 * table shows and how often it asks. The first tests cover a pausing game and phones whose clock
 * is off; there the server's times are the phone's time less its lead. The last one follows a
 * table from round 7 to round 8 through an answer without a round. Store and learned server time
 * can outlast a test, so the order of the tests matters.
 */
import { act, renderHook, waitFor } from '@testing-library/react-native';

import { getLoginPlacements } from '@/api/releases';
import { serve } from '@/auth/fakeServer.fixture';
import { userApi } from '@/core/requestCache';
import { getServerNowMs } from '@/core/serversTime';
import { store } from '@/core/store';
import { StoreProviders } from '@/core/store/StoreProviders';

import { useRoundReveal } from './reveal';
import { retainableMetadata, roundTiming } from './roundClock';
import type { CasinoGameMetadata } from './roundDocument';
import { type CasinoRoundBundle, useCasinoRound } from './useCasinoRound';
import { useRoundPhase } from './useRoundPhase';
import { useTableClock } from './useTableClock';

/**
 * Kept outside the hook's callback, as a new `parse` on each render would have the document read
 * anew each time. It checks nothing, so the tests can leave fields out.
 */
const PLAIN: CasinoRoundBundle<CasinoGameMetadata> = {
  parse: (document) => document as CasinoGameMetadata,
  timing: roundTiming,
  retainable: retainableMetadata,
};

test('a game that pauses is not asked again and again for its next round', async () => {
  const minutesAgo = (minutes: number) => new Date(Date.now() - minutes * 60_000).toISOString();
  const round = { roundNo: '7', opensAt: minutesAgo(6), closesAt: minutesAgo(5) };
  // Without `roundSeconds` or `bettingSeconds` the backstop is 0 and nothing polls. A second
  // request could only come from looking for results or markets, which stops once an answer is
  // over 30 seconds past the close; here it is 5 minutes.
  const metadata = { game: 'dice', questions: [], intervalSeconds: 5, currentRound: round, lastRound: round };
  const requests = serve({ 'GET /v1/casino/dice/round': { body: { data: { metadata, markets: [] } } } });
  const table = renderHook(() => useCasinoRound('dice', PLAIN), { wrapper: StoreProviders });
  await waitFor(() => expect(table.result.current.meta?.currentRound?.roundNo).toBe('7'));
  await act(async () => jest.advanceTimersByTimeAsync(15_000));
  expect(requests).toHaveLength(1);
});

/** What the table says of a round that takes bets for 55 seconds, by default for another 40. */
async function openTable(phoneAheadMs: number, opensInSeconds = -15, lastRoundNo = '6') {
  // Reads the clock at each call, so that the login answer tells the servers' time of that moment,
  // not of the table's opening.
  const inSeconds = (seconds: number) => new Date(Date.now() - phoneAheadMs + seconds * 1000).toISOString();
  const round = {
    roundNo: '7',
    opensAt: inSeconds(opensInSeconds),
    closesAt: inSeconds(opensInSeconds + 55),
  };
  const lastRound = { ...round, roundNo: lastRoundNo };
  const metadata = { game: 'dice', questions: [], intervalSeconds: 5, currentRound: round, lastRound };
  const requests = serve({
    'GET /v1/casino/dice/round': { body: { data: { metadata, markets: [] } } },
    'GET /v1/app/login-popup': () => ({ body: { data: { serverTime: inSeconds(0) } } }),
  });
  const useTable = () => {
    const { meta, timing, intervalSeconds } = useCasinoRound('dice', PLAIN);
    const status = useRoundPhase(meta, timing);
    const currentRound = meta?.currentRound ?? null;
    const rollsAt = timing?.rollsAt ?? null;
    const { clockLabel } = useTableClock({ currentRound, rollsAt, status, intervalSeconds });
    return { says: [status, clockLabel], told: useRoundReveal(meta, status)?.roundNo };
  };
  // Drops answers kept from the test before, which would otherwise be there at the first render.
  store.dispatch(userApi.util.resetApiState());
  const table = renderHook(useTable, { wrapper: StoreProviders });
  const pass = (ms: number) => act(() => jest.advanceTimersByTimeAsync(ms));
  await pass(100);
  // Getters, since `result.current` is replaced on each render.
  return { pass, says: () => table.result.current.says, told: () => table.result.current.told, requests };
}

// 'locked' shows only while the servers' time is unknown; once it is known, `useRoundPhase` turns
// it into 'closed'.
test.each([-300_000, 300_000])(
  'a phone that is %i ms ahead, and does not know by how much, says that its clock is off',
  async (aheadMs) => expect((await openTable(aheadMs)).says()[0]).toBe('locked'),
);

test.each([-300_000, -30_000, 0, 30_000, 60_000, 300_000])(
  'on a phone that is %i ms ahead a round goes by the servers’ clock',
  async (aheadMs) => {
    const { says, told, pass, requests } = await openTable(aheadMs);
    // This answer carries `serverTime`, from which the phone learns its lead.
    await act(async () => void (await getLoginPlacements()));
    // 55 - 15 = 40 seconds were left, and 0.1 has passed: 39.9 reads as 0:39.
    expect(says()).toEqual(['open', '0:39']);
    // Ends 0.1 seconds before the close; the next 200 ms cross it.
    await pass(39_800);
    expect(says()[0]).toBe('open');
    await pass(200);
    expect(says()[0]).toBe('rolling');
    // Emptied in place, so that only requests made from the roll on are counted.
    requests.length = 0;
    await pass(2000);
    expect(requests).toHaveLength(1); // for the result
    await pass(8000);
    expect([says()[0], told()]).toEqual(['closed', undefined]); // not the result of the round before
  },
);

// In the second case 20 of the 140 seconds are the copy's age. Taken as the phone's lead, 140
// would put the table 20 seconds too early, before the round opens.
test.each<[string, number, Record<string, string>]>([
  ['learns the time by its own answer', 120_000, {}],
  ['learns none from a copy that was kept on the way', 140_000, { Age: '20' }],
])('a table whose phone was set meanwhile %s', async (_case, agoMs, more) => {
  const headers = jest.spyOn(Response.prototype, 'headers', 'get');
  headers.mockImplementation(
    () => new Headers({ Date: new Date(Date.now() - agoMs).toUTCString(), ...more }),
  );
  // The Date header has whole seconds only, so the label may be one second higher.
  expect((await openTable(120_000)).says()).toEqual(['open', expect.stringMatching(/^0:(39|40)$/)]);
  headers.mockRestore();
});

// Nothing here tells the servers' time: the lead of 120 seconds is the one learned in the tests
// above. Round 6 comes right before round 7 and is told; round 5 is not.
test.each([
  ['6', '6'],
  ['5', undefined],
])(
  'a game that pauses for minutes is no fault of a clock whose time is known; of round %s it tells %s',
  async (lastRoundNo, toldNo) => {
    const { says, told } = await openTable(120_000, 150, lastRoundNo);
    expect(says()).toEqual(['closed', expect.stringMatching(/^2:(29|30)$/)]);
    expect(told()).toBe(toldNo);
  },
);

test.each([
  ['stay until the next ones are there', true],
  ['go with it', false],
])('a table asks once a round and keeps it while none can be read; its questions %s', async (_case, stay) => {
  const beginsAtMs = getServerNowMs();
  const inSeconds = (seconds: number) => new Date(beginsAtMs + seconds * 1000).toISOString();
  const market = (marketNo: string, categorySlug: string, opensInSeconds: number, status = 'open') => ({
    marketNo,
    categorySlug,
    status,
    opensAt: inSeconds(opensInSeconds),
  });
  const round = (roundNo: string, opensInSeconds: number, ...markets: object[]) => {
    const [opensAt, closesAt] = [opensInSeconds, opensInSeconds + 50].map(inSeconds);
    const questions = [{ slug: 'sum_gt_7' }, { slug: 'sum_eq_7' }];
    const currentRound = { roundNo, opensAt, closesAt };
    const metadata = { game: 'dice', questions, roundSeconds: 60, intervalSeconds: 5, currentRound };
    return { metadata: { ...metadata, lastRound: null }, markets };
  };
  // Only markets 1 and 2 count: 3 opened with an earlier round and 4 is settled. They show as 2, 1
  // because the questions name `sum_gt_7` first.
  let answer: object = round(
    '7',
    0,
    market('1', 'sum_eq_7', 0),
    market('2', 'sum_gt_7', 0),
    market('3', 'sum_gt_7', -60),
    market('4', 'sum_lt_7', 0, 'settled'),
  );
  const requests = serve({ 'GET /v1/casino/dice/round': () => ({ body: { data: answer } }) });
  store.dispatch(userApi.util.resetApiState());
  // With `chaseRounds` off, new rounds come by the 60-second poll alone, while markets are still
  // looked for at the opening.
  const bundle = { ...PLAIN, chaseRounds: false, chaseOpenMarkets: true, holdStaleMarkets: stay };
  const table = renderHook(() => useCasinoRound('dice', bundle), { wrapper: StoreProviders });
  const shownAt = async (seconds: number) => {
    // Waits until a fixed moment after the start, so the seconds given must rise from call to
    // call.
    await act(() => jest.advanceTimersByTimeAsync(beginsAtMs + seconds * 1000 - getServerNowMs()));
    const { meta, markets, marketsStale } = table.result.current;
    return [meta?.currentRound?.roundNo, markets.map(({ id }) => id), marketsStale];
  };

  expect(await shownAt(1)).toEqual(['7', ['2', '1'], false]);
  answer = { metadata: null, markets: [] };
  // The poll at about 60 seconds brought no round, so the held one stays with its markets in both
  // cases; only the flag differs.
  expect(await shownAt(65)).toEqual(['7', ['2', '1'], stay]);
  expect(requests).toHaveLength(2);
  // By now `retainable` has let go of round 7, but polling keeps its last pace and finds round 8
  // at about 120 seconds.
  expect(await shownAt(80)).toEqual([undefined, [], false]);
  answer = round('8', 100);
  // Round 8 is fresh but has no markets yet, so the old ones show only where they may stay.
  expect(await shownAt(121)).toEqual(['8', stay ? ['2', '1'] : [], stay]);
  answer = round('8', 100, market('5', 'sum_gt_7', 100));
  expect(await shownAt(123)).toEqual(['8', ['5'], false]); // long before the next regular request
});
