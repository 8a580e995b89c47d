/*
 * Checks how closed positions become rows and what a row lets the user do. Most cases lay a few
 * fields over a sample position, turn it into a holding, draw the row and look for its words or
 * press its buttons. The last two tests draw nothing and call the conversion of one side and the
 * sorting directly.
 */
import { render, screen, fireEvent } from '@testing-library/react-native';

import { StoreProviders } from '@/core/store/StoreProviders';
import { initI18n } from '@/i18n';
import type { PortfolioPosition } from '@/market/types';
import { VelunThemeProvider } from '@/theme/VelunThemeProvider';

import { aClosedPosition, aPosition } from '../../../sandbox/samples/trading';
import { closedLegHolding, closedMarketHolding, sortClosedByLastTrade } from './closedHoldings';
import { ClosedPortfolioRow } from './ClosedPortfolioRow';

// useFonts answers with a pair of loaded and error, so fonts count as loaded from the first
// drawing on.
jest.mock('expo-font', () => ({ useFonts: () => [true, null] }));
// The rows are looked up by their English words.
beforeAll(() => initI18n('en'));

/**
 * Both mocks serve the whole file and aren't reset here, so the order of presses and checks within
 * a test matters.
 */
const onOpen = jest.fn();
const onShare = jest.fn();
/**
 * No market detail is passed, so the winner has to come from the position itself.
 */
function draw(fields: Partial<PortfolioPosition>) {
  render(
    <StoreProviders>
      <VelunThemeProvider>
        <ClosedPortfolioRow
          item={closedMarketHolding(aClosedPosition(fields))}
          onOpen={onOpen}
          onShare={onShare}
        />
      </VelunThemeProvider>
    </StoreProviders>,
  );
}

/**
 * This closeReason is what gives the holding its 'sell' badge.
 */
const sold = { closeReason: 'user_sell', outcomesHeld: 0 };
const australia = { marketTitle: 'India vs Australia', winnerLabel: 'Australia' };
/**
 * Spread after the fields above, it replaces the title and leaves Australia as the winner.
 */
const inOrder = { marketTitle: 'Australia vs India' };
/**
 * The const assertion keeps side as the literal 'no'; as a plain string it wouldn't fit the
 * position's type.
 */
const onNo = { side: 'no', outcomeLabel: 'Chennai Super Kings' } as const;

// The columns are the case, the fields laid over the sample, the badge, and the line about the
// winner or null.
test.each<[string, Partial<PortfolioPosition>, badge: string, winner: string | null]>([
  ['held to the end, won', {}, 'Won', 'Winner Mumbai Indians · MI'],
  ['held to the end, lost', onNo, 'Lost', 'Winner Mumbai Indians · CSK'],
  ['sold out before the end', sold, 'Sold', null],
  ['sold in part', { closeReason: 'partial_realization' }, 'Partial Sold', 'Winner Mumbai Indians · MI'],
  ['lost, where only the winner has a name', { side: 'no' }, 'Lost', 'Winner Mumbai Indians'],
  ['lost, by a title that the winner contradicts', { ...australia, side: 'no' }, 'Lost', 'Winner Australia'],
  [
    'lost, by a title that names both',
    { ...australia, ...inOrder, side: 'no' },
    'Lost',
    'Winner Australia · India',
  ],
  ['a coin that fell on tails', { winnerLabel: 'Tails' }, 'Won', 'Winner Tails · Tails'],
  [
    'a coin whose winner has no name of its own',
    { winnerLabel: null, outcomeLabel: 'Tails' },
    'Won',
    'Winner Tails · Tails',
  ],
  ['both sides, with a gain', { side: 'mixed' }, 'Won', 'Winner Mumbai Indians · Mixed'],
  ['both sides, without one', { side: 'mixed', totalReturns: '0.00' }, 'Lost', null],
  ['voided', { marketStatus: 'Cancelled' }, 'Voided', null],
])('a closed row tells how it ended: %s', (_case, fields, badge, winner) => {
  draw(fields);
  screen.getByText(badge);
  // Null means that the line must be absent, except on a lost row, where that is left open.
  if (winner) screen.getByText(winner);
  else if (badge !== 'Lost') expect(screen.queryByText(/^Winner/)).toBeNull();
});

test('the buttons on a row do not open its market, and only a gain can be shared', () => {
  draw(sold);
  fireEvent.press(screen.getByTestId('sell-profit-info-101'));
  screen.getByTestId('side-slide-backdrop', { includeHiddenElements: true });
  fireEvent.press(screen.getByRole('button', { name: 'Share' }));
  expect(onShare).toHaveBeenCalledWith(
    expect.objectContaining({ marketNo: '101', invested: 62, returns: 36.1, sideLabel: 'Mumbai Indians' }),
  );
  // Checked before the row itself is pressed: neither button may have passed its press on to the
  // row.
  expect(onOpen).not.toHaveBeenCalled();
  fireEvent.press(screen.getByRole('button', { name: 'Will Mumbai Indians win the match?' }));
  expect(onOpen).toHaveBeenCalledWith('101');
  screen.unmount();

  // A return of zero is no gain, so there is nothing to share.
  draw({ totalReturns: '0.00' });
  expect(screen.queryByRole('button', { name: 'Share' })).toBeNull();
});

test('a ticket names what was bought, also where the other side has won since the sale', () => {
  draw({ ...sold, side: 'no' });
  fireEvent.press(screen.getByRole('button', { name: 'Share' }));
  expect(onShare).toHaveBeenLastCalledWith(expect.objectContaining({ side: 'no', sideLabel: 'No' }));
});

test('one side of a closed market counts with what it has really brought', () => {
  // A loss of 12.4 on 62 rupees is -20%. The market value repeats the 62 that were invested, since
  // a closed side has no live price to follow.
  const { card, metrics } = closedLegHolding(aPosition({ realizedPnl: '-12.40' }), undefined);
  expect(metrics).toEqual({ invested: 62, marketValue: 62 });
  expect(card).toMatchObject({ id: '101-101-yes', pnl: -12.4, unrealizedPnl: 0, pnlPct: -20 });
});

test('the latest trade comes first; without times the order of the server stays', () => {
  const at = (marketNo: string, lastTradeAt: string | null) => aClosedPosition({ marketNo, lastTradeAt });
  const sorted = (...rows: PortfolioPosition[]) =>
    sortClosedByLastTrade(rows).map(({ marketNo }) => marketNo);
  expect(sorted(at('a', '2028-01-07T10:00:00Z'), at('b', '2028-01-07T12:00:00Z'))).toEqual(['b', 'a']);
  // Only b has a time, yet a stays in front: a pair with an unknown time counts as equal.
  expect(sorted(at('a', null), at('b', '2028-01-07T12:00:00Z'))).toEqual(['a', 'b']);
});
