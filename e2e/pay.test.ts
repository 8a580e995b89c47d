import { expect, openApp, test } from './openApp';
import { signedIn } from './signedIn';

const BACK = '/wallet?intent=i-1&status=success';

test('a link of a payment that this app knows nothing of leads to the profile and says nothing', async ({
  page,
  servers,
}) => {
  await signedIn(page, servers, '+919000000501');
  await openApp(page, BACK);
  await page.waitForURL('**/profile');
  await expect(page.getByTestId('toasts')).toBeEmpty();
});

test('the page to which payments return closes the window that the app has opened', async ({
  page,
  servers,
}) => {
  await signedIn(page, servers, '+919000000501');
  await openApp(page);
  const opened = page.waitForEvent('popup');
  const heard = page.evaluate(
    (address) =>
      new Promise((resolve) => {
        addEventListener('message', ({ data, origin }) => resolve([origin, data]), { once: true });
        open(address);
      }),
    BACK,
  );
  const popup = await opened;
  const closed = popup.isClosed() || popup.waitForEvent('close');
  const { origin } = new URL(page.url());
  expect(await heard).toEqual([origin, origin + BACK]);
  await closed;
});
