import { useEffect } from 'react';
import { Platform } from 'react-native';

/** Who goes on by keyboard finds the focus where it was, once a part of the screen is `covered` no more. */
export function useFocusOnReturn(covered: boolean): void {
  useEffect(() => {
    if (!covered || Platform.OS !== 'web') return undefined;
    const before = document.activeElement;
    return () => {
      if (before instanceof HTMLElement) before.focus({ preventScroll: true });
    };
  }, [covered]);
}
