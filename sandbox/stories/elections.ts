import type { ListedMarket, World } from '../world';
import { askOpinion } from './opinion';

const HOUR_MS = 3_600_000;
const DAY_MS = 24 * HOUR_MS;

const counted = (what: string, groupKey: string, groupTitle: string) => ({ what, groupKey, groupTitle });
const SEATS = counted('Will the People’s Alliance win more than', 'seats', 'Seats of the People’s Alliance');
const TURNOUT = counted('Will the turnout be above', 'turnout', 'Turnout');

/** Questions about one number, each with a line of its own. They come true together, up to the line that it misses. */
const lines = (
  { what, groupKey, groupTitle }: typeof SEATS,
  unit: string,
  chances: Record<number, number>,
  luck: number,
) =>
  Object.entries(chances).map(([line, chance]) => ({
    title: `${what} ${line}${unit}?`,
    groupKey,
    groupTitle,
    chance,
    result: (): ReturnType<ListedMarket['result']> => (luck < chance ? 'yes' : 'no'),
    description: 'Settles on the final count of the election office.',
    pace: 1,
  }));

/** An event of no special kind, with a handful of markets that its own answer carries. */
export function openElection(world: World) {
  const now = world.now();
  const random = world.random.fork('election');
  const event = world.addEvent({
    title: 'Himgiri state election',
    eventType: 'politics',
    tags: ['politics'],
    startsAtMs: now - 3 * DAY_MS,
    endsAtMs: now + 2 * DAY_MS,
    bannerUrl: '/pictures/banner/politics-election.svg',
  });
  const description = 'Settles on what the election office announces.';
  return askOpinion(world, event, [
    {
      title: 'Will the People’s Alliance form the government?',
      chance: 0.61,
      description,
      pace: 6,
      tradeCount: 60,
    },
    ...lines(SEATS, ' seats', { 40: 0.82, 45: 0.63, 50: 0.41, 55: 0.18 }, random.next()),
    ...lines(TURNOUT, ' percent', { 60: 0.9, 65: 0.55, 70: 0.21 }, random.next()),
    { title: 'Will any seat be counted a second time?', chance: 0.34, description, pace: 1 },
    {
      title: 'Asha Rawat vs Dev Negi',
      labels: { yes: null, no: null },
      chance: 0.44,
      description: 'Settles on who wins the seat of Himgiri North.',
      pace: 1,
    },
  ]);
}

/** Announced, but nobody has asked a question about it yet. */
export function announceDebate(world: World) {
  const startsAtMs = world.now() + 5 * DAY_MS;
  return world.addEvent({
    title: 'Debate of the party leaders',
    eventType: 'politics',
    tags: ['politics'],
    startsAtMs,
    endsAtMs: startsAtMs + 2 * HOUR_MS,
    bannerUrl: '/pictures/banner/politics-debate.svg',
  });
}
