/*
 * Draws one standing: avatar, name and, once revealed, points, place and prize. The row holds two
 * separate press targets, one that opens the team and one that compares it, and each exists only
 * as far as its callback is given. Both callbacks receive the entry number, so the row needs no
 * closure from its parent. Which callbacks a row gets is decided by whoever builds the rows.
 */
import { memo } from 'react';
import { useTranslation } from 'react-i18next';
import { Pressable } from 'react-native';

import { initialsForEntry } from '@/features/social/leaderboard/leaderboardModel';
import { useRs } from '@/theme/theme';
import { LeaderboardAvatar } from '@/ui/badges/LeaderboardAvatar';
import { Reach } from '@/ui/buttons/Reach';
import { Box, LETTER_ROOM, Text } from '@/ui/primitives';

import { fantasyMinorNumber, formatFantasyMinor } from '../data/contests';
import type { FantasyContestStanding } from '../data/entries';
import { formatFantasyPoints } from '../data/format';
import { pressedStyle } from '../kit/pressedStyle';

/** Told which entry is meant, so that all rows share one function. */
export type EntryAction = (entryNo: string) => void;

interface Props {
  row: FantasyContestStanding;
  /**
   * Tints the row and adds the badge; it has no say in what the row opens.
   */
  mine: boolean;
  /** Points, ranks and prizes may be seen. */
  revealed: boolean;
  /**
   * Without it the main area stays in place but is disabled and loses its button role, so screen
   * readers don't announce something to press.
   */
  onOpen?: EntryAction;
  onCompare?: EntryAction;
  /** A line above it. */
  divider: boolean;
}

/**
 * Memoized because a leaderboard can have hundreds of rows. It pays off only while the parent
 * passes the same row object and the same callbacks again.
 */
export const FantasyLeaderboardRow = memo(function FantasyLeaderboardRow({
  row,
  mine,
  revealed,
  onOpen,
  onCompare,
  divider,
}: Props) {
  const { t } = useTranslation();
  const rs = useRs();
  // The prize is tested as a number but printed from its original value, and a prize of zero
  // leaves no line at all.
  const { entryNo, displayName, avatarUrl, teamLabel, prizeMinor } = row;
  // A missing rank is folded into 0, which stands for "no place yet" below.
  const rank = row.rank ?? 0;
  // With the name "abc" and the label "T2" this gives "abc(T2)"; without a label, just "abc".
  // Compare's accessibility label uses the bare display name.
  const name = teamLabel ? `${displayName}(${teamLabel})` : displayName;
  // Computed for hidden rows too, but drawn and read aloud only when revealed is true.
  const points = t('fantasy.points', { points: formatFantasyPoints(row.points) });
  // Rank 0 gives a dash, rank 12 gives "#12".
  const place = rank === 0 ? '–' : `#${rank}`;
  return (
    <Box
      flexDirection="row"
      alignItems="center"
      minHeight={rs(56)}
      paddingRight="pageGutter"
      borderTopWidth={1} // the list counts on rows of one height
      borderColor={divider ? 'borderDefault' : 'transparent'}
      backgroundColor={mine ? 'brand50' : 'surfaceCard'}
    >
      <Pressable
        role={onOpen ? 'button' : undefined}
        aria-label={revealed ? [name, place, points].join(', ') : name}
        disabled={!onOpen}
        onPress={() => onOpen?.(entryNo)}
        style={({ pressed }) => [{ flex: 1, minWidth: 0 }, pressedStyle({ pressed })]}
      >
        <Box
          flexDirection="row"
          alignItems="center"
          gap="space3"
          paddingLeft="pageGutter"
          paddingVertical="space2"
        >
          <LeaderboardAvatar
            size={40}
            username={displayName}
            avatarUrl={avatarUrl}
            initials={initialsForEntry(displayName, '', displayName)}
          />
          <Box flex={1} minWidth={0} flexDirection="row" alignItems="center" gap="space1">
            <Text variant="labelBold" flexShrink={1} {...LETTER_ROOM} numberOfLines={1}>
              {name}
            </Text>
            {mine && <You />}
          </Box>
          {revealed && (
            <Box alignItems="flex-end">
              <Text variant="labelBold" fontVariant={['tabular-nums']}>
                {points}
              </Text>
              <Text variant="caption" fontVariant={['tabular-nums']}>
                {place}
              </Text>
              {fantasyMinorNumber(prizeMinor) > 0 && (
                <Text variant="captionStrong" color="yes700" fontVariant={['tabular-nums']}>
                  {formatFantasyMinor(prizeMinor)}
                </Text>
              )}
            </Box>
          )}
        </Box>
      </Pressable>
      {onCompare && (
        <Pressable
          role="button"
          aria-label={t('fantasy.compareWith', { name: displayName })}
          hitSlop={6}
          onPress={() => onCompare(entryNo)}
          style={pressedStyle}
        >
          <Reach />
          <Box
            minHeight={rs(32)}
            justifyContent="center"
            marginLeft="space3"
            paddingHorizontal="space2"
            borderWidth={1}
            borderColor="brand600"
            borderRadius="md"
          >
            <Text variant="captionStrong" color="brand600" {...LETTER_ROOM} numberOfLines={1}>
              {t('fantasy.compare')}
            </Text>
          </Box>
        </Pressable>
      )}
    </Box>
  );
});

/**
 * Must not shrink: in a narrow row the name beside it is cut short instead, and the badge stays
 * whole.
 */
function You() {
  const { t } = useTranslation();
  return (
    <Box flexShrink={0} paddingHorizontal="space2" borderRadius="full" backgroundColor="brand600">
      <Text variant="microBold" color="textOnBrand" {...LETTER_ROOM}>
        {t('fantasy.compareYou')}
      </Text>
    </Box>
  );
}
