/*
 * Arranges a flat list of entries for display, first into two days and then, within a day, into
 * markets. Both functions keep the order they are given and sort nothing, so the caller's order
 * decides what stands on top. Neither changes the list or its entries; the groups they build hold
 * the same entry objects.
 */
import type { InboxNotification } from '@/api/notifications';
import { readText } from '@/core/read';

export interface DaySection {
  key: 'today' | 'earlier';
  items: InboxNotification[];
}

/**
 * Built up entry by entry, so title and unread flag are final only after the whole list has been
 * read.
 */
export interface MarketGroup {
  marketNo: string;
  /** Null when no entry names the market. */
  marketTitle: string | null;
  items: InboxNotification[];
  hasUnread: boolean;
}

export type SectionEntry = InboxNotification | MarketGroup;

/**
 * Tells the two apart by the `items` field alone, so an inbox entry must never get a field of that
 * name.
 */
export const isMarketGroup = (entry: SectionEntry): entry is MarketGroup => 'items' in entry;

/**
 * Returns both sections in any case, today first, either of them possibly empty.
 */
export function groupNotificationsByDay(
  items: readonly InboxNotification[],
  nowMs: number = Date.now(),
): DaySection[] {
  const today = new Date(nowMs).toDateString();
  // Compares calendar days in the device's time zone. An unreadable date never equals today and
  // goes to "earlier".
  const isToday = ({ createdAt }: InboxNotification) => new Date(createdAt).toDateString() === today;
  return [
    { key: 'today', items: items.filter(isToday) },
    { key: 'earlier', items: items.filter((item) => !isToday(item)) },
  ];
}

/** A market's entries stand together, where its first one is. */
export function groupNotificationsByMarket(items: readonly InboxNotification[]): SectionEntry[] {
  const entries: SectionEntry[] = [];
  const groups = new Map<string, MarketGroup>();
  for (const item of items) {
    // Spaces around the number do not matter: " 7 " joins the group of "7".
    const marketNo = readText(item.metadata?.marketNo);
    if (!marketNo) {
      entries.push(item);
      continue;
    }
    let group = groups.get(marketNo);
    if (!group) {
      group = { marketNo, marketTitle: null, items: [], hasUnread: false };
      groups.set(marketNo, group);
      // List and map hold the same object, so entries added later show up at the place of the
      // first. With a and c in market 7 and b without one, a, b, c becomes [group of a and c], b.
      entries.push(group);
    }
    group.items.push(item);
    // The first title that is not null stays.
    group.marketTitle ??= item.marketTitle;
    // One unread entry is enough, and later read ones do not reset it.
    group.hasUnread ||= item.readAt === null;
  }
  return entries;
}
