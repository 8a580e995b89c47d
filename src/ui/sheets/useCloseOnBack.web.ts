import { useLayoutEffect } from 'react';

import { useTellOpen } from '../doubleTap';

/** What is open, the topmost last. */
const closers: (() => void)[] = [];
const closeAll = () => [...closers].reverse().forEach((close) => close());

function onKeyDown(event: KeyboardEvent) {
  if (event.key !== 'Escape' || event.isComposing || event.repeat) return;
  closers.at(-1)?.();
}
// On its way down: a text field keeps the keys that are pressed in it to itself.
document.addEventListener('keydown', onKeyDown, true);

/** Missing in older browsers. They can't be held on a page; there, what is open leaves with it. */
const navigation = globalThis.navigation as Navigation | undefined;

/** Only the user's steps through the history: the router takes some itself. */
function onNavigate(event: NavigateEvent) {
  if (closers.length === 0 || event.navigationType !== 'traverse' || !event.userInitiated) return;
  // A browser lets itself be held once for each touch of the page.
  if (!event.cancelable) return closeAll();
  event.preventDefault();
  closers.at(-1)?.();
}
if (navigation) navigation.addEventListener('navigate', onNavigate);
else window.addEventListener('popstate', closeAll);

/** Two entries of the history with one and the same page, by their keys. */
let doubled: { below?: string; above?: string } = {};

/** No page is asked before Back leads out of the app, so the app's first page gets itself for a neighbour. */
function keepBackInApp() {
  const { currentEntry } = navigation ?? {};
  if (!navigation || !currentEntry || navigation.entries()[currentEntry.index - 1]?.sameDocument) return;
  history.pushState(history.state, '');
  doubled = { below: currentEntry.key, above: navigation.currentEntry?.key };
}

/** With nothing open, one press leads past both. */
navigation?.addEventListener('currententrychange', ({ from }) => {
  const isBetween = from.key === doubled.above && navigation.currentEntry?.key === doubled.below;
  if (isBetween && closers.length === 0) history.back();
});

/** The Escape key and the browser's Back close what lies on top. */
export function useCloseOnBack(open: boolean, close: () => void) {
  useTellOpen(open);
  // With the first drawing: a key may follow at once.
  useLayoutEffect(() => {
    if (!open) return undefined;
    if (closers.length === 0) keepBackInApp();
    closers.push(close);
    return () => void closers.splice(closers.indexOf(close), 1);
  }, [open, close]);
}
