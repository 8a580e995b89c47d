import { type AppPath, marketDetailHref, marketOrGameHref, orderDetailHref } from '@/navigation/links';

import type { ActivityKind, ActivityTransaction } from '../activity/activityTransactions';

/** Movements that no market has to do with, even when one is named. */
const LEADS_NOWHERE: ActivityKind[] = ['deposit', 'withdraw', 'copy', 'referral', 'bonus_expiry', 'fantasy'];

/** What a movement came from: its order, else its market or game. */
export function activityHref(transaction: ActivityTransaction): AppPath | null {
  const { kind, marketNo, orderId, meta, marketTitle, title } = transaction;
  if (!marketNo || LEADS_NOWHERE.includes(kind)) return null;
  if (kind === 'settle') return marketDetailHref(marketNo);
  if (orderId) return orderDetailHref(orderId, marketNo, { marketWhenInactive: true });
  return marketOrGameHref(marketNo, meta?.eventMetadata ?? meta, marketTitle ?? title);
}
