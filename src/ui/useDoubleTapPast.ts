import { useEffect, useState } from 'react';

const DOUBLE_TAP_MS = 400;

/**
 * False at first: the second half of a double tap on what opened a dialog or a sheet would fall beside it, and close it
 * again.
 */
export function useDoubleTapPast(open = true): boolean {
  const [isPast, setIsPast] = useState(false);
  useEffect(() => {
    if (!open) return undefined;
    const timer = setTimeout(() => setIsPast(true), DOUBLE_TAP_MS);
    return () => {
      clearTimeout(timer);
      setIsPast(false);
    };
  }, [open]);
  return isPast;
}
