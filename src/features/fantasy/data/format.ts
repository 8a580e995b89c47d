/*
 * Turns points, credits, dates and match descriptions into short display text; the functions keep
 * no state, and points and credits share one number formatter.
 */
import { NO_FIGURE } from '@/market/money';

const MONTHS = ['Jan', 'Feb', 'Mar', 'Apr', 'May', 'Jun', 'Jul', 'Aug', 'Sep', 'Oct', 'Nov', 'Dec'];

/**
 * A whole number loses its decimals and any other gets exactly one, so 12 gives "12" and 8.5 gives
 * "8.5".
 */
const briefly = (value: number) => (Number.isInteger(value) ? String(value) : value.toFixed(1));

/** Whole points stand alone, others with one decimal. */
export const formatFantasyPoints = (points: number | null): string =>
  points === null ? NO_FIGURE : briefly(Math.round(points * 10) / 10 + 0);
/**
 * Credits skip the rounding that points get first, so 8.04 reads "8.0" here and "8" as points.
 */
export const formatFantasyCredits = briefly;

/** 05 Mar, 2025, on the phone's own calendar. */
export function formatFantasyMatchDate(instant: string): string {
  const date = new Date(instant);
  // An instant that cannot be parsed gives NaN for its time; without this check the text would
  // hold "NaN" and "undefined".
  if (Number.isNaN(date.getTime())) return '';
  return `${String(date.getDate()).padStart(2, '0')} ${MONTHS[date.getMonth()]}, ${date.getFullYear()}`;
}

interface MatchKind {
  subtitle?: string | null;
  matchSubtitle?: string | null;
  formatStr?: string | null;
}

/** "1st Match · T20"; null when nothing is known. */
export function formatMatchDetail(match: MatchKind | null | undefined): string | null {
  // Only null and undefined fall through to matchSubtitle. An empty subtitle is kept here and then
  // filtered out below.
  const parts = [match?.subtitle ?? match?.matchSubtitle, match?.formatStr];
  return (
    parts
      .map((part) => part?.trim())
      .filter(Boolean)
      .join(' · ') || null
  );
}
