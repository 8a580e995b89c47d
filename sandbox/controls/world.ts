/*
 * Moves the world's clock, holds the bitcoin price and switches the crowd. The crowd route writes
 * the switch that the clock route passes on when it advances.
 */
import type { Controls } from '../control';

export const controls: Controls = {
  help: {
    'POST clock': '{ advanceMs }',
    'POST crowd': '{ on }',
    'POST bitcoin': '{ price } keeps the bitcoin price there; null lets it go',
  },
  area(app, { world, switches }) {
    app.post<{ Body: { advanceMs: number } }>('/clock', ({ body }) => {
      world.advance(body.advanceMs, switches.crowd);
      return { now: new Date(world.now()).toISOString() };
    });
    app.post<{ Body: { price: number | null } }>('/bitcoin', ({ body }) => {
      world.bitcoin.hold(body.price);
      // Read from the world because the body may hold null.
      return { price: world.bitcoin.lastPrice };
    });
    app.post<{ Body: { on: boolean } }>('/crowd', ({ body }) => {
      switches.crowd = body.on;
      return { on: body.on };
    });
  },
};
