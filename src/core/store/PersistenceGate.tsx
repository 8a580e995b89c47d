import { useSyncExternalStore, type ReactNode } from 'react';

import { persistor } from '.';

/**
 * Draws nothing until the stored preferences are back, so that no frame shows the wrong theme or language. They mostly
 * are by the first render, which then draws the app at once.
 */
export function PersistenceGate({ children }: { children: ReactNode }) {
  const isOpen = useSyncExternalStore(subscribe, isRestored, isRestored);
  return isOpen ? children : null;
}

const subscribe = (listener: () => void) => persistor.subscribe(listener);
const isRestored = () => persistor.getState().bootstrapped;
