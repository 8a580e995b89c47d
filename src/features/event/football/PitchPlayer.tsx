/*
 * Places one player on the pitch at a marker's percentages, with avatar, shirt number, badges and
 * short name. The whole is a single element for a screen reader, described by the label from
 * usePlayerLabel.
 */
import { memo } from 'react';

import type { FootballSide } from '@/features/sports/matches/footballMatch';
import { footballPitch } from '@/features/sports/kit/footballPitch';
import { PlayerAvatar } from '@/features/sports/kit/PlayerAvatar';
import { useRs } from '@/theme/theme';
import { Box, LETTER_ROOM, Text } from '@/ui/primitives';

import { LineupBadges } from './LineupBadges';
import type { PlayerBadges } from './lineupPlayers';
import { type PitchMarker, shortName } from './pitchMarkers';
import { usePlayerLabel } from './usePlayerLabel';

export const PITCH_AVATAR_SIZE = 34;
/**
 * Fixed, so that centring needs no measuring. The height is the sum of its parts at a scale of
 * one: 34 for the avatar, 2 for the gap and 14 for the name.
 */
const BOX = { width: 64, height: 50 };

interface Props {
  marker: PitchMarker;
  side: FootballSide;
  /**
   * Undefined leaves out the round backing along with the badges.
   */
  badges: PlayerBadges | undefined;
}

export const PitchPlayer = memo(function PitchPlayer({ marker: { player, left, top }, side, badges }: Props) {
  const rs = useRs();
  const label = usePlayerLabel()(player);
  // Null is kept as null, because String(null) would show the word "null"; a number 0 still
  // becomes "0".
  const number = player.shirtNumber === null ? null : String(player.shirtNumber);
  // Left and top give the player's centre: the negative margins pull the box back by half its
  // size, 32 and 25 at a scale of one. The badges are absolute and so do not shift that centre.
  // The name ignores the system font size because its label has a fixed height, and
  // LETTER_ROOM.style is repeated because the later style prop replaces the spread one.
  return (
    <Box
      accessible
      role="img"
      aria-label={label}
      position="absolute"
      alignItems="center"
      style={{
        left: `${left}%`,
        top: `${top}%`,
        width: rs(BOX.width),
        height: rs(BOX.height),
        marginLeft: -rs(BOX.width) / 2,
        marginTop: -rs(BOX.height) / 2,
        gap: 2,
      }}
    >
      <Box>
        <PlayerAvatar
          uri={player.imageUrl}
          name={player.name}
          size={PITCH_AVATAR_SIZE}
          tone={side}
          fallbackLabel={number}
          numberBadge={number}
        />
        {badges && (
          <Box
            position="absolute"
            borderRadius="full"
            backgroundColor="surfaceCard"
            style={{ padding: 2, top: -5, right: -9 }}
          >
            <LineupBadges badges={badges} />
          </Box>
        )}
      </Box>
      <Box
        justifyContent="center"
        maxWidth="100%"
        style={{
          height: rs(14),
          borderRadius: rs(7),
          paddingHorizontal: 5,
          backgroundColor: footballPitch.labelBg,
        }}
      >
        <Text
          variant="microStrong"
          {...LETTER_ROOM}
          style={[LETTER_ROOM.style, { color: footballPitch.labelText }]}
          allowFontScaling={false}
          numberOfLines={1}
        >
          {shortName(player.name)}
        </Text>
      </Box>
    </Box>
  );
});
