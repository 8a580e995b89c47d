/*
 * Checks the figures and the tone of a position, case by case, against one held position that the
 * cases vary.
 */
import { positionFigures } from './positionFigures';

const held = { shares: 10, avg: 6.2, pnl: 40, unrealizedPnl: 12 };

// Open, the cost is 10 × 6.2 = 62. Closed with a cost of 0, it is worked out: 100 − 40 = 60 after
// a gain, 0 + 30 = 30 after a loss.
test.each([
  [
    'open',
    { position: held, potentialPayout: 100 },
    { invested: 62, returns: 12, payout: 100, tone: 'gain' },
  ],
  ['open, payout not known', { position: held }, { payout: null }],
  [
    'closed, its cost no longer told',
    { position: held, invested: 0, potentialPayout: 100, isClosed: true },
    { invested: 60, returns: 40, payout: 100 },
  ],
  [
    'closed with a loss, its cost no longer told',
    { position: { ...held, pnl: -30 }, invested: 0, potentialPayout: 100, isClosed: true },
    { invested: 30, payout: 0, tone: 'loss' },
  ],
  ['as good as nothing won', { position: { ...held, pnl: 0.00005 } }, { tone: 'flat' }],
  [
    'lost at settlement, though sold well before',
    { position: held, settled: 'lost' },
    { tone: 'settledLoss' },
  ],
  ['voided, by its number', { position: held, marketStatus: 4 }, { voided: true }],
  ['voided, by its word', { position: held, marketStatus: 'Cancelled' }, { voided: true }],
])('%s', (_case, given, figures) => {
  // Compares only the figures that a case names.
  expect(positionFigures(given)).toMatchObject(figures);
});
