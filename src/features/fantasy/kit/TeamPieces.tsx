/** What every card that tells of a team has. */
import { Pressable } from 'react-native';

import { useRs } from '@/theme/theme';
import { Box, LETTER_ROOM, Text } from '@/ui/primitives';

import type { FantasyPlayer } from '../data/players';
import { fantasyShortName } from '../data/teamRules';
import { pressedStyle } from './pressedStyle';

/** What stands under the players on the ground. */
export type FantasyDisplayMode = 'points' | 'credits';

interface LeaderProps {
  badge: 'C' | 'VC';
  player: FantasyPlayer | null;
  /** Behind the name. */
  rate?: string;
}

/** The captain or the vice-captain, if there is one. */
export function TeamLeader({ badge, player, rate }: LeaderProps) {
  // Leaves before anything is read from the player, so a team without this leader shows no empty
  // badge.
  if (!player) return null;
  const isCaptain = badge === 'C';
  // The shortened name goes before the rate, so a narrow row cuts the rate off first.
  const name = fantasyShortName(player.fullName);
  return (
    <Box flexDirection="row" flexShrink={1} minWidth={0} alignItems="center" gap="space1">
      <Box
        minWidth={20}
        alignItems="center"
        paddingHorizontal="space1"
        paddingVertical="space1"
        borderRadius="full"
        backgroundColor={isCaptain ? 'warning500' : 'brand500'}
      >
        <Text variant="microBold" color={isCaptain ? 'neutral950' : 'textOnBrand'} allowFontScaling={false}>
          {badge}
        </Text>
      </Box>
      <Text variant="captionStrong" {...LETTER_ROOM} flexShrink={1} numberOfLines={1}>
        {rate ? `${name} ${rate}` : name}
      </Text>
    </Box>
  );
}

/**
 * Flips nothing itself: onPress has to lead the owner to pass the other mode. The automatic left
 * margin pushes the switch to the far end of its row.
 */
export function DisplayModeSwitch({ mode, onPress }: { mode: FantasyDisplayMode; onPress: () => void }) {
  const rs = useRs();
  // The visible text names the present mode, the spoken label the one a press leads to: with
  // 'points' it shows "PTS View" and is announced as "Switch to Credits view".
  const showsPoints = mode === 'points';
  return (
    <Pressable
      role="button"
      aria-label={`Switch to ${showsPoints ? 'Credits' : 'Points'} view`}
      hitSlop={6}
      onPress={onPress}
      style={(state) => [{ marginLeft: 'auto', flexShrink: 0 }, pressedStyle(state)]}
    >
      <Box
        minHeight={rs(32)}
        justifyContent="center"
        paddingHorizontal="space3"
        borderRadius="full"
        backgroundColor="surfaceInput"
      >
        <Text variant="captionStrong">{showsPoints ? '📊 PTS View' : '💳 Credits View'}</Text>
      </Box>
    </Pressable>
  );
}
