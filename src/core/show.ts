/** How any code tells the user something: toasts from screens, alerts from anywhere. */
import { createContext, useContext } from 'react';

import { createModuleStore } from './moduleStore';
import { onSignOut } from './session';

import { alertText, type AlertKind, type ToastRequest } from './toastQueue';

export interface ToastApi {
  show: (message: unknown, kind?: AlertKind) => void;
  showWithAction: (request: ToastRequest) => void;
}

export const ToastContext = createContext<ToastApi | null>(null);

/** Another one after each sign-out, so that what comes late for the last user is not told to the next. */
export const toastSession = createModuleStore({});
onSignOut(() => toastSession.set({}));

/** For components that are also drawn outside the app's tree. */
export const useToastOptional = () => useContext(ToastContext);

export function useToast(): ToastApi {
  const toast = useToastOptional();
  if (!toast) throw new Error('useToast must be used within ToastProvider');
  return toast;
}

export interface AppAlertButton {
  text: string;
  style?: 'cancel' | 'destructive';
  onPress?: () => void;
}

export interface AppAlert {
  id: number;
  title: string;
  message?: string;
  buttons: AppAlertButton[];
}

const alerts = createModuleStore<readonly AppAlert[]>([]);
onSignOut(() => alerts.set([]));
let nextId = 1;

/** Asks in a dialog, behind those that are already waiting. Title and message may be errors. */
export function showAppAlert(title?: unknown, message?: unknown, buttons: readonly AppAlertButton[] = []) {
  const id = nextId++;
  const alert: AppAlert = { id, title: title ? alertText(title) : '', buttons: [...buttons] };
  if (message) alert.message = alertText(message);
  alerts.set([...alerts.get(), alert]);
  return id;
}

/** The alert to show; the same object until the next one's turn. */
export const currentAppAlert = (): AppAlert | null => alerts.get()[0] ?? null;

export function dismissAppAlert(id: number) {
  const others = alerts.get().filter((alert) => alert.id !== id);
  if (others.length < alerts.get().length) alerts.set(others);
}

export const subscribeAppAlerts = alerts.subscribe;

/** The two buttons that a dialog has room for. */
export function splitAlertButtons(buttons: readonly AppAlertButton[]): {
  cancel: AppAlertButton | null;
  confirm: AppAlertButton | null;
} {
  const [first = null, ...rest] = buttons;
  if (rest.length === 0) return { cancel: null, confirm: first };
  const cancel = buttons.find(({ style }) => style === 'cancel') ?? first;
  return { cancel, confirm: buttons.find((button) => button !== cancel) ?? buttons.at(-1) ?? null };
}
