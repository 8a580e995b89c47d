import { endEvent } from '../sandbox/controls/events';
import { expect, openApp, test } from './openApp';
import { signedIn } from './signedIn';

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
  await expect(shown.getByText(winner.groupTitle!, { exact: true })).toHaveCount(0);

  await buttonOf(page, /^Yes ₹/).click();
  await page.getByRole('radio', { name: 'Market', exact: true }).click();
  await page.getByRole('textbox', { name: 'Amount to spend' }).fill('50');
  await buttonOf(page, 'Trade').click();
  await page.getByText(/^Order placed/).waitFor();
  expect(account.orders.map(({ market }) => market.marketNo)).toEqual([sixes.marketNo]);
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

  endEvent(servers.world, election, true);
  await page.getByText('Cancelled', { exact: true }).waitFor({ timeout: 20_000 });
  await page.getByText('No markets for this event yet.').waitFor();
  await expect(page.getByText('Turnout', { exact: true })).toHaveCount(0);
});
