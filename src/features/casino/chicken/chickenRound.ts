/*
 * Turns the untyped document of a chicken round into typed metadata, and works out the chance of a
 * crossing and the lane count in a slug. parseChickenMetadata reads the length of the road first,
 * because readResult needs it to judge a settled row; it then hands the row readers to
 * readGameDocument and adds the road's own numbers. CHICKEN_ROUNDS bundles this parser with the
 * shared timing and retention functions.
 */
import { isRecord, readAmountOrNull, type UnknownRecord } from '@/core/read';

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

export const DEFAULT_CHICKEN_LANES = 10;
export const DEFAULT_SURVIVE_PER_LANE = 0.8;

export interface ChickenResult extends CasinoResult {
  /** Crossed; it was hit in the next one. */
  chickenLanes: number;
  reachedSide: boolean;
}

interface ChickenQuestion extends CasinoQuestion {
  /** YES wins from so many lanes on. */
  lanes: number | null;
}

export interface ChickenMetadata extends CasinoGameMetadata<ChickenResult, ChickenQuestion> {
  lanes: number;
  survivePerLane: number;
}

export function chickenLanesForSlug(slug: string | null | undefined): number | null {
  // Anchored at both ends and limited to 1 to 10, so chicken_cross_0 and chicken_cross_11 give
  // null.
  const lanes = /^chicken_cross_([1-9]|10)$/.exec(slug ?? '')?.[1];
  return lanes === undefined ? null : Number(lanes);
}

/** How likely it is to cross so many lanes. */
export const chickenChancePercent = (lanes: number, survivePerLane: number): number =>
  Math.round(survivePerLane ** lanes * 100);

const readResult =
  (lanes: number) =>
  (row: UnknownRecord): ChickenResult | null => {
    const round = readSettledRound(row);
    const chickenLanes = readAmountOrNull(row.chickenLanes);
    // A count outside 0 to lanes drops the row: 9 on a road of 8 is refused, not cut down to 8.
    if (!round || chickenLanes === null || chickenLanes < 0 || chickenLanes > lanes) return null;
    // The document's own word wins over the count; only without a boolean does a full crossing
    // mean the other side.
    const reachedSide = typeof row.reachedSide === 'boolean' ? row.reachedSide : chickenLanes >= lanes;
    return { ...round, chickenLanes, reachedSide };
  };

function readChickenQuestion(row: UnknownRecord): ChickenQuestion | null {
  const question = readQuestion(row);
  // A number in the row comes before the one in the slug, and null remains when neither has one.
  return (
    question && { ...question, lanes: readAmountOrNull(row.lanes) ?? chickenLanesForSlug(question.slug) }
  );
}

export function parseChickenMetadata(document: unknown): ChickenMetadata | null {
  // Anything but a record becomes an empty layout, so both defaults apply.
  const layout = isRecord(document) && isRecord(document.layout) ? document.layout : {};
  const lanes = readAmountOrNull(layout.lanes) ?? DEFAULT_CHICKEN_LANES;
  const meta = readGameDocument(document, {
    seconds: { round: 60, betting: 50, interval: 10 },
    result: readResult(lanes),
    question: readChickenQuestion,
    round: readRound,
  });
  const survivePerLane = readAmountOrNull(layout.survivePerLane) ?? DEFAULT_SURVIVE_PER_LANE;
  return meta && { ...meta, lanes, survivePerLane };
}

export const CHICKEN_ROUNDS: CasinoRoundBundle<ChickenMetadata> = {
  parse: parseChickenMetadata,
  timing: roundTiming,
  retainable: retainableMetadata,
};
