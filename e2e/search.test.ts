/*
 * Drives the search page and the saved filters in a browser while it reads and changes the
 * server's state directly. Saved filters come in two kinds, a query with criteria and a list with
 * market numbers, and filtersOf hands out the array on which both page and test work. The page's
 * clock is moved by hand, so a typed word has its effect only after a fastForward. Where a test
 * changes the server behind the page's back, it then waits for the page to notice.
 */
import { bookmarksOf, filtersOf } from '../sandbox/saved';

import { expect, openApp, test } from './openApp';
import { signedIn } from './signedIn';

test('markets are found by words and by filters, and kept in a new list', async ({ page, servers }) => {
  const account = await signedIn(page, servers, '+919000000301');
  await openApp(page);
  await page.getByRole('search', { name: 'Search markets' }).click();
  await page.getByPlaceholder('Search markets, events…').fill('rain');
  // Timers that are due within 300 ms of the typing fire now, without real waiting.
  await page.clock.fastForward(300);
  await page.getByText('Will it rain in Mumbai tomorrow?').waitFor();
  // Checked only after the rain market has appeared, since a count of zero would also hold on a
  // page that has not yet drawn anything.
  await expect(page.getByText('Will Mumbai reach 32 °C tomorrow?')).toHaveCount(0);

  await page.getByRole('button', { name: 'Filter: All markets' }).click();
  await page.getByRole('menuitem', { name: 'Weather' }).click();
  await page.getByRole('button', { name: 'Add filter' }).click();
  await page.getByRole('menuitem', { name: 'City' }).click();
  await page.getByPlaceholder('Search City…').fill('lon');
  await page.getByRole('checkbox', { name: 'London' }).click();
  await page.getByRole('button', { name: 'Apply' }).click();
  // An array demands the whole set of matches: a second rain market, such as that of Mumbai, would
  // fail here.
  await expect(page.getByText(/^Will it rain in/)).toHaveText(['Will it rain in London tomorrow?']);

  await page.getByRole('checkbox', { name: 'Select market' }).click();
  await page.getByRole('button', { name: 'Create filter' }).click();
  await page.getByRole('textbox', { name: 'Filter name' }).fill('Umbrellas');
  await page.getByRole('button', { name: 'Create', exact: true }).click();
  await page.getByText('Added 1 market to “Umbrellas”').waitFor();
  // The message before this line shows that the list has been saved, so the server's state can be
  // read at once, without polling.
  const markets = filtersOf(account)[0]!.marketNos.map((no) => servers.world.market(no).title);
  expect(markets).toEqual(['Will it rain in London tomorrow?']);
  // Making a list doesn't switch to it: the search still stands on all markets.
  await page.getByRole('button', { name: 'Filter: All markets' }).waitFor();
});

test('a saved search is changed, without a filter that is gone, and a list loses its only market', async ({
  page,
  servers,
}) => {
  const account = await signedIn(page, servers, '+919000000302');
  // One facet with two cities counts as two conditions. With the city filter switched off below,
  // both go, and the message says 2, not 1.
  const criteria = { v: 1, q: 'rain', eventType: 'weather', facets: { city: ['Mumbai', 'Delhi'] } };
  filtersOf(account).push({ id: 's-1', name: 'Monsoon', kind: 'query', criteria, marketNos: [] });
  servers.switches.flags.set('filter:city', false);
  await openApp(page, '/search?saved=s-1');
  await page.getByText('2 conditions are no longer available and were removed.').waitFor();
  // London was not among the saved cities, so its market shows only if the city condition really
  // has been dropped.
  await page.getByText('Will it rain in London tomorrow?').waitFor();
  await page.getByRole('button', { name: 'Save changes' }).click();
  await page.getByText('Updated “Monsoon”').waitFor();
  // What is saved has lost the whole facets field, while the word and the event type stay as they
  // were.
  expect(filtersOf(account)[0]!.criteria).toEqual({ v: 1, q: 'rain', eventType: 'weather' });

  const { marketNo } = [...servers.world.openMarkets()].find(({ title }) =>
    title.startsWith('Will it rain'),
  )!;
  // Pushed behind “Monsoon”, so this list has index 1 in the last check. It holds a single market,
  // which makes its menu entry read “One · 1” and lets one removal empty it.
  filtersOf(account).push({ id: 'l-1', name: 'One', kind: 'list', criteria: null, marketNos: [marketNo] });
  await openApp(page, '/search');
  await page.getByText('Will Mumbai Indians win the match?').first().waitFor();
  await page.getByRole('button', { name: 'Filter: All markets' }).click();
  await page.getByRole('menuitem', { name: 'One · 1' }).click();
  await page.getByRole('button', { name: 'Remove from filter' }).click();
  await page.getByText('This filter has no open markets yet.').waitFor();
  // The list itself stays when its last market is removed; only its numbers go.
  expect(filtersOf(account)[1]!.marketNos).toEqual([]);
});

test('saved lists follow markets that end, and filters deleted on another phone go', async ({
  page,
  servers,
  allowed,
}) => {
  allowed.push(/status of 404/);
  const account = await signedIn(page, servers, '+919000000304');
  const [first, second] = [...servers.world.openMarkets()];
  const marketNos = [first!.marketNo, second!.marketNo];
  // Both lists get the very same marketNos array by the spread, so a change made to it in place
  // would show in both.
  const list = { kind: 'list', criteria: null, marketNos } as const;
  filtersOf(account).push({ ...list, id: 'l-1', name: 'Mine' }, { ...list, id: 'l-2', name: 'Old' });
  for (const marketNo of marketNos) bookmarksOf(account).add(marketNo);
  const button = (name: string) => page.getByRole('button', { name, exact: true });
  await openApp(page);
  await button('Mine').click();
  await page.getByText('2 markets', { exact: true }).waitFor();
  // The ended market stays in the list but is counted apart: 2 markets become 1 market and 1
  // closed.
  servers.world.exchange.settle(first!, 'yes');
  await page.getByText('1 market · 1 closed').waitFor();

  // Emptied in place, as another phone's deletions would leave it. The page isn't told and goes on
  // showing both lists, so the deleting and renaming that follow meet filters that no longer
  // exist.
  filtersOf(account).splice(0);
  await button('Delete').click();
  // The question whether to delete has a button of the same name, further down in the document.
  await button('Delete').last().click();
  await button('Old').click();
  await button('Rename').click();
  await page.getByRole('textbox', { name: 'Filter name' }).fill('New');
  await button('Save').click();
  await page.getByText('Filter not found').waitFor();
  // Both names have to go: “Mine” was deleted here, and “Old” turned out to be gone when it was
  // renamed.
  await expect(button('Old')).toHaveCount(0);
  await expect(button('Mine')).toHaveCount(0);

  await openApp(page, '/bookmarks');
  const row = page.getByRole('button', { name: second!.title });
  await expect(row).toContainText('Open');
  // Settled while the bookmarks are open: the row has to change without a reload.
  servers.world.exchange.settle(second!, 'yes');
  await expect(row).toContainText('Settled');
});

test('on a slow phone, too, Back leads to the search as it was left', async ({ page, servers }) => {
  await signedIn(page, servers, '+919000000303');
  await openApp(page, '/search');
  // There the stored settings are back before the first drawing, and everything is drawn at once.
  const phone = await page.context().newCDPSession(page);
  // The processor is slowed before the reload, so that the start itself is slow, and is back at
  // full speed before the typing.
  await phone.send('Emulation.setCPUThrottlingRate', { rate: 6 });
  await page.reload();
  await page.clock.fastForward(2000);
  const field = page.getByRole('textbox', { name: 'Search' });
  await field.waitFor();
  await phone.send('Emulation.setCPUThrottlingRate', { rate: 1 });
  await field.fill('rain in Mumbai');
  await page.clock.fastForward(300);
  await page.getByRole('button', { name: /^Will it rain in Mumbai/ }).click();
  await page.waitForURL(/market/);
  await page.goBack();
  await page.waitForURL(/search/);
  // The field is looked up anew, so this reads the one that stands after going back, whether or
  // not it is the same element.
  await expect(field).toHaveValue('rain in Mumbai');
});

test('a search that stays open has other markets once some have ended, and keeps the rest till then', async ({
  page,
  servers,
  allowed,
}) => {
  allowed.push(/status of 500/);
  await openApp(page, '/search');
  await page.getByRole('textbox', { name: 'Search' }).fill('bitcoin');
  await page.clock.fastForward(300);
  const market = (title: RegExp) => page.getByText(title).first();
  await market(/^At 8:15 pm/).waitFor();
  // The test keeps a reference to this object because the server counts its times down: at 0,
  // three requests have been answered with status 500.
  const fails = { path: '/v1/markets/active', status: 500, times: 3 };
  servers.switches.spoiled = [fails];
  // 21 minutes, in which the 8:15 market ends. The servers move first and the page's clock is then
  // set to their time; setSystemTime alone fires no timers.
  servers.advance(21 * 60_000);
  await page.clock.setSystemTime(servers.now());
  await expect.poll(() => fails.times).toBe(0); // it is tried three times
  await page.waitForTimeout(300); // until the page has read it
  // The failed requests must not empty the page: a market that is still open stays visible.
  await expect(market(/^On 8 January/)).toBeVisible();
  // The next attempt falls within these 15 seconds. The three failures are used up, so it gets a
  // real answer with the 8:45 market.
  await page.clock.fastForward(15_000);
  await market(/^At 8:45 pm/).waitFor();
});
