/*
 * Ties the address in the checkout store to a browser window. While the store holds an address, a
 * dialog is mounted whose effect leads the window there and listens for the end of the payment,
 * which goes to the store's return or dismiss function. Once the address is gone, the dialog
 * unmounts and its cleanup closes the window.
 */
import { useEffect, useState, useSyncExternalStore } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet } from 'react-native';

import { useRs } from '@/theme/theme';
import { Button } from '@/ui/buttons/Button';
import { Box, Text } from '@/ui/primitives';
import { Dialog } from '@/ui/sheets/Dialog';

import { checkoutHost } from './checkoutAddress';
import {
  closeCheckoutWindow,
  findCheckoutWindow,
  followCheckoutWindow,
  leadCheckoutWindow,
  showCheckoutWindow,
} from './checkoutWindow.web';
import {
  dismissInAppCheckout,
  readInAppCheckoutUrl,
  returnFromInAppCheckout,
  subscribeInAppCheckout,
} from './inAppCheckout';

/** Covers the app while the user pays in another window, or until the payment page takes the place of this one. */
export function InAppCheckoutHost() {
  // The third argument is for rendering on a server, where React throws without it.
  const url = useSyncExternalStore(subscribeInAppCheckout, readInAppCheckoutUrl, readInAppCheckoutUrl);
  // Another address mounts a new component, so `place` is looked up again and not carried over.
  return url && <PaymentElsewhere key={url} url={url} />;
}

function PaymentElsewhere({ url }: { url: string }) {
  const { t } = useTranslation();
  const rs = useRs();
  const host = checkoutHost(url) ?? '';
  // Passed, not called, so React runs it for the first render only. 'elsewhere' adds the hint
  // about the other window, and 'here' keeps the button loading.
  const [place, setPlace] = useState(findCheckoutWindow);
  const show = () => {
    showCheckoutWindow(url);
    // Looked up after the call above, so the dialog goes by where the page is now.
    setPlace(findCheckoutWindow());
  };

  useEffect(() => {
    leadCheckoutWindow(url);
    const stopFollowing = followCheckoutWindow(returnFromInAppCheckout, dismissInAppCheckout);
    return () => {
      // Before the close, so that neither callback is still listening when the window goes.
      stopFollowing();
      closeCheckoutWindow();
    };
  }, [url]);

  return (
    <Dialog visible transparent animationType="fade" onRequestClose={dismissInAppCheckout} aria-label={host}>
      <Box flex={1} alignItems="center" justifyContent="center" padding="space4" style={styles.backdrop}>
        <Box
          width={rs(300)}
          maxWidth="100%"
          borderRadius="lg"
          padding="space4"
          gap="space3"
          backgroundColor="surfaceCard"
        >
          <Text variant="h3" textAlign="center">
            {host}
          </Text>
          {place === 'elsewhere' && (
            <Text variant="body" color="textSecondary" textAlign="center">
              {t('wallet.payInOtherWindow')}
            </Text>
          )}
          <Button title={t('wallet.showPaymentPage')} loading={place === 'here'} onPress={show} />
          <Button title={t('common.close')} variant="ghost" onPress={dismissInAppCheckout} />
        </Box>
      </Box>
    </Dialog>
  );
}

const styles = StyleSheet.create({ backdrop: { backgroundColor: 'rgba(0, 0, 0, 0.5)' } });
