/** Readers of values that others send: they never throw, and a bad value becomes the empty one of its kind. */

export type UnknownRecord = Record<string, unknown>;

export function isRecord(value: unknown): value is UnknownRecord {
  return typeof value === 'object' && value !== null && !Array.isArray(value);
}

export function readRecord(value: unknown): UnknownRecord {
  return isRecord(value) ? value : {};
}

/** The first of these fields that holds something; servers name the same field in camelCase and in snake_case. */
export function pick(record: UnknownRecord, ...names: string[]): unknown {
  for (const name of names) {
    const value = record[name];
    if (value !== undefined && value !== null) return value;
  }
  return undefined;
}

/** Trimmed text. Ids come as numbers too, so a number gives its digits; anything else the empty text. */
export function readText(value: unknown): string {
  if (typeof value === 'string') return value.trim();
  return typeof value === 'number' && Number.isFinite(value) ? String(value) : '';
}

export function readTextOrNull(value: unknown): string | null {
  return readText(value) || null;
}

/** For the fields that are left out where nothing was sent. */
export const readOptionalText = (value: unknown): string | undefined => readTextOrNull(value) ?? undefined;

/** As it was sent, empty or with blanks at its ends; null for what is no text. */
export const readTextAsSent = (value: unknown): string | null => (typeof value === 'string' ? value : null);

/** A finite number, also one written as text. */
export function readAmountOrNull(value: unknown): number | null {
  const written = typeof value === 'string' && value.trim() !== '';
  if (typeof value !== 'number' && !written) return null;
  const amount = Number(value);
  return Number.isFinite(amount) ? amount : null;
}

/** For sums and counts, where nothing and none mean the same; a price that is not known is `readAmountOrNull`. */
export function readAmount(value: unknown): number {
  return readAmountOrNull(value) ?? 0;
}

/** For the fields where a number written as text does not count. */
export function readNumberOrNull(value: unknown): number | null {
  return typeof value === 'number' && Number.isFinite(value) ? value : null;
}

/** True for `true`, 1 and their texts; the fallback only where nothing was sent. */
export function readFlag(value: unknown, fallback = false): boolean {
  if (value === undefined || value === null) return fallback;
  return value === true || value === 1 || value === 'true' || value === '1';
}

export function readOneOf<Choice extends string, Fallback>(
  value: unknown,
  choices: readonly Choice[],
  fallback: Fallback,
): Choice | Fallback {
  const text = readText(value);
  return choices.find((choice) => choice === text) ?? fallback;
}

/** Epoch milliseconds of a date text or of a number of milliseconds. */
export function readTimeMs(value: unknown): number | null {
  const timeMs = readAmountOrNull(value) ?? Date.parse(readText(value));
  return Number.isFinite(timeMs) ? timeMs : null;
}

/** One item for each record of the list; a row that is no record, or for which `readItem` gives null, is left out. */
export function readList<Item>(
  value: unknown,
  readItem: (row: UnknownRecord, index: number) => Item | null,
): Item[] {
  if (!Array.isArray(value)) return [];
  const items: Item[] = [];
  value.forEach((row: unknown, index) => {
    const item = isRecord(row) ? readItem(row, index) : null;
    if (item !== null) items.push(item);
  });
  return items;
}

/** The texts of a list that are not blank. */
export function readTexts(value: unknown): string[] {
  return Array.isArray(value) ? value.map(readText).filter((text) => text !== '') : [];
}
