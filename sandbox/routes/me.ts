/*
 * Holds what signed-in users read and change about themselves, from profile and preferences to
 * inbox and bookmarks. Each handler first resolves the account through its session and then works
 * on records kept for that account, changing them in place. Some answers, such as the identity and
 * risk states, come from switches whose names contain the account id, with defaults when none is
 * set. Lists are shown newest first and cut into pages after counting.
 */
import type { FastifyRequest } from 'fastify';
import { cut, pageOf, perAccount, type Area } from '../area';
import { Refusal } from '../refusal';
import { noticesOf, type Notice } from '../notices';
import { bookmarksOf } from '../saved';
import { activeMarketRow, iso } from '../wire/markets';
import { countsOf, plHistory, statsRow } from '../wire/people';

interface Preferences {
  locale: string;
  pushEnabled: boolean;
  marketClosingAlerts: boolean;
  marketingSummaries: boolean;
  profilePrivate: boolean;
  emailEnabled: boolean;
  telegramEnabled: boolean;
}
/**
 * Takes a function and not a ready object, so accounts don't share one set of preferences that a
 * change by one user would alter for all. A new preference needs a default here and a rule in the
 * schema of the PATCH route.
 */
export const preferencesOf = perAccount((): Preferences => ({
  locale: 'en',
  pushEnabled: true,
  marketClosingAlerts: true,
  marketingSummaries: false,
  profilePrivate: false,
  emailEnabled: false,
  telegramEnabled: false,
}));
/**
 * Keyed by the push token, so registering a token again replaces its device details and adds no
 * second entry.
 */
const pushTokensOf = perAccount(() => new Map<string, { platform: string; deviceLabel?: string }>());

/** What can be wrong with an account, and to which kind each belongs. The app has a text of its own for most, but not for all. */
const RISK_CHECKS = new Map([
  ['vpn_proxy', 'account_security'],
  ['shared_ip', 'account_security'],
  ['withdraw_rail_mismatch', 'wallet_verification'],
  ['otp_device_mismatch', 'account_security'],
  ['device_switching', 'account_security'],
  ['stolen_session', 'account_security'],
  ['order_velocity', 'trading_safety'],
  ['name_mismatch', 'wallet_verification'],
]);
const HOUR_MS = 3_600_000;

const flag = { type: 'boolean' };

/** The signed-in user's own account: profile, preferences, statistics, inbox and bookmarks. */
export const area: Area = (app, { world, sessions, switches }) => {
  app.get('/v1/me/profile', (request) => {
    const account = sessions.require(request);
    const { id, userNo, username, phone, createdAtMs, avatarUrl, bio } = account;
    const createdAt = iso(createdAtMs);
    // The phone is sent without its first character, or as null when there is none.
    return {
      data: {
        userNo,
        username,
        phone: phone?.slice(1) ?? null,
        createdAt,
        avatarUrl,
        bio,
        kycStatus: switches.flags.get(`identity:${id}`) ?? 0,
        ...countsOf(account),
      },
    };
  });
  // The username pattern allows 4 to 9 letters, digits and underscores, with at most one
  // underscore: ab_1 passes, a_b_c does not. For the other two fields null clears the value, while
  // leaving them out keeps it.
  app.patch<{ Body: { username?: string; avatarUrl?: string | null; bio?: string | null } }>(
    '/v1/me/profile',
    {
      schema: {
        body: {
          type: 'object',
          properties: {
            username: { type: 'string', pattern: '^(?!.*_.*_)[A-Za-z0-9_]{4,9}$' },
            avatarUrl: { type: ['string', 'null'], maxLength: 500 },
            bio: { type: ['string', 'null'], maxLength: 160 },
          },
        },
      },
    },
    (request) => {
      const account = sessions.require(request);
      const { username, avatarUrl = account.avatarUrl, bio = account.bio } = request.body;
      // Sending the present username again is no change and passes, so a client may submit the
      // whole profile form.
      if (username && username !== account.username) {
        if (account.username)
          throw new Refusal(403, 'Your username is set for good.', { code: 'username_set' });
        // Compared without regard to case, so Ravi and ravi can't belong to two accounts.
        const taken = world.accounts.find((one) => one.username?.toLowerCase() === username.toLowerCase());
        if (taken) throw new Refusal(409, 'This username is taken.', { code: 'username_taken' });
        account.username = username;
      }
      // Comes after the username checks, so a refused name leaves the picture and the bio
      // unchanged too.
      Object.assign(account, { avatarUrl, bio });
      return { data: { username: account.username, avatarUrl, bio } };
    },
  );

  app.get('/v1/me/preferences', (request) => ({ ok: true, data: preferencesOf(sessions.require(request)) }));
  // Ruling out additional properties keeps keys that aren't preferences from being merged into the
  // stored object, which is also what the answer shows.
  app.patch<{ Body: Partial<Preferences> }>(
    '/v1/me/preferences',
    {
      schema: {
        body: {
          type: 'object',
          properties: {
            locale: { enum: ['en', 'hi', 'gu'] },
            pushEnabled: flag,
            marketClosingAlerts: flag,
            marketingSummaries: flag,
            profilePrivate: flag,
            emailEnabled: flag,
            telegramEnabled: flag,
          },
          additionalProperties: false,
        },
      },
    },
    (request) => ({ ok: true, data: Object.assign(preferencesOf(sessions.require(request)), request.body) }),
  );

  app.get('/v1/me/stats', (request) => ({ data: statsRow(sessions.require(request)) }));
  app.get<{ Querystring: { period?: string } }>('/v1/me/pl-history', (request) =>
    plHistory(sessions.require(request), request.query.period, world.now()),
  );

  app.get('/v1/me/risk-status', (request) => {
    const { id, createdAtMs } = sessions.require(request);
    // Severity and checks are read from separate switches. When only the severity is set, all
    // known checks are listed; when it is none, the items built below are dropped from the answer.
    const severity = switches.flags.get(`risk:${id}`) ?? 'none';
    const active = severity !== 'none';
    const checks = (switches.flags.get(`checks:${id}`) as readonly string[] | undefined) ?? [
      ...RISK_CHECKS.keys(),
    ];
    // Each item starts an hour after the one before, counted from the creation of the account: the
    // third has its place at 2 and so begins two hours after it. A name missing from RISK_CHECKS
    // falls under trading_safety. With severity review, trading is not affected.
    const items = checks.map((name, place) => ({
      id: `risk-${id}-${name}`,
      category: RISK_CHECKS.get(name) ?? 'trading_safety',
      titleKey: `risk.flag.${name}.title`,
      detailKey: `risk.flag.${name}.detail`,
      since: iso(createdAtMs + place * HOUR_MS),
      affectsTrading: severity !== 'review',
    }));
    return {
      data: { active, severity, supportReference: active ? `VR-${id}` : null, items: active ? items : [] },
    };
  });
  app.post<{ Body: { token: string; platform: string; deviceLabel?: string } }>(
    '/v1/me/push-tokens',
    {
      schema: {
        body: {
          type: 'object',
          required: ['token'],
          properties: { token: { type: 'string', minLength: 1 } },
        },
      },
    },
    (request) => {
      const { token, ...device } = request.body;
      pushTokensOf(sessions.require(request)).set(token, device);
      return { ok: true };
    },
  );
  // Removing a token that isn't registered also answers ok, so a client can repeat the call.
  app.delete<{ Params: { token: string } }>('/v1/me/push-tokens/:token', (request) => {
    pushTokensOf(sessions.require(request)).delete(request.params.token);
    return { ok: true };
  });

  const noticeRow = ({ createdAtMs, readAtMs, ...notice }: Notice) => ({
    ...notice,
    createdAt: iso(createdAtMs),
    readAt: readAtMs === null ? null : iso(readAtMs),
  });
  // There are two separate inboxes: one for notices with the scope fantasy, and one for those
  // without a scope. Any other scope asked for leads to the second.
  const inbox = (request: FastifyRequest) => {
    const wanted = (request.query as { scope?: string }).scope === 'fantasy' ? 'fantasy' : undefined;
    return noticesOf(sessions.require(request)).filter(({ scope }) => scope === wanted);
  };
  app.get('/v1/me/notifications', (request) => {
    const notices = [...inbox(request)].reverse();
    // Counts the whole inbox and not just the page being returned.
    const unreadCount = notices.filter(({ readAtMs }) => readAtMs === null).length;
    return { data: cut(notices, pageOf(request.query)).map(noticeRow), total: notices.length, unreadCount };
  });
  // A notice that was read before keeps its first time. Filtering copies the array but not the
  // notices, so writing to them here changes the stored ones. An empty list, as for an unknown id,
  // still answers ok.
  const read = (notices: Notice[]) => {
    for (const notice of notices) notice.readAtMs ??= world.now();
    return { ok: true };
  };
  app.patch<{ Params: { id: string } }>('/v1/me/notifications/:id/read', (request) =>
    read(noticesOf(sessions.require(request)).filter(({ id }) => id === request.params.id)),
  );
  app.post('/v1/me/notifications/read-all', (request) => read(inbox(request)));

  app.get<{ Querystring: { fields?: string } }>('/v1/me/bookmarks', (request) => {
    // Those of events that ended long ago are forgotten.
    const isKnown = (marketNo: string) => world.markets.has(marketNo);
    // A set keeps the order of insertion, so reversing puts the latest bookmark first. Unknown
    // markets are dropped before counting and paging, so the total fits the list and each row can
    // look up its market.
    const numbers = [...bookmarksOf(sessions.require(request))].filter(isKnown).reverse();
    const page = cut(numbers, pageOf(request.query, 50));
    const isShort = request.query.fields === 'marketNo';
    return {
      data: page.map((marketNo) => (isShort ? { marketNo } : activeMarketRow(world.market(marketNo)))),
      total: numbers.length,
    };
  });
  app.post<{ Params: { marketNo: string } }>('/v1/me/bookmarks/:marketNo', (request) => {
    const account = sessions.require(request);
    bookmarksOf(account).add(world.market(request.params.marketNo).marketNo);
    return { ok: true, isBookmarked: true };
  });
  app.delete<{ Params: { marketNo: string } }>('/v1/me/bookmarks/:marketNo', (request) => {
    // Uses the number as given, without a lookup, so a bookmark can be removed even after its
    // market is gone.
    bookmarksOf(sessions.require(request)).delete(request.params.marketNo);
    return { ok: true, isBookmarked: false };
  });
};
