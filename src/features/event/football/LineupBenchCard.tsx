/*
 * Shows one side's substitutes as a card whose heading opens and closes the list. LineupBenchCard
 * holds the open state and passes the rest of its props to LineupBench, which is mounted only
 * while the card is open.
 */
import { memo, useState } from 'react';
import { useTranslation } from 'react-i18next';
import { Pressable } from 'react-native';

import type { FootballLineupPlayer } from '@/features/sports/matches/footballLineups';
import type { FootballSide, FootballTeam } from '@/features/sports/matches/footballMatch';
import { PlayerAvatar } from '@/features/sports/kit/PlayerAvatar';
import { useRs } from '@/theme/theme';
import { Box, Icon, LETTER_ROOM, Text } from '@/ui/primitives';

import { LineupBadges } from './LineupBadges';
import type { BadgeMap } from './lineupPlayers';
import { LineupTeamHeading } from './LineupTeamHeading';
import { usePlayerLabel } from './usePlayerLabel';

/**
 * Read once, as the first state of each card when it mounts; later presses do not touch it.
 */
export const BENCH_STARTS_OPEN = false;

interface BenchProps {
  side: FootballSide;
  players: readonly FootballLineupPlayer[];
  badges: BadgeMap;
}

interface Props extends BenchProps {
  team: FootballTeam;
  code: string;
}

/** One side's substitutes, behind a line that says how many there are. */
export const LineupBenchCard = memo(function LineupBenchCard({ team, code, ...bench }: Props) {
  const { t } = useTranslation();
  const rs = useRs();
  // Kept in each card, so the home and away benches open independently.
  const [isOpen, setIsOpen] = useState(BENCH_STARTS_OPEN);
  const title = t('football.lineups.substitutes');
  // Appears in the heading and in the spoken label, so twelve players are announced even while the
  // list is closed.
  const count = bench.players.length;
  return (
    <Box borderWidth={1} borderColor="borderDefault" borderRadius="lg" backgroundColor="surfaceCard">
      <Pressable
        role="button"
        aria-expanded={isOpen}
        aria-label={`${code} ${title}, ${count}`}
        onPress={() => setIsOpen(!isOpen)}
      >
        <Box
          flexDirection="row"
          alignItems="center"
          justifyContent="space-between"
          gap="space2"
          paddingHorizontal="space3"
          minHeight={rs(44)}
        >
          <LineupTeamHeading team={team} code={code} detail={`${title} · ${count}`} />
          <Icon name={isOpen ? 'chevUp' : 'chevDown'} size={rs(20)} color="textSecondary" />
        </Box>
      </Pressable>
      {isOpen && <LineupBench {...bench} />}
    </Box>
  );
});

/**
 * Number and position have fixed widths and fall back to empty text, so names stay aligned when
 * either is missing. Badges are looked up by the player object, which must be the very one used to
 * build the map.
 */
export const LineupBench = memo(function LineupBench({ side, players, badges }: BenchProps) {
  const rs = useRs();
  // The hook returns a function, so it is called once here and the function is used in the loop.
  // Calling the hook per player would break the rule of a constant number of hooks when the list
  // changes length.
  const labelOf = usePlayerLabel();
  // The index is added to the order in the key, so two players with the same order still get
  // different keys.
  return (
    <Box testID={`football-bench-${side}`} paddingHorizontal="space3" paddingBottom="space3" gap="space2">
      {players.map((player, i) => (
        <Box
          key={`${player.order}-${i}`}
          accessible
          role="img"
          aria-label={labelOf(player)}
          flexDirection="row"
          alignItems="center"
          gap="space2"
        >
          <Text variant="caption" width={rs(22)} fontVariant={['tabular-nums']} numberOfLines={1}>
            {player.shirtNumber ?? ''}
          </Text>
          <PlayerAvatar uri={player.imageUrl} name={player.name} size={26} tone="neutral" />
          <Text variant="label" color="textPrimary" flex={1} {...LETTER_ROOM} numberOfLines={1}>
            {player.name}
          </Text>
          <LineupBadges badges={badges.get(player)} />
          <Text variant="caption" width={rs(14)} textAlign="right" numberOfLines={1}>
            {player.position ?? ''}
          </Text>
        </Box>
      ))}
    </Box>
  );
});
