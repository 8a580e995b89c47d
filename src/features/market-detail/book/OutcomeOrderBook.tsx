/*
 * Draws the two-column book: a YES and a NO list side by side, with a line for the spread below.
 * The rows of each side are derived from the retail book, brought to a fixed number and measured
 * against one common quantity that sets the bar widths. Header, cells and spread line are
 * memoized, so they are drawn again only when their own props change. A tap travels up as side and
 * price alone; the quantity is left to the caller.
 */
import { memo } from 'react';
import { useTranslation } from 'react-i18next';
import { Pressable, StyleSheet, View } from 'react-native';

import { dualColumnBookRows } from '@/market/contractBooks';
import { apiPriceToDisplay, formatGrouped, formatSharePrice } from '@/market/money';
import type { RetailBook, TradeSide } from '@/market/types';
import { useRs, useTheme } from '@/theme/theme';
import { fontFamilies } from '@/theme/typography';
import { TRADE_ACTION_COLORS } from '@/theme/variants';
import { Box, LETTER_ROOM, Text } from '@/ui/primitives';

import {
  BOOK_LEVELS,
  type BookRow,
  type BookSpread,
  padLadderLevels,
  resolveBookSpread,
  resolveDepthScale,
} from './bookLadder';

type SelectPrice = (side: TradeSide, price: number) => void;

interface Props {
  retailBook: RetailBook;
  yesLabel: string;
  noLabel: string;
  /** Rows a side. */
  levels?: number;
  /** Without it the book is only to be read. */
  onSelectPrice?: SelectPrice;
}

/** At which prices each outcome can be bought now, cheapest first, and how many shares. */
export function OutcomeOrderBook({
  retailBook,
  yesLabel,
  noLabel,
  levels = BOOK_LEVELS,
  onSelectPrice,
}: Props) {
  const rs = useRs();
  // The padding also cuts: with five levels, a side with seven rows shows its first five and a
  // side with two gets three empty ones.
  const yesRows = padLadderLevels(dualColumnBookRows(retailBook, 'yes'), levels);
  const noRows = padLadderLevels(dualColumnBookRows(retailBook, 'no'), levels);
  // One scale for both sides, so that their bars can be compared.
  const most = resolveDepthScale([...yesRows, ...noRows]);
  // Null when there is no spread worth telling, and then the line below the book is left out.
  const spread = resolveBookSpread(retailBook);
  return (
    <Box>
      <Box
        flexDirection="row"
        borderWidth={1}
        borderColor="borderDefault"
        backgroundColor="surfaceCard"
        overflow="hidden"
        style={{ borderRadius: rs(10) }}
      >
        <Column side="yes" label={yesLabel} rows={yesRows} most={most} onSelectPrice={onSelectPrice} />
        <Box width={1} backgroundColor="surfaceDivider" />
        <Column side="no" label={noLabel} rows={noRows} most={most} onSelectPrice={onSelectPrice} />
      </Box>
      {spread && <SpreadLine spreadInr={spread.spreadInr} verdict={spread.verdict} />}
    </Box>
  );
}

interface ColumnProps {
  side: TradeSide;
  label: string;
  rows: readonly BookRow[];
  /**
   * At least 1, because resolveDepthScale starts there, so the division for a cell's share also
   * works when every quantity is zero.
   */
  most: number;
  onSelectPrice?: SelectPrice;
}

const Column = ({ side, label, rows, most, onSelectPrice }: ColumnProps) => (
  <Box flex={1} minWidth={0}>
    <ColumnHeader side={side} label={label} />
    {rows.map(({ price, qty }, at) => (
      // By its place: a level that moves up or down is the same line with other figures.
      <DepthCell
        key={at}
        side={side}
        price={price}
        qty={qty}
        share={qty / most}
        last={at === rows.length - 1}
        onSelectPrice={onSelectPrice}
      />
    ))}
  </Box>
);

/**
 * Put in for the outcome's name and then used to split the translated text, so it must be a
 * character that no translation contains.
 */
const NAME = '\u0000';

const ColumnHeader = memo(function ColumnHeader({ side, label }: { side: TradeSide; label: string }) {
  const { t } = useTranslation();
  const rs = useRs();
  // Languages differ in whether the outcome's name comes first or last; a long one leaves room for the other words.
  const [before = '', after = ''] = t('trading.qtyAt', { label: NAME }).split(NAME);
  // Shared by all the words of the header. The name spreads it first and then sets its own colour,
  // so the order of props matters there.
  const type = {
    fontSize: rs(11),
    lineHeight: rs(16),
    color: 'textSecondary',
    maxFontSizeMultiplier: 1, // half a small phone is just wide enough for a team's name
  } as const;
  // Draws nothing for an empty half, so no stray gap appears beside the name. The text is trimmed
  // because the row's gap already sets the distance.
  const words = (text: string) =>
    text !== '' && (
      <Text {...type} flexShrink={0}>
        {text.trim()}
      </Text>
    );
  // Only the outcome's name may shrink. The row around it needs minWidth 0, or a long name would
  // push the other words out instead of being cut to one line.
  return (
    <Box
      flexDirection="row"
      alignItems="center"
      justifyContent="space-between"
      gap="space2"
      borderBottomWidth={1}
      borderColor="surfaceDivider"
      style={{ paddingHorizontal: rs(8), paddingVertical: rs(6) }}
    >
      <Text {...type} flexShrink={0}>
        {t('trading.matchedTradePrice')}
      </Text>
      <Box flexDirection="row" flexShrink={1} minWidth={0} style={{ gap: rs(3) }}>
        {words(before)}
        <Text
          {...type}
          {...LETTER_ROOM}
          flexShrink={1}
          numberOfLines={1}
          color={TRADE_ACTION_COLORS[side].label700}
          fontFamily={fontFamilies.semiBold}
        >
          {label}
        </Text>
        {words(after)}
      </Box>
    </Box>
  );
});

/**
 * As a fraction of the column. A level with 5% of the largest quantity still gets a 10% bar, and
 * an empty level gets none.
 */
const THINNEST_BAR = 0.1;

interface CellProps extends BookRow {
  side: TradeSide;
  /** Of the largest quantity on show, 0 to 1. */
  share: number;
  last: boolean;
  onSelectPrice?: SelectPrice;
}

/**
 * The memo pays off because the props are plain values and one callback. A caller that passes a
 * new onSelectPrice on each render would redraw every line.
 */
const DepthCell = memo(function DepthCell({ side, price, qty, share, last, onSelectPrice }: CellProps) {
  const rs = useRs();
  const { colors } = useTheme();
  const { accent500, bg50 } = TRADE_ACTION_COLORS[side];
  const color = qty > 0 ? accent500 : 'textSecondary';
  const type = {
    color,
    fontSize: rs(12),
    lineHeight: rs(16),
    fontVariant: TABULAR,
    numberOfLines: 1,
  } as const;
  const priceText = `₹${formatSharePrice(Number(price))}`;
  const qtyText = formatGrouped(qty);
  // Later entries win in a style array, so `last` has to follow the cell style to take away its
  // bottom border.
  const frame = [
    styles.cell,
    { minHeight: rs(32), paddingHorizontal: rs(8), borderColor: colors.surfaceDivider },
    last && styles.last,
  ];
  // The bar comes before the texts so that it is painted beneath them. The same content serves the
  // plain and the pressable line, which keeps them alike.
  const content = (
    <>
      {qty > 0 && (
        <View
          testID="depth"
          style={[
            styles.bar,
            side === 'yes' ? styles.fromRight : styles.fromLeft,
            { width: `${Math.max(THINNEST_BAR, share) * 100}%`, backgroundColor: colors[bg50] },
          ]}
        />
      )}
      {/* With a space: readers join the two figures. */}
      <Text {...type} width="42%">
        {`${priceText} `}
      </Text>
      <Text {...type} flex={1} textAlign="right">
        {qtyText}
      </Text>
    </>
  );
  // Empty lines, and all lines of a book without a handler, are plain views, so screen readers
  // don't announce them as buttons.
  if (qty <= 0 || !onSelectPrice) return <View style={frame}>{content}</View>;
  // The row's price is a string and is turned into a number before it is handed on.
  return (
    <Pressable
      role="button"
      aria-label={`${side} ${priceText} ${qtyText}`}
      onPress={() => onSelectPrice(side, apiPriceToDisplay(Number(price)))}
      style={({ pressed }) => [frame, pressed && styles.pressed]}
    >
      {content}
    </Pressable>
  );
});

/**
 * The verdict becomes part of a translation key, so each of its values needs a text under
 * `common`. A null verdict leaves just the amount.
 */
const SpreadLine = memo(function SpreadLine({ spreadInr, verdict }: BookSpread) {
  const { t } = useTranslation();
  return (
    <Text
      variant="caption"
      color={verdict === 'wide' ? 'warning700' : 'textSecondary'}
      textAlign="center"
      fontVariant={TABULAR}
      marginTop="space2"
    >
      {t('trading.spread', { amount: formatSharePrice(spreadInr) })}
      {verdict && ` · ${t(`common.${verdict}`)}`}
    </Text>
  );
});

/**
 * Typed as a mutable tuple, since `as const` would make it readonly. It stands below the
 * components that use it, which works because they read it only when they render.
 */
const TABULAR: ['tabular-nums'] = ['tabular-nums'];

const styles = StyleSheet.create({
  cell: { flexDirection: 'row', alignItems: 'center', borderBottomWidth: 1 },
  last: { borderBottomWidth: 0 },
  pressed: { opacity: 0.6 },
  bar: { position: 'absolute', top: 2, bottom: 2, opacity: 0.55 },
  // Both grow away from the line between the columns.
  fromRight: { right: 0 },
  fromLeft: { left: 0 },
});
