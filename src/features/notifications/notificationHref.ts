/*
 * Maps an inbox entry to a route string. Event types with an entry in `ROUTES` are settled by that
 * table alone; for the rest the text and the ids decide. Targets degrade step by step, from an
 * order to its market and on to the portfolio tab, and from a follower to the user's own profile
 * tab. Null is left for entries that match nothing.
 */
import type { InboxNotification } from '@/api/notifications';
import { readText, type UnknownRecord } from '@/core/read';
import { marketOrGameHref } from '@/market/identity';
import { marketDetailHref, orderDetailHref } from '@/ui/frames/links';
import { followerProfileHref } from '@/ui/frames/profileLinks';

import { notificationWords } from './notificationLook';

/**
 * The part in brackets is an Expo Router group: it selects the tab layout and does not appear in
 * the URL.
 */
const PORTFOLIO = '/(tabs)/portfolio';
const PROFILE = '/(tabs)/profile';

/**
 * Gathered once per entry, so that every handler in the table can have the same signature.
 */
interface Subject {
  metadata: UnknownRecord;
  title: string;
  marketNo: string;
  orderId: string;
}

/**
 * Null rather than a half-filled link when either id is missing, which lets `??` move on to the
 * next target.
 */
const orderOrNull = ({ orderId, marketNo }: Subject) =>
  orderId && marketNo ? orderDetailHref(orderId, marketNo, { marketWhenInactive: true }) : null;

/**
 * The number is escaped before it goes into the path, so a slash or question mark in it cannot
 * split the route.
 */
const marketOrNull = ({ marketNo, metadata, title }: Subject) =>
  marketNo ? marketOrGameHref(encodeURIComponent(marketNo), metadata, title) : null;

const market = (subject: Subject) => marketOrNull(subject) ?? PORTFOLIO;
/**
 * With order and market the order opens; with a market alone, the market; with neither, the
 * portfolio.
 */
const order = (subject: Subject) => orderOrNull(subject) ?? market(subject);
/** What is over shows on the market's own screen; a game's table knows nothing of past rounds. */
const settledMarket = ({ marketNo }: Subject) => (marketNo ? marketDetailHref(marketNo) : PORTFOLIO);
/**
 * Metadata that gives no follower link leads to the user's own profile.
 */
const follower = ({ metadata }: Subject) => followerProfileHref(metadata) ?? PROFILE;
const profile = () => PROFILE;

/**
 * For a triggered automation the order it placed goes first: with "o-1" and the child "o-2", the
 * link is to "o-2". Without a child the entry's own order is used.
 */
const ROUTES = new Map<string, (subject: Subject) => string>([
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
  ['KYC_STATUS_CHANGED', () => '/kyc'],
  ['REFERRAL_BONUS_CREDIT', profile],
  ['BONUS_CREDIT', profile],
  ['USER_FOLLOWED', follower],
  ['AFFILIATE_APPROVED', () => '/profile/affiliate'],
  ['GAME_BET_WON', settledMarket],
  ['GAME_BET_LOST', settledMarket],
  ['GAME_BET_VOID', settledMarket],
]);

/** Where an entry of the inbox leads; null when it only tells something. */
export function inboxNotificationToHref(
  notification: Pick<InboxNotification, 'title' | 'body' | 'metadata'>,
): string | null {
  // Null metadata becomes an empty record, so the entry is judged by its words.
  const metadata = notification.metadata ?? {};
  const subject: Subject = {
    metadata,
    title: notification.title,
    marketNo: readText(metadata.marketNo),
    orderId: readText(metadata.orderId),
  };
  const route = ROUTES.get(readText(metadata.eventType));
  // Returns before any text is read, so wording cannot redirect a known event.
  if (route) return route(subject);

  const words = notificationWords(notification);
  // The metadata's kind is enough by itself; the phrases catch entries that lack it.
  if (metadata.kind === 'social' || /started following you|new follower/.test(words))
    return follower(subject);
  if (/kyc|verify/.test(words)) return '/kyc';
  const isAboutMoney = /deposit|withdraw|portfolio|order|trade|filled|you won|round result|bet refunded/.test(
    words,
  );
  // An unknown event with market 7 still opens that market; "Your deposit is late" without ids
  // opens the portfolio; "Hello" gives null.
  return orderOrNull(subject) ?? marketOrNull(subject) ?? (isAboutMoney ? PORTFOLIO : null);
}
