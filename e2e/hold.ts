import type { Page } from '@playwright/test';

/** From now on the servers get what is sent to an address only when the test lets it go. */
export async function hold(page: Page, address: string | RegExp, method = 'GET'): Promise<() => void> {
  let letGo = () => {};
  const isDue = new Promise<void>((resolve) => (letGo = resolve));
  await page.route(address, async (route) => {
    if (route.request().method() === method) await isDue;
    await route.fallback();
  });
  return letGo;
}
