/** The document of a game's round, which every table lives on. Each game adds what its result and questions hold. */
import { isRecord, readAmountOrNull, readList, type UnknownRecord } from '@/core/read';

/** What the clock of a table goes by. */
export interface RoundTimes {
  /** Digits; as a number it can be larger than a number holds. */
  roundNo: string;
  opensAt: string;
  closesAt: string;
}

export interface CasinoRound extends RoundTimes {
  /** The round's secret is fixed before it opens; this is its fingerprint. */
  seedHash: string;
}

/** A settled round. */
export interface CasinoResult extends CasinoRound {
  serverSeed: string;
}

export interface CasinoQuestion {
  /** The `categorySlug` of the market that trades it. */
  slug: string;
  title: string;
  /** Rupees a share of YES is worth in the long run. */
  fairYes: number;
}

export interface CasinoGameMetadata<
  Result extends CasinoResult = CasinoResult,
  Question extends CasinoQuestion = CasinoQuestion,
  Round extends CasinoRound = CasinoRound,
> {
  game: string;
  displayName: string;
  roundSeconds: number;
  bettingSeconds: number;
  /** Between the end of betting and the next opening. */
  intervalSeconds: number;
  questions: Question[];
  currentRound: Round | null;
  lastRound: Result | null;
  /** Newest first. */
  recent: Result[];
}

/** Not trimmed: a blank text is one, too. */
export const readWritten = (value: unknown): string | null =>
  typeof value === 'string' && value !== '' ? value : null;

export function readRound(row: UnknownRecord): CasinoRound | null {
  const roundNo = readWritten(row.roundNo);
  const opensAt = readWritten(row.opensAt);
  const closesAt = readWritten(row.closesAt);
  const seedHash = readWritten(row.seedHash);
  return roundNo && opensAt && closesAt && seedHash ? { roundNo, opensAt, closesAt, seedHash } : null;
}

export function readSettledRound(row: UnknownRecord): CasinoResult | null {
  const round = readRound(row);
  const serverSeed = readWritten(row.serverSeed);
  return round && serverSeed ? { ...round, serverSeed } : null;
}

export function readQuestion(row: UnknownRecord): CasinoQuestion | null {
  const slug = readWritten(row.slug);
  const fairYes = readAmountOrNull(row.fairYes);
  return slug && fairYes !== null ? { slug, title: readWritten(row.title) ?? slug, fairYes } : null;
}

interface Readers<Result, Question, Round> {
  /** What counts where the document doesn't say. */
  seconds: { round: number; betting: number; interval: number };
  result: (row: UnknownRecord) => Result | null;
  question: (row: UnknownRecord) => Question | null;
  round: (row: UnknownRecord) => Round | null;
}

/** Null for what is no document of a game. */
export function readGameDocument<
  Result extends CasinoResult,
  Question extends CasinoQuestion,
  Round extends CasinoRound,
>(
  document: unknown,
  readers: Readers<Result, Question, Round>,
): CasinoGameMetadata<Result, Question, Round> | null {
  if (!isRecord(document)) return null;
  const game = readWritten(document.game);
  if (!game) return null;
  const { seconds } = readers;
  const recent = readList(document.recent, readers.result);
  const { currentRound, lastRound } = document;
  return {
    game,
    displayName: readWritten(document.displayName) ?? game,
    roundSeconds: readAmountOrNull(document.roundSeconds) ?? seconds.round,
    bettingSeconds: readAmountOrNull(document.bettingSeconds) ?? seconds.betting,
    intervalSeconds: readAmountOrNull(document.intervalSeconds) ?? seconds.interval,
    questions: readList(document.questions, readers.question),
    currentRound: isRecord(currentRound) ? readers.round(currentRound) : null,
    lastRound: (isRecord(lastRound) ? readers.result(lastRound) : null) ?? recent[0] ?? null,
    recent,
  };
}

/** The fair price of a question, as the server gives it. */
export const fairYesFor = (meta: CasinoGameMetadata | null, slug: string | null): number | null =>
  meta?.questions.find((question) => question.slug === slug)?.fairYes ?? null;
