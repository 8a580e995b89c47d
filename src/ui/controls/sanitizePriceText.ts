import { decimalNumberText } from '../inputs/typedNumber';

/** What a price field keeps of what was typed: at most two decimals and nothing above `max`. */
export function sanitizePriceText(typed: string, max: number, previous: string): string {
  const text = decimalNumberText(typed);
  if (text === '' || text === '.') return text;
  return Number(text) <= max ? text : previous;
}
