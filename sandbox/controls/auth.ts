/*
 * Changes how long tokens last, ends them, and hands out one-time codes, all through the sessions
 * of the site.
 */
import type { Controls } from '../control';

export const controls: Controls = {
  help: {
    'POST tokens':
      '{ lifeSec? } for new tokens; { expire: true } ends all access tokens; { revoke: true } signs everybody out',
    'GET code?destination=': 'the one-time code that was sent last',
  },
  flags: { emailLink: 'true: an account without an e-mail has to link one' },
  area(app, { sessions }) {
    app.post<{ Body: { lifeSec?: number; expire?: boolean; revoke?: boolean } }>('/tokens', ({ body }) => {
      // Compared with undefined, so that a life of 0 seconds is accepted too.
      if (body.lifeSec !== undefined) sessions.tokenLifeSec = body.lifeSec;
      // Revoking passes all as true; expire alone leaves it unset.
      if (body.expire || body.revoke) sessions.expire({ all: body.revoke });
      return { lifeSec: sessions.tokenLifeSec };
    });
    app.get<{ Querystring: { destination: string } }>('/code', ({ query }) => ({
      code: sessions.codeFor(query.destination),
    }));
  },
};
