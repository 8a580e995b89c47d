/*
 * Sums up a position in a card: the shares and the money on the left, the profit and its
 * percentage on the right. Both lines on the left are put together from optional parts before
 * anything is drawn. Once all is sold, the invested and current amounts give way to one sentence
 * about the realized profit.
 */
import { useTranslation } from 'react-i18next';

import { formatGrouped, formatReturnPct, formatSignedRupee } from '@/market/money';
import type { PositionSummary } from '@/market/types';
import { Box, Card, LETTER_ROOM, Text } from '@/ui/primitives';

import { PositionSidePill } from './PositionSidePill';

interface Props {
  side: PositionSummary['side'];
  yesLabel: string;
  noLabel: string;
  qty: number;
  investedLabel: string;
  currentValueLabel: string;
  /** Rupees. */
  unrealizedPnL: number;
  returnPct: number;
  /**
   * Undefined leaves the count out, while 0 is still shown.
   */
  sellableQty?: number;
  /** Everything is sold; what remains to tell is the profit. */
  realizedFlat: boolean;
  /** Inside a sheet, which has margins of its own. */
  embedded?: boolean;
}

/** The user's shares on a market in two lines, with what they have brought. */
export function MarketSummaryCard({
  side,
  yesLabel,
  noLabel,
  qty,
  investedLabel,
  currentValueLabel,
  unrealizedPnL,
  returnPct,
  sellableQty,
  realizedFlat,
  embedded = false,
}: Props) {
  const { t } = useTranslation();
  const { text: pnl, gain } = formatSignedRupee(unrealizedPnL);
  // Zero is tested first, so a flat result is neutral whatever `gain` says. The percentage takes
  // this colour too, not one from its own sign.
  const color = unrealizedPnL === 0 ? 'textPrimary' : gain ? 'actionYes700' : 'actionNo700';
  // Parts that don't apply are false and get filtered out before joining, so no separator is left
  // dangling. Side 'mixed' with 10 shares, 6 of them sellable, gives three parts; side 'yes'
  // without a sellable count gives one.
  const holding = [
    `${formatGrouped(qty)} ${t('market.shares').toLowerCase()}`,
    sellableQty !== undefined && t('market.sellableQty', { count: sellableQty }),
    side === 'mixed' && t('common.mixed', { defaultValue: 'Mixed' }).toLowerCase(),
  ];
  const money = realizedFlat
    ? t('market.soldRealized', { pnl })
    : [
        `${investedLabel} ${t('market.invested').toLowerCase()}`,
        `${currentValueLabel} ${t('common.now', { defaultValue: 'Now' }).toLowerCase()}`,
      ].join(' · ');
  // A mixed holding has no pill, since the line beside it already says so. A missing side has
  // neither.
  return (
    <Card
      padding="space3"
      flexDirection="row"
      alignItems="center"
      gap="space3"
      {...(!embedded && { marginHorizontal: 'pageGutter', marginTop: 'space3' })}
    >
      <Box flex={1} minWidth={0} gap="space1">
        <Box flexDirection="row" alignItems="center" gap="space2">
          {(side === 'yes' || side === 'no') && <PositionSidePill {...{ side, yesLabel, noLabel }} />}
          <Text variant="captionStrong" {...TABULAR} {...LETTER_ROOM} flexShrink={1} numberOfLines={1}>
            {holding.filter(Boolean).join(' · ')}
          </Text>
        </Box>
        <Text variant="caption" {...TABULAR}>
          {money}
        </Text>
      </Box>
      <Box alignItems="flex-end">
        <Text variant="statValue" color={color} {...TABULAR}>
          {pnl}
        </Text>
        <Text variant="captionStrong" color={color} {...TABULAR}>
          {formatReturnPct(returnPct)}
        </Text>
      </Box>
    </Card>
  );
}

/**
 * May stand below the component because it is read only while rendering, after the module has
 * loaded. Digits of equal width keep the figures from shifting as they change.
 */
const TABULAR = { fontVariant: ['tabular-nums' as const] };
