/*
 * Signs tokens with a fresh RSA key pair and lets the verifier fetch the public half from a fake
 * key endpoint. One good token must give its claims; each bad one departs from it in a single
 * respect, so a refusal points to the check it is named after.
 */
import { createHmac, createSign, generateKeyPairSync } from 'node:crypto';

import { serve } from './fakeServer.fixture';
import { createJwtVerifier } from './jwtVerifier';

const { publicKey, privateKey } = generateKeyPairSync('rsa', { modulusLength: 2048 });
const encode = (value: object) => Buffer.from(JSON.stringify(value)).toString('base64url');
const inAnHour = Math.floor(Date.now() / 1000) + 3600;
const claims = { iss: 'velun', aud: 'app', exp: inAnHour, sub: '7' };

function sign(payload: object, alg = 'RS256') {
  const signed = `${encode({ alg, kid: 'k' })}.${encode(payload)}`;
  if (alg === 'none') return `${signed}.`;
  const pem = publicKey.export({ type: 'spki', format: 'pem' });
  // Uses the public key, which anyone can read, as the HMAC secret. Only the check of the
  // algorithm's name stands against such a token.
  if (alg === 'HS256') return `${signed}.${createHmac('sha256', pem).update(signed).digest('base64url')}`;
  return `${signed}.${createSign('RSA-SHA256').update(signed).sign(privateKey, 'base64url')}`;
}

/**
 * Each call makes a new verifier, so no keys remembered from one test reach the next.
 */
const verifier = () => {
  serve({ 'GET /keys': { body: { keys: [{ ...publicKey.export({ format: 'jwk' }), kid: 'k' }] } } });
  return createJwtVerifier({ jwksUri: 'https://auth.test/keys', issuer: 'velun', audience: 'app' });
};

test('a token of the issuer gives its claims', async () => {
  expect(await verifier().verify(sign(claims))).toEqual(claims);
});

/**
 * Taken from a good token, so the changed payload below meets a signature that was genuine for the
 * old one.
 */
const [head, , signature] = sign(claims).split('.');

// `JSON.stringify` drops an undefined `exp`, so that token lacks the claim altogether. The expired
// one ended an hour ago: 3600 - 7200 = -3600 seconds from now.
test.each([
  ['unsigned', sign(claims, 'none')],
  ['signed with the public key', sign(claims, 'HS256')],
  ['changed after it was signed', `${head}.${encode({ ...claims, sub: '8' })}.${signature}`],
  ['for another audience', sign({ ...claims, aud: ['web'] })],
  ['of another issuer', sign({ ...claims, iss: 'other' })],
  ['that has expired', sign({ ...claims, exp: inAnHour - 7200 })],
  ['that never expires', sign({ ...claims, exp: undefined })],
  ['that is not valid yet', sign({ ...claims, nbf: inAnHour })],
])('a token %s is refused', async (_case, token) => {
  await expect(verifier().verify(token)).rejects.toThrow();
});
