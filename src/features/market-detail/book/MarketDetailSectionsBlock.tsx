/*
 * Connects the contexts of a market's page to MarketSections and turns taps into requests to
 * trade. A tap on a book price goes through tradeIntentFromBookTap and on to openTrade, while a
 * sale from an order goes to openSellIndividual with that order's id. Both handlers are withheld
 * while trading is inactive, which leaves the book below readable but without buttons. It holds no
 * state of its own.
 */
import Animated from 'react-native-reanimated';

import { useUiActions } from '@/core/store/ui';
import { formatStartsAt } from '@/market/mappers';
import { namesToCut, shortNames } from '@/market/shortNames';
import type { TradeSide } from '@/market/types';
import { Box } from '@/ui/primitives';

import {
  useMarketDetailActions,
  useMarketDetailBookContext,
  useMarketDetailDataContext,
  useMarketDetailShell,
  useMarketDetailTradesContext,
} from '../marketDetailContexts';
import { type BookColumn, tradeIntentFromBookTap } from './bookLadder';
import { MarketSections } from './MarketSections';

/** The lower part of a market's page. A tap on a price or on an order's "Sell" asks the trade sheet to open. */
export function MarketDetailSectionsBlock() {
  const { pageDimStyle, useLiveData } = useMarketDetailShell();
  const { openTrade } = useMarketDetailActions();
  const data = useMarketDetailDataContext();
  const { retailBook } = useMarketDetailBookContext();
  const { trades, tradeTotal } = useMarketDetailTradesContext();
  const { openSellIndividual } = useUiActions();
  const { market, isTradingInactive } = data;
  // Yes comes first. The pairs made from these names are read by position, here and in the trades
  // tab, so swapping them would label each outcome with the other's name.
  const names = [data.yesLabel, data.noLabel] as const;
  const [yesLabel, noLabel] = namesToCut(names, market.eventTeams); // over narrow columns

  // An ask keeps its side and rounded price. A bid is turned round: a YES bid at 6.4 would open NO
  // at 3.6, the rest of the face value. The quantity goes through unchanged.
  const selectPrice = (tapped: TradeSide, price: number, column: BookColumn, qty: number) => {
    const { side, limitPrice } = tradeIntentFromBookTap(tapped, column, price);
    openTrade(side, limitPrice, qty);
  };
  const sellOrder = (orderId: string, shares: number, side: TradeSide | null) => {
    // An order whose side is null opens nothing, since the sheet needs to know which outcome is
    // being sold.
    if (side) openSellIndividual(market, side, { closeOrderId: orderId, availableShares: shares });
  };

  return (
    <Box backgroundColor="surfacePage" paddingHorizontal="pageGutter">
      <Animated.View style={pageDimStyle}>
        <MarketSections
          key={market.id} // the tab and the page of trades are those of one market
          marketNo={market.id}
          yesLabel={yesLabel}
          noLabel={noLabel}
          shortLabels={shortNames(names, market.eventTeams)}
          useLiveData={useLiveData}
          retailBook={retailBook}
          depthLoaded={data.depthLoaded}
          showOrders={data.showOrders}
          tradingInactive={isTradingInactive}
          isClosed={data.isClosed}
          isSuspended={data.isSuspended}
          isVoided={data.isVoided}
          voidReason={market.voidReason}
          orders={data.orders}
          outcomes={data.outcomes}
          isLive={data.isLive}
          trades={trades}
          tradeTotal={tradeTotal}
          name={market.title}
          description={market.description}
          source={market.source}
          closesAt={formatStartsAt(market.closesAtIso)}
          opensAt={data.opensAt}
          onSelectPrice={isTradingInactive ? undefined : selectPrice}
          onSellOrder={isTradingInactive ? undefined : sellOrder}
        />
      </Animated.View>
    </Box>
  );
}
