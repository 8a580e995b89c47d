import { useState } from 'react';

import { useUiActions } from '@/core/store/ui';
import type { TradeSide } from '@/market/types';
import { useRequestedSheet } from '@/ui/sheets/useRequestedSheet';

import { paidForShare } from '../holding';
import { useMarketDetailDataContext } from '../marketDetailContexts';
import { resolveGuardSide } from './footerForm';
import { MarketPositionDetailSheet } from './MarketPositionDetailSheet';
import { useSellable, useSellSide } from './useSellable';

interface Props {
  /** The tap that asks for the sheet, another object each time. */
  request: object;
  realizedFlat: boolean;
  /** However it was closed. */
  onClosed: () => void;
}

/** The position sheet with the figures of the screen's market. It exists only while it is open: closed it costs no tick. */
export function HeldPositionSheet({ request, realizedFlat, onClosed }: Props) {
  const data = useMarketDetailDataContext();
  const { openSellAll, openSellIndividual } = useUiActions();
  const { market, positionSummary, isTradingInactive } = data;
  const sellable = useSellable();
  const sellSide = useSellSide(sellable);
  const { free } = sellable[sellSide];
  // As it was at first: the side to sell changes with the book and with what is guarded, and the user is still at it.
  const [firstSide] = useState(() => resolveGuardSide(sellable, sellSide));
  const otherSide = firstSide === 'yes' ? 'no' : 'yes';
  const guardSide = sellable[firstSide].shares > 0 ? firstSide : otherSide;
  const guarded = sellable[guardSide];
  const mark = guardSide === 'yes' ? market.yesPrice : market.noPrice;
  const paid = paidForShare(guarded.outcomeId, data);

  const { sheet, dismiss: close } = useRequestedSheet(request);

  const canSell = free > 0 && !isTradingInactive;
  const sellAll = () => {
    if (!canSell) return;
    close();
    openSellAll(market, sellSide, free);
  };
  const sellOrder = (orderId: string, count: number, side: TradeSide | null) => {
    close();
    openSellIndividual(market, side ?? sellSide, { closeOrderId: orderId, availableShares: count });
  };

  return (
    <MarketPositionDetailSheet
      ref={sheet}
      side={positionSummary.side}
      yesLabel={data.yesLabel}
      noLabel={data.noLabel}
      qty={data.positionQty}
      investedLabel={data.investedLabel}
      currentValueLabel={data.currentValueLabel}
      unrealizedPnL={positionSummary.totalPnL}
      returnPct={positionSummary.returnPct}
      sellableQty={data.hasPosition ? free : undefined}
      realizedFlat={realizedFlat}
      marketNo={market.id}
      orders={{
        data,
        sellable: { yes: sellable.yes.shares, no: sellable.no.shares },
        onSellOrder: realizedFlat ? undefined : sellOrder,
      }}
      onSell={realizedFlat ? undefined : sellAll}
      sellDisabled={!canSell}
      automations={sellable.automations}
      automationsEnabled={sellable.automationsEnabled}
      attachOutcomeId={guarded.outcomeId}
      attachBounds={{ book_profit: Math.max(mark, paid), stop_loss: mark }}
      attachSellable={guarded.shares}
      onClose={close}
      onDismiss={onClosed}
    />
  );
}
