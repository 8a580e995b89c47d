import type { Area } from '../area';
import { Refusal } from '../refusal';
import type { FootballMatch } from '../stories/football/match';
import { FOOTBALL_TEAMS } from '../stories/football/squads';
import { countsOf, eventsOf, groupEvents, isLive, teamRows } from '../wire/topics';

/** What the football page filters by, and the live channel of a match. */
export const area: Area = (app, { world, live, switches }) => {
  app.get('/v1/football/tournaments', () => {
    const events = eventsOf(world, 'football');
    const rows = groupEvents(events, ({ tournamentId }) => tournamentId).map(([tournamentId, all]) => {
      const name = String(all[0]!.metadata.competition);
      const imageUrl = `/pictures/badge/${name.slice(0, 3)}-0F766E.svg`;
      return { tournamentId, name, country: 'World', season: '2027-28', imageUrl, ...countsOf(all) };
    });
    return {
      data: rows,
      futuresCount: events.filter(({ metadata }) => metadata.isFuture === true).length,
      liveCount: events.filter(isLive).length,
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
    keyOf({ marketNo = '' }) {
      if (switches.flags.get('footballStream') !== false) return frame(marketNo).matchId;
      throw new Refusal(503, 'The stream is off.', { code: 'football_stream_disabled' });
    },
    first(matchId) {
      const match = world.footballMatches.get(matchId)!;
      if (!followed.has(match)) match.listeners.add(() => live.publish('football', matchId, frame(matchId)));
      followed.add(match);
      return frame(matchId);
    },
  });
};
