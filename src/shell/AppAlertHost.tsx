/*
 * Draws the current alert as a dialog and follows the alert store, so dismissing one lets the next
 * appear.
 */
import { useSyncExternalStore } from 'react';
import { useTranslation } from 'react-i18next';

import {
  type AppAlertButton,
  currentAppAlert,
  dismissAppAlert,
  splitAlertButtons,
  subscribeAppAlerts,
} from '@/core/show';
import { ConfirmDialog } from '@/ui/feedback/ConfirmDialog';

/** Shows what any code has asked or told the user, one after another. */
export function AppAlertHost() {
  const { t } = useTranslation();
  const alert = useSyncExternalStore(subscribeAppAlerts, currentAppAlert, currentAppAlert);
  if (!alert) return null;

  const { cancel, confirm } = splitAlertButtons(alert.buttons);
  const choose = (button: AppAlertButton | null) => () => {
    // The alert goes before the button's action runs, so an action that throws doesn't leave it
    // open.
    dismissAppAlert(alert.id);
    button?.onPress?.();
  };
  // The key gives each alert its own dialog. Without a cancel button there is neither label nor
  // handler for cancelling.
  return (
    <ConfirmDialog
      key={alert.id}
      visible
      title={alert.title}
      message={alert.message ?? ''}
      confirmLabel={confirm?.text ?? t('common.ok')}
      cancelLabel={cancel?.text}
      onConfirm={choose(confirm)}
      onCancel={cancel ? choose(cancel) : undefined}
    />
  );
}
