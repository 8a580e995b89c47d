/*
 * Plays two outside sources. A match is followed over server-sent events, which push its whole
 * document at the start and whenever the match calls its listeners. The bitcoin price is quoted
 * over a WebSocket that speaks JSON-RPC, with a ticker on a timer and past prices on request. Both
 * hold a timer for each connection and clear it when the connection closes.
 */
import type { WebSocket } from 'ws';
import type { Area } from '../area';
import { readFrame } from '../live';
import { Refusal } from '../refusal';

interface Request {
  id: number;
  method: string;
  params: Record<string, unknown>;
}

/** Length of a bar, by its name. */
const MINUTES: Record<string, number> = { '1': 1, '5': 5, '60': 60, '1D': 1440 };

/** What comes from elsewhere in real life: the scores of live matches, and the bitcoin price. */
export const area: Area = (app, { world, live }) => {
  app.get<{ Params: { fixtureId: string } }>('/sse/match/:fixtureId', (request, reply) => {
    const match = world.fixtures.get(request.params.fixtureId);
    if (!match) throw new Refusal(404, 'No such match');
    // From here on Fastify sends no reply of its own, so the refusal above has to come first.
    reply.hijack();
    // Writing to the raw response passes by the reply, so headers already set on it have to be
    // carried over by hand.
    const headers = {
      ...reply.getHeaders(),
      'content-type': 'text/event-stream',
      'cache-control': 'no-cache',
    };
    reply.raw.writeHead(200, headers as Record<string, string>);
    // The empty line ends an event; without it the client would go on waiting.
    const tell = (data: object) => reply.raw.write(`data: ${JSON.stringify(data)}\n\n`);
    const tellState = () => tell({ type: 'event', payload: { response: match.document() } });
    tellState();
    tell({ type: 'subscribed' });
    // The same function is removed on close, so it needs its name: a new arrow there would remove
    // nothing.
    match.listeners.add(tellState);
    // A line that starts with a colon is a comment, which clients ignore. It keeps a quiet
    // connection from looking dead.
    const pulse = setInterval(() => reply.raw.write(': still here\n\n'), 20_000);
    request.raw.on('close', () => {
      clearInterval(pulse);
      match.listeners.delete(tellState);
    });
  });

  // Wrapped in an arrow because `quoteBitcoin` is declared below and cannot be read yet at this
  // point.
  live.addPath('/ws/api/v2', (socket) => quoteBitcoin(socket));
  const quoteBitcoin = (socket: WebSocket) => {
    const channel = 'ticker.BTC-PERPETUAL.100ms';
    const answer = (frame: object) => socket.send(JSON.stringify({ jsonrpc: '2.0', ...frame }));
    // Rounds the price to the nearest half: 64000.3 doubles to 128000.6, rounds to 128001 and
    // gives 64000.5.
    const tick = () => {
      const data = {
        instrument_name: 'BTC-PERPETUAL',
        last_price: Math.round(world.bitcoin.price * 2) / 2,
        timestamp: world.now(),
      };
      answer({ method: 'subscription', params: { channel, data } });
    };
    let timer: ReturnType<typeof setInterval> | undefined;
    socket.on('close', () => clearInterval(timer));
    socket.on('message', (raw: Buffer) => {
      // A frame that cannot be read as a request leaves `method` undefined and ends in the error
      // answer below.
      const { id, method, params: sent } = readFrame<Request>(raw) ?? {};
      const params = sent ?? {};
      if (method === 'public/subscribe') {
        // Confirms first and quotes at once after it, so the client need not wait for the first
        // tick.
        answer({ id, result: params.channels });
        tick();
        // Set only once, so a second subscription on the same socket does not double the quotes.
        timer ??= setInterval(tick, 500);
      } else if (method === 'public/get_tradingview_chart_data') {
        // Goes through a string, so 5 and "5" both give five minutes. An unknown name gives bars
        // of one minute.
        const every = MINUTES[String(params.resolution)] ?? 1;
        const prices = world.bitcoin.between(
          Number(params.start_timestamp),
          Number(params.end_timestamp),
          every,
        );
        answer({ id, result: { status: 'ok', ...prices } });
      } else {
        answer({ id, error: { code: -32601, message: 'Method not found' } });
      }
    });
  };
};
