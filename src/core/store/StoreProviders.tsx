/*
 * Puts two Redux stores around the children. The live store gets a context of its own, because a
 * second provider on the default context would hide the first from everything inside.
 */
import type { ReactNode } from 'react';
import { Provider } from 'react-redux';

import {
  liveStore as appLiveStore,
  LiveStoreContext,
  store as appStore,
  type AppStore,
  type LiveStore,
} from '.';

interface Props {
  children: ReactNode;
  store?: AppStore;
  liveStore?: LiveStore;
}

/** Both stores, without waiting for the stored preferences; `PersistenceGate` does that. */
export function StoreProviders({ children, store = appStore, liveStore = appLiveStore }: Props) {
  return (
    <Provider store={store}>
      <Provider store={liveStore} context={LiveStoreContext}>
        {children}
      </Provider>
    </Provider>
  );
}
