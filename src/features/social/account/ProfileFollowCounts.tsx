/*
 * Shows followers and following as two pressable halves of one card, with a thin line between
 * them. Numbers and handlers come from the parent, so nothing is fetched or navigated here. The
 * minimum height is exported because the loading skeleton reserves the same room.
 */
import { useTranslation } from 'react-i18next';
import { Pressable } from 'react-native';

import { useRs, useTheme } from '@/theme/theme';
import { Box, Card, Icon, LETTER_ROOM, Text } from '@/ui/primitives';

/** In design pixels. */
export const FOLLOW_COUNTS_MIN_HEIGHT = 56;

interface Props {
  followerCount: number;
  followingCount: number;
  onOpenFollowers: () => void;
  onOpenFollowing: () => void;
}

export function ProfileFollowCounts({
  followerCount,
  followingCount,
  onOpenFollowers,
  onOpenFollowing,
}: Props) {
  const { t } = useTranslation();
  return (
    <Card flexDirection="row" style={{ padding: 0 }}>
      <Cell count={followerCount} label={t('profile.followers')} onPress={onOpenFollowers} />
      <Box width={1} backgroundColor="neutral100" />
      <Cell count={followingCount} label={t('profile.following')} onPress={onOpenFollowing} />
    </Card>
  );
}

/**
 * Flex 1 on both cells gives them equal halves, whatever the length of their labels. A long label
 * shrinks to one cut line while the count keeps its width. The height is a minimum, so larger text
 * can still make the cell grow.
 */
function Cell({ count, label, onPress }: { count: number; label: string; onPress: () => void }) {
  const rs = useRs();
  const { spacing } = useTheme();
  return (
    <Pressable
      role="button"
      onPress={onPress}
      style={({ pressed }) => ({
        flex: 1,
        flexDirection: 'row',
        alignItems: 'center',
        justifyContent: 'center',
        gap: spacing.space2,
        paddingHorizontal: spacing.space2,
        minHeight: rs(FOLLOW_COUNTS_MIN_HEIGHT),
        opacity: pressed ? 0.7 : 1,
      })}
    >
      <Text variant="statValue" color="textPrimary" fontVariant={['tabular-nums']}>
        {count}
      </Text>
      <Text variant="label" flexShrink={1} numberOfLines={1} {...LETTER_ROOM}>
        {label}
      </Text>
      <Icon name="chevRight" size={rs(14)} color="textPlaceholder" />
    </Pressable>
  );
}
