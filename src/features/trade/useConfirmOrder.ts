/*
 * Commits the shares, then the limit price, checks the automation legs against that quantity and
 * hands the order to place; a failed step ends it early.
 */
import { useStableCallback } from '@/core/useStableCallback';

import { useTradeSheetActions, useTradeSheetData, useTradeSheetShell } from './tradeSheetContexts';

/** Orders what the fields show, also where the last of them was never left. */
export function useConfirmOrder(): () => void {
  const { parts } = useTradeSheetShell();
  const { place, showTradeError } = useTradeSheetActions();
  const { intent, sellMode, sellable, orderKind } = useTradeSheetData();
  return useStableCallback(() => {
    const sellsAll = sellMode === 'sell-all' && intent === 'sell';
    const qty = (sellsAll ? sellable : parts.shares.current?.commitLatest()) ?? 0;
    if (qty <= 0) return;
    const limitPrice = orderKind === 'limit' ? parts.limitPrice.current?.commitLatest() : undefined;
    // Null ends the order, while undefined goes on: a market order has no limit price, nor has a
    // field that isn't mounted.
    if (limitPrice === null) return;
    if (sellsAll) return place({ qty, limitPrice });
    const misfit = parts.legs.current?.validatePlaceBuy(qty);
    if (misfit) return showTradeError(misfit);
    place({ qty, limitPrice, automations: parts.legs.current?.placeBuyPayload() });
  });
}
