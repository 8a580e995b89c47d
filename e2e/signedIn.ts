import type { Page } from '@playwright/test';
import type { Servers } from '../sandbox/servers';

/** Lets the page start with the session, the PIN and the remembered device of an earlier visit. */
export async function signedIn(page: Page, servers: Servers, phone = '+919000000001') {
  const { account, tokens } = servers.signIn(phone);
  if (!servers.sessions.hasPin(account)) servers.sessions.setPin(account, '1234');
  const { accessToken, refreshToken, expiresIn } = tokens;
  const stored = {
    velun_auth_tokens_v1: {
      accessToken,
      refreshToken,
      expiresAtMs: servers.now() + expiresIn * 1000,
    },
    velun_pin_device_v1: {
      deviceKey: 'device',
      accountLabel: phone,
      expiresAtMs: servers.now() + 86_400_000,
    },
  };
  await page.addInitScript((entries) => {
    if (localStorage.getItem('velun_auth_tokens_v1')) return; // a page that is loaded again goes on
    for (const [key, value] of Object.entries(entries)) localStorage.setItem(key, JSON.stringify(value));
  }, stored);
  return account;
}
