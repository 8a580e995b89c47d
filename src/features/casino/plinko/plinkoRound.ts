/*
 * Reads plinko's game document into typed rounds and results, and bundles that reader with the
 * shared round timing. A round or result that does not fit becomes null, and a settled result must
 * also agree with its own path.
 */
import { readAmountOrNull, type UnknownRecord } from '@/core/read';

import { retainableMetadata, roundTiming } from '../rounds/roundClock';
import {
  type CasinoGameMetadata,
  type CasinoQuestion,
  type CasinoResult,
  type CasinoRound,
  readGameDocument,
  readQuestion,
  readRound,
  readSettledRound,
} from '../rounds/roundDocument';
import type { CasinoRoundBundle } from '../rounds/useCasinoRound';

export type Bounce = 'L' | 'R';

interface PlinkoRound extends CasinoRound {
  /** 8 or 16 rows of pegs. */
  rowCount: number;
}

export interface PlinkoResult extends CasinoResult {
  rowCount: number;
  path: readonly Bounce[];
  /** From 0 to 8; the screen shows one more. */
  bucket: number;
}

export type PlinkoMetadata = CasinoGameMetadata<PlinkoResult, CasinoQuestion, PlinkoRound>;

/**
 * A count that reads as null is taken as 8, but a number other than 8 or 16 is refused: 12 gives
 * null.
 */
function readRowCount(value: unknown): number | null {
  const rows = readAmountOrNull(value) ?? 8;
  return rows === 8 || rows === 16 ? rows : null;
}

function readPlinkoRound(row: UnknownRecord): PlinkoRound | null {
  const round = readRound(row);
  const rowCount = readRowCount(row.rowCount);
  return round && rowCount !== null ? { ...round, rowCount } : null;
}

const isBounce = (value: unknown): value is Bounce => value === 'L' || value === 'R';

/** Where a path ends. The tall board's outer buckets catch what falls beyond them. */
export function cupForPath(path: readonly Bounce[], rowCount: number): number | null {
  if (path.length !== rowCount) return null;
  const toTheRight = path.filter((bounce) => bounce === 'R').length;
  // With eight rows the number of right bounces, 0 to 8, is already the bucket.
  if (rowCount === 8) return toTheRight;
  // Sixteen rows allow 0 to 16 right bounces for nine buckets: 4 or fewer end in bucket 0, 12 or
  // more in bucket 8, and 9 in bucket 5.
  return rowCount === 16 ? Math.min(8, Math.max(0, toTheRight - 4)) : null;
}

function readResult(row: UnknownRecord): PlinkoResult | null {
  const round = readSettledRound(row);
  const rowCount = readRowCount(row.rowCount);
  const bucket = readAmountOrNull(row.bucket);
  const path: unknown[] = Array.isArray(row.path) ? row.path : [];
  // `every` also passes an empty list, so a row without a path gets through here and is refused
  // below, where its length does not match the row count.
  if (!round || rowCount === null || bucket === null || !path.every(isBounce)) return null;
  // The ball must end where the money goes.
  return cupForPath(path, rowCount) === bucket ? { ...round, rowCount, path, bucket } : null;
}

export const parsePlinkoMetadata = (document: unknown): PlinkoMetadata | null =>
  readGameDocument(document, {
    seconds: { round: 60, betting: 55, interval: 5 },
    result: readResult,
    question: readQuestion,
    round: readPlinkoRound,
  });

export const PLINKO_ROUNDS: CasinoRoundBundle<PlinkoMetadata> = {
  parse: parsePlinkoMetadata,
  timing: roundTiming,
  retainable: retainableMetadata,
  holdStaleMarkets: true,
};
