/*
 * Checks the cricket season through a whole World instead of on its own. Each test opens its own
 * world from the same seed, so no state passes between tests, and then moves time with
 * world.advance or calls a match directly. What is compared afterwards is what others would see:
 * events, markets, scorecards and money. Some tests lean on the order in which the season
 * announces: inPlay[0] is the match that began first, and inPlay[1] the second one announced,
 * which is asked about in full.
 */
import { moneyIn } from '../../audit.fixture';
import { MOST_OPEN_MARKETS, World } from '../../world';
import { CRICKET_TEAMS, squadOf } from './squads';

const MINUTE = 60_000;
const openWorld = () => new World({ seed: 1, clock: 'still' });
/**
 * Keeps every cricket event that isn't settled, so matches of five days count here as well as
 * those the season steps itself.
 */
const listed = (world: World) =>
  [...world.events.values()].filter(
    ({ eventType, status }) => eventType === 'cricket' && status !== 'settled',
  );

test('there is a second page of matches, and room for all markets', () => {
  const world = openWorld();
  const events = listed(world);
  // The season tops its list up to ten upcoming matches, and its two cups add two each, which
  // alone makes 14.
  expect(events.length).toBeGreaterThanOrEqual(14);
  world.cricket.crowd(20);
  expect(world.cricket.inPlay).toHaveLength(20);
  expect([...world.openMarkets()].length).toBeLessThan(MOST_OPEN_MARKETS);
  // An event may have no markets at all, hence the optional access. The first title matters
  // because one match must lead with the draw and another with its away team.
  const firstTitles = events.map(({ markets }) => markets[0]?.title);
  expect(firstTitles).toContain('Will the match end in a draw?');
  expect(
    events.some(({ markets, metadata }) => markets[0]?.title.includes(String(metadata.awayTeamName))),
  ).toBe(true);
  // Two tournaments share this name, so only their ids tell them apart; grouping by name would
  // give one where two are expected.
  const cups = events.filter(({ metadata }) => metadata.competition === 'Champions Cup');
  expect(new Set(cups.map(({ metadata }) => metadata.tournamentId)).size).toBe(2);
});

test('every ball has its batter, bowler and fielder, and the scorecard adds up', () => {
  const world = openWorld();
  const match = world.cricket.inPlay[0]!;
  match.playOut();
  const { deliveries, innings, elevens } = match.scorecard;
  for (const [at, { batting, wickets, runs }] of innings.entries()) {
    // Deliveries number their innings from 1, while entries() counts from 0.
    const balls = deliveries.filter((ball) => ball.innings === at + 1);
    expect(balls.reduce((sum, ball) => sum + ball.runs, 0)).toBe(runs);
    // Comparing both the length and the distinct ids with the wickets shows that nobody is out
    // twice in an innings: a repeated batter would make the set smaller than the list.
    const out = balls.filter(({ wayOut }) => wayOut).map(({ batter }) => batter.playerId);
    expect([out.length, new Set(out).size]).toEqual([wickets, wickets]);
    for (const { batter, bowler, fielder } of balls) {
      expect(elevens[batting]).toContain(batter);
      expect(elevens[1 - batting]).toContain(bowler);
      if (fielder) expect(elevens[1 - batting]).toContain(fielder);
    }
    const overs = new Set(balls.map(({ over }) => over));
    // One bowler has to bowl a whole over. If two shared over 3, that over would give two
    // different strings and this set would outgrow the set of overs.
    expect(new Set(balls.map(({ over, bowler }) => `${over} ${bowler.name}`)).size).toBe(overs.size);
  }
  for (const team of CRICKET_TEAMS) expect(new Set(squadOf(team).map(({ name }) => name)).size).toBe(16);
});

test('rain holds up play and trade, and a match that is abandoned is undone', () => {
  const world = openWorld();
  const anna = world.openAccount({ phone: '+919000000001' });
  const match = world.cricket.inPlay[1]!;
  const [market] = match.event.markets;
  // Bids exactly what the first ask wants, so that anna has paid for something before the match is
  // abandoned.
  const { yesPrice } = market!.asks[0]!;
  world.exchange.place({
    account: anna,
    market: market!,
    side: 'yes',
    intent: 'buy',
    price: yesPrice,
    shares: 5,
  });
  match.rain(MINUTE);
  const bowled = match.scorecard.deliveries.length;
  // Half of the minute of rain has passed here, so nothing may be bowled; the next full minute
  // ends 30 seconds after the rain does.
  world.advance(MINUTE / 2);
  expect([market!.status, match.scorecard.deliveries.length]).toEqual(['suspended', bowled]);
  world.advance(MINUTE);
  expect(market!.status).toBe('open');
  expect(match.scorecard.deliveries.length).toBeGreaterThan(bowled);

  match.abandon();
  world.advance(MINUTE);
  expect([market!.status, match.event.status]).toEqual(['voided', 'settled']);
  expect(anna.available.deposited).toBe(100_000);
  // Voiding hands money back, and this checks that none is made or lost on the way.
  expect(moneyIn(world)).toBe(world.accounts.issued);
});

test('a finished match stays, without trade, until its result is official', () => {
  const world = openWorld();
  const match = world.cricket.inPlay[0]!;
  while (!match.scorecard.result) world.advance(10_000, false);
  const [winner] = match.event.markets;
  // The wait for the official result is bracketed: after 14 minutes the market is still suspended,
  // after 16 it has to be settled.
  world.advance(14 * MINUTE, false);
  expect([winner!.status, match.event.status]).toEqual(['suspended', 'live']);
  world.advance(2 * MINUTE, false);
  expect([winner!.status, match.event.status]).toEqual(['settled', 'settled']);
});

test('for a while nothing is played at all', () => {
  const world = openWorld();
  world.cricket.rest(10 * MINUTE);
  world.advance(9 * MINUTE, false);
  // This list includes five-day matches, so a rest has to hold those up too. Nine minutes fall
  // inside the rest of ten, and eleven lie past it.
  expect(listed(world).filter(({ status }) => status === 'live')).toEqual([]);
  world.advance(2 * MINUTE, false);
  expect(world.cricket.inPlay.length).toBeGreaterThan(0);
});

test('the questions about results speak the language that is asked for', () => {
  const world = openWorld();
  // The world is already open, so the matches in play must change the titles they have, not just
  // those announced later.
  world.cricket.word('hi');
  const { markets } = world.cricket.inPlay[0]!.event;
  const results = markets.filter(({ categorySlug }) => categorySlug === 'match_winner');
  for (const { title } of results) expect(title).toMatch(/^क्या .+ मैच जीतेगी\?$/);
});

test('one match has markets of every kind, one has none, and one has a score without a stream', () => {
  const world = openWorld();
  const categories = world.cricket.inPlay.map(
    ({ event }) => new Set(event.markets.map(({ categorySlug }) => categorySlug)).size,
  );
  expect(Math.max(...categories)).toBe(13);
  expect(listed(world).filter(({ markets }) => markets.length === 0)).toHaveLength(1);

  const unstreamed = world.cricket.inPlay.find(({ event }) => event.externalFixtureId === null)!;
  // Asks for the documents anew at each call, since a score kept from before the minute would be
  // compared with itself.
  const scoreOf = () => unstreamed.event.documents().cricketScore as Record<string, string | null>;
  const before = [scoreOf().homeScore, scoreOf().awayScore];
  world.advance(MINUTE);
  const after = [scoreOf().homeScore, scoreOf().awayScore];
  expect(after).not.toEqual(before);
  expect(after.filter((score) => score?.startsWith('*'))).toHaveLength(1);
});
