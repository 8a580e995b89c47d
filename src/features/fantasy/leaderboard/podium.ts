import { type FantasyInvestmentStanding, splitPodium } from '../data/investmentLeaderboards';

/** From left to right. */
const PLACES = [2, 1, 3];

/** One person on each step; who shares a rank with them leads the list below. */
export function placePodium(rows: readonly FantasyInvestmentStanding[]) {
  const { podium, rest } = splitPodium(rows);
  const spots = PLACES.flatMap((place) => podium.findLast(({ rank }) => rank === place) ?? []);
  return { spots, below: [...podium.filter((row) => !spots.includes(row)), ...rest] };
}
