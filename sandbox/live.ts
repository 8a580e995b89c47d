import type { IncomingMessage, Server } from 'node:http';
import type { Duplex } from 'node:stream';
import { WebSocket, WebSocketServer } from 'ws';
import { PAYLOAD_PUBLIC_KEY, sealFrames } from './encryption';
import { Refusal } from './refusal';

export interface ClientMessage {
  op: string;
  channel: string;
  marketNo: string;
  accessToken: string;
  /** With "hello": the client's public key. */
  epk: string;
}

/** One kind of live data. Whoever subscribes hears what is published under the same key. */
export interface Channel {
  /** What the message asks for. A Refusal thrown here goes back as an error frame with its `code`. */
  keyOf(message: Partial<ClientMessage>): string;
  /** What a subscriber is told at once. Without it nothing is sent until something is published. */
  first?(key: string): object | null;
}

/** "down" refuses whoever asks for the channel; "mute" leaves their connection open and says nothing more on it. */
export type Fault = 'down' | 'mute';

type Connect = (socket: WebSocket, request: IncomingMessage) => void;

/** Pages of this machine and the native app, which sends the web app's address or none at all. */
const KNOWN_ORIGIN = /^https?:\/\/(localhost|127\.0\.0\.1|\[::1\]|10\.0\.2\.2)(:\d+)?$/;
export const isKnownOrigin = (origin: string | undefined) => !origin || KNOWN_ORIGIN.test(origin);

/** The live channels at `/v1/ws`, and any other address that speaks over web sockets. */
export class Live {
  private readonly sockets = new WebSocketServer({ noServer: true });
  private readonly channels = new Map<string, Channel>();
  private readonly paths = new Map<string, Connect>([['/v1/ws', (socket) => this.connect(socket)]]);
  private readonly subscribers = new Map<string, Set<WebSocket>>();
  /** Connections that have said hello: their frames are sealed in both directions. */
  private readonly sealed = new WeakMap<WebSocket, ReturnType<typeof sealFrames>>();
  private readonly faults = new Map<string, Fault>();
  /** Channels that each connection has asked for. */
  private readonly asked = new WeakMap<WebSocket, Set<string>>();
  private lastSeq = 0;

  /** Starts from the clock, because phones drop whatever is numbered below what they saw last. */
  nextSeq() {
    this.lastSeq = Math.max(this.lastSeq + 1, Date.now());
    return this.lastSeq;
  }

  addChannel(name: string, channel: Channel) {
    this.channels.set(name, channel);
  }

  addPath(path: string, connect: Connect) {
    this.paths.set(path, connect);
  }

  /** How many sockets are open, on whatever address. */
  get connections() {
    return this.sockets.clients.size;
  }

  hasSubscribers(channel: string, key: string) {
    return this.subscribers.has(`${channel}/${key}`);
  }

  publish(channel: string, key: string, data: object) {
    const heard = this.subscribers.get(`${channel}/${key}`);
    if (!heard) return;
    const frame = frameOf(channel, key, data);
    for (const socket of heard) this.send(socket, frame);
  }

  /** Cuts every connection, as a lost network would, or those that have asked for a channel. */
  drop(channel?: string) {
    for (const socket of this.sockets.clients)
      if (!channel || this.asked.get(socket)?.has(channel)) socket.terminate();
  }

  /** Puts a channel out of order, or back in order. */
  setFault(channel: string, fault: Fault | null) {
    if (fault) this.faults.set(channel, fault);
    else this.faults.delete(channel);
    if (fault !== 'mute') this.drop(channel);
  }

  listen(server: Server) {
    server.on('upgrade', (request: IncomingMessage, stream: Duplex, head: Buffer) => {
      const connect = this.paths.get(request.url?.split('?')[0] ?? '/');
      const refusal = connect ? '403 Forbidden' : '404 Not Found';
      if (!connect || !isKnownOrigin(request.headers.origin)) {
        stream.end(`HTTP/1.1 ${refusal}\r\nConnection: close\r\n\r\n`);
        return;
      }
      this.sockets.handleUpgrade(request, stream, head, (socket) => {
        socket.on('error', () => socket.terminate());
        connect(socket, request);
      });
    });
  }

  private send(socket: WebSocket, frame: string) {
    if (socket.readyState !== WebSocket.OPEN || this.isMute(socket)) return;
    socket.send(this.sealed.get(socket)?.seal(frame) ?? frame);
  }

  private isMute(socket: WebSocket) {
    for (const [channel, fault] of this.faults)
      if (fault === 'mute' && this.asked.get(socket)?.has(channel)) return true;
    return false;
  }

  private connect(socket: WebSocket) {
    /** What each request led to. By then the market may be gone, or the token too old to tell. */
    const subscribed = new Map<string, string>();
    const tell = (frame: object) => this.send(socket, JSON.stringify(frame));
    tell({ op: 'connected' });
    socket.on('message', (raw: Buffer) => {
      try {
        const message = readFrame<ClientMessage>(raw, this.sealed.get(socket)?.open) ?? {};
        const request = [message.channel, message.marketNo, message.accessToken].join(' ');
        if (message.op === 'ping') tell({ op: 'pong' });
        else if (message.op === 'hello') this.greet(socket, message.epk);
        else if (message.op === 'subscribe') subscribed.set(request, this.subscribe(socket, message));
        else if (message.op === 'unsubscribe') this.leave(subscribed.get(request) ?? '', socket);
      } catch (error) {
        const isRefusal = error instanceof Refusal;
        if (!isRefusal) console.error(error);
        const code = isRefusal ? error.fields.code : 'internal';
        tell({ op: 'error', code, message: isRefusal ? error.message : 'Internal error' });
      }
    });
    socket.on('close', () => {
      for (const name of subscribed.values()) this.leave(name, socket);
    });
  }

  /** The answer is the last frame in the clear. */
  private greet(socket: WebSocket, epk: unknown) {
    try {
      const frames = sealFrames(epk);
      this.send(socket, JSON.stringify({ op: 'hello', v: 1, epk: PAYLOAD_PUBLIC_KEY }));
      this.sealed.set(socket, frames);
    } catch {
      throw new Refusal(400, 'This is no key.', { code: 'enc_invalid' });
    }
  }

  private subscribe(socket: WebSocket, message: Partial<ClientMessage>): string {
    const { channel: wanted = '' } = message;
    const channel = this.channels.get(wanted);
    if (!channel) throw new Refusal(400, 'Unknown channel', { code: 'invalid_subscribe' });
    this.asked.set(socket, (this.asked.get(socket) ?? new Set()).add(wanted));
    if (this.faults.get(wanted) === 'down')
      throw new Refusal(503, 'This channel is out of order.', { code: 'unavailable' });
    const key = channel.keyOf(message);
    const first = channel.first?.(key);
    if (first) this.send(socket, frameOf(wanted, key, first));
    const name = `${wanted}/${key}`;
    this.subscribers.set(name, (this.subscribers.get(name) ?? new Set()).add(socket));
    return name;
  }

  private leave(name: string, socket: WebSocket) {
    const heard = this.subscribers.get(name);
    heard?.delete(socket);
    if (heard?.size === 0) this.subscribers.delete(name);
  }
}

function frameOf(channel: string, key: string, data: object) {
  return JSON.stringify({ op: 'snapshot', channel, ...(channel === 'market' && { marketNo: key }), data });
}

/** A JSON object, or null for anything else that a client may send. */
export function readFrame<T extends object>(raw: Buffer, open = (text: string) => text): Partial<T> | null {
  try {
    const frame: unknown = JSON.parse(open(raw.toString()));
    return typeof frame === 'object' ? (frame as Partial<T> | null) : null;
  } catch {
    return null;
  }
}
