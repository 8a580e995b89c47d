/*
 * Tests the order book as drawn, from levels and orders to labels, bars and taps. The cases cover
 * buying against the other side's bids, the user's own sells appearing in the book, and the
 * absence of buttons while the depth is loading.
 */
import { ThemeProvider } from '@shopify/restyle';
import { fireEvent, render, screen, within } from '@testing-library/react-native';

import { initI18n } from '@/i18n';
import { emptyRetailBook } from '@/market/retailBook';
import type { RetailBook } from '@/market/types';
import { lightTheme } from '@/theme/theme';

import { anOrder } from '../../../../sandbox/samples/trading';
import { OrderBookContent } from './OrderBookContent';

beforeAll(() => initI18n());

const onSelectPrice = jest.fn();
/**
 * Levels are laid over an empty book, and `more` is spread last so that it can override any prop
 * above it.
 */
const draw = (levels: Partial<RetailBook>, more: Partial<Parameters<typeof OrderBookContent>[0]> = {}) =>
  render(
    <ThemeProvider theme={lightTheme}>
      <OrderBookContent
        retailBook={{ ...emptyRetailBook(), ...levels }}
        yesLabel="Mumbai Indians"
        noLabel="Chennai Super Kings"
        useLiveData
        depthLoaded
        tradingInactive={false}
        orders={[]}
        outcomes={null}
        onSelectPrice={onSelectPrice}
        {...more}
      />
    </ThemeProvider>,
  );

test('who would buy NO sells YES: a tap buys at that price all that is offered', () => {
  draw({
    noLevels: [
      { price: '3.40', qty: 1000 },
      { price: '3.10', qty: 50 },
    ],
  });
  // A NO level at 3.40 appears in the YES column at 10 − 3.40 = 6.60, with its 1,000 shares.
  fireEvent.press(screen.getByLabelText('yes ₹6.6 1,000'));
  expect(onSelectPrice).toHaveBeenLastCalledWith('yes', 6.6, 'ask', 1000);

  // The empty lines keep the height of the book and lead nowhere.
  expect(screen.getAllByText('₹0.0')).toHaveLength(8);
  // Each column has five lines. Two in YES are filled, which leaves three there and five in NO as
  // empty ones.
  expect(screen.getAllByRole('button')).toHaveLength(2);
  const [full, thin] = screen.getAllByTestId('depth');
  expect(full).toHaveStyle({ width: '100%' });
  // 50 of 1,000 shares would be 5%, but the bar is not drawn thinner than 10%.
  expect(thin).toHaveStyle({ width: '10%' });
});

test("the user's own offer stands in the book before the server lists it there", () => {
  draw({}, { orders: [anOrder({ tradeType: 2, limitPrice: '7.00', remainingShares: 30 })] });
  within(screen.getByLabelText(/^yes ₹7.0/)).getByText('30');
});

test('nothing can be bought before the depth is known', () => {
  draw({ noLevels: [{ price: '3.40', qty: 100 }] }, { depthLoaded: false });
  // draw turns live data on, so with depthLoaded false the loading columns are drawn instead of
  // the book.
  expect(screen.queryByRole('button')).toBeNull();
});
