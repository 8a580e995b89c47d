/*
 * Reads pages of the notification inbox and marks one entry or all of them as read. A mark is laid
 * over the cached pages at once through the pending changes, while makeSure sends it and, if its
 * answer is lost, looks in the newest entries whether it was set. Afterwards the shared inbox tag
 * makes the pages load again, so the server's times and counts replace those worked out here. Rows
 * and the unread count have to change together, since the count covers more than the rows of a
 * page.
 */
import {
  isRecord,
  readAmount,
  readOneOf,
  readRecord,
  readText,
  readTextOrNull,
  type UnknownRecord,
} from '@/core/read';
import { TAG, userApi } from '@/core/requestCache';
import { userApi as client } from '@/core/userApiClient';

import { qraftInvokeArgs, qraftReadFn } from './adapters';
import { makeSure } from './makeSure';
import { readEveryRow } from './paging';
import { createPendingChanges } from './pendingChanges';

export interface InboxNotification {
  id: string;
  title: string;
  body: string;
  createdAt: string;
  /** Null while it is unread. */
  readAt: string | null;
  icon: string | null;
  /**
   * 'brand' also stands for whatever the server sends besides the other three.
   */
  tint: 'yes' | 'no' | 'warn' | 'brand';
  /** The market under which the inbox groups it. */
  marketTitle: string | null;
  /** What it is about and where it leads; every kind has fields of its own. */
  metadata: UnknownRecord | null;
}

export interface NotificationsPage {
  data: InboxNotification[];
  /** Of the whole inbox, not only of this page. */
  unreadCount: number;
}

/**
 * Missing or odd fields do not drop a row: `metadata` that is no record becomes null, and an
 * unknown `tint` becomes 'brand'.
 */
export function coerceNotifications(body: unknown): NotificationsPage {
  const { data, unreadCount } = readRecord(body);
  return {
    data: readEveryRow(data, (row) => ({
      id: readText(row.id),
      title: readText(row.title),
      body: readText(row.body),
      createdAt: readText(row.createdAt),
      readAt: readTextOrNull(row.readAt),
      icon: readTextOrNull(row.icon),
      tint: readOneOf(row.tint, ['yes', 'no', 'warn'] as const, 'brand'),
      marketTitle: readTextOrNull(row.marketTitle),
      metadata: isRecord(row.metadata) ? row.metadata : null,
    })),
    unreadCount: readAmount(unreadCount),
  };
}

export type NotificationScope = 'opinion' | 'fantasy';

export interface NotificationsQuery {
  limit?: number;
  offset?: number;
  scope?: NotificationScope;
}

/**
 * The query provides this tag and both mutations invalidate it, so one mark renews the pages of
 * every scope.
 */
const INBOX_TAG = { type: TAG.Notifications, id: 'LIST' };

const inboxChanges = createPendingChanges<NotificationsQuery, NotificationsPage>('getNotifications');

/** The count is that of the whole inbox, so only those that this page shows as unread are taken from it. */
const withRead =
  (readAt: string, isMeant: (row: InboxNotification) => boolean) => (page: NotificationsPage) => {
    // Counted before the rows are changed, and without those already read: marking a read entry
    // again must not lower the count a second time.
    const opened = page.data.filter((row) => row.readAt === null && isMeant(row)).length;
    if (opened === 0) return page;
    // An entry that was read before keeps its earlier time. With 7 unread and one of them opened
    // here the count becomes 6; it stops at 0 should the page show more unread rows than the
    // server counted.
    return {
      data: page.data.map((row) => (isMeant(row) ? { ...row, readAt: row.readAt ?? readAt } : row)),
      unreadCount: Math.max(0, page.unreadCount - opened),
    };
  };

const readNotifications = (query: NotificationsQuery) =>
  client().v1.meControllerNotifications(qraftInvokeArgs({ query }));

/** Whether a mark was set although its answer was lost, by the newest entries. */
const ifMarked = async (
  scope: NotificationScope | undefined,
  isMade: (page: NotificationsPage) => boolean,
) => {
  // Asks the server directly, past the cache, where the mark already shows and would prove
  // nothing. `scope` is left out entirely when there is none.
  const { data } = await readNotifications({ limit: 50, offset: 0, ...(scope && { scope }) });
  return isMade(coerceNotifications(data)) ? {} : null;
};

export const notificationsApi = userApi.injectEndpoints({
  endpoints: (build) => ({
    getNotifications: build.query<NotificationsPage, NotificationsQuery>({
      queryFn: (query, api) =>
        inboxChanges.read(api, query, () => qraftReadFn(() => readNotifications(query), coerceNotifications)),
      providesTags: [INBOX_TAG],
    }),
    markNotificationRead: build.mutation({
      queryFn: (id: string, api) =>
        makeSure(api, id, {
          send: async () =>
            readRecord(
              (await client().v1.meControllerNotificationRead(qraftInvokeArgs({ path: { id } }))).data,
            ),
          // The entry has to be among the 50 newest of the whole inbox and carry a time; otherwise
          // the mark counts as not found.
          find: () =>
            ifMarked(undefined, ({ data }) => data.some((row) => row.id === id && row.readAt !== null)),
        }),
      // The time is that of the device and stands only until the pages are loaded again.
      onQueryStarted: (id, mutation) =>
        inboxChanges.run(
          mutation,
          withRead(new Date().toISOString(), (row) => row.id === id),
        ),
      invalidatesTags: [INBOX_TAG],
    }),
    markAllNotificationsRead: build.mutation({
      // `void` lets a caller leave the argument out, hence the `inbox?.` further down.
      queryFn: (inbox: { scope?: NotificationScope } | void, api) =>
        makeSure(api, inbox, {
          send: async () => {
            const query = inbox?.scope ? { scope: inbox.scope } : undefined;
            const answer = await client().v1.meControllerNotificationsReadAll(qraftInvokeArgs({ query }));
            return readRecord(answer.data);
          },
          // The count is enough, as it also covers entries beyond the 50 rows that were read.
          find: () => ifMarked(inbox?.scope, ({ unreadCount }) => unreadCount === 0),
        }),
      onQueryStarted: (inbox, mutation) => {
        const readAll = withRead(new Date().toISOString(), () => true);
        // Only pages asked for with the same scope change; without a scope, those are the pages
        // that have none. The count is set to 0 outright: with 7 unread and 3 of them on the page,
        // withRead alone would leave 4.
        return inboxChanges.run(mutation, (page, query) =>
          query.scope === inbox?.scope ? { ...readAll(page), unreadCount: 0 } : page,
        );
      },
      invalidatesTags: [INBOX_TAG],
    }),
  }),
});

export const {
  useGetNotificationsQuery,
  useMarkNotificationReadMutation,
  useMarkAllNotificationsReadMutation,
} = notificationsApi;
