/*
 * Reads an account's orders, holdings and ledger and shapes them into rows for profiles,
 * statistics and the trade list. standingOf sums up in paise; statsRow and plHistory give rupees.
 * Followers and copy settings come from circleOf and copyLeaderOf, and profileRow takes its
 * follower counts from countsOf.
 */
import type { Account } from '../accounts';
import { rupees, total } from '../book';
import { circleOf, copyLeaderOf } from '../people';
import type { ListedMarket } from '../world';
import { iso } from './markets';

const DAY_MS = 86_400_000;
/**
 * ALL reaches back without end: now minus Infinity is earlier than every ledger line.
 */
const SPANS_MS: Record<string, number> = { '1D': DAY_MS, '1W': 7 * DAY_MS, '1M': 30 * DAY_MS, ALL: Infinity };

/** How a user has done since a moment, in paise. */
export function standingOf(account: Account, sinceMs = -Infinity) {
  // An order counts from its first matched share, and by when it was placed, not by when it
  // filled.
  const filled = account.orders.filter(({ matched, createdAtMs }) => matched > 0 && createdAtMs >= sinceMs);
  // Voided markets and positions sold before the end stay out of the accuracy.
  const ended = [...account.holdings.values()].filter(({ market, sharesAtEnd }) => {
    // Nothing changes a market after its settlement; its event may go on.
    const { updatedAtMs } = market as ListedMarket;
    return market.status === 'settled' && sharesAtEnd > 0 && updatedAtMs >= sinceMs;
  });
  // A holding that paid out anything is a win. With 2 of 3 won, 666.67 rounds to 667 and gives
  // 66.7; with none ended the answer is null, not a division by zero.
  const won = ended.filter(({ gross }) => gross > 0).length;
  const results = account.ledger.filter(({ atMs }) => atMs >= sinceMs);
  return {
    volume: total(filled.map(({ amount }) => amount)),
    predictions: new Set(filled.map(({ market }) => market)).size,
    accuracyPct: ended.length > 0 ? Math.round((won / ended.length) * 1000) / 10 : null,
    profit: total(results.map(({ profit }) => profit)),
  };
}

export function statsRow(account: Account) {
  const { volume, predictions, accuracyPct } = standingOf(account);
  return { volume: rupees(volume), predictionsCount: predictions, accuracyPct };
}

/** Profit and loss as it added up, in rupees. */
export function plHistory(account: Account, period = 'ALL', now: number) {
  // An unknown period counts as ALL.
  const since = now - (SPANS_MS[period] ?? Infinity);
  const results = account.ledger.filter((line) => line.profit !== 0 && line.atMs >= since);
  let sum = 0;
  // The map also fills sum, which the summary needs afterwards. Profits of 500 and -200 paise give
  // the points 0, 5 and 3, and leave sum at 300.
  const points = [0, ...results.map(({ profit }) => (sum += profit) / 100)];
  // Of what was paid in the markets that it came from.
  const markets = new Set(results.map(({ ref }) => ref.marketNo));
  // Holdings count with all that was bought, even before the period began. A sum of 300 on 2000
  // invested is 15 percent.
  const holdings = [...account.holdings.values()].filter(({ market }) => markets.has(market.marketNo));
  const invested = total(holdings.map(({ bought }) => bought));
  const pct = invested > 0 ? Number(((sum / invested) * 100).toFixed(1)) : null;
  return { period, points, summary: { amount: sum / 100, pct, period } };
}

export const countsOf = (account: Account) => ({
  followerCount: circleOf(account).followers.size,
  followingCount: circleOf(account).following.size,
});

/** A user as somebody else sees them. */
export function profileRow(account: Account, viewer: Account, now: number) {
  const { userNo, username, avatarUrl, bio, createdAtMs, orders } = account;
  const { followers, visitors } = circleOf(account);
  const { optedIn, enabled, commissionBps } = copyLeaderOf(account);
  // Any order of the last seven days makes an active trader, filled or not. Viewers are compared
  // as objects, so a copy of an account would not be recognised.
  return {
    userNo,
    username,
    avatarUrl,
    bio,
    joinedAt: iso(createdAtMs),
    activeTrader: orders.some((order) => order.createdAtMs > now - 7 * DAY_MS),
    ...countsOf(account),
    viewsCount: visitors.size,
    isFollowing: followers.has(viewer),
    isSelf: account === viewer,
    copyLeader: optedIn ? { optedIn, enabled, commissionBps } : null,
  };
}

export const socialRow = (account: Account, viewer: Account) => ({
  userNo: account.userNo,
  username: account.username,
  avatarUrl: account.avatarUrl,
  bio: account.bio,
  isFollowing: circleOf(account).followers.has(viewer),
});

/** The fills of a user, the newest first. */
export function profileTrades(account: Account) {
  const rows = account.orders.flatMap(({ fills, market, side, intent }) => {
    const { title, event, labels, imageUrl } = market as ListedMarket;
    // One trade can be in the lists of two users, so the account's id keeps the row ids apart.
    return fills.map(({ tradeId, atMs, price, shares }) => ({
      tradeId: `${tradeId}-${account.id}`,
      marketTitle: title,
      eventTitle: event.title,
      side: intent,
      outcome: labels[side],
      matchedPrice: rupees(price),
      matchedShares: String(shares),
      imageUrl: imageUrl ?? event.bannerUrl,
      eventType: event.eventType,
      casinoGame: event.isListed ? null : String(event.metadata.game),
      createdAt: iso(atMs),
    }));
  });
  // Works on the texts from iso, so these have to sort as their times do.
  return rows.sort((a, b) => b.createdAt.localeCompare(a.createdAt));
}
