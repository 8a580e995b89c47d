import { use, useCallback, useEffect, useRef } from 'react';

import { useStableCallback } from '@/core/useStableCallback';
import { useOptionalIsFocused } from '@/navigation/useOptionalIsFocused';

import { SheetOpenContext } from './sheets/SheetContent';

const nothing = () => {};

/**
 * For a form that waits for an answer: tells at any moment whether it is still before the user, who may have closed its
 * sheet or left its screen. `onLeave` runs when that happens.
 */
export function useStillHere(onLeave = nothing): () => boolean {
  const isOpen = use(SheetOpenContext);
  const isShown = useOptionalIsFocused() && isOpen;
  const isHere = useRef(false);
  const leave = useStableCallback(onLeave);
  useEffect(() => {
    if (!isShown) return undefined;
    isHere.current = true;
    return () => {
      isHere.current = false;
      leave();
    };
  }, [isShown, leave]);
  return useCallback(() => isHere.current, []);
}
