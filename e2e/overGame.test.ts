/*
 * Bets on overs of a cricket match that the tests bowl themselves, ball by ball, and follows each
 * bet to its payment or refund. The servers' clock stands still, so it has to be advanced after
 * bowling. A bet is on the over after the one in play: one endOver closes the betting on it, and a
 * second one decides it. Balances are compared as sums over all parts of the wallet.
 */
import type { Page } from '@playwright/test';

import { sum } from '../sandbox/accounts';
import type { Servers } from '../sandbox/servers';
import { expect, openApp, test } from './openApp';
import { signedIn } from './signedIn';

const DEPOSIT = { category: 'deposit', txType: 'DEPOSIT', label: 'Deposit' } as const;

/** Bowls what is left of the over in one go. */
function endOver(servers: Servers, match: Servers['world']['cricket']['inPlay'][number]) {
  // With 14 balls bowled, 14 % 6 is 2 and 4 more follow. At the start of an over the rest is 6, so
  // a whole over is bowled and makes 24 runs.
  const { current } = match.scorecard;
  for (let left = 6 - (current.balls % 6); left > 0; left -= 1) match.bowl('four');
  servers.advance(250);
}

/** In its first innings, with some overs left. */
const youngMatch = ({ world }: Servers) =>
  world.cricket.inPlay.find(
    ({ scorecard: { innings, current } }) => innings.length === 1 && current.byOver.length < 14,
  )!;

/**
 * Takes the first question on the table, so the expected results rest on the order in which
 * questions are shown.
 */
const bet = (page: Page) => page.getByRole('button', { name: /^Yes,/ }).first().click();

test('bets on the next over are paid when it has been bowled, and come back when it does not count', async ({
  page,
  servers,
}) => {
  const account = await signedIn(page, servers, '+919000000311');
  servers.world.accounts.credit(account, 100_000, DEPOSIT);
  const match = youngMatch(servers);
  // Brings the match to the start of an over, so that later calls bowl six balls each.
  endOver(servers, match);
  // With 5 overs done the sixth is in play, and bets are on over 7.
  const next = match.scorecard.current.byOver.length + 2;

  await openApp(page, '/casino/zorbat');
  const [home, away] = match.teams;
  await page.getByRole('button', { name: new RegExp(`${home.short}.*${away.short}`) }).click();
  await page.getByText(`What will happen in over ${next}?`).waitFor();
  await bet(page); // more than 7.5 runs
  await page.getByText(`Your bets on over ${next}`).waitFor();

  // Ends the over before the one bet on: the table moves on to the next question while the bet
  // stays open.
  endOver(servers, match);
  await page.getByText(`What will happen in over ${next + 1}?`).waitFor();
  await expect(page.getByText(`Your bets on over ${next}`)).toBeVisible();
  // Now the over itself is bowled: six fours are 24 runs, more than 7.5, so Yes wins.
  endOver(servers, match);
  const popUp = page.getByRole('dialog', { name: `Over ${next}` });
  await expect(popUp).toContainText('24 RUNS');
  await expect(popUp).toContainText('Added to your wallet');
  await popUp.getByRole('button', { name: 'Next round' }).click();

  // Taken after the win has been paid and before the next stake, so that a full refund has to lead
  // back to exactly this sum.
  const before = sum(account.available);
  servers.switches.flags.set('casinoVoidOvers', true);
  servers.switches.flags.set('casinoLongOvers', true);
  await page.getByText(`What will happen in over ${next + 2}?`).waitFor();
  await bet(page);
  await page.getByText(`Your bets on over ${next + 2}`).waitFor();
  expect(sum(account.available)).toBeLessThan(before);
  // As before, the first call ends the over in play and the second the one bet on. With next at 7
  // these are overs 8 and 9.
  endOver(servers, match);
  await page.getByText(`Betting closes when over ${next + 2} ends`).waitFor();
  endOver(servers, match);
  await page.getByText(`Over ${next + 2} refunded`).waitFor();
  // A refund is told without the dialog that a win opens.
  await expect(page.getByRole('dialog')).toHaveCount(0);
  expect(sum(account.available)).toBe(before);
});

/** The table before the last over of a match, with a bet on it. */
async function betOnLastOver(page: Page, servers: Servers) {
  const account = await signedIn(page, servers, '+919000000313');
  servers.world.accounts.credit(account, 100_000, DEPOSIT);
  const match = youngMatch(servers);
  const { scorecard } = match;
  // Fours alone play the first innings to its end; the second then has a count of overs of its
  // own.
  while (scorecard.innings.length === 1) match.bowl('four');
  // 20 overs of fours make 120 × 4 = 480 runs, so 999 cannot be reached and the match does not end
  // early.
  scorecard.innings[0]!.runs = 999; // the others need all their overs
  // Stops with 18 overs done: over 19 is in play and over 20 can be bet on.
  while (scorecard.current.byOver.length < 18) match.bowl('four');
  servers.advance(250);

  await openApp(page, `/casino/zorbat/${match.fixtureId}`);
  await page.getByText('What will happen in over 20?').waitFor();
  await bet(page); // more than 7.5 runs
  await page.getByText('Your bets on over 20').waitFor();
  // Ends over 19 and with it the betting. The last over is left for the caller to bowl.
  endOver(servers, match);
  await expect(page.getByText('What will happen in over 20?')).toHaveCount(0);
  return { account, match };
}

test('a bet on the last over of a match is told when nothing can be bet on any more', async ({
  page,
  servers,
}) => {
  const { account, match } = await betOnLastOver(page, servers);
  endOver(servers, match);
  const popUp = page.getByRole('dialog', { name: 'Over 20' });
  await expect(popUp).toContainText('Added to your wallet');
  await popUp.getByRole('button', { name: 'Next round' }).click();
  // Read after the pop-up has told of the payment, so the win is included. Digits are grouped the
  // Indian way: 10234500 paise become 1,02,345.00.
  const money = (sum(account.available) / 100).toLocaleString('en-IN', { minimumFractionDigits: 2 });
  await expect(page.getByText(`₹${money}`)).toBeVisible();
});

test('a bet on the last over is told once, too, where the servers forget the match with its result', async ({
  page,
  servers,
}) => {
  const { account, match } = await betOnLastOver(page, servers);
  // Set after the bet and before the last over, so the match goes missing just when its result is
  // due.
  servers.switches.flags.set('casinoForgetsMatches', true);
  endOver(servers, match);
  // Taken after endOver, because the settlement is not known earlier. It counts what is won on top
  // of the stake: 1000 staked and 900 settled give "19.00".
  const { amount, settlement } = account.orders[0]!;
  const paid = ((amount + (settlement ?? 0)) / 100).toFixed(2);
  await expect(page.getByText(`You won ₹${paid}`)).toBeVisible();
  await expect(page.getByRole('dialog')).toHaveCount(0);
});

test('between two matches the next one is announced', async ({ page, servers }) => {
  await signedIn(page, servers, '+919000000312');
  servers.world.cricket.rest(3_600_000);
  servers.advance(250);
  await openApp(page, '/casino/zorbat');
  await page.getByText('No live match right now').waitFor();
  await expect(page.getByText(/^in \d+/).first()).toBeVisible();
  // A single table's address has to announce the next match, too, not just the list.
  await page.goto('/casino/zorbat/any');
  await page.getByText(/^Starts in/).waitFor();
});
