/*
 * Turns what happens to a user into inbox notices. noticeOf looks up the event's type in a table
 * of wordings, lets the entry found there build the title and text from the payload, and adds the
 * ids that lead to the order, market or follower behind it. Its result still lacks the id and
 * times of a full Notice and is not put into the inbox here; the inbox itself is a list kept per
 * account.
 */
import { perAccount } from './area';
import { rupees } from './book';
import type { UserEvent } from './world';

interface Words {
  title: string;
  body: string;
  icon: string;
  /** "yes", "no", "warn" or "brand". */
  tint: string;
}
export interface Notice extends Words {
  id: string;
  createdAtMs: number;
  readAtMs: number | null;
  marketTitle: string | null;
  /** Fantasy contests have an inbox of their own. */
  scope?: 'fantasy';
  metadata: Record<string, unknown>;
}
/** The user's inbox, the newest last. */
export const noticesOf = perAccount((): Notice[] => []);

/**
 * Amounts travel in minor units, a hundred to the rupee, and become rupees only in the text.
 */
const money = ({ payload }: UserEvent) => `₹${rupees(Number(payload.amountMinor))}`;
const about = ({ market }: UserEvent) => market?.title ?? '';

/** What the inbox says of an event; most say nothing. */
const WORDS: Record<string, (event: UserEvent) => Words | null> = {
  ORDER_MATCHED(event) {
    const { partial, first, matchedShares, fillPrice } = event.payload;
    // Of an order filled in pieces, the first partial match and the one that completes it give a
    // notice; those between stay silent.
    if (partial && !first) return null;
    const body = `${String(matchedShares)} shares at ₹${String(fillPrice)} · ${about(event)}`;
    return { title: partial ? 'Order partly filled' : 'Order filled', body, icon: 'check', tint: 'yes' };
  },
  // Whoever cancels an order knows of it already; only cancellations for other reasons are told.
  ORDER_CANCELLED: (event) =>
    event.payload.reason === 'user_cancelled'
      ? null
      : { title: 'Order cancelled', body: about(event), icon: 'close', tint: 'warn' },
  ORDER_EXPIRED: (event) => ({ title: 'Order expired', body: about(event), icon: 'clock', tint: 'warn' }),
  SETTLEMENT_CREDIT: (event) => ({
    title: 'Market settled',
    body: `${money(event)} credited · ${about(event)}`,
    icon: 'award',
    tint: 'yes',
  }),
  AUTOMATION_TRIGGERED: (event) => ({ title: 'Sell placed', body: about(event), icon: 'zap', tint: 'brand' }),
  AUTOMATION_FAILED: (event) => ({ title: 'Sell not placed', body: about(event), icon: 'zap', tint: 'no' }),
  DEPOSIT_CONFIRMED: (event) => ({
    title: 'Money added',
    body: `${money(event)} is in your wallet.`,
    icon: 'wallet',
    tint: 'yes',
  }),
  WITHDRAWAL_COMPLETED: (event) => ({
    title: 'Withdrawal sent',
    body: `${money(event)} is on its way to you.`,
    icon: 'withdrawalCompleted',
    tint: 'brand',
  }),
  REFERRAL_BONUS_CREDIT: (event) => ({
    title: 'Referral bonus',
    body: `${money(event)} for ${event.payload.role === 'referee' ? 'joining by a friend' : 'inviting a friend'}.`,
    icon: 'award',
    tint: 'yes',
  }),
  BONUS_CREDIT: (event) => ({
    title: 'Bonus',
    body: `${money(event)} for ${String(event.payload.rewardFor)}.`,
    icon: 'award',
    tint: 'yes',
  }),
  AFFILIATE_APPROVED: () => ({
    title: 'You are an affiliate now',
    body: 'Share your link and earn with everybody who joins by it.',
    icon: 'award',
    tint: 'brand',
  }),
  USER_FOLLOWED: ({ payload }) => ({
    title: 'New follower',
    body: `${(payload.followerUsername as string | null) ?? 'Somebody'} follows you.`,
    icon: 'users',
    tint: 'brand',
  }),
};

export function noticeOf(event: UserEvent): (Words & Pick<Notice, 'metadata'>) | null {
  // Event types without an entry and entries that answer null end alike: no notice.
  const words = WORDS[event.eventType]?.(event);
  if (!words) return null;
  const { orderId, buyOrderId, buyUserId, sellOrderId, followerUserNo, followerUsername } = event.payload;
  // A match names the orders of both sides.
  const matchedId = buyUserId === event.account.id ? buyOrderId : sellOrderId;
  // Fields the event does not carry stay undefined, so they drop out once this is turned into
  // JSON. An orderId in the payload goes before the one taken from a match.
  const metadata = {
    eventType: event.eventType,
    marketNo: event.market?.marketNo,
    orderId: orderId ?? matchedId,
    followerUserNo,
    followerUsername,
  };
  return { ...words, metadata };
}
