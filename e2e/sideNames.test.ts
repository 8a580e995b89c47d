/*
 * Looks for numbers that are cut off or covered on the buttons that trade, on a window 360 wide.
 * Two helpers measure inside the page and return the offending texts, so an empty array is the
 * good result and a failure names the text. The test first gives a market long side names on the
 * server, then measures the cards of an event and the page of each market.
 */
import type { Page } from '@playwright/test';

import { expect, openApp, test } from './openApp';
import { signedIn } from './signedIn';

test.use({ viewport: { width: 360, height: 740 } });

/** What the buttons that trade say with a number in it that doesn't fit on them. */
const cutNumbers = (page: Page) =>
  page.evaluate(() =>
    [...document.querySelectorAll<HTMLElement>('[role=button], [role=radio]')]
      .filter(({ textContent }) => textContent?.includes('₹'))
      .flatMap((button) => [...button.querySelectorAll<HTMLElement>('*')])
      .filter((element) => element.children.length === 0 && /\d/.test(element.textContent ?? ''))
      .filter(
        ({ scrollHeight, clientHeight, scrollWidth, clientWidth }) =>
          clientWidth > 0 && (scrollHeight > clientHeight + 4 || scrollWidth > clientWidth + 1),
      )
      .map(({ textContent }) => textContent),
  );

/** The names over whose first line the badge in the corner lies, which says what a share returns. */
const coveredNames = (page: Page) =>
  page.evaluate(() => {
    // Only texts such as “1.8×” count as badges; other hidden elements in a button are passed
    // over.
    const badges = [...document.querySelectorAll<HTMLElement>('[role=button] [aria-hidden=true]')].filter(
      ({ textContent }) => /^[\d.]+×$/.test(textContent ?? ''),
    );
    return badges.flatMap((badge) => {
      const name = badge.parentElement!.querySelector('[aria-label]')!;
      // A range measures the letters themselves. The element's box may begin higher, through
      // padding or centring, and would report an overlap where none is seen.
      const letters = document.createRange();
      letters.selectNodeContents(name);
      // Two pixels of overlap are let pass: with a badge ending at 21, a name that starts at 20 is
      // fine, one at 18 is covered.
      return letters.getBoundingClientRect().top < badge.getBoundingClientRect().bottom - 2
        ? [name.textContent]
        : [];
    });
  });

test('on the narrowest phone no button cuts a number in the name of a side', async ({ page, servers }) => {
  await signedIn(page, servers, '+919000000161');
  const event = [...servers.world.events.values()].find(({ title }) => title === 'Questions of the week')!;
  // Labels with at least two digits in them. The check after it keeps the loops from passing over
  // too few markets.
  const long = event.markets.filter(({ labels }) => /\d.*\d/.test(labels.yes ?? ''));
  expect(long.length).toBeGreaterThan(3);
  // Changed before the page opens, so that it is loaded with these names.
  long[0]!.labels = { yes: 'Closes above 25,000', no: 'Closes at or below 25,000' }; // takes two lines

  await openApp(page, `/event/${event.eventNo}`);
  for (const { title } of long) {
    const card = page.getByText(title, { exact: true }).last();
    // A card further down may not be drawn yet, so the wheel turns until it is visible, at most
    // eight times 500 pixels.
    for (let turns = 0; turns < 8 && !(await card.isVisible()); turns += 1) await page.mouse.wheel(0, 500);
    await card.scrollIntoViewIfNeeded();
    expect(await cutNumbers(page)).toEqual([]);
    expect(await coveredNames(page)).toEqual([]);
  }
  for (const { marketNo } of long) {
    await openApp(page, `/market/${marketNo}`);
    // Opens the trade by the last button with a price; the sides are then radio buttons, which
    // cutNumbers measures as well.
    await page.getByRole('button', { name: /₹\d/ }).last().click();
    await page.getByRole('radio', { name: /₹\d/ }).last().waitFor();
    expect(await cutNumbers(page)).toEqual([]);
  }
});
