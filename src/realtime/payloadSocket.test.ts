/*
 * Drives the sealing socket over a fake WebSocket and plays the server's side with Node's own
 * crypto. The helper turns sealing on, opens the socket and waits for the greeting. One test
 * follows frames through the queue and the cipher in both directions, the other lets the greeting
 * time run out.
 */
import { createPublicKey, diffieHellman, generateKeyPairSync, hkdfSync } from 'node:crypto';

import { openWsFrame, sealWsFrame, utf8Bytes } from '@/core/payloadCrypto';

import { PAYLOAD_WS_HANDSHAKE_MS } from './payloadSocket';
import { createRealtimeWebSocket, readWsMessageText, safeWsSend } from './socket';

const server = generateKeyPairSync('x25519');

class FakeSocket extends EventTarget {
  readyState = 1;
  sent: Record<string, string>[] = [];
  close = jest.fn();
  constructor(
    readonly url: string,
    readonly protocol: string,
  ) {
    super();
  }
  send(text: string) {
    this.sent.push(JSON.parse(text));
  }
}

async function openSocket() {
  process.env.EXPO_PUBLIC_PAYLOAD_ENC = 'true';
  process.env.EXPO_PUBLIC_PAYLOAD_ENC_KEY = server.publicKey.export({ format: 'jwk' }).x;
  // Has to be in place before the next line, which constructs the socket from the global class.
  globalThis.WebSocket = FakeSocket as never;
  const socket = createRealtimeWebSocket('wss://live.example/v1/ws');
  const fake = socket as unknown as FakeSocket;
  fake.dispatchEvent(new Event('open'));
  await import('@/core/payloadCrypto'); // as the greeting does
  return { socket, fake };
}

afterEach(() => {
  delete process.env.EXPO_PUBLIC_PAYLOAD_ENC;
  jest.useRealTimers();
});

test('in a build that seals, no text leaves before the greeting, and none unsealed after it', async () => {
  const { socket, fake } = await openSocket();
  expect(fake.protocol).toBe('velun.payload.v1');
  safeWsSend(socket, { op: 'subscribe', accessToken: 'secret' });
  expect(fake.sent).toEqual([{ op: 'hello', v: 1, epk: expect.any(String) }]);

  const publicKey = createPublicKey({
    key: { kty: 'OKP', crv: 'X25519', x: fake.sent[0]?.epk },
    format: 'jwk',
  });
  // The server's private key and the client's greeted public key give the same secret that the app
  // derives from its own half.
  const secret = diffieHellman({ privateKey: server.privateKey, publicKey });
  const key = new Uint8Array(hkdfSync('sha256', secret, Buffer.alloc(32), 'velun-ws-v1', 32));
  // The answer's `epk` only has to be a text, so "x" will do: the app takes the key from the
  // server key it was built with. Reading this frame also sends what was queued.
  await readWsMessageText('{"op":"hello","v":1,"epk":"x"}', socket);
  safeWsSend(socket, { op: 'ping' });
  const opened = fake.sent
    .slice(1)
    .map(({ iv = '', ct = '' }) => new TextDecoder().decode(openWsFrame(key, { iv, ct })));
  // The queued subscription comes first, then the ping that was sealed directly.
  expect(opened).toEqual(['{"op":"subscribe","accessToken":"secret"}', '{"op":"ping"}']);

  const frame = sealWsFrame(key, utf8Bytes('{"op":"connected"}'));
  expect(await readWsMessageText(JSON.stringify(frame), socket)).toBe('{"op":"connected"}');
  // With `ct` in place of `iv` the frame still has the shape of a sealed one, but opening it
  // fails, and that is reported as null.
  expect(await readWsMessageText(JSON.stringify({ ...frame, iv: frame.ct }), socket)).toBeNull();
});

test('a server that does not greet back is given up', async () => {
  // Must come before the socket opens, because the deadline is set in its open listener.
  jest.useFakeTimers();
  const { fake } = await openSocket();
  jest.advanceTimersByTime(PAYLOAD_WS_HANDSHAKE_MS);
  expect(fake.close).toHaveBeenCalled();
});
