/*
 * Draws the floating score of a market's match and feeds it snapshots by hand, to check whose
 * crest and score it shows and when it stops being live. The stream connector is mocked, and
 * `openPeek` takes the snapshot handler out of its last call. A test therefore opens the screen
 * first, then tells it a snapshot, and only then reads the bubble or the opened card.
 */
import { ThemeProvider } from '@shopify/restyle';
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { Image } from 'expo-image';
import { SafeAreaProvider } from 'react-native-safe-area-context';

import { serve } from '@/auth/fakeServer.fixture';
import { StoreProviders } from '@/core/store/StoreProviders';
import { initI18n } from '@/i18n';
import type { MatchLiveSnapshot } from '@/market/liveTypes';
import { mapEventMarketSummary } from '@/market/mappers';
import { pass, setAppState } from '@/realtime/phone.fixture';
import { lightTheme } from '@/theme/theme';

import { aMarketSummary, anEvent } from '../../../../sandbox/samples/markets';
import { MarketCricketScorePeek } from './MarketCricketScorePeek';
import { parseMatchLiveResponse } from './matchDocument';
import { connectMatchStreamerChannel } from './matchStream';

jest.mock('./matchStream', () => ({ connectMatchStreamerChannel: jest.fn(() => () => {}) }));

const METRICS = {
  frame: { x: 0, y: 0, width: 400, height: 800 },
  insets: { top: 0, left: 0, right: 0, bottom: 0 },
};
const [HOME, AWAY] = ['Mumbai Indians', 'Chennai Super Kings'];
const event = anEvent({
  eventType: 'cricket',
  externalFixtureId: 'entity:1',
  metadata: {
    homeTeamName: HOME,
    homeTeamShortName: 'MI',
    homeTeamImageUrl: 'https://a/mi.png',
    awayTeamName: AWAY,
    awayTeamShortName: 'CSK',
    awayTeamImageUrl: 'https://a/csk.png',
  },
});
/**
 * Gives the source of every picture on the screen as text, so a test can look for file names
 * whatever shape the source has.
 */
const crest = () => screen.UNSAFE_queryAllByType(Image).map(({ props }) => JSON.stringify(props.source));

beforeAll(() => {
  setAppState('active');
  return initI18n();
});

const team = (team_id: number, name: string) => ({ team_id, name, short_name: name.slice(0, 3) });

/** The home team bats for the second time. */
const score = (home: string, away: string, status_note?: string) => {
  // Two innings in one string, the second still going on: the card must show it as "412-10 & 31-1"
  // and the bubble only the 31-1. `batting_team_id` 1 names this team as the one that bats.
  const teama = { ...team(1, home), scores_full: '412/10 (120 ov) & *31/1 (3.1 ov)' };
  return parseMatchLiveResponse({
    match_info: { teama, teamb: team(2, away), status_note },
    live: {
      live_score: { overs: 3.1, runs: 31, wickets: 1, runrate: 9.8 },
      live_inning: { batting_team_id: 1 },
    },
  })!;
};

/** Opens the screen. What comes back tells it how the match stands. */
async function openPeek() {
  // The event is served with its fixture and both crests but without markets; the market is handed
  // to the component directly.
  serve({ 'GET /v1/events/501': { body: { data: { ...event, markets: [] } } } });
  const pictures = { yesImageUrl: 'https://a/yes.png', noImageUrl: 'https://a/no.png' };
  const labels = { yesOutcomeLabel: 'Yes', noOutcomeLabel: 'No' };
  const market = mapEventMarketSummary(aMarketSummary({ ...labels, ...pictures }), event);
  render(
    <SafeAreaProvider initialMetrics={METRICS}>
      <StoreProviders>
        <ThemeProvider theme={lightTheme}>
          <MarketCricketScorePeek
            market={{ ...market, title: 'Will MI win the IPL?', category: 'Trending' }}
          />
        </ThemeProvider>
      </StoreProviders>
    </SafeAreaProvider>,
  );
  await pass(100);
  // The mock must have been called by now, hence the wait before it. The second argument of that
  // call holds the handlers, and the last call is taken because earlier tests have left theirs in
  // the mock.
  const [, { onSnapshot }] = jest.mocked(connectMatchStreamerChannel).mock.lastCall!;
  return async (snapshot: MatchLiveSnapshot) => {
    // `act` lets React finish drawing the new state before the test goes on.
    act(() => onSnapshot(snapshot));
    await pass(300);
  };
}

/**
 * Opens the card through its accessibility action, so no touch or drag has to be imitated.
 */
const expand = () =>
  fireEvent(screen.getByRole('button'), 'accessibilityAction', { nativeEvent: { actionName: 'activate' } });

// The stream's names are compared with those of the event. In the first case the home team bats,
// so only `mi.png` may appear; in the second neither name matches, and no crest is better than a
// guessed one.
test.each([
  ['the crest of the side that bats, not the picture of YES', [HOME, AWAY], ['mi.png']],
  ['no crest where the names don’t tell whose it is', ['एक', 'दो'], []],
])('the score has %s', async (_case, [home, away], crests) => {
  const tell = await openPeek();
  await tell(score(home!, away!));
  screen.getByText('31-1');
  expect(crest().map((source) => /\w+\.png/.exec(source)![0])).toEqual(crests);

  expand();
  screen.getByText('LIVE');
  screen.getByText('412-10 & 31-1');
  // The score stays the same and only the note is new. It alone must remove LIVE and the mark of
  // the side that bats.
  await tell(score(home!, away!, `${home} won by 9 wickets`));
  screen.getByText(`${home} won by 9 wickets`);
  expect(screen.queryByText(/LIVE|Batting/)).toBeNull();
});

// The snapshot has teams and a note but no live part. The note must be shown in place of "Not
// started", and no run rate may appear.
test('a match that could not be played says so', async () => {
  const tell = await openPeek();
  const status_note = 'Match abandoned without a ball bowled';
  await tell(
    parseMatchLiveResponse({ match_info: { teama: team(1, HOME), teamb: team(2, AWAY), status_note } })!,
  );
  expand();
  screen.getByText(status_note);
  expect(screen.queryByText(/Not started|CRR/)).toBeNull();
});
