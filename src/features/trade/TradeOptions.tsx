/*
 * Offers the extras of an order as options that can be opened: its expiry, book profit and stop
 * loss. The legs come from a single useTradeAutomations call, which serves both cards and the
 * handle on parts.legs, so what is validated and sent is what the cards show. The expiry keeps its
 * state in the sheet's contexts instead.
 */
import { useImperativeHandle } from 'react';
import { useTranslation } from 'react-i18next';
import Animated from 'react-native-reanimated';

import { sheetSectionEnter } from '@/ui/controls/sheetSectionEnter';

import { type TradeAdvancedOption, TradeAdvancedOptions } from './TradeAdvancedOptions';
import { TradeAutomations } from './TradeAutomations';
import { TradeExpirationPanel } from './TradeExpirationPanel';
import { useTradeSheetActions, useTradeSheetData, useTradeSheetShell } from './tradeSheetContexts';
import { useTradeAutomations } from './useTradeAutomations';

/**
 * The two leg ids are spelled like AutomationKind, which lets renderOption pass the id straight on
 * as `only`.
 */
type OptionId = 'expiration' | 'book_profit' | 'stop_loss';

/** When the order ends, and at what prices its shares are sold again. */
export function TradeOptions() {
  const { t } = useTranslation();
  const { isMock, enterDuration, reduceMotion, parts } = useTradeSheetShell();
  const { setFieldEmpty } = useTradeSheetActions();
  const data = useTradeSheetData();
  const { market, intent, orderKind, qty } = data;
  const isBuy = intent === 'buy';

  // Called for sells too, since a hook can't be skipped; `enabled` turns it off there. amountBuys
  // is set for a maximum order or a market order with shares: a market order for 10 passes 10,
  // while a limit order for 10 that isn't the maximum passes undefined.
  const automations = useTradeAutomations({
    mode: 'place-buy',
    marketNo: market.id,
    outcomeId: data.outcomeId,
    automations: data.contextAutomations,
    enabled: data.automationsEnabled && isBuy,
    bounds: data.legBounds,
    defaultShares: qty,
    maxShares: data.maxQty,
    amountBuys: data.isMax || (orderKind === 'market' && qty > 0) ? qty : undefined,
    isMock,
    resetKey: data.resetKey,
    clearTradeError: data.clearTradeError,
  });
  const { validatePlaceBuy, placeBuyPayload, bookProfit, stopLoss } = automations;
  // Has no dependency list, so the handle is renewed after each render and its functions see the
  // current legs. It is empty while this component isn't mounted.
  useImperativeHandle(parts.legs, () => ({ validatePlaceBuy, placeBuyPayload }));

  const guarded = isBuy && automations.visible;
  // `offered` says whether the option applies to this order, `active` whether it is switched on.
  // Expiry applies to limit orders only.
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
  return (
    <Animated.View entering={sheetSectionEnter(4, enterDuration, reduceMotion)}>
      <TradeAdvancedOptions
        options={options}
        renderOption={(id) =>
          id === 'expiration' ? (
            <TradeExpirationPanel />
          ) : (
            <TradeAutomations
              automations={automations}
              only={id}
              isSending={data.submitting}
              onFieldEmpty={setFieldEmpty}
            />
          )
        }
      />
    </Animated.View>
  );
}
