/*
 * Draws the panel, or the statement of a settled market, with the app's own store, theme and texts
 * against a fake server, and checks what can be read and pressed. Tests go in through openPanel,
 * which renders the given orders and returns a function that redraws them with changed fields. The
 * request log and the list of automations are shared variables that are set anew before each test,
 * so a test that wants automations must assign them before it opens the panel. Time moves through
 * `pass`, which also lets answers arrive.
 */
import { act, cleanup, fireEvent, render, screen, within } from '@testing-library/react-native';
import { router } from 'expo-router';
import type { ComponentProps } from 'react';
import type { ReactTestRendererJSON } from 'react-test-renderer';

import { serve, tokenAnswer } from '@/auth/fakeServer.fixture';
import { completeSignIn, signOut } from '@/auth/sessionOperations';
import { ToastContext } from '@/core/show';
import { store } from '@/core/store';
import { setAuthHydrating } from '@/core/store/auth';
import { StoreProviders } from '@/core/store/StoreProviders';
import { initI18n } from '@/i18n';
import { mapMarketDetailPayload } from '@/market/mappers';
import type { OrderRow } from '@/market/types';
import { VelunThemeProvider } from '@/theme/VelunThemeProvider';

import { aMarketDetail } from '../../../../sandbox/samples/markets';
import { aFilledOrder, anAutomation, anOrder } from '../../../../sandbox/samples/trading';
import { someMarketData } from '../hero/marketData.fixture';
import type { MarketDetailData } from '../marketDetailContexts';
import { OrderAvatar } from './OrderAvatar';
import { SettledOrders } from './SettledOrders';
import { YourOrdersPanel } from './YourOrdersPanel';

// The real avatar is still drawn, but its calls are counted. Each heading draws one, so the count
// tells how many headings were drawn. Jest lifts this call above the imports, hence the
// requireActual inside the factory.
jest.mock('./OrderAvatar', () => {
  const { OrderAvatar: drawn } = jest.requireActual<typeof import('./OrderAvatar')>('./OrderAvatar');
  return { OrderAvatar: jest.fn(drawn) };
});

const toast = { show: jest.fn(), showWithAction: jest.fn() };
/**
 * The async variant lets promises settle between timers, and `act` flushes the state updates that
 * follow.
 */
const pass = (ms: number) => act(() => jest.advanceTimersByTimeAsync(ms));
let requests: ReturnType<typeof serve>;
let automations: object[];

beforeAll(() => initI18n());
beforeEach(async () => {
  automations = [];
  // The context route is a function, so it reads `automations` when asked, not when the server is
  // set up. The amounts of the trades route come once as a string and once as a number, and both
  // have to be understood.
  requests = serve({
    'GET /v1/trading/place-order-context/101': () => ({ body: { ok: true, data: {}, automations } }),
    'GET /v1/users/me': { body: { id: '7' } },
    'POST /v1/auth/sign-out': {},
    'POST /v1/trading/orders/o-1/cancel': { status: 409, body: { message: 'Too late' } },
    'GET /v1/trading/trades': {
      body: { data: [], sellProfit: { status: 'held', principalMinor: '125050', heldMinor: 3400 } },
    },
  });
  store.dispatch(setAuthHydrating(false));
  await act(async () => void (await store.dispatch(completeSignIn(tokenAnswer('a')))));
});
afterEach(async () => {
  // The tree goes first, so that no mounted panel reacts to the sign-out.
  cleanup();
  await act(async () => store.dispatch(signOut()));
});

type Panel = Partial<MarketDetailData> & Pick<ComponentProps<typeof YourOrdersPanel>, 'onSellOrder'>;
/**
 * Prices of 7 and 3 make a filled buy of 10 yes shares worth ₹70.00.
 */
const market = { ...mapMarketDetailPayload(aMarketDetail()), eventTeams: undefined, yesPrice: 7, noPrice: 3 };
const names = { yesLabel: 'Mumbai', noLabel: 'Chennai' };

/**
 * Later fields win over earlier ones: the defaults, then the test's own fields, then those of a
 * redraw. A redraw passes the very same orders array, which matters to the test that counts
 * redrawn headings. `isSettled` picks the component.
 */
async function openPanel(orders: OrderRow[], { onSellOrder, ...fields }: Panel = {}) {
  const drawWith = (more: Partial<MarketDetailData>) => {
    const data = someMarketData({ market, ...names, orders, ...fields, ...more });
    return (
      <StoreProviders>
        <VelunThemeProvider>
          <ToastContext value={toast}>
            {data.isSettled ? (
              <SettledOrders data={data} />
            ) : (
              <YourOrdersPanel data={data} onSellOrder={onSellOrder} />
            )}
          </ToastContext>
        </VelunThemeProvider>
      </StoreProviders>
    );
  };
  render(drawWith({}));
  await pass(0); // the theme waits for the stored one
  return (more: Partial<MarketDetailData>) => screen.rerender(drawWith(more));
}

/** All texts, also where one stands within another. */
function shown(node: unknown = screen.toJSON()): string {
  // Pieces are joined with nothing between them, so neighbouring texts touch, as in '₹6.33Sold'.
  // An empty tree gives an empty string.
  if (typeof node === 'string') return node;
  if (Array.isArray(node)) return node.map(shown).join('');
  return shown((node as ReactTestRendererJSON | null)?.children ?? []);
}
const button = (name: string) => screen.getByRole('button', { name });
/**
 * Makes an order a sale out of the buy with the id A.
 */
const target = { tradeType: 2, targetLotTradeId: 'ord:A' };
const sale = (orderId: string, shares: number, price: string, gain: string) =>
  aFilledOrder({
    ...target,
    orderId,
    shares,
    matchedShares: shares,
    matchedAmount: String(shares * Number(price)),
    exactAvgMatchPrice: price,
    realizedGrossPnl: gain,
  });

// Of 10 shares bought at 6.20, 4 are sold and 3 of the other 6 are listed by the open sale. So 6
// are held, for 6 × 6.20 = 37.20 and worth 6 × 7 = 42.00, and only 3 can still be sold.
test('a buy sold in part tells what is left, and sells what no other order has listed', async () => {
  const onSellOrder = jest.fn();
  const orders = [
    anOrder({ ...target, orderId: 'open', shares: 3 }),
    sale('s-1', 4, '7', '3.20'),
    aFilledOrder({ orderId: 'A', availableShares: 6, availableSharesAfterRestingSells: 3 }),
  ];
  const lots = [
    { lotId: 'l', originOrderId: 'A', outcomeId: '101-yes', availableShares: 6, displayEntryPrice: 6.2 },
  ];
  await openPanel(orders, { lots, onSellOrder });
  for (const text of ['Unmatched · 0 / 3', 'Matched · 6 / 6', 'Invested ₹37.20', 'Current ↑₹42.00']) {
    expect(shown()).toContain(text);
  }
  // Finding by role fails on more than one match, so this also proves that neither sale has a Sell
  // button.
  fireEvent.press(button('Sell'));
  expect(onSellOrder).toHaveBeenCalledWith('A', 3, 'yes');
});

test('a buy that Book Profit guards whole offers no sale', async () => {
  automations = [anAutomation({ shares: 10, parentBuyOrderId: 'A' })];
  await openPanel([aFilledOrder({ orderId: 'A' }), aFilledOrder({ orderId: 'B' })], {
    onSellOrder: jest.fn(),
  });
  // The automations come from the server; until they are here the guarded buy isn't known as such.
  await pass(100);
  expect(screen.getAllByRole('button', { name: 'Sell' })).toHaveLength(1);
});

test('the sales of one buy are one row, whose breakdown covers them all and is asked for anew', async () => {
  // The average price is weighted by shares: (4 × 6 + 2 × 7) / 6 = 6.33. The gains add up to 2 + 3
  // = 5.
  await openPanel([sale('s-1', 4, '6', '2.00'), sale('s-2', 2, '7', '3.00')]);
  expect(shown()).toContain('SELL MI· ₹6.33Sold · 6 / 6');
  for (let opening = 1; opening <= 2; opening += 1) {
    fireEvent.press(screen.getByTestId('sell-profit-info-s-1'));
    await pass(400);
    within(screen.getByTestId('sell-profit-total-returns')).getByText('+₹5.00');
    within(screen.getByTestId('sell-profit-rows')).getByText('₹1,250.50');
    screen.getByText('₹34.00');
    // One request more for each opening: a breakdown kept from the first time would leave the
    // count at 1.
    expect(requests.filter(({ route }) => route === 'GET /v1/trading/trades')).toHaveLength(opening);
    fireEvent.press(screen.getByText('Close'));
    await pass(400);
  }
});

test('a refused cancel says why, and the order can be cancelled again', async () => {
  await openPanel([anOrder()]);
  fireEvent.press(button('Cancel'));
  fireEvent.press(screen.getByText('Cancel order'));
  // Checked before time moves, while the answer is still on its way.
  expect(screen.getByRole('button', { name: 'Cancel', disabled: true })).toBeTruthy();
  await pass(500);
  expect(toast.show).toHaveBeenLastCalledWith('Too late', 'error');
  expect(screen.getByRole('button', { name: 'Cancel', disabled: false })).toBeTruthy();
});

test('five orders are shown, then ten; a filter begins anew, and a row leads to its order', async () => {
  const navigate = jest.spyOn(router, 'navigate').mockImplementation(() => {});
  await openPanel(Array.from({ length: 12 }, (_, at) => anOrder({ orderId: `o-${at}` })));
  // Each row has exactly one button of this name, its chevron, so counting them counts rows.
  const rows = () => screen.getAllByRole('button', { name: 'View order' }).length;
  expect(rows()).toBe(5);
  fireEvent.press(button('Load more'));
  expect(rows()).toBe(10);
  // The filter matches all 12 orders, so a drop from 10 rows to 5 can only come from starting the
  // list again.
  fireEvent.press(screen.getByText('Unmatched · 12'));
  expect(rows()).toBe(5);
  fireEvent.press(screen.getAllByRole('button', { name: 'View order' })[4]!);
  expect(navigate).toHaveBeenCalledWith('/order/o-4?marketNo=101');
  fireEvent.press(screen.getByText('Cancelled · 0'));
  screen.getByText('No cancelled orders in this view.');
});

test('a new price draws what the shares are worth, and more orders draw none of those before', async () => {
  const orders = Array.from({ length: 7 }, (_, at) => aFilledOrder({ orderId: `o-${at}` }));
  const redraw = await openPanel(orders);
  await pass(100); // until the automations are known
  const avatars = jest.mocked(OrderAvatar);
  expect(shown()).toContain('Current ↑₹70.00');
  // Forgets the first drawing, so that only what follows is counted.
  avatars.mockClear();
  redraw({ market: { ...market, yesPrice: 8, noPrice: 2 } });
  expect(shown()).toContain('Current ↑₹80.00');
  expect(avatars).not.toHaveBeenCalled();
  fireEvent.press(button('Load more'));
  // Of 7 orders 5 were drawn already, which leaves 2 new ones.
  expect(avatars).toHaveBeenCalledTimes(2);
});

test('a settled market has a statement of its orders, without a way to act', async () => {
  // The sale brought 4 × 7 = 28 with a gain of 3.20, so its shares had cost 24.80. The buy has its
  // other 6 shares left at 6.20, which is 37.20, all of it lost.
  await openPanel(
    [
      sale('S', 4, '7', '3.20'),
      aFilledOrder({ orderId: 'A', availableShares: 0, settlementPnl: '-37.20' }),
      anOrder({ ...target, orderId: 'gone', status: 4 }),
    ],
    { isSettled: true },
  );
  for (const text of ['+₹3.20', '−₹37.20', 'Invested ₹24.80', 'Invested ₹37.20', 'Cancelled']) {
    screen.getByText(text);
  }
  expect(screen.queryAllByRole('button')).toHaveLength(0);
});
