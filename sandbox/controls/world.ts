import type { Controls } from '../control';

export const controls: Controls = {
  help: { 'POST clock': '{ advanceMs }', 'POST crowd': '{ on }' },
  area(app, { world, switches }) {
    app.post<{ Body: { advanceMs: number } }>('/clock', ({ body }) => {
      world.advance(body.advanceMs, switches.crowd);
      return { now: new Date(world.now()).toISOString() };
    });
    app.post<{ Body: { on: boolean } }>('/crowd', ({ body }) => {
      switches.crowd = body.on;
      return { on: body.on };
    });
  },
};
