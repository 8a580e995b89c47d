import { memo, type ReactNode } from 'react';
import { Pressable } from 'react-native';
import Animated from 'react-native-reanimated';

import type { LeaderboardSort } from '@/api/leaderboard';
import { useRs } from '@/theme/theme';
import { LeaderboardAvatar } from '@/ui/badges/LeaderboardAvatar';
import { SkeletonBlock } from '@/ui/feedback/SkeletonBlock';
import { Box, LETTER_ROOM, Text } from '@/ui/primitives';

import { formatAccuracyLabel, type LeaderboardEntry } from './leaderboardModel';
import {
  LEADERBOARD_LIST_BASE_DELAY_MS,
  LEADERBOARD_LIST_ROW_STAGGER_MS,
  useLeaderboardFadeSlide,
} from './leaderboardMotion';
import { rankCardMetrics } from './rankCardMetrics';
import { RankTag } from './RankTag';

/**
 * The card is drawn again only when one of these changes by identity, so a parent should pass the
 * same entry object and the same onPress while nothing is new.
 */
interface Props {
  entry: LeaderboardEntry;
  sortKey: LeaderboardSort;
  /** Place in the list, from 0. */
  index: number;
  /** The card comes in again with each new one. */
  animationKey: string;
  /**
   * Changes the fill, the border and the rank tag, but not the texts.
   */
  isYou: boolean;
  /**
   * Is given the trader's userNo, so one function can serve all rows. Without it the row is
   * disabled and has no button role.
   */
  onPress?: (userNo: string) => void;
}

/** A ranked trader. */
export const LeaderboardRankCard = memo(function LeaderboardRankCard({
  entry,
  sortKey,
  index,
  animationKey,
  isYou,
  onPress,
}: Props) {
  const rs = useRs();
  const { rank, name, avatarUrl, initials, userNo } = entry;
  // The same entry gives another headline and meta line under another sort, so sortKey has to
  // change together with the rows.
  const { headline, meta, headlineColor } = rankCardMetrics(
    entry,
    sortKey,
    formatAccuracyLabel(entry.accuracy),
  );

  return (
    <Arrival animationKey={animationKey} index={index}>
      <Pressable
        role={onPress && 'button'}
        disabled={!onPress}
        onPress={() => onPress?.(userNo)}
        style={{ minHeight: rs(44) }}
      >
        <Box
          flexDirection="row"
          alignItems="center"
          gap="space3"
          padding="space3"
          borderWidth={1}
          borderRadius="lg"
          overflow="hidden"
          backgroundColor={isYou ? 'secondary50' : 'surfaceCard'}
          borderColor={isYou ? 'secondary200' : 'borderDefault'}
        >
          <LeaderboardAvatar username={name} avatarUrl={avatarUrl} initials={initials} size={38} />
          <Box flex={1} gap="space1">
            <Box style={{ paddingRight: rs(44) }}>
              <Text variant="bodyStrong" numberOfLines={1} {...LETTER_ROOM}>
                {name}
              </Text>
            </Box>
            <Text variant="caption" fontVariant={['tabular-nums']}>
              {meta}
            </Text>
          </Box>
          <Box alignSelf="flex-end" justifyContent="flex-end" style={{ minHeight: rs(38) }}>
            <Text variant="bodyStrong" color={headlineColor} fontVariant={['tabular-nums']}>
              {headline}
            </Text>
          </Box>
          <RankTag rank={rank} isYou={isYou} />
        </Box>
      </Pressable>
    </Arrival>
  );
});

/** Apart from the card, which needn't be drawn again to come in again. */
function Arrival({
  animationKey,
  index,
  children,
}: Pick<Props, 'animationKey' | 'index'> & { children: ReactNode }) {
  // Rows come in one after another: the first waits for the base delay alone, the one at index 3
  // for the base delay and three staggers. The wait grows with the index without an upper bound.
  const delay = LEADERBOARD_LIST_BASE_DELAY_MS + index * LEADERBOARD_LIST_ROW_STAGGER_MS;
  // The hook runs here, so a render it causes stays in this component; children is then the same
  // element as before, and React skips the card.
  return <Animated.View style={useLeaderboardFadeSlide(animationKey, delay)}>{children}</Animated.View>;
}

/** Keeps the place of a trader who is still loading. */
export function RankCardPlaceholder() {
  // Uses the card's padding, gap, border and corner radius, with a block as wide as the avatar on
  // the left, so that little moves when the real rows take its place.
  const rs = useRs();
  return (
    <Box
      flexDirection="row"
      alignItems="center"
      gap="space3"
      padding="space3"
      borderWidth={1}
      borderRadius="lg"
      backgroundColor="surfaceCard"
      borderColor="borderDefault"
    >
      <SkeletonBlock width={rs(38)} height={rs(38)} />
      <Box flex={1} gap="space2">
        <SkeletonBlock width="60%" height={13} />
        <SkeletonBlock width="38%" height={10} />
      </Box>
      <SkeletonBlock width={rs(48)} height={14} />
    </Box>
  );
}
