import { getBitcoinFeedUrl } from '@/core/settings';

interface Connection {
  /** Sent as soon as the line is open. */
  request: string;
  onMessage: (message: unknown) => void;
  /** The line is gone, or never opened. */
  onLost: () => void;
}

/** One line to the exchange. The returned function closes it; nothing is told after that. */
export function openBitcoinConnection({ request, onMessage, onLost }: Connection): () => void {
  let socket: WebSocket;
  try {
    socket = new WebSocket(getBitcoinFeedUrl());
  } catch {
    onLost();
    return () => {};
  }
  socket.onopen = () => socket.send(request);
  socket.onmessage = ({ data }: MessageEvent) => {
    const message = parse(data);
    if (message !== undefined) onMessage(message);
  };
  socket.onerror = onLost;
  socket.onclose = onLost;
  return () => {
    socket.onopen = socket.onmessage = socket.onerror = socket.onclose = null;
    socket.close();
  };
}

function parse(text: unknown): unknown {
  try {
    return JSON.parse(String(text));
  } catch {
    return undefined;
  }
}
