/*
 * Checks the home feed and its row of category chips: how selection and address follow each other,
 * how bookmarks, ticks and closings change the rows, and what outlasts a covered, hidden or
 * reopened page. The tests steer the app from the server's side by editing servers.world, by
 * publishing on the live channel and by holding answers back. A tick reaches only a page that
 * listens, so the tests that send one first poll hasSubscribers. Where a delay matters to the
 * page, its clock is moved by hand.
 */
import type { Locator, Page } from '@playwright/test';

import type { Servers } from '../sandbox/servers';
import { hold } from './hold';
import { expect, openApp, test } from './openApp';
import { signedIn } from './signedIn';

const chip = (page: Page, name: string) => page.getByRole('button', { name, exact: true });
/**
 * Returns the promise of a retrying assertion, not a boolean, so it has to be awaited.
 */
const isSelected = (page: Page, name: string) =>
  expect(chip(page, name)).toHaveAttribute('aria-current', 'true');
/**
 * Path and query without the host, read once. Callers poll it where the address follows the
 * selection a moment later.
 */
const address = (page: Page) => new URL(page.url()).pathname + new URL(page.url()).search;

/** A new price on the channel of all markets, as from a trade elsewhere. */
const tick = (servers: Servers, marketNo: string, fields: object) =>
  servers.live.publish('catalog', 'all', {
    v: 1,
    seq: servers.live.nextSeq(),
    ts: servers.now(),
    marketNo,
    status: 'open',
    ...fields,
  });

test('chips and addresses stay in step, both ways', async ({ page, servers }) => {
  await signedIn(page, servers, '+919000000101');
  await openApp(page, '/(tabs)?tab=Tennis');
  await isSelected(page, 'Tennis');
  await expect(chip(page, 'Tennis')).toBeInViewport({ ratio: 1 }); // its place is beyond the edge of the row
  await expect.poll(() => address(page)).toBe('/tennis');

  await chip(page, 'Cricket').click();
  await isSelected(page, 'Cricket');
  await expect.poll(() => address(page)).toBe('/cricket');

  await page.clock.runFor(300); // the row has moved under the finger, where a double tap does nothing
  await chip(page, 'Hot').click();
  await isSelected(page, 'Hot');
  await expect.poll(() => address(page)).toBe('/hot');
  await expect(page.getByText('Top movers today')).toHaveCount(0);
  // With Hot selected the rows are still found under page-all, so Hot has no page of its own
  // there; only the top movers go.
  await page.getByTestId('page-all').getByText('India vs Australia, 2nd Test').first().waitFor();
  // A press on the chip that is already selected undoes the choice, which falls back to All and to
  // the address /.
  await chip(page, 'Hot').click();
  await isSelected(page, 'All');
  await expect.poll(() => address(page)).toBe('/');
  await page.getByText('Top movers today').waitFor();

  // Nobody has bookmarks here, and no chip is called so: the one leads home, the other leaves the page as it is.
  await openApp(page, '/mybookmarks');
  await expect.poll(() => address(page)).toBe('/');
  await openApp(page, '/nonsense');
  await isSelected(page, 'All');
  expect(address(page)).toBe('/nonsense');

  // Published links name an event in their own way.
  const [eventNo] = servers.world.events.keys();
  await openApp(page, `/events/${eventNo}`);
  await expect.poll(() => address(page)).toBe(`/event/${eventNo}`);
});

test('the way home from another screen leads back to the home that is still open', async ({
  page,
  servers,
}) => {
  await signedIn(page, servers, '+919000000107');
  // Editors may lead to a screen that only later versions have.
  await page.addInitScript(() => {
    // The script runs before the page's own code, so the app finds the wrapped fetch from its
    // first request on; the browser's own fetch is kept here for the real work.
    const ask = window.fetch;
    window.fetch = async (request, options) => {
      const answer = await ask(request, options);
      if (!answer.url.includes('/v1/app/login-popup')) return answer;
      // Reading the text uses up the body, so the caller needs a new Response. That one has status
      // 200 and none of the original headers.
      const text = await answer.text();
      return new Response(text.replaceAll('/topic/cricket?eventType=cricket', '/later/screen'));
    };
  });
  await openApp(page);
  const wayHome = page.getByText('Go to home screen');
  // The banners are drawn anew once they are measured, and the first press may be lost with the old ones.
  const follow = async () => {
    const banner = page.getByRole('button', { name: /^T20 nights/ });
    await banner.press('Enter', { timeout: 1000 }).catch(() => {}); // gone where the last press has worked
    return wayHome.isVisible();
  };
  await expect.poll(follow).toBe(true);
  await wayHome.click();
  await isSelected(page, 'All');
  // A second home laid over the first would bring its own chrome and make this two.
  await expect(page.getByTestId('explore-chrome')).toHaveCount(1);

  await chip(page, 'Trending').click();
  await isSelected(page, 'Trending');
  await expect.poll(() => address(page)).toBe('/trending');
});

/** An event with one market leads the feed, and so its card is the market's own. */
function openSingleMarket({ world }: Servers, title = 'Will it rain in Goa?') {
  const now = world.now();
  // Both times hang on the world's clock: the event began one minute ago and ends in ten, so it is
  // running whenever a test adds it. The market closes at the moment the event ends.
  const times = { startsAtMs: now - 60_000, endsAtMs: now + 600_000 };
  const metadata = { homeTeamName: 'Goa' };
  const event = world.addEvent({ title: 'Goa', eventType: 'politics', bannerUrl: '', metadata, ...times });
  const market = { title, chance: 0.6, description: '', result: () => null };
  world.addMarket(event, { ...market, closesAtMs: times.endsAtMs });
  return event;
}

test('a bookmark shows at once wherever the market is, and is taken back when the server refuses it', async ({
  page,
  servers,
  allowed,
}) => {
  // The refusal is provoked on purpose, and the browser reports it as a failed request with this
  // status.
  allowed.push(/status of 409/);
  await signedIn(page, servers, '+919000000102');
  openSingleMarket(servers);
  await openApp(page);
  const save = page.getByRole('button', { name: 'Save market' }).first();
  const saved = page.getByRole('button', { name: 'Remove from saved' });

  // The refusal is good for one request, so the second press on save below gets through.
  const refusal = { status: 409, message: 'No more bookmarks for now.', times: 1 };
  servers.switches.spoiled = [{ path: '/v1/me/bookmarks', method: 'POST', ...refusal }];
  // The answer is held from before the press. Whatever shows between the press and answer() is
  // therefore the app's own doing, without word from the server.
  const answer = await hold(page, '**/v1/me/bookmarks/*', 'POST');
  await save.click();
  await saved.waitFor();
  await chip(page, 'My bookmarks').waitFor();
  answer();
  await page.getByText('No more bookmarks for now.').waitFor();
  // Once the refusal is in, both traces of the bookmark must go: the mark on the card and the chip
  // that came with it.
  await expect(saved).toHaveCount(0);
  await expect(chip(page, 'My bookmarks')).toHaveCount(0);

  await save.click();
  await chip(page, 'My bookmarks').click();
  await page.getByText('1 market', { exact: true }).waitFor();
  await page.getByTestId('page-mybookmarks').getByRole('button', { name: 'Remove from saved' }).click();
  // This was the only bookmark, so the page being looked at has lost its reason to exist, and the
  // app has to lead home by itself.
  await expect.poll(() => address(page)).toBe('/');
  await isSelected(page, 'All');
});

/** The number of these rows once it stays: a list goes on drawing for a while. */
async function drawn(rows: Locator) {
  let last = 0;
  // The left side is read before the assignment on the right, so each look compares the previous
  // count with the new one. Counts of 0, 8, 12, 12 give false, false, false, true: the first pair
  // is equal, but zero rows don't count as drawn. Rows that never appear make the poll time out.
  const stays = async () => last === (last = await rows.count()) && last > 0;
  await expect.poll(stays, { intervals: [500] }).toBe(true);
  return last;
}

test('a price ticks on its own row, and a market that closes leaves the feed', async ({ page, servers }) => {
  await signedIn(page, servers, '+919000000103');
  await openApp(page);
  const chances = page.getByRole('button').filter({ hasText: '% chance' });
  const first = await chances.first().textContent(); // rows beyond the screen don't follow the prices
  // The row's text begins with the title of its market, which leads from the screen back to the
  // sandbox's object. From here on the row is found by title, because its position may change.
  const market = [...servers.world.openMarkets()].find(({ title }) => first?.startsWith(title))!;
  const row = chances.filter({ hasText: market.title });
  await expect(row).toHaveCount(1);
  await expect.poll(() => servers.live.hasSubscribers('catalog', 'all')).toBe(true);
  // The texts are compared by position further down, so the list must have stopped growing before
  // they are noted.
  await drawn(chances);
  const before = await chances.allTextContents();

  // The two prices add up to ten, so a yes price of 7.70 reads as a chance of 77%.
  tick(servers, market.marketNo, { yesRealtimePrice: '7.70', noRealtimePrice: '2.30' });
  await expect(row).toContainText('77% chance');
  // Keeps the texts that differ from those noted at the same position. Exactly one may remain, so
  // a tick that touched another row, or shifted the list, would fail here.
  const changed = (await chances.allTextContents()).filter((text, at) => text !== before[at]);
  expect(changed).toEqual([expect.stringContaining(market.title)]);

  tick(servers, market.marketNo, { status: 'closed' });
  await expect(row).toHaveCount(0);
  await expect(chances).toHaveCount(before.length - 1);
});

test('a list draws no more rows while another screen covers it, and is where it was afterwards', async ({
  page,
  servers,
}) => {
  await signedIn(page, servers, '+919000000109');
  for (let at = 0; at < 60; at += 1) openSingleMarket(servers, `Will it rain on day ${at}?`);
  // Raises the page size on its way to the server, so that one answer brings all sixty markets and
  // the list is much longer than the screen.
  await page.route(/\/v1\/events\?/, (route) =>
    route.continue({ url: route.request().url().replace('limit=10', 'limit=60') }),
  );
  await openApp(page);
  const rows = page.getByTestId('page-all').getByText(/^Will it rain on day/);
  await rows.first().waitFor();
  await page.mouse.move(200, 500);
  await page.mouse.wheel(0, 3000);
  const before = await drawn(rows);
  // The distance of each row from the top of the window stands for the scroll position; equal
  // numbers afterwards mean that neither the offset nor the set of rows has changed.
  const shown = await rows.evaluateAll((all) => all.map((row) => row.getBoundingClientRect().top));
  await page.getByRole('button', { name: 'Notifications' }).click();
  await page.getByText("You're all caught up").waitFor();
  // The rows stay in the document beneath the notifications, so they can still be counted while
  // covered.
  expect(await drawn(rows)).toBe(before);
  await page.getByRole('button', { name: 'Go back' }).click();
  await page.getByText('Search', { exact: false }).first().waitFor();
  expect(await rows.evaluateAll((all) => all.map((row) => row.getBoundingClientRect().top))).toEqual(shown);
});

test('the portfolio card fills itself wherever it comes into view', async ({ page, servers }) => {
  await signedIn(page, servers, '+919000000108');
  // With events and markets emptied, the feed consists of just the four that are added next.
  servers.world.events.clear();
  servers.world.markets.clear();
  for (const city of ['Goa', 'Pune', 'Surat', 'Agra']) openSingleMarket(servers, `Will it rain in ${city}?`);
  await openApp(page);
  const card = page.getByRole('button', { name: 'Portfolio' }).filter({ hasText: 'Invested' });
  await page.getByText('Will it rain in Agra?').first().waitFor();
  await expect(card).toHaveCount(0);
  await expect.poll(() => servers.live.hasSubscribers('catalog', 'all')).toBe(true);
  // Closing Pune and Agra leaves two rows. The list gets shorter without any scrolling, and that
  // alone has to bring the card into view and make it load.
  for (const { marketNo, title } of servers.world.openMarkets()) {
    if (!/Surat|Goa/.test(title)) tick(servers, marketNo, { status: 'closed' });
  }
  await card.waitFor();
});

test('whoever comes back to the app after a while finds the markets of now', async ({ page, servers }) => {
  await signedIn(page, servers, '+919000000105');
  const event = openSingleMarket(servers, 'Will the ferry run?');
  await openApp(page);
  const card = page.getByText('Will the ferry run?').first();
  await card.waitFor();
  const turn = (state: DocumentVisibilityState) =>
    page.evaluate((now) => {
      // An own property on document hides the browser's value. It has to be configurable, because
      // the second turn defines it again.
      Object.defineProperty(document, 'visibilityState', { value: now, configurable: true });
      document.dispatchEvent(new Event('visibilitychange'));
    }, state);
  await turn('hidden');
  servers.world.events.delete(event.eventNo);
  await page.clock.fastForward(61_000);
  // More than a minute has gone by on the page's clock and the event no longer exists, yet the old
  // card stays while the page is hidden. It is the return that refreshes the feed.
  await expect(card).toBeVisible();
  await turn('visible');
  await expect(card).toHaveCount(0);
});

test('a category shows its events and markets together, however late the events are', async ({
  page,
  servers,
}) => {
  await signedIn(page, servers, '+919000000106');
  await openApp(page);
  await page.getByText('% chance').first().waitFor();
  const answer = await hold(page, /\/v1\/events\?/);
  // Listening starts before the press, so the answer with the markets can't be missed.
  const markets = page.waitForResponse((response) => response.url().includes('/v1/markets/active'));
  await chip(page, 'Politics').click();
  await (await markets).finished();
  const shown = page.getByTestId('page-politics');
  // The markets are in and the page gets half a second to draw them. It must stay empty, since the
  // events are still held back.
  await page.clock.runFor(500);
  await expect(shown).toHaveText('');
  answer();
  await shown.getByRole('heading', { name: 'Events' }).waitFor();
});

test('categories keep the place that the user gave them', async ({ page, servers }) => {
  await signedIn(page, servers, '+919000000104');
  await openApp(page);
  // Gives the whole box, of which x is the left edge. boundingBox returns null for a chip that
  // isn't visible, so callers need the chip on screen.
  const left = async (name: string) => (await chip(page, name).boundingBox())!;
  const hot = await left('Hot');
  const trending = await left('Trending');
  await page.mouse.move(hot.x + hot.width / 2, hot.y + 15);
  await page.mouse.down();
  // Time passes with the button down, which makes this a held press and not a quick tap.
  await page.clock.runFor(200);
  await page.mouse.move(trending.x + trending.width, hot.y + 15, { steps: 8 });
  await page.mouse.up();
  await expect.poll(async () => (await left('Hot')).x > (await left('Trending')).x).toBe(true);
  expect(address(page)).toBe('/'); // the end of a drag is no press

  await page.getByRole('button', { name: 'Arrange categories' }).click();
  await page.getByRole('button', { name: 'Hide Cricket' }).click();
  await page.getByRole('button', { name: 'Show Cricket' }).waitFor();
  await page.getByRole('button', { name: 'Close', exact: true }).click();
  await expect(chip(page, 'Cricket')).toHaveCount(0);

  // Opening the app again shows that the order and the hidden chip were stored, not just kept in
  // the running page.
  await openApp(page);
  await chip(page, 'Trending').waitFor();
  expect((await left('Hot')).x).toBeGreaterThan((await left('Trending')).x);
  await expect(chip(page, 'Cricket')).toHaveCount(0);

  await chip(page, 'Hot').press('Shift+ArrowLeft'); // the same without a pointer
  await expect.poll(async () => (await left('Hot')).x < (await left('Trending')).x).toBe(true);
  // Focus has to travel with the moved chip, or a second key press would go elsewhere.
  await expect(chip(page, 'Hot')).toBeFocused();
});
