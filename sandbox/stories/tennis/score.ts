import type { Random } from '../../random';

export type Games = [number, number];

/** Players who share a court end a level match by a race to ten points instead of a last set. */
const RACE_TO = 10;
const POINTS_AT_ONCE = 3;

/** The sets of a match, and who has won it. */
export class TennisScore {
  readonly sets: Games[] = [[0, 0]];
  /** Points of the tie-breaks, by the place of their set. */
  readonly tiebreaks = new Map<number, Games>();
  winner: 0 | 1 | null = null;
  isRetired = false;

  constructor(
    private readonly random: Random,
    readonly bestOf: 3 | 5,
    private readonly isSingles: boolean,
  ) {}

  get last() {
    return this.sets.at(-1)!;
  }

  private isRace = (at: number) => !this.isSingles && at === this.bestOf - 1;

  isSetOver(at: number) {
    const [a, b] = this.sets[at] ?? [0, 0];
    const high = Math.max(a, b);
    const lead = Math.abs(a - b);
    if (this.isRace(at)) return high >= RACE_TO && lead >= 2;
    return high === 7 || (high === 6 && lead >= 2);
  }

  /** A race counts as one. */
  get gamesPlayed() {
    const counts = this.sets.map(([a, b], at) => (this.isRace(at) ? Number(this.isSetOver(at)) : a + b));
    return counts.reduce((all, games) => all + games, 0);
  }

  setsWon(player: 0 | 1) {
    return this.sets.filter((games, at) => this.isSetOver(at) && games[player] > games[1 - player]!).length;
  }

  /** A game, or some points where only those count. */
  win(player: 0 | 1) {
    const at = this.sets.length - 1;
    if (this.isRace(at)) {
      for (let i = 0; i < POINTS_AT_ONCE && !this.isSetOver(at); i += 1) {
        this.last[this.random.next() < 0.6 ? player : ((1 - player) as 0 | 1)] += 1;
      }
    } else {
      if (Math.min(...this.last) === 6) this.breakTie(at, player);
      this.last[player] += 1;
    }
    if (!this.isSetOver(at)) return;
    for (const one of [0, 1] as const) if (this.setsWon(one) > this.bestOf / 2) this.winner = one;
    if (this.winner === null) this.sets.push([0, 0]);
  }

  /** A player gives up. */
  retire(player: 0 | 1) {
    this.winner = player === 0 ? 1 : 0;
    this.isRetired = true;
  }

  private breakTie(at: number, winner: 0 | 1) {
    const lost = this.random.whole(1, 8);
    const won = Math.max(7, lost + 2);
    this.tiebreaks.set(at, winner === 0 ? [won, lost] : [lost, won]);
  }
}
