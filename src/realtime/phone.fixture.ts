/** The phone that the live channels run on in tests: its clock, its sockets, and whether the app is in front. */
import { setTimeout as really } from 'node:timers/promises';

import { act } from '@testing-library/react-native';
import { AppState } from 'react-native';
import { WebSocket as NodeWebSocket } from 'ws';

import { liveStore, store } from '@/core/store';
import { resetRealtime } from '@/core/store/live';

import { type LiveServer, startLiveServer } from './liveServer.fixture';

/** The store tells of answered requests once a frame, by the clock it was made under, which no longer runs here. */
const NEXT_FRAME = { type: 'frame' };

/** Lets `ms` go by on the phone. The sockets are real and need real time in between. */
export async function pass(ms: number) {
  const step = Math.min(ms, 500);
  for (let gone = 0; gone < ms; gone += step) {
    await act(async () => {
      await jest.advanceTimersByTimeAsync(step);
      await really(2);
      store.dispatch(NEXT_FRAME);
    });
  }
}

/** Short steps leave the sockets more real time before `withinMs` have gone by on the phone. */
export async function eventually(check: () => void, withinMs = 20_000, stepMs = 100) {
  for (let gone = 0; gone < withinMs; gone += stepMs) {
    try {
      check();
      return;
    } catch {
      await pass(stepMs);
    }
  }
  check();
}

interface AppStateMock {
  addEventListener: (this: void, event: 'change', listener: (state: string) => void) => unknown;
}

export function setAppState(state: 'active' | 'background') {
  const { calls } = jest.mocked<AppStateMock>(AppState).addEventListener.mock;
  act(() => calls.forEach(([, listener]) => listener(state)));
}

/** A phone in use, and the server that it talks to. */
export async function startPhone(): Promise<LiveServer> {
  jest.runOnlyPendingTimers(); // the next clock knows nothing of them, and whoever set them waits for ever
  jest.useFakeTimers({ doNotFake: ['nextTick', 'setImmediate', 'queueMicrotask'] });
  globalThis.WebSocket = NodeWebSocket as never;
  const server = await startLiveServer();
  process.env.EXPO_PUBLIC_REALTIME_WS_URL = `ws://localhost:${server.port}`;
  process.env.EXPO_PUBLIC_USER_APP_ORIGIN = 'http://localhost';
  process.env.EXPO_PUBLIC_USER_API_BASE_URL = 'http://localhost';
  liveStore.dispatch(resetRealtime());
  setAppState('active');
  return server;
}
