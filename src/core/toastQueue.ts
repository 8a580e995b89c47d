import { getErrorMessage } from './errors';
import { createModuleStore } from './moduleStore';
import { getSessionNo } from './session';

export type AlertKind = 'success' | 'error' | 'warning' | 'info' | 'neutral' | 'loading';

export interface ToastRequest {
  /** What to say, or the error to tell about. */
  message: unknown;
  kind?: AlertKind;
  /** Where a failure comes from, for a user who is somewhere else by now. */
  about?: string;
  /** The link stands only where both are given. */
  actionLabel?: string;
  onAction?: () => void;
  /** Waits behind the toast on show in place of replacing it; what is soon out of date, only behind a failure. */
  queue?: boolean | 'behindFailure';
}

export interface ShownToast extends ToastRequest {
  id: number;
  message: string;
}

export const TOAST_MS = 3500;
const MOST_WAITING = 2;

/**
 * A text of ours is shown as written: a market's title may well hold "offline" or "[UTC]". Errors, and whatever is
 * told as one, pass the filter that keeps servers' raw answers from the user.
 */
export function alertText(message: unknown, isError = false): string {
  const text = typeof message === 'string' && !isError ? message.trim() : '';
  return text || getErrorMessage(message);
}

/** A failure is no news later on: most are refusals for the very reason that covers the toasts. */
const isNews = ({ kind = 'success' }: ToastRequest) => kind === 'success' || kind === 'warning';

/** One toast at a time; the newest wins unless it asks to wait. */
export function createToastQueue() {
  const shown = createModuleStore<ShownToast | null>(null);
  let waiting: ToastRequest[] = [];
  let timer: ReturnType<typeof setTimeout> | undefined;
  let lastId = 0;
  /** What was told while nobody saw it; null while everybody does. */
  let unseen: { news: ToastRequest[]; sessionNo: number } | null = null;

  function show(request: ToastRequest) {
    if (isNews(request)) unseen?.news.push(request);
    clearTimeout(timer);
    timer = setTimeout(next, TOAST_MS);
    const text = alertText(request.message, request.kind === 'error');
    shown.set({ ...request, id: ++lastId, message: request.about ? `${request.about}: ${text}` : text });
  }

  function next() {
    clearTimeout(timer);
    timer = undefined;
    const request = waiting.shift();
    if (request) show(request);
    else shown.set(null);
  }

  return {
    shown,
    request(request: ToastRequest) {
      const isWaiting = request.queue === 'behindFailure' ? shown.get()?.kind === 'error' : request.queue;
      if (!isWaiting || timer === undefined) show(request);
      else if (waiting.length < MOST_WAITING) waiting.push(request);
    },
    /** Runs the toast's action, then makes room, unless the action has already put another toast in its place. */
    act(toast: ShownToast) {
      toast.onAction?.();
      if (shown.get()?.id === toast.id) next();
    },
    /** Something stands above the toasts, and a little later nothing does. Then the news are told again. */
    setCovered(isCovered: boolean) {
      const missed = unseen;
      unseen = null;
      if (isCovered) {
        const toast = shown.get();
        unseen = missed ?? { news: toast && isNews(toast) ? [toast] : [], sessionNo: getSessionNo() };
      } else if (missed && missed.news.length > 0 && missed.sessionNo === getSessionNo()) {
        waiting = [...missed.news.slice(-MOST_WAITING - 1), ...waiting];
        next();
      }
    },
    clear() {
      waiting = [];
      next();
    },
  };
}
