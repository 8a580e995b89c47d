/*
 * Checks the rules that decide what a feed shows: which kind of page a topic gets, which markets
 * are hidden by their status, what a search keeps, and that the hot and trending tags are dropped
 * from a list.
 */
import { makeLiveStore } from '@/core/store';
import { setCatalogMark } from '@/core/store/live';
import { filterBySearchText } from '@/features/feed/feedSearch';
import { selectLiveHiddenMarketKey } from '@/features/feed/liveEnded';
import type { CatalogMark } from '@/market/types';

import { withoutHotTrendingTags } from './hotTrending';
import { resolveTopicFeedKind } from './topicFeed';

// The first kind that matches wins, so "Football and tennis" is football. Bitcoin needs a whole
// name, which is why "cricket-crypto" goes on to cricket.
test.each([
  ['bitcoin', undefined, 'Bitcoin', 'bitcoin'],
  ['x', 'crypto', 'X', 'generic'],
  ['crypto', 'x', 'X', 'bitcoin'],
  ['cricket-crypto', undefined, '', 'cricket'],
  ['x', undefined, 'YouTube Weather', 'youtube'],
  ['x', undefined, 'Soccer weather', 'weather'],
  ['x', undefined, 'Football and tennis', 'football'],
  [' YT ', undefined, '', 'youtube'],
  ['ytx', undefined, '', 'generic'],
])('the topic %s of type %s called "%s" is %s', (slug, eventType, title, kind) => {
  expect(resolveTopicFeedKind(slug, eventType, title)).toBe(kind);
});

test('markets leave a list when they end, and come back when they do', () => {
  const live = makeLiveStore();
  let seq = 0;
  // Each mark carries a higher seq and ts than the one before it, as later news would.
  const tell = (marketNo: string, status?: string) =>
    live.dispatch(setCatalogMark({ marketNo, status, seq: ++seq, ts: seq } as CatalogMark));
  // The key is one text with an id on each line. Here 2 is suspended, 4 has no status and 5 was
  // never told of, and all three stay visible.
  const hidden = () => selectLiveHiddenMarketKey(live.getState(), ['1', '2', '3', '4', '5']).split('\n');
  tell('1', 'SETTLED_EARLY');
  tell('2', 'suspended');
  tell('3', 'closed');
  tell('4');
  expect(hidden()).toEqual(['1', '3']);
  tell('3', 'open');
  expect(hidden()).toEqual(['1']);
});

test('a search finds part of a text in any letter case', () => {
  const items = [['Mumbai', null], ['Chennai'], [undefined]];
  expect(filterBySearchText(items, ' MUM ', (texts) => texts)).toEqual([['Mumbai', null]]);
  // A blank search gives back the very same array, not a copy.
  expect(filterBySearchText(items, ' ', (texts) => texts)).toBe(items);
  expect(withoutHotTrendingTags(['hot', 't20', 'trending'])).toEqual(['t20']);
});
