import { store } from '@/core/store';

import { hydrateAuth } from './sessionOperations';

let isBegun = false;

/** Restores the session of the last run while the rest of the app is still being loaded. */
export function beginSession(): Promise<void> {
  isBegun = true;
  return store.dispatch(hydrateAuth());
}

/** For the provider, whose task it is otherwise. */
export function takeBegunSession(): boolean {
  const wasBegun = isBegun;
  isBegun = false;
  return wasBegun;
}
