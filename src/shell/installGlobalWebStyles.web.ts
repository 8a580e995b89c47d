import { Dimensions, type ScaledSize } from 'react-native';

import { WEB_APP_MAX_WIDTH } from '@/theme/layout';
import { keepFocusInSight } from '@/ui/frames/keepFocusInSight';

/** What the app reads as the window's width is that of its column, which is all the room it has. */
function fitWindowToColumn() {
  const cap = (window: ScaledSize) => {
    window.width = Math.min(window.width, WEB_APP_MAX_WIDTH);
  };
  cap(Dimensions.get('window'));
  // The record is the one that later listeners and readers get, and this listener is the first.
  Dimensions.addEventListener('change', ({ window }) => cap(window));
}

const STYLES = `
  body { -webkit-tap-highlight-color: transparent; -webkit-font-smoothing: antialiased; }
  /* A list pulled too far must not reload the page with an order half written. */
  html, body { overscroll-behavior: none; }
  /* It has the focus from its opening on; a ring would run around the whole screen. */
  [role=dialog]:focus { outline: none; }
`;

/** Runs once, before anything is drawn. */
export function installGlobalWebStyles(): void {
  fitWindowToColumn();
  const sheet = document.createElement('style');
  sheet.textContent = STYLES;
  document.head.append(sheet);
  keepFocusInSight();
}
