import { createServer } from 'node:http';
import type { AddressInfo } from 'node:net';
import type { Account } from './accounts';
import type { Site } from './area';
import { createHttp } from './http';
import { Live } from './live';
import { openRegular } from './regular';
import { Sessions, type TokenAnswer } from './sessions';
import { Switches } from './switches';
import { orderRow, type OrderRow } from './wire/orders';
import { World, type WorldOptions } from './world';

export interface ServerOptions extends Partial<WorldOptions> {
  /** 0 takes a free one. */
  port: number;
  /** Of the score provider: a browser keeps few requests open to one address. The next one unless it is named. */
  scoresPort?: number;
  /** Folder with the built web app, served beside the API. */
  dist?: string;
  /** Told of every one-time code that is "sent". */
  onCode?: (destination: string, code: string) => void;
  /** A link of the app that stands in a mail. */
  onLink?: (destination: string, path: string) => void;
}

export interface Servers extends Site {
  port: number;
  url: string;
  scoresPort: number;
  stop(): Promise<void>;
  now(): number;
  /** Moves the clock on. Events, the crowd and expiries live through that time. */
  advance(ms: number): void;
  /** The account of a phone number, opened if there is none, with tokens to use it. */
  signIn(phone: string): { account: Account; tokens: TokenAnswer };
  /** An order as the app is told of it. */
  order(orderId: string): OrderRow | null;
}

const TICK_MS = 250;

/**
 * Starts everything the app talks to, in this process. With `clock: 'still'` time stands until `advance` moves it,
 * and the same seed and steps give the same world. A browser then needs the same time:
 * `page.clock.install({ time: servers.now() })`.
 */
export async function startServers(options: ServerOptions): Promise<Servers> {
  const { port, dist, onCode = () => {}, onLink, seed = 1, clock = 'real', startAt } = options;
  const { scoresPort = port === 0 ? 0 : port + 1 } = options;
  const world = new World({ seed, clock, startAt });
  const switches = new Switches();
  const sessions = new Sessions(world, onCode, onLink);
  const live = new Live();
  const site: Site = { world, sessions, live, switches };

  const http = await createHttp(site, dist);
  openRegular(world);
  live.listen(http.server);
  await http.listen({ port, host: 'localhost' });
  const scores = createServer((request, response) => http.routing(request, response));
  await new Promise<void>((resolve, reject) => {
    scores.once('error', reject).listen(scoresPort, 'localhost', resolve);
  });
  const portOf = (server: Pick<typeof scores, 'address'>) => (server.address() as AddressInfo).port;

  const tick = () => {
    try {
      world.tick(switches.crowd);
    } catch (error) {
      // One event that went wrong must not take the others down.
      console.error(error);
    }
  };
  const timer = clock === 'real' ? setInterval(tick, TICK_MS) : undefined;

  return {
    ...site,
    port: portOf(http.server),
    url: `http://localhost:${portOf(http.server)}`,
    scoresPort: portOf(scores),
    now: world.now,
    advance: (ms) => world.advance(ms, switches.crowd),
    order(orderId) {
      const order = world.exchange.orders.get(orderId);
      return order ? orderRow(order, world.bookedUntil()) : null;
    },
    signIn(phone) {
      const account = world.accountOfPhone(phone) ?? world.openAccount({ phone });
      return { account, tokens: sessions.start(account) };
    },
    async stop() {
      clearInterval(timer);
      live.drop();
      scores.close();
      scores.closeAllConnections();
      await http.close();
    },
  };
}
