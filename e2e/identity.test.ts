/*
 * Walks from a notice through the identity steps to the portfolio, and checks that the number
 * typed on the way is neither sent nor stored. Requests are gathered from just before the number
 * is confirmed, the page's storage is read after the sheet has closed, and both are searched
 * together.
 */
import { noticesOf } from '../sandbox/notices';

import { expect, openApp, test } from './openApp';
import { signedIn } from './signedIn';

test('the identity steps send and keep nothing, and end without claiming a verification', async ({
  page,
  servers,
}) => {
  const account = await signedIn(page, servers);
  noticesOf(account).push({
    id: 'papers',
    title: 'Verify your identity',
    body: 'It takes 4 minutes.',
    icon: 'kyc',
    tint: 'warn',
    createdAtMs: servers.now(),
    readAtMs: null,
    marketTitle: null,
    metadata: { eventType: 'KYC_STATUS_CHANGED' },
  });
  await openApp(page);
  await page.getByRole('button', { name: /^Notifications/ }).click();
  await page.getByRole('button', { name: /^Verify your identity/ }).click();
  await page.getByRole('button', { name: 'Start Aadhaar' }).click();
  const sheet = page.getByRole('dialog', { name: 'Aadhaar verification' });
  const field = sheet.getByRole('textbox', { name: 'Aadhaar number' });
  const go = sheet.getByRole('button', { name: 'Continue' });
  // Eleven digits are one too few. Below, fourteen digits with other signs between them are cut to
  // the first twelve and set in groups of four.
  await field.fill('2345 6789 012');
  await expect(go).toBeDisabled();
  await field.fill('2345-6789-0123 / 45');
  await expect(field).toHaveValue('2345 6789 0123');

  const sent: string[] = [];
  page.on('request', (request) => sent.push(request.url() + (request.postData() ?? '')));
  await go.click();
  await page.getByText('Not verified yet').waitFor();
  await expect(sheet).toHaveCount(0);
  const kept = await page.evaluate(() => JSON.stringify([localStorage, sessionStorage]));
  // The `.?` allows for one sign between the groups, so `23456789` and `2345 6789` would both be
  // found.
  expect(sent.join() + kept).not.toMatch(/2345.?6789/);

  await page.getByRole('button', { name: 'Continue to wallet' }).click();
  await page.waitForURL('**/portfolio');
  await expect(page.getByRole('button', { name: 'Portfolio' })).toHaveAttribute('aria-current', 'true');
});
