import { useEffect, useState } from 'react';

/** Until a dialog or a sheet can have been seen. */
const SEEN_MS = 400;

/**
 * False at first: the second half of a double tap on what opened a dialog or a sheet would fall beside it, and close it
 * again.
 */
export function useDoubleTapPast(open = true, forMs = SEEN_MS): boolean {
  const [isPast, setIsPast] = useState(false);
  useEffect(() => {
    if (!open) return undefined;
    const timer = setTimeout(() => setIsPast(true), forMs);
    return () => {
      clearTimeout(timer);
      setIsPast(false);
    };
  }, [open, forMs]);
  return isPast;
}
