/*
 * Puts the pitch between the two team headings, then the benches and the photo credits. Badges are
 * worked out once from the timeline events and the lineups, then shared by the pitch and both
 * benches, which look players up in the same map.
 */
import { memo, useMemo } from 'react';
import { useTranslation } from 'react-i18next';

import { matchTeamLabels } from '@/features/sports/football/teamLabels';
import type { FootballMatch, FootballSide } from '@/features/sports/matches/footballMatch';
import type { FootballTimelineEntry } from '@/features/sports/matches/footballTimeline';
import { Box } from '@/ui/primitives';

import { FootballPitch } from './FootballPitch';
import { LineupBenchCard } from './LineupBenchCard';
import { type BadgeMap, lineupBadges, lineupPlayers, photoCredits } from './lineupPlayers';
import { LineupTeamHeading } from './LineupTeamHeading';
import { PhotoCredits } from './PhotoCredits';

/**
 * One constant array, because a new one on each render would make the badges memo run every time.
 */
const NO_EVENTS: readonly FootballTimelineEntry[] = [];
const NO_BADGES: BadgeMap = new Map();

/** Who plays, who waits, and what each has done. */
export const FootballLineups = memo(function FootballLineups({ match }: { match: FootballMatch }) {
  const { t } = useTranslation();
  const { lineups, timeline } = match;
  const events = timeline?.events ?? NO_EVENTS;
  // Lookups use the player object itself as the key, so the map must be built from the same
  // lineups object that is drawn below.
  const badges = useMemo(() => (lineups ? lineupBadges(events, lineups) : NO_BADGES), [events, lineups]);
  const credits = useMemo(() => (lineups ? photoCredits(lineupPlayers(lineups)) : []), [lineups]);
  // Stands after the hooks, which have to run in the same order on every render.
  if (!lineups) return null;
  const codes = matchTeamLabels(match);
  const heading = (side: FootballSide) => {
    // A side without a lineup reads as not announced; a lineup without a formation leaves the
    // detail empty.
    const lineup = lineups[side];
    return (
      <LineupTeamHeading
        team={match[side]}
        code={codes[side]}
        detail={lineup ? (lineup.formation ?? '') : t('football.lineups.notAnnounced')}
      />
    );
  };
  const bench = (side: FootballSide) => {
    const players = lineups[side]?.substitutes ?? [];
    return (
      players.length > 0 && (
        <LineupBenchCard team={match[side]} code={codes[side]} {...{ side, players, badges }} />
      )
    );
  };
  return (
    <Box gap="space3">
      {heading('home')}
      <FootballPitch {...{ lineups, badges }} />
      {heading('away')}
      {bench('home')}
      {bench('away')}
      <PhotoCredits credits={credits} />
    </Box>
  );
});
