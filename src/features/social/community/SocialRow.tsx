/*
 * Shows one person as a row with avatar, name and bio, and a follow button unless the row is the
 * signed-in user's own. A press on the row reaches a `Pressable` that fills it from behind and
 * reports `userNo` through `onOpen`. The follow button lies outside the part that lets presses
 * through, so it keeps its own.
 */
import { useTranslation } from 'react-i18next';
import { Pressable, StyleSheet } from 'react-native';

import type { ProfileSocialRow } from '@/api/profiles';
import { useRs } from '@/theme/theme';
import { asMeProfileAvatar, publicDisplayName } from '@/ui/badges/profileTexts';
import { ProfileAvatar } from '@/ui/badges/ProfileAvatar';
import { Button } from '@/ui/buttons/Button';
import { Box, LETTER_ROOM, Text } from '@/ui/primitives';

import { useFollowToggle } from './useFollowToggle';

interface Props {
  row: ProfileSocialRow;
  /** The signed-in user, whom one can't follow. */
  isSelf: boolean;
  onOpen: (userNo: string) => void;
}

/** One of the people around a user. */
export function SocialRow({ row, isSelf, onOpen }: Props) {
  const { t } = useTranslation();
  const rs = useRs();
  const name = publicDisplayName(row);
  // A missing bio gives undefined and one of mere spaces gives an empty text; both are falsy, so
  // both end in the placeholder text and its paler colour.
  const bio = row.bio?.trim();
  return (
    <Box flexDirection="row" alignItems="center" gap="space3" style={{ minHeight: rs(44) }}>
      {/* Behind the content and not around it: a button may not hold others. */}
      <Pressable
        role="button"
        aria-label={name}
        onPress={() => onOpen(row.userNo)}
        style={StyleSheet.absoluteFill}
      />
      <Box flex={1} minWidth={0} flexDirection="row" alignItems="center" gap="space3" style={UNTOUCHED}>
        <ProfileAvatar profile={asMeProfileAvatar(row)} size={44} />
        <Box flex={1} minWidth={0}>
          <Text variant="labelBold" {...LETTER_ROOM} numberOfLines={1}>
            {name}
          </Text>
          <Text
            variant="caption"
            color={bio ? 'textSecondary' : 'textPlaceholder'}
            {...LETTER_ROOM}
            numberOfLines={1}
          >
            {bio || t('profile.noBioYet')}
          </Text>
        </Box>
      </Box>
      {!isSelf && <FollowButton row={row} />}
    </Box>
  );
}

/**
 * Without this the avatar and texts, drawn over the `Pressable`, would catch the presses meant for
 * it.
 */
const UNTOUCHED = { pointerEvents: 'none' } as const;

function FollowButton({ row }: Pick<Props, 'row'>) {
  const { t } = useTranslation();
  // Called here and not in `SocialRow`, so the user's own row, which has no button, never sets up
  // a follow request. It brings `loading` and `onPress`, spread onto the button below.
  const follow = useFollowToggle(row);
  const title = t(row.isFollowing ? 'profile.following' : 'profile.follow');
  return (
    <Button
      size="sm"
      variant={row.isFollowing ? 'secondary' : 'primary'}
      title={title}
      accessibilityLabel={`${title} ${publicDisplayName(row)}`}
      {...follow}
    />
  );
}
