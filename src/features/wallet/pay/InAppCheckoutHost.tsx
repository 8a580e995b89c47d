import { useRef, useState, useSyncExternalStore } from 'react';
import { useTranslation } from 'react-i18next';
import { Linking, Pressable, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { WebView, type WebViewNavigation } from 'react-native-webview';

import { useRs } from '@/theme/theme';
import { Spinner } from '@/ui/feedback/Spinner';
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

/** Decides about an address before the page goes there. */
function mayLoad(url: string): boolean {
  const navigation = classifyCheckoutNavigation(url, payReturnUrl(), isSafeCheckout(url));
  if (navigation.kind === 'return') returnFromInAppCheckout(url);
  // Without that app nothing happens, and the page offers other ways to pay.
  if (navigation.kind === 'external') Linking.openURL(navigation.url).catch(() => {});
  return navigation.kind === 'load';
}

function CheckoutSheet({ url }: { url: string }) {
  const { t } = useTranslation();
  const rs = useRs();
  const insets = useSafeAreaInsets();
  const page = useRef<WebView>(null);
  const [host, setHost] = useState(() => checkoutHost(url));
  const [canGoBack, setCanGoBack] = useState(false);

  const follow = (now: WebViewNavigation) => {
    // The phone doesn't ask about pages that a form is sent to, and some providers send the user back by one.
    if (isPayReturn(now.url, payReturnUrl())) returnFromInAppCheckout(now.url);
    setHost((last) => checkoutHost(now.url) ?? last);
    setCanGoBack(now.canGoBack);
  };

  return (
    <View style={[styles.backdrop, { paddingTop: insets.top + 8 }]}>
      <Box flex={1} backgroundColor="surfacePage" style={[styles.panel, { paddingBottom: insets.bottom }]}>
        <Box flexDirection="row" alignItems="center" padding="space2" gap="space2">
          <RoundButton icon="close" label={t('common.close')} onPress={dismissInAppCheckout} />
          <Text variant="cardTitle" flex={1} textAlign="center" numberOfLines={1}>
            {host}
          </Text>
          <View style={{ width: rs(BUTTON_SIZE) }} />
        </Box>
        <WebView
          ref={page}
          testID="payment page"
          source={{ uri: url }}
          originWhitelist={EVERY_ORIGIN}
          onShouldStartLoadWithRequest={(next) => mayLoad(next.url)}
          onNavigationStateChange={follow}
          setSupportMultipleWindows={false}
          incognito
          startInLoadingState
          renderLoading={() => (
            <View style={[StyleSheet.absoluteFill, styles.centred]}>
              <Spinner />
            </View>
          )}
          renderError={() => (
            <View style={[StyleSheet.absoluteFill, styles.centred]}>
              <Text variant="body" textAlign="center">
                {t('common.networkRequestFailed')}
              </Text>
            </View>
          )}
        />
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
  centred: { alignItems: 'center', justifyContent: 'center', padding: 16 },
});
