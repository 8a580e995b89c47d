import { isSafeAddress } from '@/core/safeAddress';
import { isLocalBuild } from '@/core/settings';

/** Nobody listens in or changes the page on the way. The stand-in provider of development builds lives on this machine. */
export const isSafeCheckout = (address: string) =>
  isSafeAddress(address) && (/^https:/i.test(address) || isLocalBuild());

/** Whom the page belongs to; null for pages that belong to nobody, like blank ones. */
export function checkoutHost(address: string): string | null {
  try {
    return new URL(address).host || null;
  } catch {
    return null;
  }
}

const SCHEME = /^([a-z][a-z\d+.-]*):/i;
/** These run code of the page's choice, or read what lies on the phone. */
const BLOCKED = ['file', 'content', 'javascript', 'data', 'blob'];
/** How pages on Android name an app: intent://TARGET#Intent;scheme=upi;…;end */
const INTENT = /^intent:\/\/([^#]*)#Intent;(.*)$/i;
const INTENT_SCHEME = /(?:^|;)scheme=([a-z][a-z\d+.-]*)(?:;|$)/i;

export type CheckoutNavigationKind =
  | { kind: 'return' | 'load' | 'block' }
  /** For another app, such as one that pays by UPI. */
  | { kind: 'external'; url: string };

export const isPayReturn = (url: string, returnUrl: string) =>
  url === returnUrl || ['?', '#', '/'].some((next) => url.startsWith(returnUrl + next));

/** Decides where the payment page may go, before it does. */
export function classifyCheckoutNavigation(
  url: string,
  returnUrl: string,
  allowsHttp: boolean,
): CheckoutNavigationKind {
  if (isPayReturn(url, returnUrl)) return { kind: 'return' };
  const scheme = SCHEME.exec(url)?.[1]?.toLowerCase();
  if (!scheme || BLOCKED.includes(scheme)) return { kind: 'block' };
  if (scheme === 'https' || scheme === 'about') return { kind: 'load' };
  if (scheme === 'http') return { kind: allowsHttp ? 'load' : 'block' };
  if (scheme !== 'intent') return { kind: 'external', url };

  const [, target = '', parameters = ''] = INTENT.exec(url) ?? [];
  const app = INTENT_SCHEME.exec(parameters)?.[1]?.toLowerCase();
  if (!app || BLOCKED.includes(app)) return { kind: 'block' };
  return { kind: 'external', url: `${app}://${target}` };
}
