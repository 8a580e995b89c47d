/*
 * Shows the user's orders in a trading market with filter chips, a list that grows on demand, and
 * the dialogs for cancelling, matches and sale returns. useOrderLines turns the market data, the
 * filter and the automations into lines, and each line goes to a TradingOrderRow, which calls back
 * with it. Those callbacks keep their identity between renders and prices travel through
 * OrderMarksContext, so that a new price need not redraw whole rows. A dialog is open while its
 * piece of state is not null.
 */
import { router } from 'expo-router';
import { useMemo, useState } from 'react';
import { useTranslation } from 'react-i18next';

import { useUiActions } from '@/core/store/ui';
import { useStableCallback } from '@/core/useStableCallback';
import type { TradeSide } from '@/market/types';
import { orderDetailHref } from '@/navigation/links';
import { countOrdersByFilter, filterOpenMarketOrders, type OrderFilterId } from '@/orders/orderFilters';
import { readPlaceOrderContextAutomations } from '@/orders/tradingAutomations';
import { useOrderCancel } from '@/orders/useOrderCancel';
import { usePlaceOrderContext } from '@/orders/usePlaceOrderContext';
import { CancelOrderDialog } from '@/ui/feedback/CancelOrderDialog';
import { Spinner } from '@/ui/feedback/Spinner';
import { Box, Text } from '@/ui/primitives';
import { SellProfitBreakdownDialog } from '@/ui/SellProfitBreakdownDialog';

import { gainColor } from './gainColor';
import { MoreOrLess, ORDERS_AT_ONCE } from './MoreOrLess';
import { ORDER_FILTERS, OrderFilterChips } from './OrderFilterChips';
import { OrderMarksContext } from './orderMarks';
import { OrderMatchDetailsDialog } from './OrderMatchDetailsDialog';
import { TradingOrderRow } from './TradingOrderRow';
import { type OwnOrders, useOrderLines } from './useOrderLines';
import type { OrderLine } from './yourOrders';

interface Props {
  data: OwnOrders;
  hideTitle?: boolean;
  /** Before an order's own screen opens. */
  onOrderPress?: () => void;
  /**
   * Without it no row offers a sale. `shares` is what is free to sell, which can be less than what
   * is held.
   */
  onSellOrder?: (orderId: string, shares: number, side: TradeSide | null) => void;
  /** Shares of each side that can be sold at all; without them there is no such limit. */
  sellable?: Record<TradeSide, number>;
}

/** The user's orders in a market that still trades. */
export function YourOrdersPanel({ data, hideTitle = false, onOrderPress, onSellOrder, sellable }: Props) {
  const { t } = useTranslation();
  const { market, ordersLoading } = data;
  const { clearTradeRequest } = useUiActions();
  const { cancel, isCancelling, mayCancel } = useOrderCancel(market.id);
  const [filter, setFilter] = useState<OrderFilterId>('all');
  const [most, setMost] = useState(ORDERS_AT_ONCE);
  const [toCancel, setToCancel] = useState<string | null>(null);
  const [matchesOf, setMatchesOf] = useState<string | null>(null);
  // Holds the line as it was when tapped, since the dialog needs its returns and the ids of all
  // sales joined in it. The other two dialogs need only an order id.
  const [breakdownOf, setBreakdownOf] = useState<OrderLine | null>(null);

  const { ctx } = usePlaceOrderContext(market.id);
  // Memoised so that useOrderLines gets the same automations until the context itself changes.
  const automations = useMemo(() => readPlaceOrderContextAutomations(ctx), [ctx]);
  // `rows` feeds the counts on the chips, `count` the empty message and the button for more, and
  // `lines` holds just what is drawn now.
  const { rows, count, lines } = useOrderLines(data, { filter, most, isSettled: false, automations });

  const open = useStableCallback(({ row }: OrderLine) => {
    onOrderPress?.();
    clearTradeRequest();
    // A second tap finds the screen open, where a push would open another.
    router.navigate(orderDetailHref(row.orderId, market.id));
  });
  // Passes `line.sellable`, not `line.filled`: with 6 held and 3 of them listed by another sale, 3
  // are handed on.
  const sell = useStableCallback((line: OrderLine) =>
    onSellOrder?.(line.row.orderId, line.sellable, line.side),
  );
  // With nothing matched there are no matches to list, so the dialog stays shut.
  const showMatches = useStableCallback(({ row, matched }: OrderLine) => {
    if (matched > 0) setMatchesOf(row.orderId);
  });
  // Only opens the question; the cancel itself starts when the dialog is confirmed.
  const askToCancel = useStableCallback(({ row }: OrderLine) => setToCancel(row.orderId));
  // A side is blocked only by a limit of exactly 0. Without `sellable`, or for a line whose side
  // is null, the line's own figure decides.
  const maySell = (line: OrderLine) =>
    onSellOrder !== undefined &&
    !line.isSale &&
    line.sellable > 0 &&
    !(line.side && sellable?.[line.side] === 0);

  return (
    <Box gap="space3">
      <CancelOrderDialog
        visible={toCancel !== null}
        onKeep={() => setToCancel(null)}
        onConfirm={() => {
          setToCancel(null);
          // The state set just above takes effect with the next render, so `toCancel` still holds
          // the id here.
          if (toCancel) cancel(toCancel);
        }}
      />
      <OrderMatchDetailsDialog
        visible={matchesOf !== null}
        orderId={matchesOf}
        onClose={() => setMatchesOf(null)}
      />
      <SellProfitBreakdownDialog
        visible={breakdownOf !== null}
        orderIds={breakdownOf && (breakdownOf.row.consolidatedOrderIds ?? [breakdownOf.row.orderId])}
        totalReturns={breakdownOf?.returns ?? 0}
        totalReturnsColor={gainColor(breakdownOf?.returns ?? null)}
        onClose={() => setBreakdownOf(null)}
      />
      {!hideTitle && (
        <Box paddingBottom="space2">
          <Text variant="bodyStrong" role="heading">
            {t('trading.yourOrders')}
          </Text>
        </Box>
      )}
      <OrderFilterChips
        counts={ordersLoading ? null : countOrdersByFilter(rows, ORDER_FILTERS, filterOpenMarketOrders)}
        selected={filter}
        onSelect={(chosen) => {
          setFilter(chosen);
          // Back to the first few, or a list opened to 10 under one filter would start at 10 under
          // the next.
          setMost(ORDERS_AT_ONCE);
        }}
      />
      {ordersLoading ? (
        <Spinner />
      ) : (
        <OrderMarksContext value={{ yes: market.yesPrice, no: market.noPrice }}>
          {count === 0 && (
            <Text variant="body" color="textSecondary" textAlign="center">
              {t(filter === 'cancelled' ? 'trading.noCancelledOrders' : 'trading.noOrders')}
            </Text>
          )}
          {lines.map((line) => (
            <TradingOrderRow
              key={line.row.orderId}
              line={line}
              onOpen={open}
              onShowMatches={showMatches}
              onShowBreakdown={setBreakdownOf}
              onSell={maySell(line) ? sell : undefined}
              onCancel={mayCancel(line.row) ? askToCancel : undefined}
              isCancelling={isCancelling(line.row.orderId)}
            />
          ))}
          <MoreOrLess count={count} most={most} onChange={setMost} />
        </OrderMarksContext>
      )}
    </Box>
  );
}
