/*
 * Draws the avatar, name, bio and a few small marks of a profile. The copying badge alone does not
 * come from the profile handed in: it asks the reader's own subscriptions, as the copy button
 * does.
 */
import type { ReactNode } from 'react';
import { useTranslation } from 'react-i18next';

import type { PublicProfile } from '@/api/profiles';
import { useCopySubscriptions } from '@/api/useCopyTrading';
import { readTimeMs } from '@/core/read';
import { asMeProfileAvatar, publicDisplayName } from '@/ui/badges/profileTexts';
import { ProfileAvatar } from '@/ui/badges/ProfileAvatar';
import type { IconName } from '@/ui/iconGlyphs';
import { Box, Icon, LETTER_ROOM, Text } from '@/ui/primitives';

/** Who a user is: face, name, words about themselves. */
export function ProfileHeader({ profile }: { profile: PublicProfile }) {
  const { t } = useTranslation();
  const isCopied = useCopySubscriptions().byLeader.has(profile.userNo);
  // Null means no date to show, and the chip is left out; the check is against null, so a time of
  // 0 would still count.
  const joinedMs = readTimeMs(profile.joinedAt);
  // A bio of nothing but spaces becomes an empty text and so gets the placeholder.
  const bio = profile.bio?.trim();
  // The minWidth of 0 and the flexShrink let a long name be cut to one line rather than push the
  // badge out of the row.
  return (
    <Box flexDirection="row" gap="space3">
      <ProfileAvatar profile={asMeProfileAvatar(profile)} size={72} ring dot />
      <Box flex={1} minWidth={0} gap="space1">
        <Box flexDirection="row" alignItems="center" gap="space2">
          <Text variant="h3" role="heading" flexShrink={1} {...LETTER_ROOM} numberOfLines={1}>
            {publicDisplayName(profile)}
          </Text>
          {isCopied && (
            <Box
              paddingHorizontal="space2"
              paddingVertical="space1"
              borderRadius="full"
              backgroundColor="yes50"
            >
              <Text variant="microStrong" color="yes700">
                {t('copy.copyingBadge')}
              </Text>
            </Box>
          )}
        </Box>
        <Text variant="bodySm" color={bio ? 'textBody' : 'textPlaceholder'}>
          {bio || t('profile.noBioYet')}
        </Text>
        <Box flexDirection="row" flexWrap="wrap" gap="space2" marginTop="space1">
          {profile.activeTrader && <Chip icon="flame">{t('profile.activeTrader')}</Chip>}
          {joinedMs !== null && <Chip>{t('profile.since', monthAndYear(new Date(joinedMs)))}</Chip>}
        </Box>
      </Box>
    </Box>
  );
}

/**
 * Month and year are both read in the device's time zone: 20:00 UTC on 31 December 2027 is already
 * 1 January in India and gives Jan and 2028. The two fill the gaps in the translated text, as in
 * "Since Nov 2027".
 */
const monthAndYear = (date: Date) => ({
  month: date.toLocaleDateString('en-IN', { month: 'short' }),
  year: String(date.getFullYear()),
});

const Chip = ({ icon, children }: { icon?: IconName; children: ReactNode }) => (
  <Box
    flexDirection="row"
    alignItems="center"
    gap="space1"
    paddingHorizontal="space2"
    paddingVertical="space1"
    borderRadius="full"
    backgroundColor="surfaceInput"
  >
    {icon && <Icon name={icon} size={12} stroke={2} color="brand600" />}
    <Text variant="metaStrong" color="textSecondary">
      {children}
    </Text>
  </Box>
);
