import type { ViewProps } from 'react-native';

import { beginPress, endPress } from '@/ui/doubleTap';

const PRESSABLE = 'button, a, input, [role], [tabindex]';

/** All that a press consists of; one kit listens to these, another to those. */
const EVENTS =
  'pointerdown pointerup touchstart touchmove touchend touchcancel mousedown mouseup click'.split(' ');

let isIgnored = false;

function onEvent(event: Event) {
  const { type, timeStamp: atMs, target } = event;
  if (type === 'pointerdown') {
    const { clientX: x, clientY: y } = event as PointerEvent;
    isIgnored = beginPress({ x, y, atMs, target: (target as Element).closest(PRESSABLE) });
  }
  if (type === 'pointerup') endPress(atMs);
  const isFromKey = type === 'click' && (event as MouseEvent).detail === 0;
  if (!isIgnored || isFromKey) return;
  event.stopImmediatePropagation();
  // A field would take the focus, and a link be followed.
  if (type === 'mousedown' || type === 'click') event.preventDefault();
}
for (const type of EVENTS)
  window.addEventListener(type, onEvent, { capture: true, passive: type.startsWith('touch') });

/** Here the page itself is watched. */
export const doubleTapGuard: ViewProps = {};
