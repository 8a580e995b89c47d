import type { ColorToken } from '@/theme/palette';

const HALF_A_PAISA = 0.005;

/** The colour of a gain or a loss; too little to be seen is neither. */
export function gainColor(rupees: number | null): ColorToken {
  if (rupees === null || Math.abs(rupees) < HALF_A_PAISA) return 'textPrimary';
  return rupees > 0 ? 'yes700' : 'no700';
}
