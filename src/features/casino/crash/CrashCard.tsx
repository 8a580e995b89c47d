/*
 * Words one crash question for the shared question card: the heading comes from the target in the
 * slug, and the side labels come from the market.
 */
import { memo } from 'react';
import { useTranslation } from 'react-i18next';

import { crashTargetMultiplier } from '@/market/betCodes';
import type { DisplayMarket, TradeSide } from '@/market/types';
import { Text } from '@/ui/primitives';

import { type QuestionProps, TableQuestionCard } from '../table/TableQuestionCard';

/**
 * A label of mere spaces is trimmed to nothing and falls back too, as does a missing market, so
 * the result is never blank.
 */
export function crashSideLabel(market: DisplayMarket | null, side: TradeSide): string {
  const own = side === 'yes' ? market?.yesOutcomeLabel : market?.noOutcomeLabel;
  return own?.trim() || (side === 'yes' ? 'Above' : 'Below');
}

/** Whether the flight reaches its target. */
export const CrashCard = memo(function CrashCard(props: QuestionProps) {
  const { t } = useTranslation();
  const { market, slug } = props;
  // A slug that yields no target leaves the market's own title as the heading.
  const target = crashTargetMultiplier(slug);
  return (
    <TableQuestionCard
      {...props}
      heading={
        <Text variant="diceHeading">
          {target === null ? market.title : t('casino.crashReaches', { target: target.toFixed(2) })}
        </Text>
      }
      labels={{ yes: crashSideLabel(market, 'yes'), no: crashSideLabel(market, 'no') }}
      heldFirst="yes"
    />
  );
});
