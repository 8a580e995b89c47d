/*
 * Checks how ledger items become rows of the wallet history, and how the paging hook keeps its
 * list complete. The table tests and the two tests after them run single sample items through the
 * mapper, and a list test covers hidden movements and row ids. The two hook tests render against
 * faked answers and the real store, and they sign in before they render. The store, the language
 * and the faked clock outlive a single test, so the order of steps and the putting back of values
 * matter.
 */
import { act, renderHook, waitFor } from '@testing-library/react-native';

import { serve, tokenAnswer } from '@/auth/fakeServer.fixture';
import { completeSignIn } from '@/auth/sessionOperations';
import { userApi } from '@/core/requestCache';
import { store } from '@/core/store';
import { setAuthHydrating } from '@/core/store/auth';
import { StoreProviders } from '@/core/store/StoreProviders';
import { changeAppLocale, initI18n } from '@/i18n';

import { anActivityItem } from '../../../../sandbox/samples/money';
import {
  activityItemStableId,
  activityOrderId,
  activityTransactions,
  mapActivityItemToTransaction,
} from './activityTransactions';
import { usePortfolioActivity } from './usePortfolioActivity';

type Fields = Parameters<typeof anActivityItem>[0];
/**
 * Fields left out keep the sample's own values; an item from {} maps to a visible deposit, which
 * several tests below count on. The mapper gets no time here, so it reads the current clock.
 */
const rowOf = (fields: Fields) => mapActivityItemToTransaction(anActivityItem(fields));
const inMarket = { marketTitle: 'India & Nepal', marketNo: '101' };

// Titles and reasons are looked up while a row is being built, so the words must be loaded before
// the first mapping. The tables themselves hold plain data and may be built earlier.
beforeAll(() => initI18n('en'));

// Each case gives the fields that matter and the part of the row that they decide. In the first
// purchase 13 paid for 2 shares makes 6.5 a share, and the other side's price is 10 − 6.5 = 3.5.
// The category 'constructor' is there because a lookup on a plain object would find an inherited
// member under that name.
test.each<[string, Fields, object]>([
  [
    'an affiliate transfer isn’t a deposit',
    { ref: { txType: 'AFFILIATE_TRANSFER_IN' } },
    { kind: 'deposit', title: 'Fund Transfer (Affiliate to Deposit)', tag: 'Cash in' },
  ],
  [
    'the extra on it, in percent',
    { category: 'referral', meta: { bonusBps: 250 }, ref: { txType: 'affiliate_deposit_bonus' } },
    { title: '2.5% Extra on Transfer' },
  ],
  [
    'a contest’s prize, whatever its category',
    { category: 'trade', ref: { txType: 'FANTASY_PRIZE' } },
    { kind: 'fantasy', title: 'Contest winnings' },
  ],
  [
    'bonus money that is used up',
    { category: 'deposit', ref: { txType: 'BONUS_PRINCIPAL_RETURN' } },
    { kind: 'bonus_expiry', title: 'Used bonus (Expired)' },
  ],
  [
    'a purchase: price from what was paid, and the other side’s',
    {
      category: 'trade',
      amount: '-13',
      label: 'Bought 2 shares',
      meta: { matchedShares: '2', side: 'YES' },
    },
    { kind: 'trade_buy', title: 'Bought 2 Yes at ₹6.5', tag: 'Held funds matched with ₹3.5' },
  ],
  [
    'a purchase without a count',
    { category: 'trade', amount: '-13', label: 'Bought', meta: { matchedPrice: '6.20' } },
    { title: 'Bought prediction shares at ₹6.2', tag: 'Held funds matched with ₹3.8' },
  ],
  [
    'a sale',
    { category: 'trade', amount: '50', label: 'Sold', ref: inMarket },
    {
      kind: 'trade_sell',
      reason: 'The part of your proceeds from market India & Nepal that went straight to your usable balance',
    },
  ],
  [
    'a trade taken back',
    { category: 'trade', amount: '50', label: 'Order cancelled · ₹1,250.50' },
    { kind: 'cancel', title: 'Trade credit', reason: 'Order cancelled' },
  ],
  [
    'winnings with their fee',
    {
      category: 'settlement',
      amount: '2',
      meta: { commissionMinor: 500, grossAmountMinor: 12_345_678 },
      ref: inMarket,
    },
    {
      kind: 'settle',
      subtitle: 'Fee ₹5 · Gross ₹1,23,456.78',
      reason: 'You won when market India & Nepal settled — winnings after win fee added to your wallet',
    },
  ],
  ['a market’s refund', { category: 'settlement', label: 'Refund · ₹5' }, { title: 'Market refunded' }],
  [
    'bonus money back from a voided market',
    { category: 'trade_void_refund', meta: { walletType: 'bonus', fillCount: 3 } },
    { kind: 'trade_void_refund', detail: 'Bonus wallet · 3 fills' },
  ],
  [
    'paid-in money of one fill back',
    { category: 'trade_void_refund', meta: { walletType: 'deposited', fillCount: 1 } },
    { detail: undefined },
  ],
  [
    'an order against the user’s own',
    { category: 'order_unlock', meta: { reason: 'stp_cancelled' } },
    { kind: 'cancel', title: 'Self-trade blocked' },
  ],
  [
    'an order refused for its risk',
    { category: 'order_unlock', meta: { reason: 'risk_rejected' } },
    { kind: 'order_unlock', title: 'Cancel Shares' },
  ],
  [
    'a better price than the order’s',
    { category: 'order_refund', meta: { matchedPrice: '6' } },
    { title: 'Purchase Refund', subtitle: 'Best match price at ₹6.0' },
  ],
  [
    'money taken by hand, for a reason',
    { category: 'wallet_adjustment', amount: '-5', meta: { reason: ' Paid twice ' } },
    { title: 'Manual deduction', reason: 'Paid twice' },
  ],
  [
    'held profit of a voided market, neither gain nor loss',
    { category: 'profit_void_reversal', amount: '-5' },
    { neutralAmount: true, title: 'Held profit returned' },
  ],
  [
    'a category that is new to the app',
    { category: 'constructor', label: 'Cashback · ₹10', source: 'market' },
    { kind: 'trade', title: 'Cashback', tag: 'Wallet' },
  ],
  ['no amount and no time', { amount: null, createdAt: 'soon' }, { amount: Number.NaN, at: '—' }],
])('%s', (_case, fields, row) => {
  // This is a subset match, so a case needs to list only what it is about. A field listed as
  // undefined must still be a key of the row with that value.
  expect(rowOf(fields)).toMatchObject(row);
});

test('a row speaks the language that the app shows', async () => {
  await changeAppLocale('gu');
  expect(rowOf({}).title).toBe('પૈસા ઉમેર્યા');
  await changeAppLocale('hi');
  // Two fills are the fewest that show a count; with one, the detail would name only the wallet.
  expect(rowOf({ category: 'trade_void_refund', meta: { walletType: 'bonus', fillCount: 2 } }).detail).toBe(
    'बोनस वॉलेट · 2 फिल',
  );
  // Later tests compare English words such as Today, and the language is shared by the whole run
  // of this file.
  await changeAppLocale('en');
});

test('days are told as the phone’s clock has them', () => {
  const now = Date.now();
  // Date counts months from zero, so this is 1 March 2028, five minutes past midnight. 2028 is a
  // leap year, which makes 29 February yesterday. 11:30 pm is only 35 minutes back and must still
  // be told as another day.
  jest.setSystemTime(new Date(2028, 2, 1, 0, 5));
  // Some versions of the locale data put a special space before am and pm, so every kind of space
  // is made a plain one before comparing.
  const at = (...time: [number, number, number, number]) =>
    rowOf({ createdAt: new Date(2028, ...time).toISOString() }).at.replace(/\s/g, ' ');
  expect([at(2, 1, 0, 2), at(1, 29, 23, 30), at(1, 28, 9, 5)]).toEqual([
    expect.stringMatching(/^Today · 12:02 am$/i),
    expect.stringMatching(/^Yesterday · 11:30 pm$/i),
    expect.stringMatching(/^28 Feb,? 9:05 am$/i),
  ]);
  // Puts back the time that was read before the clock was moved.
  jest.setSystemTime(now);
});

test('what is no movement to the user is left out, and every row has an id of its own', () => {
  // Seven items go in and four come out. Escrow, the debit of a trade and the settlement of zero
  // are dropped, while the fantasy entry stays although it is a trade debit too.
  const rows = activityTransactions(
    [
      { ref: { txType: 'ESCROW_IN' } },
      { category: 'trade', amount: '-50' },
      { category: 'settlement', amount: '0.00' },
      { category: 'trade', amount: '-50', ref: { txType: 'FANTASY_ENTRY' } },
      { meta: { note: '' } },
      {},
      {},
    ].map((fields: Fields) => anActivityItem(fields)),
  );
  const id = activityItemStableId(anActivityItem({}));
  expect(rows.map((row) => row.kind)).toEqual(['fantasy', 'deposit', 'deposit', 'deposit']);
  // An empty note adds nothing to an id, so the last three items share one. The first keeps it
  // bare and the repeats get #1 and #2.
  expect(rows.slice(1).map((row) => row.id)).toEqual([id, `${id}#1`, `${id}#2`]);
});

// The item's own order comes first, trimmed, then the one in meta. The side 'yes' is neither 'buy'
// nor blank, so the purchase's order is passed over, and without a sale's order nothing is left.
test.each<[string, Fields, string | undefined]>([
  ['its own', { ref: { orderId: ' o-1 ' }, meta: { orderId: 'o-2' } }, 'o-1'],
  ['the sale’s where a purchase has none', { meta: { side: 'buy', buyOrderId: '', sellOrderId: 's' } }, 's'],
  ['the purchase’s where no side is named', { meta: { buyOrderId: 'b', sellOrderId: 's' } }, 'b'],
  ['none for a side that is no direction', { meta: { side: 'yes', buyOrderId: 'b' } }, undefined],
])('order of a movement: %s', (_case, fields, orderId) => {
  expect(activityOrderId(anActivityItem(fields))).toBe(orderId);
});

test('pages show every movement once, after news and after a failed page', async () => {
  // With pages of 20 this gives 20, 20 and 5 rows, so the last page is a short one.
  const ledger = Array.from({ length: 45 }, (_, index) => `l-${index}`);
  const offsets: number[] = [];
  let isDown = false;
  // Added to the total only, so that the server can promise rows that it never sends.
  let unsent = 0;
  serve({ 'GET /v1/users/me': { body: { id: '7' } } });
  // Taken after serve has run, so that sign-in and the user request still reach its answers while
  // only the activity path is handled here.
  const others = globalThis.fetch;
  globalThis.fetch = async (resource, init) => {
    const { pathname, searchParams } = new URL(resource instanceof Request ? resource.url : resource);
    if (pathname !== '/v1/portfolio/activity') return others(resource, init);
    const offset = Number(searchParams.get('offset'));
    offsets.push(offset);
    if (isDown) return Response.json({ message: 'Not now' }, { status: 400 });
    const items = ledger.slice(offset, offset + 20).map((ledgerId) => ({ amount: '1', ref: { ledgerId } }));
    return Response.json({ items, total: ledger.length + unsent });
  };
  store.dispatch(setAuthHydrating(false));
  await act(async () => void (await store.dispatch(completeSignIn(tokenAnswer('a')))));
  const { result } = renderHook(() => usePortfolioActivity(), { wrapper: StoreProviders });
  // Waits until nothing is loading and the ids equal the first rows of the ledger as it stands
  // now. The exact comparison catches a gap, a repeat or a wrong order.
  const settled = (count: number) =>
    waitFor(() => {
      expect(result.current.fetching).toBe(false);
      expect(result.current.items.map(({ ref }) => ref.ledgerId)).toEqual(ledger.slice(0, count));
    });
  await settled(20);

  isDown = true;
  act(() => result.current.fetchNextPage());
  await waitFor(() => expect(result.current.error?.message).toBe('Not now'));
  // The failed second page must not take away the 20 rows that were already there.
  await settled(20);
  isDown = false;
  // Asking for the next page again has to fetch the page that failed, not skip past it.
  act(() => result.current.fetchNextPage());
  await settled(40);

  // A row at the front moves every offset by one: l-19 slides from the first page to the second.
  // Unless all loaded pages are fetched anew, the list would miss 'new' or show a row twice.
  ledger.unshift('new');
  act(() => void store.dispatch(userApi.util.invalidateTags(['PortfolioActivity'])));
  await settled(40);
  act(() => result.current.fetchNextPage());
  await settled(46);
  expect(result.current.hasNextPage).toBe(false);

  // A total that no page ever reaches: one answer without a new row is the end.
  unsent = 3;
  // The total now says 49 while the ledger holds 46 rows, so the hook believes at first that there
  // is more.
  act(() => void store.dispatch(userApi.util.invalidateTags(['PortfolioActivity'])));
  await waitFor(() => expect(result.current.hasNextPage).toBe(true));
  act(() => result.current.fetchNextPage());
  await waitFor(() => expect(result.current.hasNextPage).toBe(false));
  await settled(46);

  // Emptied so that only the requests of the refetch are recorded; it must go back to the first
  // page alone, not reload all three.
  offsets.length = 0;
  act(() => result.current.refetch());
  await settled(20);
  expect(offsets).toEqual([0]);
});

test('a history that stays open overnight words its days anew', async () => {
  // Twenty minutes before midnight, so the 21 minutes below end at 12:01 am on the next day.
  jest.setSystemTime(new Date(2028, 2, 1, 23, 40));
  const body = { items: [anActivityItem({ createdAt: new Date().toISOString() })], total: 1 };
  serve({ 'GET /v1/users/me': { body: { id: '7' } }, 'GET /v1/portfolio/activity': { body } });
  // Drops the pages that the test before left in the shared store, which would otherwise be shown
  // here.
  store.dispatch(userApi.util.resetApiState());
  store.dispatch(setAuthHydrating(false));
  await act(async () => void (await store.dispatch(completeSignIn(tokenAnswer('a')))));
  const { result } = renderHook(() => usePortfolioActivity(), { wrapper: StoreProviders });
  await waitFor(() => expect(result.current.transactions[0]?.at).toMatch(/^Today/));
  await act(() => jest.advanceTimersByTimeAsync(21 * 60_000));
  expect(result.current.transactions[0]?.at).toMatch(/^Yesterday/);
});
