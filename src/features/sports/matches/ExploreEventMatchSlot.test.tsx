/*
 * Renders the match slot of an event card against the real live store and a clock the test moves
 * by hand. Cases cover the countdown to kick-off, the rest in the background, the texts of a
 * running or finished match, a live frame that arrives later, and a match without a readable time.
 */
import { ThemeProvider } from '@shopify/restyle';
import { act, render, screen } from '@testing-library/react-native';

import { liveStore } from '@/core/store';
import { resetFootballLive, setFootballFrame } from '@/core/store/live';
import { StoreProviders } from '@/core/store/StoreProviders';
import { initI18n } from '@/i18n';
import { setAppState } from '@/realtime/phone.fixture';
import { lightTheme } from '@/theme/theme';

import { aFootballDocument, aFootballState } from '../../../../sandbox/samples/topics';
import { ExploreEventMatchSlot } from './ExploreEventMatchSlot';
import { coerceFootballMatch, coerceLive } from './footballMatch';

/**
 * Jest lifts jest.mock above the imports and lets its factory use outer variables only if their
 * names begin with "mock". The arrow function reads the flag at each call, so a test can set it
 * before it renders.
 */
let mockIsStartOver = false;
jest.mock('@/ui/frames/firstScreen', () => ({ useIsStartOver: () => mockIsStartOver }));

const HOUR = 3_600_000;

/**
 * A null offset yields the unreadable time "soon", a negative one a kick-off in the past.
 */
function openSlot(kickoffInMs: number | null, live: object | null = null) {
  const kickoffAt = kickoffInMs === null ? 'soon' : new Date(Date.now() + kickoffInMs).toISOString();
  const match = coerceFootballMatch(aFootballDocument({ kickoffAt, live: live && aFootballState(live) }))!;
  render(
    <StoreProviders>
      <ThemeProvider theme={lightTheme}>
        <ExploreEventMatchSlot match={{ sport: 'football', match }} />
      </ThemeProvider>
    </StoreProviders>,
  );
  return match;
}
const pass = (ms: number) => act(() => jest.advanceTimersByTime(ms));

beforeAll(() => initI18n());
beforeEach(() => {
  liveStore.dispatch(resetFootballLive());
  // Without a zone this is local time, so a kick-off two hours on reads 2:00 PM on a machine in
  // any zone.
  jest.setSystemTime(new Date('2028-01-07T12:00:00'));
  setAppState('active');
});

test('the countdown runs to the kick-off, and a late one is told of without a timer left', () => {
  openSlot(2 * HOUR);
  screen.getByText('02:00:00');
  // The space before PM may be a narrow no-break one, depending on the ICU data, hence \s.
  screen.getByText(/^2:00\sPM$/);
  pass(1000);
  screen.getByText('01:59:59');
  // One second has already passed, so this lands one second after kick-off. "Starting" lasts ten
  // minutes, and "Delayed" is the final state, which needs no timer.
  pass(2 * HOUR);
  screen.getByText('Starting');
  pass(600_000);
  screen.getByText('Delayed');
  expect(jest.getTimerCount()).toBe(0);
});

test('the countdown rests in the background and is right at once on return', () => {
  openSlot(2 * HOUR);
  setAppState('background');
  screen.getByText('Today');
  // The clock jumps without running timers, so 01:00:00 can only come from reading the time anew
  // on return.
  jest.setSystemTime(Date.now() + HOUR);
  setAppState('active');
  screen.getByText('01:00:00');
});

test.each([
  ['a far match', 30 * HOUR, null, ['Tomorrow']],
  ['half-time', -HOUR, { periodLabel: 'HT' }, ['Live', 'HT']],
  ['added time', -HOUR, { minute: 90, injuryMinutes: 4 }, ['Live', "90+4'"]],
  ['a shoot-out', -3 * HOUR, { status: 'finished', penaltiesHome: 4, penaltiesAway: 3 }, ['Pens']],
])('%s', (_case, kickoffInMs, live, texts) => {
  openSlot(kickoffInMs, live);
  texts.forEach((text) => screen.getByText(text));
});

test('a match goes on while its card stands there', () => {
  mockIsStartOver = true;
  const { matchId } = openSlot(-HOUR, { minute: 24, updatedAt: '2028-01-07T12:00:00Z' });
  screen.getByText("24'");
  const live = coerceLive(aFootballState({ minute: 46, updatedAt: '2028-01-07T12:40:00Z' }))!;
  // coerceLive may give a null updatedAt, but a frame needs a number. The sample time is readable,
  // so the assertion holds.
  const frame = { matchId, seq: 1, live: { ...live, updatedAt: live.updatedAt! } };
  act(() => void liveStore.dispatch(setFootballFrame(frame)));
  screen.getByText("46'");
});

test('a match without a time takes no room', () => {
  openSlot(null);
  expect(screen.toJSON()).toBeNull();
});
