/*
 * Turns raw channel figures into what can be shown: exact and short counts, the age of the newest
 * time, and the text key of a category. Nothing is kept between calls. A count that is missing,
 * negative or not finite becomes NO_FIGURE, and an unknown time or category becomes null.
 */
import { readTimeMs } from '@/core/read';
import { formatGrouped, NO_FIGURE } from '@/market/money';

const isCount = (count: number | null): count is number =>
  count !== null && Number.isFinite(count) && count >= 0;

/** "12,34,567" */
export const formatExactCount = (count: number | null): string =>
  isCount(count) ? formatGrouped(Math.round(count)) : NO_FIGURE;

/**
 * Largest first, since the search takes the first row that the count reaches.
 */
const UNITS = [
  { from: 1e9, unit: 'B' },
  { from: 1e6, unit: 'M' },
  { from: 1e3, unit: 'K' },
];

/** "1.48M", with three digits at most and without zeros at the end. */
export function formatCompactCount(count: number | null): string {
  if (!isCount(count)) return NO_FIGURE;
  const row = UNITS.find(({ from }) => count >= from);
  if (!row) return formatExactCount(count);
  const inUnits = count / row.from;
  // 2,345,678 is 2.345678 in millions, so it gets two decimals: "2.35M". For 1,500 toFixed gives
  // "1.50", and Number drops the zero.
  const decimals = inUnits >= 100 ? 0 : inUnits >= 10 ? 1 : 2;
  return `${Number(inUnits.toFixed(decimals))}${row.unit}`;
}

const MINUTE_MS = 60_000;
const HOUR_MS = 60 * MINUTE_MS;
const DAY_MS = 24 * HOUR_MS;

export type UpdatedAgo = { unit: 'now' } | { unit: 'minutes' | 'hours' | 'days'; count: number };

/** How long ago the newest of these times was. */
export function updatedAgo(times: readonly (string | null)[], nowMs = Date.now()): UpdatedAgo | null {
  const known = times.map(readTimeMs).filter((atMs) => atMs !== null);
  // Math.max of nothing is -Infinity, which would make the age infinite.
  if (known.length === 0) return null;
  const ageMs = nowMs - Math.max(...known);
  // A time ahead of this clock gives a negative age, and counts as now too.
  if (ageMs < MINUTE_MS) return { unit: 'now' };
  if (ageMs < HOUR_MS) return { unit: 'minutes', count: Math.floor(ageMs / MINUTE_MS) };
  if (ageMs < DAY_MS) return { unit: 'hours', count: Math.floor(ageMs / HOUR_MS) };
  return { unit: 'days', count: Math.floor(ageMs / DAY_MS) };
}

/**
 * Matched by own keys only, so a slug like "constructor" finds nothing.
 */
const CATEGORIES = {
  music: 'music',
  gaming: 'gaming',
  sports: 'sports',
  'news-politics': 'newsPolitics',
  entertainment: 'entertainment',
  'science-technology': 'scienceTechnology',
  education: 'education',
  comedy: 'comedy',
} as const;
type CategorySlug = keyof typeof CATEGORIES;

/** Under which the category has its name in the texts; none for one that the app doesn't know. */
export const youtubeCategoryKey = (slug: string | null) =>
  slug && Object.hasOwn(CATEGORIES, slug) ? CATEGORIES[slug as CategorySlug] : null;
