import { router } from 'expo-router';
import { useRef } from 'react';
import { useTranslation } from 'react-i18next';
import { Keyboard } from 'react-native';
import Animated from 'react-native-reanimated';

import type { TradeIntent } from '@/core/store/ui';
import { useStableCallback } from '@/core/useStableCallback';
import { shortenOutcomeLabel } from '@/market/outcomes';
import { markSharePriceForSide } from '@/market/sharePrices';
import { ACCOUNT_SAFETY_HREF } from '@/navigation/links';
import { sheetSectionEnter } from '@/ui/controls/sheetSectionEnter';
import { AlertMessage } from '@/ui/feedback/AlertMessage';

import type { FieldHandle } from './NumberInput';
import type { OrderKind } from './orderFigures';
import { type TradeAdvancedOption, TradeAdvancedOptions } from './TradeAdvancedOptions';
import { TradeAutomations } from './TradeAutomations';
import { TradeConfirmBar } from './TradeConfirmBar';
import { TradeExpirationPanel } from './TradeExpirationPanel';
import { TradeOrderForm } from './TradeOrderForm';
import { useTradeSheetActions, useTradeSheetData, useTradeSheetShell } from './tradeSheetContexts';
import { TradeSheetFrame } from './TradeSheetFrame';
import { TradeSheetHeader } from './TradeSheetHeader';
import { useTradeAutomations } from './useTradeAutomations';

type OptionId = 'expiration' | 'book_profit' | 'stop_loss';

/** The order form. Its frame is not drawn again when a price moves. */
export const TradeSheetBody = () => (
  <TradeSheetFrame>
    <TradeSheetSections />
  </TradeSheetFrame>
);

/** What the order is, and the one press that places it. */
function TradeSheetSections() {
  const { t } = useTranslation();
  const { isMock, hasContext, enterDuration, reduceMotion } = useTradeSheetShell();
  const data = useTradeSheetData();
  const actions = useTradeSheetActions();
  const { market, side, intent, orderKind, qty, limitPrice, sellMode, sellable, hardBlocked } = data;
  const motion = { enterDuration, reduceMotion };
  const selling = intent === 'sell';

  const automations = useTradeAutomations({
    mode: 'place-buy',
    marketNo: market.id,
    outcomeId: data.outcomeId,
    automations: data.contextAutomations,
    enabled: data.automationsEnabled && !selling,
    seedPrice: limitPrice > 0 ? limitPrice : markSharePriceForSide(market, side),
    defaultShares: qty,
    maxShares: data.maxQty,
    amountBuys: orderKind === 'market' && qty > 0 ? qty : undefined,
    isMock,
    resetKey: data.resetKey,
    clearTradeError: data.clearTradeError,
  });
  const guarded = !selling && automations.visible;
  const { bookProfit, stopLoss } = automations;
  const options: TradeAdvancedOption<OptionId>[] = [
    {
      id: 'expiration',
      label: t('trading.expiryChip'),
      offered: orderKind === 'limit',
      active: data.expirationEnabled,
    },
    { id: 'book_profit', label: t('trading.bookProfit'), offered: guarded, active: bookProfit.enabled },
    { id: 'stop_loss', label: t('trading.stopLoss'), offered: guarded, active: stopLoss.enabled },
  ];

  const limitPriceField = useRef<FieldHandle>(null);
  const sharesField = useRef<FieldHandle>(null);
  /** Orders what the fields show, also where the last of them was never left. */
  const confirm = () => {
    const sellsAll = sellMode === 'sell-all' && selling;
    const shares = (sellsAll ? sellable : sharesField.current?.commitLatest()) ?? 0;
    if (shares <= 0) return;
    const price = orderKind === 'limit' ? limitPriceField.current?.commitLatest() : undefined;
    if (price === null) return;
    if (sellsAll) return actions.place({ qty: shares, limitPrice: price });
    const misfit = automations.validatePlaceBuy(shares);
    if (misfit) return actions.showTradeError(misfit);
    actions.place({ qty: shares, limitPrice: price, automations: automations.placeBuyPayload() });
  };

  // The same functions at every draw: a price tick then leaves all buttons alone.
  const setSide = useStableCallback(actions.setSide);
  const setIntent = useStableCallback((next: TradeIntent) => {
    Keyboard.dismiss(); // the field being typed in may be one that goes
    actions.setIntent(next);
  });
  const setOrderKind = useStableCallback((next: OrderKind) => {
    Keyboard.dismiss();
    actions.setOrderKind(next);
  });
  const setQty = useStableCallback(actions.setQty);
  const setAmount = useStableCallback(actions.setAmount);
  const setLimitPrice = useStableCallback(actions.setLimitPrice);
  const clearTradeError = useStableCallback(data.clearTradeError);
  const onConfirm = useStableCallback(confirm);

  const blockedReason = hardBlocked
    ? t('trading.riskHardBlockNotice')
    : !isMock && !hasContext
      ? t('trading.marketInfoUnavailable')
      : undefined;

  return (
    <>
      {data.riskAffectsTrading && <RiskNotice hardBlocked={hardBlocked} />}
      {data.bonusUsable && <AlertMessage kind="success">{t('trading.bonusAllowed')}</AlertMessage>}
      <TradeSheetHeader
        {...motion}
        side={side}
        intent={intent}
        sideOptions={data.sideOptions}
        orderKind={orderKind}
        onSideChange={setSide}
        onIntentChange={setIntent}
        onOrderKindChange={setOrderKind}
      />
      <TradeOrderForm
        {...motion}
        side={side}
        intent={intent}
        sellMode={sellMode}
        orderKind={orderKind}
        qty={qty}
        orderQty={data.orderQty}
        maxQty={data.maxQty}
        maxAffordableQty={data.maxAffordableQty}
        limitPrice={limitPrice}
        priceTick={data.priceTick}
        pay={data.pay}
        winPayout={data.winPayout}
        onQtyChange={setQty}
        onAmountChange={setAmount}
        onLimitPriceChange={setLimitPrice}
        limitPriceFieldRef={limitPriceField}
        sharesFieldRef={sharesField}
      />
      <Animated.View entering={sheetSectionEnter(4, enterDuration, reduceMotion)}>
        <TradeAdvancedOptions
          options={options}
          renderOption={(id) =>
            id === 'expiration' ? (
              <TradeExpirationPanel />
            ) : (
              <TradeAutomations automations={automations} only={id} />
            )
          }
        />
      </Animated.View>
      <TradeConfirmBar
        {...motion}
        tradable={data.tradable}
        enough={data.enough}
        sized={data.sized}
        submitting={data.submitting}
        disclaimer={data.disclaimer}
        confirmLabel={
          selling
            ? t('trading.sellCta', { label: shortenOutcomeLabel(data.sideOutcomeLabel) })
            : t('trading.trade')
        }
        insufficientHint={t(selling ? 'trading.insufficientSharesHint' : 'trading.insufficientBalanceHint')}
        blockedReason={blockedReason}
        tradeError={data.tradeError}
        clearTradeError={clearTradeError}
        onConfirm={onConfirm}
      />
    </>
  );
}

function RiskNotice({ hardBlocked }: { hardBlocked: boolean }) {
  const { t } = useTranslation();
  const { onClose } = useTradeSheetShell();
  const openDetails = () => {
    onClose();
    router.push(ACCOUNT_SAFETY_HREF);
  };
  return (
    <AlertMessage
      kind={hardBlocked ? 'error' : 'warning'}
      actionLabel={t('trading.riskDetailsAction')}
      onAction={openDetails}
    >
      {t(hardBlocked ? 'trading.riskHardBlockNotice' : 'trading.riskAffectsTradingNotice')}
    </AlertMessage>
  );
}
