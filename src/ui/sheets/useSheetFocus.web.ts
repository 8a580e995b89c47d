import { useEffect, useRef, useState } from 'react';

import { SHEET_LAYER } from './SheetLayer';

/** Open sheets, the topmost last. */
const sheets: HTMLElement[] = [];
let covered: HTMLElement[] = [];

/** What is drawn before the topmost sheet lies behind it and can't be reached; toasts and prompts are drawn after it. */
function coverWhatLiesBehind() {
  for (const element of covered) element.inert = false;
  covered = [];
  let node: Element | null | undefined = sheets.at(-1)?.closest(`[data-testid="${SHEET_LAYER}"]`);
  for (; node && node.id !== 'root'; node = node.parentElement) {
    for (let other = node.previousElementSibling; other; other = other.previousElementSibling) {
      if (!(other instanceof HTMLElement) || other.inert) continue;
      other.inert = true;
      covered.push(other);
    }
  }
}

/** The kit moves the sheet's content within boxes that hide what sticks out. To show a field, a browser would scroll them. */
function keepBoxesStill(sheet: HTMLElement) {
  for (
    let node = sheet.parentElement;
    node && node.dataset.testid !== SHEET_LAYER;
    node = node.parentElement
  ) {
    if (getComputedStyle(node).overflowY === 'hidden') node.style.overflow = 'clip';
  }
}

export const useIsCovered = () => false;

/** The focus goes into a sheet that opens, and back to where it came from as soon as the sheet closes. */
export function useSheetFocus(open: boolean): object {
  const sheet = useRef<HTMLElement>(null);
  // Before a field in the sheet takes the focus by itself.
  const [atFirst] = useState(() => document.activeElement);

  useEffect(() => {
    const element = sheet.current;
    if (!open || !element) return undefined;
    const before = element.contains(document.activeElement) ? atFirst : document.activeElement;
    keepBoxesStill(element);
    sheets.push(element);
    coverWhatLiesBehind();
    if (!element.contains(document.activeElement)) element.focus({ preventScroll: true });

    return () => {
      const { activeElement } = document;
      const isHeld = activeElement === document.body || element.contains(activeElement);
      sheets.splice(sheets.indexOf(element), 1);
      coverWhatLiesBehind();
      if (isHeld && before instanceof HTMLElement) before.focus({ preventScroll: true });
    };
  }, [open, atFirst]);

  // A closing sheet takes no more presses: the next key could still buy something.
  return { ref: sheet, tabIndex: -1, inert: !open };
}
