/*
 * Decides which screen an inbox entry opens. The entry is boiled down to a `Subject`, and a known
 * event type picks its route from `ROUTES` at once. Otherwise the words and ids are tried, from
 * the most specific target to the most general. The small helpers form a chain of fallbacks: an
 * order falls back to its market, and a market to the portfolio.
 */
import type { InboxNotification } from '@/api/notifications';
import { readText, type UnknownRecord } from '@/core/read';
import {
  AFFILIATE_HREF,
  type AppPath,
  KYC_HREF,
  marketDetailHref,
  marketOrGameHref,
  orderDetailHref,
  PORTFOLIO_HREF,
  PROFILE_HREF,
} from '@/navigation/links';
import { followerProfileHref } from '@/navigation/followerProfileHref';

import { notificationWords } from './notificationLook';

/**
 * Ids are empty strings when the metadata lacks them, so the helpers test them for truth.
 */
interface Subject {
  metadata: UnknownRecord;
  title: string;
  marketNo: string;
  orderId: string;
}

/**
 * Needs both ids, as the order's link carries its market too.
 */
const orderOrNull = ({ orderId, marketNo }: Subject) =>
  orderId && marketNo ? orderDetailHref(orderId, marketNo, { marketWhenInactive: true }) : null;

/**
 * The metadata decides between market and game: number 7 with the game "dice" leads to that game's
 * table.
 */
const marketOrNull = ({ marketNo, metadata, title }: Subject) =>
  marketNo ? marketOrGameHref(marketNo, metadata, title) : null;

const market = (subject: Subject) => marketOrNull(subject) ?? PORTFOLIO_HREF;
const order = (subject: Subject) => orderOrNull(subject) ?? market(subject);
/** What is over shows on the market's own screen; a game's table knows nothing of past rounds. */
const settledMarket = ({ marketNo }: Subject) => (marketNo ? marketDetailHref(marketNo) : PORTFOLIO_HREF);
const follower = ({ metadata }: Subject) => followerProfileHref(metadata) ?? PROFILE_HREF;
const profile = () => PROFILE_HREF;

/**
 * A handler here always yields a path; null can come only from the fallback further down.
 */
const ROUTES = new Map<string, (subject: Subject) => AppPath>([
  ['ORDER_MATCHED', order],
  ['ORDER_CANCELLED', order],
  ['ORDER_EXPIRED', order],
  [
    'AUTOMATION_TRIGGERED',
    (subject) =>
      order({ ...subject, orderId: readText(subject.metadata.childSellOrderId) || subject.orderId }),
  ],
  ['AUTOMATION_FAILED', market],
  ['SETTLEMENT_CREDIT', settledMarket],
  ['DEPOSIT_CONFIRMED', profile],
  ['WITHDRAWAL_COMPLETED', settledMarket],
  ['KYC_STATUS_CHANGED', () => KYC_HREF],
  ['REFERRAL_BONUS_CREDIT', profile],
  ['BONUS_CREDIT', profile],
  ['USER_FOLLOWED', follower],
  ['AFFILIATE_APPROVED', () => AFFILIATE_HREF],
  ['GAME_BET_WON', settledMarket],
  ['GAME_BET_LOST', settledMarket],
  ['GAME_BET_VOID', settledMarket],
]);

/** Where an entry of the inbox leads; null when it only tells something. */
export function inboxNotificationToHref(
  notification: Pick<InboxNotification, 'title' | 'body' | 'metadata'>,
): AppPath | null {
  const metadata = notification.metadata ?? {};
  const subject: Subject = {
    metadata,
    title: notification.title,
    marketNo: readText(metadata.marketNo),
    orderId: readText(metadata.orderId),
  };
  // A missing event type reads as an empty string, which has no route.
  const route = ROUTES.get(readText(metadata.eventType));
  if (route) return route(subject);

  const words = notificationWords(notification);
  // Followers and identity checks come before the ids: "Verify your name" opens the KYC screen
  // even when the entry carries a market number.
  if (metadata.kind === 'social' || /started following you|new follower/.test(words))
    return follower(subject);
  if (/kyc|verify/.test(words)) return KYC_HREF;
  // Parts of words count, so "withdraw" also covers "withdrawal".
  const isAboutMoney = /deposit|withdraw|portfolio|order|trade|filled|you won|round result|bet refunded/.test(
    words,
  );
  // Ids beat words: the portfolio is the choice only when neither an order nor a market can be
  // linked.
  return orderOrNull(subject) ?? marketOrNull(subject) ?? (isAboutMoney ? PORTFOLIO_HREF : null);
}
