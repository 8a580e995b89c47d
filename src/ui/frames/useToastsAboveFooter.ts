import { useEffect, useState } from 'react';

import { useUiActions } from '@/core/store/ui';
import { useOptionalIsFocused } from '@/navigation/useOptionalIsFocused';

/**
 * Keeps toasts off the fixed bar at a screen's lower edge, as long as it isn't `covered`. Takes how far the bar reaches
 * up from there.
 */
export function useToastsAboveFooter(covered = false): (height: number) => void {
  const { setToastBottomAnchorHeight } = useUiActions();
  const isFocused = useOptionalIsFocused(); // a screen that is opened from here has no such bar
  const [height, setHeight] = useState(0);
  useEffect(() => {
    if (!isFocused || covered) return undefined;
    setToastBottomAnchorHeight(height);
    return () => void setToastBottomAnchorHeight(0);
  }, [isFocused, covered, height, setToastBottomAnchorHeight]);
  return setHeight;
}
