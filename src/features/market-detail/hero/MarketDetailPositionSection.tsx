/*
 * Shows the result card of a settled market and renders nothing otherwise. The summary joins the
 * winning outcome with the figures from `useMarketResult`; it does not check for settlement
 * itself, so whoever renders it directly has to.
 */
import { useTranslation } from 'react-i18next';
import Animated from 'react-native-reanimated';

import { resolveWinningOutcome } from '@/market/settleStory';
import { ownSideLabel, sideLabels } from '@/market/sides';

import { useMarketDetailDataContext, useMarketDetailShell } from '../marketDetailContexts';
import { MarketOutcomeResultCard } from './MarketOutcomeResultCard';
import { useMarketResult } from './useMarketResult';

/** The result of a settled market. */
export function MarketDetailPositionSection() {
  const { pageDimStyle } = useMarketDetailShell();
  const { isSettled } = useMarketDetailDataContext();
  if (!isSettled) return null;
  return (
    <Animated.View style={pageDimStyle}>
      <ClosedPositionSummary />
    </Animated.View>
  );
}

export function ClosedPositionSummary() {
  const { t } = useTranslation();
  const { market, outcomes } = useMarketDetailDataContext();
  const result = useMarketResult();
  const winner = resolveWinningOutcome(market, outcomes);
  const { yes, no } = sideLabels(market, t);
  // The winner's label is resolved for its side against the market's own side labels. Without a
  // winner the market's title takes its place.
  const outcomeTitle = winner
    ? ownSideLabel(winner.label, winner.side, { yes: yes.label, no: no.label }).label
    : market.title;
  return <MarketOutcomeResultCard outcomeTitle={outcomeTitle} {...result} />;
}
