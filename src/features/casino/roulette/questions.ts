import type { DisplayMarket } from '@/market/types';

const PAIRS = [
  ['Red vs Black', 'roulette_red', 'Red', 'roulette_black', 'Black'],
  ['Even vs Odd', 'roulette_even', 'Even', 'roulette_odd', 'Odd'],
  ['Low vs High', 'roulette_low', 'Low', 'roulette_high', 'High'],
] as const;
const DOZENS = ['roulette_1st_dozen', 'roulette_2nd_dozen', 'roulette_3rd_dozen'];
const KNOWN = [...DOZENS, ...PAIRS.flatMap(([, left, , right]) => [left, right])] as readonly string[];

export interface QuestionPair {
  title: string;
  left: DisplayMarket;
  right: DisplayMarket;
  labels: { left: string; right: string };
}

export interface RouletteQuestions {
  /** Two questions that share a row: red or black. */
  pairs: QuestionPair[];
  dozens: DisplayMarket[];
  others: DisplayMarket[];
}

/** How the questions of a round are laid out. Half a pair has no row; the table's fields still open it. */
export function layOutQuestions(markets: readonly DisplayMarket[]): RouletteQuestions {
  const find = (slug: string) => markets.find(({ categorySlug }) => categorySlug === slug);
  const isFound = (market: DisplayMarket | undefined): market is DisplayMarket => market !== undefined;
  return {
    pairs: PAIRS.flatMap(([title, leftSlug, leftLabel, rightSlug, rightLabel]) => {
      const [left, right] = [find(leftSlug), find(rightSlug)];
      return left && right ? [{ title, left, right, labels: { left: leftLabel, right: rightLabel } }] : [];
    }),
    dozens: DOZENS.map(find).filter(isFound),
    others: markets.filter(({ categorySlug }) => !KNOWN.includes(categorySlug ?? '')),
  };
}
