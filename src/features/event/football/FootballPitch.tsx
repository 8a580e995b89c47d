/*
 * Turns both lineups into positioned markers and draws them over the pitch lines. The lines come
 * first, so the players are painted on top of them.
 */
import { memo, useMemo } from 'react';

import type { FootballMatchLineups } from '@/features/sports/matches/footballLineups';
import { footballPitch } from '@/features/sports/kit/footballPitch';
import { Box } from '@/ui/primitives';

import type { BadgeMap } from './lineupPlayers';
import { PITCH_HEIGHT, PITCH_WIDTH, PitchLines } from './PitchLines';
import { pitchMarkers } from './pitchMarkers';
import { PitchPlayer } from './PitchPlayer';

interface Props {
  lineups: FootballMatchLineups;
  badges: BadgeMap;
}

const SIDES = ['home', 'away'] as const;
/**
 * The height follows from the width: 100 / 180 makes a view 360 wide 648 high. Marker positions
 * are percentages of this box.
 */
const FRAME = { aspectRatio: PITCH_WIDTH / PITCH_HEIGHT, backgroundColor: footballPitch.turf };

/** Both elevens where they play. */
export const FootballPitch = memo(function FootballPitch({ lineups, badges }: Props) {
  const players = useMemo(
    () =>
      SIDES.flatMap((side) => {
        // A side without a lineup gives no markers, and the other side is still drawn.
        const lineup = lineups[side];
        const markers = lineup ? pitchMarkers(lineup, side) : [];
        // The index repeats across the two sides, so the side is part of the key, as in "home-0"
        // and "away-0".
        return markers.map((marker, i) => ({ key: `${side}-${i}`, side, marker }));
      }),
    [lineups],
  );
  return (
    <Box width="100%" borderRadius="lg" overflow="hidden" style={FRAME}>
      <PitchLines />
      {players.map(({ key, side, marker }) => (
        <PitchPlayer key={key} {...{ side, marker }} badges={badges.get(marker.player)} />
      ))}
    </Box>
  );
});
