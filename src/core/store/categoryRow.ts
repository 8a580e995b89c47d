/** The user's own order of the explore category row, and what they took off it. */
export interface CategoryArrangement {
  order: string[];
  hidden: string[];
}

export const EMPTY_CATEGORY_ARRANGEMENT: CategoryArrangement = { order: [], hidden: [] };

/** The ids of a stored list, each once. */
export function coerceCategoryIdList(value: unknown): string[] {
  if (!Array.isArray(value)) return [];
  const ids = value.filter((id): id is string => typeof id === 'string' && id !== '');
  return [...new Set(ids)];
}

export function coerceCategoryArrangement(
  value: { order?: unknown; hidden?: unknown } | null | undefined,
): CategoryArrangement {
  return { order: coerceCategoryIdList(value?.order), hidden: coerceCategoryIdList(value?.hidden) };
}

/** Pinned items keep their end of the row, whatever the user arranged. */
export function arrangeCategoryRow<Item extends { id: string }>(
  items: readonly Item[],
  { order, hidden }: CategoryArrangement,
  pin: (item: Item) => 'start' | 'end' | null | undefined,
): { visible: Item[]; hidden: Item[]; movableIds: string[] } {
  const movable = items.filter((item) => !pin(item));
  // Categories that came after the user arranged the row stand behind the arranged ones.
  const place = ({ id }: Item) => (order.includes(id) ? order.indexOf(id) : order.length);
  const shown = movable.filter(({ id }) => !hidden.includes(id)).sort((a, b) => place(a) - place(b));
  return {
    visible: [
      ...items.filter((item) => pin(item) === 'start'),
      ...shown,
      ...items.filter((item) => pin(item) === 'end'),
    ],
    hidden: movable.filter(({ id }) => hidden.includes(id)),
    movableIds: shown.map(({ id }) => id),
  };
}

/** A copy with one id moved; `to` counts in the list without it. */
export function moveCategoryId(ids: readonly string[], from: number, to: number): string[] {
  const moved = [...ids];
  if (Math.min(from, to) < 0 || Math.max(from, to) >= ids.length) return moved;
  moved.splice(to, 0, ...moved.splice(from, 1));
  return moved;
}
