import { useBottomSheetModal } from '@gorhom/bottom-sheet';
import { router } from 'expo-router';
import { useEffect, useSyncExternalStore } from 'react';
import { useTranslation } from 'react-i18next';

import { lookForLostChanges, onLongUnknown } from '@/api/makeSure';
import { NETWORK_REQUEST_FAILED_MESSAGE } from '@/core/errors';
import { useToast } from '@/core/show';
import { useIsAuthenticated } from '@/core/store/auth';
import { useIsOffline } from '@/core/store/network';
import { outcomeLabel } from '@/market/orders';
import { orderDetailHref } from '@/navigation/links';
import { lookForLostOrders, onLostOrderPlaced } from '@/orders/lookForOrders';
import { isAppActive, subscribeToAppActive } from '@/realtime/appActive';

/**
 * For changes whose answer was lost: has them looked for when the line or the user is back, tells of an order, also from
 * before a restart, once it is known to stand, and of others that nobody can tell of for long.
 */
export function LostAnswerHost() {
  const { t } = useTranslation();
  const toast = useToast();
  const { dismissAll: closeSheets } = useBottomSheetModal();
  const isAuthenticated = useIsAuthenticated();
  const isActive = useSyncExternalStore(subscribeToAppActive, isAppActive, isAppActive);
  const mayLook = !useIsOffline() && isAuthenticated && isActive;

  useEffect(
    () =>
      onLostOrderPlaced(({ orderId, marketNo, row }) => {
        toast.showWithAction({
          message: row
            ? t('trading.orderPlaced', { label: outcomeLabel(row) })
            : t('trading.someOrderPlaced'),
          kind: 'success',
          actionLabel: t('trading.viewOrder'),
          onAction: () => {
            closeSheets(); // one of another market would lie over the order
            router.push(orderDetailHref(orderId, marketNo));
          },
        });
        return true;
      }),
    [t, toast, closeSheets],
  );
  useEffect(() => onLongUnknown(() => toast.show(NETWORK_REQUEST_FAILED_MESSAGE, 'error')), [toast]);
  useEffect(() => {
    if (!mayLook) return;
    lookForLostChanges();
    void lookForLostOrders();
  }, [mayLook]);
  return null;
}
