/*
 * Holds the fast-changing data of the live store: market snapshots, catalog marks, match snapshots
 * and football frames, each with the state of its connection. A frame that is older than the held
 * one or repeats it is dropped and leaves the same objects, so components that read through the
 * hooks at the end do not redraw. Catalog marks go past the slice's reducer and are merged into a
 * plain copy with a cap on their number. Which marks may leave also depends on `shown`, a count
 * outside the store that mounted components keep through useHeldMarks.
 */
import {
  combineReducers,
  createAction,
  createSlice,
  original,
  type PayloadAction,
  type UnknownAction,
} from '@reduxjs/toolkit';
import { useEffect } from 'react';

import type { FootballLiveFrame, FootballLiveState, MatchLiveSnapshot } from '@/market/liveTypes';
import type { CatalogMark, MarketLiveSnapshot } from '@/market/types';

import { useLiveSelector } from './hooks';

/** "unavailable": the server has said that it does not serve this stream. */
export type RealtimeConnectionStatus = 'idle' | 'connecting' | 'open' | 'closed' | 'unavailable';

type Connections = Record<string, RealtimeConnectionStatus>;
/**
 * Hooks cannot be called conditionally, so they accept a missing key and answer with undefined or
 * 'idle'.
 */
type Key = string | null | undefined;

/** A day's catalog has thousands of markets; a phone needs the marks of those it shows. */
export const CATALOG_MARK_CAP = 400;

interface RealtimeState {
  marketSnapshots: Record<string, MarketLiveSnapshot>;
  catalogMarks: Record<string, CatalogMark>;
  /** By market number. */
  connections: Connections;
  catalogConnection: RealtimeConnectionStatus;
  userConnection: RealtimeConnectionStatus;
  userHasUnread: boolean;
}

const initialRealtime: RealtimeState = {
  marketSnapshots: {},
  catalogMarks: {},
  connections: {},
  catalogConnection: 'idle',
  userConnection: 'idle',
  userHasUnread: false,
};

/**
 * Only these fields are compared with the held snapshot; the rest is taken from the new one as it
 * comes.
 */
const SHAREABLE_FIELDS = ['book', 'quote', 'lastPrice', 'trades', 'retail', 'retailDisplay'] as const;

/** Keeps the identity of every part whose content stayed, so that a new book redraws the book alone. */
export function shareSnapshotFields(held: MarketLiveSnapshot, next: MarketLiveSnapshot): MarketLiveSnapshot {
  const shared = { ...next };
  const keep = <Field extends keyof MarketLiveSnapshot>(field: Field) => {
    if (sameContent(held[field], next[field])) shared[field] = held[field];
  };
  SHAREABLE_FIELDS.forEach(keep);
  return shared;
}

/**
 * Compares by JSON text. Equal content with its keys in another order counts as different, which
 * costs a redraw but never keeps an outdated value.
 */
function sameContent(a: unknown, b: unknown): boolean {
  if (a === b) return true;
  if (a === undefined || a === null || b === undefined || b === null) return false;
  return JSON.stringify(a) === JSON.stringify(b);
}

/**
 * Works on a copy, because the held map belongs to the current state. When no tick is taken the
 * held map itself is returned, and realtimeReducer reads that as "nothing changed".
 */
function applyCatalogTicks(
  held: Record<string, CatalogMark>,
  ticks: CatalogMark[],
): Record<string, CatalogMark> {
  const marks = { ...held };
  const room = roomIn(marks);
  let changed = false;
  for (const mark of ticks) {
    const key = mark.marketNo.trim();
    const before = marks[key];
    if (!key || (before && !isNewerMark(mark, before))) continue;
    // Room is made before the mark goes in, so a newcomer is not the one to leave for itself,
    // however old it is. A held market that gets a newer mark needs no room.
    if (!before) room.make();
    marks[key] = mark;
    room.told(key, mark);
    changed = true;
  }
  return changed ? marks : held;
}

/**
 * The time comes first because seq may begin anew: ts 1001 with seq 1 beats ts 1000 with seq 3.
 */
const isNewerMark = (mark: CatalogMark, held: CatalogMark) =>
  mark.ts > held.ts || (mark.ts === held.ts && mark.seq > held.seq);

/**
 * How many mounted users each market number has. It is not part of the state, so resetRealtime
 * leaves it as it is.
 */
const shown = new Map<string, number>();

/** Keeps the marks of markets on the screen: without its mark a card would fall back to an older price. */
export function useHeldMarks(marketNos: readonly Key[]): void {
  // A string as the effect's dependency: a new array with the same numbers at each render does not
  // run the effect again.
  const joined = marketNos.filter(Boolean).join(' ');
  useEffect(() => {
    const keys = joined.split(' ');
    // Counted, not just noted, because two components may show the same market. When one of them
    // unmounts, 2 becomes 1 and the mark is still kept.
    const count = (by: 1 | -1) => keys.forEach((key) => shown.set(key, (shown.get(key) ?? 0) + by));
    count(1);
    return () => {
      count(-1);
      // Entries at zero must go, since readers only ask whether the key is there.
      for (const key of keys) if (shown.get(key) === 0) shown.delete(key);
    };
  }, [joined]);
}

export const isMarketShown = (marketNo: string): boolean => shown.has(marketNo);

/** Lets the stalest marks go, one for each that comes. They are put in order once, for all that one batch brings. */
function roomIn(marks: Record<string, CatalogMark>) {
  let count = Object.keys(marks).length;
  // Stays undefined until the cap is first passed, so a batch that fits sorts nothing.
  let leaving: [key: string, mark: CatalogMark][] | undefined; // the stalest last
  const age = ({ ts }: CatalogMark) => ts ?? 0;
  // Shown markets are left out and so cannot be dropped. Reversing puts the stalest at the end,
  // where pop takes it without moving the others; between equal times the earlier key leaves
  // first.
  const putInOrder = () =>
    Object.entries(marks)
      .filter(([key]) => !shown.has(key))
      .sort(([, a], [, b]) => age(a) - age(b))
      .reverse();

  return {
    make: () => {
      count += 1;
      if (count <= CATALOG_MARK_CAP) return;
      leaving ??= putInOrder();
      let next = leaving.pop();
      while (next && marks[next[0]] !== next[1]) next = leaving.pop(); // told again since
      // With nobody left to go, as when every held market is shown, the map grows past the cap.
      if (!next) return;
      delete marks[next[0]];
      count -= 1;
    },
    told: (key: string, mark: CatalogMark) => {
      // Before the first sort there is nothing to keep up: putInOrder will find this mark in the
      // map.
      if (!leaving || shown.has(key)) return;
      // Binary search in a list that runs from newest to stalest, for the first entry not newer
      // than the mark. With times 30, 20, 10 and a mark of 20 it ends at index 1, so the new mark
      // leaves after the older entry of the same time. An earlier entry of the same market stays
      // in the list, and `make` passes over it.
      let [from, to] = [0, leaving.length];
      while (from < to) {
        const middle = (from + to) >> 1;
        if (age(leaving[middle]![1]) > age(mark)) from = middle + 1;
        else to = middle;
      }
      leaving.splice(from, 0, [key, mark]);
    },
  };
}

export const setCatalogMark = createAction<CatalogMark>('realtime/setCatalogMark');
export const setCatalogMarks = createAction<CatalogMark[]>('realtime/setCatalogMarks');

const realtime = createSlice({
  name: 'realtime',
  initialState: initialRealtime,
  reducers: {
    setMarketSnapshot: (
      state,
      { payload }: PayloadAction<{ marketNo: string; snapshot: MarketLiveSnapshot }>,
    ) => {
      const { marketNo, snapshot } = payload;
      // The plain state instead of the draft, so that comparing and sharing large snapshots does
      // not go through Immer's proxies.
      const held = original(state)?.marketSnapshots[marketNo];
      // A reconnect repeats old frames, and these say nothing about the connection either.
      if (held && held.seq >= snapshot.seq) return;
      state.marketSnapshots[marketNo] = held ? shareSnapshotFields(held, snapshot) : snapshot;
      state.connections[marketNo] = 'open';
    },
    amendMarketSnapshot: (
      { marketSnapshots },
      { payload }: PayloadAction<{ marketNo: string; changes: Partial<MarketLiveSnapshot> }>,
    ) => {
      const held = marketSnapshots[payload.marketNo];
      // Changes only a snapshot that is already held. Unless the changes bring their own seq, the
      // next frame with a higher one still replaces it.
      if (held) Object.assign(held, payload.changes);
    },
    /** Whatever the age of the marks held; null takes one away. */
    amendCatalogMarks: ({ catalogMarks }, { payload }: PayloadAction<Record<string, CatalogMark | null>>) => {
      // The keys are used as given and the cap is not applied. roomIn counts the map afresh for
      // each batch, so it sees what was added or removed here.
      for (const [marketNo, mark] of Object.entries(payload)) {
        if (mark) catalogMarks[marketNo] = mark;
        else delete catalogMarks[marketNo];
      }
    },
    setConnectionStatus: (
      state,
      { payload }: PayloadAction<{ marketNo: string; status: RealtimeConnectionStatus }>,
    ) => {
      state.connections[payload.marketNo] = payload.status;
    },
    setCatalogConnectionStatus: (state, { payload }: PayloadAction<RealtimeConnectionStatus>) => {
      state.catalogConnection = payload;
    },
    setUserConnectionStatus: (state, { payload }: PayloadAction<RealtimeConnectionStatus>) => {
      state.userConnection = payload;
    },
    markUserUnread: (state) => {
      state.userHasUnread = true;
    },
    clearUserUnread: (state) => {
      state.userHasUnread = false;
    },
    clearMarket: (state, { payload: marketNo }: PayloadAction<string>) => {
      delete state.marketSnapshots[marketNo];
      delete state.connections[marketNo];
      delete state.catalogMarks[marketNo];
    },
    resetRealtime: () => initialRealtime,
  },
});

function ticksOf(action: UnknownAction): CatalogMark[] {
  if (setCatalogMarks.match(action)) return action.payload;
  return setCatalogMark.match(action) ? [action.payload] : [];
}

/** Marks come many times a second; drafting and freezing hundreds of them would cost more than the change. */
function realtimeReducer(state: RealtimeState | undefined, action: UnknownAction): RealtimeState {
  const ticks = ticksOf(action);
  // The slice provides the initial state and handles all other actions. It has no case for the two
  // mark actions, so an empty batch passes through it without a change.
  if (!state || ticks.length === 0) return realtime.reducer(state, action);
  const catalogMarks = applyCatalogTicks(state.catalogMarks, ticks);
  return catalogMarks === state.catalogMarks ? state : { ...state, catalogMarks };
}

interface MatchLiveState {
  /** Both by the fixture id of the score provider. */
  snapshots: Record<string, MatchLiveSnapshot>;
  connections: Connections;
}

const initialMatchLive: MatchLiveState = { snapshots: {}, connections: {} };

const matchLive = createSlice({
  name: 'matchLive',
  initialState: initialMatchLive,
  reducers: {
    setMatchSnapshot: (
      state,
      { payload }: PayloadAction<{ externalFixtureId: string; snapshot: MatchLiveSnapshot }>,
    ) => {
      const { externalFixtureId, snapshot } = payload;
      const held = state.snapshots[externalFixtureId];
      // Equal times count as a repeat. The return also comes before the status is set, so a
      // repeated snapshot does not turn a closed connection to 'open'.
      if (held && held.receivedAt >= snapshot.receivedAt) return;
      state.snapshots[externalFixtureId] = snapshot;
      state.connections[externalFixtureId] = 'open';
    },
    setMatchConnectionStatus: (
      state,
      { payload }: PayloadAction<{ externalFixtureId: string; status: RealtimeConnectionStatus }>,
    ) => {
      state.connections[payload.externalFixtureId] = payload.status;
    },
    clearMatch: (state, { payload: externalFixtureId }: PayloadAction<string>) => {
      delete state.snapshots[externalFixtureId];
      delete state.connections[externalFixtureId];
    },
    resetMatchLive: () => initialMatchLive,
  },
});

interface FootballLiveStoreState {
  frames: Record<string, FootballLiveFrame>;
  connection: RealtimeConnectionStatus;
}

const initialFootballLive: FootballLiveStoreState = { frames: {}, connection: 'idle' };

/**
 * `updatedAt` is left out on purpose of the comparison: a frame that differs in nothing else is no
 * news. The type check refuses a wrong name but does not report a missing one, so a new field of
 * the state has to be added here or a change in it alone will be dropped.
 */
const LIVE_STATE_FIELDS = [
  'status',
  'homeScore',
  'awayScore',
  'minute',
  'injuryMinutes',
  'periodLabel',
  'hasLiveData',
  'extraTime',
  'penaltiesHome',
  'penaltiesAway',
] as const satisfies readonly (keyof FootballLiveState)[];

/** Whether both say the same of the match; when they said it does not count. */
export function sameLiveState(a: FootballLiveState, b: FootballLiveState): boolean {
  return LIVE_STATE_FIELDS.every((field) => a[field] === b[field]);
}

/** The match row with the frame's state, or the row itself when the frame is another's, older or tells nothing new. */
export function applyLiveFrame<Row extends { matchId: string; live?: FootballLiveState | null }>(
  row: Row,
  frame: FootballLiveFrame | null | undefined,
): Row {
  if (!frame || frame.matchId !== row.matchId) return row;
  const { live } = row;
  // Equal times pass if the content differs. A row without a time counts as 0, so a frame with a
  // real timestamp is not held to be older.
  if (live && ((live.updatedAt ?? 0) > frame.live.updatedAt || sameLiveState(live, frame.live))) return row;
  return { ...row, live: frame.live };
}

const footballLive = createSlice({
  name: 'footballLive',
  initialState: initialFootballLive,
  reducers: {
    setFootballFrame: (state, { payload: frame }: PayloadAction<FootballLiveFrame>) => {
      const held = state.frames[frame.matchId]?.live;
      // The same rule as in applyLiveFrame; the two have to change together, or a row and the
      // store would disagree about a frame.
      if (held && (held.updatedAt > frame.live.updatedAt || sameLiveState(held, frame.live))) return;
      state.frames[frame.matchId] = frame;
    },
    setFootballConnection: (state, { payload }: PayloadAction<RealtimeConnectionStatus>) => {
      state.connection = payload;
    },
    resetFootballLive: () => initialFootballLive,
  },
});

/**
 * These keys are also part of the paths in the store setup that exempt the large maps from the
 * development checks, so renaming one means changing it there too.
 */
export const liveReducer = combineReducers({
  realtime: realtimeReducer,
  matchLive: matchLive.reducer,
  footballLive: footballLive.reducer,
});

export type LiveState = ReturnType<typeof liveReducer>;

export const {
  setMarketSnapshot,
  amendMarketSnapshot,
  amendCatalogMarks,
  setConnectionStatus,
  setCatalogConnectionStatus,
  setUserConnectionStatus,
  markUserUnread,
  clearUserUnread,
  clearMarket,
  resetRealtime,
} = realtime.actions;
export const { setMatchSnapshot, setMatchConnectionStatus, clearMatch, resetMatchLive } = matchLive.actions;
export const { setFootballFrame, setFootballConnection, resetFootballLive } = footballLive.actions;

/**
 * Returns the held object itself, so a component redraws only when that reference changes.
 */
export const useMarketSnapshot = (marketNo: Key) =>
  useLiveSelector(({ realtime: { marketSnapshots } }) => (marketNo ? marketSnapshots[marketNo] : undefined));
/**
 * Marks that arrive as ticks are stored under the trimmed number, while this looks the number up
 * as given.
 */
export const useCatalogMark = (marketNo: Key) =>
  useLiveSelector(({ realtime: { catalogMarks } }) => (marketNo ? catalogMarks[marketNo] : undefined));
export const useMarketConnectionStatus = (marketNo: Key) =>
  useLiveSelector(({ realtime: { connections } }) => (marketNo && connections[marketNo]) || 'idle');
export const useCatalogConnectionStatus = () => useLiveSelector((state) => state.realtime.catalogConnection);
export const useUserConnectionStatus = () => useLiveSelector((state) => state.realtime.userConnection);
export const useUserHasUnread = () => useLiveSelector((state) => state.realtime.userHasUnread);
export const useMatchLiveSnapshot = (fixtureId: Key) =>
  useLiveSelector(({ matchLive: { snapshots } }) => (fixtureId ? snapshots[fixtureId] : undefined));
export const useMatchConnectionStatus = (fixtureId: Key) =>
  useLiveSelector(({ matchLive: { connections } }) => (fixtureId && connections[fixtureId]) || 'idle');
export const useFootballLiveFrame = (matchId: Key) =>
  useLiveSelector(({ footballLive: { frames } }) => (matchId ? frames[matchId] : undefined));
/**
 * Selects a boolean, so a change from 'connecting' to 'closed' causes no redraw.
 */
export const useFootballLiveConnected = () =>
  useLiveSelector((state) => state.footballLive.connection === 'open');
