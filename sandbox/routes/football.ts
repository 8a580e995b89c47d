/*
 * Serves the leagues and teams of the football page with counts of their events, and streams the
 * state of single matches over the live channel. The lists are worked out from the world's events
 * on each request. A match is known by the letter f followed by its event number, and its frames
 * are built in one place for both the first message and later updates.
 */
import type { Area } from '../area';
import { Refusal } from '../refusal';
import { leagueBadge, type FootballMatch } from '../stories/football/match';
import { FOOTBALL_LEAGUES } from '../stories/football/season';
import { FOOTBALL_TEAMS } from '../stories/football/squads';
import { countsOf, eventsOf, teamRows } from '../wire/topics';
import type { ListedEvent } from '../world';

/** What the football page filters by, and the live channel of a match. */
export const area: Area = (app, { world, live, switches }) => {
  /** An event stays for a while after its match has ended. */
  const countLive = (events: ListedEvent[]) =>
    events.filter(({ eventNo }) => world.footballMatches.get(`f${eventNo}`)?.isInPlay).length;

  app.get('/v1/football/tournaments', () => {
    const events = eventsOf(world, 'football');
    const rows = FOOTBALL_LEAGUES.map(({ tournamentId, name, country, season }) => {
      const own = events.filter(({ metadata }) => metadata.tournamentId === tournamentId);
      // An event without a match in the world's map counts as not live.
      const counts = { ...countsOf(own), liveEventCount: countLive(own) };
      return { tournamentId, name, country, season, imageUrl: leagueBadge(name), ...counts };
    });
    return {
      data: rows.filter(({ eventCount }) => eventCount > 0),
      futuresCount: events.filter(({ metadata }) => metadata.isFuture === true).length,
      liveCount: countLive(events),
    };
  });
  app.get('/v1/football/teams', () => ({ data: teamRows(FOOTBALL_TEAMS, eventsOf(world, 'football')) }));

  const frame = (matchId: string) => {
    const match = world.footballMatches.get(matchId);
    if (!match) throw new Refusal(404, 'No such match', { code: 'invalid_subscribe' });
    return { v: 1, matchId, seq: live.nextSeq(), ...match.live() };
  };
  const followed = new WeakSet<FootballMatch>();
  live.addChannel('football', {
    // The field marketNo carries a match id on this channel. Building a frame here is what refuses
    // an unknown match, and only a flag that is exactly false turns the stream off.
    keyOf({ marketNo = '' }) {
      if (switches.flags.get('footballStream') !== false) return frame(marketNo).matchId;
      throw new Refusal(503, 'The stream is off.', { code: 'football_stream_disabled' });
    },
    first(matchId) {
      // The match is there because keyOf has already refused ids without one.
      const match = world.footballMatches.get(matchId)!;
      // One listener serves all subscribers of a match; adding one for each would publish every
      // change several times.
      if (!followed.has(match)) match.listeners.add(() => live.publish('football', matchId, frame(matchId)));
      followed.add(match);
      return frame(matchId);
    },
  });
};
