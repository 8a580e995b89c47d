import { ThemeProvider } from '@shopify/restyle';
import { act, screen } from '@testing-library/react-native';
import { Slot } from 'expo-router';
import { renderRouter } from 'expo-router/testing-library';
import { Pressable, StyleSheet } from 'react-native';
import { SafeAreaProvider } from 'react-native-safe-area-context';

import { useToast } from '@/core/show';
import { store } from '@/core/store';
import { StoreProviders } from '@/core/store/StoreProviders';
import { uiActions } from '@/core/store/ui';
import { lightTheme } from '@/theme/theme';

import { ToastProvider } from './ToastProvider';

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

test.each([
  ['a pushed screen', '/order', 0, 40],
  ['a tab, above its bar and what it pins there', '/wallet', 0, 148],
  ['a screen with a bar of its own, wherever it is', '/wallet', 100, 108],
])('a toast on %s', (_case, initialUrl, anchor, bottom) => {
  renderRouter({ _layout: Root, order: Page, '(tabs)/wallet': Page }, { initialUrl });
  act(() => {
    store.dispatch(setTabPinnedFooterHeight(60));
    store.dispatch(setToastBottomAnchorHeight(anchor));
  });
  act(() => void screen.getByRole('button').props.onClick({ nativeEvent: {} }));
  screen.getByText('Order placed');
  const host = screen.getByTestId('toasts');
  expect(StyleSheet.flatten(host.props.style)).toMatchObject({ bottom });
});
