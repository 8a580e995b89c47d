/*
 * Puts one market on a page together with its live prices, order book, holding and orders, using
 * the app's own queries, store and realtime hooks. The page picks a row from the active markets
 * and maps it, and the components below then look up what they need by market number. Connection
 * states, money and orders are written as plain text lines with test ids, so a test can follow
 * them as they change. The activity provider wraps everything, including the catalogue host.
 */
import { Link, useLocalSearchParams } from 'expo-router';
import { useEffect } from 'react';
import { ScrollView } from 'react-native';

import { useListActiveMarketsQuery } from '@/api/markets';
import { useGetPortfolioPositionsQuery } from '@/api/portfolio';
import { useWallet } from '@/api/useWallet';
import { store } from '@/core/store';
import { useCatalogConnectionStatus, useMarketSnapshot, useUserConnectionStatus } from '@/core/store/live';
import { setTheme } from '@/core/store/preferences';
import { useUiActions } from '@/core/store/ui';
import { changeAppLocale } from '@/i18n';
import { EMPTY_VALUATION_CONTEXT } from '@/orders/cachedReaders';
import { marketLiveToContractBook } from '@/market/liveAdapters';
import { mapActiveMarketRow } from '@/market/mappers';
import { MarketActivityProvider } from '@/orders/marketActivity';
import { formatInrAmount, NO_FIGURE } from '@/market/money';
import { resolveOrderStatusKind } from '@/market/orders';
import type { DisplayMarket, OrderRow } from '@/market/types';
import { useMarketEntity } from '@/api/useLiveMarks';
import { useCancelOrderMutation, useMarketOrders } from '@/orders/useMarketOrders';
import { computeOpenMarketAggregatedValue } from '@/market/valuation';
import { CatalogRealtimeHost } from '@/realtime/catalogChannel';
import { useMarketLiveSubscription } from '@/realtime/marketChannel';
import { Button } from '@/ui/buttons/Button';
import { MarketActivitySection } from '@/ui/cards/MarketActivitySection';
import { MarketCard } from '@/ui/cards/MarketCard';
import { OrderBook } from '@/ui/cards/OrderBook';
import { Box, Card, Text } from '@/ui/primitives';

/** One market with everything about it that is live: `/?market=10512&theme=dark&locale=hi`. */
export default function LivePage() {
  const {
    market: wanted,
    theme,
    locale,
  } = useLocalSearchParams<{ market?: string; theme?: 'dark' | 'light'; locale?: string }>();
  // A parameter that is absent leaves the current setting alone. This runs after the first render,
  // so the page may show the previous theme or language for a moment.
  useEffect(() => {
    if (theme) store.dispatch(setTheme(theme));
    if (locale) void changeAppLocale(locale);
  }, [theme, locale]);
  const { data } = useListActiveMarketsQuery({ limit: 100, offset: 0 });
  // Without a wanted number the first row is taken. A number that is not among the 100 rows asked
  // for finds nothing, and the page then shows only the status line and the link.
  const row = data?.data.find(({ marketNo }) => !wanted || marketNo === wanted);

  return (
    <MarketActivityProvider>
      <CatalogRealtimeHost />
      <ScrollView>
        <Box padding="pageGutter" gap="space3">
          <Lines />
          {row && <LiveMarket market={mapActiveMarketRow(row)} />}
          <Link replace href="/away">
            Leave
          </Link>
        </Box>
      </ScrollView>
    </MarketActivityProvider>
  );
}

/**
 * Only null means that there is no figure; an amount of 0 is formatted like any other.
 */
const inr = (rupees: number | null) => (rupees === null ? NO_FIGURE : formatInrAmount(rupees));

/** The state of both channels that the whole page shares, and the money. */
function Lines() {
  const { buyingPower, onHold } = useWallet();
  // The two hooks inside the template run on every render in the same order, as the rules of hooks
  // demand. Do not move them behind a condition.
  return (
    <Text variant="caption" testID="lines">
      {`account ${useUserConnectionStatus()} · prices ${useCatalogConnectionStatus()} · `}
      {`${inr(buyingPower)}, on hold ${inr(onHold)}`}
    </Text>
  );
}

function LiveMarket({ market }: { market: DisplayMarket }) {
  const { requestTrade } = useUiActions();
  // The card and the trade request use this live version, while the activity section gets the
  // market as it was mapped from the row.
  const live = useMarketEntity(market);
  // Subscribed once here for the whole market. The book and the holding read the snapshot for
  // themselves by market number.
  const { status } = useMarketLiveSubscription(market.id);
  return (
    <>
      <MarketCard market={live} onTrade={(side) => requestTrade(live, side)} />
      <MarketActivitySection market={market} />
      <Text variant="caption" testID="market-line">{`book ${status}`}</Text>
      <Book marketNo={market.id} />
      <Holding marketNo={market.id} />
      <Orders marketNo={market.id} />
    </>
  );
}

function Book({ marketNo }: { marketNo: string }) {
  const snapshot = useMarketSnapshot(marketNo);
  // Nothing is drawn until the store has a snapshot for this market.
  return snapshot ? <OrderBook contract={marketLiveToContractBook(snapshot)} /> : null;
}

function Holding({ marketNo }: { marketNo: string }) {
  // The query asks for open positions without naming a market, so the market number is passed on
  // to the calculation below. Until an answer arrives an empty list is used, which reads as "No
  // shares".
  const { currentData } = useGetPortfolioPositionsQuery({ status: 'open' });
  const snapshot = useMarketSnapshot(marketNo);
  const { shares, summary } = computeOpenMarketAggregatedValue(
    marketNo,
    currentData?.positions ?? [],
    snapshot,
    EMPTY_VALUATION_CONTEXT,
  );
  return (
    <Card variant="elevated" padding="cardPadding">
      <Text variant="bodyStrong" testID="holding">
        {shares > 0
          ? `${shares} shares · ${formatInrAmount(summary.invested)} → ${formatInrAmount(summary.currentValue)}`
          : 'No shares'}
      </Text>
    </Card>
  );
}

function Orders({ marketNo }: { marketNo: string }) {
  const { orders, serverOrders, loading } = useMarketOrders(marketNo);
  // Membership goes by object identity, not by order id: an entry counts as listed only if it is
  // the very object found in serverOrders. Copying the orders before this check would mark them
  // all as not listed yet.
  const listed = new Set(serverOrders);
  // The heading counts all orders while the list stops at twelve, so 15 orders give "Orders (15)"
  // above 12 rows.
  return (
    <Card variant="elevated" padding="cardPadding" gap="space2">
      <Text variant="bodyStrong">{loading ? 'Orders …' : `Orders (${orders.length})`}</Text>
      {orders.slice(0, 12).map((order) => (
        <Order key={order.orderId} order={order} isListed={listed.has(order)} />
      ))}
    </Card>
  );
}

function Order({ order, isListed }: { order: OrderRow; isListed: boolean }) {
  // Each row has a mutation of its own, so cancelling one order shows the spinner on that row's
  // button only.
  const { mutate, isPending } = useCancelOrderMutation();
  const { orderId, marketNo, outcomeKey, limitPrice, matchedShares, shares } = order;
  // Decides whether Cancel is offered: only an order that is unmatched or partly matched has it.
  // An order with 4 of 10 shares matched reads "4/10", and a missing matched count is shown as 0.
  const kind = resolveOrderStatusKind(order);
  return (
    <Box flexDirection="row" alignItems="center" justifyContent="space-between" gap="space2">
      <Text variant="caption" testID="order" flex={1}>
        {`${orderId} ${outcomeKey ?? '?'} ₹${limitPrice} · ${matchedShares ?? 0}/${shares} · ${kind}`}
        {!isListed && ' · not listed yet'}
      </Text>
      {(kind === 'unmatched' || kind === 'partial') && (
        <Button size="sm" title="Cancel" loading={isPending} onPress={() => mutate({ orderId, marketNo })} />
      )}
    </Box>
  );
}
