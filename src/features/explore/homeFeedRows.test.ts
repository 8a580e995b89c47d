/*
 * Checks which rows the home page gets, in what order, and which row objects stay the same when
 * markets end. The helpers build feed items by hand with few fields, cast to the full types, and
 * the results are compared as strings of keys, as partial shapes or by identity.
 */
import type { DisplayMarket } from '@/market/types';

import type { EventFeedEntry, FeedItem } from './homeFeed';
import { homeFeedRows } from './homeFeedRows';

const market = (id: string) => ({ id, title: `Market ${id}` }) as DisplayMarket;
/**
 * The entry holds all the numbers but its card only the first two, so event('a', '1', '2', '3')
 * shows 1 and 2 and keeps 3 behind them.
 */
const event = (eventNo: string, ...numbers: string[]): FeedItem => {
  const card = { title: `Event ${eventNo}`, markets: numbers.slice(0, 2).map((id) => ({ id })) };
  return {
    type: 'event',
    key: `event:${eventNo}`,
    entry: { eventNo, markets: numbers.map(market), card } as EventFeedEntry,
  };
};
const single = (id: string): FeedItem => ({
  type: 'market',
  key: `market:${id}`,
  entry: { market: market(id) },
});

const usual = { ended: new Set<string>(), searchQuery: '', tagged: false, hasMovers: true };
const keys = (count: number, options = {}) =>
  homeFeedRows([single('1'), single('2'), single('3'), single('4')].slice(0, count), { ...usual, ...options })
    .map(({ key }) => key.replace('market:', ''))
    .join(' ');

test.each([
  ['the usual page', keys(4), 'promo 1 2 movers 3 summary 4'],
  ['without movers', keys(4, { hasMovers: false }), 'promo 1 2 3 summary 4'],
  ['one card', keys(1), 'promo 1 movers summary'],
  ['a tag', keys(4, { tagged: true }), 'promo 1 2 3 4'],
  ['a search', keys(4, { searchQuery: 'market 3' }), '3'],
  ['a card that ended', keys(4, { ended: new Set(['1']) }), 'promo 2 movers 3 summary 4'],
])('%s', (_case, shown, expected) => {
  expect(shown).toBe(expected);
});

test('ended markets leave their card, and an event whose shown markets ended leaves the feed', () => {
  const feed = [event('a', '1', '2', '3'), event('b', '4'), single('5')];
  // A tagged feed has just the promo strip, so slicing off one row leaves nothing but cards.
  const cards = (...ended: string[]) =>
    homeFeedRows(feed, { ...usual, tagged: true, ended: new Set(ended) }).slice(1);
  const [first, second, ...rest] = cards('1', '5');
  expect(first).toMatchObject({
    entry: { markets: [{ id: '2' }, { id: '3' }], card: { markets: [{ id: '2' }] } },
  });
  expect(second).toBe(cards()[1]); // or it would be drawn again
  expect(rest).toEqual([]);
  // Market 3 still runs, yet event a goes, because 1 and 2 were the two on its card.
  expect(cards('1', '2').map(({ key }) => key)).toEqual(['event:b', 'market:5']);
});
