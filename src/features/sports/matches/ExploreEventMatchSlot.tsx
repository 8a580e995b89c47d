/*
 * Draws the column beside an event's title, for football or tennis. Each sport's slot works out
 * the state of its match, and an upcoming one goes to the shared kick-off column, which shows a
 * countdown or the day above the time. In any other state the status component of that sport
 * stands in the same frame. Football takes its state from the live channel where there is one,
 * tennis from a clock.
 */
import type { ReactNode } from 'react';
import { useTranslation } from 'react-i18next';

import { useRs } from '@/theme/theme';
import { useIsStartOver } from '@/ui/frames/firstScreen';
import { Box, LETTER_ROOM, Text } from '@/ui/primitives';

import { useLiveFootballMatch } from '../football/footballChannel';
import type { EventCardMatch } from './eventCardMatch';
import type { FootballMatch } from './footballMatch';
import { footballMatchState } from './footballState';
import { formatCountdown, formatKickoff, kickoffDayLabel } from './kickoff';
import { FootballMatchStatus, TennisMatchStatus } from './MatchStatus';
import type { TennisMatch } from './tennisMatch';
import { tennisMatchState } from './tennisState';
import { useIsAppActive, useKickoffTimer, useTennisNow } from './matchClocks';

/** The match of an event, at the right of its title: when it begins, or how it stands. */
export const ExploreEventMatchSlot = ({ match }: { match: EventCardMatch }) =>
  match.sport === 'football' ? (
    <FootballSlot match={match.match} />
  ) : (
    <TennisSlot match={match.match} eventStatus={match.eventStatus} />
  );

function FootballSlot({ match: given }: { match: FootballMatch }) {
  // The match from the feed serves until the live hook returns one, so the slot has something to
  // show from the first render.
  const match = useLiveFootballMatch(given, useIsStartOver()) ?? given;
  const state = footballMatchState(match);
  if (state.kind === 'upcoming') return <KickoffColumn kickoffAt={match.kickoffAt} />;
  return (
    <MatchColumn>
      <FootballMatchStatus state={state} />
    </MatchColumn>
  );
}

function TennisSlot({ match, eventStatus }: { match: TennisMatch; eventStatus: string }) {
  const now = useTennisNow(match.startsAt);
  // This card has no word on whether the winner's market still trades. Null leaves the verdict to
  // the completion, the event's status and the clock, whereas false would end the match.
  const state = tennisMatchState({ match, eventStatus, winnerTradable: null, now });
  if (state.kind === 'upcoming') return <KickoffColumn kickoffAt={match.startsAt} />;
  return (
    <MatchColumn>
      <TennisMatchStatus state={state} />
    </MatchColumn>
  );
}

/**
 * Serves both sports. The timer's own "now" also decides the day label, so countdown and day come
 * from the same instant.
 */
function KickoffColumn({ kickoffAt }: { kickoffAt: string | null }) {
  const { t } = useTranslation();
  const { phase, seconds, now } = useKickoffTimer(kickoffAt, useIsAppActive());
  const label = formatKickoff(kickoffAt, now, { hour12: true });
  // A missing or unreadable time gives no label, and then not even the frame is drawn. The hooks
  // stand above this return because their order must not change between renders.
  if (!label) return null;
  // Seconds are null more than 24 hours ahead and while the app is in the background. The first
  // line then falls back to the day, such as "Tomorrow" for a match 30 hours away.
  const countdown = phase === 'scheduled' && seconds !== null ? formatCountdown(seconds) : null;
  // Starting and delayed count as near although they have no countdown.
  const isNear = countdown !== null || phase !== 'scheduled';
  return (
    <MatchColumn>
      <Text
        variant={isNear ? 'metaStrong' : 'meta'}
        color={phase === 'delayed' ? 'warning700' : isNear ? 'brand500' : 'textSecondary'}
        textAlign="center"
        fontVariant={['tabular-nums']}
        {...LETTER_ROOM}
        numberOfLines={2}
      >
        {countdown ?? kickoffDayLabel(label, { phase, minutes: null }, t)}
      </Text>
      <Text variant="cardTitle" color="textPrimary" fontVariant={['tabular-nums']} numberOfLines={1}>
        {label.time}
      </Text>
    </MatchColumn>
  );
}

/**
 * A fixed minimum width and no shrinking keep the column steady while its text changes. Stretching
 * lets the left border run the full height of a row.
 */
function MatchColumn({ children }: { children: ReactNode }) {
  const rs = useRs();
  return (
    <Box
      alignItems="center"
      alignSelf="stretch"
      justifyContent="center"
      flexShrink={0}
      borderLeftWidth={1}
      borderColor="borderDefault"
      paddingLeft="space3"
      style={{ minWidth: rs(76), gap: rs(2) }}
    >
      {children}
    </Box>
  );
}
