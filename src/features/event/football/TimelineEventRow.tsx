/*
 * Turns one entry of the match time line into a row, and into a single sentence for screen
 * readers. The translated kind is looked up once and serves both the sentence and, for some kinds,
 * the visible caption. The content is built before the layout is chosen: an entry with a team goes
 * into one of two halves around the minute, an entry without a team is stacked below it.
 */
import type { TFunction } from 'i18next';
import { memo } from 'react';
import { useTranslation } from 'react-i18next';

import type { FootballSide } from '@/features/sports/matches/footballMatch';
import type { FootballTimelineEntry } from '@/features/sports/matches/footballTimeline';
import { useRs } from '@/theme/theme';
import { withoutGaps } from '@/ui/cards/feedCard';
import { Box, Icon, LETTER_ROOM, Text } from '@/ui/primitives';

import { TimelineGlyph } from './TimelineGlyph';
import { TimelinePerson } from './TimelinePerson';

interface Props {
  event: FootballTimelineEntry;
  minuteLabel: string;
  teamName: string | null;
  photos: { player: string | null; playerOut: string | null };
}

const KINDS = {
  goal: 'goal',
  own_goal: 'ownGoal',
  penalty: 'penalty',
  yellow_card: 'yellowCard',
  red_card: 'redCard',
  second_yellow: 'secondYellow',
  var: 'var',
  substitution: 'substitution',
} as const;

/** The glyph alone doesn't tell these from others. */
const CAPTIONED: FootballTimelineEntry['kind'][] = ['own_goal', 'penalty', 'second_yellow', 'var'];

/**
 * Parts that are null drop out before the rest is joined with commas. With both names known, a
 * substitution reads "60' Substitution, Caio Marques on, Davi Rezende off, Brazil"; with nobody
 * known to come on, the first name is simply left out.
 */
function spokenEvent({ event, minuteLabel, teamName }: Props, kindLabel: string, t: TFunction): string {
  const { kind, player, playerOut } = event;
  const comesOn = kind === 'substitution' && player !== null;
  return withoutGaps([
    `${minuteLabel} ${kindLabel}`,
    comesOn ? `${player} ${t('football.timeline.on')}` : player,
    playerOut && `${playerOut} ${t('football.timeline.off')}`,
    teamName,
  ]).join(', ');
}

/** What happened in one minute, on the side of the team that it counts for. */
export const TimelineEventRow = memo(function TimelineEventRow(props: Props) {
  const { t } = useTranslation();
  const { event, minuteLabel, photos } = props;
  const kindLabel = t(`football.timeline.kind.${KINDS[event.kind]}`);
  // An entry without a team still needs a side for the layout of a person, so it borrows the home
  // one. EventContent reads the real `team` again when it has no name to draw.
  const content = <EventContent {...{ event, kindLabel, photos }} side={event.team ?? 'home'} />;
  // `accessible` makes the row one element for a screen reader, so the label has to carry whatever
  // the pieces inside would have said.
  const reader = { accessible: true, role: 'img', 'aria-label': spokenEvent(props, kindLabel, t) } as const;
  if (event.team === null) {
    return (
      <Box {...reader} alignItems="center" gap="space1">
        <MinutePill label={minuteLabel} />
        <Box backgroundColor="surfaceCard" paddingHorizontal="space2" maxWidth="100%">
          {content}
        </Box>
      </Box>
    );
  }
  const isHome = event.team === 'home';
  // Both halves are drawn even when one is empty. Their equal `flex` and the `minWidth` of 0 keep
  // the minute in the centre, however long a name is.
  return (
    <Box {...reader} flexDirection="row" alignItems="center" gap="space2">
      <Box flex={1} minWidth={0} alignItems="flex-end">
        {isHome && content}
      </Box>
      <MinutePill label={minuteLabel} />
      <Box flex={1} minWidth={0} alignItems="flex-start">
        {!isHome && content}
      </Box>
    </Box>
  );
});

function MinutePill({ label }: { label: string }) {
  const rs = useRs();
  return (
    <Box
      width={rs(46)}
      height={rs(22)}
      flexShrink={0}
      alignItems="center"
      justifyContent="center"
      borderRadius="full"
      backgroundColor="surfaceInput"
    >
      <Text variant="meta" fontVariant={['tabular-nums']} allowFontScaling={false} numberOfLines={1}>
        {label}
      </Text>
    </Box>
  );
}

interface ContentProps extends Pick<Props, 'event' | 'photos'> {
  kindLabel: string;
  side: FootballSide;
}

/**
 * A substitution is handled first because it may show two people. Other kinds show the player when
 * the name is known, and the bare glyph when it isn't.
 */
function EventContent({ event: { kind, team, player, playerOut }, kindLabel, side, photos }: ContentProps) {
  const rs = useRs();
  if (kind === 'substitution') {
    const arrow = { size: rs(10), stroke: 3 };
    return (
      <Box gap="space2" alignItems={side === 'home' ? 'flex-end' : 'flex-start'}>
        <TimelinePerson
          name={player ?? ''}
          photo={photos.player}
          side={side}
          badge={<Icon name="arrowUpRt" {...arrow} color="yes500" />}
        />
        {playerOut && (
          <TimelinePerson
            name={playerOut}
            photo={photos.playerOut}
            side={side}
            badge={<Icon name="arrowDownRt" {...arrow} color="no500" />}
            secondary
          />
        )}
      </Box>
    );
  }
  // A penalty, for example, gets the same glyph as a goal, so the caption is what tells the two
  // apart.
  const caption = CAPTIONED.includes(kind) ? kindLabel : undefined;
  if (player) {
    return (
      <TimelinePerson
        name={player}
        photo={photos.player}
        side={side}
        badge={<TimelineGlyph kind={kind} />}
        caption={caption}
      />
    );
  }
  // Home content stands in the left half, so its end is the edge next to the minute; for away it
  // is the start.
  const align = { home: 'flex-end', away: 'flex-start' } as const;
  return (
    <Box alignItems={team ? align[team] : 'center'} gap="space1">
      <TimelineGlyph kind={kind} />
      {caption && (
        <Text variant="footnote" {...LETTER_ROOM}>
          {caption}
        </Text>
      )}
    </Box>
  );
}
