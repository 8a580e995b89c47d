/*
 * Shows the inbox of a signed-in user, split by day and, within a day, by market.
 * `NotificationsScreen` settles the session first and only then mounts `Inbox`, whose hook reads
 * the list and sends the marks. Entries flow from that hook through the two grouping functions
 * into single rows or foldable market groups, and both kinds report a tap to the same `open`. What
 * is unfolded lives in `Inbox` alone, so it is gone once the screen unmounts.
 */
import { Redirect } from 'expo-router';
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { Pressable } from 'react-native';

import type { NotificationScope } from '@/api/notifications';
import { useIsAuthenticated, useIsAuthReady } from '@/core/store/auth';
import { FANTASY_CONTESTS_HREF } from '@/navigation/fantasyLinks';
import { PORTFOLIO_HREF, SIGN_IN_HREF } from '@/navigation/links';
import { useNavigationGuard } from '@/navigation/useNavigationGuard';
import { useRs } from '@/theme/theme';
import { useTellOpen } from '@/ui/doubleTap';
import { RefreshControl } from '@/ui/feedback/RefreshControl';
import { ScreenState } from '@/ui/feedback/ScreenState';
import { StackSubScreen } from '@/ui/frames/StackSubScreen';
import { Text } from '@/ui/primitives';

import { MarketNotificationGroup } from './MarketNotificationGroup';
import { NotificationGroup, NotificationGroupSkeleton } from './NotificationGroup';
import {
  type DaySection,
  groupNotificationsByDay,
  groupNotificationsByMarket,
  isMarketGroup,
} from './notificationGroups';
import { inboxNotificationToHref } from './inboxNotificationToHref';
import { NotificationRow } from './NotificationRow';
import { useNotifications } from './useNotifications';

/**
 * `satisfies` makes a day without a title a compile error, yet keeps the literal keys that `t` is
 * given.
 */
const DAYS = { today: 'profile.today', earlier: 'profile.earlier' } as const satisfies Record<
  DaySection['key'],
  string
>;

/**
 * The hooks that load the list sit in `Inbox`, so nothing is asked of the server for a user who is
 * not signed in.
 */
export function NotificationsScreen({ scope = 'opinion' }: { scope?: NotificationScope }) {
  const isReady = useIsAuthReady();
  const isAuthenticated = useIsAuthenticated();
  // Until the session is known, draw nothing: redirecting here would send a signed-in user to the
  // sign-in screen during start-up.
  if (!isReady) return null;
  return isAuthenticated ? <Inbox scope={scope} /> : <Redirect href={SIGN_IN_HREF} />;
}

function Inbox({ scope }: { scope: NotificationScope }) {
  const { t } = useTranslation();
  const { push } = useNavigationGuard();
  // `unreadCount` is the page's own figure and not a count over `items`, which hold 50 entries at
  // the most.
  const { items, unreadCount, loading, error, refetch, markRead, markAllRead } = useNotifications(50, scope);

  /** Markets, each with its day. */
  const [expanded, setExpanded] = useState<readonly string[]>([]);
  // Works on the state handed in by React, so two taps before the next render both count. A second
  // tap on the same id removes it.
  const toggle = (id: string) =>
    setExpanded((held) => (held.includes(id) ? held.filter((one) => one !== id) : [...held, id]));

  // Marks first and does not wait for the answer; a refusal turns up as a toast, even after the
  // screen has changed. An entry that leads nowhere is still marked as read.
  const open = (id: string) => {
    markRead(id);
    const item = items.find((one) => one.id === id);
    const href = item && inboxNotificationToHref(item);
    // The portfolio knows nothing of contests.
    const isContest = scope === 'fantasy' && href === PORTFOLIO_HREF;
    // Only the portfolio target is swapped. In the fantasy inbox "You won" resolves to the
    // portfolio and opens the contests, while a target such as the KYC screen stays as it is.
    if (href) push(isContest ? FANTASY_CONTESTS_HREF : href);
  };

  // The skeleton stands in only while there is nothing to show. A refresh over a filled list keeps
  // the rows and shows just the spinner of the refresh control.
  return (
    <StackSubScreen
      title={t('profile.notifications')}
      rightAction={<MarkAllRead disabled={unreadCount === 0} onPress={markAllRead} />}
      refreshControl={<RefreshControl refreshing={loading} onRefresh={refetch} />}
    >
      <ScreenState
        loading={loading && items.length === 0}
        loadingComponent={
          <>
            <NotificationGroupSkeleton rows={3} />
            <NotificationGroupSkeleton rows={2} />
          </>
        }
        error={error}
        errorTitle={t('profile.couldNotLoadNotifications')}
        onRetry={refetch}
        empty={items.length === 0}
        emptyTitle={t('profile.allCaughtUp')}
        emptyDescription={t('profile.notificationsEmptyDescription')}
      >
        {groupNotificationsByDay(items).map(
          ({ key, items: ofDay }) =>
            ofDay.length > 0 && (
              <NotificationGroup key={key} title={t(DAYS[key])}>
                {groupNotificationsByMarket(ofDay).map((entry) => {
                  // Entries without a market number come through the grouping unchanged.
                  if (!isMarketGroup(entry)) {
                    return <NotificationRow key={entry.id} item={entry} onPress={open} />;
                  }
                  // A market can have a group on both days. "today:7" and "earlier:7" fold
                  // separately; with the bare number, one tap would unfold both.
                  const id = `${key}:${entry.marketNo}`;
                  return (
                    <MarketNotificationGroup
                      key={id}
                      {...entry}
                      expanded={expanded.includes(id)}
                      onToggle={() => toggle(id)}
                      onItemPress={open}
                    />
                  );
                })}
              </NotificationGroup>
            ),
        )}
      </ScreenState>
    </StackSubScreen>
  );
}

/**
 * Greyed out rather than removed when nothing is unread, so the header keeps its layout.
 */
function MarkAllRead({ disabled, onPress }: { disabled: boolean; onPress: () => void }) {
  const { t } = useTranslation();
  const rs = useRs();
  useTellOpen(!disabled); // it comes up where the bell was, and who taps on has read nothing yet
  return (
    <Pressable
      role="button"
      disabled={disabled}
      aria-disabled={disabled}
      hitSlop={8}
      onPress={onPress}
      style={{ minHeight: rs(44), justifyContent: 'center', opacity: disabled ? 0.4 : 1 }}
    >
      <Text variant="captionStrong" color="secondary600">
        {t('profile.markAllRead')}
      </Text>
    </Pressable>
  );
}
