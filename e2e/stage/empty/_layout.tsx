/*
 * Sets up a store, a theme and translations with next to nothing in them, and nests their
 * providers around a headerless stack. The three are made when the module loads, before the first
 * render, so they exist once however often the layout renders.
 */
import { BottomSheetModalProvider } from '@gorhom/bottom-sheet';
import { combineReducers, configureStore } from '@reduxjs/toolkit';
import { createApi, fetchBaseQuery } from '@reduxjs/toolkit/query/react';
import { createTheme, ThemeProvider } from '@shopify/restyle';
import { Stack } from 'expo-router';
import i18next from 'i18next';
import { I18nextProvider, initReactI18next } from 'react-i18next';
import { GestureHandlerRootView } from 'react-native-gesture-handler';
import { SafeAreaProvider } from 'react-native-safe-area-context';
import { Provider } from 'react-redux';

/**
 * With no endpoints it sends no requests, but its reducer and middleware still run.
 */
const api = createApi({ baseQuery: fetchBaseQuery(), endpoints: () => ({}) });
const store = configureStore({
  reducer: combineReducers({ [api.reducerPath]: api.reducer }),
  // Added to the default middleware, not put in their place; RTK Query needs its own for caching
  // and subscriptions.
  middleware: (defaults) => defaults().concat(api.middleware),
});
const theme = createTheme({
  colors: { ink: '#000000' },
  spacing: {},
  breakpoints: {},
  textVariants: { defaults: {} },
});
// The texts are given inline, so nothing is fetched. `void` marks the promise as deliberately not
// awaited.
void i18next
  .use(initReactI18next)
  .init({ lng: 'en', resources: { en: { translation: { ready: 'Ready' } } } });

/** What any app on these libraries loads and runs before its first screen, for comparison with ours. */
export default function EmptyLayout() {
  return (
    <Provider store={store}>
      <ThemeProvider theme={theme}>
        <GestureHandlerRootView style={{ flex: 1 }}>
          <SafeAreaProvider>
            <I18nextProvider i18n={i18next}>
              <BottomSheetModalProvider>
                <Stack screenOptions={{ headerShown: false }} />
              </BottomSheetModalProvider>
            </I18nextProvider>
          </SafeAreaProvider>
        </GestureHandlerRootView>
      </ThemeProvider>
    </Provider>
  );
}
