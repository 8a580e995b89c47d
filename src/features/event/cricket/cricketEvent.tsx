/*
 * Builds the entry that gives a cricket event its colour, its hero and its overlay. Both parts are
 * drawn from the same `EventPage`, and the hero writes the lower edge of its card into
 * `scoreCardBottom`, which the overlay is given along with the scroll offset.
 */
import { cricketHero } from '@/theme/mediaColors';

import type { EventHero, EventPage } from '../eventHeroes';
import { CricketEventHero } from './CricketEventHero';
import { CricketEventOverlay } from './CricketEventOverlay';

/** A market on one team's win has only that team's crest; the event may have both. */
function crestsOf({ event: { metadata }, teamImages }: EventPage): EventPage['teamImages'] {
  const { homeTeamImageUrl, awayTeamImageUrl } = metadata ?? {};
  // The given images stay unless the event has both crests and one of the given ones is missing.
  // With no list at all, `every` isn't reached and the event's pair is used; an empty list counts
  // as complete and stays.
  if (!homeTeamImageUrl || !awayTeamImageUrl || teamImages?.every((team) => team?.imageUrl))
    return teamImages;
  return [
    { name: metadata?.homeTeamName, short: metadata?.homeTeamShortName, imageUrl: homeTeamImageUrl },
    { name: metadata?.awayTeamName, short: metadata?.awayTeamShortName, imageUrl: awayTeamImageUrl },
  ];
}

const matchOf = (page: EventPage) => ({
  view: page.view,
  fetchedAt: page.fetchedAt,
  teamImages: crestsOf(page),
  matchFormat: page.matchFormat,
  externalFixtureId: page.event.externalFixtureId ?? null,
});

/** What the screen of a cricket event has of its own. */
export const CRICKET_EVENT: EventHero = {
  color: cricketHero.bg,
  hero: (page) => (
    <CricketEventHero
      {...matchOf(page)}
      featuredMarket={page.featuredMarket}
      onBack={page.onBack}
      onScoreCardBottom={(y) => page.scoreCardBottom.set(y)}
    />
  ),
  overlay: (page) => (
    <CricketEventOverlay {...matchOf(page)} scrollY={page.scrollY} scoreCardBottom={page.scoreCardBottom} />
  ),
};
