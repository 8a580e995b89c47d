/*
 * Steers the simulated cricket from outside: what happens in a match, how many are in play, the
 * language of questions and the streams of scores. Each address passes its order on to the world
 * or its matches, which carry it out.
 */
import type { Controls } from '../control';
import { notFound, Refusal } from '../refusal';
import type { Language } from '../stories/cricket/questions';

type Order = 'six' | 'four' | 'wicket' | 'allOut' | 'rain' | 'clear' | 'abandon' | 'end';
/**
 * These three are passed to bowl by name, while each other order has a method of its own.
 */
const WISHES = ['six', 'four', 'wicket'] as const;

export const controls: Controls = {
  help: {
    'POST cricket/matches/{fixtureId}':
      '{ do: "six" | "four" | "wicket" | "allOut" | "rain" | "clear" | "abandon" | "end" }; "live" stands for every match in play. After the first innings an over takes bets for more than 90 s; an over that is broken off is void',
    'POST cricket/crowd': '{ matches } lets so many matches be in play at once',
    'POST cricket/rest': '{ forMs } ends all matches, and none begins for so long',
    'POST cricket/titles': '{ language: "en" | "hi" | "gu" } words the questions about results',
    'POST cricket/streams/drop': 'cuts every stream of scores',
  },
  area(app, { world, switches }) {
    app.post<{ Params: { fixtureId: string }; Body: { do: Order } }>(
      '/cricket/matches/:fixtureId',
      ({ params, body }) => {
        const one = world.cricketMatches.get(params.fixtureId);
        // One match or all in play become the same kind of list. It is empty for an unknown id,
        // and for "live" when nothing is in play; both end as not found.
        const matches = params.fixtureId === 'live' ? world.cricket.inPlay : one ? [one] : [];
        if (matches.length === 0) throw notFound('Match');
        const wish = WISHES.find((known) => known === body.do);
        // An unknown order throws at the first match, before any has been touched, because the
        // order is the same for all.
        for (const match of matches) {
          if (wish) match.bowl(wish);
          else if (body.do === 'allOut') match.bowlOut();
          else if (body.do === 'rain') match.rain();
          else if (body.do === 'clear') match.clearUp();
          else if (body.do === 'abandon') match.abandon();
          else if (body.do === 'end') match.playOut();
          else throw new Refusal(400, 'Nothing that happens in cricket');
        }
        return matches.map(({ fixtureId, scorecard }) => ({ fixtureId, note: scorecard.note() }));
      },
    );
    app.post<{ Body: { matches: number } }>('/cricket/crowd', ({ body }) => {
      // At most 40, however many are asked for.
      world.cricket.crowd(Math.min(40, body.matches));
      return { inPlay: world.cricket.inPlay.length };
    });
    app.post<{ Body: { forMs: number } }>('/cricket/rest', ({ body }) => {
      world.cricket.rest(body.forMs);
      // Ticks before counting, so that the number in the answer is taken after the step.
      world.tick(switches.crowd);
      return { inPlay: world.cricket.inPlay.length };
    });
    app.post<{ Body: { language: Language } }>('/cricket/titles', ({ body }) => {
      world.cricket.word(body.language);
      return body;
    });
    app.post('/cricket/streams/drop', () => {
      // Goes through every match the world knows, not only those in play.
      for (const { streams } of world.cricketMatches.values()) for (const cut of streams) cut();
      return { ok: true };
    });
  },
};
