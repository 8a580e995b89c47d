import { useSyncExternalStore } from 'react';

import { createSignal } from './signal';

/** One value that code outside React reads and changes at once; it is replaced whole, never changed in place. */
export interface ModuleStore<Value> {
  get: () => Value;
  /** Tells the subscribers, unless this very value is already held. */
  set: (next: Value) => void;
  subscribe: (listener: () => void) => () => void;
}

export function createModuleStore<Value>(initial: Value): ModuleStore<Value> {
  let value = initial;
  const changed = createSignal();
  return {
    get: () => value,
    set: (next) => {
      if (Object.is(next, value)) return;
      value = next;
      changed.emit();
    },
    subscribe: changed.subscribe,
  };
}

export function useModuleStore<Value>(store: ModuleStore<Value>): Value {
  return useSyncExternalStore(store.subscribe, store.get, store.get);
}
