/*
 * Reads one raw list of lots and puts it through each of the sums and lookups made from it. The
 * list mixes clean lots with numbers sent as text, a price that can't be read, a negative count
 * and a null, so every test below also relies on how the reader treats these.
 */
import { aLot, anOrder } from '../../sandbox/samples/trading';
import {
  getRemainingAcquisition,
  readPlaceOrderContextLots,
  sellTargetBuyOrderId,
  serverHeldShares,
  summarizeRemainingAcquisitionLots,
} from './acquisitionLots';

const lots = readPlaceOrderContextLots({
  lots: [
    aLot({ lotId: 'a', originOrderId: '42', availableShares: 10, displayEntryPrice: 6.2 }),
    { lotId: 'b', originOrderId: 43, outcomeId: '101-no', availableShares: '5', displayEntryPrice: '3.1' },
    { ...aLot({ lotId: 'c', originOrderId: '44', availableShares: 4 }), displayEntryPrice: 'unknown' },
    { ...aLot({ lotId: 'd' }), availableShares: -3 },
    null,
  ],
});

test('a holding counts every lot, and money only where a price is known', () => {
  const price = { '101-yes': 6.5, '101-no': 3.5 } as Record<string, number>;
  const summary = (of: (id: string) => number) => summarizeRemainingAcquisitionLots(lots, of);
  // Shares are 10 + 5 + 4. Lot c has no readable price and adds nothing to the cost: 10 × 6.2 + 5
  // × 3.1 = 77.5. It does count at today's price: 14 × 6.5 + 5 × 3.5 = 108.5.
  expect(summary((id) => price[id]!)).toEqual({ remainingShares: 19, invested: 77.5, currentValue: 108.5 });
  // A single NaN would spoil the whole sum, and -1 would lower it; both count as 0.
  expect(summary((id) => (id === '101-no' ? -1 : Number.NaN)).currentValue).toBe(0);
  expect(summarizeRemainingAcquisitionLots(null, () => 5)).toEqual({
    remainingShares: 0,
    invested: 0,
    currentValue: 0,
  });
});

test.each([
  ['ord:55', '55'],
  ['ord:', null],
  ['a', '42'],
  ['gone', null],
  [null, null],
])('a sell that names "%s" closes the buy %s', (targetLotTradeId, buyId) => {
  // Only a bare lot number is looked up: 55 comes out of the text itself, though no lot has it.
  expect(sellTargetBuyOrderId({ targetLotTradeId }, lots)).toBe(buyId);
});

test.each([
  ['a buy', { orderId: '42' }, { remainingShares: 10, invested: 62 }],
  ['a buy of the other side', { orderId: '43', outcomeId: '101-no' }, { remainingShares: 5, invested: 15.5 }],
  ['a buy that is sold out', { orderId: '77' }, null],
])('what is left of %s', (_case, fields, left) => {
  expect(getRemainingAcquisition(anOrder(fields), lots)).toEqual(left);
});

test('nothing held is not the same as nothing known', () => {
  // The order's own 0 wins over the 10 shares in its lot.
  expect(serverHeldShares(anOrder({ orderId: '42', availableShares: 0 }), lots)).toBe(0);
  expect(serverHeldShares(anOrder({ orderId: '42' }), lots)).toBe(10);
  expect(serverHeldShares(anOrder(), readPlaceOrderContextLots({ lots: [] }))).toBe(0);
  expect(serverHeldShares(anOrder(), readPlaceOrderContextLots({}))).toBeNull();
});
