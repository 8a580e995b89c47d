/*
 * Runs `payloadEncFetch` and the socket functions against a server that is built here on Node's
 * cryptography, so a mistake in the format can't cancel itself out by being made on both sides.
 * `fetch` is replaced by `echo`, which opens the sealed request and seals an answer that quotes
 * it; reading that answer proves both directions at once. Before each test the environment and the
 * mock are set anew, and single tests then change them to switch sealing off, take the key away or
 * give other answers.
 */
import {
  createCipheriv,
  createDecipheriv,
  createPublicKey,
  diffieHellman,
  generateKeyPairSync,
  hkdfSync,
  randomBytes,
} from 'node:crypto';

import {
  newWsClientSecret,
  openWsFrame,
  sealWsFrame,
  utf8Bytes,
  wsClientHello,
  wsPayloadKey,
} from './payloadCrypto';
import { payloadEncFetch } from './payloadEnc';

/** The server's side, on Node's own cryptography. */
const server = generateKeyPairSync('x25519');
/**
 * In a JWK, `x` is the bare public key in base64url, the same form that `b64urlToBytes` reads. The
 * fallback only satisfies the optional type.
 */
const serverKey = server.publicKey.export({ format: 'jwk' }).x ?? '';

/**
 * The server's counterpart of `derivePayloadKey`: hash, salt, label and length must all match it,
 * or nothing opens. The label keeps the keys for requests, answers and sockets apart although the
 * shared secret is the same. Node takes no bare key, so `epk` is wrapped in a JWK first.
 */
function agreeKey(epk: string, label: string): Buffer {
  const publicKey = createPublicKey({ key: { kty: 'OKP', crv: 'X25519', x: epk }, format: 'jwk' });
  const secret = diffieHellman({ privateKey: server.privateKey, publicKey });
  return Buffer.from(hkdfSync('sha256', secret, Buffer.alloc(32), label, 32));
}

function open(key: Buffer, { iv, ct }: { iv: string; ct: string }): string {
  const sealed = Buffer.from(ct, 'base64url');
  const decipher = createDecipheriv('aes-256-gcm', key, Buffer.from(iv, 'base64url'));
  // The app's ciphertext ends with the 16-byte tag, which Node wants separately and before
  // `final`, where a wrong key or changed bytes throw. For `{}` that makes 18 bytes: 2 of text and
  // 16 of tag.
  decipher.setAuthTag(sealed.subarray(-16));
  return decipher.update(sealed.subarray(0, -16), undefined, 'utf8') + decipher.final('utf8');
}

function seal(key: Buffer, text: string) {
  const iv = randomBytes(12);
  const cipher = createCipheriv('aes-256-gcm', key, iv);
  // The order matters twice: the tag can be had only after `final`, and the app expects it at the
  // end.
  const ct = Buffer.concat([cipher.update(text, 'utf8'), cipher.final(), cipher.getAuthTag()]);
  return { v: 1, iv: iv.toString('base64url'), ct: ct.toString('base64url') };
}

/** Opens the request and answers, sealed, with what it held. */
async function echo(_input: unknown, init?: RequestInit): Promise<Response> {
  const headers = new Headers(init?.headers);
  // A request that can't carry a body brings its envelope in the header, any other in the body.
  const envelope = JSON.parse(headers.get('X-Velun-Enc-Req') ?? (init?.body as string)) as Record<
    string,
    string
  >;
  const plaintext = open(
    agreeKey(envelope.epk ?? '', 'velun-http-req-v1'),
    envelope as { iv: string; ct: string },
  );
  // Sealed for the same `epk` but under the answer's label. The plaintext goes in without quotes,
  // so `[1]` comes back as `{"got":[1]}`.
  const answer = seal(agreeKey(envelope.epk ?? '', 'velun-http-res-v1'), `{"got":${plaintext}}`);
  // The status shows that failures are opened too. The length is wrong on purpose: it must not
  // survive on the opened answer, while `x-kept` must.
  return Response.json(answer, { status: 422, headers: { 'content-length': '9', 'x-kept': 'yes' } });
}

const URL_TEXT = 'http://localhost/v1/wallet?page=1';
const send = jest.spyOn(globalThis, 'fetch');

beforeEach(() => {
  process.env.EXPO_PUBLIC_PAYLOAD_ENC = 'true';
  process.env.EXPO_PUBLIC_PAYLOAD_ENC_KEY = serverKey;
  // Resetting also forgets earlier calls, on which `mock.calls[0]` and `not.toHaveBeenCalled`
  // rely.
  send.mockReset().mockImplementation(echo);
});

test('switched off, the request passes untouched', async () => {
  process.env.EXPO_PUBLIC_PAYLOAD_ENC = '';
  const init = { method: 'POST', body: '{}' };
  send.mockImplementation(async () => new Response('plain'));
  await payloadEncFetch(URL_TEXT, init);
  expect(send.mock.calls[0]?.[0]).toBe(URL_TEXT);
  expect(send.mock.calls[0]?.[1]).toMatchObject(init);
});

test('switched on without a key, nothing is sent', async () => {
  // A blank counts as no key. The request must fail and not go out unsealed.
  process.env.EXPO_PUBLIC_PAYLOAD_ENC_KEY = ' ';
  await expect(payloadEncFetch(URL_TEXT)).rejects.toThrow('PAYLOAD_ENC_KEY is not set.');
  expect(send).not.toHaveBeenCalled();
});

// The third column is what the server must find after opening. The bytes are a view on the middle
// of a larger buffer: 91 and 93 are `[]`, and sealing the whole buffer would add the zeros around
// them.
test.each<[string, RequestInit | undefined, string]>([
  ['a JSON body', { method: 'post', body: '{"name":"₹ आशा"}' }, '{"name":"₹ आशा"}'],
  ['an empty body', { method: 'POST', body: '' }, '{}'],
  ['bytes', { method: 'PUT', body: new Uint8Array([0, 91, 93, 0]).subarray(1, 3) }, '[]'],
  ['a file', { method: 'PUT', body: new Blob(['[1]']) }, '[1]'],
  ['a read, whose body is dropped', { method: 'GET', body: '[1]' }, '{}'],
])('the server opens %s, and the app its answer', async (_case, init, plaintext) => {
  const signal = new AbortController().signal;
  const response = await payloadEncFetch(URL_TEXT, {
    ...init,
    signal,
    headers: { Authorization: 'Bearer t' },
  });
  expect(await response.text()).toBe(`{"got":${plaintext}}`);
  expect([response.status, response.headers.get('content-length'), response.headers.get('x-kept')]).toEqual([
    422,
    null,
    'yes',
  ]);

  const sent = send.mock.calls[0]?.[1];
  const headers = new Headers(sent?.headers);
  expect([headers.get('authorization'), headers.get('x-velun-enc'), sent?.signal]).toEqual([
    'Bearer t',
    '1',
    signal,
  ]);
  const envelope = headers.get('X-Velun-Enc-Req') ?? (sent?.body as string);
  expect(Object.keys(JSON.parse(envelope) as object)).toEqual(['v', 'kid', 'epk', 'iv', 'ct']);
  // 42 characters of JSON around 43 for the key of 32 bytes, 16 for the IV of 12 and 24 for the 18
  // bytes of ciphertext and tag make 125, so base64url goes without padding.
  if (plaintext === '{}') expect(envelope).toHaveLength(125);
});

test('each answer opens only with the keys of its own request', async () => {
  const answers = await Promise.all(
    [echo, echo].map((_, index) => payloadEncFetch(URL_TEXT, { method: 'POST', body: `[${index}]` })),
  );
  expect(await Promise.all(answers.map((answer) => answer.text()))).toEqual(['{"got":[0]}', '{"got":[1]}']);

  const [, first] = send.mock.calls[0] ?? [];
  // Answers a new request with one sealed for the first request's `epk`. The new request has a key
  // pair of its own, so the tag doesn't match.
  send.mockImplementation(() => echo(URL_TEXT, first));
  await expect(payloadEncFetch(URL_TEXT)).rejects.toThrow('payload decryption failed');
});

test('a form is refused before anything is sent', async () => {
  const upload = payloadEncFetch(URL_TEXT, { method: 'POST', body: new FormData() });
  await expect(upload).rejects.toThrow('payload encryption does not support this request body');
  expect(send).not.toHaveBeenCalled();
});

// Only a bare frame is opened. The first two hold `iv` and `ct` too, but the extra `code` or `epk`
// marks them as something else. 204 and 304 must have a null body, or `Response` itself throws.
test.each([
  ['a refusal', 400, '{"code":"enc_invalid","v":1,"iv":"AA","ct":"AA"}'],
  ['a request envelope', 200, '{"v":1,"iv":"AA","ct":"AA","epk":"AA"}'],
  ['a page of a proxy', 502, '<html>'],
  ['an empty answer', 200, ''],
  ['no content', 204, null],
  ['not modified', 304, null],
])('%s comes back as it is', async (_case, status, body) => {
  const headers = { 'Content-Length': String(body?.length ?? 0) };
  send.mockImplementation(async () => new Response(body, { status, headers }));
  const response = await payloadEncFetch(URL_TEXT);
  expect([response.status, await response.text()]).toEqual([status, body ?? '']);
});

// Method and path decide together. The query doesn't count, and a path has to match by whole
// segments: `/v1/healthy` isn't under `/v1/health`, nor is `download-url` the same as `download`.
test.each([
  ['GET', 'https://api.test/v1/health/live?x=1', true],
  ['GET', '/v1/healthy', false],
  ['GET', '/v1/crypto/key', true],
  ['POST', '/v1/crypto/key', false],
  ['POST', '/v1/internal/telegram/webhook', true],
  ['GET', '/v1/internal/telegram/webhook', false],
  ['GET', '/v1/app/releases/android/latest/download', true],
  ['HEAD', '/v1/app/releases/android/latest/download', false],
  ['GET', '/v1/app/releases/android/latest/download-url', false],
])('in the clear: %s %s', async (method, url, clear) => {
  send.mockImplementation(async () => new Response('{}'));
  await payloadEncFetch(url, { method });
  expect(new Headers(send.mock.calls[0]?.[1]?.headers).has('x-velun-enc')).toBe(!clear);
});

test('a socket and the server seal frames under one key', () => {
  const secret = newWsClientSecret();
  const { epk } = wsClientHello(secret);
  // Both sides reach this key from their own secret and the other's public key; it serves both
  // directions, so each side opens what the other sealed.
  const key = wsPayloadKey(secret, Buffer.from(serverKey, 'base64url'));
  const serverSide = agreeKey(epk, 'velun-ws-v1');

  expect(open(serverSide, sealWsFrame(key, utf8Bytes('{"op":"ping"}')))).toBe('{"op":"ping"}');
  expect(new TextDecoder().decode(openWsFrame(key, seal(serverSide, 'पोंग')))).toBe('पोंग');
  // A frame under a foreign key must throw and not yield garbled text.
  expect(() => openWsFrame(key, seal(randomBytes(32), 'x'))).toThrow();
});
