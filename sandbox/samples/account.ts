/*
 * Builds sample account data: a signed-in user, whose fields a caller can override, and an inbox
 * notice that goes through the app's own coercer.
 */
import { coerceNotifications } from '@/api/notifications';

import { sampleOf } from './sampleOf';

/** What `/v1/users/me` says of an account. */
export const aUser = (fields: Partial<typeof USER> = {}) => ({ ...USER, ...fields });
/**
 * The casts widen the types, so that a sample may set a phone or email to null or text.
 */
const USER = {
  id: '1021',
  applicationId: 'velun',
  applicationClientId: 'velun-mobile',
  email: null as string | null,
  phone: '+919876543210' as string | null,
  phoneE164: '+919876543210' as string | null,
  emailVerified: false,
  emailLinkRequired: false,
  status: 'active',
  activeSessionCount: 1,
  sessionsPreview: [] as unknown[],
  roles: ['user'],
};

/**
 * A null readAt makes it unread. The coercer takes a whole answer, hence the wrapping in a list of
 * one.
 */
const NOTICE = {
  id: 'n-1',
  title: 'Order filled',
  body: '10 shares at ₹6.20 · Will Mumbai Indians win the match?',
  createdAt: '2028-01-07T14:30:00.000Z',
  readAt: null,
  icon: 'check',
  tint: 'yes',
  marketTitle: 'Will Mumbai Indians win the match?',
  metadata: { eventType: 'ORDER_MATCHED', marketNo: '101', orderId: 'o-1' },
};
/** An unread entry of the inbox: an order was filled. */
export const aNotice = sampleOf(NOTICE, (row) => coerceNotifications({ data: [row] }).data[0]);
