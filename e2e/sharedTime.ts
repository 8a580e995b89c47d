import type { Page } from '@playwright/test';

import type { Servers } from '../sandbox/servers';

/**
 * Lets the servers' time go on with that of the page, so that a round runs through; both can be moved on together. The
 * page's clock may be ahead of theirs.
 */
export async function shareTime(page: Page, servers: Servers, pageAheadMs = 0) {
  let aheadMs = (await page.evaluate(() => Date.now())) - Date.now();
  const now = () => Date.now() + aheadMs;
  const follow = () => servers.advance(Math.max(0, now() - pageAheadMs - servers.now()));
  const timer = setInterval(follow, 50);
  return {
    now,
    async skipTo(atMs: number) {
      const byMs = Math.max(0, atMs - now());
      aheadMs += byMs;
      follow();
      await page.clock.fastForward(byMs);
    },
    stop: () => clearInterval(timer),
  };
}
