/*
 * Offers the buttons of a profile and turns a press into navigation, a follow toggle or a request
 * to copy. The copy request only goes to the UI state with the leader's number, name and
 * commission; nothing is subscribed here.
 */
import { useTranslation } from 'react-i18next';

import type { PublicProfile } from '@/api/profiles';
import { useCopySubscriptions } from '@/api/useCopyTrading';
import { useToast } from '@/core/show';
import { useIsAuthenticated } from '@/core/store/auth';
import { useUiActions } from '@/core/store/ui';
import { EDIT_PROFILE_HREF } from '@/navigation/links';
import { askToSignIn } from '@/navigation/useTradeSheet';
import { useNavigationGuard } from '@/navigation/useNavigationGuard';
import { publicDisplayName } from '@/ui/badges/profileTexts';
import { Button } from '@/ui/buttons/Button';
import { Box, Icon } from '@/ui/primitives';

import { copyCtaState } from './copyCta';
import { useFollowToggle } from './useFollowToggle';

/** What one can do with a profile: change one's own, follow and copy another's. */
export function ProfileActions({ profile }: { profile: PublicProfile }) {
  const { t } = useTranslation();
  const { push } = useNavigationGuard();
  // Follow and copy have their hooks in components of their own, so one's own profile mounts
  // neither.
  if (profile.isSelf) {
    return (
      <Button title={t('profile.editProfile')} variant="secondary" onPress={() => push(EDIT_PROFILE_HREF)} />
    );
  }
  return (
    <Box flexDirection="row" gap="space3">
      <FollowButton profile={profile} />
      <CopyButton profile={profile} />
    </Box>
  );
}

const HALF = { flex: 1 };

function FollowButton({ profile }: { profile: PublicProfile }) {
  const { t } = useTranslation();
  // These props are spread last on the button and win over those written before them.
  const follow = useFollowToggle(profile);
  return profile.isFollowing ? (
    <Button title={t('profile.following')} icon="check" variant="following" style={HALF} {...follow} />
  ) : (
    <Button title={t('profile.follow')} icon="users" style={HALF} {...follow} />
  );
}

function CopyButton({ profile }: { profile: PublicProfile }) {
  const { t } = useTranslation();
  const toast = useToast();
  const isAuthenticated = useIsAuthenticated();
  const { requestCopySubscribe } = useUiActions();
  const copied = useCopySubscriptions();
  const isCopying = copied.byLeader.has(profile.userNo);
  // isCopying goes in as well, because a leader who takes nobody new can still be opened by those
  // who copy already.
  const { disabled, reasonKey } = copyCtaState(profile.copyLeader, isCopying);

  // The reason comes first, so a guest is not asked to sign in for a trader who cannot be copied.
  // The commission is 0 if the profile has no copyLeader; a 500 is passed on as 500.
  const press = () => {
    if (reasonKey) {
      toast.show(t(reasonKey), 'error');
    } else if (isAuthenticated) {
      requestCopySubscribe({
        leaderUserNo: profile.userNo,
        leaderName: publicDisplayName(profile),
        commissionBps: profile.copyLeader?.commissionBps ?? 0,
      });
    } else {
      askToSignIn();
    }
  };

  // The button is only dimmed, not passed disabled, as the press has to reach the toast that gives
  // the reason. The info mark lets touches through.
  return (
    <Box flex={1}>
      <Button
        title={t(isCopying ? 'copy.copyingCta' : 'copy.copyCta')}
        icon="swap"
        variant="secondary"
        loading={copied.isFirstLoad}
        onPress={press}
        style={disabled && { opacity: 0.5 }}
      />
      {disabled && (
        <Box position="absolute" top={4} right={6} style={{ pointerEvents: 'none' }}>
          <Icon name="info" size={12} color="textSecondary" />
        </Box>
      )}
    </Box>
  );
}
