/*
 * Tests the search bar, the price button and the running line through what is drawn and which
 * callbacks are called. The components are rendered with the real theme and store providers, so a
 * market's state can be changed by dispatching to the live store. Time moves only by pass, which
 * the pause of the search and the turns of the line are measured with.
 */
import { ThemeProvider } from '@shopify/restyle';
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import type { ReactNode } from 'react';
import { View } from 'react-native';

import type { FeedTeam } from '@/api/sports';
import { liveStore } from '@/core/store';
import { setCatalogMark } from '@/core/store/live';
import { StoreProviders } from '@/core/store/StoreProviders';
import { initI18n } from '@/i18n';
import { mapEventMarketSummary } from '@/market/mappers';
import { lightTheme } from '@/theme/theme';

import { aMarketSummary, anEvent } from '../../../../sandbox/samples/markets';
import { FeedTeamSearchBar } from './FeedTeamSearchBar';
import { FootballPriceButton } from './FootballPriceButton';
import { MarqueeText } from './MarqueeText';
import { teamButtonTone } from './teamColors';

const draw = (content: ReactNode) =>
  render(
    <StoreProviders>
      <ThemeProvider theme={lightTheme}>{content}</ThemeProvider>
    </StoreProviders>,
  );
/**
 * Needs jest's fake timers. Wrapped in act, so that state set by a timer is drawn before the next
 * check.
 */
const pass = (ms: number) => act(() => jest.advanceTimersByTime(ms));

beforeAll(() => initI18n());

const ARSENAL: FeedTeam = { teamId: 't1', name: 'Arsenal', shortName: 'ARS', imageUrl: null, eventCount: 2 };

/**
 * Draws the bar with a single team and returns the mock that records its searches.
 */
function openSearch(initialSearch = '', initialTeamId: string | null = null) {
  const onSearch = jest.fn();
  draw(
    <FeedTeamSearchBar
      teams={[ARSENAL]}
      label="Search teams"
      renderChips={(search) => <View>{search}</View>}
      {...{ initialSearch, initialTeamId, onSearch }}
    />,
  );
  return onSearch;
}
const field = () => screen.getByTestId('feed-team-search');
const type = (text: string) => fireEvent.changeText(field(), text);

test('a picked team is searched for by its id, until the text is edited', () => {
  const onSearch = openSearch();
  fireEvent.press(screen.getByRole('button', { name: 'Search teams' }));
  type('ars');
  fireEvent.press(screen.getByRole('button', { name: 'Arsenal' }));
  expect(onSearch.mock.lastCall).toEqual(['Arsenal', 't1']);
  expect(screen.queryByTestId('feed-team-suggestions')).toBeNull();
  // Long past the pause: no timer may follow that sends the text again without the id.
  pass(1000);
  expect(onSearch.mock.lastCall).toEqual(['Arsenal', 't1']);

  onSearch.mockClear();
  type('Arse');
  // The second edit comes within the pause and restarts it, so 'Arse' is never sent. Nothing has
  // gone out 299 ms after it, and one more millisecond sends the text, trimmed and without the
  // team's id.
  pass(200);
  type(' Arsen ');
  pass(299);
  expect(onSearch).not.toHaveBeenCalled();
  pass(1);
  expect(onSearch.mock.calls).toEqual([['Arsen', null]]);
});

test('the search key asks at once; a field left blank closes, one with a text stays', () => {
  const onSearch = openSearch();
  fireEvent.press(screen.getByRole('button', { name: 'Search teams' }));
  type('ars');
  fireEvent(field(), 'submitEditing');
  expect(onSearch.mock.lastCall).toEqual(['ars', null]);
  expect(screen.queryByTestId('feed-team-suggestions')).toBeNull();
  fireEvent(field(), 'blur');
  // This is a check in itself: getByTestId throws if the field is gone.
  field();
  // Only spaces count as blank, so the blur closes the field and reports the empty search without
  // waiting for the pause.
  type('  ');
  fireEvent(field(), 'blur');
  expect(onSearch.mock.lastCall).toEqual(['', null]);
  expect(screen.queryByTestId('feed-team-search')).toBeNull();
});

test('a search in progress is there again when the page comes back', () => {
  const onSearch = openSearch('Arsenal', 't1');
  expect(field().props.value).toBe('Arsenal');
  expect(screen.queryByTestId('feed-team-suggestions')).toBeNull();
  // The team id given at the start holds the timer back, so the page isn't asked again for what it
  // already shows.
  pass(1000);
  expect(onSearch).not.toHaveBeenCalled();
});

test('a button greys while its market is suspended, and trades the market it was given', () => {
  const market = mapEventMarketSummary(aMarketSummary({ marketNo: '101' }), anEvent({}));
  const onTrade = jest.fn();
  draw(
    <FootballPriceButton
      {...{ market, onTrade }}
      side="yes"
      label="Brazil"
      accessibilityName="Brazil to win"
      tone={teamButtonTone('#009c3b')}
    />,
  );
  const face = () => screen.getByTestId('football-price-button-face');
  // Puts a new status and price for the market into the store; seq serves as the time too.
  const mark = (seq: number, status: string) =>
    act(
      () =>
        void liveStore.dispatch(
          setCatalogMark({ v: 1, seq, ts: seq, marketNo: '101', status, yesRealtimePrice: '5.5' }),
        ),
    );

  // While disabled the button drops its tone, so the team's colour goes, and a press has no
  // effect.
  mark(1, 'suspended');
  expect(face()).not.toHaveStyle({ backgroundColor: '#009c3b' });
  fireEvent.press(screen.getByRole('button'));
  expect(onTrade).not.toHaveBeenCalled();

  mark(2, 'open');
  expect(face()).toHaveStyle({ backgroundColor: '#009c3b' });
  screen.getByLabelText('Brazil to win, ₹5.5');
  fireEvent.press(screen.getByRole('button'));
  // Without a yesName the button hands on the very market it was given, not the live one that its
  // price comes from.
  expect(onTrade).toHaveBeenCalledWith(market, 'yes');
});

test('a press that began on another match trades nothing', () => {
  const onTrade = jest.fn();
  // Both markets give the same tree, so rerender changes the market under the finger and keeps the
  // button mounted.
  const button = (marketNo: string) => (
    <StoreProviders>
      <ThemeProvider theme={lightTheme}>
        <FootballPriceButton
          market={mapEventMarketSummary(aMarketSummary({ marketNo }), anEvent({}))}
          side="yes"
          accessibilityName="To win"
          onTrade={onTrade}
        />
      </ThemeProvider>
    </StoreProviders>
  );
  render(button('101'));
  const touch = (event: string) => fireEvent(screen.getByRole('button'), event);
  touch('pressIn');
  screen.rerender(button('102'));
  touch('pressOut');
  touch('press');
  // The press began on 101 and ended on 102, so neither may be traded. The next press comes
  // without a pressIn and trades the market shown now.
  expect(onTrade).not.toHaveBeenCalled();
  touch('press'); // a screen reader tells of no finger
  expect(onTrade.mock.lastCall).toMatchObject([{ id: '102' }, 'yes']);
});

test('a line hands on its turn: after a moment where it fits, else after its pass', () => {
  const onCycleComplete = jest.fn();
  draw(
    <MarqueeText {...{ onCycleComplete }} isActive speed={50} spacing={20}>
      Brazil vs Japan
    </MarqueeText>,
  );
  // No layout has been reported yet, so both widths are 0, the text counts as fitting and the turn
  // ends after 2000 ms.
  pass(2000);
  expect(onCycleComplete).toHaveBeenCalledTimes(1);

  // In the order of the tree the outer box comes first, then the view around the invisible copy
  // that measures the text.
  const [box, measured] = screen.root.findAll(
    ({ type: host, props }) => String(host) === 'View' && props.onLayout,
  );
  const layout = (width: number) => ({ nativeEvent: { layout: { width } } });
  fireEvent(box!, 'layout', layout(100));
  fireEvent(measured!, 'layout', layout(180));
  // The text of 180 in a box of 100 now runs (180 + 20) / 50 = 4 seconds. After 3900 ms the pass
  // is still under way; 300 ms more end it, with some room for the length of a frame.
  pass(3900);
  expect(onCycleComplete).toHaveBeenCalledTimes(1);
  pass(300);
  expect(onCycleComplete).toHaveBeenCalledTimes(2);
});
