/*
 * Leads one browser page through lists of places in the app, each an address with the buttons to
 * press there and the name of what then opens, and leaves the looking to `look`. Places whose
 * address is known beforehand stand in fixed lists; those that need a market, order or user number
 * are put together after sign-in from what the sandbox holds. A last test uses the keyboard alone:
 * `tab` moves the focus by one control and measures whether it can be seen, and the test follows
 * the focus into a sheet and back out.
 */
import type { Page } from '@playwright/test';

import type { Account } from '../sandbox/accounts';
import { affiliateOf } from '../sandbox/invites';
import { circleOf } from '../sandbox/people';
import { REGULAR_PHONE } from '../sandbox/regular';
import type { Servers } from '../sandbox/servers';

import { go, look, type Place, prepareLook } from './lookAtPlaces';
import { expect, test } from './openApp';
import { signedIn } from './signedIn';

const SIGNED_OUT: readonly Place[] = [
  { at: '/' },
  { at: '/', press: ['Email'] },
  { at: '/t?m=10001&q=MI&c=12.5&r=4&u=ravi_1' },
  { at: '/t' },
];

/**
 * Presses are listed in the order in which they are made, and each needs what the one before it
 * brought: "Custom" can be reached only after "Yes", "Expiry" and "Set expiration".
 */
const SIGNED_IN: readonly Place[] = [
  { at: '/' },
  { at: '/', press: ['Arrange categories'], opens: 'Arrange categories' },
  { at: '/', press: ['Yes', 'Book Profit'], opens: 'Will Brazil win?' },
  { at: '/', press: ['Yes', 'Adjust with drag'], opens: 'Adjust with drag' },
  { at: '/', press: ['Yes', 'Expiry', 'Set expiration', 'Custom'], opens: 'Pick expiration' },
  { at: '/cricket' },
  { at: '/tennis' },
  { at: '/football' },
  { at: '/football', press: ['Futures'] },
  { at: '/cricket', press: ['Search teams'] },
  { at: '/leaderboard' },
  { at: '/portfolio' },
  { at: '/portfolio?tab=closed', press: ['Share'], opens: 'Shill your bag' },
  { at: '/topic/cricket' },
  { at: '/search' },
  { at: '/search', press: ['Filter'] },
  { at: '/kyc/success' },
  { at: '/no/such/screen' },
  { at: '/design-system' },
  { at: '/design-system', press: ['Open sheet'], opens: 'Add money' },
  { at: '/design-system', press: ['Open long sheet'], opens: 'How it works' },
];

const ACCOUNT: readonly Place[] = [
  { at: '/profile' },
  { at: '/profile', press: ['Bonus'], opens: 'Bonus Usage Example' },
  { at: '/', press: ['Open wallet'], opens: 'Add money' },
  { at: '/profile', press: ['Withdraw', 'Crypto wallet'], opens: 'Withdraw' },
  { at: '/profile/notifications' },
  { at: '/profile/edit', press: ['Actor 1'] },
  { at: '/bookmarks' },
  { at: '/profile/copy' },
  { at: '/profile/copy', press: ['nisha'], opens: 'Edit copy settings' },
  { at: '/transactions' },
  { at: '/transactions', press: ['Withdraw'] },
  { at: '/transactions', press: ['Bonus'] },
  { at: '/transactions', press: ['See breakdown'], opens: 'Portfolio breakdown' },
  { at: '/kyc' },
  { at: '/kyc', press: ['Start'], opens: 'Aadhaar verification' },
];

const SETTINGS: readonly Place[] = [
  { at: '/profile/settings' },
  { at: '/profile/settings', press: ['Connect, Email', 'Connect, Telegram'] },
  { at: '/profile/settings', press: ['Change PIN'], opens: 'Enter your current PIN' },
  { at: '/profile/bank' },
  { at: '/profile/account-safety' },
  { at: '/n?screen=no-such-link' },
  { at: '/risk-disclosure' },
];

const TOPICS: readonly Place[] = [
  { at: '/bitcoin' },
  { at: '/weather' },
  { at: '/youtube' },
  { at: '/youtube/UCnoonshowmusic' },
];

const TABLES: readonly Place[] = [
  { at: '/tavelle' },
  { at: '/casino/coin-toss' },
  { at: '/casino/coin-toss', press: ['How to play'], opens: 'How to play' },
  { at: '/casino/chicken' },
  { at: '/casino/crash' },
  { at: '/casino/wheel' },
  { at: '/casino/zorbat' },
  { at: '/casino/dice' },
  { at: '/casino/plinko' },
  { at: '/casino/roulette' },
  { at: '/casino/flush' },
  { at: '/casino/dice', press: ['Last rolls'], opens: 'Last rolls' },
  { at: '/casino/plinko', press: ['Last drops'], opens: 'Last drops' },
  { at: '/casino/roulette', press: ['How to play'], opens: 'How to play' },
  { at: '/casino/flush', press: ['How to play'], opens: 'How to play' },
];

/**
 * The last press is a pattern, not a plain name: digits, a word, a year of four digits, then ",
 * +₹". It finds a day with earnings whatever the day is, and the plus has to be escaped to be
 * taken literally.
 */
const GROWTH: readonly Place[] = [
  { at: '/profile/refer' },
  { at: '/profile/refer', press: ['Edit'] },
  { at: '/referral-claim' },
  { at: '/profile/affiliate' },
  { at: '/profile/affiliate', press: ['Affiliate help'], opens: 'Affiliate Program Info' },
  { at: '/profile/affiliate', press: ['Change your code'], opens: 'Change your code' },
  { at: '/profile/affiliate', press: ['View all, Referred users'], opens: 'Referred users' },
  { at: '/profile/affiliate', press: ['\\d+ \\w+ \\d{4}, \\+₹'], opens: 'Earnings on' },
];
/**
 * Kept apart from the list above because these are looked at as a fresh user. The second place
 * opens its sheet without a press, once the test has set the flag for it.
 */
const GROWTH_OF_NEWCOMERS: readonly Place[] = [
  { at: '/profile/affiliate', press: ['Apply'] },
  { at: '/', opens: 'A friend joins' },
];

/** What the regular user has on the market, its orders and the portfolio. */
function tradingPlaces({ world }: Servers, { orders }: Account): readonly Place[] {
  // The sandbox must hold these examples for the regular user: an order on the market with many
  // orders, a settled order and an open bitcoin market. If one is absent, the lookup throws here,
  // before any page is looked at.
  const { marketNo } = world.examples.manyOrders!;
  const { orderId } = orders.find(({ market }) => market.marketNo === marketNo)!;
  // More than one fill, so that the sheet of matched trades behind "Average price" has several
  // rows to show.
  const settled = orders.find(({ market, fills }) => market.status === 'settled' && fills.length > 1)!.market;
  const bitcoin = [...world.openMarkets()].find(({ event }) => event.eventType === 'bitcoin')!;
  const at = `/market/${marketNo}`;
  return [
    { at: '/market/10001' },
    { at: `/market/${settled.marketNo}` },
    { at: `/market/${bitcoin.marketNo}` },
    { at: `/event/${bitcoin.event.eventNo}` },
    { at, press: ['Trades'] },
    { at, press: ['About'] },
    { at, press: ['Total Invested'], opens: 'Your position' },
    { at, press: ['How it works'], opens: 'How it works' },
    { at, press: ['Chart'], opens: 'Chart' },
    { at, press: ['Sell breakdown'], opens: 'Sell breakdown' },
    { at: `/order/${orderId}?marketNo=${marketNo}` },
    { at: `/market/${settled.marketNo}`, press: ['Average price'], opens: 'Matched trades' },
    { at: '/portfolio', press: ['Closed'] },
    { at: '/portfolio', press: ['Closed', 'Share'], opens: 'Shill your bag' },
  ];
}

/** The regular user's own profile, and that of somebody else. */
function profilePlaces(account: Account): readonly Place[] {
  // The first person whom the regular user follows. The user has to follow somebody, or there is
  // no second profile to visit.
  const [trader] = circleOf(account).following;
  const at = `/profile/${account.userNo}`;
  return [{ at }, { at: `${at}/followers` }, { at: `/profile/${trader!.userNo}` }];
}

test.describe('nothing stands in the way of readers and keyboards', () => {
  // Eight minutes for each test, since one test goes through a whole list of places in a slow,
  // real browser.
  test.describe.configure({ timeout: 480_000 });
  test.beforeEach(({ page }) => prepareLook(page));

  test('on the way to a market', async ({ page, servers }) => {
    // The signed-out places have to come first: the same page is signed in on the next line and
    // stays so.
    await look(page, SIGNED_OUT);
    await signedIn(page, servers, REGULAR_PHONE);
    await look(page, SIGNED_IN);
  });

  test("in the user's account", async ({ page, servers }) => {
    await signedIn(page, servers, REGULAR_PHONE);
    await look(page, ACCOUNT);
  });

  test("on the topics' own pages", async ({ page, servers }) => {
    await signedIn(page, servers, REGULAR_PHONE);
    await look(page, TOPICS);
  });

  test('at the tables', async ({ page, servers }) => {
    await signedIn(page, servers, REGULAR_PHONE);
    await look(page, TABLES);
  });

  test('in the settings', async ({ page, servers }) => {
    await signedIn(page, servers, REGULAR_PHONE);
    await look(page, SETTINGS);
  });

  test('in markets, orders and the portfolio', async ({ page, servers }) => {
    const account = await signedIn(page, servers, REGULAR_PHONE);
    await look(page, tradingPlaces(servers, account));
  });

  test('where friends are invited', async ({ page, servers }) => {
    await signedIn(page, servers, REGULAR_PHONE);
    await look(page, GROWTH);
  });

  test('of newcomers and new affiliates', async ({ page, servers }) => {
    const newcomer = await signedIn(page, servers);
    // Set after the sign-in and before the look, so that the home screen finds the flag when it is
    // opened.
    servers.switches.flags.set('popup', 'every_session');
    await look(page, GROWTH_OF_NEWCOMERS);
    // Cleared before the second look, or the invitation could come up again where the approval is
    // expected. The approval itself is written straight into the sandbox's state.
    servers.switches.flags.clear();
    affiliateOf(newcomer).status = 'approved';
    await look(page, [{ at: '/', opens: 'Affiliate request approved' }]);
  });

  test('in profiles', async ({ page, servers }) => {
    await look(page, profilePlaces(await signedIn(page, servers, REGULAR_PHONE)));
  });
});

/** Goes on to the next control, and tells its name and whether all of it can be seen. */
async function tab(page: Page) {
  await page.keyboard.press('Tab');
  return page.evaluate(async () => {
    // Waits for a frame, so that scrolling caused by the new focus can take effect before anything
    // is measured.
    await new Promise(requestAnimationFrame);
    const element = document.activeElement!;
    const { left, right, top, bottom } = element.getBoundingClientRect();
    // A negative margin widens the box beyond what is drawn. With a top margin of -8px the reach
    // is 8, so a box from 100 to 144 is probed at 109 and 135; with a margin of zero or more the
    // reach is 0.
    const reach = Math.max(0, -parseFloat(getComputedStyle(element).marginTop)); // unseen, for fingers
    // Both ends must be hit, in the middle of the width. A point outside the window gives null,
    // and one under a foreign element gives neither a child nor a parent of the control; either
    // makes it unseen.
    const isSeen = [top + reach + 1, bottom - reach - 1].every((y) => {
      const hit = document.elementFromPoint((left + right) / 2, y);
      return hit !== null && (element.contains(hit) || hit.contains(element));
    });
    return { name: element.getAttribute('aria-label') ?? element.textContent ?? '', isSeen };
  });
}

test('a keyboard sees where it is, and a sheet has it for itself until Escape', async ({ page, servers }) => {
  // A low window, so that controls lie beyond its edge and the focus has to bring them into view.
  await page.setViewportSize({ width: 393, height: 480 });
  await signedIn(page, servers, REGULAR_PHONE);
  await go(page, { at: '/' });
  const hidden: string[] = [];
  // Gives up after 60 presses, so a trapped focus cannot loop for ever. Unseen controls are only
  // collected on the way, and the check at the end then names them all at once.
  const tabTo = async (wanted: RegExp) => {
    for (let presses = 0; presses < 60; presses += 1) {
      const { name, isSeen } = await tab(page);
      if (!isSeen) hidden.push(name);
      if (wanted.test(name)) return name;
    }
    throw new Error(`No way to ${String(wanted)}`);
  };
  // The whole name is kept, because the focus must later return to this very button and not to
  // another that begins with "Yes".
  const opener = await tabTo(/^Yes/);

  await page.keyboard.press('Enter');
  const sheet = page.getByRole('dialog', { name: 'Will Brazil win?' });
  await expect(sheet).toBeFocused();
  await expect(page.getByRole('button', { name: 'Stop Loss' })).toBeAttached();
  await page.clock.runFor(1000); // until it stands
  // Measured only once the sheet has come to rest; taken earlier, the box would differ from the
  // later one merely because the sheet was still moving.
  const place = await sheet.boundingBox();
  await tabTo(/^Trade$/);
  expect(await sheet.boundingBox()).toEqual(place); // what scrolls is its content
  await page.keyboard.press('Tab'); // the browser's own controls come between the last and the first
  expect((await tab(page)).name).toBe('Buy');
  expect(hidden).toEqual([]);

  // Escape is pressed from inside a text field, where a field might keep the key for itself.
  await page.getByRole('textbox', { name: 'Shares' }).focus();
  await page.keyboard.press('Escape');
  await expect(page.getByRole('button', { name: opener, exact: true })).toBeFocused();
  await expect(sheet).toHaveCount(0);

  // Enter reaches the opener without a new search, because the focus has just returned to it.
  await page.keyboard.press('Enter');
  // Attached is enough here: waiting longer would let the sheet finish opening, and Escape is
  // meant to come before that.
  await sheet.waitFor({ state: 'attached' });
  await page.keyboard.press('Escape'); // while it opens
  await expect(sheet).toHaveCount(0);
});
