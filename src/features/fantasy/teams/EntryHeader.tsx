/*
 * Draws the card above a team: its owner and standing, then the split by side and the credits
 * used, then captain, vice-captain and the display switch. The standing may be missing while the
 * team is known, so the first part copes with null and the rest depends on the team view and the
 * rules. The display mode belongs to the caller; the switch here only reports a press.
 */
import { useTranslation } from 'react-i18next';

import { initialsForEntry } from '@/features/social/leaderboard/leaderboardModel';
import { NO_FIGURE } from '@/market/money';
import { LeaderboardAvatar } from '@/ui/badges/LeaderboardAvatar';
import { Box, LETTER_ROOM, Text } from '@/ui/primitives';

import { type FantasyContestStanding, knownRank } from '../data/entries';
import { formatFantasyCredits, formatFantasyPoints } from '../data/format';
import type { FantasyTeamRules } from '../data/players';
import type { FantasyTeamView } from '../data/teamRules';
import { sideColor } from '../kit/FantasyPlayerAvatar';
import { DisplayModeSwitch, type FantasyDisplayMode, TeamLeader } from '../kit/TeamPieces';

interface Props {
  /**
   * Null leaves the name empty and drops both places where points are shown.
   */
  row: FantasyContestStanding | null;
  teamLabel: string | null;
  view: FantasyTeamView;
  rules: FantasyTeamRules;
  displayMode: FantasyDisplayMode;
  onToggleDisplayMode: () => void;
}

/** Whose team it is, how it stands, and what it is made of. */
export function EntryHeader({ row, teamLabel, view, rules, displayMode, onToggleDisplayMode }: Props) {
  const { t } = useTranslation();
  const name = row?.displayName ?? '';
  // `||` also passes over an empty label from the caller. The label follows the name in brackets,
  // as in 'Name(T2)', and the brackets go when there is none.
  const label = teamLabel || row?.teamLabel;
  // Checked below as formatted text and not as a number, so a score of 0 isn't hidden for being
  // zero.
  const points = row && formatFantasyPoints(row.points);
  const rank = knownRank(row?.rank);
  // Carries its own separator, so an unknown rank leaves no stray dot: rank 3 puts '#3 · ' before
  // the points, null nothing.
  const place = rank !== null ? `#${rank} · ` : '';
  // Adds up the players of the sides: 7 and 4 show as '(11/11)'. It starts from 0, so a team
  // without sides gives '(0/11)' instead of an error.
  const picked = view.sides.reduce((total, { count }) => total + count, 0);
  // NaN marks a cap that isn't known, and `NO_FIGURE` is shown for it. `Number.isNaN` is needed
  // because NaN is unequal even to itself.
  const cap = Number.isNaN(rules.creditCap) ? NO_FIGURE : rules.creditCap;
  // The index is held at 1 because there are two side colours: sides 0, 1 and 2 would get colours
  // 0, 1 and 1. The side's code is the React key, so no two sides may share one.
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
        <TeamLeader badge="C" player={view.captain} />
        <TeamLeader badge="VC" player={view.viceCaptain} />
        <DisplayModeSwitch mode={displayMode} onPress={onToggleDisplayMode} />
      </Box>
    </Box>
  );
}
