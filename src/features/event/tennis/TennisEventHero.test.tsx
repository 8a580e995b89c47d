/*
 * Draws the hero of a tennis match with a real store, theme and translations, and checks what a
 * user would read or hear. Each test describes its match through `draw`, which builds the event,
 * the match and the winner market from samples and lets the test override parts. The clock is set
 * before each test, because the hero words the start relative to today.
 */
import { ThemeProvider } from '@shopify/restyle';
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import type { ComponentProps } from 'react';
import { SafeAreaProvider } from 'react-native-safe-area-context';

import { liveStore } from '@/core/store';
import { setCatalogMark } from '@/core/store/live';
import { StoreProviders } from '@/core/store/StoreProviders';
import { coerceTennisMatch } from '@/features/sports/matches/tennisMatch';
import { initI18n } from '@/i18n';
import { mapEventMarketSummary } from '@/market/mappers';
import type { CatalogMark } from '@/market/types';
import { lightTheme } from '@/theme/theme';

import { aMarketSummary, anEvent } from '../../../../sandbox/samples/markets';
import { TennisEventHero } from './TennisEventHero';

/**
 * Given up front, since there is no native side to measure the screen and the provider would
 * otherwise wait with its children.
 */
const METRICS = {
  frame: { x: 0, y: 0, width: 393, height: 800 },
  insets: { top: 0, left: 0, right: 0, bottom: 0 },
};
/**
 * One hour after the default start in `draw`, so a match counts as begun unless a test says
 * otherwise.
 */
const NOW = Date.parse('2028-01-07T06:00:00.000Z');

beforeAll(() => initI18n());
beforeEach(() => jest.setSystemTime(NOW));

/**
 * The first argument goes over the event's metadata, the second over the props. `startsAt` is
 * taken out of the props because it belongs to the event; null stays null, as a default replaces
 * just undefined.
 */
function draw(
  metadata: object = {},
  {
    startsAt = '2028-01-07T05:00:00.000Z' as string | null,
    ...props
  }: Partial<ComponentProps<typeof TennisEventHero>> & { startsAt?: string | null } = {},
) {
  const event = anEvent({
    eventType: 'tennis',
    startsAt,
    metadata: {
      homeTeamName: 'Mateus Varela',
      awayTeamName: 'Lukas Brandt',
      completion: 'live',
      ...metadata,
    },
  } as Parameters<typeof anEvent>[0]);
  // The number must equal that of the mark sent later, or the live price wouldn't reach this
  // market.
  const winnerMarket = mapEventMarketSummary(
    aMarketSummary({ marketNo: '9001', yesRealtimePrice: '6.55', noRealtimePrice: '3.45' }),
    event,
  );
  const onBack = jest.fn();
  // Spread before `props`, so a test can replace each of these, even by null.
  const given = { match: coerceTennisMatch(event)!, eventStatus: 'live', winnerTradable: true, winnerMarket };
  render(
    <SafeAreaProvider initialMetrics={METRICS}>
      <StoreProviders>
        <ThemeProvider theme={lightTheme}>
          <TennisEventHero {...given} onBack={onBack} {...props} />
        </ThemeProvider>
      </StoreProviders>
    </SafeAreaProvider>,
  );
  return { onBack };
}

test('the chances follow the live price, and without a market on the winner there are none', () => {
  draw();
  // `getByRole` throws when nothing matches, so it is a check in itself. The price 6.55 reads as
  // 66%, which leaves 34% for the other player.
  screen.getByRole('img', { name: 'Win chance: Mateus Varela 66%, Lukas Brandt 34%' });
  const mark = { marketNo: '9001', yesRealtimePrice: '2.00', noRealtimePrice: '8.00' } as CatalogMark;
  // `act` lets the new price reach the screen before the next check. 2.00 against 8.00 then reads
  // 20% and 80%.
  act(() => void liveStore.dispatch(setCatalogMark(mark)));
  screen.getByRole('img', { name: 'Win chance: Mateus Varela 20%, Lukas Brandt 80%' });

  // The first tree has to go, or the search below would look for the absence of a chance beside
  // the old one.
  screen.unmount();
  draw({}, { winnerMarket: null, winnerTradable: null });
  // Shows that the hero is drawn at all; without this the missing chance would prove nothing.
  screen.getByText('LIVE');
  expect(screen.queryByText('Win chance')).toBeNull();
});

// The metadata still says live in both cases, so the props alone have to end the match.
test.each([
  ['trading on the winner has ended', { winnerTradable: false }, 'Ended'],
  ['the event was cancelled', { eventStatus: 'cancelled' }, 'Cancelled'],
])('a match counts as over when %s', (_case, props, shown) => {
  draw({}, props);
  screen.getByText(shown);
  expect(screen.queryByText('LIVE')).toBeNull();
});

// Counted from the clock above, the starts are 2, 26 and 74 hours away. The last pattern takes day
// and weekday in either order.
test.each([
  ['today', '2028-01-07T08:00:00.000Z', /Today/],
  ['tomorrow', '2028-01-08T08:00:00.000Z', /Tomorrow/],
  ['in three days', '2028-01-10T08:00:00.000Z', /Mon.*10|10.*Mon/],
])('a match that begins %s says so', (_case, startsAt, day) => {
  draw({ completion: 'scheduled' }, { startsAt, eventStatus: 'upcoming' });
  screen.getByText(day);
});

// Mixed doubles take the place of both the gender and the format, so "Women" is absent there
// although the metadata names it.
test.each([
  [{ gender: 'men', bestOf: 5 }, 'Men · Best of 5'],
  [{ gender: 'women', format: 'doubles', bestOf: 3 }, 'Women · Doubles · Best of 3'],
  [{ gender: 'women', format: 'mixed', bestOf: 3 }, 'Mixed doubles · Best of 3'],
])('%j reads "%s"', (metadata, line) => {
  draw(metadata);
  screen.getByText(line);
});

test('without a start, a score and details only the players are there, and the way back', () => {
  const { onBack } = draw({ completion: 'scheduled' }, { startsAt: null, eventStatus: 'upcoming' });
  // The dot separates the details, so its absence shows that not even a part of that line is left.
  expect(screen.queryByText(/Today|Best of|·/)).toBeNull();
  screen.getByText('Mateus Varela');
  fireEvent.press(screen.getByRole('button', { name: 'Go back' }));
  expect(onBack).toHaveBeenCalled();
});
