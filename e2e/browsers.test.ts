/*
 * One test scans the built scripts on disk, and the others drive a page against the sandbox
 * servers. Each of those first spoils something, by an init script that runs before the page's own
 * code or by a route that stands in for the network, and only then opens the app. That order
 * matters, because neither reaches a page that has already loaded. The Explore button is the
 * shared sign that the app has started or is still usable.
 */
import { existsSync, readdirSync, readFileSync } from 'node:fs';
import path from 'node:path';
import type { Page, Route } from '@playwright/test';

import type { Servers } from '../sandbox/servers';
import { expect, openApp, test } from './openApp';
import { signedIn } from './signedIn';

/** What the app owes to browsers that are old, that keep nothing, and that lose a part of the page. */
const explore = (page: Page) => page.getByRole('button', { name: 'Explore' });

/** Until the servers have sent one there is none. */
async function sentCode(servers: Servers, destination: string): Promise<string> {
  // The code comes into being on the servers some time after the click, so this polls. The
  // assertion below relies on the poll having seen a value.
  await expect.poll(() => servers.sessions.codeFor(destination)).not.toBeNull();
  return servers.sessions.codeFor(destination)!;
}

test('no file of the page holds what older browsers cannot read', () => {
  // A build that was not made is left out, so the test also runs with one of the two folders.
  const files = ['dist', 'dist-fantasy']
    .map((name) => path.join(__dirname, '..', name))
    .filter(existsSync)
    .flatMap((build) =>
      readdirSync(build, { recursive: true, encoding: 'utf8' }).map((name) => path.join(build, name)),
    )
    .filter((file) => file.endsWith('.js'));
  // Without a lower bound, a run with no build at all would compare an empty list with an empty
  // list and pass.
  expect(files.length).toBeGreaterThan(10);
  // iPhones before iOS 16.4 drop a whole file for an expression that looks behind, or for a class's static block.
  expect(files.filter((file) => /\(\?<[=!]|\bstatic\s*\{/.test(readFileSync(file, 'utf8')))).toEqual([]);
});

test('a browser of 2021 opens the app, a market and its sheet', async ({ page, servers }) => {
  await page.addInitScript(() => {
    const newer: [object, string][] = [
      ...['at', 'findLast', 'findLastIndex', 'toReversed', 'toSorted', 'toSpliced', 'with'].map(
        (name): [object, string] => [Array.prototype, name],
      ),
      [String.prototype, 'at'],
      [Object, 'hasOwn'],
      [Object, 'groupBy'],
      [Promise, 'withResolvers'],
      [AbortSignal, 'timeout'],
      [AbortSignal, 'any'],
      [Crypto.prototype, 'randomUUID'],
      [Navigator.prototype, 'locks'],
      ...['structuredClone', 'BroadcastChannel', 'requestIdleCallback', 'scheduler', 'navigation'].map(
        (name): [object, string] => [globalThis, name],
      ),
    ];
    // Reflect.deleteProperty answers with a boolean where a plain delete in strict code would
    // throw, so one property that cannot be removed does not stop the rest.
    for (const [owner, name] of newer) Reflect.deleteProperty(owner, name);
  });
  await signedIn(page, servers);
  await openApp(page);
  await page
    .getByText(/% chance/)
    .first()
    .click();
  // One word, a space and a price: "Yes ₹5.5" fits, "Buy Yes ₹5.5" does not.
  await page
    .getByRole('button', { name: /^\S+ ₹[\d.]+$/ })
    .last()
    .click();
  await expect(page.getByRole('button', { name: 'Trade', exact: true })).toBeEnabled();
  // Going back in the history has to close the sheet, and once more nothing but the app's start
  // page may be left.
  await page.evaluate(() => history.back());
  await expect(page.getByRole('dialog')).toHaveCount(0);
  await explore(page).waitFor();
});

/** What the browser does with site data, as an init script. */
const STORAGES: [string, () => void][] = [
  [
    'blocked',
    () => {
      const refuse = () => {
        throw new DOMException('Access is denied for this document.', 'SecurityError');
      };
      // A getter makes the mere reading of window.localStorage throw, before any of its methods is
      // called.
      Object.defineProperty(window, 'localStorage', { get: refuse });
      // Being async, this gives a rejected promise instead of throwing at the call.
      LockManager.prototype.request = async () => refuse();
    },
  ],
  [
    'full',
    () => {
      // Pieces shrink from 4,000,000 characters to 2,000,000 and so on down to 1, so that in the
      // end not even a single character fits under a new key. Size and index are both in the key,
      // so no piece replaces one of another size.
      for (let size = 4_000_000; size >= 1; size = Math.floor(size / 2)) {
        try {
          // The loop has no condition of its own: the error that setItem throws at the quota ends
          // it.
          for (let index = 0; ; index += 1) localStorage.setItem(`${size}/${index}`, 'x'.repeat(size));
        } catch {
          // the next smaller piece may still fit
        }
      }
    },
  ],
];

for (const [name, begin] of STORAGES) {
  test(`with storage that is ${name} a user signs in and stays so while the page is open`, async ({
    page,
    servers,
    allowed,
  }) => {
    allowed.push(/status of 401/);
    await page.addInitScript(begin);
    servers.sessions.tokenLifeSec = 20; // so short that each request needs a new one
    let renewals = 0;
    page.on('response', (answer) => {
      // Only successful answers count, so a refused renewal cannot help to reach the number
      // expected below.
      if (answer.url().endsWith('/v1/auth/refresh') && answer.ok()) renewals += 1;
    });
    const { account } = servers.signIn('+919833333331');
    servers.sessions.setPin(account, '1111');
    await openApp(page);
    await page.getByRole('textbox', { name: 'Mobile number' }).fill('9833333331');
    await page.getByRole('checkbox').click();
    await page.getByRole('button', { name: 'Continue' }).click();
    await page.getByLabel('Enter the code').fill(await sentCode(servers, '+919833333331'));
    await page.getByRole('button', { name: 'Verify OTP' }).click();
    await page.getByRole('textbox', { name: 'Enter your PIN' }).fill('1111');
    await page.getByRole('dialog').waitFor({ state: 'detached' });

    await page.getByRole('button', { name: 'Portfolio' }).click();
    // At least four renewals have to succeed while the page is open, which shows that the session
    // outlives its first token though storage keeps nothing.
    await expect.poll(() => renewals).toBeGreaterThan(3);
    await expect(explore(page)).toBeVisible();
    await expect(page.getByText(/quota/i)).toHaveCount(0);
  });
}

test('a start file that breaks off is asked for again, first by itself and then by the user', async ({
  page,
  servers,
  allowed,
}) => {
  allowed.push(/Failed to load resource|__d is not defined|Unexpected end of input/);
  await signedIn(page, servers);
  const cut = (route: Route) => route.abort('connectionreset');
  // The answer itself succeeds, so the script element reports no failure to load. Only the syntax
  // error of the broken text shows that something is missing.
  const cutUnnoticed = (route: Route) =>
    route.fulfill({ contentType: 'text/javascript', body: '__d((function(g' });
  const again = page.getByRole('button', { name: 'Retry' });
  // Each row names a file, the way it fails and how often. One failure must heal without the user,
  // while with two the page's own second attempt fails as well and Retry is needed.
  for (const [file, fail, times] of [
    ['__expo-metro-runtime', cut, 1],
    ['start1', cutUnnoticed, 2],
    ['entry', cut, 2],
  ] as const) {
    let left: number = times;
    // With 2 in left, the first two requests fail and bring it to 0, and the third goes through
    // and brings it to -1. The star after .js also lets a query string match.
    await page.route(`**/${file}-*.js*`, (route) => (left-- > 0 ? fail(route) : route.fallback()));
    await openApp(page);
    if (times === 2) await again.click();
    await explore(page).waitFor();
    // Exactly one request came after the failures. A further one would have made this -2.
    expect(left).toBe(-1);
    await expect(again).toHaveCount(0);
  }
});

test('after half a minute without a start file the user can ask again', async ({ page, servers }) => {
  await signedIn(page, servers);
  let isHanging = true;
  // A handler that neither answers nor aborts leaves the request pending, which is how the file
  // hangs.
  await page.route('**/entry-*.js', (route) => (isHanging ? undefined : route.fallback()));
  // Installed before the page loads, so that the page's own timers run on this clock.
  await page.clock.install({ time: servers.now() });
  // The load event waits for the hanging script, so the default of goto would wait in vain.
  await page.goto('/', { waitUntil: 'commit' });
  await expect.poll(() => page.evaluate(() => document.readyState)).toBe('interactive');
  await page.clock.fastForward(30_000);
  // Has to change before the click, or the new request would hang like the first.
  isHanging = false;
  await page.getByRole('button', { name: 'Retry' }).click();
  await explore(page).waitFor();
});
