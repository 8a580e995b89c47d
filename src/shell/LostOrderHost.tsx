import { useBottomSheetModal } from '@gorhom/bottom-sheet';
import { router } from 'expo-router';
import { useEffect } from 'react';
import { useTranslation } from 'react-i18next';

import { useToast } from '@/core/show';
import { useIsAuthenticated } from '@/core/store/auth';
import { useIsOffline } from '@/core/store/network';
import { outcomeLabel } from '@/market/orders';
import { orderDetailHref } from '@/navigation/links';
import { lookForLostOrders, onLostOrderPlaced } from '@/orders/lookForOrders';

/** Tells of an order whose answer was lost, also before a restart, once it is known to stand. */
export function LostOrderHost() {
  const { t } = useTranslation();
  const toast = useToast();
  const { dismissAll: closeSheets } = useBottomSheetModal();
  const isAuthenticated = useIsAuthenticated();
  const mayLook = !useIsOffline() && isAuthenticated;

  useEffect(
    () =>
      onLostOrderPlaced((order) => {
        toast.showWithAction({
          message: t('trading.orderPlaced', { label: outcomeLabel(order) }),
          kind: 'success',
          actionLabel: t('trading.viewOrder'),
          onAction: () => {
            closeSheets(); // one of another market would lie over the order
            router.push(orderDetailHref(order.orderId, order.marketNo));
          },
        });
        return true;
      }),
    [t, toast, closeSheets],
  );
  useEffect(() => {
    if (mayLook) void lookForLostOrders();
  }, [mayLook]);
  return null;
}
