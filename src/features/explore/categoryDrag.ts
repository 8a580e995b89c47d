/** Where a category lands that is dragged along its row. Runs beside React, at every move of the finger. */

export const NO_TAB = -1;

export interface DragRow {
  /** Measured width of every tab; a missing one counts as 0. */
  widths: readonly number[];
  gap: number;
  /** First and last tab that may be passed. */
  lo: number;
  hi: number;
}

/** A neighbour gives way once half of it is covered. */
export function dragTargetIndex(from: number, dx: number, { widths, gap, lo, hi }: DragRow): number {
  'worklet';
  const step = dx > 0 ? 1 : -1;
  const distance = Math.abs(dx);
  let target = from;
  let travelled = 0;
  for (let tab = from + step; dx !== 0 && tab >= lo && tab <= hi; tab += step) {
    const width = widths[tab] ?? 0;
    if (distance < travelled + width / 2 + gap / 2) break;
    travelled += width + gap;
    target = tab;
  }
  return target;
}

/** How far the tab lies from its old place once it stands at its new one. */
export function landingOffset(
  from: number,
  to: number,
  { widths, gap }: Pick<DragRow, 'widths' | 'gap'>,
): number {
  const passed = from < to ? widths.slice(from + 1, to + 1) : widths.slice(to, from);
  const distance = passed.reduce((sum, width) => sum + width + gap, 0);
  return from < to ? distance : -distance;
}

/** The movable ids in their new order, after the tab at `from` was dropped at `to`. */
export function reorderedIds(
  ids: readonly string[],
  from: number,
  to: number,
  movable: ReadonlySet<string>,
): string[] {
  const next = [...ids];
  next.splice(to, 0, ...next.splice(from, 1));
  return next.filter((id) => movable.has(id));
}
