import { readdirSync } from 'node:fs';
import path from 'node:path';
import type { FastifyInstance } from 'fastify';
import type { Live } from './live';
import type { Sessions } from './sessions';
import type { Switches } from './switches';
import type { World } from './world';

export interface Site {
  /** Clock, chance, accounts, the exchange, events and markets. */
  world: World;
  /** `sessions.require(request)` gives the signed-in account or answers 401; `find` gives null instead. */
  sessions: Sessions;
  /** Live channels: `addChannel`, `publish`, `nextSeq`. */
  live: Live;
  /** What tests turn on and off; an area's own switches are in `flags`. */
  switches: Switches;
}

/**
 * One group of addresses: of our API in `routes/NAME.ts`, of somebody else's in `providers/NAME.ts`.
 *
 *     export const area: Area = (app, { world, sessions }) => {
 *       const notes = perAccount((): string[] => []);
 *       app.get('/v1/me/notes', (request) => ({ data: notes(sessions.require(request)) }));
 *     };
 *
 * - What a handler returns is sent as JSON; `throw new Refusal(409, 'Taken')` sends an error body.
 * - A body is checked by a JSON schema (`{ schema: { body: … } }`); a wrong one is answered with 400 and its faults.
 * - Money is in whole paise inside; answers turn it into what the address promises (`wire/`).
 * - Pictures are written as paths (`/pictures/…`) and leave with the address that the client used.
 * - Time is `world.now()`, never `Date.now()`, so that tests can move it.
 */
export type Area = (app: FastifyInstance, site: Site) => void | Promise<void>;

/** State that an area keeps for each account, made when it is first asked for. */
export function perAccount<T>(create: (account: object) => T): (account: object) => T {
  const states = new WeakMap<object, T>();
  return (account) => {
    if (!states.has(account)) states.set(account, create(account));
    return states.get(account)!;
  };
}

/** Page size and start from a query, within reason. */
export function pageOf(query: unknown, usual = 20) {
  const { limit, offset } = query as Record<string, string | undefined>;
  const whole = (text: string | undefined, otherwise: number) =>
    /^\d{1,6}$/.test(text ?? '') ? Number(text) : otherwise;
  return { limit: Math.min(500, whole(limit, usual)), offset: whole(offset, 0) };
}
export function cut<T>(rows: readonly T[], { limit, offset }: { limit: number; offset: number }): T[] {
  return rows.slice(offset, offset + limit);
}

/**
 * What the files of a folder export under a name: an area's file is found by itself. The servers are always started
 * from the project's root.
 */
export async function findExports<T>(
  folder: 'routes' | 'providers' | 'controls',
  name: string,
): Promise<T[]> {
  const files = readdirSync(path.resolve('sandbox', folder)).filter((file) => /^\w+\.ts$/.test(file));
  const modules = await Promise.all(files.map((file) => load<T>(folder, path.basename(file, '.ts'))));
  return modules.map((exported) => exported[name]!);
}

type Exports<T> = Record<string, T>;

/** Node runs these files as modules, the test runners as CommonJS. Loaded the other way, an area would meet copies of our classes. */
async function load<T>(folder: string, file: string): Promise<Exports<T>> {
  if (typeof require === 'function') return require(`./${folder}/${file}`) as Exports<T>;
  return (await import(`./${folder}/${file}.ts`)) as Exports<T>;
}
