/*
 * Checks that a Plinko round's question is rewritten in English, the center bucket counting as 5,
 * while another title stays as it is.
 */
import { i18n, initI18n } from '@/i18n';

import { plinkoMarketTitle } from './plinkoMarketTitle';

beforeAll(() => initI18n('en'));

test.each([
  ['Ball lands in bucket 7 (round #123)', 'Plinko · Bucket 7 (Round #123)'],
  [' ball lands in the center bucket (round 9)', 'Plinko · Bucket 5 (Round #9)'],
  ['Ball lands in bucket 3 (round 12) extra', 'Ball lands in bucket 3 (round 12) extra'],
  ['', null],
])('%s', (title, shown) => expect(plinkoMarketTitle(title, i18n.t)).toBe(shown));
