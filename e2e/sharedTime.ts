import type { Page } from '@playwright/test';

import type { Servers } from '../sandbox/servers';

/** Lets the servers' time go on with that of the page, so that a round runs through; both can be moved on together. */
export async function shareTime(page: Page, servers: Servers) {
  let aheadMs = (await page.evaluate(() => Date.now())) - Date.now();
  const now = () => Date.now() + aheadMs;
  const timer = setInterval(() => servers.advance(Math.max(0, now() - servers.now())), 50);
  return {
    now,
    async skipTo(atMs: number) {
      const byMs = Math.max(0, atMs - now());
      aheadMs += byMs;
      servers.advance(Math.max(0, now() - servers.now()));
      await page.clock.fastForward(byMs);
    },
    stop: () => clearInterval(timer),
  };
}
