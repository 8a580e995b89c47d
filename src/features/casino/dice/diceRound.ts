/*
 * Turns an untyped game document into dice rounds and bundles that parser with the shared clock
 * helpers. Each settled row goes through readResult, which starts from the shared round reader and
 * adds the two dice and their sum.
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

export interface DiceResult extends CasinoResult {
  dieA: number;
  dieB: number;
  sum: number;
}

export type DiceMetadata = CasinoGameMetadata<DiceResult>;

function readResult(row: UnknownRecord): DiceResult | null {
  const round = readSettledRound(row);
  const dieA = readAmountOrNull(row.dieA);
  const dieB = readAmountOrNull(row.dieB);
  // A die that reads as null drops the whole result. The sum is worked out here and not read from
  // the row: 3 and 5 give 8.
  return round && dieA !== null && dieB !== null ? { ...round, dieA, dieB, sum: dieA + dieB } : null;
}

export const parseDiceMetadata = (document: unknown): DiceMetadata | null =>
  readGameDocument(document, {
    seconds: { round: 60, betting: 55, interval: 5 },
    result: readResult,
    question: readQuestion,
    round: readRound,
  });

export const DICE_ROUNDS: CasinoRoundBundle<DiceMetadata> = {
  parse: parseDiceMetadata,
  timing: roundTiming,
  retainable: retainableMetadata,
  holdStaleMarkets: true,
};
