import { isRecord, readNumberOrNull } from '@/core/read';
import { getRealtimeWsUrl } from '@/core/settings';
import type { NotificationAction, UserLiveNotify } from '@/market/types';

import { loadAppliedSeq, recordAppliedSeq } from './appliedSeq';
import { openLink } from './link';

const ACTIONS: readonly unknown[] = [
  'partial_started',
  'fully_filled',
  'none',
] satisfies NotificationAction[];
const isAction = (value: unknown): value is NotificationAction => ACTIONS.includes(value);

/** Null for data that is no account event. */
export function parseUserLiveNotify(data: unknown): UserLiveNotify | null {
  if (!isRecord(data) || data.v !== 1) return null;
  const { seq, ts, userId, eventType, payload, marketTitle, notificationAction, unreadFlag } = data;
  if (typeof seq !== 'number' || typeof eventType !== 'string' || !isRecord(payload)) return null;
  return {
    v: 1,
    seq,
    ts: readNumberOrNull(ts) ?? Date.now(),
    userId: readNumberOrNull(userId) ?? 0,
    eventType,
    payload,
    ...(typeof marketTitle === 'string' && { marketTitle }),
    ...(isAction(notificationAction) && { notificationAction }),
    ...(unreadFlag === true && { unreadFlag }),
  };
}

/** With `force` a new one, since the server has refused the one before. */
export type GetAccessToken = (options?: { force: boolean }) => string | Promise<string>;

export interface UserHandlers {
  onNotify: (event: UserLiveNotify) => void;
  /** Some events may never come: they went by before the server knew of us, or a later event has overtaken them. */
  onMissed?: () => void;
  onConnected?: () => void;
  onConnectionChange?: (open: boolean) => void;
  onError?: (code: unknown, message: unknown) => void;
}

const LOCAL_MACHINE = /^ws:\/\/(localhost|127\.0\.0\.1|\[::1\])([:/]|$)/i;

/** The access token travels on this road. */
function getUserChannelUrl(): string {
  const url = getRealtimeWsUrl();
  if (/^wss:/i.test(url) || LOCAL_MACHINE.test(url)) return url;
  const fault = `REALTIME_WS_URL must begin with wss://, or the access token is sent in the clear to ${url}`;
  if (process.env.NODE_ENV === 'production') throw new Error(fault);
  console.warn(fault);
  return url;
}

const RENEW_AGAIN_MS = 10_000;
/** Refused again this soon, the new token did not help, and the next one would not either. */
const RENEWED_MS = 60_000;

/** Holds the signed-in user's own channel until the returned function is called. */
export function connectUserChannel(getToken: GetAccessToken, handlers: UserHandlers): () => void {
  /** The one that the server knows us by. */
  let sentToken = '';
  let lastSeq = 0;
  let refusedAtMs = 0;
  /** Goes up with each socket, so that a token that comes late is not sent on the next one. */
  let socketNo = 0;
  let renewTimer: ReturnType<typeof setTimeout> | undefined;

  function leaveSocket() {
    socketNo += 1;
    clearTimeout(renewTimer);
  }

  async function subscribe() {
    const mine = socketNo;
    const accessToken = await getToken();
    if (mine === socketNo) send(accessToken);
  }

  function send(accessToken: string) {
    sentToken = accessToken;
    link.send({ op: 'subscribe', channel: 'user', accessToken });
    handlers.onMissed?.();
  }

  /** The socket stays open and mute when the server refuses the token. */
  async function renew() {
    const mine = socketNo;
    const accessToken = await getToken({ force: true });
    if (mine !== socketNo) return;
    if (accessToken === sentToken) {
      renewTimer = setTimeout(renew, RENEW_AGAIN_MS); // the line is too bad for a new one just now
      return;
    }
    send(accessToken);
    handlers.onConnected?.();
  }

  function onRefusal(code: unknown, message: unknown) {
    handlers.onError?.(code, message);
    if (code !== 'unauthorized' || Date.now() - refusedAtMs < RENEWED_MS) return;
    refusedAtMs = Date.now();
    void renew();
  }

  async function receive(data: unknown, isCurrent: () => boolean) {
    const event = parseUserLiveNotify(data);
    if (!event) return;
    const { userId, seq } = event;
    if (userId > 0) {
      const applied = await loadAppliedSeq(userId);
      if (!isCurrent()) return;
      if (!recordAppliedSeq(userId, seq)) {
        // Another window may have stored this number a moment ago, and only that one knows what has happened.
        if (seq <= applied) handlers.onMissed?.();
        return;
      }
    } else if (seq <= lastSeq && lastSeq > 0) return;
    lastSeq = Math.max(lastSeq, seq);
    handlers.onNotify(event);
  }

  const link = openLink({
    getUrl: getUserChannelUrl,
    onOpen: () => {
      refusedAtMs = 0;
      handlers.onConnectionChange?.(true);
      handlers.onConnected?.();
      void subscribe();
    },
    onMessage: ({ op, channel, data, code, message }, isCurrent) => {
      if (op === 'connected') handlers.onConnected?.();
      else if (op === 'error') onRefusal(code, message);
      else if (op === 'snapshot' && channel === 'user') return receive(data, isCurrent);
    },
    onLost: () => {
      leaveSocket();
      handlers.onConnectionChange?.(false);
    },
  });

  return () => {
    leaveSocket();
    if (sentToken) link.send({ op: 'unsubscribe', channel: 'user', accessToken: sentToken });
    link.close();
    handlers.onConnectionChange?.(false);
  };
}
