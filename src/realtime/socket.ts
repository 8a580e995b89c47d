import { isRecord, type UnknownRecord } from '@/core/read';
import { getUserAppOrigin } from '@/core/settings';

import { attachPayloadEnc, decodeWsMessage, encodeWsSend, payloadEncSubprotocol } from './payloadSocket';

/** What every frame of the realtime server looks like: `op` says what it is, the rest depends on it. */
export interface RealtimeServerMessage {
  /** "connected", "snapshot" or "error". */
  op: unknown;
  /** "user", "catalog", "market", "football" or "casino". */
  channel?: unknown;
  marketNo?: unknown;
  /** For the channel's own reader. */
  data?: unknown;
  code?: unknown;
  message?: unknown;
}

const OPEN = 1;
export const PING_EVERY_MS = 25_000;

/** React Native's socket takes headers as a third argument; a browser sends its page's own origin. */
type PlatformSocket = new (
  url: string,
  protocols?: string,
  options?: { headers: Record<string, string> },
) => WebSocket;

let warned = false;

function warnOfMissingOrigin() {
  if (warned || process.env.NODE_ENV === 'production') return;
  warned = true;
  console.warn('USER_APP_ORIGIN is not set: the realtime server refuses sockets without it.');
}

/** Throws when the platform does, for example at an address that is none. */
export function createRealtimeWebSocket(url: string): WebSocket {
  const origin = getUserAppOrigin().trim();
  if (!origin) warnOfMissingOrigin();
  const Socket = WebSocket as unknown as PlatformSocket;
  return attachPayloadEnc(
    origin
      ? new Socket(url, payloadEncSubprotocol(), { headers: { Origin: origin } })
      : new Socket(url, payloadEncSubprotocol()),
  );
}

async function textOf(data: unknown): Promise<string | null> {
  if (typeof data === 'string') return data;
  if (data instanceof ArrayBuffer || ArrayBuffer.isView(data)) return new TextDecoder().decode(data);
  if (typeof Blob === 'undefined' || !(data instanceof Blob)) return null;
  return data.text().catch(() => null);
}

/** Null for a frame that cannot be read. */
export async function readWsMessageText(data: unknown, socket: WebSocket): Promise<string | null> {
  const text = await textOf(data);
  return text === null ? null : decodeWsMessage(socket, text);
}

export function parseServerMessage(text: string): RealtimeServerMessage | null {
  try {
    const message: unknown = JSON.parse(text);
    return isRecord(message) && 'op' in message ? (message as UnknownRecord & { op: unknown }) : null;
  } catch {
    return null;
  }
}

/** Nothing is queued: whoever opens a socket says there what it wants. */
export function safeWsSend(socket: WebSocket | null | undefined, message: object): void {
  if (socket?.readyState !== OPEN) return;
  try {
    const text = encodeWsSend(socket, JSON.stringify(message));
    if (text !== null) socket.send(text);
  } catch {
    // The socket broke this very moment; its close event follows.
  }
}

/** Keeps gateways from closing a quiet socket. `beforePing` may find that the line is dead. */
export function startWsKeepalive(socket: WebSocket, beforePing?: () => void): () => void {
  const timer = setInterval(() => {
    beforePing?.();
    safeWsSend(socket, { op: 'ping' });
  }, PING_EVERY_MS);
  return () => clearInterval(timer);
}
