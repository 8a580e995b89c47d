/*
 * Checks the pure rules of the inbox without rendering: which icon and tint an entry gets, where
 * it leads and how a list is grouped. The tables hold one case per line, mostly where two rules
 * compete, so a change in their order shows up as a named failure. `anEntry` supplies a blank
 * entry and each case fills in just the fields it is about.
 */
import type { InboxNotification } from '@/api/notifications';

import { groupNotificationsByDay, groupNotificationsByMarket } from './notificationGroups';
import { inboxNotificationToHref } from './inboxNotificationToHref';
import { resolveNotificationIcon, resolveNotificationTint } from './notificationLook';

/**
 * Blank on purpose: no field leads to an icon or a target by itself, so what a case finds comes
 * from the fields it sets.
 */
const anEntry = (fields: Partial<InboxNotification> = {}): InboxNotification => ({
  id: 'n',
  title: '',
  body: '',
  createdAt: '',
  readAt: null,
  icon: null,
  tint: 'brand',
  marketTitle: null,
  metadata: null,
  ...fields,
});

// The order of the word rules matters for the rounds. "Round result You won. Stake back." would
// also fit the lost-round pattern through "stake", but "you won" is tested earlier. "Round result"
// alone fits neither and ends at "info".
test.each<[string, Partial<InboxNotification>, string]>([
  [
    'the event type wins over hint and words',
    { metadata: { eventType: 'ORDER_MATCHED' }, icon: 'clock', title: 'Deposit' },
    'markets',
  ],
  ['a hint in capitals', { icon: 'PRICE_MOVE' }, 'arrowUpRt'],
  ['a hint in camel case', { icon: 'DepositConfirmed' }, 'arrowDownRt'],
  ['words beat a generic hint', { icon: 'bell', title: 'Deposit confirmed' }, 'arrowDownRt'],
  ['a generic hint where no words fit', { icon: 'bell', title: 'Hello' }, 'bell'],
  [
    'the kind of entry beats the words',
    { metadata: { kind: ' ', category: 'SETTLEMENT' }, title: 'Deposit' },
    'wallet',
  ],
  ['a lost round', { title: 'Round result', body: 'You lost' }, 'history'],
  ['a round result that says no more', { title: 'Round result' }, 'info'],
  ['a won round', { title: 'Round result', body: 'You won. Stake back.' }, 'flame'],
  ['a fill', { title: 'Filled 12 shares' }, 'markets'],
  ['a price in motion', { title: 'BTC +4.5% today' }, 'arrowUpRt'],
  ['nothing to go by', {}, 'info'],
])('icon: %s', (_case, fields, icon) => {
  expect(resolveNotificationIcon(anEntry(fields))).toBe(icon);
});

test('the event type decides the colour, then the server', () => {
  // The server's "no" differs from the table's "brand", so the result shows which of them was
  // used.
  expect(resolveNotificationTint(anEntry({ metadata: { eventType: 'ORDER_MATCHED' }, tint: 'no' }))).toBe(
    'brand',
  );
  expect(resolveNotificationTint(anEntry({ metadata: { eventType: 'NEWS' }, tint: 'no' }))).toBe('no');
});

/**
 * Gives each event market 7, so a case that ends elsewhere proves that another rule came first.
 */
const about = (eventType: string, more: object = {}) => ({ metadata: { eventType, marketNo: '7', ...more } });
// The two cases with the game "dice" belong together: a live order opens the game's table, a
// settled bet the market's own screen. The empty event type in the KYC case sends it past the
// table to the words.
test.each<[string, Partial<InboxNotification>, string | null]>([
  ['an order', about('ORDER_EXPIRED', { orderId: 'o-1' }), '/order/o-1?marketNo=7&marketWhenInactive=1'],
  [
    'the order that an automation placed',
    about('AUTOMATION_TRIGGERED', { orderId: 'o-1', childSellOrderId: 'o-2' }),
    '/order/o-2?marketNo=7&marketWhenInactive=1',
  ],
  ['an order on a game', about('ORDER_MATCHED', { game: 'dice' }), '/casino/dice'],
  ['a settled game', about('GAME_BET_WON', { game: 'dice' }), '/market/7'],
  ['a withdrawal', { metadata: { eventType: 'WITHDRAWAL_COMPLETED' } }, '/(tabs)/portfolio'],
  ['a follower', { metadata: { eventType: 'USER_FOLLOWED', followerUserNo: 'USR9' } }, '/profile/USR9'],
  ['a follower in words', { title: 'Ravi started following you' }, '/(tabs)/profile'],
  ['papers, also with a market', { ...about(''), body: 'Verify your name' }, '/kyc'],
  ['a market of an unknown event', about('NEW_KIND'), '/market/7'],
  ['money in words', { title: 'Your deposit is late' }, '/(tabs)/portfolio'],
  ['a mere greeting', { title: 'Hello' }, null],
])('target: %s', (_case, fields, href) => {
  expect(inboxNotificationToHref(anEntry(fields))).toBe(href);
});

test('entries stand by day, and those of a market where its first one is', () => {
  // Five minutes past midnight in local time, since days are compared locally. One to three
  // minutes ago is then still today, while ten minutes ago is yesterday.
  const now = new Date(2026, 4, 2, 0, 5).getTime();
  // A negative age lies in the future; "ahead" is one minute after `now` and still the same day.
  const at = (id: string, minutesAgo: number, marketNo?: string, more: Partial<InboxNotification> = {}) =>
    anEntry({
      id,
      createdAt: new Date(now - minutesAgo * 60_000).toISOString(),
      metadata: { marketNo },
      ...more,
    });
  const items = [
    at('ahead', -1),
    at('a', 1, '7', { readAt: 'then' }),
    at('b', 2),
    at('c', 3, ' 7 ', { marketTitle: 'Rain?' }),
    at('d', 10, '7'),
    anEntry({ id: 'e' }),
  ];
  const [today, earlier] = groupNotificationsByDay(items, now);
  // "d" has market 7 but stays out of today's group, because days are split first. "e" has no date
  // and counts as earlier.
  expect(earlier).toMatchObject({ key: 'earlier', items: [{ id: 'd' }, { id: 'e' }] });
  // The group stands where "a" was, ahead of "b". "a" is read and has no title, so the unread flag
  // and "Rain?" both come from "c", whose number was padded with spaces.
  expect(groupNotificationsByMarket(today!.items)).toMatchObject([
    { id: 'ahead' },
    { marketNo: '7', marketTitle: 'Rain?', hasUnread: true, items: [{ id: 'a' }, { id: 'c' }] },
    { id: 'b' },
  ]);
});
