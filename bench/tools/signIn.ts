/*
 * Signs an account in on the servers, then has the browser write the matching session into
 * localStorage ahead of each new document's own scripts. It has to run before navigation, since a
 * document already loaded stays as it is.
 */
import type { Servers } from '../../sandbox/servers';
import type { Page } from './browser';

/** Lets the page start with the session and the PIN of an earlier visit. */
export async function signIn(page: Page, servers: Servers, phone = '+919000000001') {
  const { account, tokens } = servers.signIn(phone);
  servers.sessions.setPin(account, '1234');
  const expiresAtMs = Date.now() + 3_600_000;
  const stored = {
    velun_auth_tokens_v1: { ...tokens, expiresAtMs },
    velun_pin_device_v1: { deviceKey: 'device', accountLabel: 'x', expiresAtMs },
  };
  // Values are stringified again in the page, because localStorage holds only strings.
  const source = `
    for (const [key, value] of Object.entries(${JSON.stringify(stored)})) localStorage.setItem(key, JSON.stringify(value));`;
  await page.send('Page.enable');
  await page.send('Page.addScriptToEvaluateOnNewDocument', { source });
}
