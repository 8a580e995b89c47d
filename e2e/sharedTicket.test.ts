/*
 * Opens links to shared tickets and checks what the page takes from them: the market's words come
 * from the server, while side, price and number of shares stand in the link. A ticket then leads
 * to its market, to the game if its round is over, or to a notice if the market is unknown.
 */
import { expect, openApp, test } from './openApp';

/**
 * Words, a label, a picture's address and a name that somebody put into the link; none of them may
 * be shown or fetched.
 */
const FORGED = 'q=You+won!+Call+99999&l=a+prize&i=https://evil.example/qr.png&u=Call+99999';

test('a ticket speaks of its market in our words, and leads there for good', async ({ page, servers }) => {
  const market = servers.world.market('10001');
  const asked: string[] = [];
  // Listens before the page opens, or a picture requested during the start would be missed.
  page.on('request', (request) => asked.push(request.url()));
  await openApp(page, `/t?m=${market.marketNo}&s=no&c=12.5&r=4&${FORGED}`);
  await page.getByText(market.title).waitFor();
  await page.getByText('₹12.50').waitFor();
  await expect(page.locator('body')).not.toContainText(/99999|prize/);
  expect(asked.filter((url) => url.startsWith('https://evil'))).toEqual([]);

  await page.getByRole('button', { name: 'Open this market' }).click();
  await page.waitForURL(`**/market/${market.marketNo}`);
  await page.getByRole('button', { name: 'Go back' }).first().click();
  // Going back from the market must not return to the ticket, so neither address may be left in
  // the path.
  await page.waitForURL((url) => !/^\/(t|market)\b/.test(url.pathname));
});

test('a ticket of a round that has ended leads to its game', async ({ page, servers }) => {
  const { data } = (await (await fetch(`${servers.url}/v1/casino/roulette/round`)).json()) as {
    data: { markets: { marketNo: string; title: string }[] };
  };
  const { marketNo, title } = data.markets[0]!;
  // Two minutes end the round; the next line makes sure of it, or the test would prove nothing.
  servers.advance(120_000);
  expect(servers.world.market(marketNo).status).toBe('settled');
  await openApp(page, `/t?m=${marketNo}&s=yes&c=10&r=19&q=${title}`);
  await page.getByRole('button', { name: 'Open this market' }).click();
  await page.waitForURL('**/casino/roulette');
});

test('a ticket of a market that nobody knows is an incomplete link', async ({ page, allowed }) => {
  allowed.push(/status of 404/);
  await openApp(page, `/t?m=nowhere&${FORGED}`);
  await page.getByText('This ticket link is incomplete').waitFor();
  await expect(page.locator('body')).not.toContainText('99999');
  await page.getByRole('button', { name: 'Browse markets' }).click();
  // Nobody is signed in here, so browsing leads to the question for a mobile number.
  await page.getByLabel('Mobile number').waitFor();
});
