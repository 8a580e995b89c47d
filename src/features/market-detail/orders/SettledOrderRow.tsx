/*
 * Draws one order of a settled market: what was traded at the left, with price, quantity and money
 * invested, and the result at the right. The figures arrive worked out in the line; the row only
 * chooses which to show and how to word them.
 */
import { useTranslation } from 'react-i18next';

import { formatGrouped, formatInrAmount, formatInrPrice, formatSignedRupee, NO_FIGURE } from '@/market/money';
import { quoteSide } from '@/market/quoteSide';
import { isUserManualCancelled } from '@/orders/orderFilters';
import type { ColorToken } from '@/theme/palette';
import { Box, Text } from '@/ui/primitives';

import { AveragePriceInfo } from './AveragePriceInfo';
import type { OrderLine } from './yourOrders';

interface Props {
  line: OrderLine;
  onShowMatches: (line: OrderLine) => void;
}

/** What became of an order, once its market is settled. */
export function SettledOrderRow({ line, onShowMatches }: Props) {
  const { t } = useTranslation();
  // A null price is written as the word for a market order, and a null `invested` drops its line.
  // Returns are left out for a sale that matched nothing, but a purchase shows them even then.
  const { row, isSale, side, price, quantity, invested, matched } = line;
  const isNo = side === 'no';
  // Both conditions are needed: an order cancelled by the user after 4 of its 10 shares had
  // matched still has a result, so it reads as settled. Only with 0 matched does it read as
  // cancelled.
  const isTakenBack = isUserManualCancelled(row) && matched === 0;
  return (
    <Box
      flexDirection="row"
      alignItems="center"
      justifyContent="space-between"
      gap="space3"
      paddingVertical="space3"
      borderBottomWidth={1}
      borderColor="surfaceDivider"
    >
      <Box flexShrink={1} gap="space1" alignItems="flex-start">
        <Box
          borderRadius="sm"
          paddingHorizontal="space2"
          paddingVertical="space1"
          backgroundColor={isNo ? 'actionNo50' : 'actionYes50'}
        >
          <Text variant="captionStrong" color={isNo ? 'actionNo700' : 'actionYes700'}>
            {t(isSale ? 'trading.sell' : 'trading.buy')} {quoteSide(line.short)}
          </Text>
        </Box>
        <Box flexDirection="row" alignItems="center" gap="space1">
          <Text variant="caption" fontVariant={['tabular-nums']}>
            {price === null ? t('trading.market') : formatInrPrice(price)} · {formatGrouped(quantity)}{' '}
            {t('common.qty')}
          </Text>
          <AveragePriceInfo order={row} onPress={() => onShowMatches(line)} />
        </Box>
        {invested !== null && (
          <Text variant="caption" fontVariant={['tabular-nums']}>
            {t('market.invested')} {formatInrAmount(invested)}
          </Text>
        )}
      </Box>
      <Box alignItems="flex-end" flexShrink={0}>
        {(!isSale || matched > 0) && <SettledReturns returns={line.returns} />}
        <Text variant="caption">{t(isTakenBack ? 'common.cancelled' : 'common.settled')}</Text>
      </Box>
    </Box>
  );
}

function SettledReturns({ returns }: { returns: number | null }) {
  // The 0 only gives the formatter a number to work on. For null returns its text is dropped below
  // in favour of NO_FIGURE.
  const { text, gain } = formatSignedRupee(returns ?? 0);
  // The small margin absorbs rounding left over from sums: 0.00005 counts as nothing and stays
  // grey, while 0.01 is coloured as a gain.
  const isNothing = returns === null || Math.abs(returns) <= 0.0001;
  // Nothing is tested before `gain`, so a result of about zero takes neither the gain nor the loss
  // colour.
  const color: ColorToken = isNothing ? 'textSecondary' : gain ? 'actionYes700' : 'actionNo700';
  return (
    <Text variant="numericLg" color={color} fontVariant={['tabular-nums']}>
      {returns === null ? NO_FIGURE : text.replace('₹ ', '₹')}
    </Text>
  );
}
