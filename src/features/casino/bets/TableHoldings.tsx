import { useTranslation } from 'react-i18next';

import { quoteSide } from '@/market/quoteSide';
import { Text } from '@/ui/primitives';

import type { RoundInvestment } from '../rounds/roundResults';
import { formatDiceRupees } from './tableMoney';

interface Props {
  /** The sides of the question; a key is "coin_toss:yes". */
  holdings: readonly { key: string; label: string }[];
  costs: RoundInvestment['costs'];
}

/** What the user has on a question in this round. */
export function TableHoldings({ holdings, costs }: Props) {
  const { t } = useTranslation();
  const held = holdings.flatMap(({ key, label }) => {
    const cost = costs[key];
    if (cost === undefined) return [];
    return [
      t('casino.amountOnSide', { amount: formatDiceRupees(cost), side: quoteSide(label.toUpperCase()) }),
    ];
  });
  if (held.length === 0) return null;
  return (
    <Text variant="diceSmall" color="diceGoldText" fontVariant={['tabular-nums']}>
      {t('casino.youHaveOn', { list: held.join(', ') })}
    </Text>
  );
}
