/*
 * Finds the kind of an event by putting it and its match records to a row of tests, of which the
 * first that holds decides. The type of the kinds is made from the same keys, so no kind exists
 * without a test.
 */
import type { EventDetail } from '@/api/events';
import { isCricketMatch } from '@/features/sports/cricket/eventScoreboard';
import type { FootballFuture } from '@/features/sports/matches/footballFuture';
import type { FootballMatch } from '@/features/sports/matches/footballMatch';
import type { TennisMatch } from '@/features/sports/matches/tennisMatch';
import { isYouTubeTopic } from '@/features/topics/topicFeed';

interface Known {
  event: Pick<EventDetail, 'title' | 'eventType' | 'externalFixtureId' | 'cricketScore' | 'metadata'>;
  football: FootballMatch | null;
  tennis: TennisMatch | null;
  future: FootballFuture | null;
}

/** In this order: an event may carry the records of two. */
const TESTS = {
  cricket: ({ event }) => isCricketMatch(event),
  youtube: ({ event: { eventType, title } }) => isYouTubeTopic(eventType, eventType, title),
  weather: ({ event }) => event.eventType === 'weather',
  football: ({ football }) => football !== null,
  tennis: ({ tennis }) => tennis !== null,
  footballFuture: ({ future }) => future !== null,
  // Holds for everything, so it has to stay last.
  general: () => true,
} satisfies Record<string, (known: Known) => boolean>;

/** What an event's screen is made for. */
export type EventKind = keyof typeof TESTS;

/**
 * Object.keys keeps the order in which these keys are written: with both a football and a tennis
 * record the answer is 'football'.
 */
export const resolveEventKind = (known: Known): EventKind =>
  (Object.keys(TESTS) as EventKind[]).find((kind) => TESTS[kind](known)) ?? 'general';
