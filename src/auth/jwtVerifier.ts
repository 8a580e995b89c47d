/*
 * Verifies signed tokens with the public keys that their issuer serves. `verify` splits the token,
 * picks the algorithm, finds the key, checks the signature, and only then reads the claims and
 * tests issuer, audience and times. Each verifier remembers the keys of its last load and loads
 * them again when none fits. Every failed check throws, so a returned record has passed them all.
 */
import { readAmountOrNull, readList, readRecord, readText, type UnknownRecord } from '@/core/read';

export interface JwtVerifierOptions {
  /** Where the issuer publishes its keys. */
  jwksUri: string;
  issuer: string;
  audience: string;
  /** Seconds by which the clocks may differ. */
  clockTolerance?: number;
}

/** The accepted signatures. The key decides, never the token alone: one signed with "none" or a public key must fail. */
const ALGORITHMS = {
  RS256: { keyType: 'RSA', name: 'RSASSA-PKCS1-v1_5', hash: 'SHA-256' },
  ES256: { keyType: 'EC', name: 'ECDSA', namedCurve: 'P-256', hash: 'SHA-256' },
} as const;

/** Checks tokens against their issuer's keys. For servers and browsers: phones have no web crypto, and there it fails. */
export function createJwtVerifier(options: JwtVerifierOptions) {
  let keys: Promise<JsonWebKey[]> | null = null;

  async function findKey(keyId: string, keyType: string): Promise<JsonWebKey> {
    // A token without a key id takes the first key of the right type.
    const matches = (key: JsonWebKey) =>
      key.kty === keyType && (!keyId || (key as { kid?: string }).kid === keyId);
    // A load that failed counts as no keys, so the next token tries again instead of meeting the
    // old error.
    const known = (await keys?.catch(() => null))?.find(matches);
    if (known) return known;
    keys = loadKeys(options.jwksUri); // the issuer has changed its keys, or this is the first token
    const key = (await keys).find(matches);
    if (!key) throw new Error('The token was signed with an unknown key');
    return key;
  }

  return {
    async verify(token: string): Promise<UnknownRecord> {
      const [head = '', payload = '', signature = '', ...rest] = token.split('.');
      const { alg, kid } = readSegment(head);
      // Exactly three parts are allowed. The comparison also narrows `alg` to the two names that
      // `ALGORITHMS` holds, so the lookup below cannot miss.
      if (rest.length > 0 || (alg !== 'RS256' && alg !== 'ES256')) {
        throw new Error('This is no token with an accepted signature');
      }
      const algorithm = ALGORITHMS[alg];

      const jwk = await findKey(readText(kid), algorithm.keyType);
      const key = await crypto.subtle.importKey('jwk', jwk, algorithm, false, ['verify']);
      // The signature covers the encoded text as it arrived; encoding the parsed JSON anew could
      // change its bytes.
      const signed = new TextEncoder().encode(`${head}.${payload}`);
      const isSigned = await crypto.subtle.verify(algorithm, key, decodeBytes(signature), signed);
      if (!isSigned) throw new Error('The signature of the token is wrong');

      // Read only after the signature holds, so no claim is acted on before that.
      const claims = readSegment(payload);
      assertClaims(claims, options);
      return claims;
    },
  };
}

async function loadKeys(uri: string): Promise<JsonWebKey[]> {
  const response = await fetch(uri);
  if (!response.ok) throw new Error(`The keys of the issuer cannot be read (${response.status})`);
  return readList(readRecord(await response.json()).keys, (key) => key as JsonWebKey);
}

function assertClaims({ iss, aud, exp, nbf }: UnknownRecord, options: JwtVerifierOptions): void {
  const nowSec = Date.now() / 1000;
  const tolerance = options.clockTolerance ?? 0;
  if (iss !== options.issuer) throw new Error('The token is of another issuer');
  // `aud` may be one text or a list; one match is enough.
  if (!(Array.isArray(aud) ? aud : [aud]).includes(options.audience)) {
    throw new Error('The token is for another audience');
  }
  const expiresAt = readAmountOrNull(exp);
  // A missing expiry is refused like a past one. With `exp` 1000 and a tolerance of 5, the token
  // fails from second 1005 on.
  if (expiresAt === null || expiresAt + tolerance <= nowSec) throw new Error('The token has expired');
  // A missing `nbf` counts as 0, the distant past. With `nbf` 1000 and a tolerance of 5, the token
  // passes from second 995 on.
  if ((readAmountOrNull(nbf) ?? 0) - tolerance > nowSec) throw new Error('The token is not valid yet');
}

const readSegment = (segment: string) =>
  readRecord(JSON.parse(new TextDecoder().decode(decodeBytes(segment))));

function decodeBytes(base64Url: string): Uint8Array<ArrayBuffer> {
  // `atob` knows only the plain base64 alphabet, but does without the padding that tokens leave
  // out. It throws on other characters.
  const text = atob(base64Url.replaceAll('-', '+').replaceAll('_', '/'));
  // `atob` gives one character per byte, so each char code is the byte itself.
  return Uint8Array.from(text, (letter) => letter.charCodeAt(0));
}
