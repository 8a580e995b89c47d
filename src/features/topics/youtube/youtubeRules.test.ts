/*
 * Checks which event metadata names something that can be counted, how counts are written, and how
 * the age of figures is told. Tables of cases drive the first three tests; the last one measures
 * ages against a fixed time.
 */
import { parseLiveStatsTarget } from './liveStatsTarget';
import { formatCompactCount, formatExactCount, updatedAgo, youtubeCategoryKey } from './youtubeFormats';

/**
 * A valid event, which the cases spread and then change in the fields they are about.
 */
const VIDEO = { subjectType: 'video', metric: 'views', videoId: 'v', channelId: 'c' };

test.each([
  ['a video', VIDEO, { id: 'v', metric: 'views', targetValue: null, comparison: null }],
  ['spaces', { ...VIDEO, metric: ' likes ', videoId: ' v ' }, { id: 'v', metric: 'likes' }],
  ['a target as text', { ...VIDEO, targetValue: ' 1500 ' }, { targetValue: 1500 }],
  ['a target that is none', { ...VIDEO, targetValue: true }, { targetValue: null }],
  ['a channel', { ...VIDEO, subjectType: 'channel', metric: 'subscribers' }, { id: 'c' }],
])('an event tells what it counts: %s', (_case, metadata, target) => {
  // toMatchObject compares just the keys listed, so a case can leave out the rest of the target.
  expect(parseLiveStatsTarget(metadata)).toMatchObject(target);
});

// An id of blanks counts as missing, and the subject type has to match in upper and lower case
// too.
test.each([
  ['nothing', undefined],
  ['subscribers of a video', { ...VIDEO, metric: 'subscribers' }],
  ['likes of a channel', { ...VIDEO, subjectType: 'channel', metric: 'likes' }],
  ['a channel without an id', { ...VIDEO, subjectType: 'channel', channelId: ' ' }],
  ['another spelling', { ...VIDEO, subjectType: 'Video' }],
])('nobody counts %s', (_case, metadata) => {
  expect(parseLiveStatsTarget(metadata)).toBeNull();
});

// Exact counts are grouped the Indian way: the last three digits, then pairs.
test.each([
  [999, '999', '999'],
  [1000, '1K', '1,000'],
  [1500, '1.5K', '1,500'],
  [100_000, '100K', '1,00,000'],
  [999_999, '1000K', '9,99,999'],
  [2.5e9, '2.5B', '2,50,00,00,000'],
  [-1, '—', '—'],
  [null, '—', '—'],
])('%s is written %s and %s', (count, short, exact) => {
  expect([formatCompactCount(count), formatExactCount(count)]).toEqual([short, exact]);
});

test('the newest time tells how old the figures are', () => {
  const now = Date.UTC(2028, 0, 7);
  // The null and 'soon' go along in every call, to show that unreadable times are skipped.
  const ago = (...seconds: number[]) =>
    updatedAgo([null, 'soon', ...seconds.map((s) => new Date(now - s * 1000).toISOString())], now);
  expect(ago()).toBeNull();
  expect(ago(-5)).toEqual({ unit: 'now' });
  // The newest time counts, wherever it stands: 60 seconds wins over 25 hours, and a full minute
  // is no longer "now".
  expect(ago(90_000, 60)).toEqual({ unit: 'minutes', count: 1 });
  expect(ago(3599)).toEqual({ unit: 'minutes', count: 59 });
  expect(ago(86_400)).toEqual({ unit: 'days', count: 1 });
  expect([youtubeCategoryKey('news-politics'), youtubeCategoryKey('Music')]).toEqual(['newsPolitics', null]);
});
