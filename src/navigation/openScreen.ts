import { type Href, router } from 'expo-router';

const openSheets = new Set<() => void>();

/** For an open sheet: how it closes. The function it gets takes that back. */
export function holdOpenSheet(close: () => void): () => void {
  openSheets.add(close);
  return () => void openSheets.delete(close);
}

export const closeSheets = () => openSheets.forEach((close) => close());

/** For a screen that the app opens by itself: whatever sheet the user has open would lie over it. */
export function openScreen(href: Href, how: 'push' | 'replace' = 'push'): void {
  closeSheets();
  router[how](href);
}
