/*
 * Walks through the app's main tabs and fails if the browser's console has received a warning on
 * the way.
 */
import { expect, openApp, test } from './openApp';
import { signedIn } from './signedIn';

test('whoever works on the app meets no warnings on the way through its tabs', async ({ page, servers }) => {
  const warnings: string[] = [];
  page.on('console', (message) => {
    if (message.type() === 'warning') warnings.push(message.text());
  });
  await page.routeWebSocket(/\/(hot|message)$/, () => {}); // the bundler's own, which brings changed code
  await signedIn(page, servers);
  await openApp(page);
  for (const name of ['Ranks', 'Tavelle', 'Portfolio', 'Me', 'Explore']) {
    const tab = page.getByRole('button', { name, exact: true }).last();
    await tab.click();
    await expect(tab).toHaveAttribute('aria-current', 'true');
  }
  // Waiting for the network to fall quiet gives late answers time to cause their warnings.
  await page.waitForLoadState('networkidle');
  expect(warnings).toEqual([]);
});
