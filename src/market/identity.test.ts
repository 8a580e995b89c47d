/*
 * Checks what can be read out of bare names, titles and metadata: a team's colour and short name,
 * a crypto asset, a casino game. The tables set near misses beside hits, which pins down the order
 * of the lookups and whether a whole title or only its beginning has to match.
 */
import {
  casinoGameForMetadata,
  casinoGameForTitle,
  inferCryptoAsset,
  isLightAccentHex,
  resolveTeamAccentHex,
  resolveTeamShort,
  teamFillHex,
} from './identity';

// Case and outer spaces of the short name don't matter. Teams of no franchise get a hue from the
// hash: "IND" gives 72639, and 72639 % 360 is 279; two empty texts give 0.
test.each([
  ['Chennai Super Kings', '', '#FACC15'],
  ['Mumbai Indians W', 'MIW', '#004BA0'],
  ['Delhi Capitals', 'dc ', '#0078BC'],
  ['India', 'IND', 'hsl(279, 42%, 44%)'],
  ['Australia', 'AUS', 'hsl(23, 42%, 44%)'],
  ['Some Team', 'abc', 'hsl(138, 42%, 44%)'],
  ['', '', 'hsl(0, 42%, 44%)'],
])('the colour of %p (%p)', (name, short, color) => {
  expect(teamFillHex(name, short)).toBe(color);
});

test('teams by name alone', () => {
  // Only the short name "DC" leads to this colour; neither the full name nor a word of it is
  // listed.
  expect(resolveTeamAccentHex('Delhi Capitals', '')).toBeNull();
  expect(['Royal Strikers', 'Sunrisers', 'Oman', 'Ireland'].map(resolveTeamShort)).toEqual([
    'RCB',
    'SRH',
    'OMAN',
    'IRE',
  ]);
  expect(['#facc15', '#FFFFFF', '#1C1C1C', 'FFF'].map(isLightAccentHex)).toEqual([true, true, false, false]);
  expect(inferCryptoAsset('Will BTC and ETH rise?')?.ticker).toBe('BTC');
  expect(inferCryptoAsset('Bitcoin above 90k?')).toBeUndefined();
});

test.each([
  ['the first field that says something', { game: ' ', type: 'Coin-Toss' }, 'coin_toss'],
  ['the last field', { gameKey: 'PLINKO' }, 'plinko'],
  ['the nested record', { eventMetadata: { game: 'dice' } }, 'dice'],
  [
    'a sport is no game, even with one nested',
    { type: 'cricket', eventMetadata: { game: 'dice' } },
    undefined,
  ],
  ['a list', [{ game: 'dice' }], undefined],
  ['nothing', null, undefined],
])('the game in metadata: %s', (_case, metadata, slug) => {
  expect(casinoGameForMetadata(metadata)?.slug).toBe(slug);
});

// "High card" is known by its beginning, while "high" and "gold" count only as the whole title.
test.each([
  ['Red', 'roulette'],
  ['high', 'roulette'],
  ['High card', 'flush'],
  ['Straight flush', 'flush'],
  ['Reaches 2.5x', 'crash'],
  ['reaches x', undefined],
  ['Gold', 'wheel'],
  ['Gold above 2000?', undefined],
  ['Will the chicken cross lane 5?', 'chicken'],
  ['Ball lands in slot 3', 'plinko'],
  [undefined, undefined],
])('the title %p belongs to %p', (title, slug) => {
  expect(casinoGameForTitle(title)?.slug).toBe(slug);
});
