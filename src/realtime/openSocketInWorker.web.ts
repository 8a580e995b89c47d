/**
 * A socket that lives beside the page. A thousand small frames a second would wake the page a thousand times; this one
 * tells it of them in bunches.
 */
import { isPayloadEncEnabled } from '@/core/settings';

const WORKER = `
  let socket, frames = [], timer;
  const tell = () => {
    timer = undefined;
    postMessage(frames);
    frames = [];
  };
  onmessage = ({ data: { url, gatherMs, text } }) => {
    if (text !== undefined) {
      socket.send(text);
      return;
    }
    socket = new WebSocket(url);
    socket.onopen = () => postMessage('open');
    socket.onclose = () => postMessage('close');
    socket.onmessage = ({ data }) => {
      frames.push(data);
      timer ??= setTimeout(tell, gatherMs);
    };
  };
`;

let source: string | undefined;
let refused = false;

/** Null where the page may not have workers: a plain socket does the same, at more cost. */
export function openSocketInWorker(url: string, gatherMs: number): WebSocket | null {
  if (refused || isPayloadEncEnabled() || typeof Worker === 'undefined') return null;
  let worker: Worker;
  try {
    source ??= URL.createObjectURL(new Blob([WORKER], { type: 'text/javascript' }));
    worker = new Worker(source);
  } catch {
    return null;
  }
  const socket = {
    readyState: 0 as number,
    onopen: null as (() => void) | null,
    onclose: null as (() => void) | null,
    onerror: null as (() => void) | null,
    onmessage: null as ((event: { data: unknown }) => void) | null,
    send: (text: string) => worker.postMessage({ text }),
    close: () => {
      socket.readyState = 3;
      worker.terminate();
    },
  };
  worker.onerror = () => {
    refused = true; // the page's rules are told only now
    socket.onerror?.();
  };
  worker.onmessage = ({ data }: MessageEvent<'open' | 'close' | string[]>) => {
    if (data === 'open') {
      socket.readyState = 1;
      socket.onopen?.();
    } else if (data === 'close') socket.onclose?.();
    else for (const frame of data) socket.onmessage?.({ data: frame });
  };
  worker.postMessage({ url, gatherMs });
  return socket as unknown as WebSocket;
}
