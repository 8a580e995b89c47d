/** Something that happened, for whoever asked to be told: in the order they asked, each once. */
export interface Signal {
  /** Returns the function that takes the listener off again. */
  subscribe: (listener: () => void) => () => void;
  emit: () => void;
}

export function createSignal(): Signal {
  const listeners = new Set<() => void>();
  return {
    subscribe: (listener) => {
      listeners.add(listener);
      return () => {
        listeners.delete(listener);
      };
    },
    // A copy, since a listener may add or remove others while it runs.
    emit: () => [...listeners].forEach((listener) => listener()),
  };
}
