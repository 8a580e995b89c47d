export interface PrizeRow {
  rankFrom: number;
  rankTo: number;
  amountMinor: number;
}
export interface PrizeTable {
  prizePoolMinor: number;
  firstPrizeMinor: number;
  winnerCount: number;
  rows: PrizeRow[];
}

type Part = [upTo: number, part: number];

/** Ranks and the part of the pool that they share; the last one reaches to the last who wins. */
const few = (winners: number): Part[] => [
  [1, 0.35],
  [2, 0.2],
  [3, 0.13],
  [Number.POSITIVE_INFINITY, Math.min(0.32, 0.1 * (winners - 3))],
];
const MANY: Part[] = [
  [1, 0.3],
  [2, 0.14],
  [3, 0.08],
  [10, 0.16],
  [Number.POSITIVE_INFINITY, 0.32],
];
/** From so many winners on, those behind the tenth still win less than the tenth. */
const MANY_WINNERS = 30;
const RUPEE = 100;
const WINNERS = 0.4;

/** Who wins what when so many share a pool, in whole rupees; what is advertised is what the rows add up to. */
export function prizesOf(pool: number, entries: number, winnerTakesAll: boolean): PrizeTable {
  const winners = winnerTakesAll ? 1 : Math.max(1, Math.floor(entries * WINNERS));
  const rows: PrizeRow[] = [];
  if (pool > 0 && entries > 0) {
    let rankFrom = 1;
    const parts = winners < MANY_WINNERS ? few(winners) : MANY;
    const won = parts.slice(0, Math.min(winners, parts.length));
    const shared = won.reduce((total, [, part]) => total + part, 0);
    for (const [upTo, part] of won) {
      const rankTo = Math.min(upTo, winners);
      if (rankFrom > winners) break;
      const share = part / shared;
      const amountMinor = Math.floor((pool * share) / (rankTo - rankFrom + 1) / RUPEE) * RUPEE;
      if (amountMinor > 0) rows.push({ rankFrom, rankTo, amountMinor });
      rankFrom = rankTo + 1;
    }
  }
  const sumOf = ({ rankFrom, rankTo, amountMinor }: PrizeRow) => (rankTo - rankFrom + 1) * amountMinor;
  return {
    prizePoolMinor: rows.reduce((total, row) => total + sumOf(row), 0),
    firstPrizeMinor: rows[0]?.amountMinor ?? 0,
    winnerCount: rows.at(-1)?.rankTo ?? 0,
    rows,
  };
}

/** What each of the places from a rank on wins; those who share a rank share what its places win. */
export function prizeOf(rows: PrizeRow[], rank: number, sharedBy: number): number {
  let total = 0;
  for (let place = rank; place < rank + sharedBy; place += 1)
    total += rows.find(({ rankFrom, rankTo }) => place >= rankFrom && place <= rankTo)?.amountMinor ?? 0;
  return Math.floor(total / sharedBy);
}

/** Ranks of figures that are sorted already: equal ones share theirs. */
export function ranksOf(sorted: number[]): { rank: number; sharedBy: number }[] {
  return sorted.map((figure) => ({
    rank: sorted.indexOf(figure) + 1,
    sharedBy: sorted.lastIndexOf(figure) - sorted.indexOf(figure) + 1,
  }));
}
