/*
 * Runs the section against a fake server, from sign-in through to the rows on the screen. Each
 * test gives the orders, and where needed other answers, to openCard, which signs in, draws the
 * section and returns the requests made. Sums are checked against one sample lot of 3 shares
 * bought for ₹15. Toasts are caught by a mock shared between the tests.
 */
import { act, cleanup, fireEvent, render, screen } from '@testing-library/react-native';

import { serve, tokenAnswer } from '@/auth/fakeServer.fixture';
import { completeSignIn, signOut } from '@/auth/sessionOperations';
import { ToastContext } from '@/core/show';
import { liveStore, store } from '@/core/store';
import { setAuthHydrating } from '@/core/store/auth';
import { setCatalogMark } from '@/core/store/live';
import { StoreProviders } from '@/core/store/StoreProviders';
import { initI18n } from '@/i18n';
import { mapActiveMarketRow } from '@/market/mappers';
import { MarketActivityProvider } from '@/orders/marketActivity';
import { isOwnCancelEcho } from '@/orders/ownOrders';
import { addPendingPlacedOrder } from '@/orders/pendingOrders';
import { VelunThemeProvider } from '@/theme/VelunThemeProvider';

import { anOrder, aPosition } from '../../../sandbox/samples/trading';
import { MarketActivitySection } from './MarketActivitySection';

const market = mapActiveMarketRow({
  marketNo: 'M1',
  status: 'open',
  yesRealtimePrice: '6',
  noRealtimePrice: '4',
});
/**
 * A filled buy: 3 shares for 15.00, so 5.00 a share was paid.
 */
const lot = {
  marketNo: 'M1',
  outcomeKey: 'yes',
  tradeType: 1,
  status: 3,
  shares: 3,
  matchedShares: 3,
  availableShares: 3,
  remainingShares: 0,
  matchedAmount: '15.00',
};
/**
 * Nothing of it is matched yet, so all 7 shares still wait at 4.50.
 */
const resting = { ...lot, status: 1, shares: 7, matchedShares: 0, remainingShares: 7, limitPrice: '4.50' };

const toast = { show: jest.fn(), showWithAction: jest.fn() };
const CANCEL = 'POST /v1/trading/orders/o1/cancel';

// The tree is taken down first, so that signing out doesn't draw a section nobody looks at. The
// sign-out itself calls the route that openCard serves.
afterEach(async () => {
  cleanup();
  await act(async () => store.dispatch(signOut()));
});

/**
 * Moves the fake clock inside act, so that answers, timers and the draws they cause are done
 * before the next check.
 */
async function settle() {
  await act(async () => {
    await jest.advanceTimersByTimeAsync(500);
  });
}

/**
 * Sign-in is finished before the first draw, so the section starts with a user. The given answers
 * are spread last and replace a default of the same route.
 */
async function openCard(data: object[], answers: Parameters<typeof serve>[0] = {}) {
  await initI18n();
  store.dispatch(setAuthHydrating(false));
  const requests = serve({
    'POST /v1/auth/sign-out': {},
    'GET /v1/users/me': { body: { id: '7' } },
    'GET /v1/trading/orders': { body: { data, total: data.length } },
    ...answers,
  });
  await act(async () => void (await store.dispatch(completeSignIn(tokenAnswer('a')))));
  render(
    <StoreProviders>
      <VelunThemeProvider>
        <ToastContext value={toast}>
          <MarketActivityProvider>
            <MarketActivitySection market={market} />
          </MarketActivityProvider>
        </ToastContext>
      </VelunThemeProvider>
    </StoreProviders>,
  );
  return requests;
}

// Lots a and c are on YES, while b is on an outcome the market has no price for.
test('holdings show what was paid and what they are worth now', async () => {
  await openCard([
    { ...lot, orderId: 'a' },
    { ...lot, orderId: 'b', outcomeKey: 'team-3', outcomeLabel: 'Mumbai' },
    { ...lot, orderId: 'c' },
  ]);
  const title = await screen.findByText('Positions');
  expect(screen.queryByText('Open Orders')).toBeNull();
  expect(screen.queryByText('Invested')).toBeNull();
  fireEvent.press(title);
  // The first row alone is open: 3 shares at 6 are worth 18.00, above the 15.00 paid.
  screen.getByText('↑₹18.00');
  fireEvent.press(screen.getByText('+2 More'));
  // One for each lot's invested sum; the worth of a and c still reads 18.00.
  expect(screen.getAllByText('₹15.00')).toHaveLength(3);
  screen.getByText('—'); // nobody has a price for this outcome, which is no loss

  act(() => {
    const mark = { v: 1, seq: 1, ts: 1, marketNo: 'M1', yesRealtimePrice: '5', status: 'suspended' } as const;
    liveStore.dispatch(setCatalogMark(mark));
  });
  // At a price of 5 the worth of a and c is 3 × 5 = 15.00 too, which makes two more beside the
  // three invested sums.
  expect(screen.getAllByText('₹15.00')).toHaveLength(5);
  expect(screen.getAllByRole('button', { name: 'Sell', disabled: true })).toHaveLength(3);
});

test('an order is cancelled once the user confirms, and goes at once', async () => {
  const order = { ...resting, orderId: 'o1' };
  const cancel = jest.fn((): { status: number; body: object } => ({
    status: 409,
    body: { message: 'Too late' },
  }));
  // The second order has no limit price and stays behind the link for more rows, so there is a
  // single Cancel button to find.
  const requests = await openCard([order, { ...order, orderId: 'o2', tradeType: 2, limitPrice: null }], {
    [CANCEL]: cancel,
  });
  const ask = () => fireEvent.press(screen.getByRole('button', { name: 'Cancel' }));
  fireEvent.press(await screen.findByText('Open Orders'));
  screen.getByText('₹4.5');
  ask();
  fireEvent.press(screen.getByText('Keep'));
  expect(screen.queryByText('Cancel order?')).toBeNull();

  ask();
  fireEvent.press(screen.getByText('Cancel order'));
  // Gone before the server has answered, and not brought back by the refusal that follows.
  expect(screen.queryByText('Cancel order?')).toBeNull();
  await settle();
  expect(toast.show).toHaveBeenLastCalledWith('Too late', 'error');
  // A refused cancel must not count as the user's own, or a later cancel from elsewhere would be
  // taken for it.
  expect(isOwnCancelEcho('o1')).toBe(false);

  // The same order is still there after the refusal and can be tried again.
  cancel.mockReturnValue({ status: 200, body: {} });
  ask();
  fireEvent.press(screen.getByText('Cancel order'));
  await settle();
  expect(toast.show).toHaveBeenLastCalledWith('Order cancelled', 'warning');
  expect(isOwnCancelEcho('o1')).toBe(true);
  expect(requests.find(({ route }) => route === CANCEL)?.body).toEqual({ marketNo: 'M1' });
});

test('what is on sale already can’t be sold once more: the buy itself says what is left, but for a new sale', async () => {
  const sale = { ...resting, tradeType: 2, remainingShares: 1, shares: 1 };
  // Lot a has nothing left to sell and disappears. Lot b has 2 shares left at 5.00 each, so
  // ₹10.00. The server has taken s1 and s2 into account in these counts already, and subtracting
  // them again would leave less.
  await openCard([
    { ...lot, orderId: 'a', availableSharesAfterRestingSells: 0 },
    { ...lot, orderId: 'b', availableSharesAfterRestingSells: 2 },
    { ...sale, orderId: 's1' },
    { ...sale, orderId: 's2' },
  ]);
  fireEvent.press(await screen.findByText('Positions'));
  const invested = () => screen.queryAllByText(/^₹(15|10|5)\.00$/).map(({ props }) => String(props.children));
  expect(invested()).toEqual(['₹10.00']);
  // This sale is newer than the server's counts and names lot b as its target, so its 1 share does
  // come off: 2 - 1 = 1 share, ₹5.00.
  const target = { ...sale, orderId: 's3', targetLotTradeId: 'ord:b' };
  act(() => addPendingPlacedOrder(anOrder({ ...target, marketNo: 'M1' })));
  expect(invested()).toEqual(['₹5.00']);
});

test('shares stay on their card however many orders came after them, and only their market is asked for', async () => {
  const requests = await openCard([], {
    'GET /v1/trading/orders': ({ query }) => {
      // M1 turns up only when asked for by number. The common list holds one order of M2 and
      // reports 300 in total, so it is known to be incomplete.
      if (query.marketNo) return { body: { data: [{ ...lot, orderId: 'a' }], total: 1 } };
      return { body: { data: [{ ...lot, orderId: 'b', marketNo: 'M2' }], total: 300 } };
    },
    'GET /v1/portfolio/positions': {
      body: { positions: ['M1', 'M2'].map((marketNo) => aPosition({ marketNo, netShares: 3 })) },
    },
  });
  expect(await screen.findByText('Positions')).toBeOnTheScreen();
  const asked = requests.filter(({ route }) => route === 'GET /v1/trading/orders');
  // Two requests for the common list, then one for the market on the screen. M2 is held as well
  // but has no card here, so nobody asks for it.
  expect(asked.map(({ query }) => query.marketNo)).toEqual([undefined, undefined, 'M1']);
});
