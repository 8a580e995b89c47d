/*
 * Draws one order as a card: a coloured edge, what was traded and its status, the money, a fill
 * bar, three price figures and a refund note. The card asks for no data itself; the caller hands
 * it the row, the numbers and a ready description, and the small components below each take the
 * part they draw. Amounts that may be null go through one helper, so a missing figure looks the
 * same across the card. OrderReturnsMetric and MetricItem are exported and depend on nothing but
 * their props.
 */
import type { ReactNode } from 'react';
import { useTranslation } from 'react-i18next';

import { formatGrouped, formatOrderStatusRupees, formatPnlRupee, NO_FIGURE } from '@/market/money';
import { SELL } from '@/market/orders';
import { quoteSide } from '@/market/quoteSide';
import type { OwnSideLabel } from '@/market/sides';
import type { OrderRow, TradeSide } from '@/market/types';
import type { OrderStatusNumbers, SoldFromBuy } from '@/orders/orderStatusNumbers';
import { useRs } from '@/theme/theme';
import { Box, Icon, LETTER_ROOM, Text } from '@/ui/primitives';

import { AutomationPills } from './AutomationPills';
import { AveragePriceInfo } from './AveragePriceInfo';
import { gainColor } from './gainColor';
import { OrderAvatar } from './OrderAvatar';
import { filledPercent, type OrderDetail } from './orderDetail';
import { OrderStatusPill } from './OrderStatusPill';

/**
 * `short` is left out because the card has room for the full `label`. The screen spreads the
 * result of orderLabels into these props.
 */
interface Props extends Omit<OwnSideLabel, 'short'> {
  row: OrderRow;
  /**
   * The held amount and both prices may be null and then show as NO_FIGURE. The refund is compared
   * with 0, and its box appears only above that.
   */
  numbers: OrderStatusNumbers;
  detail: OrderDetail;
  /**
   * Null gives a neutral edge and avatar, so an order whose side can't be told takes neither the
   * yes nor the no colour.
   */
  side: TradeSide | null;
  marketTitle: string;
  /**
   * Reached through the info button beside the matched price, which shows only while the average
   * price has hidden digits.
   */
  onShowMatches: () => void;
}

/**
 * There is no entry for a null side, so test the side before looking it up here.
 */
const SIDE_COLORS = { yes: 'actionYes600', no: 'actionNo600' } as const;

/**
 * Null and 0 are kept apart: 0 is formatted as an amount, while null becomes NO_FIGURE.
 */
const rupees = (amount: number | null) => (amount === null ? NO_FIGURE : formatOrderStatusRupees(amount));

/** All that is to say of one order. */
export function OrderCard({ row, numbers, detail, side, label, letters, marketTitle, onShowMatches }: Props) {
  const { t } = useTranslation();
  const rs = useRs();
  return (
    <Box
      borderRadius="lg"
      borderWidth={1}
      borderColor="borderDefault"
      backgroundColor="surfaceCard"
      overflow="hidden"
    >
      <Box
        position="absolute"
        top={0}
        bottom={0}
        left={0}
        width={rs(4)}
        backgroundColor={side ? SIDE_COLORS[side] : 'borderStrong'}
      />
      <Box padding="space4" gap="space4" style={{ paddingLeft: rs(20) }}>
        <Box flexDirection="row" gap="space3">
          <OrderAvatar side={side} letters={letters} size={56} />
          <Box flex={1} gap="space1">
            <Text variant="h1" role="heading" numberOfLines={2} {...LETTER_ROOM}>
              {t(row.tradeType === SELL ? 'trading.sell' : 'trading.buy')} {quoteSide(label)}
            </Text>
            <OrderStatusPill kind={detail.kind} />
            {row.cancelReason === 'stp_cancelled' && (
              <Text variant="caption" numberOfLines={2} {...LETTER_ROOM}>
                {t('trading.cancelReasonStp')}
              </Text>
            )}
            <Text variant="caption" numberOfLines={2} {...LETTER_ROOM}>
              {marketTitle}
            </Text>
          </Box>
        </Box>
        <MoneyLine row={row} detail={detail} />
        <Fill detail={detail} />
        {detail.sold && <SoldCaption sold={detail.sold} />}
        <Box height={1} backgroundColor="surfaceDivider" />
        <Box flexDirection="row" gap="space3">
          <MetricItem label={t('trading.onHold')} value={rupees(numbers.onHold)} />
          <MetricItem label={t('trading.orderPrice')} value={rupees(numbers.orderPrice)} />
          <MetricItem label={t('trading.matchedPrice')} value={rupees(numbers.matchedPrice)}>
            <AveragePriceInfo order={row} testID="order-detail-matched-price-info" onPress={onShowMatches} />
          </MetricItem>
        </Box>
        {numbers.refund > 0 && (
          <Box
            flexDirection="row"
            alignItems="center"
            gap="space2"
            padding="space3"
            borderRadius="md"
            backgroundColor="yes50"
          >
            <Icon name="wallet" size={rs(16)} color="yes700" />
            <Text variant="captionStrong" color="yes700" flexShrink={1}>
              {t('trading.refundedToWallet', { amount: rupees(numbers.refund) })}
            </Text>
          </Box>
        )}
      </Box>
    </Box>
  );
}

/**
 * The invested amount stands at the left and the returns with the pills at the right. For a sold
 * order the invested amount drops out, so the returns move to the left edge and align to it
 * through `atStart`.
 */
function MoneyLine({ row, detail }: Pick<Props, 'row' | 'detail'>) {
  const { t } = useTranslation();
  // Null `returns` hides the metric altogether, but the automation pills still show, as they
  // depend on the row alone.
  const { isSold, invested, returns } = detail;
  return (
    <Box flexDirection="row" alignItems="center" justifyContent="space-between" gap="space3">
      {!isSold && (
        <Box flexShrink={1}>
          <Text
            variant="display"
            fontVariant={['tabular-nums']}
            numberOfLines={1}
            adjustsFontSizeToFit
            minimumFontScale={0.7}
          >
            {rupees(invested)}
          </Text>
          <Text variant="caption">{t('trading.invested')}</Text>
        </Box>
      )}
      <Box flexDirection="row" alignItems="center" gap="space3" flexShrink={1}>
        {returns !== null && (
          <OrderReturnsMetric label={t('market.returns')} value={returns} atStart={isSold} />
        )}
        <AutomationPills order={row} />
      </Box>
    </Box>
  );
}

interface ReturnsProps {
  label: string;
  /**
   * This can't be null, so a caller without returns must leave the whole metric out, as MoneyLine
   * does.
   */
  value: number;
  atStart?: boolean;
}

/**
 * The same value sets both the colour and the text, so the two can't disagree. A long amount
 * shrinks to no less than 70% of its size to stay on one line.
 */
export function OrderReturnsMetric({ label, value, atStart = false }: ReturnsProps) {
  return (
    <Box alignItems={atStart ? 'flex-start' : 'flex-end'} flexShrink={1}>
      <Text
        variant="display"
        color={gainColor(value)}
        fontVariant={['tabular-nums']}
        numberOfLines={1}
        adjustsFontSizeToFit
        minimumFontScale={0.7}
      >
        {formatPnlRupee(value)}
      </Text>
      <Text variant="caption">{label}</Text>
    </Box>
  );
}

/** How far the order is filled. */
function Fill({ detail }: { detail: OrderDetail }) {
  const { t } = useTranslation();
  const rs = useRs();
  // A null quantity gives NO_FIGURE without the unit text, whereas 0 is written out as a real
  // quantity.
  const quantity = (shares: number | null) =>
    shares === null ? NO_FIGURE : t('trading.qtyValue', { value: formatGrouped(shares) });
  // The inner Box is as wide as the filled share of the track, so a filledPercent of 60 gives
  // "60%". The track hides its overflow, which keeps the bar inside the rounded ends.
  return (
    <Box gap="space2">
      <Box height={rs(6)} borderRadius="full" overflow="hidden" backgroundColor="neutral200">
        <Box height="100%" width={`${filledPercent(detail)}%`} backgroundColor="yes500" />
      </Box>
      <Box flexDirection="row" justifyContent="space-between" gap="space3">
        <Text variant="caption" fontVariant={['tabular-nums']}>
          <Text variant="caption" color="yes500">
            ●{' '}
          </Text>
          {t('common.matched')} {quantity(detail.matched)}
        </Text>
        <Text variant="caption" fontVariant={['tabular-nums']}>
          {t('common.unmatched')} {quantity(detail.unmatched)}
        </Text>
      </Box>
    </Box>
  );
}

/**
 * Drawn only when the detail has a `sold` part. Without an average price another sentence is used,
 * so that NO_FIGURE never stands in the middle of one.
 */
function SoldCaption({ sold: { soldShares, boughtShares, avgPrice } }: { sold: SoldFromBuy }) {
  const { t } = useTranslation();
  // Both sentences take these two values by the names `sold` and `bought`, so renaming a key here
  // means changing both translations in each language.
  const shares = { sold: formatGrouped(soldShares), bought: formatGrouped(boughtShares) };
  return (
    <Text variant="caption" testID="order-detail-sold-from-buy">
      {avgPrice === null
        ? t('trading.soldFromBuyNoPrice', shares)
        : t('trading.soldFromBuy', { ...shares, price: rupees(avgPrice) })}
    </Text>
  );
}

interface MetricProps {
  label: string;
  /**
   * Text that is already formatted, so the caller decides how a missing figure reads.
   */
  value: string;
  /** Beside the value. */
  children?: ReactNode;
}

/**
 * Each item takes an equal part of its row through `flex={1}`. The value may shrink and `children`
 * stands after it, so a long amount gives way to the info button instead of pushing it out.
 */
export const MetricItem = ({ label, value, children }: MetricProps) => (
  <Box flex={1} gap="space1">
    <Text variant="caption">{label}</Text>
    <Box flexDirection="row" alignItems="center" gap="space1">
      <Text
        variant="amountStrong"
        fontVariant={['tabular-nums']}
        flexShrink={1}
        numberOfLines={1}
        adjustsFontSizeToFit
        minimumFontScale={0.7}
      >
        {value}
      </Text>
      {children}
    </Box>
  </Box>
);
