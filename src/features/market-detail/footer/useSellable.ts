import { useMemo } from 'react';

import { dominantSellSide, sellableShares } from '@/features/trade/marketablePrices';
import { resolveOutcomeIdForSide } from '@/market/money';
import { sellPriceFromRetailBook } from '@/market/sharePrices';
import type { TradeSide } from '@/market/types';
import { readAutomationsEnabled, readPlaceOrderContextAutomations } from '@/orders/tradingAutomations';
import { usePlaceOrderContext } from '@/orders/usePlaceOrderContext';

import { useMarketDetailBookContext, useMarketDetailDataContext } from '../marketDetailContexts';

/** What the user could sell on each side, and what guards it. */
export function useSellable() {
  const { market, positions, orders, outcomes, isTradingInactive, isSuspended } =
    useMarketDetailDataContext();
  const { ctx } = usePlaceOrderContext(market.id, !isTradingInactive || isSuspended);
  return useMemo(() => {
    const automations = readPlaceOrderContextAutomations(ctx);
    const of = (side: TradeSide) => {
      const outcomeId = resolveOutcomeIdForSide(outcomes ?? [], side);
      const held = { positions, openOrders: orders, outcomeId };
      return {
        outcomeId,
        /** With the shares that an automation guards. */
        shares: sellableShares(held),
        free: sellableShares({ ...held, automations }),
      };
    };
    return {
      yes: of('yes'),
      no: of('no'),
      automations,
      // Not before the server has named them: an automation that isn't known would read as switched off.
      automationsEnabled: ctx !== null && readAutomationsEnabled(ctx),
    };
  }, [ctx, positions, orders, outcomes]);
}

type Sellable = ReturnType<typeof useSellable>;

/** The side that "Sell All" sells. It reads the book, so only small parts use it. */
export function useSellSide({ yes, no }: Sellable): TradeSide {
  const { positionSummary } = useMarketDetailDataContext();
  const { retailBook } = useMarketDetailBookContext();
  const { side } = positionSummary;
  return dominantSellSide({
    side: side === 'mixed' ? null : side,
    yesSellable: yes.free,
    noSellable: no.free,
    yesHasBid: sellPriceFromRetailBook(retailBook, 'yes') !== null,
    noHasBid: sellPriceFromRetailBook(retailBook, 'no') !== null,
  });
}
