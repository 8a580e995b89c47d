/*
 * Ranks accounts by the fees they paid for one tournament's contests within a span of time, and
 * pays the top forty some hours after it ends. The rows are built afresh from the contests at each
 * call, with invented strangers mixed in, so what is shown and what is paid come from the same
 * calculation. The clock takes a board from live to ended, and a later step pays it once.
 */
import type { Account } from '../accounts';
import { hash } from '../random';
import type { World } from '../world';
import { nameOf, strangerOf, type Contest } from './contest';
import { prizeOf, ranksOf } from './prizes';

interface Tier {
  fromRank: number;
  toRank: number;
  amountMinor: number;
}

const HOUR_MS = 3_600_000;
const DAY_MS = 24 * HOUR_MS;
/** The figures are checked before anybody is paid. */
const PAID_AFTER_MS = 6 * HOUR_MS;

/**
 * Both ranks of a tier count, and the amount in paisa is for each place: ranks 4 to 10 are 7
 * places and 350,000. The whole table comes to 2,400,000.
 */
const TIERS: Tier[] = [
  { fromRank: 1, toRank: 1, amountMinor: 1_000_000 },
  { fromRank: 2, toRank: 2, amountMinor: 500_000 },
  { fromRank: 3, toRank: 3, amountMinor: 250_000 },
  { fromRank: 4, toRank: 10, amountMinor: 50_000 },
  { fromRank: 11, toRank: 40, amountMinor: 10_000 },
];

/** Ranks people by the fees that they have paid in a tournament's contests. */
export class Board {
  private isPaid = false;

  constructor(
    private readonly world: World,
    private readonly contests: () => Iterable<Contest>,
    readonly id: string,
    readonly tournament: string,
    readonly startsAtMs: number,
    readonly endsAtMs: number,
    private readonly strangers: number,
  ) {}

  get status() {
    if (this.world.now() < this.endsAtMs) return 'live';
    return this.isPaid ? 'paid' : 'ended';
  }

  step(now: number) {
    // Without the flag, further steps would credit the winners again.
    if (this.isPaid || now < this.endsAtMs + PAID_AFTER_MS) return;
    for (const { account, prizeMinor } of this.rows()) {
      if (!account || prizeMinor === 0) continue;
      const txType = 'FANTASY_LEADERBOARD_PRIZE';
      this.world.accounts.credit(account, prizeMinor, { category: 'trade', txType, label: this.title });
      account.winnings += prizeMinor;
    }
    this.isPaid = true;
  }

  get title() {
    return `${this.tournament} leaderboard`;
  }

  about() {
    const amounts = TIERS.map(({ fromRank, toRank, amountMinor }) => (toRank - fromRank + 1) * amountMinor);
    return {
      id: this.id,
      title: this.title,
      tournamentName: this.tournament,
      startsAt: new Date(this.startsAtMs).toISOString(),
      endsAt: new Date(this.endsAtMs).toISOString(),
      status: this.status,
      prizeTiers: TIERS,
      totalPrizePoolMinor: amounts.reduce((total, amount) => total + amount, 0),
    };
  }

  rows() {
    const invested = new Map<Account, number>();
    for (const { match, entries, plan } of this.contests()) {
      if (match.tournament !== this.tournament) continue;
      for (const { account, status, atMs } of entries) {
        // A refunded entry is voided and so no longer counts, and neither do free contests. The
        // start belongs to the span, the end does not.
        if (status !== 'paid' || plan.fee === 0 || atMs < this.startsAtMs || atMs >= this.endsAtMs) continue;
        invested.set(account, (invested.get(account) ?? 0) + plan.fee);
      }
    }
    const people = [...invested].map(([account, investedMinor]) => ({
      userId: account.userNo,
      displayName: nameOf(account),
      avatarUrl: account.avatarUrl,
      investedMinor,
      account,
    }));
    // The hashed text is fixed, so a stranger keeps name and sum from call to call. The first has
    // 60 to 65 entries, which is 294,000 to 318,500 paisa.
    const crowd = Array.from({ length: this.strangers }, (_, i) => ({
      userId: `S${this.id}${i}`,
      ...strangerOf(`${this.id} ${i}`),
      // In whole entries of the usual contest, so that some share a rank.
      investedMinor: 4900 * Math.max(1, Math.round(60 / (i + 1)) + (hash(`${this.id} ${i}`) % 6)),
      account: null,
    }));
    // ranksOf gets the sums in falling order, and its results are matched to the rows by index
    // below, so the order must not change in between.
    const sorted = [...people, ...crowd].sort((a, b) => b.investedMinor - a.investedMinor);
    const ranks = ranksOf(sorted.map(({ investedMinor }) => investedMinor));
    const prizes = TIERS.map(({ fromRank, toRank, amountMinor }) => ({
      rankFrom: fromRank,
      rankTo: toRank,
      amountMinor,
    }));
    return sorted.map((row, i) => {
      const { rank, sharedBy } = ranks[i]!;
      return { ...row, rank, prizeMinor: prizeOf(prizes, rank, sharedBy) };
    });
  }
}

/** One that runs, one that has just ended, and one whose winners have their money. */
export function openBoards(world: World, contests: () => Iterable<Contest>): Board[] {
  const now = world.now();
  const board = (id: string, tournament: string, fromMs: number, toMs: number, strangers: number) =>
    new Board(world, contests, id, tournament, now + fromMs, now + toMs, strangers);
  // The third ended 30 hours ago, beyond the 6 hours of checking, so its first step pays it; the
  // second still has 4 hours to wait.
  return [
    board('101', 'Premier T20 League', -3 * DAY_MS, 2 * DAY_MS, 74),
    board('102', 'Champions Cup', -6 * DAY_MS, -2 * HOUR_MS, 31),
    board('103', 'City Clubs Trophy', -9 * DAY_MS, -30 * HOUR_MS, 18),
  ];
}
