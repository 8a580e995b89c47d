/*
 * Shows a single order on its own screen, found by order and market number. The row and its
 * figures come from useOrderStatusNumbers, the outcomes and the refresh from usePlaceOrderContext,
 * and the title and team names from the market's details; these arrive separately, so each has a
 * fallback. Once there is a row, the card, the cancel button and the two ways on are drawn, and
 * until then a loading, error or not-found state. If the caller asks for it, an inactive market
 * redirects to the market's own page instead.
 */
import { Redirect } from 'expo-router';
import { useMemo, useState } from 'react';
import { useTranslation } from 'react-i18next';
import { Pressable, StyleSheet } from 'react-native';

import { useMarketDetail } from '@/api/marketDetailData';
import { mapMarketDetailPayload } from '@/market/mappers';
import { isMarketTradingInactive } from '@/market/marketStatus';
import { NO_FIGURE } from '@/market/money';
import { sideNames } from '@/market/sides';
import type { OrderRow } from '@/market/types';
import { marketDetailHref, marketOrGameHref, TRANSACTIONS_HREF } from '@/navigation/links';
import { isMarketRoute, isNamedRoute } from '@/navigation/navigationState';
import { useNavigationGuard } from '@/navigation/useNavigationGuard';
import { useOrderCancel } from '@/orders/useOrderCancel';
import { useOrderStatusNumbers } from '@/orders/useOrderStatusNumbers';
import { usePlaceOrderContext } from '@/orders/usePlaceOrderContext';
import { Button } from '@/ui/buttons/Button';
import { Reach } from '@/ui/buttons/Reach';
import { CancelOrderDialog } from '@/ui/feedback/CancelOrderDialog';
import { RefreshControl } from '@/ui/feedback/RefreshControl';
import { ScreenState } from '@/ui/feedback/ScreenState';
import { useUserRefresh } from '@/ui/feedback/useUserRefresh';
import { StackSubScreen } from '@/ui/frames/StackSubScreen';
import { Box, Text } from '@/ui/primitives';

import { OrderCard } from './OrderCard';
import { describeOrderDetail } from './orderDetail';
import { OrderMatchDetailsDialog } from './OrderMatchDetailsDialog';
import { orderLabels, orderSide } from './yourOrders';

interface Props {
  orderId: string;
  marketNo: string;
  /** Gives way to the market once that can no longer be traded. */
  marketWhenInactive?: boolean;
}

/** One of the user's orders: what it has bought or sold, where its money is, and the ways on. */
export function OrderDetailScreen({ orderId, marketNo, marketWhenInactive = false }: Props) {
  const { t } = useTranslation();
  // Everything but the row and the loading flag stays together as `numbers`, which both
  // describeOrderDetail and OrderCard need whole.
  const { row, loading, ...numbers } = useOrderStatusNumbers(orderId, marketNo);
  const { ctx, fetching, error, refetch } = usePlaceOrderContext(marketNo);
  // The pull-to-refresh reloads through the order context's `refetch`, the same call that the
  // error state uses for its retry.
  const { refreshing, onRefresh } = useUserRefresh(fetching, refetch);
  const { data: payload } = useMarketDetail(marketNo);
  // Mapped again only when the payload changes, not at each render, such as when the matches panel
  // opens.
  const market = useMemo(() => payload && mapMarketDetailPayload(payload), [payload]);
  const { returnOrPush } = useNavigationGuard();
  const [showsMatches, setShowsMatches] = useState(false);

  const isInactive = market !== null && isMarketTradingInactive(market);
  // A game's table knows nothing of its past rounds.
  const marketHref = isInactive
    ? marketDetailHref(marketNo)
    : marketOrGameHref(marketNo, payload?.eventMetadata, market?.title, payload?.eventType);
  // This must stay below the hooks: returning above one of them would change how many run from one
  // render to the next, which React forbids. The redirect waits for the market's details, as
  // nothing is inactive before they are known.
  if (marketWhenInactive && isInactive) return <Redirect href={marketHref} />;

  // Goes back to this market if it is already open below, so that a second copy isn't stacked on
  // top.
  const openMarket = () => returnOrPush(marketHref, isMarketRoute(marketNo), REPLACE);
  const outcomes = ctx?.data?.outcomes;
  // The side is worked out from the row and the context's outcomes, so it can change once those
  // outcomes arrive.
  const side = row && orderSide(row, outcomes);
  // Without market details the yes and no names fall back to the translated words.
  const named = market && sideNames(market);
  const names = {
    outcomes,
    eventTeams: market?.eventTeams,
    // Also the last resort for an outcome that nobody names, which must not read as a yes.
    yesLabel: side ? (named?.yes ?? t('common.yes')) : NO_FIGURE,
    noLabel: named?.no ?? t('common.no'),
  };
  // Having a row outranks loading and errors, so a failed or running refresh leaves the order on
  // screen. Without one, a known context also silences the error, and the not-found text with its
  // link to the market can show. The dialog gets a null id while hidden, so it asks for no trades
  // before it is opened.
  return (
    <StackSubScreen
      title={t('trading.orderDetailTitle')}
      refreshControl={<RefreshControl refreshing={refreshing} onRefresh={onRefresh} />}
    >
      <Box padding="pageGutter" gap="space4">
        {row ? (
          <>
            <OrderCard
              row={row}
              numbers={numbers}
              detail={describeOrderDetail(row, numbers, ctx)}
              side={side}
              {...orderLabels(row, side, names)}
              marketTitle={market?.title ?? row.marketTitle ?? marketNo}
              onShowMatches={() => setShowsMatches(true)}
            />
            <CancelOrder row={row} marketNo={marketNo} />
            <Box flexDirection="row" gap="space3">
              <Button title={t('trading.viewMarket')} size="lg" style={styles.half} onPress={openMarket} />
              <Button
                title={t('trading.viewWallet')}
                size="lg"
                variant="secondary"
                style={styles.half}
                onPress={() => returnOrPush(TRANSACTIONS_HREF, isNamedRoute('transactions'), REPLACE)}
              />
            </Box>
          </>
        ) : (
          <ScreenState
            loading={loading || (fetching && !ctx)}
            loadingMessage={t('trading.orderStatusLoadingBody')}
            error={ctx ? null : error}
            onRetry={refetch}
          >
            <Box alignItems="center" gap="space4" paddingVertical="space12">
              <Text variant="body" color="textSecondary" textAlign="center">
                {t('trading.orderDetailNotFound')}
              </Text>
              <Pressable role="link" hitSlop={LINK_SLOP} onPress={openMarket}>
                <Reach />
                <Text variant="bodyStrong" color="textLink">
                  {t('trading.viewMarket')}
                </Text>
              </Pressable>
            </Box>
          </ScreenState>
        )}
      </Box>
      <OrderMatchDetailsDialog
        visible={showsMatches}
        orderId={showsMatches ? orderId : null}
        onClose={() => setShowsMatches(false)}
      />
    </StackSubScreen>
  );
}

/** Nothing for an order that is over. */
function CancelOrder({ row, marketNo }: { row: OrderRow; marketNo: string }) {
  const { t } = useTranslation();
  // Made for the whole market, so the cancelling state is asked for by order id.
  const { cancel, isCancelling, mayCancel } = useOrderCancel(marketNo);
  const [asks, setAsks] = useState(false);
  // The dialog goes together with the button: if the order can no longer be cancelled while the
  // question is open, both vanish.
  if (!mayCancel(row)) return null;
  return (
    <>
      <Button
        title={t('trading.cancelOrder')}
        variant="danger"
        size="lg"
        loading={isCancelling(row.orderId)}
        onPress={() => setAsks(true)}
      />
      <CancelOrderDialog
        visible={asks}
        onKeep={() => setAsks(false)}
        onConfirm={() => {
          // The dialog closes before the request starts, and from then on the button's loading
          // state shows the progress.
          setAsks(false);
          cancel(row.orderId);
        }}
      />
    </>
  );
}

/** Where the wanted screen isn't below, it takes this one's place. */
const REPLACE = { replaceWhenMissing: true };
/**
 * Widens the touch area of the small text link on all four sides.
 */
const LINK_SLOP = 12;

/**
 * Equal `flex` splits the row evenly between the two buttons. Like the constants above, this can
 * stand below the components because they read it only while rendering, when the module has
 * already run.
 */
const styles = StyleSheet.create({ half: { flex: 1 } });
