import type { ViewProps } from 'react-native';

import { beginPress, endPress, forgetTaps } from '@/ui/doubleTap';
import { SHEET_LAYER } from '@/ui/sheets/SheetLayer';

const PRESSABLE = 'button, a, input, [role], [tabindex]';

/** All that a press consists of; one kit listens to these, another to those. */
const EVENTS =
  'pointerdown pointerup touchstart touchmove touchend touchcancel mousedown mouseup click'.split(' ');

let isIgnored = false;
/** On which the finger came down, if on any. */
let pressedSheet: Element | null = null;

/** A screen reader or a switch presses as a mouse does, but without any pressure. */
const isByReader = ({ pointerType, pressure }: PointerEvent) => pointerType === 'mouse' && pressure === 0;

function onEvent(event: Event) {
  const { type, timeStamp: atMs, target } = event;
  if (type === 'pointerdown') {
    const pointer = event as PointerEvent;
    const { clientX: x, clientY: y } = pointer;
    const press = { x, y, atMs, target: (target as Element).closest(PRESSABLE) };
    isIgnored = !isByReader(pointer) && beginPress(press);
    pressedSheet = (target as Element).closest(`[data-testid="${SHEET_LAYER}"]`);
  }
  if (type === 'pointerup') endPress(atMs);
  const isFromKey = type === 'click' && (event as MouseEvent).detail === 0;
  // When the sheet closes meanwhile, the browser gives the end of the touch to what lies beneath.
  const isLeftOver = /mousedown|click/.test(type) && pressedSheet?.contains(target as Node) === false;
  if (!(isIgnored || isLeftOver) || isFromKey) return;
  event.stopImmediatePropagation();
  // A field would take the focus, and a link be followed.
  if (type === 'mousedown' || type === 'click') event.preventDefault();
}
for (const type of EVENTS)
  window.addEventListener(type, onEvent, { capture: true, passive: type.startsWith('touch') });

// Escape, and what is typed, pasted or filled in.
for (const type of ['keydown', 'beforeinput']) window.addEventListener(type, forgetTaps, true);

/** Missing in older browsers, where the user just has to pause after Back. */
const navigation = globalThis.navigation as Navigation | undefined;
navigation?.addEventListener('navigate', ({ navigationType, userInitiated }) => {
  if (navigationType === 'traverse' && userInitiated) forgetTaps();
});

/** Here the page itself is watched. */
export const doubleTapGuard: ViewProps = {};
