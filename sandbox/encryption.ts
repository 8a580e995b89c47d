/*
 * Agrees keys with clients by Diffie-Hellman and uses them with AES-256-GCM for live frames and
 * HTTP bodies. For HTTP, one hook opens the request and stores a key for its answer, and a second
 * hook seals the reply with it. A request that did not come sealed leaves no key, so its answer
 * goes out as it is.
 */
import {
  createCipheriv,
  createDecipheriv,
  createPrivateKey,
  createPublicKey,
  diffieHellman,
  hkdfSync,
  randomBytes,
} from 'node:crypto';
import { Readable } from 'node:stream';
import type { FastifyInstance, FastifyRequest } from 'fastify';
import { Refusal } from './refusal';

/** The stand-in's own key pair; a build that is to talk to it in sealed bodies takes the public half. */
const secretBytes = Buffer.alloc(32, 7);
/**
 * These bytes stand before the raw key in its DER form. They are joined on for import, and the
 * public one is cut off again for export.
 */
const PRIVATE_PREFIX = Buffer.from('302e020100300506032b656e04220420', 'hex');
const PUBLIC_PREFIX = Buffer.from('302a300506032b656e032100', 'hex');
const privateKey = createPrivateKey({
  key: Buffer.concat([PRIVATE_PREFIX, secretBytes]),
  format: 'der',
  type: 'pkcs8',
});
/**
 * Clients get the bare key in base64url, the form in which sharedKey takes theirs.
 */
export const PAYLOAD_PUBLIC_KEY = createPublicKey(privateKey)
  .export({ format: 'der', type: 'spki' })
  .subarray(PUBLIC_PREFIX.length)
  .toString('base64url');

const TAG_BYTES = 16;
const bytes = (text: unknown) => Buffer.from(String(text), 'base64url');

/**
 * The label goes into the derivation, so one client key gives different keys for requests, answers
 * and frames. Both ends must use the same label.
 */
function sharedKey(epk: unknown, label: string) {
  const key = Buffer.concat([PUBLIC_PREFIX, bytes(epk)]);
  const secret = diffieHellman({
    privateKey,
    publicKey: createPublicKey({ key, format: 'der', type: 'spki' }),
  });
  return Buffer.from(hkdfSync('sha256', secret, Buffer.alloc(32), label, 32));
}

function open(key: Buffer, iv: unknown, ct: unknown) {
  const sealed = bytes(ct);
  const decipher = createDecipheriv('aes-256-gcm', key, bytes(iv));
  // The tag is the end of the sealed bytes: of 50, the first 34 are content and the last 16 the
  // tag. A tag that does not match makes final throw.
  decipher.setAuthTag(sealed.subarray(-TAG_BYTES));
  return Buffer.concat([decipher.update(sealed.subarray(0, -TAG_BYTES)), decipher.final()]);
}

function seal(key: Buffer, text: string) {
  // GCM must not use an iv twice under one key, and a live connection seals all its frames with
  // the same key.
  const iv = randomBytes(12);
  const cipher = createCipheriv('aes-256-gcm', key, iv);
  const ct = Buffer.concat([cipher.update(text, 'utf8'), cipher.final(), cipher.getAuthTag()]);
  return JSON.stringify({ v: 1, iv: iv.toString('base64url'), ct: ct.toString('base64url') });
}

/** Seals and opens the frames of one live connection, with the key that its client's greeting leads to. */
export function sealFrames(epk: unknown) {
  const key = sharedKey(epk, 'velun-ws-v1');
  return {
    seal: (text: string) => seal(key, text),
    open: (text: string) => {
      const { iv, ct } = JSON.parse(text) as Record<string, unknown>;
      return open(key, iv, ct).toString();
    },
  };
}

/** Opens the bodies of requests that come sealed, and seals their answers. */
export function openSealedBodies(app: FastifyInstance) {
  // Held weakly, so a key can go when its request does, without any clearing.
  const answerKeys = new WeakMap<FastifyRequest, Buffer>();

  const read = (request: FastifyRequest, text: string) => {
    try {
      const { epk, iv, ct } = JSON.parse(text) as Record<string, unknown>;
      const content = open(sharedKey(epk, 'velun-http-req-v1'), iv, ct);
      // Reached only if opening succeeded, so the refusal below goes out unsealed.
      answerKeys.set(request, sharedKey(epk, 'velun-http-res-v1'));
      return content;
    } catch {
      throw new Refusal(400, 'The request could not be opened.', { code: 'enc_invalid' });
    }
  };

  app.addHook('preParsing', async (request, _reply, stream) => {
    if (request.headers['x-velun-enc'] !== '1') return stream;
    const inHeader = request.headers['x-velun-enc-req'];
    // Here the sealed header serves to set up the answer's key; what it opens to is dropped and
    // the body stream passes on untouched.
    if (inHeader !== undefined) {
      read(request, String(inHeader));
      return stream;
    }
    const pieces: Buffer[] = [];
    // The body must be gathered whole, since its tag comes last.
    for await (const piece of stream) pieces.push(Buffer.from(piece as Buffer));
    const sealed = Buffer.concat(pieces);
    const opened = Readable.from([read(request, sealed.toString())]);
    // Fastify compares this length with the content-length header, which counts the sealed bytes.
    return Object.assign(opened, { receivedEncodedLength: sealed.length });
  });
  app.addHook('onSend', async (request, reply, payload) => {
    const key = answerKeys.get(request);
    if (!key || typeof payload !== 'string' || payload === '') return payload;
    // Sealing makes the text longer, so a length set earlier would no longer fit.
    reply.removeHeader('content-length');
    return seal(key, payload);
  });
}
