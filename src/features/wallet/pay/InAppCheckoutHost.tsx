import { type ReactNode, useRef, useState, useSyncExternalStore } from 'react';
import { useTranslation } from 'react-i18next';
import { Linking, Pressable, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { WebView, type WebViewNavigation } from 'react-native-webview';

import { useRs } from '@/theme/theme';
import { Spinner } from '@/ui/feedback/Spinner';
import { useKeyboardHeight } from '@/ui/frames/useKeyboardHeight';
import type { IconName } from '@/ui/iconGlyphs';
import { Box, Icon, Text } from '@/ui/primitives';
import { Dialog } from '@/ui/sheets/Dialog';

import { checkoutHost, classifyCheckoutNavigation, isPayReturn, isSafeCheckout } from './checkoutAddress';
import {
  dismissInAppCheckout,
  readInAppCheckoutUrl,
  returnFromInAppCheckout,
  subscribeInAppCheckout,
} from './inAppCheckout';
import { payReturnUrl } from './payReturnUrl';

const EVERY_ORIGIN = ['*'];
const BUTTON_SIZE = 40;
/** The phone's code for an address that no page has, such as one of a payment app. */
const ERROR_UNSUPPORTED_SCHEME = -10;
/** By then the failed address stands in the page's history, and the step back leads to the page before it. */
const STEP_BACK_MS = 500;

/** Shows the provider's payment page over the whole app. */
export function InAppCheckoutHost() {
  const url = useSyncExternalStore(subscribeInAppCheckout, readInAppCheckoutUrl, readInAppCheckoutUrl);
  if (url === null) return null;
  return (
    <Dialog
      visible
      transparent
      animationType="slide"
      statusBarTranslucent
      navigationBarTranslucent
      onRequestClose={dismissInAppCheckout}
    >
      <CheckoutSheet key={url} url={url} />
    </Dialog>
  );
}

const classify = (url: string) => classifyCheckoutNavigation(url, payReturnUrl(), isSafeCheckout(url));

function CheckoutSheet({ url }: { url: string }) {
  const { t } = useTranslation();
  const rs = useRs();
  const insets = useSafeAreaInsets();
  const page = useRef<WebView>(null);
  const [host, setHost] = useState(() => checkoutHost(url));
  const [canGoBack, setCanGoBack] = useState(false);
  const [restarts, setRestarts] = useState(0);
  const keyboardHeight = useKeyboardHeight(true);
  const lastApp = useRef<string | null>(null);
  const now = useRef<WebViewNavigation>(null);

  /** Once for each touch: a page that is loaded anew would send somebody who has just paid there to pay again. */
  const openApp = (address: string) => {
    if (address === lastApp.current) return;
    lastApp.current = address;
    // Without that app nothing happens, and the page offers other ways to pay.
    Linking.openURL(address).catch(() => {});
  };

  /** Decides about an address before the page goes there. */
  const mayLoad = (next: string): boolean => {
    const navigation = classify(next);
    if (navigation.kind === 'return') returnFromInAppCheckout(next);
    if (navigation.kind === 'external') openApp(navigation.url);
    return navigation.kind === 'load';
  };

  /** The phone takes the page's memory away while another app is in front. */
  const startAnew = () => {
    setRestarts((count) => count + 1);
    setHost(checkoutHost(url));
    setCanGoBack(false);
  };

  /** A busy phone doesn't wait for that decision, and the page ends at the address of the app. */
  const leaveDeadEnd = (failed: string) => {
    if (classify(failed).kind !== 'external') return;
    setTimeout(() => {
      if (now.current && classify(now.current.url).kind !== 'external') return; // the user was quicker
      // A page that goes there while it still loads leaves no step in the history.
      if (now.current?.canGoBack) page.current?.goBack();
      else startAnew();
    }, STEP_BACK_MS);
  };

  const follow = (next: WebViewNavigation) => {
    now.current = next;
    // The phone doesn't ask about pages that a form is sent to, and some providers send the user back by one.
    if (isPayReturn(next.url, payReturnUrl())) returnFromInAppCheckout(next.url);
    if (classify(next.url).kind !== 'external') setHost((last) => checkoutHost(next.url) ?? last);
    setCanGoBack(next.canGoBack);
  };

  return (
    <View style={[styles.backdrop, { paddingTop: insets.top + 8 }]}>
      <Box
        flex={1}
        backgroundColor="surfacePage"
        style={[styles.panel, { paddingBottom: insets.bottom + keyboardHeight }]}
      >
        <Box flexDirection="row" alignItems="center" padding="space2" gap="space2">
          <RoundButton icon="close" label={t('common.close')} onPress={dismissInAppCheckout} />
          <Text variant="cardTitle" flex={1} textAlign="center" numberOfLines={1}>
            {host}
          </Text>
          <View style={{ width: rs(BUTTON_SIZE) }} />
        </Box>
        <View style={styles.page} onTouchStart={() => (lastApp.current = null)}>
          <WebView
            key={restarts}
            ref={page}
            testID="payment page"
            source={{ uri: url }}
            originWhitelist={EVERY_ORIGIN}
            onShouldStartLoadWithRequest={(next) => mayLoad(next.url)}
            onNavigationStateChange={follow}
            onError={({ nativeEvent }) => leaveDeadEnd(nativeEvent.url)}
            onRenderProcessGone={startAnew}
            setSupportMultipleWindows={false}
            incognito
            startInLoadingState
            renderLoading={() => (
              <Cover>
                <Spinner />
              </Cover>
            )}
            renderError={(_domain, code) => (
              <Cover>
                {code === ERROR_UNSUPPORTED_SCHEME ? (
                  <Spinner />
                ) : (
                  <Text variant="body" textAlign="center">
                    {t('common.networkRequestFailed')}
                  </Text>
                )}
              </Cover>
            )}
          />
        </View>
        <Box flexDirection="row" justifyContent="space-between" padding="space2">
          <RoundButton
            icon="chevLeft"
            label={t('common.goBack')}
            disabled={!canGoBack}
            onPress={() => page.current?.goBack()}
          />
          <RoundButton icon="reload" label={t('common.retry')} onPress={() => page.current?.reload()} />
        </Box>
      </Box>
    </View>
  );
}

/** Over the page, which shows the phone's own words for a failure. */
const Cover = ({ children }: { children: ReactNode }) => (
  <Box
    backgroundColor="surfacePage"
    alignItems="center"
    justifyContent="center"
    padding="space4"
    style={StyleSheet.absoluteFill}
  >
    {children}
  </Box>
);

interface RoundButtonProps {
  icon: IconName;
  label: string;
  disabled?: boolean;
  onPress: () => void;
}

function RoundButton({ icon, label, disabled = false, onPress }: RoundButtonProps) {
  const rs = useRs();
  return (
    <Pressable role="button" aria-label={label} disabled={disabled} hitSlop={8} onPress={onPress}>
      <Box
        width={rs(BUTTON_SIZE)}
        height={rs(BUTTON_SIZE)}
        alignItems="center"
        justifyContent="center"
        borderRadius="full"
        backgroundColor="neutral100"
        opacity={disabled ? 0.4 : 1}
      >
        <Icon name={icon} size={rs(20)} color="textBody" />
      </Box>
    </Pressable>
  );
}

const styles = StyleSheet.create({
  backdrop: { flex: 1, backgroundColor: 'rgba(0, 0, 0, 0.5)' },
  panel: { overflow: 'hidden', borderTopLeftRadius: 16, borderTopRightRadius: 16 },
  page: { flex: 1 },
});
