import { useState } from 'react';

import { rupeesToMinor } from '@/market/money';

interface Buy {
  qty: number;
  limitPrice: number;
}

/**
 * After "Max" a buy goes on costing no more than there was to spend: a higher price lowers the number of shares, and
 * nothing raises it again. Another number is the user's own and ends it. Without a buy it rests.
 */
export function useMaxHold(buy: Buy | null, setQty: (qty: number) => void) {
  const [held, setHeld] = useState<{ qty: number; budgetMinor: number } | null>(null);
  if (held && buy) {
    const affordable = Math.max(1, Math.floor(held.budgetMinor / rupeesToMinor(buy.limitPrice)));
    if (buy.qty !== held.qty) {
      setHeld(null);
    } else if (affordable < held.qty) {
      setHeld({ ...held, qty: affordable });
      setQty(affordable);
    }
  }
  return {
    isHeld: held !== null && buy !== null,
    hold: (qty: number, budgetMinor: number) => setHeld({ qty, budgetMinor }),
  };
}
