/*
 * Checks which href the data of a message leads to, or null where it names no usable screen. Each
 * row holds the case's name, the data and the expected result.
 */
import { resolveNotificationMessage } from './notificationLinks';

// Values arrive as numbers and booleans too: `settled: 1` becomes '1' and leads to the market,
// while 0 becomes '0' and leads to the game. 'toString' is there because every plain object
// inherits that name.
test.each([
  [
    'an order, whatever the screen says',
    { screen: 'home', orderId: ' o-1 ', marketNo: 7 },
    '/order/o-1?marketNo=7&marketWhenInactive=1',
  ],
  ['no screen', { orderId: 'o-1', marketNo: '7' }, null],
  ['an unknown screen', { screen: 'toString' }, null],
  ['an order without its number', { screen: 'order-detail', marketNo: '7' }, null],
  ['a market', { screen: 'market-detail', id: '7', settled: true }, '/market/7'],
  ['a game that goes on', { screen: 'market-detail', id: '7', game: 'crash', settled: 0 }, '/casino/crash'],
  ['a game named by its title', { screen: 'market-detail', id: '7', title: 'Dice above 50' }, '/casino/dice'],
  ['a game that is over', { screen: 'market-detail', id: '7', game: 'crash', settled: 1 }, '/market/7'],
  ['an event', { screen: 'event-detail', eventNo: 'E 1' }, '/event/E%201'],
  ['an event without its number', { screen: 'event-detail', eventNo: null }, null],
  ['a follower', { screen: 'profile', followerUserNo: 'USR9' }, '/profile/USR9'],
  ['a follower without a name', { screen: 'profile' }, '/(tabs)/profile'],
  ['no data', undefined, null],
])('%s', (_case, data, href) => {
  expect(resolveNotificationMessage({ data })).toBe(href);
});
