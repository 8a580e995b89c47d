import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { type ReactElement, useState } from 'react';
import { StyleSheet } from 'react-native';

import { makeStore } from '@/core/store';
import { setTheme } from '@/core/store/preferences';
import { StoreProviders } from '@/core/store/StoreProviders';
import { initI18n } from '@/i18n';
import { VelunThemeProvider } from '@/theme/VelunThemeProvider';

import { OtpInput } from './OtpInput';
import { SegmentedControl } from './SegmentedControl';
import { ThemeToggle } from './ThemeToggle';

jest.mock('expo-font', () => ({ useFonts: () => [true, null] }));

beforeAll(() => initI18n('en'));

function draw(element: ReactElement) {
  const store = makeStore();
  render(
    <StoreProviders store={store}>
      <VelunThemeProvider>{element}</VelunThemeProvider>
    </StoreProviders>,
  );
  return store;
}

describe('code input', () => {
  const onFilled = jest.fn();
  beforeEach(() => onFilled.mockClear());

  function Code({ start = '', masked = false }) {
    const [value, setValue] = useState(start);
    return <OtpInput value={value} onChange={setValue} onFilled={onFilled} masked={masked} />;
  }
  const type = (text: string) => fireEvent.changeText(screen.getByLabelText(/^Enter/), text);
  const cells = () =>
    screen.getAllByTestId('cell', { includeHiddenElements: true }).map((cell) => {
      const [text] = cell.findAllByType('Text' as never);
      return text?.props.children ?? '';
    });

  test.each(['12-34 56', '१२३૪૫૬'])('the pasted code %s fills it at once', (code) => {
    draw(<Code />);
    type(code);
    expect(cells().join('')).toBe('123456');
    expect(onFilled.mock.calls).toEqual([['123456']]);
  });

  test('a digit too many does not send the code again, a corrected one does', () => {
    draw(<Code start="12345" />);
    type('123456');
    type('1234567');
    expect(onFilled).toHaveBeenCalledTimes(1);
    type('12345');
    type('123456');
    expect(onFilled).toHaveBeenCalledTimes(2);
  });

  test('a code that is cleared at once can be pasted again', () => {
    function Asked() {
      const [value, setValue] = useState('');
      const ask = (code: string) => {
        onFilled(code);
        setValue('');
      };
      return <OtpInput value={value} onChange={setValue} onFilled={ask} />;
    }
    draw(<Asked />);
    type('123456');
    type('123456');
    expect(onFilled).toHaveBeenCalledTimes(2);
  });

  test('a PIN shows no digit', () => {
    draw(<Code start="12" masked />);
    expect(cells()).toEqual(['•', '•', '', '', '', '']);
    expect(screen.getByLabelText('Enter your PIN').props).toMatchObject({ secureTextEntry: true });
  });
});

const measure = (row: string, width: number) =>
  fireEvent(screen.getByTestId(row), 'layout', {
    nativeEvent: { layout: { width, height: 42, x: 0, y: 0 } },
  });
const pass = (ms: number) => act(() => jest.advanceTimersByTime(ms));
function placeOf(testID: string) {
  const { style, jestAnimatedStyle } = screen.getByTestId(testID).props;
  const [{ translateX = 0 } = {}] = jestAnimatedStyle.value.transform ?? [];
  return StyleSheet.flatten(style).marginLeft + translateX;
}

test('the indicator stands in place when first laid out, and slides from then on', () => {
  const options = ['1D', '1W', '1M'].map((label) => ({ value: label, label }));
  function Ranges() {
    const [value, setValue] = useState('1M');
    return <SegmentedControl options={options} value={value} onChange={setValue} />;
  }
  draw(<Ranges />);
  expect(screen.queryByTestId('indicator')).toBeNull();
  measure('segments', 300);
  expect(placeOf('indicator')).toBeCloseTo(197.33, 1);

  fireEvent.press(screen.getByRole('tab', { name: '1D' }));
  expect(screen.getByRole('tab', { name: '1D' })).toBeSelected();
  pass(64);
  expect(placeOf('indicator')).toBeGreaterThan(0);
  expect(placeOf('indicator')).toBeLessThan(197);
  pass(300);
  expect(placeOf('indicator')).toBe(0);

  // Android draws a shadow around whatever is raised, and only the indicator has one.
  const raised = screen.UNSAFE_root.findAll(
    ({ type, props }) => typeof type === 'string' && Number(StyleSheet.flatten(props.style)?.elevation) > 0,
  );
  expect(raised.map(({ props }) => props.testID)).toEqual(['indicator']);
});

test('the theme toggle stores the choice and follows one made elsewhere', () => {
  const store = draw(<ThemeToggle />);
  measure('track', 344);
  expect(placeOf('highlight')).toBeCloseTo(113.33, 1);
  fireEvent.press(screen.getByRole('button', { name: 'Dark mode' }));
  expect(store.getState().preferences.theme).toBe('dark');
  pass(300);
  expect(placeOf('highlight')).toBeCloseTo(226.67, 1);

  act(() => void store.dispatch(setTheme('system')));
  expect(screen.getByRole('button', { name: 'Auto mode' })).toBeSelected();
  pass(300);
  expect(placeOf('highlight')).toBe(0);
});
