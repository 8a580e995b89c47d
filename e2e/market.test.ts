import { expect, openApp, test } from './openApp';
import { signedIn } from './signedIn';

test('a card leads to its market, whole while the servers are still to answer', async ({ page, servers }) => {
  const title = 'Will Brazil win?';
  await signedIn(page, servers, '+919000000701');
  await openApp(page);
  const card = page.getByRole('button', { name: title }).first();
  await card.waitFor();
  servers.switches.spoiled = [{ path: '/v1/markets', delayMs: 60_000 }];
  await card.click();
  const { marketNo } = [...servers.world.openMarkets()].find((market) => market.title === title)!;
  await page.waitForURL(`**/market/${marketNo}`);
  await expect(page.getByText(title).filter({ visible: true }).first()).toBeVisible({ timeout: 1000 });
});
