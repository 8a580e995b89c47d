import { useBottomSheet } from '@gorhom/bottom-sheet';
import * as Haptics from 'expo-haptics';
import { type ReactNode, startTransition, useEffect, useState } from 'react';
import { useTranslation } from 'react-i18next';
import { Platform } from 'react-native';

import { useMarketDetail } from '@/api/marketDetailData';
import { type TradeRequest, useTradeRequest, useUiActions } from '@/core/store/ui';
import { mapMarketDetailPayload } from '@/market/mappers';
import { getMockMarketById } from '@/market/mockMarkets';
import { sideNames } from '@/market/sides';
import type { DisplayMarket } from '@/market/types';
import { usePlaceOrderContext } from '@/orders/usePlaceOrderContext';
import { useBrowserKeyboardHeight } from '@/ui/sheets/useBrowserKeyboardHeight';
import { useRequestedSheet } from '@/ui/sheets/useRequestedSheet';
import { VelunBottomSheetModal } from '@/ui/sheets/VelunBottomSheetModal';

import { TradeFormPlaces } from './TradeFormPlaces';
import { TradeSheetContent } from './TradeSheetContent';
import { TradingUnavailable } from './TradeSheetErrorState';
import { TRADE_SHEET_SHARES } from './TradeSheetFrame';
import { TradeSheetLoadingState } from './TradeSheetLoadingState';
import { useTradeOutcome } from './useTradeOutcome';

const SNAP_POINTS = TRADE_SHEET_SHARES.map((share) => `${share * 100}%`);

/** By then the sheet stands. */
const SLIDE_IN_MS = 300;

const lightTap = () => void Haptics.impactAsync(Haptics.ImpactFeedbackStyle.Light).catch(() => {});

/** The one trade sheet of the app. It opens for every trade request, wherever that came from. */
export function TradeSheetHost() {
  const { t } = useTranslation();
  const request = useTradeRequest();
  const { clearTradeRequest } = useUiActions();
  const { sheet, dismiss } = useRequestedSheet(request);

  useEffect(() => {
    if (request) lightTap();
  }, [request]);

  return (
    <VelunBottomSheetModal
      ref={sheet}
      name={request?.title || t('trading.trade')}
      snapPoints={SNAP_POINTS}
      contentWrapper="none"
      // A browser's sheet that its content pulls goes back to its top whenever a finger leaves it, and "Trade" with it.
      enableContentPanningGesture={Platform.OS !== 'web'}
      onDismiss={clearTradeRequest}
    >
      <FollowBrowserKeyboard />
      {request && <AskForForm {...request} />}
      <NextFrame>
        {request && <RequestedTrade key={request.nonce} request={request} onClose={dismiss} />}
      </NextFrame>
    </VelunBottomSheetModal>
  );
}

/** The phone's keyboard raises the sheet by itself, a browser's doesn't. */
function FollowBrowserKeyboard() {
  const isShown = useBrowserKeyboardHeight() > 0;
  const { animatedIndex, snapToIndex } = useBottomSheet();
  useEffect(() => {
    // Below 0 the sheet is on its way in or out: the keyboard of a sheet that closes must not call it back.
    if (animatedIndex.get() >= 0) snapToIndex(isShown ? 1 : 0);
  }, [isShown, animatedIndex, snapToIndex]);
  return null;
}

/** While the sheet rises: the form, which reads the answers, is drawn only later. */
function AskForForm({ marketNo, isMock }: TradeRequest) {
  useMarketDetail(marketNo, !isMock);
  usePlaceOrderContext(marketNo, !isMock);
  return null;
}

/** The sheet answers the tap by itself; its form, which takes longer to draw, follows. */
function NextFrame({ children }: { children: ReactNode }) {
  const [isDue, setIsDue] = useState(false);
  useEffect(() => {
    // In slices, between which the sheet goes on sliding in. But each new price makes React begin anew, for seconds on a
    // cheap phone: once the sheet stands, the form is drawn in one go.
    const frame = requestAnimationFrame(() => startTransition(() => setIsDue(true)));
    const timer = setTimeout(() => setIsDue(true), SLIDE_IN_MS);
    return () => {
      cancelAnimationFrame(frame);
      clearTimeout(timer);
    };
  }, []);
  return isDue ? children : <TradeFormPlaces />;
}

/** Who has tapped a player finds that player, also where the market itself has no names for its sides. */
function withNamesOfCard(market: DisplayMarket, card: TradeRequest): DisplayMarket {
  const { yes, no } = sideNames(market);
  return yes || no
    ? market
    : { ...market, yesOutcomeLabel: card.yesOutcomeLabel, noOutcomeLabel: card.noOutcomeLabel };
}

interface Props {
  request: TradeRequest;
  onClose: () => void;
}

function RequestedTrade({ request, onClose }: Props) {
  const { marketNo, isMock, intent } = request;
  const detail = useMarketDetail(marketNo, !isMock);
  const known = isMock ? getMockMarketById(marketNo) : detail.data && mapMarketDetailPayload(detail.data);
  const market = known ? withNamesOfCard(known, request) : null;
  const onConfirm = useTradeOutcome({ request, market, dismiss: onClose });

  if (!market) {
    if (detail.loading || !detail.error) return <TradeSheetLoadingState />;
    return <TradingUnavailable error={detail.error} fetching={detail.isFetching} onRetry={detail.refetch} />;
  }
  return (
    <TradeSheetContent
      market={market}
      initialSide={request.side}
      initialIntent={intent}
      sellMode={request.sellMode ?? (intent === 'sell' ? 'sell-all' : undefined)}
      closeOrderId={request.closeOrderId ?? null}
      initialLimitPrice={request.initialLimitPrice}
      initialQty={request.initialQty}
      isMock={isMock}
      retailBookSeed={request.retailBookSeed}
      resetKey={request.nonce}
      onConfirm={onConfirm}
      onClose={onClose}
    />
  );
}
