export interface SocketLinger {
  /** Runs `close` after the delay; a timer that the key already has starts over. */
  schedule: (key: string, close: () => void) => void;
  /** Whether there was one to cancel. */
  cancel: (key: string) => boolean;
  pending: (key: string) => boolean;
  /** Drops all of them without running any. */
  reset: () => void;
}

/** Closes what nobody uses a little later, since users often come straight back. */
export function createSocketLinger(delayMs = 30_000): SocketLinger {
  const timers = new Map<string, ReturnType<typeof setTimeout>>();
  const cancel = (key: string) => {
    clearTimeout(timers.get(key));
    return timers.delete(key);
  };
  return {
    schedule: (key, close) => {
      cancel(key);
      const timer = setTimeout(() => {
        timers.delete(key);
        close();
      }, delayMs);
      timers.set(key, timer);
    },
    cancel,
    pending: (key) => timers.has(key),
    reset: () => [...timers.keys()].forEach(cancel),
  };
}
