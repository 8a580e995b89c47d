/*
 * Asks for confirmation and then deletes one subscription. askToStop only opens the alert; its
 * destructive button starts the deletion, whose outcome is told in a toast. onStopped is called
 * after a success, never after a refused request.
 */
import { useTranslation } from 'react-i18next';

import { useDeleteCopySubscription } from '@/api/useCopyTrading';
import { getErrorMessage } from '@/core/errors';
import { showAppAlert } from '@/core/show';
import { useFormToast } from '@/ui/inputs/useFormFailure';

/** Asks whether to stop copying a trader, and does so. */
export function useStopCopying(id: string | undefined, onStopped?: () => void) {
  const { t } = useTranslation();
  const toast = useFormToast(t('copy.unsubscribe'));
  const { mutateOnce, isPending } = useDeleteCopySubscription(id);

  const stop = async () => {
    // Without an id, or when mutateOnce returns nothing to wait for, it ends here without a toast.
    const stopping = id ? mutateOnce(id) : null;
    if (!stopping) return;
    try {
      await stopping;
      toast.show(t('copy.unsubscribed'), 'success');
      onStopped?.();
    } catch (error) {
      toast.show(getErrorMessage(error), 'error');
    }
  };

  const askToStop = () =>
    showAppAlert(t('copy.confirmUnsubscribe'), t('copy.confirmUnsubscribeHint'), [
      { text: t('common.cancel'), style: 'cancel' },
      { text: t('copy.unsubscribe'), style: 'destructive', onPress: () => void stop() },
    ]);
  return { askToStop, isStopping: isPending };
}
