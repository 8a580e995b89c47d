/*
 * Tests how the trades panel moves between pages, with a fake server for the older ones. The first
 * ten of 25 sample trades are given as props, and later pages come from whatever `answer` holds
 * when the request is made. Each test sets `answer`, presses a button and calls settle, which
 * advances Jest's fake timers and so needs them to be in use.
 */
import { ThemeProvider } from '@shopify/restyle';
import { act, fireEvent, render, screen } from '@testing-library/react-native';

import { type FakeAnswer, serve } from '@/auth/fakeServer.fixture';
import { StoreProviders } from '@/core/store/StoreProviders';
import { initI18n } from '@/i18n';
import { displayTradeFromApi } from '@/market/liveAdapters';
import { lightTheme } from '@/theme/theme';

import { aTrade } from '../../../../sandbox/samples/markets';
import { MarketTradesPanel } from './MarketTradesPanel';

const TOTAL = 25;
/**
 * Share counts run from 100 to 124 and identify the trades: 110 is the first of page two, 124 the
 * last of page three.
 */
const trades = Array.from({ length: TOTAL }, (_, at) =>
  aTrade({ tradeId: `t-${at}`, matchedShares: String(100 + at) }),
);
const first = trades.slice(0, 10).map(displayTradeFromApi);
const settle = (ms = 0) => act(async () => jest.advanceTimersByTimeAsync(ms));
const press = (label: string) => fireEvent.press(screen.getByText(label));

/**
 * At offset 20 the slice holds only five trades, while the total stays 25.
 */
const pageFrom = (offset: number) => ({ body: { data: trades.slice(offset, offset + 10), total: TOTAL } });

/**
 * Read through a closure at request time, so a test can change it after open. A promise keeps the
 * request pending.
 */
let answer: FakeAnswer | Promise<FakeAnswer>;

beforeAll(() => initI18n());

function open(marketNo: string) {
  serve({ [`GET /v1/markets/${marketNo}/trades`]: () => answer });
  render(
    <StoreProviders>
      <ThemeProvider theme={lightTheme}>
        <MarketTradesPanel
          marketNo={marketNo}
          trades={first}
          tradeTotal={TOTAL}
          yesLabel="Yes"
          noLabel="No"
          useLiveData
          isLive
          depthLoaded
        />
      </ThemeProvider>
    </StoreProviders>,
  );
}

test('a page that is still on its way tells its own range, over the trades of the page before', async () => {
  open('101');
  answer = pageFrom(10);
  screen.getByText('1–10 of 25');
  press('Next');
  screen.getByText('11–20 of 25');
  await settle();
  screen.getByText('110');

  // Resolved by hand further down, so the checks in between see page three while it is still on
  // its way.
  let send = (_answer: FakeAnswer) => {};
  answer = new Promise((resolve) => (send = resolve));
  press('Next');
  screen.getByText('21–25 of 25');
  screen.getByText('110');
  send(pageFrom(20));
  await settle();
  screen.getByText('124');
  expect(screen.queryByText('110')).toBeNull();
});

test('a page that fails says so, also after one that came, and the way back stays', async () => {
  open('102');
  answer = pageFrom(10);
  press('Next');
  await settle();
  answer = { status: 400, body: { message: 'Trades are not available.' } };
  press('Next');
  await settle();
  screen.getByText('Trades are not available.');
  screen.getByText('21–25 of 25');
  expect(screen.queryByText('110')).toBeNull();
  press('Previous');
  // The server still answers with the error and nothing is awaited, so these trades come from what
  // was read before.
  screen.getByText('110');
});
