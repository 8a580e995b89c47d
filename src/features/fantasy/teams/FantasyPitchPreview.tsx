/*
 * Draws a team over a pitch backdrop, going through the roles in their fixed order and placing the
 * players of each in a centred row under a label with their count. A role without players keeps
 * its label, with a zero. How many share a row decides their width and the size of faces and
 * letters. The preview holds no state: the caller provides the text under the names and hears of
 * presses.
 */
import { useTranslation } from 'react-i18next';
import { Pressable } from 'react-native';

import { useRs } from '@/theme/theme';
import { Box, LETTER_ROOM, Text } from '@/ui/primitives';

import { formatFantasyCredits } from '../data/format';
import { FANTASY_ROLES, type FantasyPlayer } from '../data/players';
import { fantasyCredit, fantasyShortName, fantasySideIndex, type FantasyTeamView } from '../data/teamRules';
import { FantasyPitchBackdrop } from '../kit/FantasyPitchBackdrop';
import { FantasyPlayerAvatar } from '../kit/FantasyPlayerAvatar';
import { PITCH_KEY } from '../kit/roleKeys';

interface Props {
  view: FantasyTeamView;
  sideOrder: readonly string[];
  /** What stands under a name; the credits, when missing. */
  detailOf?: (player: FantasyPlayer) => string;
  /**
   * Without it the players are disabled buttons.
   */
  onPlayerPress?: (player: FantasyPlayer) => void;
  /**
   * Before scaling; it is passed through rs here, so callers shouldn't scale it themselves.
   */
  minHeight?: number;
}

/** Behind letters, which grass and clay are too light for. */
const SHADE = { backgroundColor: 'rgba(0, 0, 0, 0.45)' };

/** So many fit beside each other with large faces. */
const ROOMY = 4;

/** A team on the ground, a row for each role. */
export function FantasyPitchPreview({ view, sideOrder, detailOf, onPlayerPress, minHeight = 520 }: Props) {
  const { t } = useTranslation();
  const rs = useRs();
  return (
    <Box
      overflow="hidden"
      justifyContent="space-around"
      gap="space3"
      paddingVertical="space4"
      paddingHorizontal="space2"
      borderRadius="xl"
      style={{ minHeight: rs(minHeight) }}
    >
      <FantasyPitchBackdrop />
      {FANTASY_ROLES.map((role) => {
        // Widths are shares of at least ROOMY places. Two players get 25% each and stand in the
        // middle instead of spreading out; five get 20% each and switch to the small size.
        const players = view.byRole[role];
        return (
          <Box key={role} alignItems="center" gap="space2">
            <Box paddingHorizontal="space3" borderRadius="full" style={SHADE}>
              <Text variant="microBold" color="textOnMedia" {...LETTER_ROOM}>
                {`${t(PITCH_KEY[role])} (${players.length})`}
              </Text>
            </Box>
            <Box flexDirection="row" justifyContent="center" alignSelf="stretch">
              {players.map((player) => (
                <PitchPlayer
                  key={player.pid}
                  player={player}
                  side={fantasySideIndex(sideOrder, player.teamShortName)}
                  badge={badgeOf(player, view)}
                  detail={detailOf?.(player) ?? formatFantasyCredits(fantasyCredit(player.credit))}
                  isDetailMarked={detailOf !== undefined}
                  isSmall={players.length > ROOMY}
                  width={`${100 / Math.max(players.length, ROOMY)}%`}
                  onPress={onPlayerPress && (() => onPlayerPress(player))}
                />
              ))}
            </Box>
          </Box>
        );
      })}
    </Box>
  );
}

/**
 * The captain is tested first and wins if both posts name the same player. The optional chaining
 * lets a team without one or both of them through.
 */
function badgeOf({ pid }: FantasyPlayer, { captain, viceCaptain }: FantasyTeamView) {
  if (pid === captain?.pid) return 'C';
  return pid === viceCaptain?.pid ? 'VC' : null;
}

/**
 * Feedback while a finger is down: the whole player fades and shrinks a little.
 */
const PRESSED = { opacity: 0.75, transform: [{ scale: 0.96 }] };

/** The first side dark, the other one light. */
const PLATES = [
  { fill: '#0F172A', ink: '#FFFFFF' },
  { fill: '#FFFFFF', ink: '#0F172A' },
] as const;
/**
 * Border colours of the name plate for the two leaders; other players get a border of width 0.
 */
const LEADER = { C: 'warning500', VC: 'brand500' } as const;

interface PitchPlayerProps {
  player: FantasyPlayer;
  /**
   * Index into PLATES, so it must stay 0 or 1.
   */
  side: 0 | 1;
  badge: 'C' | 'VC' | null;
  detail: string;
  /**
   * True when the caller chose the detail through detailOf. Leaders then have it in yellow; the
   * credits shown by default stay white for everyone.
   */
  isDetailMarked: boolean;
  isSmall: boolean;
  /**
   * A percentage of the role's row, which is stretched across the pitch for that reason.
   */
  width: `${number}%`;
  onPress?: () => void;
}

/**
 * A face with a name plate and a detail below it, all one button. Its label gives the full name,
 * while the plate has the short one on a single line.
 */
function PitchPlayer({
  player,
  side,
  badge,
  detail,
  isDetailMarked,
  isSmall,
  width,
  onPress,
}: PitchPlayerProps) {
  const rs = useRs();
  // The fixed plate colours keep a name readable on the pitch and tell the two sides apart,
  // whatever the theme.
  const { fill, ink } = PLATES[side];
  return (
    <Pressable
      role="button"
      aria-label={`${player.fullName}, ${detail}`}
      disabled={!onPress}
      onPress={onPress}
      style={({ pressed }) => [{ width, alignItems: 'center', paddingHorizontal: 2 }, pressed && PRESSED]}
    >
      <FantasyPlayerAvatar
        imageUrl={player.imageUrl}
        side={side}
        size={isSmall ? 38 : 46}
        badge={badge}
        teamCode={player.teamShortName}
      />
      <Box
        marginTop="space1"
        maxWidth="100%"
        borderRadius="sm"
        borderWidth={badge ? 1.5 : 0}
        borderColor={badge ? LEADER[badge] : undefined}
        style={{ backgroundColor: fill, paddingHorizontal: rs(5) }}
      >
        <Text
          variant={isSmall ? 'microBold' : 'captionStrong'}
          {...LETTER_ROOM}
          numberOfLines={1}
          maxFontSizeMultiplier={1} // a quarter of a small phone is just wide enough for a name
          style={[LETTER_ROOM.style, { color: ink }]}
        >
          {fantasyShortName(player.fullName)}
        </Text>
      </Box>
      <Box marginTop="space1" maxWidth="100%" borderRadius="sm" style={[SHADE, { paddingHorizontal: rs(4) }]}>
        <Text
          variant={isSmall ? 'microBold' : 'captionStrong'}
          numberOfLines={1}
          style={{ color: badge && isDetailMarked ? '#FDE047' : '#FFFFFF' }}
        >
          {detail}
        </Text>
      </Box>
    </Pressable>
  );
}
