/*
 * Lists trades in a bordered card, under a row of headings, or shows a notice when there are none.
 * The header and every row hand their cells to one shared column layout, which keeps them aligned.
 * Times are formatted before they reach the rows, and prices and quantities inside them. Header
 * and rows are memoized, so a new list redraws only what has changed.
 */
import { memo, type ReactNode } from 'react';
import { useTranslation } from 'react-i18next';

import { readAmountOrNull } from '@/core/read';
import { formatApiPriceForDisplay, formatGrouped } from '@/market/money';
import type { DisplayTrade } from '@/market/types';
import { useRs, useTheme } from '@/theme/theme';

import { Box, LETTER_ROOM, Text } from '../primitives';
import { defaultFormatTime } from './defaultFormatTime';

interface Props {
  /** Shown in their order. */
  trades: readonly DisplayTrade[];
  /**
   * Without labels the translated words for yes and no head the columns.
   */
  yesLabel?: string;
  noLabel?: string;
  /**
   * Gets createdAt as it stands in the trade. Rows receive the resulting text, so a new function
   * that yields the same text redraws none of them.
   */
  formatTime?: (createdAt: string) => string;
}

/** The trades of a market: when, at which price of each side, and how many shares. */
export function TradeTape({ trades, yesLabel, noLabel, formatTime = defaultFormatTime }: Props) {
  const { t } = useTranslation();
  return (
    <Box
      borderWidth={1}
      borderColor="borderDefault"
      borderRadius="lg"
      backgroundColor="surfaceCard"
      overflow="hidden"
    >
      {trades.length === 0 ? (
        <TradeTapeEmpty />
      ) : (
        <TapeHeader yesLabel={yesLabel ?? t('common.yes')} noLabel={noLabel ?? t('common.no')} />
      )}
      {trades.map((trade, at) => (
        <TapeRow
          key={trade.tradeId}
          trade={trade}
          time={formatTime(trade.createdAt)}
          last={at === trades.length - 1}
        />
      ))}
    </Box>
  );
}

/**
 * Takes the place of the header for an empty list; as there are no rows either, it stands alone in
 * the card.
 */
function TradeTapeEmpty() {
  const { t } = useTranslation();
  return (
    <Box alignItems="center" paddingVertical="space8" paddingHorizontal="space4">
      <Text variant="bodyStrong" textAlign="center">
        {t('trading.noTradesYet')}
      </Text>
      <Text variant="caption" color="textSecondary" textAlign="center" marginTop="space1">
        {t('trading.tradesRealtime')}
      </Text>
    </Box>
  );
}

interface ColumnsProps {
  time: ReactNode;
  yes: ReactNode;
  no: ReactNode;
  quantity: ReactNode;
}

/** The prices and the quantity stand together at the right edge. */
function Columns({ time, yes, no, quantity }: ColumnsProps) {
  // The fixed columns take 72 + 56 + 56 + 54 = 238 and the four gaps 56, so 294 before scaling by
  // rs. The empty flexible box takes up whatever width is left, which pushes the last three to the
  // right.
  const rs = useRs();
  return (
    <Box flexDirection="row" alignItems="center" style={{ gap: rs(14) }}>
      <Box width={rs(72)}>{time}</Box>
      <Box flex={1} />
      <Box width={rs(56)}>{yes}</Box>
      <Box width={rs(56)}>{no}</Box>
      <Box width={rs(54)}>{quantity}</Box>
    </Box>
  );
}

/**
 * Spread into all four headings; as const keeps the literal types that the props of Text ask for.
 */
const HEADING = { variant: 'micro', textTransform: 'uppercase', numberOfLines: 1, ...LETTER_ROOM } as const;

const TapeHeader = memo(function TapeHeader({ yesLabel, noLabel }: { yesLabel: string; noLabel: string }) {
  const { t } = useTranslation();
  return (
    <Box paddingVertical="space1" paddingHorizontal="space3" borderBottomWidth={1} borderColor="neutral100">
      <Columns
        time={
          <Text {...HEADING} color="textSecondary">
            {t('common.time')}
          </Text>
        }
        yes={
          <Text {...HEADING} color="actionYes700" textAlign="right">
            {yesLabel}
          </Text>
        }
        no={
          <Text {...HEADING} color="actionNo700" textAlign="right">
            {noLabel}
          </Text>
        }
        quantity={
          <Text {...HEADING} color="textSecondary" textAlign="right">
            {t('common.qty')}
          </Text>
        }
      />
    </Box>
  );
});

const QUANTITY_FITS = 7; // characters that its column holds at full size

/**
 * Digits of equal width, so that figures line up from row to row. Only the word is const, which
 * leaves the array itself mutable for the style type.
 */
const tabular = { fontVariant: ['tabular-nums' as const] };

/**
 * A trade is compared by reference here, so one that is changed in place would not be redrawn.
 */
const TapeRow = memo(function TapeRow({
  trade,
  time,
  last,
}: {
  trade: DisplayTrade;
  time: string;
  /**
   * The last row has no line below it, because the border of the card closes it. When a trade is
   * appended, the row that was last is redrawn to get its line.
   */
  last: boolean;
}) {
  const rs = useRs();
  // Read from the theme because the quantity below scales this size itself.
  const { fontSize = 0 } = useTheme().textVariants.label;
  const { yesPrice, noPrice, matchedShares } = trade;
  const shares = readAmountOrNull(matchedShares);
  // An amount that can't be read is shown as it came. The length of this very text, with any
  // grouping signs, sets the letter size: 7 characters or fewer keep the full size, 10 get 7/10 of
  // it. An empty text gives Infinity, which the minimum turns into 1.
  const quantity = shares === null ? matchedShares : formatGrouped(shares);
  return (
    <Box
      paddingHorizontal="space3"
      borderBottomWidth={last ? 0 : 1}
      borderColor="neutral100"
      style={{ paddingVertical: rs(6) }}
    >
      <Columns
        time={
          <Text variant="meta" color="textSecondary" {...tabular}>
            {time}
          </Text>
        }
        yes={
          <Text variant="labelStrong" color="actionYes700" textAlign="right" {...tabular}>
            {formatApiPriceForDisplay(yesPrice)}
          </Text>
        }
        no={
          <Text variant="labelStrong" color="actionNo700" textAlign="right" {...tabular}>
            {formatApiPriceForDisplay(noPrice)}
          </Text>
        }
        quantity={
          <Text
            variant="label"
            lineHeight={rs(18)}
            color="textPrimary"
            textAlign="right"
            numberOfLines={1}
            adjustsFontSizeToFit // for the system's larger letters; browsers can't
            fontSize={fontSize * Math.min(1, QUANTITY_FITS / quantity.length)}
            {...tabular}
          >
            {quantity}
          </Text>
        }
      />
    </Box>
  );
});
