/*
 * Follows a signed-in user through an event's page: from the feed into one market category and on
 * to a trade, through a load in which part of the page arrives late, and through a cancellation
 * while the page is open. The tests pick their events out of servers.world, so the page is
 * compared with the state that the sandbox really holds. The same object lets a test change that
 * state behind the open page or look up the order that a trade has left.
 */
import type { Route } from '@playwright/test';

import { endEvent } from '../sandbox/controls/events';
import { expect, openApp, test } from './openApp';
import { signedIn } from './signedIn';

/**
 * With a string the whole name has to match; Playwright ignores exact for a regular expression,
 * which is why the patterns passed here anchor themselves with ^.
 */
const buttonOf = (page: Parameters<typeof openApp>[0], name: string | RegExp) =>
  page.getByRole('button', { name, exact: true });

test('from the feed to an event, to a category of its markets, to shares', async ({ page, servers }) => {
  const account = await signedIn(page, servers, '+919000000151');
  const match = [...servers.world.events.values()].find(
    ({ eventType, status }) => eventType === 'cricket' && status === 'live',
  )!;
  await openApp(page, '/cricket');
  await page.getByText(match.title).first().click();
  await page.waitForURL(`**/event/${match.eventNo}`);
  const shown = page.getByRole('main').locator(':visible');
  const sixes = match.markets.find(({ categorySlug }) => categorySlug === 'match_sixes')!;
  const winner = match.markets.find(({ categorySlug }) => categorySlug === 'match_winner')!;
  await buttonOf(page, 'Sixes').click();
  await shown.getByText(sixes.title).first().waitFor();
  // A count of zero would also hold for a list that is not drawn yet, so a market of the chosen
  // category is awaited first.
  await expect(shown.getByText(winner.groupTitle!, { exact: true })).toHaveCount(0);

  await buttonOf(page, /^Yes ₹/).click();
  await page.getByRole('radio', { name: 'Market', exact: true }).click();
  await page.getByRole('textbox', { name: 'Amount to spend' }).fill('50');
  await buttonOf(page, 'Trade').click();
  await page.getByText(/^Order placed/).waitFor();
  expect(account.orders.map(({ market }) => market.marketNo)).toEqual([sixes.marketNo]);
});

test('the trade keys stay where they are while the top of the page is still coming', async ({
  page,
  servers,
}) => {
  await signedIn(page, servers, '+919000000153');
  const events = [...servers.world.events.values()];
  const football = [...servers.world.footballMatches.values()].map(({ event }) => event);
  // A Set drops repeats: markets with the slugs a, a and b give 2.
  const slugsOf = ({ markets }: (typeof events)[number]) =>
    new Set(markets.map(({ categorySlug }) => categorySlug)).size;
  // Here sign is a text that appears once the late answer is in. It is null where the event has a
  // single category, and a short fixed wait takes its place.
  const cases = [
    { event: football.find((event) => slugsOf(event) > 1)!, late: '**/market-categories', sign: 'Goals' },
    { event: football.find((event) => slugsOf(event) === 1)!, late: '**/market-categories', sign: null },
    {
      event: events.find(({ eventType }) => eventType === 'weather')!,
      late: '**/weather/cities',
      sign: 'Humidity',
    },
  ];
  for (const { event, late, sign } of cases) {
    const held: Route[] = [];
    // The handler returns without continuing the route, so the request hangs until the test lets
    // it go.
    await page.route(late, (route) => void held.push(route));
    await openApp(page, `/event/${event.eventNo}`);
    const key = buttonOf(page, /^Yes ₹/).first();
    await key.waitFor();
    const before = await key.boundingBox();
    await expect.poll(() => held.length).toBe(1);
    // The wait for the response has to be set up before the request is released, or a quick answer
    // could slip past it.
    await Promise.all([page.waitForResponse(late), held[0]!.continue()]);
    await (sign ? page.getByText(sign, { exact: true }).waitFor() : page.waitForTimeout(300));
    expect(await key.boundingBox(), event.title).toEqual(before);
    await page.unroute(late);
  }
});

test('an event that is cancelled while one watches says so, and its markets go', async ({
  page,
  servers,
}) => {
  await signedIn(page, servers, '+919000000152');
  const election = [...servers.world.events.values()].find(
    ({ title }) => title === 'Himgiri state election',
  )!;
  await openApp(page, `/event/${election.eventNo}`);
  await page.getByText('Turnout', { exact: true }).waitFor();

  // Nothing reloads the page after this, so the news has to reach a screen that is already showing
  // the markets.
  endEvent(servers.world, election, true);
  await page.getByText('Cancelled', { exact: true }).waitFor();
  await page.getByText('No markets for this event yet.').waitFor();
  await expect(page.getByText('Turnout', { exact: true })).toHaveCount(0);
});
