/*
 * Checks what the live store takes and what it drops: older or repeated data has to leave the held
 * objects in place. Identity is compared with `toBe` where it matters, because an unchanged
 * reference is what spares a component from drawing again. Each test builds its own stores, so
 * none sees the data of another.
 */
import fc from 'fast-check';

import type { FootballLiveFrame, MatchLiveSnapshot } from '@/market/liveTypes';
import type { CatalogMark, MarketLiveSnapshot } from '@/market/types';

import { makeLiveStore } from '.';
import {
  applyLiveFrame,
  CATALOG_MARK_CAP,
  setCatalogMark,
  setCatalogMarks,
  setConnectionStatus,
  setFootballFrame,
  setMarketSnapshot,
  setMatchSnapshot,
} from './live';

const mark = (marketNo: string, ts: number, seq = 1): CatalogMark => ({ v: 1, marketNo, ts, seq });

/**
 * Each call builds a new `quote` with equal content, so a test can tell a shared object from an
 * equal one.
 */
const snapshot = (seq: number, bid: string) =>
  ({
    seq,
    marketNo: '101',
    quote: { yes: '6.00', no: '4.00' },
    book: { bids: [{ price: bid }] },
  }) as unknown as MarketLiveSnapshot;

const football = (updatedAt: number, homeScore: number): FootballLiveFrame => ({
  matchId: 'm',
  seq: updatedAt,
  live: {
    status: 'live',
    homeScore,
    awayScore: 0,
    minute: 12,
    injuryMinutes: null,
    periodLabel: null,
    hasLiveData: true,
    extraTime: false,
    penaltiesHome: null,
    penaltiesAway: null,
    updatedAt,
  },
});

test('only a newer market snapshot is taken, and says that the market is live', () => {
  const store = makeLiveStore();
  const read = () => store.getState().realtime;
  const send = (next: MarketLiveSnapshot) =>
    store.dispatch(setMarketSnapshot({ marketNo: '101', snapshot: next }));

  send(snapshot(6, '5.90'));
  const held = read().marketSnapshots['101'];
  // Closed by hand, so that a snapshot wrongly taken below would show itself by setting the status
  // back to 'open'.
  store.dispatch(setConnectionStatus({ marketNo: '101', status: 'closed' }));
  send(snapshot(5, '1.00'));
  send(snapshot(6, '1.00'));
  expect(read().marketSnapshots['101']).toBe(held);
  expect(read().connections['101']).toBe('closed');

  send(snapshot(7, '5.95'));
  const next = read().marketSnapshots['101'];
  expect(next?.book).toEqual({ bids: [{ price: '5.95' }] });
  expect(next?.quote).toBe(held?.quote); // so what shows only the quote does not draw again
  expect(read().connections['101']).toBe('open');
});

// The held mark has ts 1000 and seq 3. The time decides first, and seq counts only between marks
// of the same time.
test.each([
  ['the same again', 1000, 3, false],
  ['a later one of the same moment', 1000, 4, true],
  ['an older one with a higher number', 999, 9, false],
  ['a newer one whose count began anew', 1001, 1, true],
])('catalog mark: %s', (_case, ts, seq, isTaken) => {
  const store = makeLiveStore();
  store.dispatch(setCatalogMark(mark('7', 1000, 3)));
  // The spaces around the number must not lead to a second key.
  const next = mark(' 7 ', ts, seq);
  store.dispatch(setCatalogMark(next));
  const { catalogMarks } = store.getState().realtime;
  expect(Object.keys(catalogMarks)).toEqual(['7']);
  expect(catalogMarks['7'] === next).toBe(isTaken);
});

test('a full catalog lets the stalest mark go, also within one batch', () => {
  const store = makeLiveStore();
  // m5 has ts 1 and the others have 100 to 499, so m5 is the stalest although it is not the first.
  const markets = Array.from({ length: CATALOG_MARK_CAP }, (_, i) => mark(`m${i}`, i === 5 ? 1 : 100 + i));
  // The blank number is skipped, 'new' is one more than the cap and pushes m5 out, and m9 merely
  // renews a held mark, so it needs no room.
  store.dispatch(setCatalogMarks([...markets, mark(' ', 999), mark('new', 999), mark('m9', 999)]));
  const { catalogMarks } = store.getState().realtime;
  expect(Object.keys(catalogMarks)).toHaveLength(CATALOG_MARK_CAP);
  expect(catalogMarks).not.toHaveProperty('m5');
  expect(catalogMarks).toHaveProperty('new');

  // With m5 gone, m0 at ts 100 is next to leave.
  store.dispatch(setCatalogMark(mark('newer', 1000)));
  expect(store.getState().realtime.catalogMarks).not.toHaveProperty('m0');
});

test('a batch leaves the same marks as its marks one by one', () => {
  // Those of the stalest markets and of new ones, all at moments of their own.
  const no = fc.oneof(fc.nat(40), fc.integer({ min: CATALOG_MARK_CAP, max: CATALOG_MARK_CAP + 40 }));
  // These moments are odd, 1 to 301, and those in `full` are even, so no two marks tie. Between
  // equal moments the order of the keys would decide who leaves, and that can differ between a
  // batch and single marks.
  const anyMark = fc.record({ no, ts: fc.nat(150).map((at) => at * 2 + 1) });
  const anyMarks = fc.uniqueArray(anyMark, { minLength: 1, maxLength: 120, selector: ({ ts }) => ts });
  const full = Array.from({ length: CATALOG_MARK_CAP }, (_, i) => mark(`m${i}`, i * 2));
  fc.assert(
    fc.property(anyMarks, (told) => {
      const marks = told.map(({ no, ts }, at) => mark(`m${no}`, ts, at));
      const [together, single] = [makeLiveStore(), makeLiveStore()];
      // Both stores start at the cap, so each market that is new to them forces another one out.
      for (const store of [together, single]) store.dispatch(setCatalogMarks(full));
      together.dispatch(setCatalogMarks(marks));
      for (const one of marks) single.dispatch(setCatalogMark(one));
      expect(together.getState().realtime.catalogMarks).toEqual(single.getState().realtime.catalogMarks);
    }),
    { numRuns: 30 },
  );
});

test('a match snapshot read at the same moment is dropped', () => {
  const store = makeLiveStore();
  const first = { receivedAt: 5 } as MatchLiveSnapshot;
  // The copy has the same content but is another object, so the last check can tell which of the
  // two is held.
  for (const next of [first, { ...first }]) {
    store.dispatch(setMatchSnapshot({ externalFixtureId: 'f', snapshot: next }));
  }
  expect(store.getState().matchLive).toEqual({ snapshots: { f: first }, connections: { f: 'open' } });
  expect(store.getState().matchLive.snapshots.f).toBe(first);
});

// The held frame says 1:0 at moment 10. The goal has the same moment and is still taken because
// its content differs; the frame of moment 20 is newer but repeats the score, so it is dropped.
test.each([
  ['a goal', football(10, 2), true],
  ['an older state', football(9, 2), false],
  ['nothing new', football(20, 1), false],
])('football: %s', (_case, next, isTaken) => {
  const store = makeLiveStore();
  const held = football(10, 1);
  store.dispatch(setFootballFrame(held));
  store.dispatch(setFootballFrame(next));
  expect(store.getState().footballLive.frames.m).toBe(isTaken ? next : held);

  // The same rule has to hold for a row: one without a live state takes any frame of its match,
  // and one of another match takes none.
  const row = { matchId: 'm', live: held.live, title: 'A–B' };
  expect(applyLiveFrame(row, next)).toEqual(isTaken ? { ...row, live: next.live } : row);
  expect(applyLiveFrame({ ...row, live: null }, next).live).toBe(next.live);
  expect(applyLiveFrame({ ...row, matchId: 'other' }, next).live).toBe(held.live);
});
