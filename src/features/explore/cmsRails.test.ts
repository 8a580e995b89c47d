/*
 * Checks how editors' events become market records, and which of their "see all" links are
 * accepted. The market cases start from one priceless market inside one event and change just the
 * fields they are about.
 */
import { parseCmsSeeAllPath } from '@/features/feed/seeAllPath';
import { tradeSideDefaultColors } from '@/theme/palette';

import { type CmsEventItem, mapCmsEventItemsToMarkets, mapCmsEventItemToMarket } from './cmsRails';

const primary = { marketNo: '1', title: 'Will it rain?', status: 'open' };
const item = (fields: Partial<CmsEventItem> = {}): CmsEventItem => ({
  eventNo: '5',
  title: 'Rain in Mumbai',
  status: 'live',
  eventType: 'city_weather',
  primaryMarket: primary,
  ...fields,
});

// A path inside the app is trimmed and kept, and "events/42" gains its slash. Links to another
// host give null, also when written with two slashes or a slash and a backslash.
test.each([
  ['/topic/cricket', '/topic/cricket'],
  [' /search ', '/search'],
  ['events/42', '/events/42'],
  ['topic/cricket', null],
  ['https://example.com', null],
  ['//example.com/page', null],
  ['/\\example.com/page', null],
  [' ', null],
  [undefined, null],
])('the link %j leads to %j', (link, path) => {
  expect(parseCmsSeeAllPath(link)).toBe(path);
});

const named = { yesOutcomeLabel: 'Chennai', noOutcomeLabel: 'Mumbai' };
const teams = (a: string, b: string) => ({
  kind: 'sports',
  teamA: { short: a, color: tradeSideDefaultColors.yes },
  teamB: { short: b, color: tradeSideDefaultColors.no },
});

// The expected fields are a subset, so a row names only what its case is about.
test.each([
  ['outcomes with names are teams, whatever the event', { ...primary, ...named }, teams('CHE', 'MUM')],
  ['so are the parties of its title', { ...primary, title: 'Who will win CSK vs MI?' }, teams('CSK', 'MI')],
  ['any other has none', primary, { kind: 'event', teamA: undefined }],
  ['without prices it is even', primary, { yes: 50, yesPrice: 5, noPrice: 5 }],
])('%s', (_case, primaryMarket, fields) => {
  expect(mapCmsEventItemToMarket(item({ primaryMarket }))).toMatchObject(fields);
});

test('a market is called after its rail, its topic or its event type, and closes with its event', () => {
  const tags = [{ slug: 'rain', name: ' Monsoon ' }];
  const endsAt = new Date(Date.now() + 60_000).toISOString();
  // The second event has no market and is dropped, so two results come from three items and index
  // 1 below is the event that ends in a minute.
  const items = [item({ tags }), item({ primaryMarket: null }), item({ endsAt })];
  const tagsOf = (options = {}) => mapCmsEventItemsToMarkets(items, options).map(({ tag }) => tag);
  expect(tagsOf()).toEqual(['Monsoon', 'City Weather']);
  expect(tagsOf({ tagLabelOverride: 'Today' })).toEqual(['Today', 'Today']);
  expect(mapCmsEventItemsToMarkets(items)[1]?.status).toBe('closing');
});
