/*
 * Announces tennis matches and ends those in play, one by retirement or all together. Announcing
 * creates the match and then registers it with the world. Both ways of ending one go through
 * inPlay, which is worked out anew at each call.
 */
import type { Controls } from '../control';
import { notFound } from '../refusal';
import { type DisciplineName, DISCIPLINES } from '../stories/tennis/players';
import { announceTennis } from '../stories/tennis/season';

/**
 * These names feed both the help and the schema, so a discipline added to DISCIPLINES is accepted
 * without a change here.
 */
const KINDS = Object.keys(DISCIPLINES);

export const controls: Controls = {
  help: {
    'POST tennis': `{ kind, inMs? } announces a match, at once without a time. Kinds: ${KINDS.join(', ')}`,
    'POST tennis/EVENT/retire': 'a player gives up',
    'POST tennis/finish': 'all matches in play end now',
  },
  area(app, { world }) {
    const random = world.random.fork('tennis by hand');
    // A match counts from its very start until it has a winner, so one still to come can be
    // neither retired nor finished.
    const inPlay = () =>
      [...world.tennisMatches.values()].filter(
        ({ event, score }) => event.startsAtMs <= world.now() && score.winner === null,
      );
    app.post<{ Body: { kind: DisciplineName; inMs?: number } }>(
      '/tennis',
      {
        schema: {
          body: {
            type: 'object',
            required: ['kind'],
            properties: { kind: { enum: KINDS }, inMs: { type: 'number' } },
          },
        },
      },
      ({ body: { kind, inMs = 0 } }) => {
        const match = announceTennis(world, random, kind, world.now() + inMs);
        world.tell(match);
        return { eventNo: match.event.eventNo };
      },
    );
    app.post<{ Params: { eventNo: string } }>('/tennis/:eventNo/retire', ({ params }) => {
      const match = inPlay().find(({ event }) => event.eventNo === params.eventNo);
      if (!match) throw notFound('Match in play');
      match.retire();
      return match.event.metadata.score;
    });
    app.post('/tennis/finish', () => {
      // The list is kept because matches that have a winner would be gone from a second call to
      // inPlay.
      const matches = inPlay();
      for (const match of matches) match.finish();
      return { ended: matches.map(({ event }) => event.eventNo) };
    });
  },
};
