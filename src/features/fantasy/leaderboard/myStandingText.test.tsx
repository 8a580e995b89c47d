/*
 * Checks the wording of the user's standing for ranked and unranked users across the board's
 * states, in real English texts, which is why i18n is started first.
 */
import { i18n, initI18n } from '@/i18n';

import { myStandingText } from './myStandingText';

beforeAll(() => initI18n('en'));

/**
 * Amounts are in minor units: 150,000 reads as ₹1,500.00.
 */
const first = { rank: 1, prizeMinor: 150_000 };
const fifth = { rank: 5, prizeMinor: 0 };

test.each([
  [first, 'live', 'Your rank #1', 'You win ₹1,500.00 if you hold this rank'],
  [first, 'ended', 'Final rank #1', 'You won ₹1,500.00. It will reach your Winnings soon.'],
  [first, 'paid', 'Final rank #1', "You won ₹1,500.00. It's in your Winnings."],
  [fifth, 'live', 'Your rank #5', 'Climb into the prize ranks to win'],
  [fifth, 'ended', 'Final rank #5', 'No prize this time.'],
  [null, 'live', undefined, 'Join a contest in Asia Cup to get on the leaderboard.'],
  [null, 'paid', undefined, "You didn't play any contests while this leaderboard was running."],
] as const)('%j, %s', (me, status, title, detail) => {
  // toEqual treats an undefined title like a missing one, so the null cases match a result that
  // has only a detail.
  expect(myStandingText(me, { status, tournamentName: 'Asia Cup' }, i18n.t)).toEqual({ title, detail });
});
