/*
 * Checks which emoji and picture a market row gets from its kind, category and title. The two are
 * chosen separately: a tennis market with "election" in its title keeps the trophy but takes the
 * politics picture.
 */
import { mapActiveMarketRow } from '@/market/mappers';
import type { DisplayMarket } from '@/market/types';

import { aMarketRow } from '../../../../sandbox/samples/markets';
import { mapMarketsToRows } from './marketRows';

/**
 * Starts from a complete sample row, so each case names only what the choice depends on.
 */
const aMarket = (kind: DisplayMarket['kind'], category: string, title: string): DisplayMarket => ({
  ...mapActiveMarketRow(aMarketRow()),
  kind,
  category,
  tag: category,
  title,
  imageUrl: 'own',
});

test.each<[DisplayMarket['kind'], string, string, emoji: string, icon: string | null]>([
  ['crypto', 'Bitcoin', 'Will cricket take bitcoin?', '₿', 'own'],
  ['sports', 'Tennis', 'The election of the best player', '🏆', 'politics'],
  ['event', '', 'Multiple winners?', '🏏', 'own'],
  ['event', 'Indian Politics', 'A goal for the IPL', '🏏', 'politics'],
  ['sports', 'Cricket', 'Who gets the vote?', '🏏', 'own'],
  ['event', 'News', 'A goal for the party', '\u{1F3DB}', 'own'],
  ['event', 'Weather', 'Rain in Pune?', '📊', 'own'],
])('%s · %s · %s: %s, and the picture: %s', (kind, category, title, emoji, iconUrl) => {
  const market = aMarket(kind, category, title);
  // The address is padded with spaces and the rows expect it without them.
  expect(mapMarketsToRows([market], { politicsIconUrl: ' politics ' })).toEqual([{ market, emoji, iconUrl }]);
});

test('a picture for want of a better one', () => {
  const bare = { ...aMarket('event', 'Weather', 'Rain?'), imageUrl: null };
  const political = aMarket('event', 'Politics', 'A new bill?');
  const rows = mapMarketsToRows([bare, political], {
    fallbackEmoji: ' 🌧 ',
    categoryIconUrl: ({ category }) => `${category}.svg`,
  });
  // The plain market has no picture of its own and gets the one of its category. The political
  // one, with no politics picture given, ends with null although it has its own. Both take the
  // fallback emoji, trimmed.
  expect(rows.map(({ emoji, iconUrl }) => [emoji, iconUrl])).toEqual([
    ['🌧', 'Weather.svg'],
    ['🌧', null],
  ]);
});
