/*
 * Checks that prices and balance on the page keep up with the servers without a reload. The first
 * test trades on the sandbox exchange between the user and a second account, then breaks the line
 * and trades again. The second takes the page's workers away and publishes a price directly.
 */
import { expect, openApp, test } from './openApp';
import { signedIn } from './signedIn';

const DEPOSIT = { category: 'deposit', txType: 'DEPOSIT', label: 'Deposit' } as const;

test('the feed follows the market and the account, also through a broken line', async ({ page, servers }) => {
  const { world } = servers;
  const account = await signedIn(page, servers, '+919000000201');
  const other = servers.signIn('+919000000202').account;
  world.accounts.credit(other, 100_000_000, DEPOSIT);
  await openApp(page);

  const market = [...world.openMarkets()].find(({ title }) => title === 'Will Brazil win?')!;
  // The limits are raised so that orders of 10,000 shares, large enough to clear what is offered,
  // are not turned down.
  Object.assign(market.limits, { orderShares: 1e6, orderAmount: 1e9, positionShares: 1e6 });
  const card = page.getByRole('button', { name: market.title }).filter({ hasText: 'chance' }).first();
  const wallet = page.getByTestId('wallet-pill');
  // Compares the page with the servers as they stand at this moment. A price of 640 has to read
  // "64% chance", and an amount of 12,345 has to read 123.45.
  const isTrue = async () => {
    await expect(card).toContainText(`${Math.round(market.lastYes / 10)}% chance`);
    const { deposited, bonus } = account.available;
    await expect(wallet).toContainText(`${(deposited + bonus) / 100}`);
  };
  const buy = (side: 'yes' | 'no', yesPrice: number, shares: number) => {
    // The two sides add up to 1000, so a Yes price of 700 is a No price of 300.
    const price = side === 'yes' ? yesPrice : 1000 - yesPrice;
    const buyer = side === 'yes' ? other : account;
    world.exchange.place({ account: buyer, market, side, intent: 'buy', price, shares });
  };

  // The page has to be listening before the first trade, or its message would go out to nobody.
  await expect.poll(() => servers.live.hasSubscribers('user', String(account.id))).toBe(true);
  // Somebody buys all that is offered up to a higher price, where the user's order waits.
  const before = market.lastYes;
  // The user's No order waits at the higher price, and the other account buys Yes up to it. From
  // 640 that is Yes at 700 and No at 300, so 100 shares are filled at ₹3.00.
  buy('no', before + 60, 100);
  buy('yes', before + 60, 10_000);
  await page.getByText(`Filled 100 @ ₹${((940 - before) / 100).toFixed(2)}`).waitFor();
  expect(market.lastYes).toBe(before + 60);
  await isTrue();

  servers.live.drop();
  // The deposit and the trade follow straight upon the break, so the page has to catch up on what
  // it may have missed.
  world.accounts.credit(account, 50_000, DEPOSIT);
  buy('yes', before + 120, 10_000);
  await isTrue();
});

test('prices are live also where the page may have no workers', async ({ page, servers }) => {
  await page.addInitScript(() => {
    // What a page's rules forbid starts all the same, and fails later.
    window.Worker = class extends EventTarget {
      onerror?: () => void;
      constructor() {
        super();
        // Put off until the running code is done, so that whoever made the worker has set
        // `onerror` by then.
        setTimeout(() => this.onerror?.());
      }
      postMessage() {}
      terminate() {}
    } as unknown as typeof Worker;
  });
  await signedIn(page, servers, '+919000000203');
  await openApp(page);
  const card = page.getByRole('button', { name: 'Will Brazil win?' }).filter({ hasText: 'chance' }).first();
  const { marketNo } = [...servers.world.openMarkets()].find(({ title }) => title === 'Will Brazil win?')!;
  // The whole block is repeated until it passes, as a price sent before the page listens is lost.
  // Each try therefore publishes again, with a new `seq`.
  await expect(async () => {
    const figures = { marketNo, yesRealtimePrice: '7.70', noRealtimePrice: '2.30' };
    const [seq, ts] = [servers.live.nextSeq(), servers.now()];
    servers.live.publish('catalog', 'all', { v: 1, seq, ts, ...figures });
    expect(await card.textContent()).toContain('77% chance');
  }).toPass();
});
