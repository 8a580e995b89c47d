/*
 * Checks how metadata entries become time frames, and how markets are grouped and counted by them,
 * on one small set of events and markets.
 */
import { aMarketRow } from '../../../../sandbox/samples/markets';
import { mapActiveMarketRow } from '@/market/mappers';

import {
  bitcoinTypesByEvent,
  buildBitcoinMetadataTypes,
  countBitcoinMarkets,
  groupBitcoinMarkets,
} from './bitcoinFilters';

/**
 * Spaces around a type are dropped, so ' daily ' counts as daily. Case is not: ' Hourly ' matches
 * no option, which leaves event 3 without a time frame, just like event 4 with no type at all.
 */
const entries = [
  { eventNo: '1', metadata: { type: 'hourly' } },
  { eventNo: '2', metadata: { type: ' daily ' } },
  { eventNo: '3', metadata: { type: ' Hourly ' } },
  { eventNo: '4', metadata: {} },
];
const types = bitcoinTypesByEvent(entries);
const market = (marketNo: string, eventNo: string, ...tagSlugs: string[]) =>
  mapActiveMarketRow(aMarketRow({ marketNo, eventNo, tagSlugs }));
/**
 * Event 2 has two markets, and the 'trending' tag makes the later one hot. That must lift it above
 * its neighbour and its group above Hourly.
 */
const markets = [market('30', '3'), market('10', '1'), market('20', '2'), market('21', '2', 'trending')];
const groups = (selected: string) =>
  groupBitcoinMarkets(markets, types, selected).map((group) => [
    group.title,
    ...group.markets.map(({ id }) => id),
  ]);

test('markets stand under the time frame of their event, those with a hot market first', () => {
  expect([...buildBitcoinMetadataTypes(entries)]).toEqual(['hourly', 'daily']);
  expect(groups('all')).toEqual([
    ['Daily Markets', '21', '20'],
    ['Hourly Markets', '10'],
    ['Markets', '30'],
  ]);
  // With a filter chosen, the events' types are not looked at: all four markets stand under
  // Weekly, though none of the events is weekly.
  expect(groups('weekly')).toEqual([['Weekly Markets', '21', '30', '10', '20']]);
  expect(groupBitcoinMarkets([], types, 'weekly')).toEqual([]);
});

test('a time frame has the count that the servers tell for it, or as many as the whole list shows', () => {
  expect(countBitcoinMarkets(markets, 12, types, 'hourly')).toEqual({ hourly: 12 });
  expect(countBitcoinMarkets(markets, 12, types, 'all')).toEqual({ all: 12, hourly: 1, daily: 2 });
  // Without its markets daily is told as 0 and not left out, so that it replaces an earlier count
  // when the two are merged.
  expect(countBitcoinMarkets(markets.slice(0, 2), 12, types, 'all')).toEqual({
    all: 12,
    hourly: 1,
    daily: 0,
  });
});
