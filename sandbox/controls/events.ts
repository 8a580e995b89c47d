/*
 * Ends an event ahead of time by settling or voiding its markets through the exchange, then stamps
 * the event itself as settled. A POST route offers this by event number and reads the market
 * statuses afterwards, so its answer shows how they ended.
 */
import type { Controls } from '../control';
import type { ListedEvent, World } from '../world';

/** Ends an event before its time: with its markets' results, or with none of them. */
export function endEvent(world: World, event: ListedEvent, isCancelled = false) {
  for (const market of event.markets) {
    // Markets already settled or voided are passed over, so ending an event again does not settle
    // them twice.
    if (market.status === 'settled' || market.status === 'voided') continue;
    // A cancelled event gives null without asking for a result, which leads to a void.
    const winner = isCancelled ? null : market.result();
    if (winner) world.exchange.settle(market, winner);
    else world.exchange.void(market, 'The event was cancelled');
  }
  const now = world.now();
  Object.assign(event, { status: 'settled', isCancelled, endsAtMs: now, settledAtMs: now });
}

export const controls: Controls = {
  help: { 'POST events/{eventNo}': '{ do: "end" | "cancel" }' },
  flags: {
    'filter:{name}':
      'false: the catalogue has lost this type ("cricket"), category ("toss") or facet ("over")',
  },
  area(app, { world }) {
    app.post<{ Params: { eventNo: string }; Body: { do: 'end' | 'cancel' } }>(
      '/events/:eventNo',
      ({ params, body }) => {
        const event = world.event(params.eventNo);
        endEvent(world, event, body.do === 'cancel');
        return { markets: event.markets.map(({ marketNo, status }) => ({ marketNo, status })) };
      },
    );
  },
};
