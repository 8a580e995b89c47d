/** Which rows of a list the user sees: only they are worth a stream of their own. */
import { createContext, use, useCallback, useSyncExternalStore } from 'react';

import { createModuleStore } from '@/core/moduleStore';

export interface OnScreenRows {
  has: (eventNo: string) => boolean;
  /** Replaces them all. */
  set: (eventNos: readonly string[]) => void;
  subscribe: (listener: () => void) => () => void;
}

export function createOnScreenRows(): OnScreenRows {
  const shown = createModuleStore<ReadonlySet<string>>(new Set());
  return {
    has: (eventNo) => shown.get().has(eventNo),
    set: (eventNos) => shown.set(new Set(eventNos)),
    subscribe: shown.subscribe,
  };
}

export const OnScreenRowsContext = createContext<OnScreenRows | null>(null);

const subscribeToNothing = () => () => {};

/** True also for a card that stands in no list. */
export function useRowOnScreen(eventNo: string): boolean {
  const rows = use(OnScreenRowsContext);
  const isShown = useCallback(() => rows?.has(eventNo) ?? true, [rows, eventNo]);
  return useSyncExternalStore(rows?.subscribe ?? subscribeToNothing, isShown, isShown);
}
