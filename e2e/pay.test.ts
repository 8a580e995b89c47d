/*
 * A signed-in user who opens a payment link with an unknown intent must land on the profile
 * without a toast.
 */
import { expect, openApp, test } from './openApp';
import { signedIn } from './signedIn';

test('a link of a payment that this app knows nothing of leads to the profile and says nothing', async ({
  page,
  servers,
}) => {
  await signedIn(page, servers, '+919000000501');
  await openApp(page, '/wallet?intent=i-1&status=success');
  await page.waitForURL('**/profile');
  await expect(page.getByTestId('toasts')).toBeEmpty();
});
