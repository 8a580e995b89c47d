/*
 * Lays three counts side by side in one card and opens the matching list of people on a press.
 */
import { useTranslation } from 'react-i18next';
import { Pressable } from 'react-native';

import type { PublicProfile } from '@/api/profiles';
import { profileFollowersHref, profileFollowingHref, profileViewsHref } from '@/navigation/links';
import { useNavigationGuard } from '@/navigation/useNavigationGuard';
import { Box, Card, LETTER_ROOM, Text } from '@/ui/primitives';

/** How many people know a user; each figure leads to them. Who has looked is told only to the user. */
export function ProfileCounts({ profile }: { profile: PublicProfile }) {
  const { t } = useTranslation();
  const { push } = useNavigationGuard();
  const { userNo, isSelf, followerCount, followingCount, viewsCount } = profile;
  // The card has no padding, so the pressable thirds reach its edges. Views get an onPress only on
  // one's own profile; on another's the number is shown but leads nowhere.
  return (
    <Card flexDirection="row" style={{ padding: 0 }}>
      <Count
        value={followerCount}
        label={t('profile.followers')}
        onPress={() => push(profileFollowersHref(userNo))}
      />
      <Rule />
      <Count
        value={followingCount}
        label={t('profile.following')}
        onPress={() => push(profileFollowingHref(userNo))}
      />
      <Rule />
      <Count
        value={viewsCount}
        label={t('profile.views')}
        onPress={isSelf ? () => push(profileViewsHref(userNo)) : undefined}
      />
    </Card>
  );
}

const Rule = () => <Box width={1} marginVertical="space3" backgroundColor="surfaceDivider" />;

interface CountProps {
  value: number;
  label: string;
  onPress?: () => void;
}

function Count({ value, label, onPress }: CountProps) {
  const content = (
    <Box alignItems="center" gap="space1" paddingVertical="space3" paddingHorizontal="space1">
      <Text variant="statValue" color="textPrimary" fontVariant={['tabular-nums']} numberOfLines={1}>
        {value}
      </Text>
      <Text variant="caption" {...LETTER_ROOM} numberOfLines={1}>
        {label}
      </Text>
    </Box>
  );
  // Without onPress a plain box keeps its third of the width and is not announced as a button.
  if (!onPress) return <Box flex={1}>{content}</Box>;
  return (
    <Pressable role="button" onPress={onPress} style={PRESSED}>
      {content}
    </Pressable>
  );
}

/**
 * Carries the same flex as the plain box, so both sorts of count share the width evenly. It may be
 * declared below its use, since Count runs only after the module has loaded.
 */
const PRESSED = ({ pressed }: { pressed: boolean }) => ({ flex: 1, opacity: pressed ? 0.7 : 1 });
