/*
 * Runs one contest of a match from entry to payout: it takes entries and fees, fills other places
 * with invented strangers, ranks everybody by points, and gives out prizes or refunds. Joining
 * adds a pending entry, whose payment is decided at once or by a later step. When the match is
 * over or the contest is called off, a step settles it a single time. Status, free places and
 * prizes are worked out on each reading from the clock, the match and the entries.
 */
import type { Account } from '../accounts';
import { noticesOf } from '../notices';
import { hash } from '../random';
import { Refusal } from '../refusal';
import type { World } from '../world';
import type { FantasyMatch, Lineup, SavedTeam } from './match';
import { prizeOf, prizesOf, ranksOf, type PrizeTable } from './prizes';

export interface ContestType {
  key: string;
  name: string;
  shortName: string;
  sortOrder: number;
  imageUrl: string;
}

/** How the fee of an entry is taken. "late" takes a moment, "declined" fails, "never" leaves it open. */
export type Payment = 'atOnce' | 'late' | 'declined' | 'never';

export interface ContestPlan {
  name: string;
  type: ContestType | null;
  size: string;
  fee: number;
  capacity: number;
  maxEntries: number | null;
  /** The prizes grow with the entries; else they are promised, however few come. */
  flexible: boolean;
  /** The part of the places that others have taken when the match begins. */
  fills: number;
  payment: Payment;
}

/**
 * Starts as pending_payment. The payment makes it paid or rejected; settling voids what is still
 * pending, and a refund voids what was paid. The prize stays 0 until the payout.
 */
export interface Entry {
  entryNo: string;
  account: Account;
  team: SavedTeam;
  status: 'pending_payment' | 'paid' | 'rejected' | 'voided';
  atMs: number;
  /** When the payment is decided; null when it is, or never will be. */
  decidedAtMs: number | null;
  prize: number;
}

interface Standing {
  entryNo: string;
  displayName: string;
  avatarUrl: string | null;
  teamLabel: string;
  lineup: Lineup;
  points: number;
  rank: number | null;
  prize: number;
  /** Null for one of the crowd. */
  entry: Entry | null;
}

const HOUSE_PART = 0.15;
const OPENS_MS = 8 * 3_600_000;
const LATE_MS = 4000;
const DECLINED_MS = 2500;
const FIRST = 'Aarav Diya Ishaan Kavya Manav Neha Omkar Pooja Rohan Sneha Tara Vivek Zoya'.split(' ');
const LAST = 'Rao Patel Iyer Khan Das Joshi Gill Menon Bose Shetty Nair'.split(' ');

/** Somebody who plays here, always the same one for a number. */
export function strangerOf(seed: string) {
  // Different parts of one hash choose the two names. 13 and 11 are the lengths of the lists, so
  // they must change together with them.
  const number = hash(seed);
  const name = `${FIRST[number % 13]}${LAST[(number >>> 5) % 11]}${number % 7 === 0 ? number % 97 : ''}`;
  return { displayName: name, avatarUrl: number % 3 === 0 ? `/pictures/face/${name}.svg` : null };
}

export const nameOf = ({ username, userNo }: Account) => username ?? userNo;

export class Contest {
  readonly entries: Entry[] = [];
  /** Set by hand: everybody has come, or it is called off. */
  isFilled = false;
  isCancelled = false;
  private isSettled = false;
  private lastEntry = 0;
  private ranked: { at: string; rows: Standing[] } | null = null;

  constructor(
    private readonly world: World,
    readonly match: FantasyMatch,
    readonly contestNo: string,
    readonly plan: ContestPlan,
  ) {}

  get title() {
    const [home, away] = this.match.fixture.teams;
    return `${home.short} vs ${away.short} · ${this.plan.name}`;
  }
  /**
   * A pending entry holds its place as a paid one does; a rejected or voided one gives it back.
   */
  get active() {
    return this.entries.filter(({ status }) => status === 'pending_payment' || status === 'paid');
  }

  /** The others: the nearer the start, the more of them. A place is left until it is filled by hand. */
  get strangers(): number {
    const { capacity, fills } = this.plan;
    // Halfway through the eight hours before the start this is 0.5, so 100 places with fills at
    // 0.8 have 40 strangers. Before those hours it is negative, and the floor of 0.05 leaves 4.
    const gone = 1 - (this.match.startsAtMs - this.world.now()) / OPENS_MS;
    const part = this.isFilled ? 1 : fills * Math.min(1, Math.max(0.05, gone));
    // Strangers don't push out an entry that holds a place. With no such entry they leave one
    // place open; a first entry may take it and make the contest full.
    const most = Math.min(capacity - this.active.length, this.isFilled ? capacity : capacity - 1);
    return Math.min(most, Math.round(capacity * part));
  }
  get spotsLeft() {
    return this.plan.capacity - this.active.length - this.strangers;
  }
  get status() {
    // Asked before isOver, because a match called off has a result too and would pass for
    // completed.
    if (this.isCancelled || this.match.status === 'cancelled') return 'cancelled';
    if (this.match.isOver) return 'completed';
    return this.match.isLocked ? 'live' : 'upcoming';
  }
  get displayStatus() {
    if (this.status !== 'upcoming') return 'closed';
    return this.spotsLeft > 0 ? 'open' : 'full';
  }

  get max(): PrizeTable {
    return this.prizesFor(this.plan.capacity);
  }
  get current(): PrizeTable {
    return this.plan.flexible ? this.prizesFor(this.plan.capacity - this.spotsLeft) : this.max;
  }
  /**
   * Of 100 entries at 4900 the house keeps 15 percent of 490,000, which leaves 416,500 for the
   * prizes.
   */
  private prizesFor(entries: number) {
    const { fee, capacity } = this.plan;
    return prizesOf(fee * entries * (1 - HOUSE_PART), entries, capacity <= 5);
  }

  join(account: Account, teamNo: string | undefined): Entry {
    const { match, plan, active } = this;
    if (!teamNo) throw new Refusal(400, 'teamNo required');
    if (match.isLocked) {
      throw new Refusal(409, 'The match has started, so teams and contest entries are locked.');
    }
    if (this.status !== 'upcoming') throw new Refusal(409, 'Contest is not open');
    const team = match.savedBy(account).find((one) => one.teamNo === teamNo);
    if (!team) throw new Refusal(404, 'Team not found');
    // Taken from the active entries, so a rejected payment neither uses up the cap nor keeps the
    // team from trying again.
    const own = active.filter((entry) => entry.account === account);
    // Compared by identity, which holds after an edit because saving changes the known team object
    // in place.
    if (own.some((entry) => entry.team === team)) throw new Refusal(409, 'Team already joined');
    if (plan.maxEntries !== null && own.length >= plan.maxEntries)
      throw new Refusal(409, 'Entry cap reached');
    if (this.spotsLeft <= 0) throw new Refusal(409, 'Contest is full');
    this.lastEntry += 1;
    const atMs = this.world.now();
    // Infinity is later than any clock, so a payment that never comes stays pending until the
    // contest is settled.
    const entry: Entry = {
      entryNo: `${this.contestNo}-${this.lastEntry}`,
      account,
      team,
      status: 'pending_payment',
      atMs,
      decidedAtMs: atMs + { atOnce: 0, late: LATE_MS, declined: DECLINED_MS, never: Infinity }[plan.payment],
      prize: 0,
    };
    this.entries.push(entry);
    // Who can't pay hears of it a moment later, from the bank.
    if (plan.payment === 'atOnce' && account.available.deposited < plan.fee)
      entry.decidedAtMs = atMs + DECLINED_MS;
    // The entry must already be in the list that this goes through, so that a fee due at once is
    // decided before the caller sees it. An account that was short is looked at again 2500 ms
    // later, and a deposit made meanwhile lets it pay.
    this.takePayments(atMs);
    return entry;
  }

  swap(account: Account, entryNo: string, teamNo: string): Entry {
    const { match } = this;
    if (match.isLocked) throw new Refusal(409, 'Lineups for this match are locked');
    const entry = this.entries.find((one) => one.entryNo === entryNo && one.account === account);
    if (!entry) throw new Refusal(404, 'Entry not found');
    if (!this.active.includes(entry)) throw new Refusal(409, 'Entry is closed');
    const team = match.savedBy(account).find((one) => one.teamNo === teamNo);
    if (!team) throw new Refusal(404, 'Team not found');
    const isTaken = this.active.some((one) => one !== entry && one.account === account && one.team === team);
    if (isTaken) throw new Refusal(409, 'Team already joined');
    entry.team = team;
    // The key of the kept rows doesn't contain the teams, so they would go on showing the old one.
    this.ranked = null;
    return entry;
  }

  step(now: number) {
    // Comes before settling, so that a payment due by now is decided and not voided.
    this.takePayments(now);
    if (this.isSettled) return;
    const { match, plan } = this;
    // A contest for two needs both; if a place is free at the start, it is called off and a paid
    // fee goes back.
    const isTooEmpty = match.isLocked && plan.capacity === 2 && this.spotsLeft > 0;
    if (isTooEmpty) this.isCancelled = true;
    if (this.status === 'cancelled') return this.settle(() => this.refund());
    if (match.isOver) this.settle(() => this.payPrizes());
  }

  /** Everybody's place. Before the start nobody has one. */
  standings(): Standing[] {
    const { match, strangers } = this;
    const paid = this.entries.filter(({ status }) => status === 'paid');
    // Rows are reused while this key stays the same. A ball bowled, a result, another paid entry
    // or another stranger makes a new list.
    const at = [match.isLocked, strangers, paid.length, match.points.size].join();
    const score = match.fixture.scorecard;
    const version = `${at} ${score.deliveries.length} ${score.result?.note}`;
    if (this.ranked?.at === version) return this.ranked.rows;
    const { crowdTeams } = match;
    const crowd = Array.from({ length: strangers }, (_, i) => ({
      ...strangerOf(`${this.contestNo} ${i}`),
      entryNo: `${this.contestNo}-s${i}`,
      teamLabel: `T${1 + (i % 3 === 0 ? i % 5 : 0)}`,
      lineup: crowdTeams[hash(`${this.contestNo} team ${i}`) % crowdTeams.length]!,
      entry: null,
    }));
    const people = paid.map((entry) => ({
      displayName: nameOf(entry.account),
      avatarUrl: entry.account.avatarUrl,
      entryNo: entry.entryNo,
      teamLabel: entry.team.label,
      lineup: entry.team,
      entry,
    }));
    const all = [...people, ...crowd].map((one) => ({ ...one, points: match.pointsOf(one.lineup) }));
    const sorted = match.isLocked ? all.sort((a, b) => b.points - a.points) : all;
    const ranks = ranksOf(sorted.map(({ points }) => points));
    const { rows: prizes } = this.current;
    // While it is played, what the place would win.
    const isWinning = ({ points }: { points: number }) =>
      this.status === 'completed' || (this.status === 'live' && points > 0);
    // While everybody stands at 0 they would all share the first rank, so in play a prize is shown
    // only to those with points. Once completed, 0 points can win too.
    const rows = sorted.map((one, i) => ({
      ...one,
      rank: match.isLocked ? ranks[i]!.rank : null,
      prize: isWinning(one) ? prizeOf(prizes, ranks[i]!.rank, ranks[i]!.sharedBy) : 0,
    }));
    this.ranked = { at: version, rows };
    return rows;
  }

  private takePayments(now: number) {
    const { fee, payment } = this.plan;
    for (const entry of this.entries) {
      if (entry.status !== 'pending_payment' || (entry.decidedAtMs ?? 0) > now) continue;
      entry.decidedAtMs = null;
      // Only the deposited balance pays a fee, and it is read anew for each entry, so money for
      // one fee doesn't pay two that fall due together.
      const canPay = payment !== 'declined' && entry.account.available.deposited >= fee;
      entry.status = canPay ? 'paid' : 'rejected';
      if (canPay && fee > 0) this.world.accounts.debit(entry.account, fee, this.line('FANTASY_ENTRY', entry));
    }
  }

  private line(txType: string, { entryNo }: Entry) {
    return { category: 'trade', txType, label: this.title, meta: { contestNo: this.contestNo, entryNo } };
  }

  private settle(pay: () => void) {
    this.isSettled = true;
    // Nothing was debited for these, so they need no refund.
    for (const entry of this.entries) if (entry.status === 'pending_payment') entry.status = 'voided';
    pay();
    this.ranked = null;
  }

  /**
   * Voiding also takes the entry out of the tournament boards, which count paid ones. Free entries
   * are voided without a ledger line or a notice.
   */
  private refund() {
    const { accounts } = this.world;
    for (const entry of this.entries) {
      if (entry.status !== 'paid') continue;
      entry.status = 'voided';
      if (this.plan.fee === 0) continue;
      accounts.credit(entry.account, this.plan.fee, this.line('FANTASY_REFUND', entry));
      this.tell(entry, 'Contest called off', 'Your entry fee is back in your wallet.');
    }
  }

  private payPrizes() {
    if (this.entries.length === 0) return;
    const { accounts } = this.world;
    for (const { entry, prize, rank } of this.standings()) {
      if (!entry) continue;
      entry.prize = prize;
      if (prize === 0) continue;
      accounts.credit(entry.account, prize, this.line('FANTASY_PRIZE', entry));
      entry.account.winnings += prize;
      this.tell(entry, 'You won', `₹${prize / 100} for rank ${rank}.`);
    }
  }

  private tell({ account, entryNo }: Entry, title: string, body: string) {
    noticesOf(account).push({
      id: `fantasy-${entryNo}`,
      title,
      body: `${body} ${this.title}`,
      icon: 'award',
      tint: 'brand',
      scope: 'fantasy',
      createdAtMs: this.world.now(),
      readAtMs: null,
      marketTitle: null,
      metadata: { eventType: 'FANTASY_CONTEST' },
    });
  }
}
