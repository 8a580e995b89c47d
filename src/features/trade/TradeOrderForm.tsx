import type { Ref } from 'react';
import { useTranslation } from 'react-i18next';
import Animated from 'react-native-reanimated';

import type { SellMode, TradeIntent } from '@/core/store/ui';
import { formatInrBrief, formatSharePrice } from '@/market/money';
import type { PriceTick, TradeSide } from '@/market/types';
import type { ColorToken } from '@/theme/palette';
import { useRs } from '@/theme/theme';
import { tradeActionColorKey } from '@/theme/variants';
import { sheetSectionEnter } from '@/ui/controls/sheetSectionEnter';
import { AlertMessage } from '@/ui/feedback/AlertMessage';
import { Box, LETTER_ROOM, Text } from '@/ui/primitives';

import { Hideable } from './Hideable';
import { LimitPriceField } from './LimitPriceField';
import type { FieldHandle } from './NumberInput';
import type { OrderKind } from './orderFigures';
import { OrderQuantity } from './OrderQuantity';

interface Props {
  side: TradeSide;
  intent: TradeIntent;
  sellMode: SellMode | undefined;
  orderKind: OrderKind;
  qty: number;
  /** The shares that a confirm orders and that `pay` is for. */
  orderQty: number;
  maxQty: number;
  maxAffordableQty: number;
  limitPrice: number;
  priceTick: Readonly<PriceTick>;
  pay: number;
  winPayout: number;
  onQtyChange: (qty: number) => void;
  /** Gives the shares that the rupees buy, or null when they buy none. */
  onAmountChange: (rupees: number) => number | null;
  onLimitPriceChange: (price: number) => void;
  limitPriceFieldRef: Ref<FieldHandle>;
  /** Of the field that sizes the order, in shares or in rupees. */
  sharesFieldRef: Ref<FieldHandle>;
  enterDuration: number;
  reduceMotion: boolean;
}

/** How much, at what price, and what it comes to. */
export function TradeOrderForm(props: Props) {
  const { intent, sellMode, orderKind, orderQty, pay, enterDuration, reduceMotion } = props;
  const { t } = useTranslation();
  const rs = useRs();
  const sellingAll = sellMode === 'sell-all' && intent === 'sell';
  return (
    <Animated.View entering={sheetSectionEnter(2, enterDuration, reduceMotion)} style={{ gap: rs(14) }}>
      <Hideable hidden={orderKind !== 'limit'}>
        <LimitPriceField
          ref={props.limitPriceFieldRef}
          value={props.limitPrice}
          priceTick={props.priceTick}
          onChange={props.onLimitPriceChange}
        />
      </Hideable>
      {sellingAll && <AllShares count={orderQty} />}
      {!sellingAll && <OrderQuantity {...props} ref={props.sharesFieldRef} />}
      <Box height={1} backgroundColor="surfaceDivider" />
      {orderKind === 'market' && orderQty > 0 && pay > 0 && (
        <AlertMessage kind="info">
          {/* The price that the total is made of: an order that takes several prices pays up to the last. */}
          {t('trading.fillEstimate', { count: orderQty, price: formatSharePrice(pay / orderQty) })}
        </AlertMessage>
      )}
      <Summary intent={intent} side={props.side} pay={pay} winPayout={props.winPayout} />
    </Animated.View>
  );
}

function AllShares({ count }: { count: number }) {
  const { t } = useTranslation();
  return (
    <Box
      flexDirection="row"
      alignItems="center"
      justifyContent="space-between"
      gap="space3"
      paddingHorizontal="space3"
      paddingVertical="space3"
      borderRadius="md"
      backgroundColor="surfaceInput"
    >
      <Text variant="label" flexShrink={1}>
        {t('trading.sellingAllShares')}
      </Text>
      <Text variant="bodyStrong" flexShrink={0} fontVariant={['tabular-nums']}>
        {`${count} ${t('trading.shares')}`}
      </Text>
    </Box>
  );
}

interface SummaryProps {
  side: TradeSide;
  intent: TradeIntent;
  pay: number;
  winPayout: number;
}

function Summary({ side, intent, pay, winPayout }: SummaryProps) {
  const { t } = useTranslation();
  const selling = intent === 'sell';
  return (
    <Box gap="space2">
      <SummaryRow label={t(selling ? 'trading.youReceive' : 'trading.total')} value={formatInrBrief(pay)} />
      {!selling && (
        <>
          <SummaryRow
            label={t('trading.toWin')}
            value={formatInrBrief(winPayout)}
            color={tradeActionColorKey(side, 'label700')}
          />
          <Text variant="note">{t('trading.toWinFeeNote')}</Text>
        </>
      )}
    </Box>
  );
}

const SummaryRow = ({ label, value, color }: { label: string; value: string; color?: ColorToken }) => (
  <Box flexDirection="row" alignItems="baseline" justifyContent="space-between" gap="space3">
    <Text variant="body" color="textSecondary" flexShrink={1}>
      {label}
    </Text>
    <Text
      variant="numericLg"
      color={color ?? 'textPrimary'}
      flexShrink={0}
      fontVariant={['tabular-nums']}
      {...LETTER_ROOM}
    >
      {value}
    </Text>
  </Box>
);
