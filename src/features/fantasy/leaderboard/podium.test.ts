/*
 * Checks that placePodium fills the steps from left to right and keeps everyone it leaves off them
 * in the list.
 */
import type { FantasyInvestmentStanding } from '../data/investmentLeaderboards';
import { placePodium } from './podium';

/**
 * The first character is the rank, so "2b" is a second person at rank 2.
 */
const standing = (name: string): FantasyInvestmentStanding => ({
  rank: Number(name[0]),
  userId: name,
  displayName: name,
  avatarUrl: null,
  investedMinor: 0,
  prizeMinor: 0,
});

test.each([
  ['1a 2a 3a 4a', '2a 1a 3a', '4a'],
  ['1a 1b 3a 4a', '1b 3a', '1a 4a'],
  ['1a 2a 2b 2c 5a', '2c 1a', '2a 2b 5a'],
  ['4a 5a', '', '4a 5a'],
])('of %s nobody is lost', (ranked, onSteps, inList) => {
  // For "1a 1b 3a 4a" the last of the two firsts, 1b, takes the step, and 1a leads the list ahead
  // of 4a.
  const { spots, below } = placePodium(ranked.split(' ').map(standing));
  const names = (rows: FantasyInvestmentStanding[]) => rows.map(({ userId }) => userId).join(' ');
  expect([names(spots), names(below)]).toEqual([onSteps, inList]);
});
