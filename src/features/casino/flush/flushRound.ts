/*
 * Reads flush rounds from an untyped game document and bundles that parser with the shared clock
 * helpers. A settled row counts only with its round, all three cards and the name of its hand; if
 * one is missing, readResult gives null.
 */
import { readAmountOrNull, type UnknownRecord } from '@/core/read';

import { retainableMetadata, roundTiming } from '../rounds/roundClock';
import {
  type CasinoGameMetadata,
  type CasinoResult,
  readGameDocument,
  readQuestion,
  readRound,
  readSettledRound,
  readWritten,
} from '../rounds/roundDocument';
import type { CasinoRoundBundle } from '../rounds/useCasinoRound';

export interface FlushResult extends CasinoResult {
  c1: number;
  c2: number;
  c3: number;
  /** As the server names it; it may know more hands than we do. */
  flushHand: string;
}

export type FlushMetadata = CasinoGameMetadata<FlushResult>;

function readResult(row: UnknownRecord): FlushResult | null {
  const round = readSettledRound(row);
  const [c1 = null, c2 = null, c3 = null] = [row.c1, row.c2, row.c3].map(readAmountOrNull);
  const flushHand = readWritten(row.flushHand);
  // The cards are compared with null and not tested for truth, because 0 is a real card, the two
  // of spades. The hand's name must not be empty.
  if (!round || c1 === null || c2 === null || c3 === null || !flushHand) return null;
  return { ...round, c1, c2, c3, flushHand };
}

export const parseFlushMetadata = (document: unknown): FlushMetadata | null =>
  readGameDocument(document, {
    seconds: { round: 60, betting: 55, interval: 5 },
    result: readResult,
    question: readQuestion,
    round: readRound,
  });

export const FLUSH_ROUNDS: CasinoRoundBundle<FlushMetadata> = {
  parse: parseFlushMetadata,
  timing: roundTiming,
  retainable: retainableMetadata,
};
