import type { Page } from '@playwright/test';

import type { Servers } from '../sandbox/servers';
import { APP_URL } from './openApp';

export interface Loss {
  /** The answer comes after so long; or else it never comes through. */
  afterMs?: number;
  /** Answered by a gateway; without it the line is cut. */
  status?: number;
}

/** The servers carry out what is written to an address, but their answers get lost. Gives the writes that they have got. */
export async function loseAnswers(
  page: Page,
  servers: Servers,
  address: string,
  { afterMs, status }: Loss = {},
): Promise<(string | null)[]> {
  const writes: (string | null)[] = [];
  await page.route(APP_URL + address, async (route) => {
    const request = route.request();
    if (request.method() === 'GET') return route.fallback();
    writes.push(request.postData());
    // Only the browser knows that the servers are not where the app's address says.
    const response = await route.fetch({ url: request.url().replace(APP_URL, servers.url) });
    if (afterMs !== undefined) {
      await new Promise((resolve) => setTimeout(resolve, afterMs));
      return route.fulfill({ response }).catch(() => {});
    }
    return status === undefined ? route.abort('connectionreset') : route.fulfill({ status, body: '' });
  });
  return writes;
}
