/*
 * Gives the translated wordings for a dice bet, worked out from its slug: the question, a short
 * name, a row title and a hint at the totals for one side. Slugs are taken apart by diceSlugParts,
 * while the hint gets its totals from diceSideRange. A slug that can't be read gives the caller's
 * fallback, the slug itself or no hint.
 */
import { useTranslation } from 'react-i18next';

import { type DiceOp, diceSlugParts } from '@/market/betCodes';
import type { TradeSide } from '@/market/types';

import { diceOtherTotals, diceSideRange } from '../bets/tableMoney';

/** How a question is asked, and what it is called. */
const TEXTS = {
  gt: { ask: 'casino.diceWillAtLeast', step: 1, name: 'casino.diceAbove', row: 'casino.diceTotalAbove' },
  lt: { ask: 'casino.diceWillAtMost', step: -1, name: 'casino.diceBelow', row: 'casino.diceTotalBelow' },
  eq: { ask: 'casino.diceWillExactly', step: 0, name: 'casino.diceExactly', row: 'casino.diceTotalExactly' },
} as const satisfies Record<DiceOp, object>;

export function useDiceTexts() {
  const { t } = useTranslation();
  const told = (slug: string | null, text: 'name' | 'row', fallback: string) => {
    const parts = diceSlugParts(slug);
    return parts ? t(TEXTS[parts.op][text], { value: String(parts.threshold) }) : fallback;
  };
  return {
    /** "Will the total be 8 or more?" */
    question(slug: string | null, fallback: string) {
      const parts = diceSlugParts(slug);
      if (!parts) return fallback;
      const { ask, step } = TEXTS[parts.op];
      // The slug holds a strict bound but the question an inclusive one: above 7 asks for at least
      // 7 + 1 = 8, below 7 for at most 7 - 1 = 6.
      return t(ask, { value: String(parts.threshold + step) });
    },
    /** "Above 7" */
    name: (slug: string) => told(slug, 'name', slug),
    /** "Total above 7" */
    row: (slug: string) => told(slug, 'row', slug),
    /** "if 8–12" */
    hint(slug: string | null, side: TradeSide): string | undefined {
      const range = diceSideRange(slug, side);
      if (!range) return undefined;
      if (range.kind === 'range') {
        return t('casino.diceIfRange', { from: String(range.from), to: String(range.to) });
      }
      return range.kind === 'value'
        ? t('casino.diceIfValue', { value: String(range.value) })
        : t('casino.diceIfOther', { totals: diceOtherTotals(range.value) });
    },
  };
}
