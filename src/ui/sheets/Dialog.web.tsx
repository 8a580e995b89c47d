import { useCallback, useEffect, useLayoutEffect, useRef, useState } from 'react';
import { Modal, type ModalProps } from 'react-native';

import { DialogShield } from './DialogShield';
import { useCloseOnBack } from './useCloseOnBack';

interface Props extends Omit<ModalProps, 'onRequestClose'> {
  onRequestClose?: () => void;
}

/** A modal that Escape closes from the first moment; the kit's own listens only once it has slid in. */
export function Dialog({ onRequestClose, children, ...props }: Props) {
  const latest = useRef(onRequestClose);
  useLayoutEffect(() => {
    latest.current = onRequestClose;
  });
  // Always the same function: what lies on top stays there however often it is drawn.
  const close = useCallback(() => latest.current?.(), []);
  const open = props.visible ?? true;
  useCloseOnBack(open, close);
  return (
    <Modal {...props}>
      {children}
      <DialogShield open={open} />
      <FocusReturn />
    </Modal>
  );
}

let lastFocused: EventTarget | null = null;
document.addEventListener('focusin', ({ target }) => (lastFocused = target));

function findOpener(): EventTarget | null {
  const { activeElement, body } = document;
  // A button that waits for its answer is disabled, and has lost the focus by now. A field that was left stays so.
  const isWaiting = lastFocused instanceof HTMLButtonElement && lastFocused.disabled;
  return activeElement === body && isWaiting ? lastFocused : activeElement;
}

/** An element and all that hold it, the innermost first. */
function pathOf(target: EventTarget | null): HTMLElement[] {
  return target instanceof HTMLElement ? [target, ...pathOf(target.parentElement)] : [];
}

/** Also where an element can't have the focus itself, the next Tab then goes on from its place. */
function focusPlace(element: HTMLElement) {
  element.focus({ preventScroll: true });
  if (document.activeElement === element || element.hasAttribute('tabindex')) return;
  element.tabIndex = -1;
  element.focus({ preventScroll: true });
  element.blur();
  element.removeAttribute('tabindex');
}

/** Gives the focus back to what opened the dialog. The kit looks for that when the focus is in the dialog already. */
function FocusReturn() {
  const [path] = useState(() => pathOf(findOpener()));
  useEffect(
    () => () => {
      if (document.activeElement !== document.body) return;
      // The button may wait for its answer, or be gone with what it has ended.
      const place = path.find((element) => element.isConnected && !element.matches(':disabled'));
      if (place) focusPlace(place);
    },
    [path],
  );
  return null;
}
