/*
 * Answers JSON-RPC messages about the bitcoin price on a web socket. Every connection has a timer
 * of its own, which starts with the first subscription and pushes the price twice a second until
 * the socket closes.
 */
import type { WebSocket } from 'ws';
import type { Area } from '../area';
import { readFrame } from '../live';

interface Request {
  id: number;
  method: string;
  params: Record<string, unknown>;
}

/** Length of a bar, by its name. */
const MINUTES: Record<string, number> = { '1': 1, '5': 5, '60': 60, '1D': 1440 };

/** The bitcoin price of an exchange, over a web socket: the present one, and bars of the past. */
export const area: Area = (_app, { world, live }) => {
  // The arrow function delays the lookup of `quoteBitcoin`, which is only defined on the next
  // line.
  live.addPath('/ws/api/v2', (socket) => quoteBitcoin(socket));
  const quoteBitcoin = (socket: WebSocket) => {
    const channel = 'ticker.BTC-PERPETUAL.100ms';
    const answer = (frame: object) => socket.send(JSON.stringify({ jsonrpc: '2.0', ...frame }));
    const tick = () => {
      const data = {
        instrument_name: 'BTC-PERPETUAL',
        last_price: world.bitcoin.lastPrice,
        timestamp: world.now(),
      };
      answer({ method: 'subscription', params: { channel, data } });
    };
    let timer: ReturnType<typeof setInterval> | undefined;
    socket.on('close', () => clearInterval(timer));
    socket.on('message', (raw: Buffer) => {
      // If no frame could be read, all fields are undefined and the last branch answers.
      const { id, method, params: sent } = readFrame<Request>(raw) ?? {};
      const params = sent ?? {};
      if (method === 'public/subscribe') {
        answer({ id, result: params.channels });
        // Sends a price at once instead of after the first half second.
        tick();
        // A second subscription keeps the running timer; another one would escape the
        // `clearInterval` on closing.
        timer ??= setInterval(tick, 500);
      } else if (method === 'public/get_tradingview_chart_data') {
        // "1D" gives 1440 minutes, an unknown name 1.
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
