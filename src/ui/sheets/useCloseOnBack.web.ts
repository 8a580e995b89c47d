import { useEffect } from 'react';

/** What is open, the topmost last. */
const closers: (() => void)[] = [];

function onKeyDown(event: KeyboardEvent) {
  if (event.key !== 'Escape' || event.defaultPrevented) return;
  if (document.querySelector('[aria-modal="true"]')) return; // a dialog over the sheet, which closes itself
  closers.at(-1)?.();
}

/** The Escape key closes what lies on top. */
export function useCloseOnBack(open: boolean, close: () => void) {
  useEffect(() => {
    if (!open) return undefined;
    if (closers.length === 0) document.addEventListener('keydown', onKeyDown);
    closers.push(close);
    return () => {
      closers.splice(closers.indexOf(close), 1);
      if (closers.length === 0) document.removeEventListener('keydown', onKeyDown);
    };
  }, [open, close]);
}
