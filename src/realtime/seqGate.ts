/** Lets only newer frames through. */
export interface SeqGate {
  lastSeq: number;
}

export const createSeqGate = (): SeqGate => ({ lastSeq: 0 });

/** A server that does not number its frames sends 0 in all of them; these pass. */
export function shouldAcceptSnapshot(gate: SeqGate, seq: number): boolean {
  if (seq < gate.lastSeq || (seq === gate.lastSeq && gate.lastSeq > 0)) return false;
  gate.lastSeq = seq;
  return true;
}

/** A server that was started anew may count from the beginning. */
export function resetSeqGate(gate: SeqGate): void {
  gate.lastSeq = 0;
}
