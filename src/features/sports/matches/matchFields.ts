/** How match data is read: stricter than the rest, since a score made out of a text would be a wrong score. */
import { isRecord, readRecord } from '@/core/read';
import type { EventMarketSummary } from '@/market/types';

/** As it was sent, blanks at its ends included; a blank text is none. */
export const readExactText = (value: unknown): string | null =>
  typeof value === 'string' && value.trim() !== '' ? value : null;

export const readTrimmedText = (value: unknown): string | null => readExactText(value)?.trim() ?? null;

export const readWholeOrNull = (value: unknown): number | null =>
  Number.isInteger(value) ? Number(value) : null;

export function readExactOneOf<Choice>(value: unknown, choices: readonly Choice[]): Choice | null {
  return choices.find((choice) => choice === value) ?? null;
}

export function readColor(value: unknown): string | null {
  return typeof value === 'string' && /^#[0-9a-f]{6}$/i.test(value) ? value.toLowerCase() : null;
}

/** The first of each key; feeds repeat a row while they correct it. */
export function firstOfEach<Item>(items: Item[], keyOf: (item: Item) => string): Item[] {
  const seen = new Set<string>();
  return items.filter((item) => {
    const isNew = !seen.has(keyOf(item));
    seen.add(keyOf(item));
    return isNew;
  });
}

const isMarketSummary = (value: unknown): value is EventMarketSummary => {
  const { marketNo, title, status } = readRecord(value);
  return isRecord(value) && [marketNo, title, status].every((text) => readExactText(text) !== null);
};

/** The record itself: a card trades at the prices in it. */
export const readMarketSummary = (value: unknown): EventMarketSummary | null =>
  isMarketSummary(value) ? value : null;
