/*
 * Renders the card with three pairs of event and market titles and counts how many of the two
 * texts are on the screen. This pins down when the market's question gets a line of its own below
 * the title.
 */
import { ThemeProvider } from '@shopify/restyle';
import { render, screen } from '@testing-library/react-native';

import { StoreProviders } from '@/core/store/StoreProviders';
import { initI18n } from '@/i18n';
import { mapEventMarketSummary } from '@/market/mappers';
import { lightTheme } from '@/theme/theme';

import { aMarketSummary, anEvent } from '../../../../sandbox/samples/markets';
import { YouTubeEventCard } from './YouTubeEventCard';

beforeAll(() => initI18n());

// In the second row the titles differ only in capitals and a question mark, so one line is enough.
// In the third they differ in words, but without trading the question is left out.
test.each([
  ['one of a cup’s players', 'Australian Open Winner', 'Will Arjun Menon win?', true, 2],
  ['nothing but the title', 'Straight sets in the final?', 'Straight Sets in the Final', true, 1],
  ['nothing at all', 'On the way to 12M views', 'Will it pass 12M views in time?', false, 1],
])('a card says what it sells: %s', (_case, title, question, showTrade, lines) => {
  const event = anEvent({ title, metadata: {} });
  const market = mapEventMarketSummary(aMarketSummary({ title: question }), event);
  render(
    <StoreProviders>
      <ThemeProvider theme={lightTheme}>
        <YouTubeEventCard {...{ event, market, showTrade }} titleSource="event" />
      </ThemeProvider>
    </StoreProviders>,
  );
  expect([title, question].filter((text) => screen.queryByText(text))).toHaveLength(lines);
});
