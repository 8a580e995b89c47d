import { useEffect, useState } from 'react';

import { useIsFirstScreenDrawn } from '@/ui/frames/firstScreen';

/** For a screen that doesn't tell, and for whatever stands in place of one that failed. */
const LONGEST_MS = 600;

/** Whether the splash still lies over the app once that is open. */
export function useSplashCover(isOpen: boolean): boolean {
  const isDrawn = useIsFirstScreenDrawn();
  const [isOverdue, setOverdue] = useState(false);
  useEffect(() => {
    if (!isOpen) return undefined;
    const timer = setTimeout(() => setOverdue(true), LONGEST_MS);
    return () => clearTimeout(timer);
  }, [isOpen]);
  return !isDrawn && !isOverdue;
}
