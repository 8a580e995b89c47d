import type { Area } from '../area';
import { TENNIS_PLAYERS } from '../stories/tennis/players';
import { eventsOf, takesPart } from '../wire/topics';

/** Whom the tennis page filters by. */
export const area: Area = (app, { world }) => {
  app.get('/v1/tennis/players', () => {
    const events = eventsOf(world, 'tennis');
    const rows = TENNIS_PLAYERS.map(({ playerId, name, country }) => ({
      playerId,
      name,
      countryCode: country,
      imageUrl: `/pictures/face/${name.replace(' ', '-')}.svg`,
      eventCount: events.filter(takesPart(playerId)).length,
    }));
    return { data: rows.filter(({ eventCount }) => eventCount > 0) };
  });
};
