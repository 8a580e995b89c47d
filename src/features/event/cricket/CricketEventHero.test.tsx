/*
 * Renders the whole hero with real stores, theme and texts, and checks what a user can see or
 * press. Two sources are replaced: the match stream, which gives back whatever the shared
 * `mockSnapshot` holds, and the price subscription, which does nothing. A test therefore sets the
 * snapshot before it renders or renders again, and sends prices straight to the live store.
 */
import { ThemeProvider } from '@shopify/restyle';
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { SafeAreaProvider } from 'react-native-safe-area-context';

import { liveStore } from '@/core/store';
import { setCatalogMark } from '@/core/store/live';
import { StoreProviders } from '@/core/store/StoreProviders';
import { initI18n } from '@/i18n';
import type { MatchLiveSnapshot } from '@/market/liveTypes';
import { lightTheme } from '@/theme/theme';

import { buildEventDetailHeroView } from '../header/heroView';
import { CricketEventHero } from './CricketEventHero';

/**
 * Jest lifts `jest.mock` above the imports and lets its factory use outer variables only if their
 * names start with `mock`, so the prefix has to stay. The value is read at each call of the hook,
 * not when the mock is made.
 */
let mockSnapshot: MatchLiveSnapshot | null = null;
jest.mock('@/features/sports/cricket/matchLive', () => ({
  useMatchLiveScore: () => ({ snapshot: mockSnapshot, isLost: false }),
}));
jest.mock('@/realtime/marketChannel', () => ({ useMultipleMarketLiveSubscription: () => {} }));

const METRICS = {
  frame: { x: 0, y: 0, width: 400, height: 800 },
  insets: { top: 24, left: 0, right: 0, bottom: 0 },
};
const event = {
  eventNo: '501',
  title: 'India vs Australia',
  eventType: 'cricket',
  status: 'live',
  marketCount: 1,
  markets: [],
};
/**
 * The star before a score marks the side that bats, here Australia.
 */
const line = {
  homeTeam: 'India',
  homeShortName: 'IND',
  homeScore: '157/8 (20 ov)',
  awayTeam: 'Australia',
  awayShortName: 'AUS',
  awayScore: '*91/1 (8.4 ov)',
  note: 'AUS need 67 runs',
};
/**
 * The two prices add up to 10, so 6.50 is a chance of 65% and 3.50 one of 35%. The outcome labels
 * match the team names, which is how each chance finds its team.
 */
const winner = {
  marketNo: '101',
  title: 'Will Australia win the match?',
  categorySlug: 'match_winner',
  yesRealtimePrice: '6.50',
  noRealtimePrice: '3.50',
  yesOutcomeLabel: 'Australia',
  noOutcomeLabel: 'India',
};

/**
 * Each call builds a new element, so it serves for `rerender` as well. Single fields of the score
 * line can be replaced, and null as the market leaves the hero without a switch.
 */
const hero = (
  fields: Partial<typeof line> = {},
  featuredMarket: typeof winner | null = winner,
  status = 'live',
) => (
  <SafeAreaProvider initialMetrics={METRICS}>
    <StoreProviders>
      <ThemeProvider theme={lightTheme}>
        <CricketEventHero
          view={buildEventDetailHeroView({ ...event, status, cricketScore: { ...line, ...fields } })}
          externalFixtureId="entity:1"
          fetchedAt={0}
          featuredMarket={featuredMarket}
          teamImages={null}
          matchFormat="T20"
          onBack={jest.fn()}
        />
      </ThemeProvider>
    </StoreProviders>
  </SafeAreaProvider>
);

/** The same match as its stream tells it. */
const streamed = {
  matchInfo: {
    title: '',
    shortTitle: '',
    formatStr: 'T20',
    statusNote: 'AUS need 63 runs',
    teamA: { teamId: 1, name: 'India', shortName: 'IND', scoresFull: '157/8 (20 ov)' },
    teamB: { teamId: 2, name: 'Australia', shortName: 'AUS', scoresFull: '95/1 (8.5 ov)' },
  },
  liveScore: { overs: 8.5, runs: 95, wickets: 1, runrate: 10.7, requiredRunrate: 5.6, target: 158 },
  liveInning: { battingTeamId: 2, scoresFull: null, equations: null },
  commentaries: ['1', '4'].map((score, i) => {
    // Two balls with different ids, worth 1 and 4, which make the 5 expected as the total of the
    // over.
    return { eventId: `b${i}`, event: 'ball', over: '8', score, four: score === '4', six: false };
  }),
  receivedAt: 1,
} as MatchLiveSnapshot;

beforeAll(() => initI18n('en'));
// Without this a stream set by one test would still be there in the next.
beforeEach(() => (mockSnapshot = null));

// The hero opens on the chances, so the over must be absent before the tap and the chances after
// it. At 8.5 overs eight are complete and the ninth is under way, hence "Over 9:". The note comes
// from the stream, with 63 runs, and not from the score line, with 67.
test('the chances first, each beside its team, and the last balls at a tap on "Live"', () => {
  mockSnapshot = streamed;
  render(hero());
  expect(screen.getByLabelText('India 35%')).toBeVisible();
  expect(screen.getByLabelText('Australia 65%')).toBeVisible();
  expect(screen.queryByText('Over 9:')).toBeNull();

  fireEvent.press(screen.getByRole('button', { name: 'Live' }));
  expect(screen.getByText('Over 9:')).toBeVisible();
  expect(screen.getByText('= 5')).toBeVisible();
  expect(screen.getByText('AUS need 63 runs')).toBeVisible();
  expect(screen.queryByLabelText('India 35%')).toBeNull();
});

// With neither stream nor market only the live side is left. The second render keeps the same hero
// and changes just its score line, so it is the result in the note that takes away both "Batting"
// and "Live".
test('a match without a stream shows its score line, and nobody bats once it is decided', () => {
  const { rerender } = render(hero({}, null));
  expect(screen.getByText(/^91-1/)).toBeOnTheScreen();
  expect(screen.getByText('Batting')).toBeVisible();
  expect(screen.getByText('Live')).toBeVisible();

  rerender(hero({ awayScore: '158/2 (18 ov)', note: 'Australia won by 8 wickets' }, null));
  expect(screen.getByText('Australia won by 8 wickets')).toBeVisible();
  expect(screen.getByText(/^157-8/)).toBeOnTheScreen();
  expect(screen.queryByText('Batting')).toBeNull();
  expect(screen.queryByText('Live')).toBeNull();
});

// The score of the second team holds two innings joined by "&": the finished one is shown as
// 250-10, the running one after it as "& 95-1". A required rate of null is shown as a dash.
test('in a Test the earlier innings counts, and nobody has to hurry', () => {
  const { matchInfo, liveScore } = streamed;
  const teamB = { ...matchInfo.teamB, scoresFull: '250/10 (70 ov) & *95/1 (8.5 ov)' };
  mockSnapshot = {
    ...streamed,
    matchInfo: { ...matchInfo, teamB },
    liveScore: { ...liveScore!, requiredRunrate: null },
  };
  render(hero({}, null));
  expect(screen.getByText('250-10')).toBeOnTheScreen();
  expect(screen.getByText(/^& 95-1/)).toBeOnTheScreen();
  expect(screen.getByText('-')).toBeVisible();
});

test('the teams keep their places when the stream comes', () => {
  const { rerender } = render(hero({ homeScore: '*95/1 (8.5 ov)', awayScore: '' }));
  expect(screen.getByRole('heading')).toHaveTextContent('AUS vs IND');
  // The stream has India batting, while the score line of the next render puts the star at
  // Australia. The order of the heading must not follow that change.
  mockSnapshot = { ...streamed, liveInning: { ...streamed.liveInning!, battingTeamId: 1 } };
  rerender(hero());
  expect(screen.getByRole('heading')).toHaveTextContent('AUS vs IND');
});

test('a live channel without a price leaves the chances as they were', () => {
  render(hero());
  let seq = 0;
  const mark = { v: 1, ts: Date.now(), marketNo: winner.marketNo } as const;
  // Every mark gets a number one higher than the last, so the second can't pass for a repeat of
  // the first.
  const tell = (yesRealtimePrice: string | number) =>
    act(() => void liveStore.dispatch(setCatalogMark({ ...mark, seq: (seq += 1), yesRealtimePrice })));
  // A price of 0 means there is none, so 65% stays. The 7.2 that follows comes without a new price
  // for the other side, and still gives 72% and 28%: the rest is counted from 10, not taken from
  // the old 3.50.
  tell(0);
  expect(screen.getByLabelText('Australia 65%')).toBeVisible();
  tell('7.2');
  expect(screen.getByLabelText('Australia 72%')).toBeVisible();
  expect(screen.getByLabelText('India 28%')).toBeVisible();
});

// The status of the event outweighs a score line that still reads as if play went on: its note and
// its batting side both go.
test('a match that is called off says so beside the chances', () => {
  render(hero({}, winner, 'cancelled'));
  expect(screen.getByText('Cancelled')).toBeVisible();
  expect(screen.queryByText('AUS need 67 runs')).toBeNull();
  expect(screen.queryByText('Batting')).toBeNull();
});

// Both cases stream the same two balls at 0 overs. With no run and no wicket these are left out,
// as they belong to the innings before; a single run shows that the new one has begun, since a
// wide scores without counting as a ball. The label then has no over number.
test.each([
  ['nothing of the last innings', 0, false],
  ['a wide', 1, true],
])('before the first over is under way: %s', (_case, runs, hasBalls) => {
  mockSnapshot = { ...streamed, liveScore: { ...streamed.liveScore!, overs: 0, runs, wickets: 0 } };
  render(hero({}, null));
  expect(screen.queryByText('Over:') !== null).toBe(hasBalls);
});
