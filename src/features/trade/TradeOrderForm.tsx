/*
 * Lays out the order's size, its limit price and the resulting sums. The form writes the price
 * through the sheet's actions and reads the order from useTradeSheetData, while the estimate and
 * the summary take their numbers ready-made from useTradeSheetFigures. Apart from the average
 * price in the estimate, nothing is calculated here.
 */
import { useTranslation } from 'react-i18next';
import Animated from 'react-native-reanimated';

import { formatInrBrief, formatSharePrice } from '@/market/money';
import type { ColorToken } from '@/theme/palette';
import { useRs } from '@/theme/theme';
import { tradeActionColorKey } from '@/theme/variants';
import { sheetSectionEnter } from '@/ui/controls/sheetSectionEnter';
import { AlertMessage } from '@/ui/feedback/AlertMessage';
import { Box, LETTER_ROOM, Text } from '@/ui/primitives';

import { Hideable } from './Hideable';
import { LimitPriceField } from './LimitPriceField';
import { OrderQuantity } from './OrderQuantity';
import {
  useTradeSheetActions,
  useTradeSheetData,
  useTradeSheetFigures,
  useTradeSheetShell,
} from './tradeSheetContexts';

/** How much, at what price, and what it comes to. */
export function TradeOrderForm() {
  const { enterDuration, reduceMotion, parts } = useTradeSheetShell();
  // The ref is created by the sheet's shell and only attached here, so that code outside this form
  // can reach the price field.
  const { limitPrice: limitPriceField } = parts;
  const { setLimitPrice, setFieldEmpty } = useTradeSheetActions();
  const { intent, sellMode, orderKind, orderQty, limitPrice, priceTick, submitting } = useTradeSheetData();
  const rs = useRs();
  // Both tests are needed: sellMode says nothing about a buy, so 'sell-all' alone must not replace
  // the quantity field.
  const sellingAll = sellMode === 'sell-all' && intent === 'sell';
  return (
    <Animated.View entering={sheetSectionEnter(2, enterDuration, reduceMotion)} style={{ gap: rs(14) }}>
      <Hideable hidden={orderKind !== 'limit'}>
        <LimitPriceField
          ref={limitPriceField}
          value={limitPrice}
          priceTick={priceTick}
          isSending={submitting}
          onChange={setLimitPrice}
          onEmpty={setFieldEmpty}
        />
      </Hideable>
      {sellingAll ? <AllShares count={orderQty} /> : <OrderQuantity />}
      <Box height={1} backgroundColor="surfaceDivider" />
      <FillEstimate />
      <Summary />
    </Animated.View>
  );
}

/** What a market order gets at once. For shares that nobody offers yet there is nothing to promise. */
function FillEstimate() {
  const { t } = useTranslation();
  const { orderKind, orderQty, fillQty, pay } = useTradeSheetFigures();
  // With `pay` at 0 there would be no price to name, and with orderQty at 0 as well the division
  // below would give NaN. `pay` covers the whole order, so it is divided by orderQty and not by
  // fillQty: 65 for 10 shares makes 6.50, even if only 8 of them fill at once.
  if (orderKind !== 'market' || fillQty === 0 || pay === 0) return null;
  return (
    <AlertMessage kind="info">
      {/* The price that the total is made of: an order that takes several prices pays up to the last. */}
      {t('trading.fillEstimate', { count: fillQty, price: formatSharePrice(pay / orderQty) })}
    </AlertMessage>
  );
}

/**
 * Stands in for OrderQuantity when everything is sold: the count is fixed by the holding, so it is
 * shown as text and not as a field.
 */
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

function Summary() {
  const { t } = useTranslation();
  // `pay` is the order's sum in both directions: what a buyer spends or a seller receives. Only
  // its label changes with the intent, and the possible winnings with their fee note are left out
  // for a sale.
  const { side, intent, pay, winPayout } = useTradeSheetFigures();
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

/**
 * When space is short the label gives way and the amount keeps its full width. Without a `color`
 * the amount takes the normal text colour, so just the winnings carry the colour of their side.
 */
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
