import { useSyncExternalStore } from 'react';

/** Less than any keyboard, and more than the bars that come and go as a page is scrolled. */
const LOWEST_PX = 120;

function subscribe(onChange: () => void) {
  const seen = globalThis.visualViewport;
  seen?.addEventListener('resize', onChange);
  return () => seen?.removeEventListener('resize', onChange);
}

/** A phone's browser lays its keyboard over the page: the page stays as high, but less of it is seen. */
function coveredHeight() {
  const seen = globalThis.visualViewport;
  const covered = seen ? Math.round(globalThis.innerHeight - seen.height * seen.scale) : 0;
  return covered >= LOWEST_PX ? covered : 0;
}

export const useBrowserKeyboardHeight = (): number => useSyncExternalStore(subscribe, coveredHeight);
