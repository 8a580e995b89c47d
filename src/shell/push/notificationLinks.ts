/** Where the data of a push message leads. */
import type { PushMessage } from '@/api/pushKit';
import { isRecord } from '@/core/read';
import {
  AFFILIATE_HREF,
  EDIT_PROFILE_HREF,
  eventHref,
  KYC_HREF,
  LEADERBOARD_HREF,
  marketDetailHref,
  marketOrGameHref,
  NOTIFICATIONS_HREF,
  orderDetailHref,
  PORTFOLIO_HREF,
  PROFILE_HREF,
  SETTINGS_HREF,
  TABS_HREF,
} from '@/navigation/links';
import { followerProfileHref } from '@/navigation/followerProfileHref';

import { setPendingDeepLink } from '../pendingDeepLink';

/** All texts, whatever the phone made of them on the way. */
export type NotificationData = Record<string, string> & { screen: string };

/**
 * Null and undefined are dropped before the conversion, since they would otherwise become the
 * texts 'null' and 'undefined' and count as present. A missing or empty `screen` makes the whole
 * message unusable.
 */
export function toNotificationData(data: unknown): NotificationData | null {
  if (!isRecord(data)) return null;
  const present = Object.entries(data).filter(([, value]) => value !== undefined && value !== null);
  const texts = Object.fromEntries(present.map(([key, value]) => [key, String(value)]));
  return texts.screen ? { ...texts, screen: texts.screen } : null;
}

/**
 * `needs` names the keys that must hold a non-empty text before `href` is called.
 */
interface Target {
  needs?: string[];
  href: (data: NotificationData) => string | null;
}

const TARGETS: Record<string, Target> = {
  home: { href: () => TABS_HREF },
  portfolio: { href: () => PORTFOLIO_HREF },
  leaderboard: { href: () => LEADERBOARD_HREF },
  profile: { href: (data) => followerProfileHref(data) ?? PROFILE_HREF },
  'market-detail': {
    needs: ['id'],
    // Just the text '1' counts as settled; '0' or 'true' leaves the choice to `marketOrGameHref`.
    href: ({ id = '', ...data }) =>
      data.settled === '1' ? marketDetailHref(id) : marketOrGameHref(id, data, data.title),
  },
  'event-detail': { needs: ['eventNo'], href: ({ eventNo = '' }) => eventHref(eventNo) },
  // Complete ones have been answered before this table is looked at.
  'order-detail': { href: () => null },
  'profile-settings': { href: () => SETTINGS_HREF },
  'profile-notifications': { href: () => NOTIFICATIONS_HREF },
  'profile-edit': { href: () => EDIT_PROFILE_HREF },
  kyc: { href: () => KYC_HREF },
  affiliate: { href: () => AFFILIATE_HREF },
};

export function notificationDataToHref(data: NotificationData): string | null {
  const { screen, orderId, marketNo } = data;
  // A complete pair of order numbers outranks the screen: 'home' with both leads to the order.
  // Blank texts do not count.
  if (orderId?.trim() && marketNo?.trim()) {
    return orderDetailHref(orderId, marketNo, { marketWhenInactive: true });
  }
  // Without the own-key check, a screen called 'toString' would find an inherited function instead
  // of a target.
  const target = Object.hasOwn(TARGETS, screen) ? TARGETS[screen] : undefined;
  if (!target || target.needs?.some((key) => !data[key])) return null;
  return target.href(data);
}

export function resolveNotificationMessage({ data }: Pick<PushMessage, 'data'>): string | null {
  const texts = toNotificationData(data);
  return texts && notificationDataToHref(texts);
}

/** Keeps the message's screen for when the app can go there. */
export function stashNotificationDeepLink(message: Pick<PushMessage, 'data'>): string | null {
  const href = resolveNotificationMessage(message);
  // A message that leads nowhere leaves the route already held in place, and the null returned
  // tells the caller not to open anything.
  if (href) setPendingDeepLink(href);
  return href;
}
