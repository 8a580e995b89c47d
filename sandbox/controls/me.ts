/*
 * Keeps a user's identity level as a flag in the shared switches, under a key made from the
 * account's id.
 */
import { accountOf, type Controls } from '../control';

export const controls: Controls = {
  help: {
    'POST identity': '{ phone, level }: 0 not begun, 1 or 2 under way, 3 verified',
  },
  area(app, { world, switches }) {
    app.post<{ Body: { phone: string; level: number } }>(
      '/identity',
      {
        schema: {
          body: {
            type: 'object',
            required: ['phone', 'level'],
            properties: { level: { type: 'integer', minimum: 0, maximum: 3 } },
          },
        },
      },
      ({ body: { phone, level } }) => {
        // A later post replaces the level, which the schema has already held to 0 to 3.
        switches.flags.set(`identity:${accountOf(world, phone).id}`, level);
        return { level };
      },
    );
  },
};
