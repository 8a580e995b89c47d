/*
 * Lists the followers, the followed or the viewers of a user page by page, with one screen for all
 * three kinds. The pages come from useProfileSocialList; the screen chooses between a refusal, the
 * rows and the states of a list without rows. A press on a row opens that person's profile.
 */
import type { ListRenderItem } from '@shopify/flash-list';
import { Redirect } from 'expo-router';
import { useCallback } from 'react';
import { useTranslation } from 'react-i18next';

import { meProfileUserNo } from '@/api/meProfileUserNo';
import type { ProfileSocialKind, ProfileSocialRow } from '@/api/profiles';
import { useMeProfile } from '@/api/useMeProfile';
import { useProfileSocialList } from '@/api/usePublicProfiles';
import { ApiError } from '@/core/errors';
import { useIsAuthenticated } from '@/core/store/auth';
import { FeedList } from '@/features/feed/FeedList';
import { MoreRows } from '@/features/feed/MoreRows';
import { communityProfileHref, SIGN_IN_HREF } from '@/navigation/links';
import { useNavigationGuard } from '@/navigation/useNavigationGuard';
import { useRs, useTheme } from '@/theme/theme';
import { RefreshControl } from '@/ui/feedback/RefreshControl';
import { ScreenState } from '@/ui/feedback/ScreenState';
import { SkeletonBlock } from '@/ui/feedback/SkeletonBlock';
import { useUserRefresh } from '@/ui/feedback/useUserRefresh';
import { EmptyStateCard } from '@/ui/frames/EmptyStateCard';
import { StackSubScreen } from '@/ui/frames/StackSubScreen';
import { Box } from '@/ui/primitives';

import { SocialRow } from './SocialRow';

/**
 * A new kind without texts of its own does not compile.
 */
const TEXTS = {
  followers: { title: 'profile.followers', empty: 'profile.emptyFollowers' },
  following: { title: 'profile.following', empty: 'profile.emptyFollowing' },
  views: { title: 'profile.views', empty: 'profile.emptyViews' },
} as const satisfies Record<ProfileSocialKind, object>;

interface Props {
  userNo: string;
  kind: ProfileSocialKind;
}

/** The people around a user, however many. */
export function ProfileSocialListScreen({ userNo, kind }: Props) {
  const { t } = useTranslation();
  const { spacing } = useTheme();
  const { push } = useNavigationGuard();
  const ownUserNo = meProfileUserNo(useMeProfile().profile);
  const list = useProfileSocialList(userNo, kind);
  const { items, loading, fetching, error, refetch } = list;
  const pull = useUserRefresh(fetching, refetch);
  const texts = TEXTS[kind];

  // The list gets the same function until ownUserNo or push changes. If the own number comes in
  // after the rows, the new function has them drawn again with the right isSelf.
  const renderRow = useCallback<ListRenderItem<ProfileSocialRow>>(
    // The list gives its rows to other people as it scrolls; without a key their button would go on turning there.
    ({ item }) => (
      <SocialRow
        key={item.userNo}
        row={item}
        isSelf={item.userNo === ownUserNo}
        onOpen={(userNo) => push(communityProfileHref(userNo))}
      />
    ),
    [ownUserNo, push],
  );

  // Stands below the hooks, which have to run on every render, signed in or not.
  if (!useIsAuthenticated()) return <Redirect href={SIGN_IN_HREF} />;
  // A 403 is an answer and not a failure to retry, so it gets a card without a retry button.
  const isOwnerOnly = error instanceof ApiError && error.status === 403;
  // The order matters: a refusal hides rows loaded earlier, while another error leaves them in
  // place, since ScreenState is reached only without rows. The next page is asked for once less
  // than 0.4 of the visible height is left to scroll, and the footer offers the same by a press as
  // long as there are more pages.
  return (
    <StackSubScreen title={t(texts.title)} scroll={false}>
      {isOwnerOnly ? (
        <EmptyStateCard icon="lock" title={t('profile.viewsOwnerOnly')} />
      ) : items.length > 0 ? (
        <FeedList
          data={items}
          renderItem={renderRow}
          keyExtractor={keyOf}
          ItemSeparatorComponent={Gap}
          refreshControl={<RefreshControl {...pull} />}
          contentContainerStyle={{ paddingHorizontal: spacing.pageGutter, paddingVertical: spacing.space4 }}
          onEndReached={list.fetchNextPage}
          onEndReachedThreshold={0.4}
          ListFooterComponent={
            list.hasNextPage ? (
              <MoreRows loading={list.isFetchingNextPage} onPress={list.fetchNextPage} />
            ) : undefined
          }
        />
      ) : (
        <ScreenState loading={loading} loadingComponent={<Waiting />} error={error} onRetry={refetch}>
          <EmptyStateCard icon="users" title={t(texts.empty)} />
        </ScreenState>
      )}
    </StackSubScreen>
  );
}

/**
 * Relies on a person being in the list only once, over all pages.
 */
const keyOf = ({ userNo }: ProfileSocialRow) => userNo;
/**
 * The same 10 that Waiting puts between its rows, so the spacing holds when the real ones come.
 */
const Gap = () => <Box height={useRs()(10)} />;

/**
 * The index will do as a key here, because the six placeholders do not change places.
 */
function Waiting() {
  const rs = useRs();
  return (
    <Box paddingHorizontal="pageGutter" paddingVertical="space4" style={{ gap: rs(10) }}>
      {Array.from({ length: 6 }, (_, at) => (
        <Box key={at} flexDirection="row" alignItems="center" gap="space3">
          <SkeletonBlock width={rs(44)} height={rs(44)} borderRadius="full" />
          <Box flex={1} gap="space2">
            <SkeletonBlock width="50%" height={rs(14)} />
            <SkeletonBlock width="70%" height={rs(12)} />
          </Box>
        </Box>
      ))}
    </Box>
  );
}
