/*
 * Counts for each tennis player the events that playsTennisIn finds them in, and answers with
 * those who have at least one, so that a filter offers no choice without events.
 */
import type { Area } from '../area';
import { faceOf, playsTennisIn, TENNIS_PLAYERS } from '../stories/tennis/players';
import { eventsOf } from '../wire/topics';

/** Whom the tennis page filters by. */
export const area: Area = (app, { world }) => {
  app.get('/v1/tennis/players', () => {
    const events = eventsOf(world, 'tennis');
    const rows = TENNIS_PLAYERS.map((player) => ({
      playerId: player.playerId,
      name: player.name,
      countryCode: player.country,
      imageUrl: faceOf(player),
      eventCount: events.filter((event) => playsTennisIn(event, player.playerId)).length,
    }));
    return { data: rows.filter(({ eventCount }) => eventCount > 0) };
  });
};
