/*
 * Draws single match cards from sample events at a fixed time and checks colours, scores, status,
 * wording and presses. The draw helper follows the path of the real page: build the event, read
 * the match from it, word the winner market with the players, then render. It returns the mocked
 * actions and the worded market, so a test can compare what a press hands over.
 */
import { ThemeProvider } from '@shopify/restyle';
import { fireEvent, render, screen } from '@testing-library/react-native';

import { StoreProviders } from '@/core/store/StoreProviders';
import { initI18n } from '@/i18n';
import { mapEventMarketSummary } from '@/market/mappers';
import type { EventRow } from '@/market/types';
import { lightTheme } from '@/theme/theme';

import { aMarketSummary, anEvent } from '../../../../sandbox/samples/markets';
import { eventTennisMatch } from '../matches/tennisMatch';
import { withTennisWording } from './tennisMarket';
import { TennisMatchCard } from './TennisMatchCard';

/**
 * One hour after the default start of 13:40, well inside the six hours in which a match can be in
 * play.
 */
const NOW = Date.parse('2028-01-07T14:40:00.000Z');
beforeAll(() => initI18n());
beforeEach(() => jest.setSystemTime(NOW));

/**
 * Much of the card is hidden from screen readers, and queries skip hidden elements unless told
 * otherwise.
 */
const hidden = { includeHiddenElements: true };
const color = (testID: string) => screen.getByTestId(testID, hidden);
/**
 * Gives undefined when the element is missing, so toBeUndefined checks that nothing was drawn. The
 * child is returned as passed, which is why a tie-break is compared with a number.
 */
const text = (testID: string) => screen.queryByTestId(testID, hidden)?.props.children as unknown;

/**
 * Sets are numbered by position: the second pair becomes set 2.
 */
const games = (...rows: [number, number][]) =>
  rows.map(([player1, player2], at) => ({ set: at + 1, player1, player2 }));
const SCORE = {
  sets: games([7, 6], [3, 6], [2, 1]),
  tiebreaks: [{ set: 1, player1: 7, player2: 5 }],
};

/**
 * Metadata is merged key by key over the defaults, while other fields replace theirs whole. The
 * market status is a separate argument, so it can differ from that of the event.
 */
function draw({ metadata, ...fields }: Partial<EventRow> = {}, marketStatus = 'open') {
  const event = anEvent({
    eventType: 'tennis',
    startsAt: '2028-01-07T13:40:00.000Z',
    tradeVolume: '15234.50',
    metadata: {
      homeTeamName: 'Mateus Varela',
      awayTeamName: 'Lukas Brandt',
      competition: 'Pune Open',
      round: 'Semi-final',
      bestOf: 5,
      completion: 'live',
      score: SCORE,
      ...metadata,
    },
    ...fields,
  } as Parameters<typeof anEvent>[0]);
  const match = eventTennisMatch(event)!;
  const market = mapEventMarketSummary(aMarketSummary({ status: marketStatus }), event);
  const actions = { onPress: jest.fn(), onTrade: jest.fn() };
  const winnerMarket = withTennisWording(market, match);
  render(
    <StoreProviders>
      <ThemeProvider theme={lightTheme}>
        <TennisMatchCard {...{ event, match, winnerMarket }} {...actions} />
      </ThemeProvider>
    </StoreProviders>,
  );
  return { ...actions, winnerMarket };
}

test('the set in play is red for both, a won one stands out, and its loser shows the tie-break', () => {
  draw();
  const { no500, textPrimary, textSecondary } = lightTheme.colors;
  // By the score above, player 1 took set 1 by 7-6 and lost set 2 by 3-6. Set 3 stands at 2-1 and
  // is still being played, so leading in it changes no colour.
  const colors = {
    player1: [textPrimary, textSecondary, no500],
    player2: [textSecondary, textPrimary, no500],
  };
  for (const [side, expected] of Object.entries(colors)) {
    expected.forEach((ink, at) => expect(color(`tennis-${side}-sets-${at + 1}`)).toHaveStyle({ color: ink }));
  }
  // The tie-break of set 1 ended 7-5; the 5 appears beside player 2, who lost it, and the winner's
  // 7 is left out.
  expect(text('tennis-player2-sets-1-tiebreak')).toBe(5);
  expect(text('tennis-player1-sets-1-tiebreak')).toBeUndefined();
  screen.getByText('Live', hidden);
  screen.getByText(/₹15\.2K Vol/, hidden);
});

// Completion stays live in all four rows, so the market alone decides the label. A suspended
// market doesn't end the match.
test.each([
  ['suspended', 'Live'],
  ['closed', 'Ended'],
  ['settled', 'Ended'],
  ['voided', 'Ended'],
])('while the winner market is %s the match counts as: %s', (status, shown) => {
  draw({}, status);
  screen.getByText(shown, hidden);
});

test('before the match its day and time stand there, and nothing of a score', () => {
  // The start is 22 hours and 20 minutes ahead, less than a full day, but on the next calendar day
  // in UTC.
  draw({
    status: 'upcoming',
    startsAt: '2028-01-08T13:00:00.000Z',
    metadata: { completion: 'scheduled', score: null },
  });
  expect(text('tennis-start-day')).toBe('Tomorrow');
  expect(text('tennis-player1-sets-1')).toBeUndefined();
  expect(screen.queryByText(/Live|Ended/, hidden)).toBeNull();
});

test('the card opens its event, and each player has a button on one market', () => {
  const { onPress, onTrade, winnerMarket } = draw();
  fireEvent.press(screen.getByRole('button', { name: 'Mateus Varela vs Lukas Brandt' }));
  expect(onPress).toHaveBeenCalled();
  fireEvent.press(screen.getByLabelText(/^Lukas Brandt to win/));
  // Varela is the first player and holds yes on this market, so the button for Brandt has to trade
  // no.
  expect(onTrade).toHaveBeenCalledWith(winnerMarket, 'no');
  expect(winnerMarket).toMatchObject({ yesOutcomeLabel: 'M. Varela', noOutcomeLabel: 'L. Brandt' });
});

test('a pair has two faces, one without a photo its initials', () => {
  // Only the partner has a country code, so one flag is expected and the first face must have
  // none.
  draw({
    metadata: {
      homeTeamName: 'Rao / Das',
      format: 'doubles',
      homePlayerName: 'Anaya Rao',
      homePartnerName: 'Kavya Das',
      homePartnerCountryCode: 'in',
    },
  });
  screen.getByText('AR', hidden);
  screen.getByText('KD', hidden);
  screen.getByTestId('tennis-player1-avatar-partner-flag', hidden);
  expect(screen.queryByTestId('tennis-player1-avatar-flag', hidden)).toBeNull();
});
