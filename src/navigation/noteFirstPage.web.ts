import type { useNavigationContainerRef } from 'expo-router';

/**
 * Where the app is drawn at once, the router has kept the first page before that was there: by its address alone, from
 * which Back would build it anew, without what was typed and chosen on it. Told of the same state again, it keeps the page.
 */
export function noteFirstPage(container: ReturnType<typeof useNavigationContainerRef>): () => void {
  const onceItListens = setTimeout(() => container.resetRoot({ ...container.getRootState() }));
  return () => clearTimeout(onceItListens);
}
