/*
 * Checks what a market's status allows (being seen, being traded, filling a rail) and how its
 * prices become returns and cards. Several tests build their market with mapActiveMarketRow, so
 * they also cover what the mapper passes on. The mapped mark and the server's text can differ, and
 * many cases are about which of them decides.
 */
import { mapActiveMarketRow } from './mappers';
import {
  isCmsMarketRailItem,
  isDisplayableMarket,
  isDisplayableStatus,
  isMarketClosed,
  isMarketTerminal,
  isMarketTradingInactive,
  isRetailListedMarketStatus,
  whyNoTrade,
} from './marketStatus';
import {
  formatPayoutMultiple,
  formatReturnMultiplierX,
  higherReturnMultiplier,
  toOutcomeMarketCard,
} from './payout';

test('what users may see', () => {
  // "open" must be the whole text in any letters, while "suspended" may be part of a longer one.
  const statuses = ['OPEN', 'suspended_by_ops', 'live', 'draft', 'closed', undefined];
  expect(statuses.filter(isRetailListedMarketStatus)).toEqual(['OPEN', 'suspended_by_ops']);
  // "draft" and "closed" are hidden as whole texts, "void" and "cancel" wherever they occur.
  // "resolved" isn't among the hidden words.
  const texts = ['resolved', 'closing', '', 'Closed', 'draft', 'Cancelled', 'void'];
  expect(texts.filter(isDisplayableStatus)).toEqual(['resolved', 'closing', '']);
  // Apart from a settled mark, only the server's text counts here, and a missing text hides
  // nothing.
  expect(isDisplayableMarket({ status: 'voided' })).toBe(true);
  expect(isDisplayableMarket({ status: 'settled', apiStatus: 'open' })).toBe(false);
});

// The mapper knows only the whole word "closed", but it keeps the text in apiStatus, where the
// looser test finds it. Closed isn't terminal: only settled and voided markets are over for good.
test('a variant of "closed" stops trading although it is marked as new', () => {
  const market = mapActiveMarketRow({ status: 'closed_early' });
  expect(market.status).toBe('new');
  expect([isMarketClosed(market), isMarketTradingInactive(market), isMarketTerminal(market)]).toEqual([
    true,
    true,
    false,
  ]);
});

// Columns are the market's text, the desk's word and the reason. Reasons rank settled, closed,
// suspended, voided, and either source can supply one, so a closed market stays closed though the
// desk says suspended. An undefined desk word means that nobody asked, while null is an answer
// without a status and blocks trading.
test.each([
  ['nothing', 'open', undefined, null],
  ['nothing, in whatever letters the desk says so', 'open', 'LIVE', null],
  ['its settlement, which outlives its close', 'settled_closed', undefined, 'settled'],
  ['its settlement, of which only the desk knows', 'open', 'resolved', 'settled'],
  ['its close, after a suspension', 'closed_suspended', undefined, 'closed'],
  ['its close, though the desk has last heard of the suspension before', 'closed', 'suspended', 'closed'],
  ['a suspension', 'suspended_by_ops', 'open', 'suspended'],
  ['a suspension, of which only the desk knows', 'open', 'suspended', 'suspended'],
  ['that it never took place', 'cancelled', undefined, 'voided'],
  ['that the desk doesn’t call it open', 'open', 'draft', 'notOpen'],
  ['that the desk says nothing', 'open', null, 'notOpen'],
])('what keeps a market from being traded: %s', (_case, apiStatus, deskStatus, reason) => {
  // The mark is always new, so the texts alone produce the reason.
  expect(whyNoTrade({ status: 'new', apiStatus }, deskStatus)).toBe(reason);
});

test("the server's own text decides about a market that is closing", () => {
  // The mark "closing" is no reason to stop by itself.
  expect(isMarketTradingInactive({ status: 'closing', apiStatus: 'open' })).toBe(false);
  expect(isMarketTradingInactive({ status: 'closing', apiStatus: 'suspended' })).toBe(true);
  expect(isMarketTerminal({ status: 'new', apiStatus: 'resolved' })).toBe(true);
});

test('only live events with an open market fill a rail', () => {
  expect(isCmsMarketRailItem({ status: 'LIVE', primaryMarket: { status: 'Open' } })).toBe(true);
  // Without a primary market there is nothing to trade, so a live event alone isn't enough.
  expect(isCmsMarketRailItem({ status: 'live', primaryMarket: null })).toBe(false);
});

test('what a winning share returns', () => {
  // A winning share pays 10 rupees, so the return is 10 / price: 10 / 4 = 2.50. Zero and negative
  // prices have no return and give dashes.
  expect([4, 3, 10, 0.5, 0, -1].map(formatReturnMultiplierX)).toEqual([
    '2.50×',
    '3.33×',
    '1.00×',
    '20.00×',
    '--',
    '--',
  ]);
  // The same ratio in a shorter form: 10 / 0.8 = 12.5 reads "13×", while 10 / 6 = 1.67 keeps one
  // decimal.
  expect([0.5, 0.8, 4, 6, 0].map(formatPayoutMultiple)).toEqual(['20×', '13×', '2.5×', '1.7×', '—']);
  // The cheaper side returns more. A tie goes to yes, and a side priced 0 is passed over, so with
  // 0 and 3 the answer is no.
  expect(higherReturnMultiplier(4, 6)).toEqual({ side: 'yes', text: '2.50×' });
  expect(higherReturnMultiplier(6, 4)).toEqual({ side: 'no', text: '2.50×' });
  expect(higherReturnMultiplier(5, 5)?.side).toBe('yes');
  expect(higherReturnMultiplier(0, 3)).toEqual({ side: 'no', text: '3.33×' });
  expect(higherReturnMultiplier(0, 0)).toBeNull();
});

test('a card names its sides when the market does', () => {
  // The format string travels through the event metadata and becomes the card's category.
  const row = { title: 'Who wins?', yesRealtimePrice: '6.5', eventMetadata: { formatString: 'T20' } };
  const named = toOutcomeMarketCard(
    mapActiveMarketRow({ ...row, yesOutcomeLabel: 'Mumbai', noOutcomeLabel: 'Oman' }),
  );
  expect(named).toMatchObject({ marketType: 'binary', category: 'T20', titleShort: 'WHO' });
  expect(named.yes).toMatchObject({ label: 'Mumbai', short: 'MUM', pct: 65, price: 6.5 });
  expect(named.no).toMatchObject({ label: 'Oman', pct: 35, price: 3.5 });

  // 0.1 rupees out of 10 is a chance of 1, which leaves 99 for the other side.
  const unlikely = toOutcomeMarketCard(mapActiveMarketRow({ yesRealtimePrice: '0.1' }));
  expect([unlikely.yes.pct, unlikely.no.pct]).toEqual([1, 99]);

  // The same row without labels: the card turns "single", and its sides get generic names and no
  // accent colour.
  const generic = toOutcomeMarketCard(mapActiveMarketRow(row));
  expect(generic.marketType).toBe('single');
  expect(generic.yes).toMatchObject({ label: 'Yes', short: 'Y', accentColor: null });
});
