import { useMemo } from 'react';

import { type EventDetail, useGetEventDetailQuery } from '@/api/events';
import { isGenericYesNoLabel } from '@/market/outcomes';
import type { DisplayMarket } from '@/market/types';

import { CricketScorePeek } from './CricketScorePeek';
import {
  eventCricketScoreboard,
  hasOwnScore,
  isCricketEvent,
  usesCricketScoreboard,
} from './eventScoreboard';
import type { TeamWithImage } from './scoreboardTeams';

/** The live score over a screen about a cricket market; nothing where no match can be followed. */
export function MarketCricketScorePeek({ market }: { market: DisplayMarket }) {
  const { title, category, eventNo = '' } = market;
  // On the home screen a market may have a tag as its category, "Trending": only its event tells its type.
  const mayBeCricket = usesCricketScoreboard({ title, eventType: category });
  const { currentData, fulfilledTimeStamp } = useGetEventDetailQuery(eventNo, {
    skip: !mayBeCricket || eventNo === '',
  });
  const event = currentData?.data;
  const board = useMemo(() => event && eventCricketScoreboard(event), [event]);
  const teamImages = useMemo(
    () => teamsWithImages(market.teamA, market.teamB, event),
    [market.teamA, market.teamB, event],
  );

  if (!event?.externalFixtureId || !board || !isCricketEvent(event)) return null;
  return (
    <CricketScorePeek
      externalFixtureId={event.externalFixtureId}
      fallbackBoard={board}
      fallbackFetchedAtMs={hasOwnScore(event) ? fulfilledTimeStamp : undefined}
      teamImages={teamImages}
    />
  );
}

function teamsWithImages(
  teamA: TeamWithImage | undefined,
  teamB: TeamWithImage | undefined,
  event: EventDetail | null | undefined,
): [TeamWithImage | undefined, TeamWithImage | undefined] | null {
  // The pictures of a plain yes and no are nobody's crests.
  const areTeams = ![teamA, teamB].some((team) => isGenericYesNoLabel(team?.name));
  if (areTeams && (teamA?.imageUrl || teamB?.imageUrl)) return [teamA, teamB];
  const { metadata } = event ?? {};
  if (!metadata?.homeTeamImageUrl || !metadata.awayTeamImageUrl) return null;
  return [
    {
      name: metadata.homeTeamName,
      short: metadata.homeTeamShortName,
      imageUrl: metadata.homeTeamImageUrl,
    },
    {
      name: metadata.awayTeamName,
      short: metadata.awayTeamShortName,
      imageUrl: metadata.awayTeamImageUrl,
    },
  ];
}
