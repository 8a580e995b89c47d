/*
 * Runs the price fields of the trade form, and the clock conversion of its date sheet, against
 * small owners that keep the price in state as a real parent would. What a field reports goes into
 * a list or a mock and also back into the field as its new value, so the tests cover the whole
 * loop from typed text to redrawn text. Prices can also be set from outside, past the callback, to
 * play a market move or a refused change.
 */
import { ThemeProvider } from '@shopify/restyle';
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import * as Haptics from 'expo-haptics';
import { useState } from 'react';
import { State } from 'react-native-gesture-handler';
import { fireGestureHandler, getByGestureTestId } from 'react-native-gesture-handler/jest-utils';

import { StoreProviders } from '@/core/store/StoreProviders';
import { initI18n } from '@/i18n';
import { RETAIL_TICK } from '@/market/money';
import type { AutomationLegState } from '@/orders/tradingAutomations';
import { lightTheme } from '@/theme/theme';

import { LimitPriceField } from './LimitPriceField';
import type { FieldHandle } from './NumberInput';
import { TradeAutomations } from './TradeAutomations';
import { timeOfDay } from './TradeDateTimeSheet';
import type { useTradeAutomations } from './useTradeAutomations';

// The phone's own input needs a sheet around it.
jest.mock('@/ui/inputs/SheetTextInput', () => jest.requireActual('@/ui/inputs/SheetTextInput.web'));
// The rest of the module stays real; only the two calls are replaced, so that taps can be counted.
jest.mock('expo-haptics', () => ({
  ...jest.requireActual('expo-haptics'),
  selectionAsync: jest.fn(async () => {}),
  impactAsync: jest.fn(async () => {}),
}));

beforeAll(() => initI18n());
beforeEach(() => jest.clearAllMocks());

const draw = (element: React.ReactElement) =>
  render(
    <StoreProviders>
      <ThemeProvider theme={lightTheme}>{element}</ThemeProvider>
    </StoreProviders>,
  );

describe('the limit price', () => {
  // Shared by the tests and by the closure in Owner, so it is emptied in place and never replaced.
  const prices: number[] = [];
  let field: FieldHandle | null;
  let moveMark: (price: number) => void;
  function Owner() {
    const [value, setValue] = useState(6.4);
    // Sets the value without going through onChange, so a move of the market leaves no entry in
    // prices.
    moveMark = setValue;
    const onChange = (price: number) => {
      prices.push(price);
      setValue(price);
    };
    return (
      <LimitPriceField
        ref={(handle) => void (field = handle)}
        value={value}
        priceTick={RETAIL_TICK}
        onChange={onChange}
      />
    );
  }
  const input = () => screen.getByLabelText('Limit price');
  // Each text is the whole content of the field after a key, not the key alone.
  const type = (...texts: string[]) => texts.forEach((text) => fireEvent.changeText(input(), text));
  beforeEach(() => {
    prices.length = 0;
    draw(<Owner />);
  });

  test('is taken as it is typed, so that the total is never that of another price', () => {
    fireEvent(input(), 'focus');
    expect(prices.splice(0)).toEqual([6.4]); // touched, it no longer follows the market
    // Six texts give three prices: "5." is still 5, and "5.256" and "52" are refused, which leaves
    // "5.25" standing.
    type('5', '5.', '5.2', '5.25', '5.256', '52');
    expect(input()).toHaveDisplayValue('5.25');
    expect(prices).toEqual([5, 5.2, 5.25]);
    act(() => moveMark(4.75)); // the other side
    expect(input()).toHaveDisplayValue('4.75');
    fireEvent(input(), 'blur');
    expect(prices).toEqual([5, 5.2, 5.25]);

    fireEvent(input(), 'focus');
    type('.');
    fireEvent(input(), 'blur');
    expect(input()).toHaveDisplayValue('4.75');
  });

  test('is the one on screen when the order goes out, and none when there is none', () => {
    const taken: (number | null)[] = [];
    fireEvent(input(), 'focus');
    // "0" is raised to the lowest price, 0.01. The empty text gives null, and the field goes back
    // to showing 0.01.
    for (const text of ['0', '']) {
      type(text);
      act(() => void taken.push(field!.commitLatest()));
      expect(input()).toHaveDisplayValue('0.01');
    }
    expect(taken).toEqual([0.01, null]);
  });

  test('moves by a step from what was typed', () => {
    fireEvent(input(), 'focus');
    type('7');
    fireEvent.press(screen.getByRole('button', { name: 'Increase price' }));
    expect(input()).toHaveDisplayValue('7.01');
    expect(prices.at(-1)).toBe(7.01);
  });

  test('follows the circling finger, with one tap in the hand for each price', () => {
    act(() => moveMark(6));
    // A point on a circle of radius 40 around the place where the finger came down, as a pan
    // gesture reports it.
    const at = (degrees: number) => {
      const angle = (degrees * Math.PI) / 180;
      return { translationX: 40 * Math.cos(angle), translationY: 40 * Math.sin(angle) };
    };
    const circle = (...degrees: number[]) => {
      fireGestureHandler(getByGestureTestId('scrub'), [
        { state: State.BEGAN, translationX: 0, translationY: 0 },
        { state: State.ACTIVE, translationX: 0, translationY: 0 },
        ...degrees.map(at),
        { state: State.END },
      ]);
      act(() => jest.advanceTimersByTime(100));
    };
    // The first 6 is the unchanged price being taken over, without a tap. From 170 to 190 degrees
    // is a turn of 20 and gives one tick, although the angle changes sign at 180; 230 makes it 60
    // and four ticks. The small moves to 175 and 232 add nothing.
    circle(170, 175, 190, 230, 232);
    expect(prices).toEqual([6, 6.01, 6.04]);
    expect(Haptics.selectionAsync).toHaveBeenCalledTimes(2);

    prices.length = 0;
    fireEvent(input(), 'focus');
    // Emptied again because the focus itself reports a price.
    prices.length = 0;
    circle(0, 90, 180); // a text that is being typed stays
    expect(prices).toEqual([]);
  });
});

describe('the trigger price', () => {
  const setPrice = jest.fn();
  let restore: () => void;
  function Owner({ automationNo }: { automationNo: string | null }) {
    const [price, setLegPrice] = useState(5.1);
    restore = () => setLegPrice(4.2);
    const leg: AutomationLegState = { enabled: true, price, shares: 10, automationNo, status: null };
    const automations = {
      visible: true,
      bookProfit: leg,
      // Records the price and also hands it back to the leg, so the text has to survive its own
      // redraw.
      setPrice: (_kind: string, next: number) => {
        setPrice(next);
        setLegPrice(next);
      },
    } as unknown as ReturnType<typeof useTradeAutomations>;
    return <TradeAutomations automations={automations} only="book_profit" />;
  }
  const type = () => {
    for (const text of ['', '0', '6', '6.', '6.2', '6.25']) {
      fireEvent.changeText(screen.getByLabelText('Price ₹'), text);
      expect(screen.getByLabelText('Price ₹')).toHaveDisplayValue(text);
    }
  };

  test('of a buy is taken at every key, and the text stays as typed', () => {
    draw(<Owner automationNo={null} />);
    type();
    // The empty text and "0" are no prices, and "6." repeats the 6 before it.
    expect(setPrice.mock.calls.flat()).toEqual([6, 6.2, 6.25]);
  });

  test('of a leg that the server has is taken once it is whole, also when its sheet is closed', () => {
    const { unmount } = draw(<Owner automationNo="A1" />);
    type();
    act(restore); // an earlier change has been refused
    expect(screen.getByLabelText('Price ₹')).toHaveDisplayValue('6.25');
    expect(setPrice).not.toHaveBeenCalled();
    // Nothing has been sent up to here; taking the view away sends the last text, once, and not
    // the restored 4.2.
    unmount();
    expect(setPrice.mock.calls.flat()).toEqual([6.25]);
  });
});

// Twelve is the odd one: 12 AM is hour 0 and 12 PM stays 12, while other PM hours gain 12.
test.each([
  [12, 'AM', 0],
  [1, 'AM', 1],
  [12, 'PM', 12],
  [11, 'PM', 23],
] as const)('%i %s is %i o’clock', (hour, period, hours) => {
  expect(timeOfDay(new Date(2028, 0, 7), hour, 5, period)).toEqual(new Date(2028, 0, 7, hours, 5));
});
