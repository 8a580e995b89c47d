const isSeenAt = (element: Element, x: number, y: number) => {
  const hit = document.elementFromPoint(x, y);
  return hit !== null && (element.contains(hit) || hit.contains(element));
};

/** What moves the element in one direction. */
function scrollerOf(
  element: Element,
  overflow: 'overflowX' | 'overflowY',
  isFull: (node: Element) => boolean,
) {
  let node = element.parentElement;
  while (node && (!isFull(node) || !/auto|scroll/.test(getComputedStyle(node)[overflow]))) {
    node = node.parentElement;
  }
  return node;
}

const middle = (from: number, to: number, end: number) => (Math.max(from, 0) + Math.min(to, end)) / 2;

function revealAcross(element: Element) {
  const { left, right } = element.getBoundingClientRect();
  if (left >= 0 && right <= innerWidth) return;
  const row = scrollerOf(element, 'overflowX', (node) => node.scrollWidth > node.clientWidth);
  const area = row?.getBoundingClientRect();
  if (row && area) row.scrollLeft += (left + right) / 2 - middle(area.left, area.right, innerWidth);
}

function revealDown(element: Element) {
  const { left, right, top, bottom } = element.getBoundingClientRect();
  const x = (left + right) / 2;
  // What a small control has around it for the finger lies below its neighbours.
  const reach = Math.max(0, -parseFloat(getComputedStyle(element).marginTop));
  if (isSeenAt(element, x, top + reach + 1) && isSeenAt(element, x, bottom - reach - 1)) return;
  const page = scrollerOf(element, 'overflowY', (node) => node.scrollHeight > node.clientHeight);
  const area = page?.getBoundingClientRect();
  if (page && area) page.scrollTop += (top + bottom) / 2 - middle(area.top, area.bottom, innerHeight);
}

/**
 * Headers, the tab bar and the edge of the screen lie over what scrolls, which a browser doesn't know: it takes a
 * control behind them for visible when the Tab key gives it the focus. This brings it into the middle.
 */
export function keepFocusInSight() {
  const onKeyDown = ({ key }: KeyboardEvent) => {
    if (key !== 'Tab') return;
    requestAnimationFrame(() => {
      const { activeElement } = document;
      if (!activeElement || activeElement === document.body) return;
      revealAcross(activeElement);
      revealDown(activeElement);
    });
  };
  document.addEventListener('keydown', onKeyDown, true);
}
