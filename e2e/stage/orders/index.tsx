/*
 * Shows the real orders panel for the market named in the URL. Market detail, order context and
 * order list are loaded side by side by market number, and their results are combined into the
 * panel's props.
 */
import { useLocalSearchParams } from 'expo-router';
import { ScrollView } from 'react-native';

import { useMarketDetail } from '@/api/marketDetailData';
import { useUiActions } from '@/core/store/ui';
import { YourOrdersPanel } from '@/features/market-detail/orders/YourOrdersPanel';
import { mapMarketDetailPayload } from '@/market/mappers';
import { isMarketSettled } from '@/market/marketStatus';
import { readPlaceOrderContextLots } from '@/orders/acquisitionLots';
import { useMarketOrders } from '@/orders/useMarketOrders';
import { usePlaceOrderContext } from '@/orders/usePlaceOrderContext';
import { Box, Text } from '@/ui/primitives';

/** The user's orders in a market: `/?market=10512`. */
export default function OrdersPage() {
  const { market: marketNo = '' } = useLocalSearchParams<{ market?: string }>();
  const { data } = useMarketDetail(marketNo);
  const { ctx } = usePlaceOrderContext(marketNo);
  const { orders, loading } = useMarketOrders(marketNo);
  const { openSellIndividual } = useUiActions();
  // Waits for the market detail. It has to stay below the hooks, which must all run on every
  // render.
  if (!data) return null;
  const market = mapMarketDetailPayload(data);
  // Selects the source of the orders: the full list once settled, otherwise the open orders of the
  // context, or none while that is loading. It also turns cancellation off.
  const isSettled = isMarketSettled(market);
  // Selling opens only when the order has a side; the entry price passed along is not used.
  return (
    <ScrollView>
      <Box padding="pageGutter" gap="space3" backgroundColor="surfacePage" minHeight={852}>
        <Text variant="h3">{market.title}</Text>
        <YourOrdersPanel
          marketNo={marketNo}
          orders={isSettled ? orders : (ctx?.openOrders ?? [])}
          outcomes={ctx?.data?.outcomes}
          lots={readPlaceOrderContextLots(ctx)}
          yesLabel={market.yesOutcomeLabel ?? 'Yes'}
          noLabel={market.noOutcomeLabel ?? 'No'}
          yesMarkPrice={market.yesPrice}
          noMarkPrice={market.noPrice}
          loading={loading}
          closedMarket={isSettled}
          disableCancellation={isSettled}
          onSellOrder={(closeOrderId, availableShares, _entryPrice, side) =>
            side && openSellIndividual(market, side, { closeOrderId, availableShares })
          }
        />
      </Box>
    </ScrollView>
  );
}
