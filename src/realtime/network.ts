import { store } from '@/core/store';
import { selectIsConnected } from '@/core/store/network';

/** Tells when the phone loses its network and when it has one again. Returns the function that ends it. */
export function watchNetwork(listener: (connected: boolean) => void): () => void {
  const isConnected = () => selectIsConnected(store.getState()) !== false;
  let connected = isConnected();
  return store.subscribe(() => {
    if (isConnected() === connected) return;
    connected = !connected;
    listener(connected);
  });
}
