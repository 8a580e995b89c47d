/**
 * Page views and product events for the web-analytics service behind the user API. Sending is switched off; everything
 * up to it runs, so that the switch is all it takes. Nobody waits for any of it, and nothing here fails.
 */
import { getUserApiBaseUrl } from '@/core/settings';

/** The one switch, and the name under which the service files the app's traffic. */
export const ANALYTICS = { enabled: false, hostname: 'app.velun.com' };

export const isAnalyticsEnabled = (): boolean => ANALYTICS.enabled;

export type EventData = Record<string, string | number | boolean | null | undefined>;

const BASE_DATA = { platform: 'android', build: 'release' };

let currentPath = '/';
let identifiedUser: string | null = null;

function send(type: 'event' | 'identify', payload: object): void {
  if (!isAnalyticsEnabled()) return;
  try {
    void fetch(`${getUserApiBaseUrl()}/v1/analytics/send`, {
      method: 'POST',
      headers: { 'Content-Type': 'application/json' },
      body: JSON.stringify({ type, payload }),
    }).catch(() => {});
  } catch {
    // a build without the server's address
  }
}

const sendEvent = (hit: object, data: EventData) =>
  send('event', {
    ...hit,
    data,
    hostname: ANALYTICS.hostname,
    ...(identifiedUser && { id: identifiedUser }),
  });

export function trackEvent(name: string, data?: EventData): void {
  if (name) sendEvent({ name, url: currentPath }, { ...BASE_DATA, ...data });
}

/** What features call. */
export const trackAppEvent = trackEvent;

export function trackVisit(path: string, previousPath: string): void {
  currentPath = analyticsPath(path);
  sendEvent({ url: currentPath, referrer: analyticsPath(previousPath) }, BASE_DATA);
}

export function identifyUser(userNo: string): void {
  if (!userNo) return;
  identifiedUser = userNo;
  // Loaded here: it reads the phone's build, and rules that track an event must also run without a phone.
  const { APP_VERSION } = require('@/core/runningBuild') as typeof import('@/core/runningBuild');
  const data = { platform: BASE_DATA.platform, app_version: APP_VERSION };
  send('identify', { id: userNo, data, hostname: ANALYTICS.hostname });
}

export function clearIdentity(): void {
  identifiedUser = null;
  send('identify', { hostname: ANALYTICS.hostname, id: '' });
}

const OWN_PROFILE_PAGES = ['settings', 'copy', 'account-safety', 'notifications', 'edit', 'refer', 'bank'];

/** The path without whatever names a person, a market, an order or a code. */
export function analyticsPath(path: string): string {
  const plain = path.split('?')[0] || '/';
  const [, root, first, ...rest] = plain.split('/');
  const from = (kept: string[]) => kept.map((part) => `/${part}`).join('');

  if (root === 'profile' && first === 'u') return `/profile/user${from(rest.slice(1))}`;
  if (root === 'profile' && first && !OWN_PROFILE_PAGES.includes(first)) return `/profile/user${from(rest)}`;
  const namesOne = ['market', 'event', 'order', 'topic', 'r', 'youtube'].includes(root ?? '');
  return namesOne && first ? `/${root}${from(rest)}` : plain;
}

/** For the advertising networks; this build tells them nothing. */
export const trackMetaLanding = (): void => {};
export const trackMetaRegistration = (): void => {};
export const trackMetaRecharge = (_amount: number, _intentId: string): void => {};
