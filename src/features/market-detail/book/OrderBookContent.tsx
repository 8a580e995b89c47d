/*
 * Prepares the order book for display and handles its taps. The user's open sells are worked out
 * from their orders and merged into the retail book, and this merged book is both what
 * OutcomeOrderBook draws and where a tap looks up its quantity. Until live depth has arrived,
 * loading columns take its place.
 */
import { useMemo } from 'react';

import { useStableCallback } from '@/core/useStableCallback';
import { dualColumnQtyAtPrice, nativeSellsFromOpenOrders, withNativeSellAsks } from '@/market/contractBooks';
import type { OrderRow, OutcomeRow, RetailBook, TradeSide } from '@/market/types';
import { useRs } from '@/theme/theme';
import { SkeletonBlock } from '@/ui/feedback/SkeletonBlock';
import { Box, LETTER_ROOM, Text } from '@/ui/primitives';

import { BOOK_LEVELS, type BookColumn } from './bookLadder';
import { MarketTabPlaceholderRows } from './MarketTabPlaceholderRows';
import { OutcomeOrderBook } from './OutcomeOrderBook';

interface Props {
  retailBook: RetailBook;
  yesLabel: string;
  noLabel: string;
  useLiveData: boolean;
  depthLoaded: boolean;
  tradingInactive: boolean;
  /** The user's own on this market: their sells stand in the book at once. */
  orders: readonly OrderRow[];
  outcomes: readonly OutcomeRow[] | null;
  /**
   * The column passed from here is always 'ask', as both sides of this book list what can be
   * bought.
   */
  onSelectPrice?: (side: TradeSide, price: number, column: BookColumn, qty: number) => void;
}

export function OrderBookContent({
  retailBook,
  yesLabel,
  noLabel,
  useLiveData,
  depthLoaded,
  tradingInactive,
  orders,
  outcomes,
  onSelectPrice,
}: Props) {
  const rs = useRs();
  const ownSells = useMemo(() => nativeSellsFromOpenOrders(orders, outcomes), [orders, outcomes]);
  // Recomputed only when the book or the own sells change by reference, so orders and outcomes
  // should keep their identity while unchanged.
  const shown = useMemo(() => withNativeSellAsks(retailBook, ownSells), [retailBook, ownSells]);
  // The same function for every book, so that only the lines whose figures changed are drawn again.
  const select = useStableCallback((side: TradeSide, price: number) =>
    onSelectPrice?.(side, price, 'ask', dualColumnQtyAtPrice(shown, side, price)),
  );

  // Only a market that trades on live data waits for depth; an inactive one would show its book at
  // once. This return has to stay below the hooks, which must run on every render.
  if (useLiveData && !depthLoaded && !tradingInactive) {
    return (
      <Box style={{ gap: rs(14) }}>
        <Box flexDirection="row" gap="space4">
          <OrderBookLoadingColumn label={yesLabel} />
          <OrderBookLoadingColumn label={noLabel} />
        </Box>
        <MarketTabPlaceholderRows count={BOOK_LEVELS} />
      </Box>
    );
  }
  // `select` exists even when there is no handler, so it is passed on only if onSelectPrice is
  // given. Otherwise the lines would be drawn as buttons that do nothing.
  return (
    <OutcomeOrderBook
      retailBook={shown}
      yesLabel={yesLabel}
      noLabel={noLabel}
      levels={BOOK_LEVELS}
      onSelectPrice={onSelectPrice && select}
    />
  );
}

/** Of a price and of a quantity, in percent of the column. */
const PLACEHOLDER_WIDTHS = [
  [56, 32],
  [48, 28],
  [62, 36],
  [44, 24],
  [52, 30],
] as const;

/**
 * The price width doubles as the key of a row, so the first numbers in PLACEHOLDER_WIDTHS must
 * differ from one another.
 */
export function OrderBookLoadingColumn({ label }: { label: string }) {
  const rs = useRs();
  return (
    <Box flex={1} minWidth={0} style={{ gap: rs(10) }}>
      <Text variant="caption" textAlign="center" {...LETTER_ROOM} numberOfLines={1}>
        {label}
      </Text>
      {PLACEHOLDER_WIDTHS.map(([price, qty]) => (
        <Box key={price} flexDirection="row" justifyContent="space-between">
          <SkeletonBlock width={`${price}%`} height={rs(12)} />
          <SkeletonBlock width={`${qty}%`} height={rs(12)} />
        </Box>
      ))}
    </Box>
  );
}
