import { total } from '../book';
import type { Random } from '../random';
import type { ListedEvent, ListedMarket, Story, World } from '../world';
import { Bitcoin } from './bitcoin';
import { Opinion } from './chance';
import { openCounter } from './counter';
import { CricketMatch, picture, sides } from './cricket';
import { FootballMatch } from './football';
import {
  BILLS,
  CHANNELS,
  CITIES,
  CRICKET_NATIONS,
  CRICKET_TEAMS,
  FOOTBALL_TEAMS,
  TENNIS_PLAYERS,
} from './names';
import { TennisMatch } from './tennis';

const MINUTE_MS = 60_000;
const HOUR_MS = 60 * MINUTE_MS;
const DAY_MS = 24 * HOUR_MS;

/** Everything that the world starts with, and the fixtures that follow when these are over. */
export function openSeason(world: World) {
  const random = world.random.fork('season');
  const now = world.now();

  const next = <T>(list: readonly T[]) => {
    const first = random.whole(0, list.length - 1);
    return [list[first]!, list[(first + random.whole(1, list.length - 1)) % list.length]!] as [T, T];
  };
  const cricket = (startsAtMs: number) =>
    new CricketMatch(
      world,
      random.fork(`cricket ${startsAtMs}`),
      next(CRICKET_TEAMS),
      startsAtMs,
      'Premier T20 League',
    );
  const football = (startsAtMs: number) =>
    new FootballMatch(world, random.fork(`football ${startsAtMs}`), next(FOOTBALL_TEAMS), startsAtMs, LEAGUE);
  const tennis = (startsAtMs: number) =>
    new TennisMatch(
      world,
      random.fork(`tennis ${startsAtMs}`),
      next(TENNIS_PLAYERS),
      startsAtMs,
      'Pune Open',
    );

  // Matches are played at a multiple of their speed, so that one sees them begin and end.
  world.tell(
    new Fixtures(cricket, 14 * MINUTE_MS, [
      now - 19 * MINUTE_MS,
      now - 6 * MINUTE_MS,
      now + 8 * MINUTE_MS,
      now + 3 * HOUR_MS,
    ]),
  );
  world.tell(
    new Fixtures(football, 13 * MINUTE_MS, [now - 4 * MINUTE_MS, now + 9 * MINUTE_MS, now + 5 * HOUR_MS]),
  );
  world.tell(new Fixtures(tennis, 16 * MINUTE_MS, [now - 7 * MINUTE_MS, now + 11 * MINUTE_MS]));
  world.bitcoin = new Bitcoin(world, random.fork('bitcoin'));
  world.tell(world.bitcoin);

  again(world, () => openTestMatch(world, random));
  again(world, () => openCup(world, random));
  for (const city of CITIES) again(world, () => openWeather(world, random, city));
  for (const channel of CHANNELS) {
    for (const counted of ['subscribers', 'views'] as const)
      again(world, () => openCounter(world, random, channel, counted));
  }
  again(world, () => openParliament(world, random));
}

const LEAGUE = { tournamentId: '7001', name: 'International Friendlies', country: 'World' };

/** Keeps matches coming: whenever the next one is due to be announced, it is. */
class Fixtures implements Story {
  private lastStartMs: number;
  private readonly matches: Story[];

  constructor(
    private readonly announce: (startsAtMs: number) => Story,
    private readonly everyMs: number,
    starts: number[],
  ) {
    this.matches = starts.map(announce);
    this.lastStartMs = starts[starts.length - 2]!;
  }

  step(now: number) {
    for (const match of this.matches) match.step(now);
    if (this.lastStartMs > now) return;
    this.lastStartMs = now + this.everyMs;
    this.matches.splice(0, Infinity, ...this.matches.filter((match) => !match.isOver?.()));
    this.matches.push(this.announce(this.lastStartMs));
  }
}

/** What takes days begins anew when it is over, so that servers that run for long never run dry. */
function again(world: World, open: () => ListedEvent) {
  let event = open();
  world.tell({
    step() {
      if (event.status === 'settled') event = open();
    },
  });
}

type Question = Pick<ListedMarket, 'title' | 'chance' | 'description'> & Partial<ListedMarket>;

/** Markets that nothing drives but opinion. */
function askOpinion(world: World, random: Random, event: ListedEvent, questions: Question[]) {
  const markets: { market: ListedMarket; opinion: Opinion }[] = [];
  const draw = random.fork(`winners of ${event.eventNo}`);
  const winners = new Map<string, string>();
  /** Of a group, such as the teams of a cup, only one comes true. */
  const isWinner = (groupKey: string, title: string) => {
    if (!winners.has(groupKey)) {
      const group = markets.map(({ market }) => market).filter((market) => market.groupKey === groupKey);
      let luck = draw.next() * total(group.map(({ chance }) => chance));
      const winner = group.find(({ chance }) => (luck -= chance) < 0) ?? group.at(-1)!;
      winners.set(groupKey, winner.title);
    }
    return winners.get(groupKey) === title;
  };
  for (const question of questions) {
    const opinion = new Opinion(
      random.fork(`${event.eventNo} ${question.title}`),
      question.chance,
      world.now(),
    );
    const { groupKey, title } = question;
    const market = world.addMarket(event, {
      closesAtMs: event.endsAtMs,
      opensAtMs: event.startsAtMs,
      result: groupKey ? () => (isWinner(groupKey, title) ? 'yes' : 'no') : opinion.resolve,
      ...question,
    });
    if (market) markets.push({ market, opinion });
  }
  world.tell({
    step: (now) => markets.forEach(({ market, opinion }) => (market.chance = opinion.at(now))),
    isOver: () => event.status === 'settled',
  });
  return event;
}

/** Five days of cricket between nations: three ways to end, and a score line without a live stream. */
function openTestMatch(world: World, random: Random) {
  const [home, away] = [CRICKET_NATIONS[0]!, CRICKET_NATIONS[1]!];
  const now = world.now();
  const event = world.addEvent({
    title: `${home.name} vs ${away.name}, 2nd Test`,
    eventType: 'cricket',
    tags: ['cricket', 'test-cricket'],
    startsAtMs: now - 2 * DAY_MS - 9 * HOUR_MS,
    endsAtMs: now + 2 * DAY_MS,
    bannerUrl: '/pictures/banner/cricket-IND-AUS.svg',
    featured: true,
    metadata: {
      ...sides(home, away),
      competition: 'Border Series',
      tournamentImageUrl: '/pictures/badge/TEST-7C2D12.svg',
      formatString: 'Test',
      eventShortName: 'IND vs AUS',
      scheduledAt: new Date(now - 2 * DAY_MS - 9 * HOUR_MS).toISOString(),
    },
    documents: () => ({
      cricketScore: {
        homeTeam: home.name,
        homeShortName: home.short,
        homeScore: '412/10 (118.3 ov) & 61/2 (19 ov)',
        awayTeam: away.name,
        awayShortName: away.short,
        awayScore: '356/10 (104.2 ov)',
        note: 'Day 3: India lead by 117 runs',
      },
      cricketTeamColors: { home: home.color, away: away.color },
    }),
  });
  const group = {
    categorySlug: 'match_winner',
    groupKey: 'match_winner',
    groupTitle: 'Match winner',
    pace: 15,
  };
  const description =
    'Settles on the official result after the fifth day. A match that is called off without a ball bowled is voided.';
  return askOpinion(world, random, event, [
    {
      ...group,
      title: `Will ${home.name} win the match?`,
      chance: 0.55,
      description,
      labels: { yes: home.name, no: 'Not India' },
      images: { yes: picture(home), no: null },
      tagSlugs: ['hot'],
    },
    {
      ...group,
      title: 'Will the match end in a draw?',
      chance: 0.24,
      description,
      labels: { yes: 'Draw', no: 'A winner' },
    },
    {
      ...group,
      title: `Will ${away.name} win the match?`,
      chance: 0.21,
      description,
      labels: { yes: away.name, no: 'Not Australia' },
      images: { yes: picture(away), no: null },
    },
    ...home.players.slice(0, 3).map((player, i) => ({
      title: `Will ${player} score 50 or more in the second innings?`,
      chance: 0.34 - i * 0.06,
      categorySlug: 'player_runs',
      description: `Counts the runs of ${player} in India’s second innings only. If he does not bat, the market is voided.`,
    })),
  ]);
}

/** Who wins a competition: one market for every team. */
function openCup(world: World, random: Random) {
  const now = world.now();
  const event = world.addEvent({
    title: 'Nations Cup winner',
    eventType: 'football',
    tags: ['football', 'nations-cup'],
    startsAtMs: now - 12 * DAY_MS,
    endsAtMs: now + 40 * DAY_MS,
    bannerUrl: '/pictures/banner/football-CUP.svg',
    metadata: { competition: 'Nations Cup', tournamentId: '7002', isFuture: true },
    documents: () => ({
      footballFuture: {
        competition: 'Nations Cup',
        kind: 'Winner',
        teamCount: FOOTBALL_TEAMS.length,
        teams: event.markets.map(({ marketNo }, i) => {
          const { name, color } = FOOTBALL_TEAMS[i]!;
          return { marketNo, name, color, imageUrl: picture(FOOTBALL_TEAMS[i]!) };
        }),
      },
    }),
  });
  const chances = [0.21, 0.19, 0.17, 0.14, 0.11, 0.08, 0.05, 0.05];
  const questions = FOOTBALL_TEAMS.map((team, i) => ({
    title: `Will ${team.name} win the Nations Cup?`,
    chance: chances[i]!,
    images: { yes: picture(team), no: null },
    imageUrl: picture(team),
    groupKey: 'winner',
    groupTitle: 'Winner',
    description:
      'Settles when the final has been played, penalties included. A team that withdraws counts as no.',
  }));
  return askOpinion(world, random, event, questions);
}

function openWeather(world: World, random: Random, city: (typeof CITIES)[number]) {
  const now = world.now();
  const tomorrow = new Date(now + DAY_MS + 5.5 * HOUR_MS).toISOString().slice(0, 10);
  const event = world.addEvent({
    title: `${city.name} weather tomorrow`,
    eventType: 'weather',
    tags: ['weather'],
    startsAtMs: now - 10 * HOUR_MS,
    endsAtMs: Date.parse(`${tomorrow}T18:30:00Z`),
    bannerUrl: `/pictures/banner/weather-${city.name}.svg`,
    homeCardStyle: city.cityId === 'chennai' ? 'gauge' : 'auto',
    metadata: { cityId: city.cityId, locationName: city.name, localDate: tomorrow },
  });
  const description = `Settles on the daily summary of the weather office for ${city.name}, published the next morning.`;
  return askOpinion(world, random, event, [
    {
      title: `Will it rain in ${city.name} tomorrow?`,
      chance: city.rain,
      description,
      tagSlugs: city.rain > 0.3 ? ['trending'] : [],
    },
    {
      title: `Will ${city.name} reach ${city.high} °C tomorrow?`,
      chance: random.between(0.35, 0.65),
      description,
    },
    {
      title: `Will ${city.name} stay below ${city.high - 12} °C all night?`,
      chance: random.between(0.2, 0.8),
      description,
    },
  ]);
}

/** One event with more markets than an answer should carry. */
function openParliament(world: World, random: Random) {
  const now = world.now();
  const event = world.addEvent({
    title: 'Which bills will pass this session?',
    eventType: 'politics',
    tags: ['politics'],
    startsAtMs: now - 6 * DAY_MS,
    endsAtMs: now + 33 * DAY_MS,
    bannerUrl: '/pictures/banner/politics-session.svg',
    metadata: { session: 'Winter session' },
  });
  const description =
    'Passed means adopted by both houses before the session ends, as the official gazette reports it.';
  const questions = BILLS.map((bill) => ({
    title: `Will the ${bill} Bill pass this session?`,
    chance: random.between(0.08, 0.92),
    description,
    pace: 1,
  }));
  return askOpinion(world, random, event, questions);
}
