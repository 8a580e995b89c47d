export interface SocketLinger {
  /** Runs `close` after the delay; a timer that the key already has starts over. */
  schedule: (key: string, close: () => void) => void;
  /** Whether there was one to cancel. What should have been closed by now is closed first. */
  cancel: (key: string) => boolean;
  pending: (key: string) => boolean;
  /** Drops all of them without running any. */
  reset: () => void;
}

interface Held {
  dueMs: number;
  /** Closes it now. */
  end: () => void;
  timer: ReturnType<typeof setTimeout>;
}

/** Those of all lingers. */
const held = new Set<Held>();

/**
 * In the background a phone's timers stand still, while its sockets go on receiving at the user's cost. So each frame
 * asks here, and the first one after the delay ends every line that nobody is at the other end of any more.
 */
export function closeOverdue(): void {
  for (const { dueMs, end } of held) if (Date.now() > dueMs) end();
}

/** Closes what nobody uses a little later, since users often come straight back. */
export function createSocketLinger(delayMs = 30_000): SocketLinger {
  const byKey = new Map<string, Held>();
  const drop = (key: string) => {
    const dropped = byKey.get(key);
    if (!dropped) return false;
    clearTimeout(dropped.timer);
    held.delete(dropped);
    return byKey.delete(key);
  };
  return {
    schedule: (key, close) => {
      drop(key);
      const end = () => {
        drop(key);
        close();
      };
      const next = { dueMs: Date.now() + delayMs, end, timer: setTimeout(end, delayMs) };
      byKey.set(key, next);
      held.add(next);
    },
    cancel: (key) => {
      closeOverdue();
      return drop(key);
    },
    pending: (key) => byKey.has(key),
    reset: () => [...byKey.keys()].forEach(drop),
  };
}
