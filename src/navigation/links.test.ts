/*
 * Checks which address a market opens at, that text given as an address stays in the app, and that
 * the built addresses lead to existing screens. For the last, the route files are read from disk
 * and brought to the same shape as the addresses, so a moved screen shows up without being drawn.
 */
import { readdirSync } from 'node:fs';
import path from 'node:path';

import { CASINO_GAMES } from '@/market/identity';

import * as fantasyLinks from './fantasyLinks';
import * as links from './links';

const { appPath, marketOrGameHref } = links;

test('a market opens at its table when it has one', () => {
  expect(marketOrGameHref('M1', { game: 'dice' }, 'Red')).toBe('/casino/dice');
  expect(marketOrGameHref('M2', null, 'Red')).toBe('/casino/roulette');
  expect(marketOrGameHref('M3', undefined, 'Will India win?')).toBe('/market/M3');
  expect(marketOrGameHref('M4', undefined, 'Straight', 'casino')).toBe('/casino/flush');
  expect(marketOrGameHref('M5', undefined, 'Straight sets in the final?', 'tennis')).toBe('/market/M5');
});

// Just the blanks, slashes and backslashes at the start shrink to one slash, so the "//" within a
// query survives.
test.each([
  ['/market/7?from=//share', '/market/7?from=//share'],
  ['//evil.example/login', '/evil.example/login'],
  ['/\\evil.example', '/evil.example'],
  [' /\t/evil.example', '/evil.example'],
  ['https://evil.example', '/https://evil.example'],
])('the address %j stays in the app', (text, address) => {
  expect(appPath(text)).toBe(address);
});

/** An id stands only where a route has a parameter: the home screen's pages would else answer to any single word. */
const ID = 'some-id';

/**
 * The groups in "/(tabs)/(explore)" go and leave nothing, which the last step turns into "/".
 */
const shape = (address: string) =>
  address
    .replace(/\?.*/, '')
    .replaceAll(/\/\([^)]*\)/g, '')
    .replace(/^$/, '/');

/**
 * From "a/index.tsx" the name goes first and leaves "/a/", hence the second cut.
 */
const routes = readdirSync(path.join(__dirname, '../routes'), { recursive: true, encoding: 'utf8' })
  .filter((file) => file.endsWith('.tsx') && !/_layout|\+not-found/.test(file))
  .map((file) => shape(`/${file.replace(/\.tsx$/, '').replace(/(^|\/)index$/, '')}`.replace(/\/$/, '')))
  .map((route) => route.replaceAll(/\[\w+\]/g, ID));

const addresses = Object.entries({ ...links, ...fantasyLinks }).flatMap(
  ([name, link]): [string, string][] => {
    if (name === 'appPath') return [];
    // This function takes a game, not an id, so it must be caught before the general case.
    if (name === 'gameTableHref') return CASINO_GAMES.map((game) => [game.path, links.gameTableHref(game)]);
    if (typeof link === 'function') return [[name, (link as (...ids: string[]) => string)(ID, ID)]];
    return name.endsWith('_HREF') ? [[name, link]] : [];
  },
);

test.each(addresses)('%s leads to a screen', (_name, address) => {
  expect(routes).toContain(shape(address));
});
