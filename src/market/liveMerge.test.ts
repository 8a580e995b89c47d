/*
 * Checks how live prices, statuses and trade figures are merged into a catalog market. One group
 * of cases fixes the resulting values, another demands the very same object back when the news is
 * old, unreadable or nothing new. The last test feeds random input to the whole merge and holds it
 * to rules that no order of sources may break.
 */
import fc from 'fast-check';

import { mergeMarketEntity, resolveLiveStatus, type LiveSources } from './liveMerge';
import { mapActiveMarketRow } from './mappers';
import type { DisplayMarket } from './types';

/**
 * The starting point for the tests: YES at 5 of 10, 2000 traded in 10 trades. Smaller figures than
 * these must be ignored.
 */
const market = mapActiveMarketRow({
  marketNo: 'M1',
  status: 'open',
  yesRealtimePrice: '5',
  tradeVolume: '2000',
  tradeCount: 10,
});

const told = (lastYes: string | null, status: string | null = null) => ({ lastYes, lastNo: null, status });
const marks = ({ yes, yesPrice, noPrice }: DisplayMarket) => [yes, yesPrice, noPrice];

// The mark is a whole percentage, the prices keep two decimals: 7.125 gives 71, 7.13 and 2.87.
// Prices outside 0 to 10 are held at the nearer end.
test.each<[string, LiveSources, number[]]>([
  [
    'the catalog before the snapshot',
    { tick: { yesRealtimePrice: '6.4' }, snapshot: told('7.0') },
    [64, 6.4, 3.6],
  ],
  ['the snapshot alone', { tick: { yesRealtimePrice: null }, snapshot: told('7.125') }, [71, 7.13, 2.87]],
  ['above the face value', { tick: { yesRealtimePrice: '12' } }, [100, 10, 0]],
  ['below zero', { tick: { yesRealtimePrice: '-1' } }, [0, 0, 10]],
  ['zero as text', { tick: { yesRealtimePrice: '0' } }, [0, 0, 10]],
])('the live price: %s', (_case, sources, expected) => {
  expect(marks(mergeMarketEntity(market, sources))).toEqual(expected);
});

// "5.00" equals the held 5 as a number, and the snapshot's 7 isn't heard because the tick goes
// first. An unreadable tick price hides the snapshot in the same way.
test.each<[string, LiveSources]>([
  ['nothing live', {}],
  ['a price of the number 0', { tick: { yesRealtimePrice: 0 } }],
  ['an unreadable price', { tick: { yesRealtimePrice: 'abc' }, snapshot: told('') }],
  ['the same price', { tick: { yesRealtimePrice: '5.00' }, snapshot: told('7') }],
  ['a status that ends the market', { tick: { status: 'closed' } }],
  ['the status it has', { tick: { status: 'OPEN' } }],
  ['smaller figures', { tick: { tradeVolume: '1500.50', tradeTotal: 9 } }],
])('%s leaves the very same market', (_case, sources) => {
  expect(mergeMarketEntity(market, sources)).toBe(market);
});

test('a market is suspended and opened again', () => {
  // The tick's status wins over the "open" of the snapshot; a tick with a null status, further
  // down, lets the snapshot speak.
  const suspended = mergeMarketEntity(market, {
    tick: { status: 'SUSPENDED' },
    snapshot: told(null, 'open'),
  });
  expect(suspended).toMatchObject({
    status: 'suspended',
    statusLabel: 'common.suspended',
    apiStatus: 'suspended',
  });
  expect(mergeMarketEntity(suspended, { snapshot: told(null, 'suspended') })).toBe(suspended);
  expect(mergeMarketEntity(suspended, { snapshot: told(null, 'open') })).toMatchObject({
    status: 'open',
    statusLabel: 'common.open',
  });
  expect(resolveLiveStatus({ tick: { status: null }, snapshot: told(null, 'open') })).toBe('open');
});

test.each(['settled', 'voided', 'closed'])('a market that is %s is not suspended any more', (status) => {
  const ended = mapActiveMarketRow({ status });
  expect(mergeMarketEntity(ended, { tick: { status: 'suspended' } })).toBe(ended);
});

test('what was traded grows with its text', () => {
  // Amount and count are judged apart: 250000 is more than 2000 and is taken with its text, while
  // 9 trades are fewer than 10 and are dropped.
  const grown = mergeMarketEntity(market, { tick: { tradeVolume: '250000', tradeTotal: 9 } });
  expect(grown).toMatchObject({ tradeAmount: 250_000, volume: '₹2.5L', trades: 10 });
});

test('whatever the channels say, both marks add up, figures never shrink, and saying it twice changes nothing', () => {
  // `fc.option` mixes in null, and the texts include "NaN", "Infinity" and plain rubbish.
  const price = fc.option(fc.oneof(fc.double().map(String), fc.string(), fc.integer({ min: -5, max: 15 })));
  const status = fc.option(fc.constantFrom('open', 'suspended', 'closed', 'settled', 'live', ''));
  const tick = fc.record({
    yesRealtimePrice: price,
    status,
    tradeVolume: price,
    tradeTotal: fc.option(fc.integer()),
  });
  fc.assert(
    fc.property(tick, fc.option(fc.string()), (live, lastYes) => {
      const sources = { tick: live, snapshot: told(lastYes) };
      const merged = mergeMarketEntity(market, sources);
      // Counted in hundredths and rounded, as the sum of two decimal fractions may miss 10 by a
      // hair.
      expect(Math.round((merged.yesPrice + merged.noPrice) * 100)).toBe(1000);
      expect(merged.tradeAmount).toBeGreaterThanOrEqual(2000);
      expect(merged.trades).toBeGreaterThanOrEqual(10);
      // The second merge must find nothing to do, or a repeated message would make a new object
      // each time.
      expect(mergeMarketEntity(merged, sources)).toBe(merged);
    }),
  );
});
