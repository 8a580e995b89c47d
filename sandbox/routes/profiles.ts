/*
 * Shows users to one another and ranks them. Most profile routes go through seen, which finds the
 * signed-in viewer and the user in the address and refuses a private profile to others; the rest
 * of the route then works on that pair. Opening a profile also records a visit, which the views
 * list later shows to its owner. The leaderboard is worked out afresh from the accounts at each
 * request.
 */
import type { FastifyRequest } from 'fastify';
import type { Account } from '../accounts';
import { cut, pageOf, type Area } from '../area';
import { rupees, total } from '../book';
import { circleOf, follow, unfollow, visit } from '../people';
import { notFound, Refusal } from '../refusal';
import { closedPosition, isClosed, openPositions } from '../wire/orders';
import { plHistory, profileRow, profileTrades, socialRow, standingOf, statsRow } from '../wire/people';
import { preferencesOf } from './me';

type OfUser = { Params: { userNo: string }; Querystring: { period?: string } };

const DAY_MS = 86_400_000;
const PERIODS_MS: Record<string, number> = { today: DAY_MS, week: 7 * DAY_MS, month: 30 * DAY_MS };
const BINS = 10;

/** Other users: their profiles, who follows whom, and the ranking. */
export const area: Area = (app, { world, sessions }) => {
  // The owner passes whatever the setting is. The account is returned so that the check can stand
  // inside an expression.
  const mustBeOpen = (account: Account, viewer: Account) => {
    if (account !== viewer && preferencesOf(account).profilePrivate)
      throw new Refusal(403, 'This profile is private.', { code: 'profile_private' });
    return account;
  };
  // Finds both users without looking at privacy. Unfollowing uses it directly; routes that show
  // something of the user need seen instead.
  const known = (request: FastifyRequest<OfUser>) => {
    const viewer = sessions.require(request);
    const account = world.accounts.find(({ userNo }) => userNo === request.params.userNo);
    if (!account) throw notFound('User');
    return { viewer, account };
  };
  /** The user of the address, as the signed-in one may see them. */
  const seen = (request: FastifyRequest<OfUser>) => {
    const { viewer, account } = known(request);
    return { viewer, account: mustBeOpen(account, viewer) };
  };
  // Shared by both ways of finding a profile. Looking at one's own is not recorded as a visit.
  const open = (account: Account, viewer: Account) => {
    if (account !== viewer) visit(viewer, account);
    return { data: profileRow(account, viewer, world.now()) };
  };

  app.get<OfUser>('/v1/profiles/:userNo', (request) => {
    const { account, viewer } = seen(request);
    return open(account, viewer);
  });
  app.get<{ Params: { username: string } }>('/v1/profiles/by-username/:username', (request) => {
    const viewer = sessions.require(request);
    // Both sides are lowered, so the case of the name does not matter; accounts without a username
    // never match.
    const wanted = request.params.username.toLowerCase();
    const account = world.accounts.find(({ username }) => username?.toLowerCase() === wanted);
    if (!account) throw notFound('User');
    return open(mustBeOpen(account, viewer), viewer);
  });

  app.post<OfUser>('/v1/profiles/:userNo/follow', (request) => {
    const { account, viewer } = seen(request);
    if (account === viewer)
      throw new Refusal(400, 'You cannot follow yourself.', { code: 'invalid_request' });
    // The message goes out just when follow returns true, while the answer is the same either way.
    if (follow(viewer, account)) {
      const payload = { followerUserNo: viewer.userNo, followerUsername: viewer.username };
      world.tellUser({ account, eventType: 'USER_FOLLOWED', market: null, payload });
    }
    return { data: { following: true } };
  });
  app.delete<OfUser>('/v1/profiles/:userNo/follow', (request) => {
    // Also one who has since closed the profile to others.
    const { account, viewer } = known(request);
    unfollow(viewer, account);
    return { data: { following: false } };
  });

  for (const kind of ['followers', 'following', 'views'] as const) {
    app.get<OfUser>(`/v1/profiles/:userNo/${kind}`, (request) => {
      const { account, viewer } = seen(request);
      if (kind === 'views' && account !== viewer)
        throw new Refusal(403, 'Only the user sees who has looked.', { code: 'forbidden' });
      // The list "views" is kept under the name visitors. It is copied before the reverse, which
      // would otherwise work on an array in place, and the copy also gives the length for the
      // total.
      const people = [...circleOf(account)[kind === 'views' ? 'visitors' : kind]].reverse();
      const page = pageOf(request.query, 50);
      return { data: cut(people, page).map((one) => socialRow(one, viewer)), ...page, total: people.length };
    });
  }

  app.get<OfUser>('/v1/profiles/:userNo/stats', (request) => ({ data: statsRow(seen(request).account) }));
  app.get<OfUser>('/v1/profiles/:userNo/pl-history', (request) =>
    plHistory(seen(request).account, request.query.period, world.now()),
  );
  app.get<OfUser>('/v1/profiles/:userNo/positions', (request) => {
    return { positions: [...seen(request).account.holdings.values()].flatMap(openPositions) };
  });
  app.get<OfUser>('/v1/profiles/:userNo/closed', (request) => {
    const positions = [...seen(request).account.holdings.values()].filter(isClosed).map(closedPosition);
    // The amounts in the rows are text, so they are made numbers before adding and text with two
    // decimals after.
    const sum = (key: 'totalInvested' | 'totalReturns') =>
      total(positions.map((row) => Number(row[key]))).toFixed(2);
    return {
      positions: positions.reverse(),
      summary: { totalInvested: sum('totalInvested'), totalReturns: sum('totalReturns') },
    };
  });
  app.get<OfUser>('/v1/profiles/:userNo/trades', (request) => {
    const trades = profileTrades(seen(request).account);
    const page = pageOf(request.query, 50);
    return { data: cut(trades, page), ...page, total: trades.length };
  });

  app.get<{ Querystring: { period?: string; sort?: string } }>('/v1/leaderboard', (request) => {
    const viewer = sessions.require(request);
    const { period = 'all', sort = 'accuracy' } = request.query;
    // A period that is not in the table, "all" among them, gives minus infinity here, so no time
    // is too early.
    const since = world.now() - (PERIODS_MS[period] ?? Infinity);
    const key = sort === 'volume' ? 'volume' : sort === 'pnl' ? 'profit' : 'accuracyPct';
    // Crowd accounts, private profiles and users without volume in the period are left out. The
    // two sorts belong together: sorting is stable, so the earlier order by volume decides between
    // users who are equal in the chosen key. A missing value counts as -1, which puts an unknown
    // accuracy below 0 percent.
    const ranked = [...world.accounts.all.values()]
      .filter((account) => !account.crowd && !preferencesOf(account).profilePrivate)
      .map((account) => ({ account, ...standingOf(account, since) }))
      .filter(({ volume }) => volume > 0)
      .sort((a, b) => b.volume - a.volume)
      .sort((a, b) => (b[key] ?? -1) - (a[key] ?? -1));
    const row = ({ account, volume, accuracyPct, profit }: (typeof ranked)[number]) => ({
      userNo: account.userNo,
      username: account.username,
      avatarUrl: account.avatarUrl,
      accuracyPct,
      volume: rupees(volume),
      pnl: rupees(profit),
    });
    // The viewer may be missing from the ranking, for one by having a private profile. The place
    // is then -1, and rank, topPercent and yourBinIndex become null, though the viewer's own
    // figures are still sent.
    const place = ranked.findIndex(({ account }) => account === viewer);
    const you = row({ account: viewer, ...standingOf(viewer, since) });
    // Spreads the places evenly over the ten bins: of 25 users, index 7 falls into bin 2. With
    // nobody ranked it is not called, so there is no division by zero.
    const binOf = (index: number) => Math.floor((index * BINS) / ranked.length);
    // The percentage is rounded up, so the first of 8 users is in the top 13 percent and nobody
    // gets 0.
    return {
      entries: cut(ranked, pageOf(request.query)).map((one, i) => ({ rank: i + 1, ...row(one) })),
      you: {
        ...you,
        rank: place < 0 ? null : place + 1,
        topPercent: place < 0 ? null : Math.ceil(((place + 1) / ranked.length) * 100),
      },
      activeTraders: ranked.length,
      distribution: {
        bins: Array.from({ length: BINS }, (_, bin) => ranked.filter((_one, i) => binOf(i) === bin).length),
        yourBinIndex: place < 0 ? null : binOf(place),
      },
    };
  });
};
