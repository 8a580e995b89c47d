/*
 * Keeps a server-sent event stream open for one cricket match. The match document goes out at
 * once, and again on each call of the listener left with the match. When the request closes, the
 * timer and both hooks left on the match are removed.
 */
import type { Area } from '../area';
import { Refusal } from '../refusal';
import { matchDocument } from '../stories/cricket/document';

/** The live scores of cricket matches, one stream each. */
export const area: Area = (app, { world }) => {
  app.get<{ Params: { fixtureId: string } }>('/sse/match/:fixtureId', (request, reply) => {
    const match = world.cricketMatches.get(request.params.fixtureId);
    if (!match) throw new Refusal(404, 'No such match');
    // An unknown match has to be refused before this: from here on Fastify sends no answer itself,
    // so status and headers are written by hand.
    reply.hijack();
    const headers = {
      ...reply.getHeaders(),
      'content-type': 'text/event-stream',
      'cache-control': 'no-cache',
    };
    reply.raw.writeHead(200, headers as Record<string, string>);
    const tell = (data: object) => reply.raw.write(`data: ${JSON.stringify(data)}\n\n`);
    const tellState = () => tell({ type: 'event', payload: { response: matchDocument(match) } });
    const cut = () => reply.raw.end();
    tellState();
    tell({ type: 'subscribed' });
    match.listeners.add(tellState);
    match.streams.add(cut);
    const pulse = setInterval(() => reply.raw.write(': still here\n\n'), 20_000);
    request.raw.on('close', () => {
      clearInterval(pulse);
      match.listeners.delete(tellState);
      match.streams.delete(cut);
    });
  });
};
