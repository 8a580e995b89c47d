/*
 * Checks how an event card follows live marks, and how little of it is drawn again for one. The
 * card is built by the real feed builder and rendered with the app's store providers, then marks
 * are dispatched to `liveStore` as the live channel's would be.
 */
import { ThemeProvider } from '@shopify/restyle';
import { act, render, screen } from '@testing-library/react-native';

import { serve } from '@/auth/fakeServer.fixture';
import { liveStore } from '@/core/store';
import { setCatalogMark } from '@/core/store/live';
import { StoreProviders } from '@/core/store/StoreProviders';
import { i18n, initI18n } from '@/i18n';
import type { CatalogMark } from '@/market/types';
import { lightTheme } from '@/theme/theme';

import { aMarketSummary, anEvent } from '../../../sandbox/samples/markets';
import { ExploreEventCard } from './ExploreEventCard';
import { buildHomeFeedFromEventRows } from './homeFeed';

const previewMarkets = ['101', '102'].map((marketNo) =>
  aMarketSummary({ marketNo, title: `Question ${marketNo}` }),
);

/**
 * Counts on through all tests in the file, because they share `liveStore`: each mark is newer than
 * the one before it.
 */
let seq = 0;
const tick = (fields: Partial<CatalogMark>) =>
  act(() => {
    seq += 1;
    liveStore.dispatch(setCatalogMark({ v: 1, seq, ts: seq, marketNo: '101', ...fields }));
  });

beforeAll(() => initI18n());
beforeEach(() => void serve({}));

function openCard(liveEnabled = true) {
  const event = anEvent({ previewMarkets, marketCount: 2 });
  const [entry] = buildHomeFeedFromEventRows([event], { t: i18n.t }).eventEntries;
  // Narrows the type and makes a missing card fail here instead of in a later query.
  if (!entry) throw new Error('no card');
  const markets = new Map(entry.markets.map((market) => [market.id, market]));
  render(
    <StoreProviders>
      <ThemeProvider theme={lightTheme}>
        <ExploreEventCard card={entry.card} liveMarketById={markets} liveEnabled={liveEnabled} />
      </ThemeProvider>
    </StoreProviders>,
  );
}

test('a tick draws the two figures of its row and no frame', () => {
  openCard();
  // Keeps host elements only. An element that isn't drawn again keeps its props object, so
  // comparing by reference finds what was.
  const drawn = () =>
    screen.UNSAFE_root.findAll(({ type }) => typeof type === 'string').map(({ props }) => props);
  const before = drawn();
  tick({ yesRealtimePrice: '2.5' });
  screen.getByText('25% chance');

  // 10 / 2.5 gives the 4.00×. The percentage doesn't show up here because `Percent` changes a
  // string inside its `Text`, whose own props stay as they were.
  const changed = drawn().filter((props, at) => props !== before[at]);
  expect(changed.map(({ children }) => children)).toEqual(['4.00×']);
});

test('a suspended row says so in place of its return; a hidden page follows nothing', () => {
  // Only market 101 is suspended: the other row keeps its one return, and the two disabled buttons
  // are those of 101.
  openCard();
  tick({ status: 'suspended' });
  screen.getByText('Suspended');
  expect(screen.getAllByText(/×$/)).toHaveLength(1);
  expect(screen.getAllByRole('button', { disabled: true })).toHaveLength(2);
  screen.unmount();

  // Nothing in this test takes back the suspended mark, so a row that did follow live marks would
  // show it.
  openCard(false);
  expect(screen.queryByText('Suspended')).toBeNull();
});
