/*
 * Runs the toast provider inside a real router and store, and checks where a toast stands, how
 * several follow each other, and what a maintenance screen and the end of a session do to them.
 * Each test mounts the same root layout around small pages and raises toasts through the context
 * or the realtime bridge. Time moves by hand, so a toast leaves only when a test lets its time
 * pass.
 */
import { ThemeProvider } from '@shopify/restyle';
import { act, screen } from '@testing-library/react-native';
import { Slot } from 'expo-router';
import { renderRouter } from 'expo-router/testing-library';
import { useEffect } from 'react';
import { Pressable, StyleSheet } from 'react-native';
import { SafeAreaProvider } from 'react-native-safe-area-context';

import { clearMaintenanceGate, setMaintenanceGate } from '@/core/maintenanceGate';
import { clearUserMemories } from '@/core/session';
import { type ToastApi, useToast } from '@/core/show';
import { store } from '@/core/store';
import { StoreProviders } from '@/core/store/StoreProviders';
import { uiActions } from '@/core/store/ui';
import { TOAST_MS } from '@/core/toastQueue';
import * as userChannel from '@/realtime/userChannel';
import { lightTheme } from '@/theme/theme';

import { ToastProvider } from './ToastProvider';

/**
 * Fixed insets keep the expected places exact: the 24 at the bottom is part of the sums in the
 * table below.
 */
const metrics = {
  frame: { x: 0, y: 0, width: 393, height: 852 },
  insets: { top: 0, right: 0, bottom: 24, left: 0 },
};

const Root = () => (
  <StoreProviders>
    <ThemeProvider theme={lightTheme}>
      <SafeAreaProvider initialMetrics={metrics}>
        <ToastProvider>
          <Slot />
        </ToastProvider>
      </SafeAreaProvider>
    </ThemeProvider>
  </StoreProviders>
);

function Page() {
  const { show } = useToast();
  return <Pressable role="button" onPress={() => show('Order placed')} />;
}

const { setTabPinnedFooterHeight, setToastBottomAnchorHeight } = uiActions;

// The last number is the distance from the bottom edge. A pushed screen gives 24 + 16 = 40, though
// a footer height of 60 is set, since that counts only with a tab bar. A tab gives 24 + 60 + 8 and
// the bar's own 56, so 148. An anchor of 100 wins over all that and gives 100 + 8 = 108.
test.each([
  ['a pushed screen', '/order', 0, 40],
  ['a tab, above its bar and what it pins there', '/wallet', 0, 148],
  ['a tab of the fantasy area', '/fantasy/more', 0, 148],
  ['a screen with a bar of its own, wherever it is', '/wallet', 100, 108],
])('a toast on %s', (_case, initialUrl, anchor, bottom) => {
  // The group in brackets is no part of the address, but it is among the route's segments, and by
  // it the provider knows that there is a tab bar.
  const pages = { order: Page, '(tabs)/wallet': Page, 'fantasy/(tabs)/more': Page };
  renderRouter({ _layout: Root, ...pages }, { initialUrl });
  act(() => {
    store.dispatch(setTabPinnedFooterHeight(60));
    store.dispatch(setToastBottomAnchorHeight(anchor));
  });
  act(() => void screen.getByRole('button').props.onClick({ nativeEvent: {} }));
  screen.getByText('Order placed');
  const toast = screen.getByTestId('toast');
  expect(StyleSheet.flatten(toast.props.style)).toMatchObject({ bottom });
});

const pass = (ms: number) => act(() => jest.advanceTimersByTime(ms));

test('three orders that are filled in one go are told one after another', () => {
  const register = jest.spyOn(userChannel, 'registerUserEventToastBridge');
  renderRouter({ _layout: Root, order: Page }, { initialUrl: '/order' });
  const fills = ['Filled 1', 'Filled 2', 'Filled 3'];
  // The provider hands its bridge to this function in an effect, so the last call holds the live
  // one.
  act(() => fills.forEach((fill) => register.mock.lastCall?.[0]?.show(fill, 'success')));
  for (const fill of fills) {
    screen.getByText(fill);
    pass(TOAST_MS);
  }
});

test('what was told as the maintenance screen came up is told again when it goes', () => {
  renderRouter({ _layout: Root, order: Page }, { initialUrl: '/order' });
  act(() => void screen.getByRole('button').props.onClick({ nativeEvent: {} }));
  pass(100);
  act(() => setMaintenanceGate({ active: true, notice: null }));
  // An hour is far longer than a toast stays, so this shows that its time does not run while it is
  // covered.
  pass(3_600_000);
  expect(screen.queryByText('Order placed')).toBeNull();
  act(() => clearMaintenanceGate());
  screen.getByText('Order placed');
});

test('no toast outlives its session, also not one that comes late', () => {
  const apis: ToastApi[] = [];
  const Screen = () => {
    const api = useToast();
    // The provider makes a new api for each session, so the list gets a second entry once the
    // memories are cleared.
    useEffect(() => void apis.push(api), [api]);
    return null;
  };
  renderRouter({ _layout: Root, order: Screen }, { initialUrl: '/order' });
  act(() => apis[0]?.show('Order placed'));
  screen.getByText('Order placed');
  act(clearUserMemories);
  // The first api still belongs to the session that ended, and its request is dropped.
  act(() => apis[0]?.show('Order filled'));
  expect(screen.queryByText(/^Order/)).toBeNull();
  act(() => apis[1]?.show('Welcome'));
  screen.getByText('Welcome');
});
