import { useLayoutEffect } from 'react';

/** What is open, the topmost last. */
const closers: (() => void)[] = [];

function onKeyDown(event: KeyboardEvent) {
  if (event.key !== 'Escape' || event.isComposing || event.repeat) return;
  closers.at(-1)?.();
}

/** The Escape key closes what lies on top. */
export function useCloseOnBack(open: boolean, close: () => void) {
  // With the first drawing: a key may follow at once.
  useLayoutEffect(() => {
    if (!open) return undefined;
    // On its way down: a text field keeps the keys that are pressed in it to itself.
    if (closers.length === 0) document.addEventListener('keydown', onKeyDown, true);
    closers.push(close);
    return () => {
      closers.splice(closers.indexOf(close), 1);
      if (closers.length === 0) document.removeEventListener('keydown', onKeyDown, true);
    };
  }, [open, close]);
}
