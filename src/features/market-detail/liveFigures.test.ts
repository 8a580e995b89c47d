/*
 * Checks how fetched answers and live news are joined into one status, one set of trade figures
 * and one list of trades.
 */
import type { LiveTrade, MarketDetailPayload } from '@/market/types';

import { aMarketDetail, aTrade } from '../../../sandbox/samples/markets';
import { displayTradeFromApi } from '@/market/liveAdapters';
import { mapMarketDetailPayload } from '@/market/mappers';
import { mergeHeroMarketStats, resolveDisplayTrades, resolveLiveDetail } from './liveFigures';

// `isBehind` compares the live status with the fetched one, not with the one shown. A live
// 'settled' over a fetched 'open' is shown as 'closed' and still counts as behind. Once the
// fetched answer is terminal, live news no longer makes it behind.
test.each([
  ['a suspension', 'open', 'suspended', { status: 'suspended', isBehind: true }],
  ['a reopening', 'suspended', 'open', { status: 'open', isBehind: true }],
  ['an end whose winner isn’t told yet', 'open', 'settled', { status: 'closed', isBehind: true }],
  ['the same after its close', 'closed', 'settled', { status: 'closed', isBehind: true }],
  ['a market that is open again after its close', 'closed', 'open', { status: 'closed', isBehind: true }],
  ['an end that is known', 'settled', 'settled', { status: 'settled', isBehind: false }],
  ['a late word from before the end', 'settled', 'open', { status: 'settled', isBehind: false }],
  ['nothing', 'open', undefined, { status: 'open', isBehind: false }],
])('the live channel tells of %s', (_case, fetched, live, expected) => {
  const detail: MarketDetailPayload = aMarketDetail({ status: fetched as 'open' });
  const { shown, isBehind } = resolveLiveDetail(detail, { tick: { status: live } });
  expect({ status: shown.status, isBehind }).toEqual(expected);
});

test('what was traded is the largest figure that anybody tells', () => {
  const market = { ...mapMarketDetailPayload(aMarketDetail({ tradeCount: 120 })), tradeAmount: 836_000 };
  // The largest of 120, 118 and 125 wins, whichever source it comes from.
  expect(mergeHeroMarketStats(market, 118, { tradeTotal: 125 }).trades).toBe(125);
  // 900,000 is more than the 836,000 known so far, so the text and the amount change together; the
  // trades stay at the market's own 120, which is above 118.
  expect(mergeHeroMarketStats(market, 118, { tradeVolume: '900000' })).toMatchObject({
    trades: 120,
    volume: '₹9L',
    tradeAmount: 900_000,
  });
  // `toBe` asks for the very same object: 800,000 is less than 836,000 and 118 less than 120, so
  // nothing changes and no copy is made.
  expect(mergeHeroMarketStats(market, 118, { tradeVolume: '800000' })).toBe(market);
});

const live = (...ids: string[]) =>
  ids.map((tradeId) => ({ tradeId, yesPrice: '6', noPrice: '4' }) as LiveTrade);
const fetched = Array.from({ length: 10 }, (_, at) => displayTradeFromApi(aTrade({ tradeId: `t${at}` })));

// In the first case t0 and t1 come from both sides and are kept once, as live trades. That leaves
// eleven, and the limit cuts off the oldest, t9. A snapshot marked empty is passed over even
// though it carries a trade.
test.each([
  ['live ones first', { trades: live('a', 't0', 't1') }, 25, 'a t0 t1 t2 t3 t4 t5 t6 t7 t8', 25],
  ['a channel with nothing yet', { trades: live('a'), empty: true }, 25, 't0 t1 t2 t3 t4 t5 t6 t7 t8 t9', 25],
])('the tape shows %s', (_case, snapshot, total, ids, shownTotal) => {
  // The snapshot is spread after `empty: false`, so the second case can set it to true.
  const tape = resolveDisplayTrades({ marketNo: '1', empty: false, ...snapshot }, fetched, total);
  expect(tape.trades.map(({ tradeId }) => tradeId).join(' ')).toBe(ids);
  expect(tape.total).toBe(shownTotal);
});
