/*
 * Pins down the three rules of the footer as tables: which parts are there for a state of the
 * market, when a gain counts as a trend, and which side's guards are offered. The states build on
 * one open market with nothing held, and each changes just the flags it is about.
 */
import { resolveFooterForm, resolveGuardSide, resolveTrend } from './footerForm';

const OPEN = {
  isSettled: false,
  isClosed: false,
  isSuspended: false,
  isVoided: false,
  isTradingInactive: false,
  hasPosition: false,
  positionQty: 0,
  positionSummary: { realizedPnL: 0 },
  openOrders: 0,
  signedIn: true,
};
const SUSPENDED = { ...OPEN, isSuspended: true, isTradingInactive: true };
const SETTLED = { ...OPEN, isSettled: true, isTradingInactive: true };
const HOLDING = { hasPosition: true, positionQty: 10 };
/**
 * Nothing is held and 4 was lost, which is past the tolerance either way, so this counts as sold
 * out with a result and keeps the totals.
 */
const SOLD = { positionSummary: { realizedPnL: -4 } };

test.each([
  ['open, nothing held', OPEN, ['trade']],
  // Each of them can be cancelled in the list of orders above.
  ['open, orders alone', { ...OPEN, openOrders: 2 }, ['trade']],
  ['open, shares held', { ...OPEN, ...HOLDING }, ['strip', 'totals', 'trade']],
  ['open, all sold at a loss', { ...OPEN, ...SOLD }, ['strip', 'totals', 'trade']],
  ['suspended, orders alone', { ...SUSPENDED, openOrders: 2 }, ['strip', 'trade']],
  ['suspended, nothing', SUSPENDED, ['trade']],
  ['settled, shares held to the end', { ...SETTLED, ...HOLDING }, ['totals']],
  ['settled and closed', { ...SETTLED, ...HOLDING, isClosed: true }, ['strip', 'totals', 'trade']],
  ['voided', { ...OPEN, ...HOLDING, isVoided: true, isTradingInactive: true }, ['totals']],
])('%s', (_case, state, parts) => {
  const { showsStrip, showsTotals, showsTradeRow } = resolveFooterForm(state);
  // The order of these keys is the order in which the expected parts must be listed.
  const shown = { strip: showsStrip, totals: showsTotals, trade: showsTradeRow };
  expect(Object.entries(shown).flatMap(([part, isThere]) => (isThere ? part : []))).toEqual(parts);
});

// A gain of 0.004 is below the limit of 0.005 and gives no trend; 0.01 either way is above it.
test.each([
  [100, 100.004, null],
  [100, 100.01, 'up'],
  [100, 99.99, 'down'],
])('%d that are worth %d', (invested, currentValue, trend) => {
  expect(resolveTrend({ invested, currentValue })).toBe(trend);
});

test.each([
  ['nothing is guarded', 10, 10, 'no'],
  ['the shares that are not sold first are guarded', 0, 10, 'yes'],
  ['both are', 0, 0, 'no'],
] as const)(
  'of two sides that are held, guards are offered for the right one: %s',
  (_case, yes, no, side) => {
    // A side is guarded when fewer shares are free than held: 0 of 10 is, 10 of 10 isn't. If both
    // sides are alike, the side passed in, here NO, is the answer.
    const held = { yes: { shares: 10, free: yes }, no: { shares: 10, free: no } };
    expect(resolveGuardSide(held, 'no')).toBe(side);
  },
);
