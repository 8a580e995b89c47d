import { useState } from 'react';

import { rupeesToMinor } from '@/market/money';

import type { OrderDraft, OrderFigures } from './orderFigures';

/**
 * "Max" orders as much as there is money for, or shares to sell. A limit buy then goes on costing no more than that: a
 * higher price lowers the number of shares, and nothing raises it again. Another number is the user's own and ends it.
 */
export function useMaxHold(
  { intent, orderKind, qty, limitPrice }: OrderDraft,
  { maxAffordableQty, balanceMinor }: OrderFigures,
  setQty: (qty: number) => void,
) {
  const isLimitBuy = orderKind === 'limit' && intent === 'buy';
  const [held, setHeld] = useState<{ qty: number; budgetMinor: number } | null>(null);
  if (held && isLimitBuy) {
    const affordable = Math.max(1, Math.floor(held.budgetMinor / rupeesToMinor(limitPrice)));
    if (qty !== held.qty) {
      setHeld(null);
    } else if (affordable < held.qty) {
      setHeld({ ...held, qty: affordable });
      setQty(affordable);
    }
  }

  function takeMax() {
    const all = Math.max(1, maxAffordableQty);
    setQty(all);
    if (isLimitBuy) setHeld({ qty: all, budgetMinor: balanceMinor });
  }
  return { isMax: held !== null && isLimitBuy, takeMax };
}
