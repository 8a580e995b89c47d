/*
 * Renders the hero, the tab panels and the team card inside the app's providers, and checks what
 * reaches a person: texts, screen reader labels, announcements and trades. Sample documents go
 * through the app's own coercion and mapping before they are drawn, so the tests cover that step
 * too. The clock stands at 14:30 UTC at the start of each test, and the expected countdown and
 * delay are reckoned from it.
 */
import { ThemeProvider } from '@shopify/restyle';
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import type { ReactElement } from 'react';
import { AccessibilityInfo, StyleSheet } from 'react-native';
import { SafeAreaProvider } from 'react-native-safe-area-context';

import { liveStore } from '@/core/store';
import { setCatalogMark } from '@/core/store/live';
import { StoreProviders } from '@/core/store/StoreProviders';
import { coerceFootballMatch } from '@/features/sports/matches/footballMatch';
import { initI18n } from '@/i18n';
import { mapActiveMarketRow } from '@/market/mappers';
import { setAppState } from '@/realtime/phone.fixture';
import { lightTheme } from '@/theme/theme';

import { aMarketRow } from '../../../../sandbox/samples/markets';
import { aFootballDocument, aFootballState } from '../../../../sandbox/samples/topics';
import { FootballEventHero } from './FootballEventHero';
import { FootballFutureTeamCard } from './FootballFutureTeamCard';
import { FootballTabPanel } from './FootballTabPanel';

/**
 * Given up front because the provider draws its children only once it knows the insets, and no
 * native side measures them in a test.
 */
const METRICS = {
  frame: { x: 0, y: 0, width: 400, height: 800 },
  insets: { top: 0, left: 0, right: 0, bottom: 0 },
};
const inApp = (part: ReactElement) => (
  <SafeAreaProvider initialMetrics={METRICS}>
    <StoreProviders>
      <ThemeProvider theme={lightTheme}>{part}</ThemeProvider>
    </StoreProviders>
  </SafeAreaProvider>
);
/**
 * A `live` of null stays null and makes a match without live data, while `{}` takes the sample
 * state unchanged.
 */
const aMatch = (live: object | null, fields: object = {}) =>
  coerceFootballMatch(aFootballDocument({ live: live && aFootballState(live), ...fields }))!;
const heroOf = (...match: Parameters<typeof aMatch>) =>
  inApp(<FootballEventHero match={aMatch(...match)} onBack={() => {}} />);
const has = (text: string) => screen.queryByText(text) !== null;
/**
 * For elements that are hidden from screen readers, which a query would otherwise pass over.
 */
const HIDDEN = { includeHiddenElements: true };

beforeAll(() => initI18n());
beforeEach(() => {
  // Needs fake timers, which the goal test also moves forward by hand.
  jest.setSystemTime(Date.parse('2028-01-07T14:30:00Z'));
  setAppState('active');
});

test('a goal is celebrated and told once, for the side that scored', () => {
  const announce = jest.spyOn(AccessibilityInfo, 'announceForAccessibility').mockImplementation(() => {});
  // Between draws only the away score and the second of `updatedAt` change, so each one is a later
  // state of the same match.
  const at = (awayScore: number, second: string) =>
    heroOf({ homeScore: 1, awayScore, updatedAt: `2028-01-07T14:30:${second}Z` });
  const { rerender } = render(at(0, '00'));
  // The score on the first draw is the starting point and no news, even though Brazil already has
  // a goal.
  expect(announce).not.toHaveBeenCalled();

  rerender(at(1, '10'));
  screen.getByTestId('football-hero-away-ball', HIDDEN);
  expect(screen.queryByTestId('football-hero-home-ball', HIDDEN)).toBeNull();
  const colorOf = (side: string) =>
    StyleSheet.flatten(screen.getByTestId(`football-hero-${side}-score`, HIDDEN).props.style).color;
  expect(colorOf('away')).not.toBe(colorOf('home'));

  // A newer state with the same score arrives during the celebration; the goal must still have
  // been announced just once.
  rerender(at(1, '11'));
  expect(announce.mock.calls).toEqual([['Goal, Japan. Brazil 1, Japan 1']]);
  // Three seconds later the celebration is over: the ball is gone and both scores have the same
  // colour again.
  act(() => jest.advanceTimersByTime(3000));
  expect(screen.queryByTestId('football-hero-away-ball', HIDDEN)).toBeNull();
  expect(colorOf('away')).toBe(colorOf('home'));
  rerender(at(1, '20'));
  expect(announce).toHaveBeenCalledTimes(1);
});

// After its name, each case gives the live state, the changed fields of the document, the texts
// that must show and those that must not. In "late", kick-off was at 14:19 and the clock says
// 14:30, so a match still scheduled is "Delayed" and not "Live".
test.each([
  ['in 90 minutes', null, { kickoffAt: '2028-01-07T16:00:00Z' }, ['In 1h 30m'], ['– –']],
  ['late', { status: 'scheduled' }, { kickoffAt: '2028-01-07T14:19:00Z' }, ['Delayed'], ['– –', 'Live']],
  ['without a time', null, { kickoffAt: 'soon' }, ['Brazil'], ['Today', '– –']],
  ['not followed', { hasLiveData: false, minute: 12 }, {}, ['– –', 'Live', "12'"], []],
  ['half time', { periodLabel: 'Half-time', minute: 45 }, {}, ['HT'], ["45'"]],
  [
    'won on penalties',
    { status: 'finished', awayScore: 1, penaltiesHome: 4, penaltiesAway: 3 },
    {},
    ['Pens', 'Pens 4–3'],
    ['Live'],
  ],
  ['cancelled', { status: 'cancelled' }, {}, ['Cancelled'], ['1', '0', '– –', 'Live']],
])('a match %s', (_case, live, fields, shown, hidden) => {
  render(heroOf(live, fields));
  // Comparing the leftovers with an empty list makes a failure name the texts concerned, where a
  // plain boolean would not.
  expect(shown.filter((text) => !has(text))).toEqual([]);
  expect(hidden.filter(has)).toEqual([]);
});

const open = (tab: string, fields: object, live: object = {}) =>
  render(inApp(<FootballTabPanel tab={tab} match={aMatch(live, fields)} />));

test('each event says what happened to whom', () => {
  // The base that the events below override: minute 60, for the home team.
  const event = { minute: 60, injuryMinute: 0, team: 'home', player: 'Caio Marques', playerOut: null };
  open('timeline', {
    timeline: {
      halfTime: { home: 1, away: 0 },
      events: [
        { ...event, kind: 'own_goal', team: 'away', minute: 45, injuryMinute: 2 },
        { ...event, kind: 'substitution', playerOut: 'Davi Rezende' },
        { ...event, kind: 'substitution', player: null, playerOut: 'Rafa Brandao' },
        { ...event, kind: 'var', team: null, player: null },
      ],
    },
  });
  // An added time of 2 turns minute 45 into "45+2'", and one of 0 adds nothing. The own goal is
  // told with Japan, the team it counts for. No `expect` is needed, as the query itself throws
  // unless exactly one element matches.
  for (const label of [
    "45+2' Own goal, Caio Marques, Japan",
    "60' Substitution, Caio Marques on, Davi Rezende off, Brazil",
    "60' Substitution, Rafa Brandao off, Brazil",
    "60' VAR check",
  ])
    screen.getByLabelText(label);
  screen.getByText('Half-time 1–0');
});

test('statistics tell the live score, and the added time only while it is played', () => {
  // Shares are shown rounded: 54.6 becomes 55% and 45.4 becomes 45%. Goals are not among the
  // items, so their row must come from the live score.
  const stats = { items: [{ key: 'possession', home: 54.6, away: 45.4 }] };
  const { unmount } = open('stats', { stats }, { injuryMinutes: 3 });
  screen.getByLabelText('Possession: Brazil 55%, Japan 45%');
  screen.getByLabelText('Goals: Brazil 1, Japan 0');
  screen.getByLabelText('Added time +3′');
  unmount();
  open('stats', { stats }, { injuryMinutes: 3, status: 'finished' });
  expect(screen.queryByLabelText('Added time +3′')).toBeNull();
  // Without live data there is no score to tell, so the goals disappear although `homeScore` is
  // given; possession comes from the statistics and stays.
  open('stats', { stats }, { hasLiveData: false, homeScore: 0 });
  screen.getByText('Possession');
  expect(screen.queryByText('Goals')).toBeNull();
});

test('a line-up shows who plays, and its bench on request', () => {
  const person = { name: 'Caio Marques', order: 0, shirtNumber: 1, position: 'G' };
  // Without a shirt number the label starts with the name, unlike "1 Caio Marques Goalkeeper".
  const reserve = { name: 'Yago Nunes', order: 12, shirtNumber: null, position: 'F' };
  open('lineups', { lineups: { home: { starters: [person], substitutes: [reserve] }, away: null } });
  screen.getByLabelText('1 Caio Marques Goalkeeper');
  screen.getByText('Not announced yet');
  expect(screen.queryByLabelText('Yago Nunes Forward')).toBeNull();
  fireEvent.press(screen.getByRole('button', { name: 'BRA Substitutes, 1' }));
  screen.getByLabelText('Yago Nunes Forward');
});

test('a team of a competition has a price for and against it, until its market is suspended', () => {
  // The card gets no team, so the "Real Madrid" on its buttons has to come from this title.
  const market = mapActiveMarketRow(aMarketRow({ marketNo: '901', title: 'Will Real Madrid win La Liga?' }));
  const onTrade = jest.fn();
  render(inApp(<FootballFutureTeamCard {...{ market, onTrade }} team={null} onOpen={() => {}} />));
  // The pattern stops at the currency sign, since the price after it is not what is tested here.
  const buttons = ['Real Madrid to win', 'Real Madrid not to win'].map((name) =>
    screen.getByRole('button', { name: new RegExp(`^${name}, ₹`) }),
  );
  buttons.forEach((button) => fireEvent.press(button));
  expect(onTrade.mock.calls).toEqual([
    [market, 'yes'],
    [market, 'no'],
  ]);
  // `marketNo` has to equal that of the market above, or the suspension would not reach this card.
  const mark = { v: 1, seq: 1, ts: Date.now(), marketNo: '901', status: 'suspended' };
  const prices = { yesRealtimePrice: '6', noRealtimePrice: '4', buyYesPrice: null, buyNoPrice: null };
  // `void` drops what dispatch returns, so `act` gets nothing that it could take for a promise.
  act(() => void liveStore.dispatch(setCatalogMark({ ...mark, ...prices } as never)));
  // The same two buttons are pressed again, and the count must stay at two.
  buttons.forEach((button) => fireEvent.press(button));
  expect(onTrade).toHaveBeenCalledTimes(2);
});
