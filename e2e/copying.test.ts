/*
 * Walks a signed-in user through copying another trader and through setting their own fee as a
 * leader. The tests act through the page, but judge the outcome by the sandbox's own accounts,
 * subscriptions and orders, which they can read and change directly. What the page says after a
 * save is awaited before that state is read.
 */
import type { Page } from '@playwright/test';

import { circleOf, copyLeaderOf, subscriptionsOf } from '../sandbox/people';
import { REGULAR_PHONE } from '../sandbox/regular';
import type { Servers } from '../sandbox/servers';
import { expect, openApp, test } from './openApp';
import { signedIn } from './signedIn';
import { tapTwice } from './tapOn';

/**
 * Playwright ignores `exact` when the name is a regular expression, so a pattern needs its own
 * anchors.
 */
const button = (page: Page, name: string | RegExp) => page.getByRole('button', { name, exact: true });
const field = (page: Page, name: string) => page.getByRole('textbox', { name, exact: true });

/** The trader whom the regular user copies buys what nobody sells so cheaply, and the servers copy it. */
function leaderBuys(servers: Servers, eventType: string, shares: number) {
  const { world } = servers;
  const account = world.accounts.find(({ username }) => username === 'nisha_reads_pitches')!;
  // The last open market of the kind is taken, so two calls with the same kind may trade in the
  // same market.
  const market = [...world.openMarkets()].findLast(({ event }) => event.eventType === eventType)!;
  world.exchange.place({ account, market, side: 'yes', intent: 'buy', price: 10, shares });
  servers.advance(1);
}

test('a trader is copied as the sheet says, and no longer once the user has stopped', async ({
  page,
  servers,
}) => {
  const account = await signedIn(page, servers, REGULAR_PHONE);
  // The account may already hold orders, so `copies` counts only those placed after this point,
  // and reads them anew at each call.
  const ordersBefore = account.orders.length;
  const copies = () => account.orders.slice(ordersBefore).map(({ shares }) => shares);
  await openApp(page, '/profile/copy');
  await button(page, /^nisha_reads_pitches.*2% · ₹100 · cricket, football$/).click();
  const sheet = page.getByRole('dialog', { name: 'Edit copy settings' });
  await expect(button(page, '2%')).toHaveAttribute('aria-pressed', 'true');

  await field(page, 'Custom %').fill('50');
  // An amount of 0 must block saving even though the percentage beside it is valid.
  await field(page, 'Custom ₹').fill('0');
  await expect(button(page, 'Save changes')).toBeDisabled();
  await field(page, 'Custom ₹').fill('₹1,000');
  // Football was chosen before, so this press removes it and the row later ends in "cricket"
  // alone.
  await button(page, 'Football').click();
  await tapTwice(page, button(page, 'Save changes'));
  await page.getByText('Copy settings saved').waitFor();
  await expect(sheet).toHaveCount(0);
  await button(page, /^nisha_reads_pitches.*50% · ₹1,000 · cricket$/).waitFor();
  // The football purchase has to leave no copy. The cricket one then shows that copying works at
  // all: 50% of 100 shares is 50.
  leaderBuys(servers, 'football', 100);
  expect(copies()).toEqual([]);
  leaderBuys(servers, 'cricket', 100);
  expect(copies()).toEqual([50]);

  await button(page, 'Stop copying').click();
  await page.getByText('Stop copying this trader?').waitFor();
  // The question has a button of the same name as the one that opened it, and the last of them
  // confirms.
  await button(page, 'Stop copying').last().click();
  await page.getByText('You are not copying anyone yet.').waitFor();
  leaderBuys(servers, 'cricket', 100);
  expect(copies()).toEqual([50]);
});

test('a trader is followed and copied from their page, by double taps too', async ({ page, servers }) => {
  const account = await signedIn(page, servers, REGULAR_PHONE);
  const trader = servers.world.accounts.find(({ username }) => username === 'arjun_k')!;
  await openApp(page, `/profile/${trader.userNo}`);
  await tapTwice(page, button(page, 'Follow'));
  // Had the second tap counted as a press of its own, it could have undone the first.
  await expect.poll(() => circleOf(account).following.has(trader)).toBe(true);
  await tapTwice(page, button(page, 'Copy'));
  const sheet = page.getByRole('dialog', { name: 'Copy arjun_k' });
  await sheet.getByText('You pay 5% of the profit from your winning trades to arjun_k.').waitFor();
  await button(page, 'Start copying').click();
  await button(page, 'Copying').waitFor();
  // The defaults in stored units: 100 basis points are 1%, and 10,000 paise are ₹100.
  expect(subscriptionsOf(account).get(trader)).toMatchObject({ mirrorBps: 100, maxNotionalMinor: 10_000 });
  await expect(button(page, 'Following')).toBeVisible();
});

test('the user’s own fee is checked, and saved with one press', async ({ page, servers }) => {
  const account = await signedIn(page, servers, REGULAR_PHONE);
  await openApp(page, '/profile/copy');
  const fee = field(page, 'Your fee on copier wins');
  await expect(fee).toHaveValue('5');
  await page.getByRole('switch', { name: 'Accept copiers' }).click();
  await fee.fill('20.01');
  await page.getByText('Enter a fee between 0 and 20%.').waitFor();
  await expect(button(page, 'Save')).toBeDisabled();
  // The switch has been flipped and the fee typed over, yet the account keeps its old values until
  // Save is pressed: 500 basis points are the 5 shown at first.
  expect(copyLeaderOf(account)).toMatchObject({ enabled: true, commissionBps: 500 });
  await fee.fill('12.5');
  await button(page, 'Save').click();
  await page.getByText('Copy settings saved').waitFor();
  // One press stores both changes, and 12.5% becomes 1250 basis points.
  expect(copyLeaderOf(account)).toMatchObject({ enabled: false, commissionBps: 1250 });
});
