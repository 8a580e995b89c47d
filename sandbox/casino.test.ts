/*
 * Plays the casino as a client does, over HTTP and a socket, and compares the answers with the
 * app's own rules for winners and with the accounts inside the servers. One set of servers runs
 * for the whole file, and its clock is moved by `advance`, so each test begins at the time where
 * the one before it stopped. Each betting test signs in a user of its own, which keeps balances
 * and bets apart. Rounds are closed and settled by moving the clock past their times.
 */
import { once } from 'node:events';
import { WebSocket } from 'ws';
import * as codes from '@/market/betCodes';
import { moneyIn } from './audit.fixture';
import { GAMES, winnerOf } from './casino/games';
import { createRandom } from './random';
import { startServers, type Servers } from './servers';

let servers: Servers;
// With port 0 the system picks a free port, so requests must go to `servers.url`.
beforeAll(async () => {
  servers = await startServers({ port: 0, clock: 'still' });
});
afterAll(() => servers.stop());

/**
 * Counted up to give each user another phone number, and with it a fresh account.
 */
let users = 0;
function newUser() {
  users += 1;
  const { account, tokens } = servers.signIn(`+9191000000${users}`);
  const headers = { authorization: `Bearer ${tokens.accessToken}`, 'content-type': 'application/json' };
  // Gives back the parsed body whatever the status was, so a refusal can be matched by its code
  // like any other answer.
  const ask = async (path: string, body?: object): Promise<any> => {
    const method = body ? 'POST' : 'GET';
    const response = await fetch(servers.url + path, { method, headers, body: body && JSON.stringify(body) });
    return response.json();
  };
  // Offers exactly the price that the market shows for that side. Prices move, so the market
  // should come from a recent answer.
  const bet = ({ marketNo, buyYesPrice, buyNoPrice }: any, side: 'yes' | 'no', shares: number) =>
    ask('/v1/trading/orders', {
      marketNo,
      outcomeId: `${marketNo}-${side}`,
      tradeType: 1,
      orderType: 'limit',
      limitPrice: side === 'yes' ? buyYesPrice : buyNoPrice,
      shares,
    });
  return { account, ask, bet };
}
/**
 * Adds up amounts written as text; a null, such as a payout not yet known, counts as 0.
 */
const money = (texts: (string | null)[]) => texts.reduce((all, text) => all + Number(text), 0);

test('the tables and the app see the same winners, and chances are what they are said to be', () => {
  // Each entry picks from a drawn outcome what the app's function wants: dice, for one, are judged
  // by their sum. A new game in GAMES needs an entry here, or the call fails.
  const appRules: Record<string, (slug: string, outcome: any) => codes.BetResult> = {
    dice: (slug, { dieA, dieB }) => codes.diceWinnerForSlug(slug, dieA + dieB),
    coin_toss: (slug, { coinResult }) => codes.coinTossWinnerForSlug(slug, coinResult),
    crash: (slug, { crashMultiplier }) => codes.crashWinnerForSlug(slug, crashMultiplier),
    chicken: (slug, { chickenLanes }) => codes.chickenWinnerForSlug(slug, chickenLanes),
    wheel: (slug, { wheelColor }) => codes.wheelWinnerForSlug(slug, wheelColor),
    plinko: (slug, { bucket }) => codes.plinkoWinnerForSlug(slug, bucket),
    roulette: (slug, { rouletteNumber }) => codes.rouletteWinnerForSlug(slug, rouletteNumber),
    flush: (slug, { flushHand }) => codes.flushWinnerForSlug(slug, flushHand),
  };
  const random = createRandom(5);
  const rounds = 6000;
  for (const game of GAMES) {
    const counts = new Map<string, { yes: number; expected: number }>();
    for (let roundNo = 0; roundNo < rounds; roundNo += 1) {
      const outcome = game.draw(random, roundNo);
      for (const question of game.questions(roundNo)) {
        const winner = winnerOf(game, question, outcome);
        // Thrown by hand so that the failure names the question; a plain comparison would show
        // only the two winners.
        if (winner !== appRules[game.game]!(question.slug, outcome)) throw new Error(question.slug);
        const count = counts.get(question.slug) ?? { yes: 0, expected: 0 };
        counts.set(question.slug, count);
        count.yes += winner === 'yes' ? 1 : 0;
        // Chances are added up round by round, so a question may have another chance in each.
        count.expected += question.chance;
      }
    }
    // A question with chance 0.5 in all 6000 rounds expects 3000 and may be off by about 220. The
    // root of the expected count is never below the true standard deviation, so this allows at
    // least four of them. The 1 leaves room for rare questions, where a single hit already exceeds
    // the expectation.
    for (const { yes, expected } of counts.values())
      expect(Math.abs(yes - expected)).toBeLessThan(4 * Math.sqrt(expected) + 1);
  }
});

test('a bet is taken at the house’s price, paid when its round is over, and refused in between', async () => {
  const { account, ask, bet } = newUser();
  const { data } = await ask('/v1/casino/dice/round');
  const { currentRound } = data.metadata;
  // One bet on each side, so that one wins and one loses whatever the dice show.
  for (const side of ['yes', 'no'] as const) {
    expect(await bet(data.markets[0], side, 10)).toMatchObject({ ok: true, matchedShares: 10 });
  }
  // A refused bet must cost nothing: the balance below allows for the two earlier bets only.
  expect(await bet(data.markets[1], 'yes', 900)).toMatchObject({
    code: 'CASINO_STAKE_BOUNDS',
    minStake: 5,
    maxStake: 2000,
  });
  const [open] = (await ask('/v1/casino/dice/my-rounds')).data;
  // While the round is open its sum must not be told.
  expect(open).toMatchObject({ roundNo: currentRound.roundNo, settledAt: null, sum: null });
  // The account starts with 100,000 paise, and costs come as rupees in text, hence the factor of
  // 100.
  expect(account.available.deposited).toBe(100_000 - money(open.bets.map(({ cost }: any) => cost)) * 100);

  // Moves to the very moment of closing, which must count as closed already.
  servers.advance(Date.parse(currentRound.closesAt) - servers.now());
  expect(await bet(data.markets[0], 'yes', 10)).toMatchObject({ code: 'MARKET_CLOSED' });
  const closed = (await ask('/v1/casino/dice/round')).data;
  expect(closed.metadata.currentRound.roundNo).toBe(String(Number(currentRound.roundNo) + 1));
  // Between closing and result the old round isn't yet shown as the last one, and the next has no
  // markets to bet on.
  expect([closed.metadata.lastRound.roundNo === currentRound.roundNo, closed.markets]).toEqual([false, []]);

  servers.advance(1000);
  const { lastRound } = (await ask('/v1/casino/dice/round')).data.metadata;
  const [settled] = (await ask('/v1/casino/dice/my-rounds')).data;
  expect(lastRound).toMatchObject({ roundNo: currentRound.roundNo, dieA: settled.dieA, dieB: settled.dieB });
  const winner = codes.diceWinnerForSlug(data.markets[0].categorySlug, settled.sum);
  // Ten shares at 10 rupees each pay 100.00 to the side that won.
  expect(settled.bets).toEqual(
    ['yes', 'no'].map((side) =>
      expect.objectContaining({ side, status: 'settled', payout: side === winner ? '100.00' : '0.00' }),
    ),
  );
  // The winning side brought 10,000 paise, so 100,000 becomes 110,000 less both costs, with no fee
  // taken off.
  expect(account.available.deposited).toBe(110_000 - money(open.bets.map(({ cost }: any) => cost)) * 100);
  expect(moneyIn(servers.world)).toBe(servers.world.accounts.issued);
});

test('a bet that was sold in part tells all that it brought back, as the wallet has it', async () => {
  const { account, ask, bet } = newUser();
  const { currentRound } = (await ask('/v1/casino/dice/round')).data.metadata;
  // The clock may stand between two rounds, when no markets are listed. So it goes on to the
  // opening, or stays if that has passed, and the round is asked for again.
  servers.advance(Math.max(0, Date.parse(currentRound.opensAt) - servers.now()));
  const [{ marketNo, ...market }] = (await ask('/v1/casino/dice/round')).data.markets;
  const before = account.available.deposited;
  for (const side of ['yes', 'no'] as const) {
    await bet({ marketNo, ...market }, side, 10);
    const sale = { marketNo, outcomeId: `${marketNo}-${side}`, tradeType: 2, orderType: 'limit' };
    // A sale's limit is the least it accepts; one this low lets all 4 shares go at once at the
    // better price offered.
    expect(await ask('/v1/trading/orders', { ...sale, limitPrice: '0.10', shares: 4 })).toMatchObject({
      matchedShares: 4,
    });
  }
  servers.advance(Date.parse(currentRound.closesAt) + 1000 - servers.now());

  const [{ bets }] = (await ask('/v1/casino/dice/my-rounds')).data;
  const costs = money(bets.map(({ cost }: any) => cost));
  const payouts = money(bets.map(({ payout }: any) => payout));
  // Payouts must include what the early sales brought, or they would fall short of the wallet.
  // Rounding removes the remainders of adding decimal fractions.
  expect(Math.round((payouts - costs) * 100)).toBe(account.available.deposited - before);
  // Sorted because either side may win. The loser has only its 4 sold shares, each worth less than
  // 10 rupees, so between 0 and 40; the winner adds 6 × 10 and lands between 60 and 100.
  const [lost, won] = bets.map(({ payout }: any) => Number(payout)).sort((a: number, b: number) => a - b);
  expect([lost > 0, lost < 40, won > 60, won < 100]).toEqual([true, true, true, true]);
});

test('while an over is bowled the next one takes bets, and the channel tells of every ball', async () => {
  const { account, ask, bet } = newUser();
  const [{ matchId }] = (await ask('/v1/casino/zorbat/round')).data.metadata.matches;
  const roundOf = async () => (await ask(`/v1/casino/zorbat/round?match=${matchId}`)).data;

  const socket = new WebSocket(`${servers.url.replace('http', 'ws')}/v1/ws`);
  const frames: any[] = [];
  // Listens before the socket opens, so that no early frame is lost.
  socket.on('message', (raw: Buffer) => frames.push(JSON.parse(raw.toString()).data));
  await once(socket, 'open');
  socket.send(JSON.stringify({ op: 'subscribe', channel: 'casino', marketNo: `zorbat-${matchId}` }));
  // Waits for the frame with the match's state. Balls bowled before the subscription holds would
  // be missing from the count below.
  while (!frames.at(-1)?.doc) await once(socket, 'message');

  const { deliveries } = servers.world.cricketMatches.get(matchId)!.scorecard;
  // The list belongs to the running match and grows with it, so its length has to be noted now.
  const bowledBefore = deliveries.length;
  const results = new Map<string, any>();
  const bets = new Map<string, any[]>();
  // 90 steps of 6 seconds take the match nine minutes on. An over is met in several steps but bet
  // on once, and only the first four are.
  for (let i = 0; i < 90; i += 1) {
    const { metadata, markets } = await roundOf();
    // There may be no over to bet on at the moment; the step then only gathers results.
    const { roundNo } = metadata.currentRound ?? {};
    if (roundNo && !bets.has(roundNo) && bets.size < 4) {
      bets.set(roundNo, markets);
      for (const market of markets) expect(await bet(market, 'yes', 5)).toMatchObject({ matchedShares: 5 });
    }
    // Gathered at every step, so a result is still at hand if it later leaves the recent ones.
    for (const over of metadata.recent) results.set(over.roundNo, over);
    servers.advance(6000);
  }
  socket.close();
  // After the first two frames there must be exactly one for each ball.
  expect(frames.slice(2)).toHaveLength(deliveries.length - bowledBefore);
  expect(bets.size).toBe(4);
  for (const [roundNo, markets] of bets) {
    const over = results.get(roundNo);
    const rows = (await ask('/v1/casino/zorbat/my-rounds?limit=100')).data;
    const { bets: settled } = rows.find((row: any) => row.roundNo === roundNo);
    for (const { categorySlug } of markets) {
      const isRight = codes.zbWinnerForSlug(categorySlug, over) === 'yes';
      const { payout, cost } = settled.find(({ slug }: any) => slug === categorySlug);
      // Five shares pay 50.00 if right, and a voided over gives back the cost. The slug stands in
      // both lists so that a failure tells which question it was.
      expect([categorySlug, payout]).toEqual([
        categorySlug,
        over.voidReason ? cost : isRight ? '50.00' : '0.00',
      ]);
    }
  }
  // Once settled, no shares may be left in the user's holdings.
  expect([...account.holdings.values()].flatMap(({ lots }) => lots)).toEqual([]);
  expect(moneyIn(servers.world)).toBe(servers.world.accounts.issued);
});

test('bets on an over that is broken off come back, whether the innings or the match has ended', async () => {
  const { ask, bet } = newUser();
  const live = async () => (await ask('/v1/casino/zorbat/round')).data.metadata.matches;
  for (const end of ['allOut', 'abandon']) {
    // Asked anew in each pass, because the first one ends the innings of the match it used.
    const [{ matchId }] = await live();
    const { metadata, markets } = (await ask(`/v1/casino/zorbat/round?match=${matchId}`)).data;
    expect(await bet(markets[0], 'yes', 5)).toMatchObject({ matchedShares: 5 });
    await ask(`/_control/cricket/matches/${matchId}`, { do: end });
    servers.advance(2000);
    const { data } = await ask('/v1/casino/zorbat/my-rounds');
    const { bets } = data.find(({ roundNo }: any) => roundNo === metadata.currentRound.roundNo);
    // The single bet must pay back just what it cost, neither a win nor a loss.
    expect(bets).toMatchObject([{ status: 'settled', payout: bets[0].cost }]);
  }
  // Ten minutes without a match: none is live, and the last game in the lobby names the next one
  // instead.
  await ask('/_control/cricket/rest', { forMs: 600_000 });
  expect(await live()).toEqual([]);
  expect((await ask('/v1/casino/lobby')).data.games.at(-1).nextMatch).toMatchObject({ formatLabel: 'T20' });
});
