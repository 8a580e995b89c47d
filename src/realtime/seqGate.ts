/** Lets only newer frames through. */
export interface SeqGate {
  lastSeq: number;
  /** The latest time that the server wrote on a frame. */
  lastSentAtMs: number;
  /** When the server began to count anew, behind the open line. */
  countsSinceMs: number;
}

export const createSeqGate = (): SeqGate => ({ lastSeq: 0, lastSentAtMs: 0, countsSinceMs: 0 });

/**
 * A server that does not number its frames sends 0 in all of them; these pass. `sentAtMs` is the server's own time, if
 * the frame has one: a lower number that was sent later is the first of a new count.
 */
export function shouldAcceptSnapshot(gate: SeqGate, seq: number, sentAtMs: number | null = null): boolean {
  if (sentAtMs !== null && sentAtMs < gate.countsSinceMs) return false;
  if (seq < gate.lastSeq || (seq === gate.lastSeq && gate.lastSeq > 0)) {
    if (sentAtMs === null || sentAtMs <= gate.lastSentAtMs) return false;
    gate.countsSinceMs = sentAtMs;
  }
  gate.lastSeq = seq;
  if (sentAtMs !== null && sentAtMs > gate.lastSentAtMs) gate.lastSentAtMs = sentAtMs;
  return true;
}

/** A server that was started anew may count from the beginning. */
export function resetSeqGate(gate: SeqGate): void {
  Object.assign(gate, createSeqGate());
}
