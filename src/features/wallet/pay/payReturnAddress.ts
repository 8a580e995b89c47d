import { WALLET_RETURN_HREF } from '@/navigation/links';

/** The phone app's own address, for a build without a web app. */
export const NATIVE_PAY_RETURN_URL = `velun:/${WALLET_RETURN_HREF}`;

/** Where the web app at `origin` takes payers back. */
export function webPayReturnUrl(origin: string): string {
  const url = new URL(WALLET_RETURN_HREF, origin);
  if (url.username || url.password) throw new Error('Return URL must not include userinfo.');
  if (!['http:', 'https:'].includes(url.protocol)) throw new Error('Return URL must be http(s).');
  return url.href;
}

/** What the provider says on the way back; null where it says nothing. */
export interface PayReturn {
  intent: string | null;
  status: string | null;
}

export function parsePayReturn(address: string): PayReturn {
  try {
    const { searchParams } = new URL(address);
    return { intent: searchParams.get('intent'), status: searchParams.get('status') };
  } catch {
    return { intent: null, status: null };
  }
}
