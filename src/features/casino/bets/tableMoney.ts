/** How tables write money and the totals of two dice. */
import { diceSlugParts } from '@/market/betCodes';
import { formatInrBrief } from '@/market/money';

/** "₹50", "₹46.80" */
export const formatDiceRupees = formatInrBrief;

const LUCKY = 7;
/** The lowest and the highest of two dice. */
export const DICE_TOTALS = [2, 12] as const;
const [LOWEST, HIGHEST] = DICE_TOTALS;

export function rollTone(total: number): 'lucky' | 'high' | 'low' {
  if (total === LUCKY) return 'lucky';
  return total > LUCKY ? 'high' : 'low';
}

export type DiceSideRange =
  | { kind: 'value' | 'not'; value: number }
  | { kind: 'range'; from: number; to: number };

const range = (from: number, to: number): DiceSideRange =>
  from === to ? { kind: 'value', value: from } : { kind: 'range', from, to };

/** The totals on which a side of a dice question wins. */
export function diceSideRange(slug: string | null, side: string): DiceSideRange | null {
  const parts = diceSlugParts(slug);
  if (!parts) return null;
  const { op, threshold } = parts;
  const isYes = side === 'yes';
  if (op === 'eq') return { kind: isYes ? 'value' : 'not', value: threshold };
  if (op === 'gt') return isYes ? range(threshold + 1, HIGHEST) : range(LOWEST, threshold);
  return isYes ? range(LOWEST, threshold - 1) : range(threshold, HIGHEST);
}

/** "2–6, 8–12" for 7. */
export function diceOtherTotals(total: number): string {
  const run = (from: number, to: number) => (from === to ? String(from) : `${from}–${to}`);
  return [total > LOWEST && run(LOWEST, total - 1), total < HIGHEST && run(total + 1, HIGHEST)]
    .filter(Boolean)
    .join(', ');
}
