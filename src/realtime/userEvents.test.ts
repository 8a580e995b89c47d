/*
 * Checks how one account event changes the app's state and which words, if any, come back for the
 * user. Events are built with defaults and handed to applyUserEvent, betNotice or
 * matchedFillPrice; the results are then read from the returned notice, the pending orders, the
 * stores and the recorded dispatches. The real store and module memories are shared by the tests,
 * so these are reset before each one. Time runs on a fake clock, since delayed invalidations and
 * the memory of the user's own orders both depend on it.
 */
import { userApi } from '@/core/requestCache';
import { clearUserMemories } from '@/core/session';
import { liveStore, store } from '@/core/store';
import { initI18n } from '@/i18n';
import type { UserLiveNotify } from '@/market/types';
import { trackLocalOrderCancelled, trackLocalOrderPlaced } from '@/orders/ownOrders';
import { addPendingPlacedOrder, getPendingPlacedOrdersSnapshot } from '@/orders/pendingOrders';

import { anOrder } from '../../sandbox/samples/trading';
import { applyUserEvent, betNotice, matchedFillPrice } from './userEvents';

/**
 * User 7 is the default owner, which matters wherever a fill's buyer or seller is compared with
 * the event's user. Fields in `more` are spread last and so replace the defaults.
 */
const event = (
  eventType: string,
  payload: object = {},
  more: Partial<UserLiveNotify> = {},
): UserLiveNotify => ({
  v: 1,
  seq: 1,
  ts: Date.now(),
  userId: 7,
  eventType,
  payload: { ...payload },
  ...more,
});

const aPendingOrder = (orderId: string) =>
  addPendingPlacedOrder(anOrder({ orderId, marketNo: 'M1', shares: 5, remainingShares: 5 }));

/** The kinds of server data that went stale, those at once before those of the burst. */
function stale() {
  // Invalidations held back for the burst are dispatched only once the clock moves, so without
  // this step they would be missing from the result.
  jest.advanceTimersByTime(4000); // the tests follow each other like the events of a busy evening
  // The spy records every kind of action, so only tag invalidations are kept. Tags come as plain
  // strings or as objects with a type, and repeated ones are not merged.
  return jest
    .mocked(store.dispatch)
    .mock.calls.map(([action]) => action as unknown)
    .filter(userApi.util.invalidateTags.match)
    .flatMap(({ payload }) => payload.map((tag) => (typeof tag === 'object' ? tag?.type : tag)));
}

beforeAll(() => initI18n());
beforeEach(() => {
  jest.useFakeTimers();
  clearUserMemories();
  // The spy still lets actions through to the store. It is cleared after the memories, so that
  // nothing dispatched by the reset counts for the test.
  jest.spyOn(store, 'dispatch').mockClear();
});
afterEach(() => {
  // Has to run while the clock is still fake: timers left waiting on it would never fire once the
  // real ones are back.
  jest.runAllTimers();
  jest.useRealTimers();
});

/**
 * No amounts or user ids are given, so the price in the toast is taken from fillPrice and not
 * worked out.
 */
const fill = { buyOrderId: 'o1', matchedShares: 4, fillPrice: '2.50', marketNo: 'M1' };

// The last column holds the toast, then the spoken text if there is one; an empty list means no
// notice at all. 'constructor' is a name every plain object inherits, so it shows that the lookup
// finds only registered event types.
test.each<[string, UserLiveNotify, string[]]>([
  ['a fill', event('ORDER_MATCHED', fill), ['Filled 4 @ ₹2.50', 'Order filled on M1']],
  [
    'a fill with its cost',
    event('ORDER_MATCHED', { ...fill, cost: '10.00' }, { marketTitle: 'Rain' }),
    ['Filled 4 @ ₹2.50 · ₹10.00', 'Order filled on Rain'],
  ],
  ['a further part of a fill', event('ORDER_MATCHED', fill, { notificationAction: 'none' }), []],
  ['a cancel', event('ORDER_CANCELLED', { orderId: 'o1' }), ['Order cancelled']],
  [
    'a self-trade',
    event('ORDER_CANCELLED', { orderId: 'o1', reason: 'stp_cancelled' }),
    ['Self-trade blocked — order cancelled'],
  ],
  [
    'a settlement',
    event('SETTLEMENT_CREDIT', { amountMinor: 12345, commissionMinor: 0 }, { marketTitle: 'Rain' }),
    ['Rain settled — ₹123.45 credited', 'Settlement credit ₹123.45'],
  ],
  [
    'a settlement with a fee',
    event('SETTLEMENT_CREDIT', { amountMinor: 900, commissionMinor: 100 }),
    ['Market settled — ₹9.00 credited (after ₹1.00 win fee)', 'Settlement credit ₹9.00'],
  ],
  ['a lost bet', event('CASINO_BET_SETTLED', { amountMinor: 0 }), ['Better luck next time']],
  ['a bonus', event('BONUS_CREDIT', { amountMinor: 12345678 }), ['🎉 Yay! You earned a ₹1,23,456.78 reward']],
  [
    'a bonus with its reason',
    event('BONUS_CREDIT', { amountMinor: 150000, rewardFor: ' a friend ' }),
    ['🎉 Yay! You earned ₹1,500 for a friend'],
  ],
  ['a stop loss', event('AUTOMATION_FAILED', { kind: 'stop_loss' }), ['Could not place the Stop loss sell']],
  ['something new', event('constructor'), []],
])('%s is told in its own words, and spoken where it matters', (_case, given, texts) => {
  const notice = applyUserEvent(given);
  expect([notice?.toast.message, notice?.announce].filter(Boolean)).toEqual(texts);
});

// Amounts are in hundredths of a rupee. Getting back exactly the stakes, 4680 for 4680, counts as
// a win, while 9000 for 9504 is a loss although money came in.
test.each([
  ['more than the stakes', 9000, 4680, ['You won ₹90.00', 'success']],
  ['the stakes', 4680, 4680, ['You won ₹46.80', 'success']],
  ['less than the stakes', 9000, 9504, ['You got back ₹90', 'error']],
  ['nothing', 0, 9504, ['Better luck next time', 'error']],
  ['something for unknown stakes', 9000, undefined, ['Settlement credit ₹90.00', 'success']],
])('bets that brought %s are told as at a table', (_case, paidMinor, stakedMinor, told) => {
  const { message, kind } = betNotice(paidMinor, stakedMinor).toast;
  expect([message, kind]).toEqual(told);
});

test('orders that end leave the lists of open orders', () => {
  aPendingOrder('o1');
  applyUserEvent(event('ORDER_EXPIRED', { orderId: 'o1', marketNo: 'M1' }, { unreadFlag: true }));
  expect(getPendingPlacedOrdersSnapshot()).toEqual([]);
  expect(liveStore.getState().realtime.userHasUnread).toBe(true);
});

const ACCOUNT = [
  'Wallet',
  'PortfolioBundle',
  'PortfolioPositions',
  'PortfolioEarnings',
  'PortfolioSummary',
  'PortfolioActivity',
  'Orders',
  'PlaceOrderContext',
  'Referrals',
  'Notifications',
  'CasinoMyRounds',
];

// The number tells how far the refresh counter for closed positions must rise. Kinds are compared
// in order and with repeats, which is why 'Affiliate' stands there twice.
test.each([
  ['ORDER_EXPIRED', ACCOUNT, 0],
  ['REFERRAL_BONUS_CREDIT', ACCOUNT, 0],
  ['BONUS_CREDIT', [...ACCOUNT, 'CopyLeader'], 0],
  ['USER_FOLLOWED', [...ACCOUNT, 'ProfileSocial', 'MeProfile', 'PublicProfile'], 0],
  ['ORDER_MATCHED', ACCOUNT, 1],
  ['CASINO_BET_SETTLED', ACCOUNT, 1],
  ['toString', ACCOUNT, 1], // of a kind that nobody here knows
  ['AFFILIATE_APPROVED', [...ACCOUNT, 'Affiliate', 'Affiliate'], 0],
  ['FUNDS_SPENT', ['Wallet', 'PortfolioActivity'], 0], // comes beside another
])(
  '%s makes the account stale, and closed positions start over if one may have closed',
  (type, kinds, times) => {
    // The counter lives in the shared store and keeps its value between tests, so only the
    // difference is checked.
    const startsOver = () => store.getState().ui.closedPositionsRefreshNonce;
    const before = startsOver();
    applyUserEvent(event(type, { marketNo: 'M1' }));
    expect(stale()).toEqual(kinds);
    expect(startsOver() - before).toBe(times);
  },
);

test('what the user did here a moment ago is no news, but belongs in the inbox', () => {
  trackLocalOrderPlaced('o1');
  trackLocalOrderCancelled('o2');
  jest.advanceTimersByTime(4000);
  // One own side is enough: o1 was placed here, o9 was not, and the fill still counts as an echo.
  expect(applyUserEvent(event('ORDER_MATCHED', { ...fill, sellOrderId: 'o9' }))).toBeNull();
  expect(applyUserEvent(event('ORDER_CANCELLED', { orderId: 'o2' }))).toBeNull();
  expect(stale()).toContain('Notifications');
  // stale() has already moved the clock by 4 seconds, so the order is now 4 + 4 + 2 = 10 seconds
  // old and no longer counts as just placed.
  jest.advanceTimersByTime(2000);
  expect(applyUserEvent(event('ORDER_MATCHED', fill))).not.toBeNull();
});

// Placed and cancelled orders are remembered apart: a cancel is checked only against own cancels,
// a fill only against own placements.
test('that an order placed here a moment ago was cancelled by others is news, and so is a fill before a cancel', () => {
  trackLocalOrderPlaced('o1');
  expect(applyUserEvent(event('ORDER_CANCELLED', { orderId: 'o1' }))?.toast.message).toBe('Order cancelled');
  trackLocalOrderCancelled('o2');
  expect(applyUserEvent(event('ORDER_MATCHED', { ...fill, buyOrderId: 'o2' }))).not.toBeNull();
});

test('an order stays pending when the server tells that it was placed, and its fills count there', () => {
  aPendingOrder('o1');
  applyUserEvent(event('ORDER_PLACED', { orderId: 'o1' }));
  applyUserEvent(event('ORDER_MATCHED', { ...fill, matchedShares: 2, buyAmountMinor: 550 }));
  // Of 5 shares 2 are matched, which leaves 3, and 550 minor units become 5.5 rupees.
  expect(getPendingPlacedOrdersSnapshot()).toMatchObject([
    { matchedShares: 2, matchedAmount: 5.5, remainingShares: 3, status: 2 },
  ]);
});

// User 7 sold 4 shares for 1000 minor units: 1000 / 4 / 100 = 2.50. With user 8 as the seller
// neither side is the event's user, so matchedPrice is returned as it came, without added
// decimals.
test.each([
  ['the seller, by the money that came in', { sellUserId: 7, sellAmountMinor: 1000 }, '2.50'],
  ['nobody we know, by the server’s price', { sellUserId: 8, sellAmountMinor: 1000, matchedPrice: '3' }, '3'],
])('the price of a fill for %s', (_case, payload, price) => {
  expect(matchedFillPrice(event('ORDER_MATCHED', { matchedShares: 4, ...payload }))).toBe(price);
});
