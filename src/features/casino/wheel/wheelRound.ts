/*
 * Turns the untyped document of the wheel game into typed metadata and bundles that parser with
 * the shared round helpers for the table. The layout is read first, since a result without a
 * colour of its own takes it from there. Unknown values never get through as colours: a question
 * then has null, a result is dropped, and a layout gives way to the default.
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

export const WHEEL_COLORS = ['blue', 'green', 'purple', 'gold'] as const;
export type WheelColor = (typeof WHEEL_COLORS)[number];

export const isWheelColor = (value: unknown): value is WheelColor =>
  WHEEL_COLORS.some((color) => color === value);

export function wheelColorForSlug(slug: string | null | undefined): WheelColor | null {
  // `wheel_gold` gives gold; `wheel_red` and a plain `gold` both give null.
  const color = slug?.startsWith('wheel_') ? slug.slice('wheel_'.length) : null;
  return isWheelColor(color) ? color : null;
}

/** Clockwise from the top. */
export const DEFAULT_WHEEL_SEGMENTS: readonly WheelColor[] = Array.from({ length: 20 }, (_, slice) => {
  // The ten odd slices are blue, slice 0 is gold, three even ones are purple and the other six are
  // green. The order of the checks matters, since 0 would otherwise come out green.
  if (slice % 2 === 1) return 'blue';
  if (slice === 0) return 'gold';
  return [4, 10, 16].includes(slice) ? 'purple' : 'green';
});

export interface WheelResult extends CasinoResult {
  /** The slice under the pointer. */
  wheelSegment: number;
  wheelColor: WheelColor;
}

interface WheelQuestion extends CasinoQuestion {
  color: WheelColor | null;
}

export interface WheelMetadata extends CasinoGameMetadata<WheelResult, WheelQuestion> {
  segments: readonly WheelColor[];
}

/** One colour that we don't know spoils the whole layout. */
function readSegments(layout: unknown): readonly WheelColor[] {
  const segments: unknown[] = isRecord(layout) && Array.isArray(layout.segments) ? layout.segments : [];
  // An empty layout falls back too, which keeps the wheel from dividing 360 by zero slices.
  return segments.length > 0 && segments.every(isWheelColor) ? segments : DEFAULT_WHEEL_SEGMENTS;
}

const readResult =
  (segments: readonly WheelColor[]) =>
  (row: UnknownRecord): WheelResult | null => {
    const round = readSettledRound(row);
    const wheelSegment = readAmountOrNull(row.wheelSegment);
    if (!round || wheelSegment === null) return null;
    // A valid colour in the row wins over the layout. Otherwise the index is looked up, and one
    // that is out of range or fractional finds nothing, so the row is left out.
    const wheelColor = isWheelColor(row.wheelColor) ? row.wheelColor : segments[wheelSegment];
    return wheelColor ? { ...round, wheelSegment, wheelColor } : null;
  };

function readWheelQuestion(row: UnknownRecord): WheelQuestion | null {
  const question = readQuestion(row);
  return (
    question && {
      ...question,
      color: isWheelColor(row.color) ? row.color : wheelColorForSlug(question.slug),
    }
  );
}

export function parseWheelMetadata(document: unknown): WheelMetadata | null {
  const segments = readSegments(isRecord(document) ? document.layout : null);
  const meta = readGameDocument(document, {
    seconds: { round: 60, betting: 50, interval: 10 },
    result: readResult(segments),
    question: readWheelQuestion,
    round: readRound,
  });
  // The layout goes back with the metadata, so the wheel is drawn with the one that coloured the
  // results.
  return meta && { ...meta, segments };
}

export const WHEEL_ROUNDS: CasinoRoundBundle<WheelMetadata> = {
  parse: parseWheelMetadata,
  timing: roundTiming,
  retainable: retainableMetadata,
};
