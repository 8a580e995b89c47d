/*
 * Drives the live market card through the app's stores, theme and translations against a fake
 * server, and checks what the user sees and what is sent. Each test calls openCard, which signs
 * in, renders the card beside a small reader of other bookmark data, and waits until that reader
 * shows the expected start. Tests then press buttons, hold back or give server answers, or
 * dispatch live marks. The stores are shared by the tests, so each one ends with a sign-out.
 */
import { act, cleanup, render, screen, userEvent, waitFor } from '@testing-library/react-native';

import { useGetMarketDetailQuery } from '@/api/markets';
import { type FakeAnswer, serve, tokenAnswer } from '@/auth/fakeServer.fixture';
import { completeSignIn, signOut } from '@/auth/sessionOperations';
import { ToastContext } from '@/core/show';
import { liveStore, store } from '@/core/store';
import { setAuthHydrating } from '@/core/store/auth';
import { setCatalogMark } from '@/core/store/live';
import { StoreProviders } from '@/core/store/StoreProviders';
import { initI18n } from '@/i18n';
import { mapActiveMarketRow } from '@/market/mappers';
import type { CatalogMark } from '@/market/types';
import { VelunThemeProvider } from '@/theme/VelunThemeProvider';

import { aMarketDetail, aMarketRow } from '../../../sandbox/samples/markets';
import { Text } from '../primitives';
import { ExploreLiveGaugeCard } from './ExploreGaugeCard';
import { useBookmarkedMarketNos, useBookmarks } from './useBookmarks';

/**
 * No volume and no trades, so that the footer invites the user to trade first, which the last test
 * looks for.
 */
const market = mapActiveMarketRow(aMarketRow({ title: 'Will it rain?', tradeVolume: '0', tradeCount: 0 }));
const toast = { show: jest.fn(), showWithAction: jest.fn() };
const onTrade = jest.fn();

/** The other places that know of a bookmark: the chip that appears with the first, the list, the market's screen. */
function Elsewhere() {
  const { bookmarkedMarketNos } = useBookmarkedMarketNos();
  const { items } = useBookmarks();
  const { data } = useGetMarketDetailQuery('101');
  // Reads 'undefined' until the detail has come, so waiting for a text that ends in 'false' also
  // waits for that answer.
  const detail = String(data?.data?.isBookmarked);
  return <Text testID="elsewhere">{`${bookmarkedMarketNos.size} ${items.length} ${detail}`}</Text>;
}

const expectElsewhere = (told: string) =>
  waitFor(() => expect(screen.getByTestId('elsewhere').props.children).toBe(told));
const press = (name: string | RegExp) => userEvent.press(screen.getByRole('button', { name }));

beforeAll(() => initI18n());
beforeEach(() => jest.clearAllMocks());
// The screen goes first, so that no mounted card reacts to the session's end.
afterEach(async () => {
  cleanup();
  await act(async () => store.dispatch(signOut()));
});

async function openCard(expected: string, answers: Parameters<typeof serve>[0] = {}) {
  store.dispatch(setAuthHydrating(false));
  // The test's own answers are spread last and so replace a default for the same route.
  const requests = serve({
    'POST /v1/auth/sign-out': {},
    'GET /v1/users/me': { body: { id: '7' } },
    'GET /v1/catalog/event-types': { body: { data: [] } },
    'GET /v1/portfolio/positions': { body: { positions: [] } },
    'GET /v1/me/bookmarks': { body: { data: [], total: 0 } },
    'GET /v1/markets/101': { body: { data: aMarketDetail() } },
    ...answers,
  });
  // Signed in before the first draw, because the card has no bookmark button without a session.
  await act(async () => void (await store.dispatch(completeSignIn(tokenAnswer('a')))));
  render(
    <StoreProviders>
      <VelunThemeProvider>
        <ToastContext value={toast}>
          <ExploreLiveGaugeCard market={market} onTrade={onTrade} />
          <Elsewhere />
        </ToastContext>
      </VelunThemeProvider>
    </StoreProviders>,
  );
  await expectElsewhere(expected);
  return requests;
}

test('a bookmark shows everywhere at once, is sent once, and goes everywhere when refused', async () => {
  // Does nothing until the save request arrives and puts its resolver here, so the refusal has to
  // come after the press.
  let refuse = (_answer: FakeAnswer) => {};
  const requests = await openCard('0 0 false', {
    'POST /v1/me/bookmarks/101': () => new Promise((resolve) => (refuse = resolve)),
  });
  await press('Save market');
  await expectElsewhere('1 0 true');
  // Pressed while the save is still unanswered: the count below shows that this second press sends
  // no request of its own.
  await press('Remove from saved');
  expect(requests.filter(({ route }) => route.includes('/bookmarks/'))).toHaveLength(1);

  refuse({ status: 409, body: { message: 'Too many bookmarks' } });
  await expectElsewhere('0 0 false');
  screen.getByRole('button', { name: 'Save market' });
  expect(toast.show).toHaveBeenCalledWith('Too many bookmarks', 'error');
});

test('a removed bookmark leaves the list before the server has answered', async () => {
  // The list holds the market while the detail sample says it isn't saved, hence '1 1 false'. The
  // delete is never answered, so the change below can come from the client alone.
  await openCard('1 1 false', {
    'GET /v1/me/bookmarks': { body: { data: [aMarketRow()], total: 1 } },
    'DELETE /v1/me/bookmarks/101': new Promise(() => {}),
  });
  await press('Remove from saved');
  await expectElsewhere('0 0 false');
});

test('a market that is suspended under the finger takes no trade, and opens again', async () => {
  await openCard('0 0 false');
  let seq = 0;
  // Each mark carries a higher sequence number and time than the one before, so that none looks
  // older than what is held.
  const tell = (fields: Partial<CatalogMark>) =>
    act(() => {
      seq += 1;
      liveStore.dispatch(setCatalogMark({ v: 1, seq, ts: seq, marketNo: '101', ...fields }));
    });
  screen.getByText('MI');
  screen.getByText('₹6.2', { includeHiddenElements: true });
  tell({ status: 'suspended', yesRealtimePrice: '2.46' });
  screen.getByText('Suspended');
  // The button's name contains the new price, so finding it also proves that the price was drawn
  // along with the suspension.
  await press('Mumbai Indians ₹2.46');
  expect(onTrade).not.toHaveBeenCalled();

  tell({ status: 'open' });
  expect(screen.queryByText('Suspended')).toBeNull();
  // A pattern, since this mark brings no price and the test leaves open which one is shown.
  await press(/^Mumbai Indians/);
  expect(onTrade).toHaveBeenCalledWith('yes');
});

test('nobody is told to be the first to trade who already has', async () => {
  const invited = /Be the first to trade/;
  // Holds the positions back, so that the card is first seen without an investment and then with
  // one.
  let answer = (_positions: FakeAnswer) => {};
  await openCard('0 0 false', {
    'GET /v1/portfolio/positions': new Promise((resolve) => (answer = resolve)),
  });
  screen.getByText(invited);
  const position = { marketNo: '101', eventNo: '501', netShares: '10', totalInvested: '1234.5' };
  answer({ body: { positions: [position] } });
  await screen.findByText('₹1,234.50 invested');
  expect(screen.queryByText(invited)).toBeNull();
});
