import { AppState } from 'react-native';

type Listener = (active: boolean) => void;

let active = AppState.currentState === 'active';
const listeners = new Set<Listener>();

AppState.addEventListener('change', (state) => {
  if ((state === 'active') === active) return;
  active = !active;
  [...listeners].forEach((listener) => listener(active));
});

/** Whether the app is in the foreground. */
export const isAppActive = (): boolean => active;

/** Called only when the app comes to the foreground or leaves it. Returns the function that ends it. */
export function subscribeToAppActive(listener: Listener): () => void {
  listeners.add(listener);
  return () => {
    listeners.delete(listener);
  };
}
