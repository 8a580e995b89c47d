/*
 * Renders the provider with a real store and mocked fonts and system colour scheme, and checks
 * which theme reaches a page below it. The page shows its background colour as text, which tells
 * light from dark, and collects every theme object it was given.
 */
import { act, render, screen } from '@testing-library/react-native';
import { useFonts } from 'expo-font';
import { Text, useColorScheme } from 'react-native';

import { makeStore } from '@/core/store';
import { setTheme, type ThemePreference } from '@/core/store/preferences';
import { StoreProviders } from '@/core/store/StoreProviders';

import { type Theme, useTheme } from './theme';
import { VelunThemeProvider } from './VelunThemeProvider';

jest.mock('expo-font', () => ({ useFonts: jest.fn() }));

/**
 * jest.mocked changes the type alone, so both hooks must already be mocks by then.
 */
const fonts = jest.mocked(useFonts);
const systemScheme = jest.mocked(useColorScheme);
const seen: Theme[] = [];

function Page() {
  const theme = useTheme();
  seen.push(theme);
  return <Text>{theme.colors.surfacePage}</Text>;
}

const LIGHT = '#FAFAFB';
const DARK = '#0E121A';

function open(preference: ThemePreference) {
  const store = makeStore();
  store.dispatch(setTheme(preference));
  // Builds new elements on each call; React could skip a rerender with the very same element, and
  // a changed mock would go unnoticed.
  const app = () => (
    <StoreProviders store={store}>
      <VelunThemeProvider>
        <Page />
      </VelunThemeProvider>
    </StoreProviders>
  );
  const { rerender } = render(app());
  return { store, drawAgain: () => rerender(app()) };
}

beforeEach(() => {
  seen.length = 0;
  fonts.mockReturnValue([true, null]);
  systemScheme.mockReturnValue('light');
});

test('"system" follows the phone while the app runs', () => {
  // A phone that reports no scheme counts as light.
  systemScheme.mockReturnValue(null as never);
  const { drawAgain } = open('system');
  screen.getByText(LIGHT);
  systemScheme.mockReturnValue('dark');
  drawAgain();
  screen.getByText(DARK);
});

test('a choice holds against the phone, until the user makes another', () => {
  systemScheme.mockReturnValue('dark');
  const { store } = open('light');
  screen.getByText(LIGHT);
  act(() => void store.dispatch(setTheme('dark')));
  screen.getByText(DARK);
});

test('drawing again keeps the theme object', () => {
  const { drawAgain } = open('light');
  drawAgain();
  expect(seen.length).toBeGreaterThan(1);
  // A Set compares by identity, so an equal but rebuilt theme would fail here.
  expect(new Set(seen).size).toBe(1);
});

test('waits for the fonts, but not for one that cannot be had', () => {
  fonts.mockReturnValue([false, null]);
  const { drawAgain } = open('light');
  expect(screen.toJSON()).toBeNull();
  // Still not loaded, but with an error: the app opens in the system's face, where the weight
  // stays and the family is gone.
  fonts.mockReturnValue([false, new Error('404')]);
  drawAgain();
  screen.getByText(LIGHT);
  expect(seen.at(-1)?.textVariants.h1).toMatchObject({ fontWeight: '600', fontSize: expect.any(Number) });
  expect(seen.at(-1)?.textVariants.h1.fontFamily).toBeUndefined();
});
