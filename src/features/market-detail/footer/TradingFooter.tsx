/*
 * Puts the footer together from a sell strip, the totals of the position and the buy buttons, and
 * owns the dialogs and sheets these open. The props decide whether the strip and the totals are
 * there, while the market, its figures and the trade action come from context. A press on
 * cancelling only opens a dialog; the request starts once that is confirmed.
 */
import { useRef, useState } from 'react';
import { useTranslation } from 'react-i18next';

import { ConfirmDialog } from '@/ui/feedback/ConfirmDialog';
import { Box } from '@/ui/primitives';
import type { SheetHandle } from '@/ui/sheets/VelunBottomSheetModal';

import { useMarketDetailActions, useMarketDetailDataContext } from '../marketDetailContexts';
import { HeldPositionSheet } from './HeldPositionSheet';
import { MarketHowItWorksSheet } from './MarketHowItWorksSheet';
import { PositionTotals } from './PositionTotals';
import { SellStrip } from './SellStrip';
import { TradeRow } from './TradeRow';
import { useCancelAll } from './useCancelAll';

interface Props {
  openOrderIds: readonly string[];
  showsStrip: boolean;
  showsTotals: boolean;
  /** Everything is sold, with a profit or a loss. */
  isRealizedFlat: boolean;
}

/** Buys, sells all, cancels all, and shows what the user has in the market. */
export function TradingFooter({ openOrderIds, showsStrip, showsTotals, isRealizedFlat }: Props) {
  const { t } = useTranslation();
  const { openTrade } = useMarketDetailActions();
  // From context, so that the parent passes only what it has worked out about the footer's form.
  const { market, positionSummary, ordersLoading, isTradingInactive, isClosed } =
    useMarketDetailDataContext();
  const { cancelAll, isPending } = useCancelAll(market.id, openOrderIds);
  const [isAsking, setIsAsking] = useState(false);
  // An object and not a boolean: each press on the totals sets a new one, so the sheet gets a new
  // request even if the last was not cleared yet. Null means that nothing is asked for.
  const [positionAsked, askPosition] = useState<object | null>(null);
  const howItWorks = useRef<SheetHandle>(null);
  // Set while rendering, so React renders again with null before it goes on to the children. The
  // check for a request ends it there: the second pass finds null and sets nothing.
  if (positionAsked && !showsTotals) askPosition(null); // the next shares must not open it by themselves

  // The sheet stays mounted below, unlike the dialog, so its handle is there to be called.
  const explain = () => howItWorks.current?.present();
  const ask = () => setIsAsking(true);
  const keep = () => setIsAsking(false);
  const confirm = () => {
    // The dialog goes first, and the strip then shows the wait through isPending.
    setIsAsking(false);
    // Not awaited: cancelAll catches a failed request and tells of it in a toast.
    void cancelAll();
  };

  return (
    <Box borderTopWidth={1} borderColor="borderDefault" backgroundColor="surfaceCard" zIndex={1}>
      {showsStrip && (
        <SellStrip
          canSell={!isRealizedFlat && !isClosed}
          canCancel={openOrderIds.length > 0}
          isCancelling={isPending}
          onCancelAll={ask}
        />
      )}
      <Box paddingHorizontal="pageGutter" paddingTop="space3" gap="space3">
        {showsTotals && (
          <PositionTotals
            invested={positionSummary.invested}
            currentValue={positionSummary.currentValue}
            loading={ordersLoading}
            onPress={() => askPosition({})}
          />
        )}
        <TradeRow market={market} disabled={isTradingInactive} onTrade={openTrade} onHowItWorks={explain} />
      </Box>
      {isAsking && (
        <ConfirmDialog
          visible
          title={t('trading.cancelAllTitle')}
          message={t('trading.cancelAllBody')}
          cancelLabel={t('common.keep')}
          confirmLabel={t('trading.cancelAll')}
          onCancel={keep}
          onConfirm={confirm}
        />
      )}
      <MarketHowItWorksSheet ref={howItWorks} onClose={() => howItWorks.current?.dismiss()} />
      {positionAsked && showsTotals && (
        <HeldPositionSheet
          request={positionAsked}
          realizedFlat={isRealizedFlat}
          onClosed={() => askPosition(null)}
        />
      )}
    </Box>
  );
}
