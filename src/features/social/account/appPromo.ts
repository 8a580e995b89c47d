/** Leads whoever uses the web page on an Android phone to the installed app, or to its download. */
import { latestAndroidApkUrl } from '@/api/releases';

/** "chrome": another app's browser shows the page, and knows neither our app nor downloads. */
export type AppPromoMode = 'chrome' | 'install';

const APP_SCHEME = 'velun';
const BRAND_DOMAIN = 'velun.com';
const PACKAGE = 'com.velun.app';
/** Phones that came by another address have the app under this name. */
const OLDER_PACKAGE = 'com.velun';
const CHROME_PACKAGE = 'com.android.chrome';

const DISMISSED_KEY = 'velun_android_app_promo_dismissed_v1';

export const isAndroidBrowser = (userAgent: string, platform?: string) =>
  platform === 'Android' || /android/i.test(userAgent);

export const isInAppBrowser = (userAgent: string) => /\bwv\b|FBAN|FBAV|Instagram|\bLine\//i.test(userAgent);

export const androidPackageForHost = (host: string) =>
  host === BRAND_DOMAIN || host.endsWith(`.${BRAND_DOMAIN}`) ? PACKAGE : OLDER_PACKAGE;

export const openAppIntentUrl = (fallback: string, host: string) =>
  `intent://#Intent;scheme=${APP_SCHEME};package=${androidPackageForHost(host)};` +
  `S.browser_fallback_url=${encodeURIComponent(fallback)};end`;

export function openInChromeIntentUrl(link: string): string {
  const { host, pathname, search, protocol } = new URL(link);
  return `intent://${host}${pathname}${search}#Intent;scheme=${protocol.slice(0, -1)};package=${CHROME_PACKAGE};end`;
}

type Browser = Partial<Navigator> & { userAgentData?: { platform?: string } };

/** Null where there is nothing to offer. */
export function readAppPromoMode(): AppPromoMode | null {
  const { userAgent, userAgentData }: Browser = globalThis.navigator ?? {};
  if (!userAgent || !isAndroidBrowser(userAgent, userAgentData?.platform)) return null;
  return isInAppBrowser(userAgent) ? 'chrome' : 'install';
}

export function openAppPromo(mode: AppPromoMode): void {
  const { location } = globalThis;
  location.href =
    mode === 'chrome'
      ? openInChromeIntentUrl(location.href)
      : openAppIntentUrl(latestAndroidApkUrl(), location.hostname);
}

export function isAppPromoDismissed(): boolean {
  try {
    return localStorage.getItem(DISMISSED_KEY) !== null;
  } catch {
    return false; // no storage, or a browser that keeps it closed
  }
}

export function rememberAppPromoDismissed(): void {
  try {
    localStorage.setItem(DISMISSED_KEY, '1');
  } catch {
    // the offer comes once more
  }
}
