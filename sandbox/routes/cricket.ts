/*
 * Groups the cricket events by tournament and by format and adds counts to each group, then lists
 * the teams of three squads with the same events. It is computed anew on each request.
 */
import type { Area } from '../area';
import { CLUB_TEAMS, CRICKET_NATIONS, CRICKET_TEAMS } from '../stories/cricket/squads';
import { countsOf, eventsOf, groupEvents, teamRows } from '../wire/topics';

/** What the cricket page filters by. */
export const area: Area = (app, { world }) => {
  app.get('/v1/cricket/filters', () => {
    const events = eventsOf(world, 'cricket');
    // Name and picture come from the first event of a group, so events with the same
    // `tournamentId` should agree on them.
    const tournaments = groupEvents(events, ({ tournamentId }) => tournamentId).map(([id, all]) => ({
      tournamentId: id,
      name: all[0]!.metadata.competition,
      imageUrl: all[0]!.metadata.tournamentImageUrl,
      ...countsOf(all),
    }));
    const formats = groupEvents(events, ({ formatString }) => formatString).map(([format, all]) => {
      return { format, ...countsOf(all) };
    });
    const teams = teamRows([...CRICKET_TEAMS, ...CRICKET_NATIONS, ...CLUB_TEAMS], events);
    return { data: { tournaments, formats, teams } };
  });
};
