/*
 * Fills `ConfirmDialog` with the texts for cancelling an order. `onKeep` goes in as `onCancel`, so
 * a press on the backdrop or a request to close keeps the order too.
 */
import { useTranslation } from 'react-i18next';

import { ConfirmDialog } from './ConfirmDialog';

interface Props {
  visible: boolean;
  onKeep: () => void;
  onConfirm: () => void;
}

/** Asks before an order is taken out of the book. */
export function CancelOrderDialog({ visible, onKeep, onConfirm }: Props) {
  const { t } = useTranslation();
  return (
    <ConfirmDialog
      visible={visible}
      title={t('trading.cancelOrderTitle')}
      message={t('trading.cancelOrderBody')}
      cancelLabel={t('common.keep')}
      confirmLabel={t('trading.cancelOrder')}
      onCancel={onKeep}
      onConfirm={onConfirm}
    />
  );
}
