/**
 * Seals the frames of the realtime sockets, in builds that seal request bodies too. Client and server greet each other
 * first; what is sent before that waits. In other builds every frame passes as it is.
 */
import type { SealedFrame } from '@/core/payloadCrypto';
import { isRecord } from '@/core/read';
import { isPayloadEncEnabled } from '@/core/settings';

export const PAYLOAD_WS_PROTOCOL = 'velun.payload.v1';
export const PAYLOAD_WS_HANDSHAKE_MS = 10_000;

/** Seals and opens frames once both sides have agreed on a key. */
interface Cipher {
  seal: (text: string) => string;
  open: (frame: SealedFrame) => string | null;
}

interface Exchange {
  /** Texts that wait for the key. */
  queue: string[];
  /** There once our greeting has left. */
  agreeOnKey?: () => Cipher;
  cipher?: Cipher;
  deadline?: ReturnType<typeof setTimeout>;
}

const exchanges = new WeakMap<WebSocket, Exchange>();

export const payloadEncSubprotocol = (): string | undefined =>
  isPayloadEncEnabled() ? PAYLOAD_WS_PROTOCOL : undefined;

export function attachPayloadEnc(socket: WebSocket): WebSocket {
  if (!isPayloadEncEnabled()) return socket;
  const exchange: Exchange = { queue: [] };
  exchanges.set(socket, exchange);

  socket.addEventListener('open', () => {
    exchange.deadline = setTimeout(() => socket.close(), PAYLOAD_WS_HANDSHAKE_MS);
    greet(socket, exchange).catch(() => socket.close());
  });
  socket.addEventListener('close', () => clearTimeout(exchange.deadline));
  return socket;
}

async function greet(socket: WebSocket, exchange: Exchange) {
  // Loaded on use: the curve arithmetic is a large download, and most builds never need it.
  const crypto = await import('@/core/payloadCrypto');
  const secret = crypto.newWsClientSecret();
  exchange.agreeOnKey = () => {
    // From the server key that the app was built with, as for requests: nobody else can open the frames.
    const key = crypto.wsPayloadKey(secret, crypto.payloadEncServerPublicKey());
    return {
      seal: (text) => JSON.stringify(crypto.sealWsFrame(key, crypto.utf8Bytes(text))),
      open: (frame) => {
        try {
          return new TextDecoder().decode(crypto.openWsFrame(key, frame));
        } catch {
          return null;
        }
      },
    };
  };
  socket.send(JSON.stringify(crypto.wsClientHello(secret)));
}

/** The text to send now; null when it waits for the key. */
export function encodeWsSend(socket: WebSocket, text: string): string | null {
  const exchange = exchanges.get(socket);
  if (!exchange) return text;
  if (exchange.cipher) return exchange.cipher.seal(text);
  exchange.queue.push(text);
  return null;
}

/** The text of a frame; null when it was sealed for somebody else. */
export function decodeWsMessage(socket: WebSocket, text: string): string | null {
  const exchange = exchanges.get(socket);
  const frame = exchange && parseFrame(text);
  if (!exchange || !frame) return text;
  if (frame.op === 'hello' && frame.v === 1 && typeof frame.epk === 'string') startSealing(socket, exchange);
  else if (exchange.cipher && isSealed(frame)) return exchange.cipher.open(frame);
  return text;
}

function startSealing(socket: WebSocket, exchange: Exchange) {
  const { agreeOnKey, queue } = exchange;
  if (exchange.cipher || !agreeOnKey) return;
  clearTimeout(exchange.deadline);
  const cipher = agreeOnKey();
  exchange.cipher = cipher;
  for (const text of queue.splice(0)) socket.send(cipher.seal(text));
}

function parseFrame(text: string): Record<string, unknown> | null {
  try {
    const frame: unknown = JSON.parse(text);
    return isRecord(frame) ? frame : null;
  } catch {
    return null;
  }
}

const isSealed = (frame: Record<string, unknown>): frame is Record<string, unknown> & SealedFrame =>
  frame.v === 1 && typeof frame.iv === 'string' && typeof frame.ct === 'string' && !('epk' in frame);
