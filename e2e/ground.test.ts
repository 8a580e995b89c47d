/*
 * Checks three things that hold across the app: theme and language from the first drawing, the
 * setting of Hindi type, and the repeat of an order whose token was refused. The first test plants
 * an observer in the page and reads its notes afterwards, the second reads computed styles, and
 * the third collects the requests that leave the page. In the third, the token is revoked while
 * the order is already on its way.
 */
import type { Page, Request, Route } from '@playwright/test';
import { expect, openApp, test } from './openApp';
import { signedIn } from './signedIn';

interface Drawn {
  isDark: boolean;
  text: string;
}

/** From now on each page notes whatever stands on it, before the browser paints it. */
async function noteDrawing(page: Page) {
  // An init script runs anew in each document, ahead of the page's own scripts. The list therefore
  // starts empty with every load and holds the notes of the latest one only.
  await page.addInitScript(() => {
    const drawn: Drawn[] = [];
    Object.assign(window, { drawn });
    // A background of `rgba(0, 0, 0, 0)` is see-through, so the search goes on with the parent.
    // Past the last element the answer is white, as an empty page is drawn.
    const behind = (element: Element | null): string => {
      const color = element ? getComputedStyle(element).backgroundColor : 'rgb(255, 255, 255)';
      return element && color.endsWith(', 0)') ? behind(element.parentElement) : color;
    };
    new MutationObserver(() => {
      const text = document.getElementById('root')?.innerText.trim();
      // Nothing is noted while the root is empty or its text is the same as in the last note.
      if (!text || text === drawn.at(-1)?.text) return;
      // The red part alone decides: `rgb(18, 18, 18)` gives 18 and counts as dark, white gives 255
      // and counts as light.
      const [red = 0] =
        behind(document.elementFromPoint(innerWidth / 2, innerHeight / 2)).match(/\d+/g) ?? [];
      drawn.push({ isDark: Number(red) < 128, text });
    }).observe(document, { subtree: true, childList: true, characterData: true, attributes: true });
  });
  return () => page.evaluate(() => (window as unknown as { drawn: Drawn[] }).drawn);
}

test('the chosen theme and language are there from the first thing drawn', async ({ page }) => {
  const drawn = await noteDrawing(page);
  const isFirstLook = ({ isDark, text }: Drawn) =>
    !isDark || /Markets for opinions|Log in or sign up/.test(text);
  await openApp(page);
  await page.getByRole('radio', { name: 'हिन्दी' }).click();
  await page.getByRole('radio', { name: 'डार्क' }).click();
  // Shows that the observer does catch a light or English page. Without this, the empty list
  // expected after the second load would prove nothing.
  expect((await drawn()).filter(isFirstLook).length).toBeGreaterThan(1);

  await openApp(page);
  await page.getByRole('radio', { name: 'डार्क', checked: true }).waitFor();
  expect((await drawn()).filter(isFirstLook)).toEqual([]);
});

test('Hindi has headings as bold as those of English, and no space within its words', async ({ page }) => {
  await openApp(page);
  await page.getByRole('radio', { name: 'हिन्दी' }).click();
  await expect(page.locator('html')).toHaveAttribute('lang', 'hi');
  // The theme's Hindi name shows that the texts have changed and not just `lang`. Measured on
  // English texts, the filter below would find nothing and the test would pass idly.
  await page.getByRole('radio', { name: 'डार्क' }).waitFor();
  const badlySet = await page.evaluate(() =>
    [...document.querySelectorAll('#root [dir]')]
      .filter((element) => /[\u0900-\u097f]/.test(element.textContent))
      .filter((element) => {
        // The family's name has to carry the weight, so text of weight 700 needs a family with
        // `_700` in it. A letter spacing of `normal` parses to NaN, which is not above 0 and so
        // passes.
        const { fontFamily, fontWeight, letterSpacing } = getComputedStyle(element);
        return !fontFamily.includes(`_${fontWeight}`) || parseFloat(letterSpacing) > 0;
      })
      .map((element) => element.textContent),
  );
  expect(badlySet).toEqual([]);
});

test('an order sent with a revoked token is sent once more, whole, with a new one', async ({
  page,
  servers,
  allowed,
}) => {
  allowed.push(/status of 401/);
  const account = await signedIn(page, servers, '+919000000111');
  await openApp(page);
  await page.getByRole('button', { name: /^Yes/ }).first().click();
  await page.getByRole('textbox', { name: 'Limit price' }).fill('0.7');

  const sent: Request[] = [];
  page.on('request', (request) => {
    if (request.method() === 'POST') sent.push(request);
  });
  const revoke = async (route: Route) => {
    servers.sessions.expire(); // only now, or another question would get the new token first
    await route.continue();
  };
  // Just the first order is caught. Were the repeat caught as well, the sessions would expire
  // again under the new token.
  await page.route('**/v1/trading/orders', revoke, { times: 1 });
  await page.getByRole('button', { name: 'Trade', exact: true }).click();
  await page.getByText(/^Order placed/).waitFor();

  const paths = sent.map((request) => new URL(request.url()).pathname);
  expect(paths).toEqual(['/v1/trading/orders', '/v1/auth/refresh', '/v1/trading/orders']);
  const [first, repeat] = [sent[0]!, sent[2]!];
  // The token is set apart as the header that must differ. All the others have to come back the
  // same, above all the idempotency key, by which a repeat can be told from a second order.
  const { authorization, ...headers } = await first.allHeaders();
  expect(headers['idempotency-key']).toBeTruthy();
  expect(await repeat.allHeaders()).toMatchObject(headers);
  expect((await repeat.allHeaders()).authorization).not.toBe(authorization);
  expect(repeat.postData()).toBe(first.postData());
  expect(account.orders).toHaveLength(1);
});
