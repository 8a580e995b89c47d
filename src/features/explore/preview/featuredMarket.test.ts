/*
 * Checks the props built for the large market card, and the wording of a market's status, with the
 * app's English and Hindi texts instead of a mocked t. Each card case lays a few fields over the
 * same preview market and compares just the props it lists.
 */
import i18next, { type TFunction } from 'i18next';

import { en } from '@/i18n/en';
import { hi } from '@/i18n/hi';
import { marketBadgeFallbacks } from '@/theme/palette';
import { formatMarketStatusLabel } from '@/ui/cards/marketStatusLabel';

import { featuredMarketCardPropsFromMarket } from './featuredMarket';
import { HOME_FEATURED_MARKET } from './homePreviewData';

/**
 * An instance for each language leaves the global one alone, and init resolves to its t. With
 * nsSeparator off, a colon in a key isn't read as the end of a namespace.
 */
const texts = async (lng: string, translation: object) =>
  i18next.createInstance().init({ lng, resources: { [lng]: { translation } }, nsSeparator: false });

/**
 * Set before the tests run but after the tables below are built, so use it in test bodies and not
 * in table rows.
 */
let t: TFunction;
beforeAll(async () => {
  t = await texts('en', en);
});

/**
 * Takes the two players out of the preview market. The tag has to go as well, or it would become
 * the subtitle where null is expected.
 */
const plain = { teamA: undefined, teamB: undefined, yesOutcomeLabel: 'Yes', noOutcomeLabel: 'No', tag: '' };
const team = { name: 'Yes', short: 'Y', color: '#123456' };

test.each([
  ['two players', {}, { yesShort: 'AR', yesLabel: 'Arjun Rane', subtitle: 'Arjun Rane vs Kabir Sethi' }],
  ['yes and no', plain, { yesShort: 'YES', noShort: 'NO', subtitle: null }],
  ['a badge of one letter', { ...plain, teamA: team }, { yesShort: 'YES', yesBadgeColor: '#123456' }],
  ['a format', { formatString: 'T20', eventShortName: 'MI vs CSK' }, { category: 'T20 • MI vs CSK' }],
  ['a short name alone', { eventShortName: 'MI vs CSK' }, { category: 'Cricket' }],
])('the large card of a market with %s', (_case, fields, shown) => {
  expect(featuredMarketCardPropsFromMarket({ ...HOME_FEATURED_MARKET, ...fields }, t)).toMatchObject(shown);
});

test('in Hindi yes and no are names like others', async () => {
  const card = featuredMarketCardPropsFromMarket(
    { ...HOME_FEATURED_MARKET, ...plain },
    await texts('hi', hi),
  );
  expect(card).toMatchObject({ noLabel: 'नहीं', noBadgeColor: marketBadgeFallbacks.no });
  expect(card.noShort).not.toBe('NO');
});

test.each([
  ['', 'Open'],
  ['common.suspended', 'Suspended'],
  ['Rain stops play', 'Rain stops play'],
])('the status %j reads %j', (label, text) => {
  expect(formatMarketStatusLabel(label, t)).toBe(text);
});
