/*
 * Lets a tab load, then swaps the host's answers under it, so that the next file it asks for is
 * gone. The app has to speak of a new version, whichever way the host answers for missing files.
 * One test is made from each entry of ANSWERS, and a last one does the same with a language.
 */
import type { Page } from '@playwright/test';
import { APP_URL, expect, openWhole, test } from './openApp';
import { signedIn } from './signedIn';

/**
 * In the second case the status is 200, so only the content tells that the file is missing.
 */
const ANSWERS = {
  'says that it is gone': { status: 404, body: '' },
  'answers with the page': { status: 200, contentType: 'text/html', body: '<!doctype html><p>Velun</p>' },
};

/** The page that is online names other files, and this one's are gone. */
async function putNewerOnline(page: Page, answer: object) {
  await page.route('**/_expo/**', (route) => route.fulfill(answer));
  const newer = '<!doctype html><script src="/_expo/static/js/web/entry-0123.js" defer></script>';
  await page.route(`${APP_URL}/`, (route) => route.fulfill({ contentType: 'text/html', body: newer }));
}

for (const [how, answer] of Object.entries(ANSWERS)) {
  test(`a tab left open over a new version finds its way where the host ${how}`, async ({
    page,
    servers,
    allowed,
  }) => {
    // Matches any message that is not empty, so the faults fixture lets everything pass here.
    allowed.push(/./); // the missing file, as the browser and the app tell it
    await signedIn(page, servers);
    await openWhole(page);
    const games = page.getByRole('button', { name: 'Tavelle', exact: true });
    // Only after openWhole, or the start itself would lack its files.
    await putNewerOnline(page, answer);
    await games.click();
    await page.getByText('There is a new version of the app.').waitFor();
    // The real files are back before the new try, which could not succeed without them.
    await page.unrouteAll();
    await page.getByRole('button', { name: 'Try again' }).click();
    await page.clock.fastForward(2000);
    await expect(games).toHaveAttribute('aria-current', 'true');
    // The tab ends where the press was leading, not on the home page.
    expect(page.url()).toBe(`${APP_URL}/tavelle`);
  });
}

test('a language whose texts are gone with the last version is no fault of the network', async ({
  page,
  servers,
  allowed,
}) => {
  allowed.push(/./);
  await signedIn(page, servers);
  await openWhole(page, '/profile/settings');
  await putNewerOnline(page, ANSWERS['says that it is gone']);
  await page.getByRole('button', { name: 'Hindi' }).click();
  await page.getByText('There is a new version of the app.').waitFor();
});
