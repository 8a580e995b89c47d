/*
 * Turns the match timeline into rows of events and half-time scores, drawn along a centre line
 * under the two team codes. Each event is matched against the lineups to find the photos of its
 * players, and the same matched players supply the photo credits at the end.
 */
import { memo, useMemo } from 'react';
import { useTranslation } from 'react-i18next';

import { matchTeamLabels } from '@/features/sports/football/teamLabels';
import type { FootballMatch } from '@/features/sports/matches/footballMatch';
import type { Goals } from '@/features/sports/matches/footballState';
import { Box, LETTER_ROOM, Text } from '@/ui/primitives';

import { eventPlayers, photoCredits } from './lineupPlayers';
import { PhotoCredits } from './PhotoCredits';
import { TimelineEventRow } from './TimelineEventRow';
import { timelineRows } from './timelineRows';

/** What has happened in the match, the home team's events on the left. */
export const FootballTimeline = memo(function FootballTimeline({ match }: { match: FootballMatch }) {
  const { timeline, lineups } = match;
  // Rows and credits share one memo because both need the matched players; the work is repeated
  // when the timeline or the lineups change.
  const { rows, credits } = useMemo(() => {
    const matched = (timeline ? timelineRows(timeline) : []).map((row) => {
      // Half-time rows have no players, so they skip the lookup and end up with null photos.
      const people = row.type === 'event' ? eventPlayers(row.event, lineups) : null;
      // Made inside the memo, so a row is given the same object on each render until the data
      // changes. A player who is not found, or has no image, gives null.
      const photos = {
        player: people?.player?.imageUrl ?? null,
        playerOut: people?.playerOut?.imageUrl ?? null,
      };
      return { row, people, photos };
    });
    // Both people of an event are passed on, even where one was not found, so photoCredits must
    // accept gaps.
    const players = matched.flatMap(({ people }) => (people ? [people.player, people.playerOut] : []));
    return { rows: matched, credits: photoCredits(players) };
  }, [timeline, lineups]);
  // Covers a missing timeline as well as one that yields no rows.
  if (rows.length === 0) return null;
  const codes = matchTeamLabels(match);
  // The centre line comes before the rows, so they are painted over it, and being absolute it
  // takes no room among them. It ignores touches, leaving them to the rows.
  return (
    <Box
      padding="space3"
      gap="space3"
      borderWidth={1}
      borderColor="borderDefault"
      borderRadius="lg"
      backgroundColor="surfaceCard"
    >
      <Box flexDirection="row" justifyContent="space-between" gap="space3">
        <TeamCode>{codes.home}</TeamCode>
        <TeamCode>{codes.away}</TeamCode>
      </Box>
      <Box style={{ gap: 14 }}>
        <Box
          position="absolute"
          top={0}
          bottom={0}
          left="50%"
          width={1}
          backgroundColor="surfaceDivider"
          style={{ pointerEvents: 'none' }}
        />
        {rows.map(({ row, photos }) =>
          row.type === 'halfTime' ? (
            <HalfTimeRow key={row.key} {...row.score} />
          ) : (
            <TimelineEventRow
              key={row.key}
              event={row.event}
              minuteLabel={row.minuteLabel}
              teamName={row.event.team && match[row.event.team].name}
              photos={photos}
            />
          ),
        )}
      </Box>
      <PhotoCredits credits={credits} />
    </Box>
  );
});

const TeamCode = ({ children }: { children: string }) => (
  <Text variant="captionStrong" color="textSecondary" flexShrink={1} {...LETTER_ROOM} numberOfLines={1}>
    {children}
  </Text>
);

/**
 * Takes the free width; one on each side of the half-time label keeps that label in the middle.
 */
const Divider = () => <Box flex={1} height={1} backgroundColor="surfaceDivider" />;

/**
 * Takes the score spread as props. The label's box has the card's own colour, so it hides the
 * stretch of centre line that would otherwise run through the text.
 */
function HalfTimeRow({ home, away }: Goals) {
  const { t } = useTranslation();
  return (
    <Box flexDirection="row" alignItems="center">
      <Divider />
      <Box backgroundColor="surfaceCard" paddingHorizontal="space2" flexShrink={1}>
        <Text variant="metaStrong" color="textSecondary" fontVariant={['tabular-nums']} {...LETTER_ROOM}>
          {t('football.timeline.halfTime', { home, away })}
        </Text>
      </Box>
      <Divider />
    </Box>
  );
}
