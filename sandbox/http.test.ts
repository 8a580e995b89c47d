/*
 * Checks over real HTTP how the built web app and the API are compressed, cached and framed. A
 * tiny build in a temporary folder is served by one server that all tests share. The last test
 * rewrites the page, so those that expect the first text must run before it.
 */
import { mkdirSync, mkdtempSync, rmSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import path from 'node:path';
import { startServers, type Servers } from './servers';

const CODE = `_expo/static/js/web/entry-${'0a'.repeat(16)}.js`;
const LINE = 'console.log("hello");\n';
const dist = mkdtempSync(path.join(tmpdir(), 'velun-dist-'));
let servers: Servers;

// The build must exist before the start: servePages throws without an index.html and compresses
// the files only once, then.
beforeAll(async () => {
  mkdirSync(path.join(dist, path.dirname(CODE)), { recursive: true });
  writeFileSync(path.join(dist, CODE), LINE.repeat(1000));
  writeFileSync(path.join(dist, 'index.html'), '<p>The app</p>');
  servers = await startServers({ port: 0, clock: 'still', dist });
});
afterAll(async () => {
  await servers.stop();
  rmSync(dist, { recursive: true });
});

// A missing header reads as null, which String() turns into "null"; so /^null$/ means no
// cache-control at all. fetch unpacks the body, hence the plain text.
test.each([
  ['the code for ever', `/${CODE}`, '*/*', 'br', /immutable/, LINE.repeat(1000)],
  ['the page until it asks again', '/', 'text/html', null, /^no-cache$/, '<p>The app</p>'],
  ['the page for any address of the app', '/market/7', 'text/html', null, /^no-cache$/, '<p>The app</p>'],
  ['no answer of the API', '/v1/events', '*/*', 'gzip', /^null$/, /^\{"data":\[.*\}$/],
])('a browser gets and keeps %s', async (_case, address, accept, encoding, kept, content) => {
  const response = await fetch(servers.url + address, { headers: { accept, 'accept-encoding': 'gzip, br' } });
  expect(response.headers.get('content-encoding')).toBe(encoding);
  expect(String(response.headers.get('cache-control'))).toMatch(kept);
  expect(await response.text()).toEqual(
    typeof content === 'string' ? content : expect.stringMatching(content),
  );
});

test('a file that is gone is no page, and no other site shows the app in a frame', async () => {
  // Asks as a browser would for a page, so the 404s come from NO_PAGE, not from the Accept header.
  const ask = (address: string) => fetch(servers.url + address, { headers: { accept: 'text/html' } });
  expect((await ask('/_expo/static/js/web/old.js')).status).toBe(404);
  expect((await ask('/assets/old.png')).status).toBe(404);
  expect((await ask('/market/7')).headers.get('content-security-policy')).toBe("frame-ancestors 'self'");
});

test('a page built anew is sent anew', async () => {
  const page = async () => (await fetch(servers.url, { headers: { accept: 'text/html' } })).text();
  // Fetched once before the change, so that a copy kept from this answer would show up below.
  await page();
  writeFileSync(path.join(dist, 'index.html'), '<p>The next version</p>');
  expect(await page()).toBe('<p>The next version</p>');
});
