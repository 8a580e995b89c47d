/*
 * Opens three kinds of political event: one with many markets, one per state with two, and one
 * with a single very long question. Each function adds the event first, with dates counted from
 * the current time of the world, then hands its questions to askOpinion, which adds the markets
 * and lets their chances wander until the event is settled. None of them asks for a single winner
 * or sets a group, so each question comes true or not on its own.
 */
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
  // The titles have to differ, since askOpinion names the random fork of each market after the
  // event number and the title. Twenty-five bills are put forward as twenty-five questions, and as
  // they are not rivals, all or none of them may pass.
  const questions = BILLS.map((bill) => ({
    title: `Will the ${bill} Bill pass this session?`,
    chance: random.between(0.08, 0.92),
    description,
    pace: 1,
  }));
  return askOpinion(world, event, questions);
}

/**
 * openSeason walks through this list and opens one event for each entry, so a name added here is
 * enough to get another. With two questions to an event, the twelve states ask 24.
 */
export const STATES = [
  'Assam',
  'Bihar',
  'Goa',
  'Gujarat',
  'Karnataka',
  'Kerala',
  'Maharashtra',
  'Odisha',
  'Punjab',
  'Rajasthan',
  'Tamil Nadu',
  'Telangana',
];

/** One of more events than a page of a topic shows. */
export function openAssembly(world: World, state: string) {
  const now = world.now();
  // The length of the session is drawn from this fork first and the two chances after it, so
  // reordering the draws changes what each of them gets.
  const random = world.random.fork(`assembly of ${state}`);
  const event = world.addEvent({
    title: `${state} assembly, budget session`,
    eventType: 'politics',
    tags: ['politics', 'assemblies'],
    startsAtMs: now - 2 * DAY_MS,
    endsAtMs: now + random.whole(12, 30) * DAY_MS,
    bannerUrl: '/pictures/banner/politics-assembly.svg',
  });
  const description = 'Settles on the minutes that the assembly publishes.';
  const questions = [
    `Will the ${state} budget pass without a change?`,
    `Will the ${state} session be prolonged?`,
  ];
  // The range stays off the ends, where an opinion hardly moves: its steps scale with 4 * chance *
  // (1 - chance), which is 1 at 0.5 and 0.51 at 0.15.
  return askOpinion(
    world,
    event,
    questions.map((title) => ({ title, description, chance: random.between(0.15, 0.85), pace: 1 })),
  );
}

/** A single question that needs more words than any other. */
export function openInquiry(world: World) {
  const now = world.now();
  const event = world.addEvent({
    title:
      'The inquiry into river ferries, from the first hearing in Guwahati to the last annex of its report',
    eventType: 'politics',
    tags: ['politics'],
    startsAtMs: now - 4 * DAY_MS,
    endsAtMs: now + 20 * DAY_MS,
    bannerUrl: '/pictures/banner/politics-ferries.svg',
    metadata: { session: 'Winter session' },
  });
  // The fields beyond title, chance and description pass through askOpinion to addMarket
  // untouched. They are spread last there, so a closing time or a result given here would replace
  // the default.
  askOpinion(world, event, [
    {
      title:
        'Will the joint committee on inland ferries, jetties and river islands publish its final report, with all annexes and dissenting notes, before the winter session ends?',
      labels: {
        yes: 'Published in full, with every annex and note',
        no: 'Later, only in parts, or not at all',
      },
      chance: 0.58,
      description: [
        'Settles as “Published in full” when the final report stands on the committee’s own page, with all the annexes that its table of contents names and with every dissenting note that a member has handed in.',
        'An interim report, a summary, a draft that was leaked or a report that is only read out does not count. If single pages are blackened for reasons of safety, the report still counts as published in full.',
        'The session ends when both houses have adjourned without naming a day. If it is prolonged, the new end counts; if it is cut short, the market settles on what is published by then. Should the committee be dissolved before that, the market is voided and everybody gets back what they paid.',
      ].join('\n\n'),
      source: 'Page of the joint committee, and the official gazette where the two differ',
      tradeCount: 25,
      pace: 0,
    },
  ]);
  // Has to follow askOpinion, which adds the market; the event has just been made, so its first
  // market is this question.
  world.examples.longTexts = event.markets[0];
  return event;
}
