/*
 * Checks where the payment page may go, which host the payer is shown, which pages
 * `isSafeCheckout` accepts and how the return address is built. The table runs its addresses
 * through the classifier; the other tests call their functions directly.
 */
import { checkoutHost, classifyCheckoutNavigation, isSafeCheckout } from './checkoutAddress';
import { webPayReturnUrl } from './payReturnAddress';

const BACK = 'https://play.velun.test/wallet';

// An expected address stands for `external` with that address, a word for the kind. The return
// address may go on with a slash, `?` or `#`, but `/wallets` is another page. Of an intent, the
// target stays and its scheme goes in front in lower case.
test.each([
  [BACK, 'return'],
  [`${BACK}?intent=1&status=success`, 'return'],
  [`${BACK}#done`, 'return'],
  [`${BACK}/`, 'return'],
  [`${BACK}s`, 'load'],
  ['https://bank.test/3ds', 'load'],
  ['about:blank', 'load'],
  ['http://bank.test', 'block'],
  ['JavaScript:alert(1)', 'block'],
  ['file:///data/data', 'block'],
  ['/wallet', 'block'],
  ['upi://pay?pa=velun@bank', 'upi://pay?pa=velun@bank'],
  ['intent://pay?pa=velun@bank#Intent;scheme=UPI;package=a.b;end', 'upi://pay?pa=velun@bank'],
  ['intent://pay#Intent;package=a.b;end', 'block'],
  ['intent://data/data#Intent;scheme=file;end', 'block'],
])('from the payment page to %s: %s', (url, expected) => {
  const navigation = classifyCheckoutNavigation(url, BACK, false);
  expect(navigation.kind === 'external' ? navigation.url : navigation.kind).toBe(expected);
});

// What stands before an `@` is user info, not the host. In web addresses a backslash counts as a
// slash, so the second host ends before the `@`.
test('the payer sees the host itself, not what somebody has written before it', () => {
  expect(checkoutHost('https://bank.example@evil.example/pay')).toBe('evil.example');
  expect(checkoutHost('https://evil.example\\@bank.example/')).toBe('evil.example');
  expect(checkoutHost('about:blank')).toBeNull();
});

test('only a build without servers of its own takes a page of this machine for a safe one', () => {
  const local = 'http://127.0.0.1:8787/checkout/1';
  expect(isSafeCheckout(local)).toBe(true);
  expect(isSafeCheckout('http://pay.test/checkout/1')).toBe(false);
  // The setting has to be read at each call, not at import: the same `local` passes above and
  // fails below.
  process.env.EXPO_PUBLIC_PAY_API_BASE_URL = 'https://pay.velun.test';
  expect([local, 'https://', 'https://pay.test/1'].map(isSafeCheckout)).toEqual([false, false, true]);
  // Deleted, because Node would store an assigned undefined as text.
  delete process.env.EXPO_PUBLIC_PAY_API_BASE_URL;
});

test('the way back is one address, however the web app is written', () => {
  expect(webPayReturnUrl('https://play.velun.test/')).toBe(BACK);
  expect(() => webPayReturnUrl('https://velun@play.test')).toThrow('userinfo');
  expect(() => webPayReturnUrl('ftp://play.test')).toThrow('http(s)');
});
