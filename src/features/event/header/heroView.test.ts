/*
 * Checks the figures and names that the hero view builds for the top of an event's screen. The
 * cases pass a small event through buildEventDetailHeroView, or call mainEventMarket and
 * formatHeroTraders directly. The helper input gives a live politics event without markets, so
 * that each test states just the fields it is about.
 */
import { aMarketSummary } from '../../../../sandbox/samples/markets';
import {
  buildEventDetailHeroView,
  type EventDetailHeroInput,
  formatHeroTraders,
  mainEventMarket,
} from './heroView';

const input = (fields: Partial<EventDetailHeroInput> = {}): EventDetailHeroInput => ({
  eventNo: '1',
  title: 'Himgiri state election',
  eventType: 'politics',
  status: 'live',
  marketCount: 1,
  markets: [],
  ...fields,
});
const priced = (yesRealtimePrice: string | null, noRealtimePrice: string | null) =>
  aMarketSummary({ yesRealtimePrice, noRealtimePrice } as object);

// Each price in rupees becomes ten percent per rupee, then the YES part of both is taken. With a
// gap, 55 of 55 + 40 gives 58. With NO alone, YES counts as 50, so 50 of 80 gives 63. Two prices
// of 0.01 both round to 0, which is still a chance and not a missing one.
test.each([
  ['both prices', priced('6.5', '3.5'), 65],
  ['prices with a gap between them', priced('5.5', '4.0'), 58],
  ['the NO price alone', priced(null, '3'), 63],
  ['next to nothing', priced('0.01', '0.01'), 0],
  ['no price at all', priced(null, null), null],
])('the chance from %s', (_case, market, pct) => {
  const { scoreboard } = buildEventDetailHeroView(input({ markets: [market] }));
  expect(scoreboard).toMatchObject({ sideA: { pct }, sideB: { pct: pct === null ? null : 100 - pct } });
});

test('the header names whom the keys name: the teams of the event, also in a question', () => {
  const metadata = { homeTeamName: 'Mumbai Indians', awayTeamName: 'Gujarat Titans' };
  const markets = [aMarketSummary({ title: 'Mumbai Indians vs Gujarat Titans?', noOutcomeLabel: 'No' })];
  const { scoreboard } = buildEventDetailHeroView(input({ markets, metadata }));
  expect(scoreboard).toMatchObject({ sideA: { name: 'Mumbai Indians' }, sideB: { name: 'Gujarat Titans' } });
});

test('an event without a market has no chance and no news of its own', () => {
  const { scoreboard, volumeLabel } = buildEventDetailHeroView(input({ tradeAmount: '836000' }));
  expect(scoreboard).toMatchObject({ sideA: { pct: null }, statusLine: '' });
  expect(volumeLabel).toBe('₹8.36L');
});

test('the main market is the one traded most, else the first with a price', () => {
  const market = (marketNo: string, tradeVolume: string, yesRealtimePrice = '5') =>
    aMarketSummary({ marketNo, tradeVolume, yesRealtimePrice });
  const main = (...markets: ReturnType<typeof market>[]) => mainEventMarket(input({ markets }))?.marketNo;
  // The comma in '1,200' must be read as grouping, and of the two equal volumes the first wins.
  expect(main(market('a', '10'), market('b', '1,200'), market('c', '1,200'))).toBe('b');
  // Nothing is traded here, so the choice falls to b, as the empty price of a counts as none.
  expect(main(market('a', '0', ''), market('b', '0'))).toBe('b');
  const cricket = (title: string) => input({ title, eventType: 'cricket', markets: [market('a', '10')] });
  expect(mainEventMarket(cricket('India vs Australia'))).toBeNull();
  expect(mainEventMarket(cricket('IPL 2027 Winner'))?.marketNo).toBe('a');
});

test.each([
  ['live', null],
  ['cancelled', 'common.cancelled'],
  ['SETTLED', 'common.settled'],
])('an event that is %s', (status, label) => {
  expect(buildEventDetailHeroView(input({ status })).ending?.label ?? null).toBe(label);
});

// The unit is chosen before rounding, which is why 999,950 still reads in K.
test.each([
  [0, '—'],
  [999, '999'],
  [1000, '1K'],
  [83_630, '83.6K'],
  [999_950, '1000K'],
  [1_000_000, '1M'],
])('%d trades: %s', (count, text) => expect(formatHeroTraders(count)).toBe(text));
