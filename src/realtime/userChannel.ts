import { useEffect } from 'react';
import { AccessibilityInfo } from 'react-native';

import { invalidateAccountQueries, invalidateCopyEarnings } from '@/api/invalidation';
import { lookForLostChanges } from '@/api/makeSure';
import { seedUnreadBadge } from '@/api/useUnreadBadge';
import { ensureFreshAccessToken } from '@/auth/tokenStore';
import { readAmount } from '@/core/read';
import { getServerNowMs } from '@/core/serversTime';
import { getSessionNo } from '@/core/session';
import { store } from '@/core/store';
import { useAccessToken } from '@/core/store/auth';
import { useUserConnectionStatus } from '@/core/store/live';
import type { UserLiveNotify } from '@/market/types';
import { lookForLostOrders } from '@/orders/lookForOrders';

import { isAppActive, subscribeToAppActive } from './appActive';
import { createSocketLinger } from './linger';
import { deferWhileRolling } from './rollGate';
import { tellBetOver, tellMissedBets } from './toldResults';
import { connectUserChannel, type GetAccessToken } from './userClient';
import { applyUserEvent, betNotice, isOwnEcho, type UserEventNotice } from './userEvents';
import { realtimeWrites } from './writes';

type ToastKind = UserEventNotice['toast']['kind'];

export interface ToastBridge {
  show: (message: string, kind: ToastKind) => void;
}

let toasts: ToastBridge | null = null;

/** The toast host hands itself in, since nothing here may import it. */
export function registerUserEventToastBridge(bridge: ToastBridge | null): void {
  toasts = bridge;
}

const FRESH_MS = 60_000;

/** Older events still count, but are no news: they come in a bunch when the phone was away. */
export const isFreshUserEvent = (eventMs: number, nowMs = getServerNowMs()): boolean =>
  nowMs - eventMs < FRESH_MS;

function announce(notice: UserEventNotice) {
  toasts?.show(notice.toast.message, notice.toast.kind);
  if (notice.announce) AccessibilityInfo.announceForAccessibility(notice.announce);
}

/** False in the background, where nobody would read it. */
function announceBet(paidMinor: number, stakedMinor?: number): boolean {
  if (!isAppActive()) return false;
  announce(betNotice(paidMinor, stakedMinor));
  return true;
}

function onNotify(event: UserLiveNotify) {
  // It may be about one of them.
  lookForLostChanges();
  void lookForLostOrders();
  const notice = applyUserEvent(event);
  if (!notice || !isFreshUserEvent(event.ts)) return;
  if (event.eventType === 'CASINO_BET_SETTLED') {
    tellBetOver(readAmount(event.payload.amountMinor), announceBet);
  } else if (event.eventType === 'SETTLEMENT_CREDIT') deferWhileRolling(() => announce(notice));
  else afterOwnOrders(() => (isOwnEcho(event) ? undefined : announce(notice)));
}

const ORDERING = ['placeOrder', 'cancelOrder', 'batchCancelOrders'];

const isOrdering = () =>
  Object.values(store.getState().userApi.mutations).some(
    (request) => request?.status === 'pending' && ORDERING.includes(request.endpointName),
  );

/**
 * The channel is often faster than the answer to the user's own request, which names the order. Where that answer was
 * lost, the list names it.
 */
function afterOwnOrders(tell: () => void) {
  const mine = getSessionNo();
  const tellOthers = () => void lookForLostOrders().then(() => mine === getSessionNo() && tell());
  if (!isOrdering()) {
    tellOthers();
    return;
  }
  const stop = store.subscribe(() => {
    if (isOrdering()) return;
    stop();
    // Whoever sent the request takes note of the order first. Signing out ends the wait too.
    setTimeout(tellOthers);
  });
}

const KEY = 'user';
const linger = createSocketLinger();

/** After a return the account's figures wait this long for the channel, and then do without. */
const PATIENCE_MS = 1000;
let patience: ReturnType<typeof setTimeout> | undefined;

function askForAccount() {
  clearTimeout(patience);
  invalidateAccountQueries();
  invalidateCopyEarnings(); // most trades pay while their leader's phone sleeps
  seedUnreadBadge();
  void tellMissedBets(announceBet);
}

let subscribers = 0;
let closeChannel: (() => void) | null = null;
let latestToken: string | null = null;

/** The session's own token is as old as the sign-in or the last return to the app; requests renew it in between. */
const getToken: GetAccessToken = async (options) => {
  try {
    const { accessToken } = await ensureFreshAccessToken(options);
    if (subscribers > 0) latestToken = accessToken;
    return accessToken;
  } catch {
    return latestToken ?? ''; // no new one can be had now, and this may still be good
  }
};

const REFUSALS: readonly unknown[] = ['unauthorized', 'auth_not_configured', 'user_not_provisioned'];

function onError(code: unknown, message: unknown) {
  if (!REFUSALS.includes(code)) return;
  realtimeWrites.setUserConnectionStatus('closed');
  const isMisconfigured = code !== 'unauthorized';
  if (isMisconfigured && process.env.NODE_ENV !== 'production') {
    console.warn(`[user-ws] ${String(code)}: ${String(message)}`);
  }
}

function open() {
  if (closeChannel) return;
  realtimeWrites.setUserConnectionStatus('connecting');
  const handlers = {
    onConnected: () => realtimeWrites.setUserConnectionStatus('open'),
    onConnectionChange: (isOpen: boolean) =>
      realtimeWrites.setUserConnectionStatus(isOpen ? 'open' : 'closed'),
    onNotify,
    onMissed: askForAccount,
    onError,
  };
  closeChannel = connectUserChannel(getToken, handlers);
}

function close(status: 'connecting' | 'idle') {
  closeChannel?.();
  closeChannel = null;
  realtimeWrites.setUserConnectionStatus(status);
}

/**
 * Whoever comes back finds the account's figures asked for once, for all screens: when the channel listens again, since an
 * earlier answer could lack what happens until then.
 */
subscribeToAppActive((active) => {
  clearTimeout(patience);
  if (subscribers === 0) return;
  if (!active) {
    linger.schedule(KEY, () => close('connecting'));
    return;
  }
  linger.cancel(KEY);
  if (closeChannel) {
    askForAccount();
    return;
  }
  open();
  patience = setTimeout(askForAccount, PATIENCE_MS);
});

function hold() {
  subscribers += 1;
  if (subscribers > 1) return;
  if (isAppActive()) open();
  else realtimeWrites.setUserConnectionStatus('connecting');
}

function release() {
  subscribers -= 1;
  if (subscribers > 0) return;
  linger.cancel(KEY);
  clearTimeout(patience);
  latestToken = null;
  close('idle');
}

/** Keeps the account's events coming while `enabled`; all callers share one channel. Gives its state. */
export function useUserLiveSubscription({ enabled }: { enabled: boolean }) {
  const accessToken = useAccessToken();
  const wanted = enabled && accessToken !== null;

  useEffect(() => {
    if (accessToken) latestToken = accessToken;
  }, [accessToken]);
  useEffect(() => {
    if (!wanted) return;
    hold();
    return release;
  }, [wanted]);
  return useUserConnectionStatus();
}
