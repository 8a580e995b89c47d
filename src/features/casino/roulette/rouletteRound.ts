/*
 * Turns the server's roulette document into typed metadata and bundles that parser with the shared
 * timing and retention rules for the round hook.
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
} from '../rounds/roundDocument';
import type { CasinoRoundBundle } from '../rounds/useCasinoRound';

export interface RouletteResult extends CasinoResult {
  /** The pocket, 0 to 36. */
  rouletteNumber: number;
}

export type RouletteMetadata = CasinoGameMetadata<RouletteResult>;

/**
 * A row counts only if both its settled round and its number can be read. The number is compared
 * with null because pocket 0 is a valid result.
 */
function readResult(row: UnknownRecord): RouletteResult | null {
  const round = readSettledRound(row);
  const rouletteNumber = readAmountOrNull(row.rouletteNumber);
  return round && rouletteNumber !== null ? { ...round, rouletteNumber } : null;
}

/**
 * 55 seconds of betting and 5 of interval make up the round's 60.
 */
export const parseRouletteMetadata = (document: unknown): RouletteMetadata | null =>
  readGameDocument(document, {
    seconds: { round: 60, betting: 55, interval: 5 },
    result: readResult,
    question: readQuestion,
    round: readRound,
  });

export const ROULETTE_ROUNDS: CasinoRoundBundle<RouletteMetadata> = {
  parse: parseRouletteMetadata,
  timing: roundTiming,
  retainable: retainableMetadata,
};
