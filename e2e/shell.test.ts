/*
 * Checks the frame around the screens: what the start requests and in which order, how lost or
 * broken code is handled, where unknown addresses lead, and how header and column are laid out.
 * Many tests set a route or a listener before they open the page, as the requests in question are
 * made during the start. Code is recognised by the names of its files, so renaming a bundle
 * changes what these tests see.
 */
import { expect, openApp, openWhole, test } from './openApp';
import { signedIn } from './signedIn';

test('the first screen asks for its page once, and has its cards when the splash goes', async ({
  page,
  servers,
}) => {
  await signedIn(page, servers);
  const asked: string[] = [];
  page.on('request', (request) => {
    const { pathname, search } = new URL(request.url());
    if (/^\/v1\/(events|cms|catalog)\b/.test(pathname)) asked.push(pathname + search);
  });
  // The wait begins before the page opens and is awaited further down; begun later, it could miss
  // the request.
  const rest = page.waitForRequest(/SheetHosts.*\.js$/); // fetched after the start
  await openApp(page);
  await page.locator('#launch').waitFor({ state: 'detached' });
  await expect(page.getByText('Predict', { exact: true })).toHaveCount(0);
  expect(await page.getByText(/% chance/).count()).toBeGreaterThan(0);
  // The small file with the figures is there, so no price changes its width.
  const figures = () =>
    [...document.fonts].some(
      ({ family, unicodeRange, status }) =>
        family.includes('Inter_700') && unicodeRange.includes('U+20B9') && status === 'loaded',
    );
  // U+20B9 is the rupee sign, so the file that must have been loaded is the one that holds it.
  expect(await page.evaluate(figures)).toBe(true);
  await rest;
  // A set drops repeats and keeps the order, so the two differ as soon as an address is asked for
  // twice: a, b, a against a, b.
  expect(asked).toEqual([...new Set(asked)]);
});

test('the first screen waits for no code but its own', async ({ page, servers }) => {
  await signedIn(page, servers);
  const files: (string | undefined)[] = [];
  page.on('request', (request) => {
    // Takes the name before the last hyphen, so “entry-4f2a.js” becomes “entry”. A file without
    // such an ending is kept as undefined and still takes its place in the order.
    if (request.url().endsWith('.js')) files.push(/(\w+)-\w+\.js$/.exec(request.url())?.[1]);
  });
  const scene = page.waitForRequest(/VelunSplashScreen.*\.js$/);
  const rest = page.waitForRequest(/SheetHosts.*\.js$/); // the first that is fetched after the start
  // On a slow machine there would be no time left for the splash's scene.
  await page.clock.install({ time: servers.now() });
  // The page's time stands from its first millisecond until the scene has been requested, however
  // long the loading takes.
  await page.clock.pauseAt(servers.now() + 1);
  await page.goto('/');
  await scene;
  await page.clock.fastForward(2000);
  await page.clock.resume();
  await rest;
  // A layout that is not in `src/firstRoutes.ts` would come before, with all that later screens share.
  const start = ['runtime', 'start1', 'start2', 'entry', '__splash', 'VelunSplashScreen'];
  // The order counts as well as the names: the shared code may come only after the six files of
  // the start.
  expect(files.slice(0, 8)).toEqual([...start, '__common', 'SheetHosts']);
});

test('the next screens open whole, and where their code can no longer be had', async ({ page, servers }) => {
  await signedIn(page, servers);
  await openWhole(page);
  // From here on no further code can be loaded, so the next screens have to come from what
  // openWhole left in the page.
  await page.route('**/_expo/**', (route) => route.abort());
  /** What stands on the page in the first picture after a press. */
  const firstSeen = () =>
    page.evaluate(
      () =>
        new Promise((resolve) => {
          // Remembers the path at the start and looks again in each frame until it has changed,
          // then reads the text at once. Content that comes later would be missing from it, which
          // is the point.
          const { pathname } = location;
          const look = () =>
            location.pathname === pathname
              ? requestAnimationFrame(look)
              : resolve(document.getElementById('root')!.innerText);
          look();
        }),
    );

  // Not awaited here: the look-out has to run before the press, and its promise resolves only
  // after it.
  const market = firstSeen();
  await page.getByText('% chance').first().click();
  expect(await market).toContain('Orders');
  await page.goBack();
  // Begun after going back, so that the path it remembers is that of home.
  const me = firstSeen();
  await page.getByRole('button', { name: 'Me', exact: true }).click();
  expect(await me).toContain('Add money');
});

test('with the fantasy area switched off, its addresses lead home', async ({ page, servers }) => {
  await signedIn(page, servers);
  await openApp(page, '/fantasy/contest/7001');
  // A port followed by a lone slash: nothing of the fantasy address is left.
  await expect(page).toHaveURL(/:\d+\/$/);
});

test('a sheet that is asked for before its code is there opens once it is', async ({
  page,
  servers,
  allowed,
}) => {
  const code = /SheetHosts.*\.js/;
  allowed.push(code);
  await signedIn(page, servers);
  // Only the first request fails, so a later attempt gets the code.
  await page.route(code, (route) => route.abort(), { times: 1 });
  const lost = page.waitForEvent('requestfailed', (request) => code.test(request.url()));
  await openApp(page);
  await page.getByRole('button', { name: 'Yes' }).first().click();
  // The press has to come first and the failure is then made sure of; the sheet opens by itself,
  // without a second press.
  await lost;
  await page.clock.fastForward(2000);
  await page.getByRole('button', { name: 'Trade', exact: true }).waitFor();
});

test('a sheet closes by its cross where nothing moves, too, and opens again', async ({ page, servers }) => {
  // With reduced motion, closing can't depend on an animation that runs to its end.
  await page.emulateMedia({ reducedMotion: 'reduce' });
  await signedIn(page, servers);
  await openApp(page);
  // The second round shows that the first closing left nothing behind that keeps the sheet from
  // opening.
  for (let i = 0; i < 2; i += 1) {
    await page.getByRole('button', { name: /^Open wallet/ }).click();
    await page.getByRole('button', { name: 'Close sheet' }).click();
    await expect(page.getByRole('dialog')).toHaveCount(0);
  }
});

test('an unknown address says so and leads home', async ({ page, servers }) => {
  await signedIn(page, servers);
  await openApp(page, '/no/such/screen');
  await page.getByText("This screen doesn't exist.").waitFor();
  await page.getByRole('link', { name: 'Go to home screen' }).click();
  await expect(page.getByRole('button', { name: 'Explore' })).toHaveAttribute('aria-current', 'true');
});

test('no page lists the addresses of the app', async ({ page, servers }) => {
  await signedIn(page, servers);
  await openApp(page, '/_sitemap'); // a word like any other, that no category has
  await expect(page.getByRole('button', { name: 'Explore' })).toHaveAttribute('aria-current', 'true');
});

test('beside the page stand the licences of what it carries', async ({ servers }) => {
  const answer = await fetch(`${servers.url}/licences.txt`);
  const licences = await answer.text();
  for (const text of ['react-native-web', 'React Navigation Contributors', 'SIL OPEN FONT LICENSE'])
    expect(licences).toContain(text);
});

test('a screen that cannot be drawn is left for home', async ({ page, servers, allowed }) => {
  allowed.push(/broken/);
  // The browser asks the server at its real port: the test's own requests know nothing of the other name.
  await page.route(/__common.*\.js$/, async (route) => {
    // The first colon followed by digits is that of the port, as the one after the scheme is
    // followed by slashes.
    const url = route.request().url().replace(/:\d+/, `:${servers.port}`);
    const response = await route.fetch({ url });
    const code = await response.text();
    // Reading a property of undefined throws when the screen is drawn. The word “broken” comes up
    // in the error's message, which is what the allowed pattern fits.
    await route.fulfill({ response, body: code.replace(`"This screen doesn't exist."`, 'undefined.broken') });
  });
  await signedIn(page, servers);
  await openApp(page, '/no/such/screen');

  await page.getByText('Something went wrong', { exact: true }).waitFor();
  // The code stays broken, so trying again can't help here; home, which doesn't draw that text, is
  // the way out.
  await page.getByRole('button', { name: 'Try again' }).click();
  await page.getByText('Something went wrong', { exact: true }).waitFor();
  await page.getByRole('button', { name: 'Go to Home' }).click();
  await expect(page.getByRole('button', { name: 'Explore' })).toHaveAttribute('aria-current', 'true');
});

test('code that the network lost is fetched again', async ({ page, servers, allowed }) => {
  const code = /not-found.*\.js/;
  allowed.push(code);
  await signedIn(page, servers);
  await page.route(code, (route) => route.abort(), { times: 1 });
  await openApp(page, '/no/such/screen');
  await page.getByText('Network request failed').waitFor();
  await page.getByRole('button', { name: 'Try again' }).click();
  // Lets timers run that the new attempt may wait for, so the screen appears without real delay.
  await page.clock.fastForward(2000);
  await page.getByText("This screen doesn't exist.").waitFor();
});

test('the header leaves with the content and comes back with it', async ({ page, servers }) => {
  // A window this low leaves the content enough height to scroll.
  await page.setViewportSize({ width: 393, height: 220 });
  await signedIn(page, servers);
  await openApp(page, '/tavelle');
  const search = page.getByRole('search', { name: 'Search markets' });
  const top = async () => Math.round((await search.boundingBox())!.y);
  const start = await top();
  await page.mouse.move(200, 120);
  await page.mouse.wheel(0, 30);
  // The header moves pixel by pixel with the content: 30 down takes it up by 30, and 10 back
  // brings it to 20 above its start, not all the way.
  await expect.poll(top).toBe(start - 30);
  await page.mouse.wheel(0, -10);
  await expect.poll(top).toBe(start - 20);
});

test('on a wide window the app stands in its column', async ({ page, servers }) => {
  await page.setViewportSize({ width: 1200, height: 800 });
  await signedIn(page, servers);
  await openApp(page, '/tavelle');
  const first = (await page.getByRole('button', { name: 'Explore' }).boundingBox())!;
  const last = (await page.getByRole('button', { name: 'Me', exact: true }).boundingBox())!;
  // The column is 430 wide and stands in the middle: (1200 − 430) / 2 = 385 on the left, and 385 +
  // 430 = 815 on the right.
  expect([first.x, last.x + last.width]).toEqual([385, 815]);
});
