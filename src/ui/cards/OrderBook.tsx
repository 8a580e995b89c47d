/*
 * Shows the bids and asks of one contract in two columns, each row with a bar behind it for its
 * quantity. The book is cut to the wanted number of rows first, and the largest quantity among
 * those rows becomes the full bar for both sides. Each column turns its quantities into shares of
 * that largest one, and each row turns its share into a width. A book with no orders at all gets a
 * short message instead of columns.
 */
import { memo } from 'react';
import { useTranslation } from 'react-i18next';

import { formatGrouped, NO_FIGURE } from '@/market/money';
import type { ContractLevel, ContractOrderBook } from '@/market/types';
import { useRs } from '@/theme/theme';

import { Box, Text } from '../primitives';

interface Props {
  contract: ContractOrderBook;
  /** Rows a side. */
  levels?: number;
  size?: 'default' | 'mini';
}

/**
 * The edge pins the bar: bids to the right of the left column, asks to the left of the right one,
 * so both start at the middle.
 */
const SIDES = {
  bid: { label: 'common.bid', ink: 'actionYes700', fill: 'actionYes50', edge: { right: 0 } },
  ask: { label: 'common.ask', ink: 'actionNo700', fill: 'actionNo50', edge: { left: 0 } },
} as const;

type BookSide = keyof typeof SIDES;

const MINI_LEVELS = 3;
/**
 * Only the element is const: it keeps its literal type while the array stays mutable, as the style
 * type wants it.
 */
const tabular = { fontVariant: ['tabular-nums' as const] };

/** Who would buy and sell at which price; the bars grow outwards from the middle. */
export function OrderBook({ contract, levels = 5, size = 'default' }: Props) {
  const { t } = useTranslation();
  const mini = size === 'mini';
  // Mini caps the rows and never adds any: 5 wanted levels become 3, but 2 stay 2.
  const shown = mini ? Math.min(levels, MINI_LEVELS) : levels;
  // Takes rows from the front and does not sort, so the best prices have to come first in the
  // contract.
  const bids = contract.buy.bids.slice(0, shown);
  const asks = contract.buy.asks.slice(0, shown);
  // Shared by both columns, which keeps their bars comparable: with a largest quantity of 400, one
  // of 100 fills a quarter on either side. With no rows this is -Infinity, which reaches no row,
  // since there is none to draw.
  const most = Math.max(...[...bids, ...asks].map(({ qty }) => qty));

  return (
    <Box
      borderWidth={1}
      borderColor="borderDefault"
      borderRadius="lg"
      overflow="hidden"
      backgroundColor="surfaceCard"
    >
      {contract.buy.bids.length + contract.buy.asks.length === 0 ? (
        <Box paddingVertical="space8" paddingHorizontal="space4">
          <Text variant="bodyStrong" textAlign="center">
            {t('trading.noOrdersYet')}
          </Text>
          <Text variant="caption" color="textSecondary" textAlign="center" marginTop="space1">
            {t('trading.beFirstPrice')}
          </Text>
        </Box>
      ) : (
        <Box flexDirection="row" gap="space3">
          <Column side="bid" levels={bids} most={most} mini={mini} />
          <Column side="ask" levels={asks} most={most} mini={mini} />
        </Box>
      )}
    </Box>
  );
}

interface ColumnProps {
  side: BookSide;
  /**
   * The price is the key of its row, so a side must not hold the same price twice.
   */
  levels: readonly ContractLevel[];
  /** The largest quantity on show, on either side. */
  most: number;
  mini: boolean;
}

/**
 * One side may be empty while the other has orders; it then keeps its heading and shows the
 * placeholder figure. The test on most keeps a book of zero quantities from dividing by zero.
 */
const Column = memo(function Column({ side, levels, most, mini }: ColumnProps) {
  const { t } = useTranslation();
  const { label, ink } = SIDES[side];
  return (
    <Box flex={1}>
      <Box
        flexDirection="row"
        justifyContent="space-between"
        gap="space1"
        paddingVertical="space1"
        paddingHorizontal="space3"
        borderBottomWidth={1}
        borderColor="neutral100"
      >
        <Text variant="micro" color={ink}>
          {t(label)}
        </Text>
        <Text variant="micro" color="textSecondary">
          {t('common.qty')}
        </Text>
      </Box>
      {levels.length === 0 && (
        <Text variant="caption" color="textSecondary" paddingVertical="space2" paddingHorizontal="space3">
          {NO_FIGURE}
        </Text>
      )}
      {levels.map(({ price, qty }) => (
        <Level
          key={price}
          side={side}
          price={price}
          qty={qty}
          share={most > 0 ? qty / most : 0}
          mini={mini}
        />
      ))}
    </Box>
  );
});

interface LevelProps extends ContractLevel {
  side: BookSide;
  /** Of the largest quantity, 0 to 1. */
  share: number;
  mini: boolean;
}

/**
 * Its props are plain values, so the memo skips rows whose figures stay the same. A new largest
 * quantity still redraws others, because their share changes with it. The bar comes before the
 * texts so that they are drawn over it.
 */
const Level = memo(function Level({ side, price, qty, share, mini }: LevelProps) {
  const rs = useRs();
  const { ink, fill, edge } = SIDES[side];
  const type = mini ? { fontSize: rs(11), lineHeight: rs(15) } : { fontSize: rs(13), lineHeight: rs(18) };
  return (
    <Box
      flexDirection="row"
      justifyContent="space-between"
      gap="space1"
      paddingHorizontal="space3"
      style={{ paddingVertical: rs(mini ? 4 : 6) }}
    >
      <Box
        testID="depth"
        position="absolute"
        top={0}
        bottom={0}
        backgroundColor={fill}
        style={[{ width: `${share * 100}%` }, edge]}
      />
      <Text {...type} {...tabular} fontFamily="PlusJakartaSans_600SemiBold" color={ink}>
        {price.toFixed(2)}
      </Text>
      <Text {...type} {...tabular} color="textPrimary">
        {formatGrouped(qty)}
      </Text>
    </Box>
  );
});
