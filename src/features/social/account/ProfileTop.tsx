/*
 * Shows the user's identity, follow counts and spendable balance, or a skeleton while profile or
 * wallet is first awaited. Profile and wallet are judged separately, so a failure of one doesn't
 * hide the other. The user number decides what can be opened: without it there are no follow
 * counts and the community profile can't be pressed. Navigation goes through the guard's push,
 * which the header gets as a callback.
 */
import { useTranslation } from 'react-i18next';
import { Pressable, StyleSheet } from 'react-native';

import type { MeProfile } from '@/api/me';
import { meProfileUserNo } from '@/api/meProfileUserNo';
import { useMeProfile } from '@/api/useMeProfile';
import { useWallet } from '@/api/useWallet';
import {
  type AppPath,
  communityProfileHref,
  EDIT_PROFILE_HREF,
  profileFollowersHref,
  profileFollowingHref,
} from '@/navigation/links';
import { useNavigationGuard } from '@/navigation/useNavigationGuard';
import { ProfileAvatar } from '@/ui/badges/ProfileAvatar';
import { formatPhoneDisplay, profileDisplayName, profileJoinedLine } from '@/ui/badges/profileTexts';
import { Button } from '@/ui/buttons/Button';
import { Box, LETTER_ROOM, Text } from '@/ui/primitives';

import { BalanceCard } from './BalanceCard';
import { ProfileFollowCounts } from './ProfileFollowCounts';
import { ProfileTopSkeleton } from './ProfileTopSkeleton';

interface Props {
  isBalanceHidden: boolean;
  onToggleBalance: () => void;
}

/** Who the user is, who follows whom, and what the user can spend. */
export function ProfileTop({ isBalanceHidden, onToggleBalance }: Props) {
  const { push } = useNavigationGuard();
  const { profile, loading, error } = useMeProfile();
  const wallet = useWallet();
  const userNo = meProfileUserNo(profile);
  // Asked for again after a failure, they don't take away what is there of the rest.
  const isProfileAwaited = loading && !profile && !error;
  // An empty wallet list alone doesn't mean waiting: it must also be loading and without an error.
  // With wallets already there, a refresh leaves the content in place.
  const isWalletAwaited = wallet.loading && wallet.wallets.length === 0 && !wallet.error;
  // One skeleton covers both, so the upper part appears in one piece and doesn't jump when the
  // second answer comes.
  if (isProfileAwaited || isWalletAwaited) return <ProfileTopSkeleton />;

  return (
    <>
      <Header profile={profile} userNo={userNo} onOpen={push} />
      {profile && userNo && (
        <ProfileFollowCounts
          followerCount={profile.followerCount}
          followingCount={profile.followingCount}
          onOpenFollowers={() => push(profileFollowersHref(userNo))}
          onOpenFollowing={() => push(profileFollowingHref(userNo))}
        />
      )}
      <BalanceCard isHidden={isBalanceHidden} onToggle={onToggleBalance} />
    </>
  );
}

interface HeaderProps {
  profile: MeProfile | null;
  /**
   * Null as long as the profile gives no number; the header then still shows a name but leads
   * nowhere.
   */
  userNo: string | null;
  onOpen: (href: AppPath) => void;
}

/**
 * The pressable layer is a sibling laid over avatar and texts, not their parent. It fills just the
 * inner box, so the edit button beside it keeps its own presses and works without a user number.
 */
function Header({ profile, userNo, onOpen }: HeaderProps) {
  const { t, i18n } = useTranslation();
  // A missing profile is allowed here and still gives a name to show.
  const name = profileDisplayName(profile, i18n.language);
  // Without a username the phone is the name already.
  const phone = profile?.username && profile.phone ? formatPhoneDisplay(profile.phone) : '';
  // This line and the phone may each be empty, and empty ones are dropped before drawing. With the
  // phone 919876543210 and no username, the number stands once, as the name.
  const joined = profileJoinedLine(profile, i18n.language);

  return (
    <Box flexDirection="row" alignItems="center" gap="space3">
      <Box flex={1} flexDirection="row" alignItems="center" gap="space3">
        <ProfileAvatar profile={profile} size={64} />
        <Box flex={1}>
          <Text variant="h3" color="textPrimary" numberOfLines={1} {...LETTER_ROOM}>
            {name}
          </Text>
          {[phone, joined].filter(Boolean).map((line) => (
            <Text key={line} variant="caption" numberOfLines={1} {...LETTER_ROOM}>
              {line}
            </Text>
          ))}
        </Box>
        {/* Over what it opens, so that readers also find the texts below it. */}
        <Pressable
          role="button"
          aria-label={t('profile.communityProfile')}
          disabled={!userNo}
          onPress={() => userNo && onOpen(communityProfileHref(userNo))}
          style={StyleSheet.absoluteFill}
        />
      </Box>
      <Button
        icon="edit"
        size="sm"
        variant="secondary"
        title={t('common.edit')}
        accessibilityLabel={t('profile.editProfile')}
        onPress={() => onOpen(EDIT_PROFILE_HREF)}
      />
    </Box>
  );
}
