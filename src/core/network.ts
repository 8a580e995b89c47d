import { type RootState, store } from '@/core/store';
import { selectIsConnected, selectIsOffline } from '@/core/store/network';

const watch = (isUp: (state: RootState) => boolean) => (listener: (up: boolean) => void) => {
  let wasUp = isUp(store.getState());
  return store.subscribe(() => {
    if (isUp(store.getState()) === wasUp) return;
    wasUp = !wasUp;
    listener(wasUp);
  });
};

/** Tells when the phone loses its network and when it has one again. Returns the function that ends it. */
export const watchNetwork = watch((state) => selectIsConnected(state) !== false);

/** Tells the same of the way to our servers, which a network alone doesn't open. */
export const watchLine = watch((state) => !selectIsOffline(state));
