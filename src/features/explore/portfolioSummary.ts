import type { usePortfolioDashboard } from '@/api/usePortfolioDashboard';
import { formatInrAmount } from '@/market/money';

type Figures = Pick<
  ReturnType<typeof usePortfolioDashboard>,
  'summary' | 'realTimeInvested' | 'realTimeCurrentValue' | 'realTimeUnrealizedPnl'
>;

/** The texts of the home feed's summary card; null while there are no figures. */
export function portfolioSummaryTexts(figures: Figures) {
  if (!figures.summary) return null;
  const pnl = figures.realTimeUnrealizedPnl;
  return {
    invested: formatInrAmount(figures.realTimeInvested),
    currentValue: formatInrAmount(figures.realTimeCurrentValue),
    pnl: `${pnl < 0 ? '-' : '+'}${formatInrAmount(Math.abs(pnl))}`,
    pnlGain: pnl >= 0,
  };
}
