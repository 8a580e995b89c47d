/*
 * The sign is put before the rupee mark, so a loss of 12 reads -₹12.00; any object as summary
 * counts as having figures.
 */
import { portfolioSummaryTexts } from './portfolioSummary';

test('a loss is told as one, and no figures as none', () => {
  const figures = { realTimeInvested: 1250.5, realTimeCurrentValue: 1238.5, realTimeUnrealizedPnl: -12 };
  expect(portfolioSummaryTexts({ ...figures, summary: null })).toBeNull();
  expect(portfolioSummaryTexts({ ...figures, summary: {} as never })).toEqual({
    invested: '₹1,250.50',
    currentValue: '₹1,238.50',
    pnl: '-₹12.00',
    pnlGain: false,
  });
});
