export interface SocketLinger {
  /** Runs `close` after the delay; a timer that the key already has starts over. */
  schedule: (key: string, close: () => void) => void;
  /**
   * Whether there was one to cancel. A phone's timers stand still while it sleeps: what should have been closed by now is
   * closed first, since nobody is at the other end of it any more.
   */
  cancel: (key: string) => boolean;
  pending: (key: string) => boolean;
  /** Drops all of them without running any. */
  reset: () => void;
}

/** Closes what nobody uses a little later, since users often come straight back. */
export function createSocketLinger(delayMs = 30_000): SocketLinger {
  const timers = new Map<
    string,
    { timer: ReturnType<typeof setTimeout>; dueMs: number; close: () => void }
  >();
  const drop = (key: string) => {
    clearTimeout(timers.get(key)?.timer);
    return timers.delete(key);
  };
  return {
    schedule: (key, close) => {
      drop(key);
      const timer = setTimeout(() => {
        timers.delete(key);
        close();
      }, delayMs);
      timers.set(key, { timer, dueMs: Date.now() + delayMs, close });
    },
    cancel: (key) => {
      const held = timers.get(key);
      const dropped = drop(key);
      if (held && Date.now() > held.dueMs) held.close();
      return dropped;
    },
    pending: (key) => timers.has(key),
    reset: () => [...timers.keys()].forEach(drop),
  };
}
