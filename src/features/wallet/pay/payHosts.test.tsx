/*
 * Renders the hosts of the payment page and of payment returns around a few small routes, and
 * plays the part of the phone. The WebView is mocked as a plain view that keeps its props, so a
 * test finds it by its label and calls its handlers as the native side would. Pages are opened
 * through `openCheckout`, whose promise tells how they ended. Time is moved by hand inside `act`,
 * which also lets promises and renders settle.
 */
import { router, Stack } from 'expo-router';
import { act, fireEvent, renderRouter, screen } from 'expo-router/testing-library';
import { Keyboard, type KeyboardEvent, Linking, StyleSheet, Text } from 'react-native';

import { serve } from '@/auth/fakeServer.fixture';
import { appPath } from '@/navigation/links';
import { Providers } from '@/shell/Providers';

import { InAppCheckoutHost } from './InAppCheckoutHost';
import { openCheckout } from './inAppCheckout';
import { readPayAttempt, rememberPayAttempt } from './payAttempt';
import { PayReturnHost } from './PayReturnHost';
import { WalletReturnScreen } from './WalletReturnScreen';

/**
 * Jest lifts the mock below above the imports and lets its factory use outer variables whose names
 * begin with `mock`. This one is read at render, when it has its value.
 */
const mockGoBack = jest.fn();
jest.mock('react-native-webview', () => {
  const { useImperativeHandle } = jest.requireActual<typeof import('react')>('react');
  const { View } = jest.requireActual<typeof import('react-native')>('react-native');
  function WebView({ ref, ...props }: { ref: React.Ref<{ goBack: () => void }> }) {
    // The host steps back through the ref, so the mock has to offer `goBack` there.
    useImperativeHandle(ref, () => ({ goBack: mockGoBack }));
    return <View {...props} />;
  }
  return { WebView };
});

const PAGE = 'https://pay.example/1';
/**
 * Carries the same intent as `remember` stores; with another one, no payment would be claimed.
 */
const BACK = 'http://localhost:8787/wallet?intent=i-1&status=failed';

const ROUTES = {
  _layout: () => (
    <Providers>
      <Stack />
      <InAppCheckoutHost />
      <PayReturnHost />
    </Providers>
  ),
  index: () => <Text>home</Text>,
  wallet: WalletReturnScreen,
  '(tabs)/profile': () => <Text>the profile</Text>,
};

const pass = (ms: number) => act(async () => jest.advanceTimersByTime(ms));
async function open(initialUrl: string) {
  const app = renderRouter(ROUTES, { initialUrl });
  await pass(0);
  await pass(100);
  return app;
}
/** Tells how the page ended. */
async function showPage() {
  const end = jest.fn();
  // Not awaited, since the promise stays open as long as the page is on show; `end` receives the
  // result.
  await act(async () => void openCheckout(PAGE).then(end));
  return end;
}
const remember = () =>
  rememberPayAttempt({ intentId: 'i-1', direction: 'payin', balanceBefore: 0, amount: 500 });

beforeEach(() => void serve({}));

test('the payment page leads to payment apps and back to us, and nowhere else unseen', async () => {
  // A phone without the payment app: the rejection must not disturb the page.
  const openURL = jest.spyOn(Linking, 'openURL').mockRejectedValue(new Error('no such app'));
  await open('/');
  const end = await showPage();
  const page = screen.getByTestId('payment page');
  // The answer decides whether the WebView loads the address itself.
  const mayGo = (url: string): boolean => page.props.onShouldStartLoadWithRequest({ url });
  const back = screen.getByRole('button', { name: 'Go back' });
  expect(screen.getByText('pay.example')).toBeOnTheScreen();
  expect(back).toBeDisabled();

  // Plain http is refused outright, while the upi address is refused to the page but handed to the
  // phone.
  expect([mayGo('https://bank.example'), mayGo('http://bank.example'), mayGo('upi://pay?pa=a@b')]).toEqual([
    true,
    false,
    false,
  ]);
  expect(openURL.mock.calls).toEqual([['upi://pay?pa=a@b']]);
  act(() => void page.props.onNavigationStateChange({ url: 'https://bank.example/3ds', canGoBack: true }));
  expect(screen.getByText('bank.example')).toBeOnTheScreen();
  expect(back).toBeEnabled();

  // The way back is caught before it loads: the answer is false, and the checkout ends with what
  // the address says.
  await act(async () => expect(mayGo(BACK)).toBe(false));
  expect(end).toHaveBeenCalledWith({ type: 'return', intent: 'i-1', status: 'failed' });
  expect(screen.queryByTestId('payment page')).toBeNull();
});

test('after a visit to a payment app the page is there again, and sends nobody to pay twice', async () => {
  const openURL = jest.spyOn(Linking, 'openURL').mockReset().mockResolvedValue(true);
  await open('/');
  await showPage();
  const page = () => screen.getByTestId('payment page');
  // Clears the earlier calls first, so the answer concerns this attempt alone.
  const opensApp = () => {
    openURL.mockClear();
    page().props.onShouldStartLoadWithRequest({ url: 'upi://pay?pa=a@b' });
    return openURL.mock.calls.length === 1;
  };
  expect(opensApp()).toBe(true);

  // The phone was too busy to wait for our answer.
  const endThere = async (canGoBack: boolean, next?: string) => {
    const failed = { url: 'upi://pay?pa=a@b', canGoBack };
    act(() => {
      page().props.onNavigationStateChange(failed);
      page().props.onError({ nativeEvent: failed });
      if (next) page().props.onNavigationStateChange({ url: next, canGoBack: true });
    });
    await pass(500);
  };
  await endThere(true, 'https://pay.example/2'); // the user has stepped back already
  expect(mockGoBack).not.toHaveBeenCalled();
  await endThere(true);
  expect(mockGoBack).toHaveBeenCalledTimes(1);
  expect(screen.getByText('pay.example')).toBeOnTheScreen();
  expect(opensApp()).toBe(false);

  // With no page to step back to, or with its process gone, the view has to be mounted anew at the
  // first address. That reload could ask for the payment app again by itself, so it stays blocked
  // until the user touches the page.
  for (const lose of [
    () => endThere(false),
    async () => act(() => void page().props.onRenderProcessGone()),
  ]) {
    const lost = page();
    await lose();
    expect(page()).not.toBe(lost);
    expect(page().props.source).toEqual({ uri: PAGE });
    expect(opensApp()).toBe(false);
  }

  fireEvent(page(), 'touchStart');
  expect(opensApp()).toBe(true);
});

test('the keyboard covers nothing of the payment page', async () => {
  const listen = jest.spyOn(Keyboard, 'addListener');
  await open('/');
  await showPage();
  // The latest listener is taken, as others may have been added before the page came up.
  const [, show] = listen.mock.calls.findLast(([event]) => event === 'keyboardDidShow')!;
  act(() => show({ endCoordinates: { height: 300 } } as KeyboardEvent));
  let bottom = 0;
  // Any view around the page may make the room, so the bottom paddings of all its ancestors are
  // added up.
  for (let view = screen.getByTestId('payment page').parent; view; view = view.parent)
    bottom += StyleSheet.flatten(view.props.style)?.paddingBottom ?? 0;
  expect(bottom).toBeGreaterThanOrEqual(300);
});

test('a return that a form has sent, and the close button, end the page too', async () => {
  await open('/');
  const first = await showPage();
  // Here the load was not asked about beforehand; the navigation report alone has to end the page.
  await act(async () => screen.getByTestId('payment page').props.onNavigationStateChange({ url: BACK }));
  expect(first).toHaveBeenCalledWith({ type: 'return', intent: 'i-1', status: 'failed' });

  const second = await showPage();
  fireEvent.press(screen.getByRole('button', { name: 'Close' }));
  await pass(0);
  expect(second).toHaveBeenCalledWith({ type: 'dismiss' });
});

test('a link from outside settles the payment and leads to the profile', async () => {
  const app = await open('/');
  // Has to come before the link, which settles a payment only if its intent is the remembered one.
  remember();
  act(() => router.push(appPath('/wallet?intent=i-1&status=failed')));
  await pass(100);
  expect(app.getPathname()).toBe('/profile');
  expect(screen.getByText('Payment not completed.')).toBeOnTheScreen();
  expect(readPayAttempt()).toBeNull();
});

test('a payment that nobody has settled is, once the user looks for its money', async () => {
  // No page was opened and no status came, so the payment is settled as pending, which reads as
  // waiting.
  remember();
  await open('/profile');
  expect(screen.getByText('Waiting for confirmation.')).toBeOnTheScreen();
});
