/*
 * Renders the match card, the futures card and the score's pulse inside the app's providers, and
 * checks what a user would see or press. Samples pass through the same coerce functions that build
 * the cards' data, and live news is dispatched to liveStore, so the tests cover the way from a
 * frame in the store to the drawn card. Time is moved by hand through Jest's timers.
 */
import { ThemeProvider } from '@shopify/restyle';
import { act, fireEvent, render, screen, within } from '@testing-library/react-native';
import type { ReactNode } from 'react';
import { StyleSheet } from 'react-native';

import { liveStore } from '@/core/store';
import { setCatalogMark, setFootballFrame } from '@/core/store/live';
import { StoreProviders } from '@/core/store/StoreProviders';
import { initI18n } from '@/i18n';
import { setAppState } from '@/realtime/phone.fixture';
import { lightTheme } from '@/theme/theme';

import { aMarketSummary, anEvent } from '../../../../sandbox/samples/markets';
import { aFootballDocument, aFootballState } from '../../../../sandbox/samples/topics';
import { coerceFootballFuture } from '../matches/footballFuture';
import { coerceFootballMatch, coerceLive } from '../matches/footballMatch';
import { FootballFutureCard } from './FootballFutureCard';
import { FootballMatchCard } from './FootballMatchCard';
import { PulseOnGoal } from './GoalBall';
import { GOAL_MOMENT_MS } from './useGoalMoment';

const draw = (card: ReactNode) =>
  render(
    <StoreProviders>
      <ThemeProvider theme={lightTheme}>{card}</ThemeProvider>
    </StoreProviders>,
  );
/**
 * The volume is null while the amount is set, and the footer is expected to show the amount,
 * 15234.50, as ₹15.2K Vol.
 */
const event = anEvent({
  marketCount: 7,
  tradeCount: 1,
  tradeVolume: null,
  tradeAmount: '15234.50',
  hotTagSlugs: [],
});
const styleOf = (testID: string) => StyleSheet.flatten(screen.getByTestId(testID).props.style);

beforeAll(() => initI18n());
// The match card follows goals only while the app is active, so the goal test depends on this.
beforeEach(() => setAppState('active'));

/**
 * With live null the document keeps null, which gives a match without any live state; otherwise
 * the given fields are laid over a sample state. Returns the onTrade mock for tests that press a
 * price.
 */
function openMatch(live: object | null, fields: object = {}) {
  const match = coerceFootballMatch(aFootballDocument({ live: live && aFootballState(live), ...fields }))!;
  const onTrade = jest.fn();
  draw(<FootballMatchCard {...{ event, match, onTrade }} onPress={() => {}} />);
  return onTrade;
}
const hasNot = (text: string | RegExp) => expect(screen.queryByText(text)).toBeNull();

test('a match decided by penalties shows them beside the score, and who has won', () => {
  // The goals are level at 1 each, so only the shoot-out, 4 to 3, can make Brazil the winner.
  openMatch({ status: 'finished', homeScore: 1, awayScore: 1, penaltiesHome: 4, penaltiesAway: 3 });
  for (const text of ['Pens', '(4)', '(3)', 'International Friendlies · World']) screen.getByText(text);
  const fontOf = (name: string) => StyleSheet.flatten(screen.getByText(name).props.style);
  expect(fontOf('Brazil').fontFamily).toBe('PlusJakartaSans_700Bold');
  expect(fontOf('Japan').color).toBe(lightTheme.colors.textSecondary);
  for (const part of [/7 markets/, /₹15\.2K Vol/, /1 trade/]) screen.getByText(part);
});

test('a score that the provider does not follow is not made up', () => {
  openMatch({ homeScore: 0, awayScore: 0, hasLiveData: false, minute: 12 });
  screen.getByText("12'");
  expect(screen.queryByTestId('football-home-score')).toBeNull();
});

test('each way to end has its own market, and only the teams have colours', () => {
  const onTrade = openMatch(null);
  // The spoken name starts with the outcome and goes on with the price, hence the anchored
  // pattern.
  const buttons = ['Brazil to win', 'Draw', 'Japan to win'].map((name) =>
    screen.getByRole('button', { name: new RegExp(`^${name}, ₹`) }),
  );
  const faces = buttons.map(
    (button) =>
      StyleSheet.flatten(within(button).getByTestId('football-price-button-face').props.style)
        .backgroundColor,
  );
  // The draw has a null tone and takes the neutral surface of the theme, while the teams bring
  // their own colours.
  expect(faces).toEqual(['#f7df1e', lightTheme.colors.surfaceInput, '#bc002d']);
  buttons.forEach((button) => fireEvent.press(button));
  expect(onTrade.mock.calls.map(([market]) => market.id)).toEqual(['301', '302', '303']);
});

test('a goal shows with its score, for the side that scored, and then rests', () => {
  // The frame goes into the shared live store under this id, so it is one that no other test here
  // names.
  const matchId = 'unseen';
  openMatch({ homeScore: 0, awayScore: 1, updatedAt: '2028-01-07T14:00:00Z' }, { matchId });
  const live = coerceLive(aFootballState({ homeScore: 0, awayScore: 2, updatedAt: '2028-01-07T14:00:09Z' }))!;
  // The frame's type wants a time that is not null, which coerceLive alone does not promise; the
  // sample above sets one, 9 seconds after the first state.
  const frame = { matchId, seq: 2, live: { ...live, updatedAt: live.updatedAt! } };
  act(() => void liveStore.dispatch(setFootballFrame(frame)));
  within(screen.getByTestId('football-away')).getByText('2');
  expect(styleOf('football-away-score').color).toBe(lightTheme.colors.warning500);
  // The ball is aria-hidden, so the queries leave it out by default. Without the option the check
  // for the home side below would pass even if a ball were there.
  screen.getByTestId('football-away-goal-ball', { includeHiddenElements: true });
  expect(screen.queryByTestId('football-home-goal-ball', { includeHiddenElements: true })).toBeNull();
  // Long enough for the moment to end. The match is still live and has no winner, so the score
  // returns to the normal text colour.
  act(() => jest.advanceTimersByTime(3000));
  expect(styleOf('football-away-score').color).toBe(lightTheme.colors.textPrimary);
});

test('the score swells with a goal, and is back at its size before the moment is over', () => {
  draw(<PulseOnGoal playId={1}>{null}</PulseOnGoal>);
  act(() => jest.advanceTimersByTime(200));
  expect(screen.root).not.toHaveAnimatedStyle({ transform: [{ scale: 1 }] });
  // Together with the 200 ms above this makes exactly GOAL_MOMENT_MS: swelling, rest and the way
  // back must all fit into it.
  act(() => jest.advanceTimersByTime(GOAL_MOMENT_MS - 200));
  expect(screen.root).toHaveAnimatedStyle({ transform: [{ scale: 1 }] });
});

test('bars follow the live chances, measured by the favourite', () => {
  // A null price gives a team without a market. The text '0' is not empty and so counts as true,
  // which gives team 903 a market priced at zero.
  const team = (marketNo: string, yesRealtimePrice: string | null) => ({
    marketNo,
    name: `Team ${marketNo}`,
    market: yesRealtimePrice && aMarketSummary({ marketNo, yesRealtimePrice }),
  });
  const future = coerceFootballFuture({
    competition: 'Nations Cup',
    teamCount: 20,
    teams: [team('901', '4'), team('902', '2'), team('903', '0'), team('904', null)],
  })!;
  const onTrade = jest.fn();
  draw(<FootballFutureCard {...{ event, future, onTrade }} onPress={() => {}} />);
  const bars = () =>
    screen.getAllByTestId('football-contender-bar').map(({ props }) => StyleSheet.flatten(props.style).width);
  // The favourite stands at 4, so 2 makes half a bar. The zero still gets 6%, the least that is
  // drawn.
  expect(bars()).toEqual(['100%', '50%', '6%']);
  screen.getByText('See all 20 teams');
  // The new price, 6, is above the favourite's listed 4. The measure stays at 4, so the bar would
  // come to 150% and is expected to stop at 100%.
  const mark = { marketNo: '902', yesRealtimePrice: '6', noRealtimePrice: '4', status: 'open' };
  act(
    () =>
      void liveStore.dispatch(
        setCatalogMark({
          v: 1,
          seq: 1,
          ts: Date.now(),
          buyYesPrice: null,
          buyNoPrice: null,
          ...mark,
        } as never),
      ),
  );
  expect(bars()).toEqual(['100%', '100%', '6%']);
  fireEvent.press(screen.getByRole('button', { name: /^Team 902 to win/ }));
  // Unlike the match card, this one reports the side as well as the market.
  expect(onTrade.mock.lastCall).toMatchObject([{ id: '902' }, 'yes']);
  hasNot('Team 904');
});
