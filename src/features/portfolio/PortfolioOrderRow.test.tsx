/*
 * Checks that an order's row names the side the order is on, in the accessible name of its button
 * and in the visible text. Each case of the table overrides some fields of a sample filled order,
 * and the one test body renders the row within the store and theme providers and looks for the
 * expected texts.
 */
import { render, screen } from '@testing-library/react-native';

import { StoreProviders } from '@/core/store/StoreProviders';
import { initI18n } from '@/i18n';
import type { OrderRow } from '@/market/types';
import { VelunThemeProvider } from '@/theme/VelunThemeProvider';

import { aFilledOrder } from '../../../sandbox/samples/trading';
import { PortfolioOrderRow } from './PortfolioOrderRow';

// Fonts count as loaded from the first render. The texts are set to English before the cases run,
// since the expected names are English.
jest.mock('expo-font', () => ({ useFonts: () => [true, null] }));
beforeAll(() => initI18n('en'));

/**
 * Moves an order to the "no" side. It has to be spread after fields that it should replace, as the
 * later ones win.
 */
const onNo = { outcomeId: '101-no', outcomeKey: 'no' };
const labels = (yes: string | null, no: string | null) => ({ yesOutcomeLabel: yes, noOutcomeLabel: no });
const match = {
  marketTitle: 'Will Punjab Kings win?',
  eventMetadata: { formatString: 'T20', homeTeamName: 'Punjab Kings', awayTeamName: 'Royal Challengers' },
};
const nameless = { marketTitle: 'Will Brazil win?', outcomeLabel: null, ...labels(null, null) };
/**
 * With both market labels null as well, only the match's metadata can name the side: the away team
 * is expected, but a plain "No" once the event type is football.
 */
const unnamed = { ...match, ...onNo, marketTitle: 'Will Punjab Kings win the match?', outcomeLabel: null };
const bitcoin = {
  marketTitle: 'Bitcoin at midnight',
  ...labels('Closes higher than 118,250.50', 'Closes lower than 118,250.50'),
};

// `name` is the button's accessible name, `shown` the visible side; they differ where the label is
// too long. Null means that no side may appear.
test.each<[string, Partial<OrderRow>, name: string, shown: string | null]>([
  ['yes', nameless, 'Will Brazil win?, Yes', 'Yes'],
  ['no', { ...nameless, ...onNo }, 'Will Brazil win?, No', 'No'],
  [
    'a team that the title leaves out',
    { ...match, ...onNo, ...labels('Punjab Kings', 'Royal Challengers') },
    'Will Punjab Kings win?, Royal Challengers',
    'Royal Challengers',
  ],
  [
    'a team that only the order names',
    { ...match, ...onNo, ...labels(null, null), outcomeLabel: 'Royal Challengers' },
    'Will Punjab Kings win?, Royal Challengers',
    'Royal Challengers',
  ],
  [
    'a team that only its match names',
    { ...unnamed, ...labels(null, null) },
    'Will Punjab Kings win the match?, Royal Challengers',
    'Royal Challengers',
  ],
  [
    'no, where nobody may win',
    { ...unnamed, ...labels(null, null), eventType: 'football' },
    'Will Punjab Kings win the match?, No',
    'No',
  ],
  [
    'a name too long for its line',
    { ...bitcoin, ...onNo },
    'Bitcoin at midnight, Closes lower than 118,250.50',
    'lower · 118,250.50',
  ],
  ['nobody knows which', { ...nameless, outcomeId: '77', outcomeKey: null }, 'Will Brazil win?', null],
])('a holding names its side: %s', (_case, fields, name, shown) => {
  render(
    <StoreProviders>
      <VelunThemeProvider>
        <PortfolioOrderRow order={aFilledOrder(fields)} onOpenMarket={jest.fn()} onShare={jest.fn()} />
      </VelunThemeProvider>
    </StoreProviders>,
  );
  screen.getByRole('button', { name });
  screen.getByText('BUY');
  // getByText throws when it finds nothing, so the bare call is the assertion. The pattern is
  // anchored and ignores titles that merely contain such a word.
  if (shown) screen.getByText(shown);
  else expect(screen.queryByText(/^(Yes|No)$/)).toBeNull();
});
