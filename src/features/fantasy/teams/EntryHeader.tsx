import { useTranslation } from 'react-i18next';
import { Pressable } from 'react-native';

import { initialsForEntry } from '@/features/social/leaderboard/leaderboardModel';
import { NO_FIGURE } from '@/market/money';
import { useRs } from '@/theme/theme';
import { LeaderboardAvatar } from '@/ui/badges/LeaderboardAvatar';
import { Box, LETTER_ROOM, Text } from '@/ui/primitives';

import { type FantasyContestStanding, knownRank } from '../data/entries';
import { formatFantasyCredits, formatFantasyPoints } from '../data/format';
import type { FantasyPlayer, FantasyTeamRules } from '../data/players';
import { fantasyShortName, type FantasyTeamView } from '../data/teamRules';
import { sideColor } from '../kit/FantasyPlayerAvatar';

export type PitchMode = 'points' | 'credits';

interface Props {
  row: FantasyContestStanding | null;
  teamLabel: string | null;
  view: FantasyTeamView;
  rules: FantasyTeamRules;
  displayMode: PitchMode;
  onToggleDisplayMode: () => void;
}

/** Whose team it is, how it stands, and what it is made of. */
export function EntryHeader({ row, teamLabel, view, rules, displayMode, onToggleDisplayMode }: Props) {
  const { t } = useTranslation();
  const rs = useRs();
  const name = row?.displayName ?? '';
  const label = teamLabel || row?.teamLabel;
  const points = row && formatFantasyPoints(row.points);
  const rank = knownRank(row?.rank);
  const place = rank !== null ? `#${rank} · ` : '';
  const picked = view.sides.reduce((total, { count }) => total + count, 0);
  const cap = Number.isNaN(rules.creditCap) ? NO_FIGURE : rules.creditCap;
  const isPoints = displayMode === 'points';
  return (
    <Box
      gap="space3"
      padding="space3"
      borderWidth={1}
      borderColor="borderDefault"
      borderRadius="lg"
      backgroundColor="surfaceCard"
    >
      <Box flexDirection="row" alignItems="center" gap="space3">
        <LeaderboardAvatar
          username={name}
          avatarUrl={row?.avatarUrl}
          initials={initialsForEntry(name, '', name)}
          size={44}
        />
        <Box flex={1} minWidth={0}>
          <Text variant="bodyStrong" {...LETTER_ROOM} numberOfLines={1}>
            {label ? `${name}(${label})` : name}
          </Text>
          {points && (
            <Text variant="caption" color="textSecondary" fontVariant={['tabular-nums']}>
              {place + t('fantasy.points', { points })}
            </Text>
          )}
        </Box>
        {points && (
          <Box
            paddingHorizontal="space3"
            paddingVertical="space1"
            borderRadius="full"
            backgroundColor="warning50"
          >
            <Text variant="labelBold" color="warning700" fontVariant={['tabular-nums']}>
              {`⚡ ${points} PTS`}
            </Text>
          </Box>
        )}
      </Box>
      <Box flexDirection="row" alignItems="center" gap="space2">
        {view.sides.map(({ code, count }, i) => (
          <Box
            key={code}
            paddingHorizontal="space2"
            borderRadius="full"
            backgroundColor={sideColor(Math.min(i, 1))}
          >
            <Text variant="microBold" color="textOnBrand" {...LETTER_ROOM}>
              {`${code} ${count}`}
            </Text>
          </Box>
        ))}
        <Text variant="caption" color="textSecondary">{`(${picked}/11)`}</Text>
        <Box flex={1} alignItems="flex-end">
          <Text variant="meta">{t('fantasy.creditsLabel')}</Text>
          <Text variant="captionStrong" fontVariant={['tabular-nums']}>
            {`${formatFantasyCredits(view.credits)} / ${cap}`}
          </Text>
        </Box>
      </Box>
      <Box flexDirection="row" alignItems="center" gap="space3">
        <Leader badge="C" player={view.captain} />
        <Leader badge="VC" player={view.viceCaptain} />
        <Box flexGrow={1} flexShrink={0} alignItems="flex-end">
          <Pressable
            role="button"
            aria-label={`Switch to ${isPoints ? 'Credits' : 'Points'} view`}
            hitSlop={rs(10)}
            onPress={onToggleDisplayMode}
          >
            <Box
              paddingHorizontal="space3"
              paddingVertical="space1"
              borderRadius="full"
              backgroundColor="surfaceInput"
            >
              <Text variant="microBold">{isPoints ? '📊 PTS View' : '💳 Credits View'}</Text>
            </Box>
          </Pressable>
        </Box>
      </Box>
    </Box>
  );
}

const Leader = ({ badge, player }: { badge: 'C' | 'VC'; player: FantasyPlayer | null }) =>
  player && (
    <Box flexDirection="row" alignItems="center" gap="space1" flexShrink={1} minWidth={0}>
      <Box
        paddingHorizontal="space1"
        borderRadius="full"
        backgroundColor={badge === 'C' ? 'warning500' : 'brand500'}
      >
        <Text variant="microBold" color={badge === 'C' ? 'overlayScrim' : 'textOnBrand'}>
          {badge}
        </Text>
      </Box>
      <Text variant="captionStrong" {...LETTER_ROOM} flexShrink={1} numberOfLines={1}>
        {fantasyShortName(player.fullName)}
      </Text>
    </Box>
  );
