/*
 * Adds an event to the sandbox world that began an hour ago and ends in an hour by the world's
 * clock, fills it with numbered markets that close with it, and returns it.
 */
import type { Servers } from '../../sandbox/servers';
import type { ListedEvent } from '../../sandbox/world';

/** An event with so many markets. */
export function openQuestions({ world }: Servers, markets: number): ListedEvent {
  const now = world.now();
  const event = world.addEvent({
    title: 'Many questions',
    eventType: 'politics',
    startsAtMs: now - 3_600_000,
    endsAtMs: now + 3_600_000,
    bannerUrl: '',
  });
  // With 0 the event comes back without markets.
  for (let no = 1; no <= markets; no += 1) {
    world.addMarket(event, {
      title: `Will question ${no} be answered with yes?`,
      closesAtMs: event.endsAtMs,
      chance: 0.5,
      result: () => null,
      description: '',
    });
  }
  return event;
}
