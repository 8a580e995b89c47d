/*
 * Lists fantasy matches and lets a caller fill or cancel a contest, or withdraw a player. The
 * handlers share one fantasy object, taken from the world when the area is set up. A contest order
 * sets a flag, then runs the contest's step before answering.
 */
import type { Controls } from '../control';
import { fantasyOf } from '../fantasy/fantasy';
import { Refusal } from '../refusal';

export const controls: Controls = {
  help: {
    'GET fantasy': 'matches to come and in play, each with its contests by name',
    'POST fantasy/contests/{contestNo}': '{ do: "fill" | "cancel" }',
    'POST fantasy/matches/{id}/withdraw': '{ pid } takes a player out of the squad',
  },
  area(app, { world }) {
    const fantasy = fantasyOf(world);
    // Contests are keyed by plan name, so if two in a match had the same name, the later one's
    // number would be shown.
    app.get('/fantasy', () =>
      fantasy.listed.map((match) => ({
        cricketMatchId: match.id,
        title: match.fixture.event.title,
        status: match.status,
        startsAt: new Date(match.startsAtMs).toISOString(),
        contests: Object.fromEntries(
          fantasy.contestsOf(match).map(({ plan, contestNo }) => [plan.name, contestNo]),
        ),
      })),
    );
    app.post<{ Params: { contestNo: string }; Body: { do: 'fill' | 'cancel' } }>(
      '/fantasy/contests/:contestNo',
      ({ params, body }) => {
        const contest = fantasy.contest(params.contestNo);
        // An unknown order is refused before step runs, so it leaves the contest as it was.
        if (body.do === 'fill') contest.isFilled = true;
        else if (body.do === 'cancel') contest.isCancelled = true;
        else throw new Refusal(400, 'Nothing that can happen to a contest');
        // Stepping first means the status and free spots below are read with the new flag in
        // place.
        contest.step(world.now());
        return { status: contest.status, spotsLeft: contest.spotsLeft };
      },
    );
    app.post<{ Params: { id: string }; Body: { pid: string } }>(
      '/fantasy/matches/:id/withdraw',
      ({ params, body }) => {
        const match = fantasy.match(params.id);
        match.withdrawn.add(body.pid);
        return { players: match.players.length };
      },
    );
  },
};
