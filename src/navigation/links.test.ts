import { marketOrGameHref } from './links';

test('a market opens at its table when it has one', () => {
  expect(marketOrGameHref('M1', { game: 'dice' }, 'Red')).toBe('/casino/dice');
  expect(marketOrGameHref('M2', null, 'Red')).toBe('/casino/roulette');
  expect(marketOrGameHref('M3', undefined, 'Will India win?')).toBe('/market/M3');
});
