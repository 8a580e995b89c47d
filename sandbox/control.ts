import type { FastifyInstance } from 'fastify';
import type { Account } from './accounts';
import type { Area, Site } from './area';
import { isKnownOrigin } from './live';
import { notFound, Refusal } from './refusal';
import type { World } from './world';

/** What developers and tests can bring about in one area. A file `controls/NAME.ts` exports it as `controls`. */
export interface Controls {
  /** What its addresses take. */
  help?: Record<string, string>;
  /** Its addresses, below `/_control`. */
  area?: Area;
  /** What its flags do. They are set by `POST /_control/flags` and read from `switches.flags`. */
  flags?: Record<string, string>;
}

export function accountOf(world: World, phone: string): Account {
  const account = world.accountOfPhone(phone);
  if (!account) throw notFound('Account');
  return account;
}

const LOCAL = ['127.0.0.1', '::1', '::ffff:127.0.0.1'];

/** All controls, below `/_control`, which tells what there is. They answer only to this machine. */
export async function openControls(app: FastifyInstance, site: Site, all: Controls[]) {
  app.addHook('onRequest', async (request) => {
    const isOwnPage =
      isKnownOrigin(request.headers.origin) && /^(localhost|127\.0\.0\.1|\[::1\])(:|$)/.test(request.host);
    if (!LOCAL.includes(request.ip) || !isOwnPage) throw new Refusal(403, 'Only from this machine.');
  });

  const help = Object.assign({}, ...all.map((controls) => controls.help)) as object;
  const flags = Object.assign({}, ...all.map((controls) => controls.flags)) as object;
  app.get('/', () => ({ ...help, 'POST flags': flags }));
  app.post<{ Body: Record<string, unknown> }>('/flags', ({ body }) => {
    for (const [name, value] of Object.entries(body)) site.switches.flags.set(name, value);
    return Object.fromEntries(site.switches.flags);
  });
  for (const { area } of all) await area?.(app, site);
}
