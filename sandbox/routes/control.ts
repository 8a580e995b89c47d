/*
 * Lets a developer or a test steer the running sandbox: maintenance, tokens, failing answers, the
 * clock, risk, affiliates and single markets. One hook checks every request before a handler runs.
 * The handlers themselves do little: they write to the shared `switches`, `sessions` and `world`,
 * which other code reads, and answer with the state that results. Nothing is stored here, so a
 * change takes effect through those shared objects.
 */
import type { Area } from '../area';
import type { Market, Side } from '../book';
import { PAYLOAD_PUBLIC_KEY } from '../encryption';
import { affiliateOf } from '../invites';
import { isKnownOrigin } from '../live';
import { Refusal } from '../refusal';
import type { SpoiledAnswer } from '../switches';

/**
 * Loopback in its three spellings: IPv4, IPv6, and IPv4 mapped into IPv6, which a socket that
 * listens on both reports for an IPv4 caller.
 */
const LOCAL = ['127.0.0.1', '::1', '::ffff:127.0.0.1'];

/**
 * Text for people only. No handler reads it, so a new switch or field has to be added here by
 * hand.
 */
const HELP = {
  'POST maintenance': '{ on, message?, eta?, testers?: [phone] }',
  'POST tokens':
    '{ lifeSec? } for new tokens; { expire: true } ends all access tokens; { revoke: true } signs everybody out',
  'POST answers':
    '{ path, method?, delayMs?, status?, message?, times? } makes answers late or fail; [] takes all back',
  'POST sockets/drop': 'cuts every live connection',
  'POST clock': '{ advanceMs }',
  'POST crowd': '{ on }',
  'POST flags':
    '{ name: value } switches of single areas: emailLink, userEvents, footballStream, casinoStream, casinoEarlyMarkets, casinoLateResults, casinoNoResults, deposits, withdrawals, cryptoDeposits, depositDelayMs, withdrawalNeeds, cancelOutcome, botAnswers, popup, release',
  'payload encryption': `for builds with EXPO_PUBLIC_PAYLOAD_ENC_KEY=${PAYLOAD_PUBLIC_KEY}`,
  'GET code?destination=': 'the one-time code that was sent last',
  'POST risk': '{ phone, severity: "none" | "review" | "soft_restrict" | "hard_block" }',
  'POST affiliate': '{ phone, status: "approved" | "rejected" | "suspended", reason? }',
  'POST markets/{marketNo}':
    '{ do?: "suspend" | "reopen" | "close" | "settle" | "void", winner?, limits?: { orderShares?, orderAmount?, positionShares?, automations? }, bonusAllowed?, automationsEnabled? }',
};

/** Switches for tests and developers. They answer only to this machine. */
export const area: Area = (app, { world, sessions, live, switches }) => {
  // Runs before the body is parsed. Throwing here ends the request, so the handlers below need no
  // check of their own.
  app.addHook('onRequest', async (request) => {
    // The pattern wants the host name to end at a colon or at the end of the text:
    // "localhost:3000" passes, "localhost.example" does not.
    const isOwnPage =
      isKnownOrigin(request.headers.origin) && /^(localhost|127\.0\.0\.1|\[::1\])(:|$)/.test(request.host);
    // Both conditions are needed, as a browser on this machine has a local address whatever page
    // it shows.
    if (!LOCAL.includes(request.ip) || !isOwnPage) throw new Refusal(403, 'Only from this machine.');
  });

  app.get('/_control', () => HELP);
  app.post<{ Body: { on: boolean; message?: string; eta?: string; testers?: string[] } }>(
    '/_control/maintenance',
    ({ body: { on, message = null, eta = null, testers = [] } }) => {
      // Null is what stands for "not in maintenance"; message and estimate may themselves be null
      // while it is on.
      switches.maintenance = on ? { message, eta } : null;
      // Emptied first, so each call replaces the list instead of adding to it. A call without
      // `testers` leaves nobody on it.
      switches.testers.clear();
      for (const phone of testers) {
        const account = world.accountOfPhone(phone);
        // Numbers without an account are passed over silently, and the rest still count.
        if (account) switches.testers.add(account.id);
      }
      return { on };
    },
  );
  app.post<{ Body: { lifeSec?: number; expire?: boolean; revoke?: boolean } }>(
    '/_control/tokens',
    ({ body }) => {
      // Compared with undefined so that a life of 0 seconds is taken as given.
      if (body.lifeSec !== undefined) sessions.tokenLifeSec = body.lifeSec;
      // One call serves both wishes: `expire` alone passes no `all`, and `revoke` sets it, also
      // when both are sent.
      if (body.expire || body.revoke) sessions.expire({ all: body.revoke });
      return { lifeSec: sessions.tokenLifeSec };
    },
  );
  app.post<{ Body: SpoiledAnswer | SpoiledAnswer[] }>('/_control/answers', ({ body }) => {
    // A list replaces all rules and a single rule is added after those in force. An empty list
    // therefore clears them.
    switches.spoiled = Array.isArray(body) ? body : [...switches.spoiled, body];
    return switches.spoiled;
  });
  app.post('/_control/sockets/drop', () => {
    live.drop();
    return { ok: true };
  });
  app.post<{ Body: { advanceMs: number } }>('/_control/clock', ({ body }) => {
    world.advance(body.advanceMs, switches.crowd);
    return { now: new Date(world.now()).toISOString() };
  });
  app.post<{ Body: { on: boolean } }>('/_control/crowd', ({ body }) => {
    switches.crowd = body.on;
    return { on: body.on };
  });
  app.post<{ Body: Record<string, unknown> }>('/_control/flags', ({ body }) => {
    // Merges: names that the body leaves out keep their value. The answer is made into an object
    // because a Map turns into {} in JSON.
    for (const [name, value] of Object.entries(body)) switches.flags.set(name, value);
    return Object.fromEntries(switches.flags);
  });
  app.post<{ Body: { phone: string; severity: string } }>('/_control/risk', ({ body }) => {
    const account = world.accountOfPhone(body.phone);
    if (!account) throw new Refusal(404, 'Nobody has this number.');
    // Kept among the flags under the account's id, so the answer of `/_control/flags` lists it as
    // well.
    switches.flags.set(`risk:${account.id}`, body.severity);
    return { severity: body.severity };
  });

  app.post<{ Body: { phone: string; status: 'approved' | 'rejected' | 'suspended'; reason?: string } }>(
    '/_control/affiliate',
    ({ body: { phone, status, reason = null } }) => {
      const account = world.accountOfPhone(phone);
      if (!account) throw new Refusal(404, 'Nobody has this number.');
      // The reason is written every time, so a call without one resets an earlier reason to null.
      Object.assign(affiliateOf(account), { status, rejectionReason: reason });
      if (status === 'approved')
        world.tellUser({ account, eventType: 'AFFILIATE_APPROVED', market: null, payload: {} });
      return { status };
    },
  );

  app.get<{ Querystring: { destination: string } }>('/_control/code', ({ query }) => ({
    code: sessions.codeFor(query.destination),
  }));
  interface MarketOrder extends Partial<Pick<Market, 'limits' | 'bonusAllowed' | 'automationsEnabled'>> {
    do?: 'suspend' | 'reopen' | 'close' | 'settle' | 'void';
    winner?: Side;
  }
  app.post<{ Params: { marketNo: string }; Body: MarketOrder }>(
    '/_control/markets/:marketNo',
    ({ params, body }) => {
      const market = world.market(params.marketNo);
      // `winner` matters only to "settle". `limits` is taken out of `settings` because assigning
      // it whole would replace the market's limits: with { orderShares: 10 } the other limits
      // would be gone.
      const { do: what, winner = 'yes', limits, ...settings } = body;
      Object.assign(market, settings);
      // Merged field by field, and nothing happens when it is undefined. Settings and limits are
      // in place before the action below runs.
      Object.assign(market.limits, limits);
      // These two need a further argument. The other three names are also the names of methods of
      // the exchange that take just the market, so they are called by name.
      if (what === 'settle') world.exchange.settle(market, winner);
      else if (what === 'void') world.exchange.void(market, 'match_abandoned');
      else if (what) world.exchange[what](market);
      return { status: market.status, limits: market.limits };
    },
  );
};
