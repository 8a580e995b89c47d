/*
 * Turns an unknown coin toss document into typed metadata, and bundles that parser with the shared
 * round timing for the casino round hook. The game adds just its coin to what the shared readers
 * deliver.
 */
import type { UnknownRecord } from '@/core/read';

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

interface CoinTossResult extends CasinoResult {
  /** "heads" or "tails". */
  coinResult: string;
}

export type CoinTossMetadata = CasinoGameMetadata<CoinTossResult>;

/**
 * A row counts only with both a settled round and a written coin; if either is missing the result
 * is null, never half filled.
 */
function readResult(row: UnknownRecord): CoinTossResult | null {
  const round = readSettledRound(row);
  const coinResult = readWritten(row.coinResult);
  return round && coinResult ? { ...round, coinResult } : null;
}

/**
 * The 55 seconds of betting and the 5 of the interval make up the 60 of a round.
 */
export const parseCoinTossMetadata = (document: unknown): CoinTossMetadata | null =>
  readGameDocument(document, {
    seconds: { round: 60, betting: 55, interval: 5 },
    result: readResult,
    question: readQuestion,
    round: readRound,
  });

export const COIN_TOSS_ROUNDS: CasinoRoundBundle<CoinTossMetadata> = {
  parse: parseCoinTossMetadata,
  timing: roundTiming,
  retainable: retainableMetadata,
};
