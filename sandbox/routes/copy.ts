/*
 * Serves both sides of copying: a leader's settings and earnings, and a follower's subscriptions.
 * Settings and subscriptions are live objects reached through the signed-in account, and handlers
 * change them in place. `settings` and `row` then pick what goes out, so that no whole account
 * ends up in an answer. Limits on numbers are held by the request schemas, before a handler runs.
 */
import type { Area } from '../area';
import { Copying } from '../copying';
import {
  copiersOf,
  copyLeaderOf,
  type CopyTerms,
  subscribe,
  subscriptionsOf,
  type Subscription,
} from '../people';
import { notFound, Refusal } from '../refusal';
import { iso } from '../wire/markets';

/**
 * In hundredths of a percent, so 2000 is 20%.
 */
const MOST_COMMISSION_BPS = 2000;
/**
 * Shared by creating and changing. Creating requires every key of this object, and changing
 * requires none, so a field added here becomes mandatory for new subscriptions at once.
 */
const terms = {
  mirrorBps: { type: 'integer', minimum: 1, maximum: 10_000 },
  maxNotionalMinor: { type: 'integer', minimum: 100 },
  eventTypes: { type: 'array', items: { type: 'string' }, maxItems: 20 },
  enabled: { type: 'boolean' },
};
const body = (required: string[], properties: object) => ({
  schema: { body: { type: 'object', required, properties } },
});

/** Copying other users' orders, and being copied for a share of what others win by it. */
export const area: Area = (app, { world, sessions }) => {
  // Made for what its constructor does with the world; the instance is not kept here.
  new Copying(world);

  // Names the three fields one by one, which keeps `earned` out of this answer.
  const settings = ({ enabled, commissionBps, optedIn }: ReturnType<typeof copyLeaderOf>) => {
    return { enabled, commissionBps, optedIn };
  };
  app.get('/v1/copy/leader', (request) => settings(copyLeaderOf(sessions.require(request))));
  app.patch<{ Body: { enabled: boolean; commissionBps: number } }>(
    '/v1/copy/leader',
    body(['enabled', 'commissionBps'], {
      enabled: { type: 'boolean' },
      commissionBps: { type: 'integer', minimum: 0, maximum: MOST_COMMISSION_BPS },
    }),
    (request) => {
      const { enabled, commissionBps } = request.body;
      const leader = copyLeaderOf(sessions.require(request));
      // Changes the leader's own record and returns it. `optedIn` becomes true even when `enabled`
      // is false: it tells that a choice was made, and no route here takes it back.
      return settings(Object.assign(leader, { enabled, commissionBps, optedIn: true }));
    },
  );
  app.get('/v1/copy/leader/stats', (request) => {
    const account = sessions.require(request);
    const { earned } = copyLeaderOf(account);
    return { totalCopiers: [...copiersOf(world, account)].length, totalCommissionMinor: earned };
  });

  // Takes `leader` out because it is a whole account, and gives only its number and name. Whatever
  // else a subscription holds goes out as it is.
  const row = ({ leader, createdAtMs, ...subscription }: Subscription) => ({
    ...subscription,
    leaderUserNo: leader.userNo,
    leaderUsername: leader.username,
    createdAt: iso(createdAtMs),
  });
  type OfSubscription = { Params: { id: string }; Body: Partial<CopyTerms> };
  // Searches only the caller's own subscriptions, so somebody else's id is answered like an
  // unknown one. The map comes back too, since it is keyed by leader and deleting needs it.
  const own = (request: Parameters<typeof sessions.require>[0] & { params: { id: string } }) => {
    const subscriptions = subscriptionsOf(sessions.require(request));
    const subscription = [...subscriptions.values()].find(({ id }) => id === request.params.id);
    if (!subscription) throw notFound('Subscription');
    return { subscriptions, subscription };
  };

  app.get('/v1/copy/subscriptions', (request) =>
    [...subscriptionsOf(sessions.require(request)).values()].map(row),
  );
  app.post<{ Body: CopyTerms & { leaderUserNo: string } }>(
    '/v1/copy/subscriptions',
    body(['leaderUserNo', ...Object.keys(terms)], { leaderUserNo: { type: 'string' }, ...terms }),
    (request) => {
      const account = sessions.require(request);
      const { leaderUserNo, mirrorBps, maxNotionalMinor, eventTypes, enabled } = request.body;
      const leader = world.accounts.find(({ userNo }) => userNo === leaderUserNo);
      // One's own number is answered like an unknown one, so nobody can copy themselves.
      if (!leader || leader === account) throw notFound('Trader');
      // Those who copy already may change their terms, also when no new ones are taken.
      if (!subscriptionsOf(account).has(leader) && !copyLeaderOf(leader).enabled)
        throw new Refusal(409, 'This trader takes no copiers right now.', { code: 'not_accepting' });
      const chosen = { mirrorBps, maxNotionalMinor, eventTypes, enabled };
      return row(subscribe(account, leader, chosen, world.now()));
    },
  );
  app.patch<OfSubscription>('/v1/copy/subscriptions/:id', body([], terms), (request) => {
    const { subscription } = own(request);
    // What the body leaves out keeps its value: { enabled: false } on a subscription with
    // `mirrorBps` 5000 leaves the 5000. Only the four terms are then picked, so a body that also
    // names `id` or `leader` cannot change those.
    const { mirrorBps, maxNotionalMinor, eventTypes, enabled } = { ...subscription, ...request.body };
    return row(Object.assign(subscription, { mirrorBps, maxNotionalMinor, eventTypes, enabled }));
  });
  app.delete<OfSubscription>('/v1/copy/subscriptions/:id', (request) => {
    const { subscriptions, subscription } = own(request);
    subscriptions.delete(subscription.leader);
    return { ok: true };
  });
};
