/** A small realtime server on a real socket, behind a line that can be made as bad as any. */
import { type AddressInfo } from 'node:net';
import { WebSocket, WebSocketServer } from 'ws';

interface ClientFrame {
  op: string;
  channel?: string;
  marketNo?: string;
  accessToken?: string;
}

/** What becomes of a frame on its way to the phone; calls `pass` once for every copy that arrives. */
type Line = (pass: () => void) => void;

export const goodLine: Line = (pass) => pass();
export const doublingLine: Line = (pass) => {
  pass();
  pass();
};
/** Each frame is overtaken by the next one. */
export function swappingLine(): Line {
  // Frames 1, 2, 3 arrive as 2, 1, and 3 stays back until a fourth comes. The server has one line
  // for all its sockets, so the two that change places may belong to different ones.
  let waiting: (() => void) | null = null;
  return (pass) => {
    if (!waiting) {
      waiting = pass;
      return;
    }
    pass();
    waiting();
    waiting = null;
  };
}

export async function startLiveServer() {
  const prices = new Map<string, string>();
  const statuses = new Map<string, string>();
  const received: ClientFrame[] = [];
  const subscribers = new Map<WebSocket, Set<string>>();
  // Tests change these fields while the server runs. They are read afresh at each use, so a new
  // line or token holds from the next frame on.
  const server = {
    prices,
    /** Of the markets that are not open. */
    statuses,
    received,
    line: goodLine,
    goodToken: 'token',
    hasCasino: true,
    port: 0,
    seq: 0,
    /** Sockets that the phone holds open. */
    open: () => subscribers.size,
    start,
    stop,
    dropAll: () => subscribers.forEach((_keys, socket) => socket.terminate()),
    /** What a lost radio cell leaves behind: both ends believe in the connection, and nothing arrives any more. */
    freezeAll: () =>
      subscribers.forEach((_keys, socket) => {
        // The socket stays open but is no longer read, and without its entry no publish reaches
        // it. `stop` still finds it among the clients of `wss`.
        socket.pause();
        subscribers.delete(socket);
      }),
    trade(marketNo: string, price: string) {
      // Comes first, since the mark and the snapshot both read the price from the map.
      prices.set(marketNo, price);
      publish('catalog', () => mark(marketNo));
      publish(`market ${marketNo}`, () => snapshot(marketNo));
    },
    tellTable: (key: string, seq: number, doc: object | null) =>
      publish(`casino ${key}`, () => ({ v: 1, key, seq, doc })),
    // The event is spread last, so a test can replace any default, even `seq` or `userId`.
    notify: (event: object) =>
      publish('user', () => ({ v: 1, seq: nextSeq(), ts: Date.now(), userId: 7, payload: {}, ...event })),
  };

  let wss: WebSocketServer;
  // One count for all channels, so each of them sees gaps: a trade that gives its mark 4 gives the
  // market's snapshot 5, whether anyone listens or not.
  const nextSeq = () => (server.seq += 1);
  const mark = (marketNo: string) => ({
    v: 1,
    seq: nextSeq(),
    ts: Date.now(),
    marketNo,
    yesRealtimePrice: prices.get(marketNo),
    status: statuses.get(marketNo) ?? 'open',
  });
  const snapshot = (marketNo: string) => {
    const yes = prices.get(marketNo) ?? '5';
    const level = { price: yes, totalQuantity: 1 };
    return {
      v: 1,
      marketNo,
      seq: nextSeq(),
      ts: Date.now(),
      book: { buy: { bids: [level], asks: [] }, sell: {} },
      lastPrice: { yes, no: '1', tsUnix: Math.floor(Date.now() / 1000) },
      status: statuses.get(marketNo) ?? 'open',
    };
  };
  const send = (socket: WebSocket, frame: object) => {
    // The text is fixed now, but the socket's state is looked at only when the line lets the frame
    // pass, which may be after the socket has closed.
    const text = JSON.stringify(frame);
    server.line(() => socket.readyState === WebSocket.OPEN && socket.send(text));
  };
  const sendData = (socket: WebSocket, key: string, data: object) =>
    send(socket, { op: 'snapshot', channel: key.split(' ')[0], data });

  // The data is made once, so all subscribers get the same sequence number.
  function publish(key: string, make: () => object) {
    const data = make(); // also with nobody there, for it happens all the same
    for (const [socket, keys] of subscribers) if (keys.has(key)) sendData(socket, key, data);
  }

  function answer(socket: WebSocket, keys: Set<string>, frame: ClientFrame) {
    // Noted before any check, so tests also see the frames that are refused.
    received.push(frame);
    const { op, channel = '', marketNo = '', accessToken } = frame;
    // Markets and casino tables are subscribed to one by one, as in `market 12`; the other
    // channels have a single key. `sendData` takes the part before the space as the channel's
    // name.
    const key = ['market', 'casino'].includes(channel) ? `${channel} ${marketNo}` : channel;
    if (op === 'unsubscribe') keys.delete(key);
    if (op !== 'subscribe') return;
    if (channel === 'user' && accessToken !== server.goodToken) {
      send(socket, { op: 'error', code: 'unauthorized', message: 'Sign in again' });
      return;
    }
    if (channel === 'casino' && !server.hasCasino) {
      send(socket, { op: 'error', code: 'casino_stream_disabled' });
      return;
    }
    // Only after the refusals above, so a refused client gets nothing published. No publish can
    // slip in between this and the first snapshot, as nothing here awaits.
    keys.add(key);
    if (channel === 'market') sendData(socket, key, snapshot(marketNo));
    if (channel === 'catalog') {
      const shown = [...prices.keys()].filter((each) => statuses.get(each) !== 'settled');
      const cards = Object.fromEntries(shown.map((each) => [each, mark(each)]));
      // The cards have taken their numbers already, so with two markets they carry 1 and 2 and the
      // snapshot 3: it is never behind its own cards.
      sendData(socket, key, { v: 1, seq: nextSeq(), ts: Date.now(), cards });
    }
  }

  async function start() {
    // Port 0 lets the system choose. The choice is kept below, so a server that is stopped and
    // started again comes back where the phone looks for it.
    wss = new WebSocketServer({ port: server.port });
    wss.on('connection', (socket) => {
      const keys = new Set<string>();
      subscribers.set(socket, keys);
      socket.on('close', () => subscribers.delete(socket));
      socket.on('message', (raw: Buffer) => answer(socket, keys, JSON.parse(String(raw)) as ClientFrame));
      send(socket, { op: 'connected' });
    });
    await new Promise((resolve) => wss.once('listening', resolve));
    server.port = (wss.address() as AddressInfo).port;
  }

  async function stop() {
    // Closing the server does not end its connections, and the wait below would last as long as
    // one of them is left.
    for (const socket of wss.clients) socket.terminate();
    await new Promise((resolve) => wss.close(resolve));
  }

  await start();
  return server;
}

export type LiveServer = Awaited<ReturnType<typeof startLiveServer>>;
