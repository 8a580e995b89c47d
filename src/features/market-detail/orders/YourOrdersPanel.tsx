import { router } from 'expo-router';
import { useMemo, useState } from 'react';
import { useTranslation } from 'react-i18next';

import { readAmountOrNull } from '@/core/read';
import { useUiActions } from '@/core/store/ui';
import { useStableCallback } from '@/core/useStableCallback';
import type {
  AcquisitionLot,
  DisplayMarket,
  OrderRow,
  OutcomeRow,
  ServerAmount,
  TradeSide,
} from '@/market/types';
import { orderDetailHref } from '@/navigation/links';
import { matchPrice } from '@/orders/matchPrice';
import {
  countOrdersByFilter,
  filterClosedMarketOrders,
  filterOpenMarketOrders,
  type OrderFilterId,
} from '@/orders/orderFilters';
import { readPlaceOrderContextAutomations } from '@/orders/tradingAutomations';
import { useOrderCancel } from '@/orders/useOrderCancel';
import { usePlaceOrderContext } from '@/orders/usePlaceOrderContext';
import { Button } from '@/ui/buttons/Button';
import { CancelOrderDialog } from '@/ui/feedback/CancelOrderDialog';
import { Spinner } from '@/ui/feedback/Spinner';
import { Box, Text } from '@/ui/primitives';
import { SellProfitBreakdownDialog } from '@/ui/SellProfitBreakdownDialog';

import { gainColor } from './gainColor';
import { ORDER_FILTERS, OrderFilterChips } from './OrderFilterChips';
import { OrderMarksContext, useOrderMarks } from './orderMarks';
import { OrderMatchDetailsDialog } from './OrderMatchDetailsDialog';
import { SettledOrderRow } from './SettledOrderRow';
import { TradingOrderRow } from './TradingOrderRow';
import { describeOrder, listYourOrders, type OrderLine, type OrderSetting } from './yourOrders';

interface Props extends Pick<DisplayMarket, 'eventTeams'> {
  marketNo: string;
  /** Newest first, as the server lists them. */
  orders: readonly OrderRow[];
  outcomes?: readonly OutcomeRow[] | null;
  lots?: readonly AcquisitionLot[] | null;
  yesLabel: string;
  noLabel: string;
  yesMarkPrice?: ServerAmount | null;
  noMarkPrice?: ServerAmount | null;
  loading?: boolean;
  hideTitle?: boolean;
  disableCancellation?: boolean;
  /** The market is settled: the panel tells how each order ended. */
  closedMarket?: boolean;
  /** Before an order's own screen opens. */
  onOrderPress?: (orderId: string) => void;
  onSellOrder?: (orderId: string, shares: number, entryPrice: number, side?: TradeSide) => void;
  /** Shares of each side that can be sold at all; without a number there is no such limit. */
  yesSellableQty?: number;
  noSellableQty?: number;
}

const PAGE = 5;

/** The user's orders in one market. */
export function YourOrdersPanel({
  marketNo,
  orders,
  outcomes,
  lots,
  yesLabel,
  noLabel,
  eventTeams,
  yesMarkPrice,
  noMarkPrice,
  loading = false,
  hideTitle = false,
  disableCancellation = false,
  closedMarket = false,
  onOrderPress,
  onSellOrder,
  yesSellableQty,
  noSellableQty,
}: Props) {
  const { t } = useTranslation();
  const marks = useOrderMarks(marketNo, yesMarkPrice, noMarkPrice);
  const { clearTradeRequest } = useUiActions();
  const { cancel, cancelling, mayCancel } = useOrderCancel(marketNo);
  const [filter, setFilter] = useState<OrderFilterId>('all');
  const [most, setMost] = useState(PAGE);
  const [toCancel, setToCancel] = useState<string | null>(null);
  const [matchesOf, setMatchesOf] = useState<string | null>(null);
  const [breakdownOf, setBreakdownOf] = useState<OrderLine | null>(null);

  const { ctx } = usePlaceOrderContext(marketNo, !closedMarket);
  const automations = useMemo(() => readPlaceOrderContextAutomations(ctx), [ctx]);
  const setting = useMemo<OrderSetting>(
    () => ({ lots, outcomes, yesLabel, noLabel, eventTeams, isSettled: closedMarket, automations }),
    [lots, outcomes, yesLabel, noLabel, eventTeams, closedMarket, automations],
  );
  const { rows, maps } = useMemo(() => listYourOrders(orders, setting), [orders, setting]);
  const filterOrders = closedMarket ? filterClosedMarketOrders : filterOpenMarketOrders;
  const filtered = useMemo(() => filterOrders(rows, filter), [filterOrders, rows, filter]);
  const lines = useMemo(
    () => filtered.slice(0, most).map((row) => describeOrder(row, maps, setting)),
    [filtered, most, maps, setting],
  );

  const open = useStableCallback(({ row }: OrderLine) => {
    onOrderPress?.(row.orderId);
    clearTradeRequest();
    // A second tap finds the screen open, where a push would open another.
    router.navigate(orderDetailHref(row.orderId, marketNo));
  });
  const sell = useStableCallback(({ row, sellable, side }: OrderLine) => {
    const entryPrice = matchPrice(row) ?? readAmountOrNull(row.limitPrice) ?? 0;
    onSellOrder?.(row.orderId, sellable, entryPrice, side ?? undefined);
  });
  const showMatches = ({ row, matched }: OrderLine) => {
    if (matched > 0) setMatchesOf(row.orderId);
  };
  const askToCancel = ({ row }: OrderLine) => setToCancel(row.orderId);
  const sellableQty = { yes: yesSellableQty, no: noSellableQty };
  const offersSales = onSellOrder !== undefined;
  const maySell = ({ isSale, sellable, side }: OrderLine) =>
    offersSales && !isSale && sellable > 0 && !(side && sellableQty[side] === 0);

  return (
    <Box gap="space3">
      <CancelOrderDialog
        visible={toCancel !== null}
        onKeep={() => setToCancel(null)}
        onConfirm={() => {
          setToCancel(null);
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
      {(closedMarket || !hideTitle) && (
        <Box paddingBottom="space2" borderBottomWidth={closedMarket ? 1 : 0} borderColor="surfaceDivider">
          <Text variant="bodyStrong" role="heading">
            {t('trading.yourOrders')}
          </Text>
        </Box>
      )}
      {!closedMarket && (
        <OrderFilterChips
          counts={loading ? null : countOrdersByFilter(rows, ORDER_FILTERS, filterOpenMarketOrders)}
          selected={filter}
          onSelect={(chosen) => {
            setFilter(chosen);
            setMost(PAGE);
          }}
        />
      )}
      {loading ? (
        <Spinner />
      ) : (
        <OrderMarksContext value={marks}>
          {lines.length === 0 && (
            <Text variant="body" color="textSecondary" textAlign="center">
              {t(filter === 'cancelled' ? 'trading.noCancelledOrders' : 'trading.noOrders')}
            </Text>
          )}
          {lines.map((line) =>
            closedMarket ? (
              <SettledOrderRow key={line.row.orderId} line={line} onShowMatches={showMatches} />
            ) : (
              <TradingOrderRow
                key={line.row.orderId}
                line={line}
                onOpen={open}
                onShowMatches={showMatches}
                onShowBreakdown={setBreakdownOf}
                onSell={maySell(line) ? sell : undefined}
                onCancel={!disableCancellation && mayCancel(line.row) ? askToCancel : undefined}
                isCancelling={cancelling}
              />
            ),
          )}
          <Box flexDirection="row" justifyContent="center" gap="space3">
            {filtered.length > most && (
              <Button
                title={t('common.loadMore')}
                size="sm"
                variant="ghost"
                onPress={() => setMost(most + PAGE)}
              />
            )}
            {lines.length > PAGE && (
              <Button title={t('common.showLess')} size="sm" variant="ghost" onPress={() => setMost(PAGE)} />
            )}
          </Box>
        </OrderMarksContext>
      )}
    </Box>
  );
}
