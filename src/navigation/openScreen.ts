import { type Href, router } from 'expo-router';

let closeSheets = () => {};

/** The host of the sheets hands in how they close, since not everybody who opens a screen stands among them. */
export function provideCloseSheets(close: () => void): void {
  closeSheets = close;
}

/** For a screen that the app opens by itself: whatever sheet the user has open would lie over it. */
export function openScreen(href: Href, how: 'push' | 'replace' = 'push'): void {
  closeSheets();
  router[how](href);
}
