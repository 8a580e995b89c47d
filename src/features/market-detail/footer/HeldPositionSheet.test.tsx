/*
 * Renders the position sheet with the real store, a fake server and a signed-in user, then checks
 * the price that Book Profit proposes and the quantity that Sell All passes on. `open` builds the
 * market's data around a yes price, renders the sheet in the providers it needs and waits for it
 * to come to rest. The fake server reads `automations` when it is asked, so a test must fill that
 * variable before it calls `open`.
 */
import { BottomSheetModalProvider } from '@gorhom/bottom-sheet';
import { act, cleanup, fireEvent, render, screen } from '@testing-library/react-native';
import { SafeAreaProvider } from 'react-native-safe-area-context';

import { serve, tokenAnswer } from '@/auth/fakeServer.fixture';
import { completeSignIn, signOut } from '@/auth/sessionOperations';
import { store } from '@/core/store';
import { setAuthHydrating } from '@/core/store/auth';
import { StoreProviders } from '@/core/store/StoreProviders';
import { initI18n } from '@/i18n';
import { mapMarketDetailPayload } from '@/market/mappers';
import { readPlaceOrderContextLots } from '@/orders/acquisitionLots';
import { VelunThemeProvider } from '@/theme/VelunThemeProvider';

import { aMarketDetail, anOutcome, aRetailBook } from '../../../../sandbox/samples/markets';
import { aLot, anAutomation, aPosition } from '../../../../sandbox/samples/trading';
import { someMarketData } from '../hero/marketData.fixture';
import { BookContext, DataContext, type MarketDetailData } from '../marketDetailContexts';
import { HeldPositionSheet } from './HeldPositionSheet';

/**
 * Fixed measures stand in for those of a device, so the provider needn't wait for a native layout.
 */
const PHONE = {
  frame: { x: 0, y: 0, width: 393, height: 852 },
  insets: { top: 24, left: 0, right: 0, bottom: 0 },
};
/**
 * Moves the fake clock on by half a second inside `act`, so that timers and promises which come
 * due update the tree before the test goes on.
 */
const settle = () => act(() => jest.advanceTimersByTimeAsync(500));
let automations: object[];

beforeEach(async () => {
  jest.spyOn(console, 'warn').mockImplementation(() => {}); // the kit misses the phone's own views
  await initI18n();
  automations = [];
  serve({
    'GET /v1/users/me': { body: { id: '7' } },
    'POST /v1/auth/sign-out': {},
    'GET /v1/trading/place-order-context/101': () => ({ body: { ok: true, data: {}, automations } }),
  });
  store.dispatch(setAuthHydrating(false));
  await act(async () => void (await store.dispatch(completeSignIn(tokenAnswer('a')))));
});
// The tree is unmounted before the user is signed out, so no rendered sheet reacts to the
// session's end.
afterEach(async () => {
  cleanup();
  await act(async () => store.dispatch(signOut()));
});

const ON_NO = { outcomeId: '101-no', outcomeKey: 'no' };

async function open(held: Partial<MarketDetailData>, yesPrice = 7) {
  // The two prices add up to 10: a yes price of 6.32 makes the no price 3.68.
  const market = { ...mapMarketDetailPayload(aMarketDetail()), yesPrice, noPrice: 10 - yesPrice };
  const outcomes = [anOutcome({ id: '101-yes' }), anOutcome({ ...ON_NO, id: '101-no' })];
  // `held` is spread last, so a case can override any of these defaults.
  const data = someMarketData({ market, outcomes, hasPosition: true, positionQty: 10, ...held });
  render(
    <StoreProviders>
      <VelunThemeProvider>
        <SafeAreaProvider initialMetrics={PHONE}>
          <BottomSheetModalProvider>
            <DataContext value={data}>
              <BookContext value={{ retailBook: aRetailBook() }}>
                <HeldPositionSheet request={{}} realizedFlat={false} onClosed={() => {}} />
              </BookContext>
            </DataContext>
          </BottomSheetModalProvider>
        </SafeAreaProvider>
      </VelunThemeProvider>
    </StoreProviders>,
  );
  // What the first wait sets going, such as a render after an answer, gets its own time in the
  // second.
  await settle();
  await settle();
}

/**
 * The cost of ten shares: a price of 4 gives an average of '4' and a basis of '40'.
 */
const at = (price: number) => ({ avgCost: String(price), costBasis: String(price * 10) });

test.each<[string, yesPrice: number, Partial<MarketDetailData>, proposed: string]>([
  [
    'the price has fallen',
    6.32,
    {
      positions: [aPosition()],
      lots: readPlaceOrderContextLots({ lots: [aLot({ displayEntryPrice: 6.44 })] }),
    },
    '6.54',
  ],
  ['the price has risen', 7, { positions: [aPosition(at(6.44))] }, '7.1'],
  [
    'the other side was dearer',
    6.32,
    { positions: [aPosition(at(4)), aPosition({ ...ON_NO, ...at(9.5), netShares: '5' })] },
    '6.42',
  ],
])(
  'Book Profit begins above what was paid and what is paid now: %s',
  async (_case, yesPrice, held, proposed) => {
    await open(held, yesPrice);
    fireEvent(screen.getByRole('switch', { name: 'Book Profit' }), 'valueChange', true);
    expect(screen.getByLabelText('Price ₹')).toHaveProp('value', proposed);
  },
);

test('shares that a Stop Loss guards stay out of "Sell All"', async () => {
  // Set before `open`, since the answer is fetched while the sheet is being rendered.
  automations = [anAutomation({ kind: 'stop_loss', shares: 4 })];
  await open({ positions: [aPosition()] });
  screen.getByText(/6 sellable/);
  fireEvent.press(screen.getByRole('button', { name: 'Sell All' }));
  // The position counts 10 shares and the Stop Loss holds 4, so the request in the store must ask
  // for 6.
  expect(store.getState().ui.tradeRequest).toMatchObject({ side: 'yes', initialQty: 6 });
});
