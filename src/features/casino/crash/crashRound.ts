/*
 * Reads crash documents into typed metadata and bundles the parser with the shared round timing.
 * Results add the multiplier of the crash to the common fields, and questions add their target.
 */
import { readAmountOrNull, type UnknownRecord } from '@/core/read';

import { retainableMetadata, roundTiming } from '../rounds/roundClock';
import {
  type CasinoGameMetadata,
  type CasinoQuestion,
  type CasinoResult,
  readGameDocument,
  readQuestion,
  readRound,
  readSettledRound,
} from '../rounds/roundDocument';
import type { CasinoRoundBundle } from '../rounds/useCasinoRound';

export interface CrashResult extends CasinoResult {
  /** At 1 or below nobody wins. */
  crashMultiplier: number;
}

interface CrashQuestion extends CasinoQuestion {
  targetMultiplier: number;
}

export type CrashMetadata = CasinoGameMetadata<CrashResult, CrashQuestion>;

/**
 * The multiplier is compared with null and not tested for truth, so a crash at 0 is kept as a
 * result.
 */
function readResult(row: UnknownRecord): CrashResult | null {
  const round = readSettledRound(row);
  const crashMultiplier = readAmountOrNull(row.crashMultiplier);
  return round && crashMultiplier !== null ? { ...round, crashMultiplier } : null;
}

/**
 * A question without a readable target gets 2 and stays usable; only a row that readQuestion
 * rejects is dropped.
 */
function readCrashQuestion(row: UnknownRecord): CrashQuestion | null {
  const question = readQuestion(row);
  return question && { ...question, targetMultiplier: readAmountOrNull(row.targetMultiplier) ?? 2 };
}

/**
 * Betting takes 50 seconds and the interval 10, together the 60 of a round.
 */
export const parseCrashMetadata = (document: unknown): CrashMetadata | null =>
  readGameDocument(document, {
    seconds: { round: 60, betting: 50, interval: 10 },
    result: readResult,
    question: readCrashQuestion,
    round: readRound,
  });

export const CRASH_ROUNDS: CasinoRoundBundle<CrashMetadata> = {
  parse: parseCrashMetadata,
  timing: roundTiming,
  retainable: retainableMetadata,
};
