/*
 * Draws one order of a trading market as a card: a heading that opens the order and holds its
 * buttons, then a strip of money figures. The row gets a whole line and hands that same object
 * back through its callbacks, so a parent can give one function to all rows and the memo can skip
 * those whose props are unchanged. The live price comes in beside the props: Worth reads it
 * through useOrderMark, so a new price redraws the figures of a buy without its heading. Whether
 * Sell and Cancel appear is up to the parent, which passes or omits their callbacks.
 */
import { memo, type ReactNode } from 'react';
import { useTranslation } from 'react-i18next';
import { Pressable, StyleSheet, View } from 'react-native';

import { formatInrAmount, formatInrPrice, formatPnlRupee, NO_FIGURE, round2 } from '@/market/money';
import { quoteSide } from '@/market/quoteSide';
import type { ColorToken } from '@/theme/palette';
import { useRs } from '@/theme/theme';
import { Button } from '@/ui/buttons/Button';
import { InfoButton } from '@/ui/buttons/InfoButton';
import { Box, Icon, LETTER_ROOM, Text } from '@/ui/primitives';

import { AutomationPills } from './AutomationPills';
import { AveragePriceInfo } from './AveragePriceInfo';
import { gainColor } from './gainColor';
import { OrderAvatar } from './OrderAvatar';
import { useOrderMark } from './orderMarks';
import { OrderStatusLine } from './OrderStatusLine';
import type { OrderLine } from './yourOrders';

interface HeadingProps {
  line: OrderLine;
  onOpen: (line: OrderLine) => void;
  onShowMatches: (line: OrderLine) => void;
  /** Missing where the order can't be cancelled, or its shares not be sold. */
  onCancel?: (line: OrderLine) => void;
  onSell?: (line: OrderLine) => void;
  /** A cancel is under way. */
  isCancelling: boolean;
}

interface Props extends HeadingProps {
  /**
   * Reached only from the strip of a sale, since Worth has no info button.
   */
  onShowBreakdown: (line: OrderLine) => void;
}

/** An order of a market that still trades. */
export const TradingOrderRow = memo(function TradingOrderRow({ line, onShowBreakdown, ...heading }: Props) {
  // A sale with nothing matched has no returns to tell and gets no strip. A buy has one even while
  // it waits, with NO_FIGURE for its current worth.
  const { isSale, matched } = line;
  return (
    <Box
      borderRadius="lg"
      borderWidth={1}
      borderColor="borderDefault"
      backgroundColor="surfaceCard"
      overflow="hidden"
    >
      <Heading line={line} {...heading} />
      {(!isSale || matched > 0) && (
        <Box
          flexDirection="row"
          flexWrap="wrap"
          alignItems="center"
          columnGap="space4"
          rowGap="space1"
          borderTopWidth={1}
          borderColor="surfaceDivider"
          paddingHorizontal="space3"
          paddingVertical="space2"
        >
          {isSale ? <Returns line={line} onInfo={() => onShowBreakdown(line)} /> : <Worth line={line} />}
          {line.kind !== 'cancelled' && (
            <Box flexGrow={1} alignItems="flex-end">
              <AutomationPills order={line.row} />
            </Box>
          )}
        </Box>
      )}
    </Box>
  );
});

/**
 * One Pressable fills the heading behind everything else, and the texts above it take no touches,
 * so a tap on them falls through to onOpen. AveragePriceInfo and the buttons stand in front and
 * keep their own taps. The order matters: moved after the texts, the Pressable would cover them.
 */
function Heading({ line, onOpen, onShowMatches, onCancel, onSell, isCancelling }: HeadingProps) {
  const { t } = useTranslation();
  const rs = useRs();
  // A null price is drawn as the word for a market order. The status line below gets line.filled,
  // which for a buy is what is still held, so a buy of 10 with 4 sold reads 6 / 6.
  const { row, side, isSale, letters, price } = line;
  const title = `${t(isSale ? 'trading.sell' : 'trading.buy')} ${quoteSide(line.short)}`;
  return (
    <Box flexDirection="row" alignItems="center" gap="space2" padding="space3">
      {/* Behind the texts, since a button can't hold another. */}
      <Pressable
        role="button"
        aria-label={title}
        style={StyleSheet.absoluteFill}
        onPress={() => onOpen(line)}
      />
      <View style={styles.about}>
        <OrderAvatar side={side} letters={letters} />
        <Box flex={1} gap="space1" style={styles.letThrough}>
          <Box
            flexDirection="row"
            flexWrap="wrap"
            alignItems="center"
            columnGap="space1"
            style={styles.letThrough}
          >
            <Text variant="labelBold" style={styles.untouched}>
              {title}
            </Text>
            <Text variant="label" fontVariant={['tabular-nums']} style={styles.untouched}>
              · {price === null ? t('trading.market') : formatInrPrice(price)}
            </Text>
            <AveragePriceInfo order={row} onPress={() => onShowMatches(line)} />
          </Box>
          <View style={styles.untouched}>
            <OrderStatusLine kind={line.kind} matched={line.filled} total={line.total} />
            {row.cancelReason === 'stp_cancelled' && (
              <Text variant="note" {...LETTER_ROOM}>
                {t('trading.cancelReasonStp')}
              </Text>
            )}
          </View>
        </Box>
      </View>
      {onSell && (
        <Button
          title={t('trading.sellIndividual')}
          size="sm"
          variant="secondary"
          onPress={() => onSell(line)}
        />
      )}
      {onCancel && (
        <Button
          title={t('trading.cancel')}
          size="sm"
          variant="secondary"
          disabled={isCancelling}
          onPress={() => onCancel(line)}
        />
      )}
      <Pressable
        role="button"
        aria-label={t('trading.viewOrder')}
        style={styles.reach}
        onPress={() => onOpen(line)}
      >
        <Icon name="chevRight" size={rs(18)} color="textSecondary" />
      </Pressable>
    </Box>
  );
}

/** What was paid for the shares, and what they are worth now. */
function Worth({ line: { side, invested, filled } }: { line: OrderLine }) {
  const { t } = useTranslation();
  const price = useOrderMark(side);
  // The price goes through round2 before it is multiplied, not the product after: 6 shares at 7
  // are worth 42. With no shares held this is null, not zero, and NO_FIGURE is drawn.
  const current = filled > 0 ? round2(price) * filled : null;
  // Null as soon as either figure is unknown, which leaves out the arrow and keeps the neutral
  // colour. With 42 now and 37.20 paid the gain is 4.80, so the arrow points up.
  const gain = current === null || invested === null ? null : current - invested;
  const arrow = gain === null || gain === 0 ? '' : gain > 0 ? '↑' : '↓';
  return (
    <>
      <Figure caption={t('trading.invested')}>
        {invested === null ? NO_FIGURE : formatInrAmount(invested)}
      </Figure>
      <Figure caption={t('market.current')} color={gainColor(gain)}>
        {arrow}
        {current === null ? NO_FIGURE : formatInrAmount(current)}
      </Figure>
    </>
  );
}

/** What a sale has brought. */
function Returns({ line, onInfo }: { line: OrderLine; onInfo: () => void }) {
  const { t } = useTranslation();
  // Returns that are null show NO_FIGURE, and gainColor gives null the plain text colour.
  const { returns, row } = line;
  return (
    <Box flexDirection="row" alignItems="center" gap="space1">
      <Figure caption={t('market.returns')} color={gainColor(returns)}>
        {returns === null ? NO_FIGURE : formatPnlRupee(returns)}
      </Figure>
      <InfoButton
        label={t('trading.sellProfitInfoTitle')}
        testID={`sell-profit-info-${row.orderId}`}
        onPress={onInfo}
      />
    </Box>
  );
}

interface FigureProps {
  caption: string;
  color?: ColorToken;
  /**
   * May be several pieces: Worth passes the arrow and the amount, which run together as one text.
   */
  children: ReactNode;
}

/**
 * The value is a Text within a Text, so both flow as one line. The explicit space is needed
 * because JSX drops the line break after the caption. Tabular digits are equally wide, so a
 * changing price doesn't make the line jitter.
 */
const Figure = ({ caption, color = 'textPrimary', children }: FigureProps) => (
  <Text variant="caption" fontVariant={['tabular-nums']}>
    {caption}{' '}
    <Text variant="captionStrong" color={color}>
      {children}
    </Text>
  </Text>
);

/**
 * With `box-none` a container lets touches through but its children still get theirs; `none` shuts
 * out the children too. A container around AveragePriceInfo therefore needs the first. In `reach`
 * the margin of -8 takes back the padding of 8, so the area to tap grows without moving its
 * neighbours.
 */
const styles = StyleSheet.create({
  about: { flex: 1, flexDirection: 'row', alignItems: 'center', gap: 8, pointerEvents: 'box-none' },
  letThrough: { pointerEvents: 'box-none' },
  reach: { padding: 8, margin: -8 }, // a browser knows no `hitSlop`
  untouched: { pointerEvents: 'none' },
});
