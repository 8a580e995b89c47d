/**
 * Sealing of request bodies and WebSocket frames: AES-GCM under a key that the app agrees with the server's X25519
 * key. The formats are the server's too, down to the order of the fields.
 */
import { gcm } from '@noble/ciphers/aes.js';
import { x25519 } from '@noble/curves/ed25519.js';
import { hkdf } from '@noble/hashes/hkdf.js';
import { sha256 } from '@noble/hashes/sha2.js';
import { randomBytes } from '@noble/hashes/utils.js';

import { getPayloadEncKey } from './settings';

export const PAYLOAD_ENC_KID = '1';
export const HTTP_REQ_INFO = 'velun-http-req-v1';
export const HTTP_RES_INFO = 'velun-http-res-v1';
export const WS_INFO = 'velun-ws-v1';

const KEY_LENGTH = 32;
const IV_LENGTH = 12;
const SALT = new Uint8Array(32);

/** IV and ciphertext, in base64url. */
export interface SealedFrame {
  v: 1;
  iv: string;
  ct: string;
}

export interface RequestEnvelope {
  v: 1;
  kid: string;
  /** The app's public key for this one request. */
  epk: string;
  iv: string;
  ct: string;
}

/** Opens the answer to the request that it came with; throws when the answer was not sealed for it. */
export type OpenResponse = (iv: string, ct: string) => Uint8Array;

export function bytesToB64url(bytes: Uint8Array): string {
  let binary = '';
  for (const byte of bytes) binary += String.fromCharCode(byte);
  return btoa(binary).replace(/\+/g, '-').replace(/\//g, '_').replace(/=+$/, '');
}

export function b64urlToBytes(text: string): Uint8Array {
  const padded = text.padEnd(Math.ceil(text.length / 4) * 4, '=');
  return Uint8Array.from(atob(padded.replace(/-/g, '+').replace(/_/g, '/')), (char) => char.charCodeAt(0));
}

export const utf8Bytes = (text: string): Uint8Array => new TextEncoder().encode(text);

/** What a request without a body seals. */
export const emptyHttpPlaintext = () => utf8Bytes('{}');

export function payloadEncServerPublicKey(): Uint8Array {
  return b64urlToBytes(getPayloadEncKey());
}

export function derivePayloadKey(secretKey: Uint8Array, peerKey: Uint8Array, info: string): Uint8Array {
  return hkdf(sha256, x25519.getSharedSecret(secretKey, peerKey), SALT, utf8Bytes(info), KEY_LENGTH);
}

function seal(key: Uint8Array, plaintext: Uint8Array, iv: Uint8Array): SealedFrame {
  return { v: 1, iv: bytesToB64url(iv), ct: bytesToB64url(gcm(key, iv).encrypt(plaintext)) };
}

function open(key: Uint8Array, { iv, ct }: { iv: string; ct: string }): Uint8Array {
  return gcm(key, b64urlToBytes(iv)).decrypt(b64urlToBytes(ct));
}

export function sealHttpRequest(
  plaintext: Uint8Array,
  secretKey: Uint8Array,
  serverKey: Uint8Array,
  iv: Uint8Array,
): { envelope: RequestEnvelope; openResponse: OpenResponse } {
  const frame = seal(derivePayloadKey(secretKey, serverKey, HTTP_REQ_INFO), plaintext, iv);
  const responseKey = derivePayloadKey(secretKey, serverKey, HTTP_RES_INFO);
  const epk = bytesToB64url(x25519.getPublicKey(secretKey));
  return {
    envelope: { v: 1, kid: PAYLOAD_ENC_KID, epk, iv: frame.iv, ct: frame.ct },
    openResponse: (responseIv, ct) => open(responseKey, { iv: responseIv, ct }),
  };
}

/** The answering side's half. */
export function sealHttpResponse(
  plaintext: Uint8Array,
  secretKey: Uint8Array,
  peerKey: Uint8Array,
  iv: Uint8Array,
): SealedFrame {
  return seal(derivePayloadKey(secretKey, peerKey, HTTP_RES_INFO), plaintext, iv);
}

/** Seals under a key pair and an IV that no other request has. */
export function prepareHttpRequest(plaintext: Uint8Array) {
  return sealHttpRequest(
    plaintext,
    x25519.utils.randomSecretKey(),
    payloadEncServerPublicKey(),
    randomBytes(IV_LENGTH),
  );
}

export const newWsClientSecret = (): Uint8Array => x25519.utils.randomSecretKey();

export function wsClientHello(secretKey: Uint8Array) {
  return { op: 'hello', v: 1, epk: bytesToB64url(x25519.getPublicKey(secretKey)) } as const;
}

/** One key for the frames of both directions. */
export function wsPayloadKey(secretKey: Uint8Array, peerKey: Uint8Array): Uint8Array {
  return derivePayloadKey(secretKey, peerKey, WS_INFO);
}

export function sealWsFrame(
  key: Uint8Array,
  plaintext: Uint8Array,
  iv = randomBytes(IV_LENGTH),
): SealedFrame {
  return seal(key, plaintext, iv);
}

export function openWsFrame(key: Uint8Array, frame: { iv: string; ct: string }): Uint8Array {
  return open(key, frame);
}
