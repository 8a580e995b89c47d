import { store } from '@/core/store';

import { hydrateAuth } from './sessionOperations';

let isBegun = false;
let isTaken = false;

/** Restores the session of the last run while the rest of the app is still being loaded. */
export function beginSession(): Promise<void> {
  isBegun = true;
  return store.dispatch(hydrateAuth());
}

/** For the provider, whose task it is otherwise. */
export function takeBegunSession(): boolean {
  const wasBegun = isBegun;
  isBegun = false;
  isTaken = true;
  return wasBegun;
}

/** Whether the provider has been there, and the session is its affair. */
export const isSessionTaken = () => isTaken;
