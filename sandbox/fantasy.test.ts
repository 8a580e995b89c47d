/*
 * Plays fantasy contests over HTTP against one local server and checks the money that results,
 * with separate tests for the prize table and the scoring. The server's clock stands still, so
 * payments, starts and payouts come when a test advances it. Tests that use the server share its
 * world and time, so those that join contests take a match still to come and an account of their
 * own.
 */
import { historyOf, moneyIn } from './audit.fixture';
import { fantasyOf } from './fantasy/fantasy';
import { scoreMatch } from './fantasy/points';
import { prizesOf } from './fantasy/prizes';
import { createRandom } from './random';
import { REGULAR_PHONE } from './regular';
import { startServers, type Servers } from './servers';
import { CRICKET_TEAMS } from './stories/cricket/squads';
import { Scorecard } from './stories/cricket/scorecard';

const MINUTE_MS = 60_000;
let servers: Servers;
beforeAll(async () => {
  servers = await startServers({ port: 0, clock: 'still' });
});
afterAll(async () => servers.stop());

function playerOf(phone: string) {
  const { account, tokens } = servers.signIn(phone);
  const ask = async (path: string, method = 'GET', body?: object) => {
    const response = await fetch(`${servers.url}/v1/fantasy${path}`, {
      method,
      headers: { authorization: `Bearer ${tokens.accessToken}`, 'content-type': 'application/json' },
      body: body && JSON.stringify(body),
    });
    return { status: response.status, body: (await response.json()) as never };
  };
  return { account, ask };
}

/**
 * Listed matches are sorted by start, so this is the soonest one more than six minutes away. That
 * leaves room for the two advances of 5000 ms in the first test before teams lock.
 */
const nextMatch = () =>
  fantasyOf(servers.world).listed.find(({ startsAtMs }) => startsAtMs > servers.now() + 6 * MINUTE_MS)!;
const contestOf = (match: ReturnType<typeof nextMatch>, name: string) =>
  fantasyOf(servers.world)
    .contestsOf(match)
    .find(({ plan }) => plan.name === name)!;

it('takes each fee once, pays the prizes by rank, and loses no paisa', async () => {
  const { world } = servers;
  const before = world.accounts.issued - moneyIn(world);
  const { account, ask } = playerOf('+919811100001');
  const match = nextMatch();
  const [lineup, other] = match.crowdTeams;
  const save = async (team: typeof lineup) =>
    (await ask(`/matches/${match.id}/teams`, 'POST', team)).body as { teamNo: string };
  const first = await save(lineup);
  const second = await save(other);
  const balance = account.available.deposited;

  const mega = contestOf(match, 'Mega Contest');
  const join = (contestNo: string, { teamNo }: { teamNo: string }) =>
    ask(`/contests/${contestNo}/entries`, 'POST', { teamNo });
  expect(await join(mega.contestNo, first)).toMatchObject({
    status: 200,
    body: { data: { status: 'paid' } },
  });
  expect(await join(mega.contestNo, first)).toMatchObject({
    status: 409,
    body: { message: 'Team already joined' },
  });
  expect(account.available.deposited).toBe(balance - 4900);

  const late = contestOf(match, 'Slow Bank');
  expect(await join(late.contestNo, second)).toMatchObject({ body: { data: { status: 'pending_payment' } } });
  expect(account.available.deposited).toBe(balance - 4900);
  // A late payment is decided 4000 ms after joining, so 5000 ms carry the clock past it, and the
  // 3000 leave the balance only now.
  servers.advance(5000);
  expect(account.available.deposited).toBe(balance - 4900 - 3000);
  const refused = contestOf(match, 'Weekend Special');
  await join(refused.contestNo, first);
  servers.advance(5000);
  expect(refused.entries.at(-1)!.status).toBe('rejected');

  expect(await ask(`/contests/${mega.contestNo}/teams`)).toMatchObject({ status: 403 });
  // Teams lock at the very millisecond of the start, so the exact difference is enough. From here
  // joining is refused and the contest's teams can be read.
  servers.advance(match.startsAtMs - servers.now());
  expect(await join(mega.contestNo, second)).toMatchObject({ status: 409 });
  expect(await ask(`/contests/${mega.contestNo}/teams`)).toMatchObject({ status: 200 });
  world.cricketMatches.get(match.id)!.playOut();
  // Prizes are paid by the contest's step, not by the end of play itself, so the clock has to move
  // once more.
  servers.advance(1000);

  const rows = mega.standings();
  // The crowd's rows count too, so the sum can be held against the whole pool: less than one
  // percent may go missing, and not a paisa may be added.
  const paid = rows.reduce((total, { prize }) => total + prize, 0);
  expect(paid).toBeGreaterThan(mega.max.prizePoolMinor * 0.99);
  expect(paid).toBeLessThanOrEqual(mega.max.prizePoolMinor);
  expect(world.accounts.issued - moneyIn(world)).toBe(before);
  expect(historyOf(account)).toBe(account.available.deposited + account.available.bonus);
});

// Two entries in five win: 4 winners come from 10 entries, 12 from 30. The pool may fall short of
// 10,000,000 by less than 50,000 and must not exceed it.
it.each([1, 2, 3, 4, 12, 24, 29, 30, 31, 200])('pays %i winners the more the better they are', (winners) => {
  const { rows, winnerCount, prizePoolMinor } = prizesOf(10_000_000, winners * 2.5, false);
  const amounts = rows.map(({ amountMinor }) => amountMinor);
  expect(amounts).toEqual(amounts.toSorted((a, b) => b - a));
  expect(winnerCount).toBe(winners);
  expect(prizePoolMinor).toBeGreaterThan(9_950_000);
  expect(prizePoolMinor).toBeLessThanOrEqual(10_000_000);
});

it('gives back the fees of a match that is called off', async () => {
  const { account, ask } = playerOf('+919811100002');
  const match = nextMatch();
  const { body } = await ask(`/matches/${match.id}/teams`, 'POST', match.crowdTeams[0]);
  const balance = account.available.deposited;
  await ask(`/contests/${contestOf(match, 'Hot Hundred').contestNo}/entries`, 'POST', body);
  expect(account.available.deposited).toBe(balance - 14_900);
  // A minute past the start the match is live and its entries are locked, so it is broken off
  // during play.
  servers.advance(match.startsAtMs + MINUTE_MS - servers.now());
  servers.world.cricketMatches.get(match.id)!.abandon();
  servers.advance(1000);
  expect(account.available.deposited).toBe(balance);
});

it('scores what happened on the field by the table that people read', () => {
  const card = new Scorecard(createRandom(5), [CRICKET_TEAMS[0]!, CRICKET_TEAMS[1]!]);
  const [opener] = card.elevens[card.current.batting]!;
  // Sixes don't change the ends, so the opener faces all five balls. The wicket further down is
  // the sixth ball of the over, from the same bowler.
  for (let i = 0; i < 5; i += 1) card.bowl('six');
  // Playing 4, thirty runs and five sixes of 6 more each, and the first milestone.
  expect(scoreMatch(card).get(opener!.playerId)).toBe(4 + 30 + 30 + 4);
  const { bowler } = card.deliveries[0]!;
  expect(scoreMatch(card).get(bowler.playerId)).toBe(4);
  card.bowl('wicket');
  const { wayOut } = card.deliveries.at(-1)!;
  // A run out earns the bowler nothing, so he stays at 4; another wicket brings him to 34.
  expect(scoreMatch(card).get(bowler.playerId)).toBe(4 + (wayOut === 'run out' ? 0 : 30));
});

it('leaves the regular user with contests to come, in play, won and called off', () => {
  const { account } = servers.signIn(REGULAR_PHONE);
  const entries = fantasyOf(servers.world).entriesOf(account);
  expect(new Set(entries.map(({ entry }) => entry.status))).toEqual(new Set(['paid', 'voided']));
  const booked = new Set(account.ledger.map(({ txType }) => txType));
  expect([...booked]).toEqual(expect.arrayContaining(['FANTASY_ENTRY', 'FANTASY_REFUND', 'FANTASY_PRIZE']));
});
