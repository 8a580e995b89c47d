/*
 * Walks through the topic pages: how chips narrow them, where their cards lead, how they follow
 * the server, and whether they come back as they were left. The data lives in the sandbox's
 * `world`, which tests read for expected addresses and move on in time. The scrolling tests
 * compare the height of one element before leaving and after returning, so that element must be on
 * the page both times.
 */
import type { Page } from '@playwright/test';

import { hold } from './hold';
import { expect, openApp, test } from './openApp';
import { signedIn } from './signedIn';

/**
 * `exact` keeps "All" from matching longer names; for a pattern it has no effect.
 */
const button = (page: Page, name: string | RegExp) => page.getByRole('button', { name, exact: true });

const address = (page: Page) => new URL(page.url()).pathname;

test('bitcoin markets are narrowed to a time frame, and the next ones follow when they end', async ({
  page,
  servers,
}) => {
  await signedIn(page, servers, '+919000000201');
  await openApp(page, '/bitcoin');
  await page.getByRole('heading', { name: 'Hourly Markets' }).waitFor();
  await button(page, '15 Minute').click();
  await expect(page.getByRole('heading', { name: 'Hourly Markets' })).toHaveCount(0);
  await page
    .getByText(/^At 8:15 pm/)
    .first()
    .waitFor();

  // Recording starts only now, so the requests of the first load don't count.
  const asked: string[] = [];
  page.on('request', (request) => {
    const { pathname } = new URL(request.url());
    if (request.method() === 'GET' && /markets\/active$|metadata/.test(pathname)) asked.push(pathname);
  });
  // The earliest closing time of all open markets. The world then moves to one second past it: a
  // market with 300 000 ms left means a step of 301 000.
  const closesAtMs = Math.min(...[...servers.world.openMarkets()].map((market) => market.closesAtMs));
  servers.world.advance(closesAtMs - servers.now() + 1000);
  await page
    .getByText(/^At 8:30 pm/)
    .first()
    .waitFor();
  await expect(page.getByText(/^At 8:15 pm/)).toHaveCount(0);
  // Another ten seconds, in which the page must not ask again.
  await page.clock.fastForward(10_000);
  // Sorted because the two may be asked for in either order; each may appear just once.
  expect(asked.sort()).toEqual(['/v1/events/metadata/crypto', '/v1/markets/active']);

  await button(page, /^Yes/).first().click();
  await expect(page.getByRole('dialog', { name: /^At 8:30 pm/ })).toBeInViewport({ ratio: 0.5 });
});

test('the weather of a city leads to its event', async ({ page, servers }) => {
  await signedIn(page, servers, '+919000000202');
  // Set before the page opens, as the name of London's button below depends on it.
  servers.switches.flags.set('weather:london', { weatherCode: 95, isDay: false });
  await openApp(page, '/weather');
  await button(page, 'Leh, Weather unavailable').waitFor();
  await button(page, 'Europe').click();
  await expect(button(page, 'Leh, Weather unavailable')).toHaveCount(0);
  await button(page, 'London, Thunderstorm').click();
  const event = [...servers.world.events.values()].find(({ metadata }) => metadata.cityId === 'london')!;
  await expect.poll(() => address(page)).toBe(`/event/${event.eventNo}`);
});

test('a channel shows all its events with their numbers, under the name that our servers know', async ({
  page,
  servers,
}) => {
  await signedIn(page, servers, '+919000000203');
  await openApp(page, '/youtube');
  await button(page, 'Music').click();
  await expect(button(page, 'Open Street Pan')).toHaveCount(0);
  await button(page, 'Open Noon Show Music').click();
  await page.getByRole('heading', { name: 'Noon Show Music' }).waitFor();
  const cards = button(page, /on the way to/);
  // Ten cards come first, and the last two of the twelve only with "Load more".
  await expect(cards).toHaveCount(10);
  await button(page, 'Load more').click();
  await expect(cards).toHaveCount(12);

  // The address carries a made-up name, with "+" standing for a space. The heading must come from
  // the server, and "Call 1800" must not show up anywhere.
  await openApp(page, '/youtube/UCstreetpan?name=Call+1800');
  await page.getByRole('heading', { name: 'Street Pan' }).waitFor();
  await expect(page.getByText('Call 1800')).toHaveCount(0);
  const subscribers = page.getByText('live subscribers').locator('..').getByRole('img');
  // Only a change is asserted, so the test doesn't depend on what the numbers are.
  const before = await subscribers.getAttribute('aria-label');
  servers.world.advance(600_000, false); // less than a session's token lives
  await page.clock.fastForward(21_000);
  await expect(subscribers).not.toHaveAttribute('aria-label', before!);
});

for (const [topic, name] of [
  ['Weather', 'Asia'],
  ['Tennis', 'All tournaments'],
] as const) {
  test(`${topic} is where it was left, also after a chip was chosen there`, async ({ page, servers }) => {
    await signedIn(page, servers, '+919000000204');
    await openApp(page, `/${topic.toLowerCase()}`);
    const chip = button(page, name);
    // Gives undefined while the chip is not there, so a poll simply goes on until it is back.
    const height = async () => (await chip.boundingBox())?.y;
    await chip.click();
    await expect(chip).toHaveAttribute('aria-pressed', 'true');
    const top = (await height())!;
    await page.mouse.move(200, 500);
    await page.mouse.wheel(0, 300);
    // Wheeling down by 300 px moves the chip up by as much: from 420 to 120, for example. Waiting
    // for it also makes sure that the scrolling is over before the page is left.
    await expect.poll(height).toBe(top - 300);
    await button(page, 'All').first().click();
    await expect(chip).toHaveCount(0);
    await button(page, topic).click();
    // The chip must be back at its scrolled height; `top` itself would mean that the page had
    // started over.
    await expect.poll(height).toBe(top - 300);
  });
}

test('a topic is where it was left, also when its markets come after its events', async ({
  page,
  servers,
}) => {
  await signedIn(page, servers, '+919000000205');
  await openApp(page, '/politics');
  const events = page.getByTestId('page-politics').getByText('Events', { exact: true }).first();
  const height = async () => (await events.boundingBox())?.y;
  await button(page, 'Closing soon').waitFor(); // above the markets
  const top = (await height())!;
  await page.mouse.move(200, 500);
  await page.mouse.wheel(0, 300);
  await expect.poll(height).toBe(top - 300);
  await button(page, 'All').first().click();
  await expect(events).toHaveCount(0);
  // Held only after the first visit, so that on the return the events are drawn while the markets
  // above them are still missing.
  const answer = await hold(page, '**/v1/markets/active*');
  await button(page, 'Politics').click();
  await events.waitFor();
  // The markets arrive now and push the events down, yet these must end up where they were left.
  answer();
  await expect.poll(height).toBe(top - 300);
});

test('a topic is as it was left after each Back of the browser', async ({ page, servers }) => {
  await signedIn(page, servers, '+919000000205');
  await openApp(page);
  await button(page, /^Will Brazil win/)
    .first()
    .click();
  await expect(page).toHaveURL(/market/);
  // The first Back happens before any topic was chosen, the second after one was, so the state
  // must outlast more than one return.
  await page.goBack();
  await button(page, 'Weather').click();
  await button(page, 'Asia').click();
  await button(page, 'Leh, Weather unavailable').click();
  await expect(page).toHaveURL(/event/);
  await page.goBack();
  await expect(button(page, 'Asia')).toHaveAttribute('aria-pressed', 'true');
});
