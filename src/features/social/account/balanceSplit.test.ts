/*
 * Checks how a balance is divided into deposit, winnings and bonus, including unknown and negative
 * sums.
 */
import { partitionAvailableBalance } from './balanceSplit';

// First row: 30 of 100 is bonus, 50 of the remaining 70 was paid in, and 20 is left as winnings.
test.each([
  ['bonus, deposit and the rest', [100, 30, 50], [50, 20, 30]],
  ['more bonus than balance', [100, 150, 50], [0, 0, 100]],
  ['more paid in than is left, no bonus', [100, null, 200], [100, 0, 0]],
  ['sums that floats get wrong', [0.3, 0.1, 0.1], [0.1, 0.1, 0.1]],
  ['deposits not told', [100, 30, null], [null, null, 30]],
  ['no balance told', [null, 30, 50], [null, null, 30]],
  ['a debt', [-20, 30, 50], [0, 0, 0]],
] as const)('%s', (_case, [available, bonus, principal], [deposit, winnings, ofBonus]) => {
  expect(partitionAvailableBalance({ available, bonus, principal })).toEqual({
    deposit,
    winnings,
    bonus: ofBonus,
  });
});
