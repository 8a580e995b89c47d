/*
 * Renders PinLoginScreen with the store, theme and toast context it needs, on a small phone with a
 * device already remembered. One test opens the keyboard after a wrong PIN and looks at what is
 * left on the screen; the other switches languages, also faster than their texts arrive.
 */
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { DeviceEventEmitter, ScrollView } from 'react-native';
import { SafeAreaProvider } from 'react-native-safe-area-context';

import { serve } from '@/auth/fakeServer.fixture';
import { rememberedPinDevice, setRememberedPinDevice } from '@/auth/pinDevice';
import { ToastContext } from '@/core/show';
import { store } from '@/core/store';
import { setLocale } from '@/core/store/preferences';
import { StoreProviders } from '@/core/store/StoreProviders';
import { i18n, initI18n } from '@/i18n';
import { VelunThemeProvider } from '@/theme/VelunThemeProvider';

import { PinLoginScreen } from './PinLoginScreen';

const PHONE = {
  frame: { x: 0, y: 0, width: 360, height: 640 },
  insets: { top: 24, left: 0, right: 0, bottom: 24 },
};

/**
 * The device has to be stored before the render, as the screen redirects without one. Waiting for
 * the greeting makes sure that it has been read.
 */
async function open() {
  await initI18n('en');
  await setRememberedPinDevice(rememberedPinDevice('key', 60, '+91 ••••••3210'));
  render(
    <StoreProviders>
      <VelunThemeProvider>
        <SafeAreaProvider initialMetrics={PHONE}>
          <ToastContext value={{ show: jest.fn(), showWithAction: jest.fn() }}>
            <PinLoginScreen />
          </ToastContext>
        </SafeAreaProvider>
      </VelunThemeProvider>
    </StoreProviders>,
  );
  await screen.findByText('Welcome back');
}

test('what was wrong with the PIN, and the way out, have the room above the open keyboard', async () => {
  const showEnd = jest.spyOn(ScrollView.prototype, 'scrollToEnd');
  serve({ 'POST /v1/auth/pin/login': { status: 401, body: { code: 'pin_incorrect', attemptsLeft: 4 } } });
  await open();
  // Nobody presses Continue here: the fourth digit alone has to send the PIN.
  fireEvent.changeText(screen.getByLabelText('Enter your PIN'), '0000');
  await screen.findByText('Incorrect PIN. 4 attempts remaining.');
  screen.getByText('Continue');
  const endCoordinates = { screenX: 0, screenY: 326, width: 360, height: 290 };
  // No real keyboard opens in a test, so its event is emitted by hand; a height above 0 makes the
  // screen hide the button.
  act(() => DeviceEventEmitter.emit('keyboardDidShow', { duration: 0, endCoordinates }));
  screen.getByText('Forgot PIN?');
  expect(screen.queryByText('Continue')).toBeNull();
  // Nothing is laid out here either, so the event that makes the screen scroll is fired by hand.
  fireEvent(screen.UNSAFE_getByType(ScrollView), 'layout');
  expect(showEnd).toHaveBeenCalled(); // there may be room for nothing else
});

test('the language that is shown is marked, and one whose texts did not arrive can be chosen again', async () => {
  // The store now says Hindi while open() starts the texts in English. The mark must follow the
  // texts, and a press on Hindi must load them although the store has that choice already.
  store.dispatch(setLocale('hi'));
  await open();
  expect(screen.getByRole('radio', { name: 'English' })).toBeChecked();
  const press = (name: string) => fireEvent.press(screen.getByRole('radio', { name }));
  await act(async () => press('हिन्दी'));
  expect(i18n.language).toBe('hi');
  await act(async () => {
    press('ગુજરાતી');
    press('हिन्दी'); // no, after all, while the texts are on their way
  });
  expect(i18n.language).toBe('hi');
});
