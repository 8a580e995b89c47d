import type { World } from '../world';
import { askOpinion } from './opinion';

const DAY_MS = 24 * 3_600_000;

const BILLS = [
  'Clean Rivers',
  'Digital Postal Services',
  'Gig Workers Insurance',
  'Coastal Shipping',
  'National Libraries',
  'Seed Quality',
  'Urban Trees',
  'Rail Safety Board',
  'Public Toilets',
  'Solar Rooftops',
  'Handloom Mark',
  'Open Government Data',
  'Rural Broadband',
  'Blood Banks',
  'Heritage Towns',
  'Electric Buses',
  'School Meals',
  'Village Courts',
  'Consumer Repair',
  'Weather Warnings',
  'Groundwater',
  'Night Shift Safety',
  'Museums',
  'Cycle Lanes',
  'Sports Academies',
];

/** One event with more markets than an answer should carry. */
export function openParliament(world: World) {
  const now = world.now();
  const random = world.random.fork('bills');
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
  return askOpinion(world, event, questions);
}
