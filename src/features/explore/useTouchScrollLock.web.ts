import { type RefObject, useCallback, useEffect, useRef } from 'react';
import type { View } from 'react-native';

/** Keeps the browser from scrolling the row with the finger that drags one of its tabs. */
export function useTouchScrollLock(target: RefObject<View | null>) {
  const locked = useRef(false);
  useEffect(() => {
    const element = target.current as unknown as HTMLElement | null;
    // There from the start: the browser decides at the first touch whether it has to ask.
    const hold = (event: TouchEvent) => {
      if (locked.current && event.cancelable) event.preventDefault();
    };
    element?.addEventListener('touchmove', hold, { passive: false });
    return () => element?.removeEventListener('touchmove', hold);
  }, [target]);
  return useCallback((lock: boolean) => {
    locked.current = lock;
  }, []);
}
