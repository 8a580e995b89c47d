/*
 * Plays fills and changes of round through a fresh store in each test, so no bets carry over.
 */
import { makeStore } from '.';
import { recordBet, setActiveRound } from './casinoBets';

const bet = (roundNo: string, cost: number) =>
  recordBet({ roundNo, slug: 'sum_gt_7', side: 'yes', shares: 2, cost, payout: 20 });

test('fills of one question add up to whole paise', () => {
  const store = makeStore();
  store.dispatch(bet('7', 0.1));
  store.dispatch(bet('7', 0.2));
  // In floating point 0.1 + 0.2 is 0.30000000000000004; the reducer rounds 30.000000000000004
  // paise to 30 and stores 0.3.
  expect(store.getState().casinoBets.bets).toEqual({
    '7:sum_gt_7:yes': { side: 'yes', shares: 4, cost: 0.3, payout: 40 },
  });
});

test('bets outlive one change of round, not two', () => {
  const store = makeStore();
  // The repeated '8' returns early; '9' then makes 8 the previous round and deletes the bet of 7.
  for (const roundNo of ['7', '8', '8', '9']) {
    store.dispatch(setActiveRound(roundNo));
    store.dispatch(bet(roundNo, 10));
  }
  expect(Object.keys(store.getState().casinoBets.bets)).toEqual(['8:sum_gt_7:yes', '9:sum_gt_7:yes']);
});
