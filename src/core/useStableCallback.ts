import { useCallback, useLayoutEffect, useRef } from 'react';

/**
 * The same function at every draw, which runs the latest one. React's own `useEffectEvent` keeps the first draw's
 * values in components wrapped in `memo` (seen in 19.2).
 */
export function useStableCallback<Args extends unknown[], Result>(
  callback: (...args: Args) => Result,
): (...args: Args) => Result {
  const latest = useRef(callback);
  useLayoutEffect(() => {
    latest.current = callback;
  });
  return useCallback((...args: Args) => latest.current(...args), []);
}
