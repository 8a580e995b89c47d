import { useRef } from 'react';
import { useTranslation } from 'react-i18next';

import { useDeleteCopySubscription } from '@/api/useCopyTrading';
import { getErrorMessage } from '@/core/errors';
import { showAppAlert, useToast } from '@/core/show';

/** Asks whether to stop copying a trader, and does so. */
export function useStopCopying(onStopped?: () => void) {
  const { t } = useTranslation();
  const toast = useToast();
  const { mutateAsync, isPending } = useDeleteCopySubscription();
  const isStopping = useRef(false);

  const stop = async (id: string) => {
    if (isStopping.current) return;
    isStopping.current = true;
    try {
      await mutateAsync(id);
      toast.show(t('copy.unsubscribed'), 'success');
      onStopped?.();
    } catch (error) {
      toast.show(getErrorMessage(error), 'error');
    } finally {
      isStopping.current = false;
    }
  };

  const askToStop = (id: string) =>
    showAppAlert(t('copy.confirmUnsubscribe'), undefined, [
      { text: t('common.cancel'), style: 'cancel' },
      { text: t('copy.unsubscribe'), style: 'destructive', onPress: () => void stop(id) },
    ]);
  return { askToStop, isStopping: isPending };
}
