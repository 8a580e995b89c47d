/** The rounds of the casino tables: the current one, the lobby's and those that are over. */
import {
  isRecord,
  readList,
  readOneOf,
  readRecord,
  readTextOrNull,
  readTimeMs,
  type UnknownRecord,
} from '@/core/read';
import { TAG, tagId, userApi } from '@/core/requestCache';
import { noteServersTime } from '@/core/serversTime';
import { type OperationResult, userApi as client } from '@/core/userApiClient';
import type { ActiveMarketRow, OutcomeRow, RetailBook } from '@/market/types';

import { qraftInvokeArgs, qraftReadFn } from './adapters';
import { coerceOutcomeRow, coerceRetailBook } from './marketRecords';
import { coerceActiveMarketRow } from './markets';
import { path, requestJson } from './request';

/** A market of the round, with all that a bet on it needs. */
export interface CasinoRoundMarket extends ActiveMarketRow {
  outcomes: OutcomeRow[];
  retailBook: RetailBook | null;
}

export interface CasinoRoundAnswer {
  data: {
    /** The game's own document of the round; each game has a reader for it. */
    metadata: UnknownRecord | null;
    markets: CasinoRoundMarket[];
  };
}

export function coerceCasinoRound(body: unknown): CasinoRoundAnswer {
  const { metadata, markets } = readRecord(readRecord(body).data);
  return {
    data: {
      metadata: isRecord(metadata) ? metadata : null,
      markets: readList(markets, (row) => ({
        ...coerceActiveMarketRow(row),
        outcomes: readList(row.outcomes, coerceOutcomeRow),
        retailBook: coerceRetailBook(row.retailBook),
      })),
    },
  };
}

/** The entries are read like the rounds' own documents. */
export interface CasinoLobbyAnswer {
  data: { games: UnknownRecord[] };
}

export const coerceCasinoLobby = (body: unknown): CasinoLobbyAnswer => ({
  data: { games: readList(readRecord(readRecord(body).data).games, (game) => game) },
});

/** Rounds on a page of the history. */
export const CASINO_HISTORY_PAGE = 20;

export interface CasinoHistoryPage<Row> {
  total: number;
  limit: number;
  offset: number;
  data: Row[];
}

export interface CasinoRoll {
  roundNo: string;
  dieA: number;
  dieB: number;
  sum: number;
  settledAt: string;
}

const BET_STATES = ['open', 'filled', 'settled', 'rejected'] as const;

export interface CasinoMyBet {
  /** Of the question. */
  slug: string;
  side: 'yes' | 'no';
  shares: number;
  status: (typeof BET_STATES)[number];
  /** Rupees as text. */
  fillPrice: string | null;
  cost: string | null;
  payout: string | null;
}

/** A round that the user bet on; games without dice have no sum. */
export interface CasinoMyRound {
  roundNo: string;
  dieA: number | null;
  dieB: number | null;
  sum: number | null;
  settledAt: string | null;
  bets: CasinoMyBet[];
}

const readWhole = (value: unknown): number | null =>
  typeof value === 'number' && Number.isInteger(value) ? value : null;

function coerceHistoryPage<Row>(
  body: unknown,
  readRow: (row: UnknownRecord) => Row | null,
): CasinoHistoryPage<Row> {
  const page = readRecord(body);
  const data = readList(page.data, readRow);
  return {
    total: readWhole(page.total) ?? data.length,
    limit: readWhole(page.limit) ?? CASINO_HISTORY_PAGE,
    offset: readWhole(page.offset) ?? 0,
    data,
  };
}

export const coerceCasinoRolls = (body: unknown): CasinoHistoryPage<CasinoRoll> =>
  coerceHistoryPage(body, (row) => {
    const roundNo = readTextOrNull(row.roundNo);
    const settledAt = readTextOrNull(row.settledAt);
    const [dieA, dieB, sum] = [row.dieA, row.dieB, row.sum].map(readWhole);
    if (roundNo === null || settledAt === null || !isKnown(dieA) || !isKnown(dieB) || !isKnown(sum)) {
      return null;
    }
    return { roundNo, dieA, dieB, sum, settledAt };
  });

const isKnown = (value: number | null | undefined): value is number => typeof value === 'number';

function coerceMyBet(row: UnknownRecord): CasinoMyBet | null {
  const slug = readTextOrNull(row.slug);
  const side = readOneOf(row.side, ['yes', 'no'] as const, null);
  const shares = readWhole(row.shares);
  const status = readOneOf(row.status, BET_STATES, null);
  if (!slug || !side || shares === null || !status) return null;
  return {
    slug,
    side,
    shares,
    status,
    fillPrice: readTextOrNull(row.fillPrice),
    cost: readTextOrNull(row.cost),
    payout: readTextOrNull(row.payout),
  };
}

export const coerceCasinoMyRounds = (body: unknown): CasinoHistoryPage<CasinoMyRound> =>
  coerceHistoryPage(body, (row) => {
    const roundNo = readTextOrNull(row.roundNo);
    if (!roundNo) return null;
    return {
      roundNo,
      dieA: readWhole(row.dieA),
      dieB: readWhole(row.dieB),
      sum: readWhole(row.sum),
      settledAt: readTextOrNull(row.settledAt),
      bets: readList(row.bets, coerceMyBet),
    };
  });

/** The rows so far with a page behind them; the first page starts over. A new round moves the others to later pages. */
export function appendHistoryPage<Row extends { roundNo: string }>(
  offset: number,
  rows: readonly Row[],
  page: readonly Row[],
): Row[] {
  if (offset === 0) return [...page];
  const held = new Set(rows.map(({ roundNo }) => roundNo));
  return [...rows, ...page.filter(({ roundNo }) => !held.has(roundNo))];
}

export async function getCasinoRounds(game: string, limit = CASINO_HISTORY_PAGE, offset = 0) {
  const query = { limit, offset };
  return coerceCasinoRolls(await requestJson('anyone', path`/v1/casino/${game}/rounds`, { query }));
}

export async function getCasinoMyRounds(game: string, limit = CASINO_HISTORY_PAGE, offset = 0) {
  const query = { limit, offset };
  return coerceCasinoMyRounds(await requestJson('anyone', path`/v1/casino/${game}/my-rounds`, { query }));
}

/** A table of its own for each match, in the games that follow one. */
export type CasinoRoundQuery = string | { game: string; match: string | null };

const tableOf = (query: CasinoRoundQuery) =>
  typeof query === 'string' ? { game: query, match: null } : query;

export interface CasinoHistoryQuery {
  game: string;
  limit?: number;
  offset?: number;
}

/** Rounds go by the servers' clock, and their own answers tell its time, to the second. Browsers may hide it. */
async function withTime(call: () => Promise<OperationResult>): Promise<OperationResult> {
  const askedMs = Date.now();
  const answer = await call();
  const { headers } = answer.response;
  // A copy that was kept on the way has an age, and the time of when it was made.
  if (!headers.has('Age')) noteServersTime(readTimeMs(headers.get('Date')), askedMs, 1000);
  return answer;
}

export const casinoApi = userApi.injectEndpoints({
  endpoints: (build) => ({
    getCasinoRound: build.query<CasinoRoundAnswer, CasinoRoundQuery>({
      queryFn: (table) => {
        const { game, match } = tableOf(table);
        const args = qraftInvokeArgs({ path: { game }, query: match ? { match } : undefined });
        return qraftReadFn(
          () => withTime(() => client().v1.casinoControllerGetRound(args)),
          coerceCasinoRound,
        );
      },
      providesTags: (_round, _error, table) => [{ type: TAG.CasinoRound, id: tagId(tableOf(table).game) }],
    }),
    getCasinoLobby: build.query<CasinoLobbyAnswer, void>({
      queryFn: () =>
        qraftReadFn(() => withTime(() => client().v1.casinoControllerGetLobby()), coerceCasinoLobby),
      providesTags: [{ type: TAG.CasinoLobby, id: 'LIST' }],
    }),
    getCasinoRounds: build.query<CasinoHistoryPage<CasinoRoll>, CasinoHistoryQuery>({
      queryFn: ({ game, limit, offset }) => qraftReadFn(() => getCasinoRounds(game, limit, offset)),
      // Rounds end all the time: behind a first page that is new, an old second one would leave some out.
      keepUnusedDataFor: 0,
      providesTags: (_page, _error, { game }) => [{ type: TAG.CasinoRolls, id: tagId(game) }],
    }),
    getCasinoMyRounds: build.query<CasinoHistoryPage<CasinoMyRound>, CasinoHistoryQuery>({
      queryFn: ({ game, limit, offset }) => qraftReadFn(() => getCasinoMyRounds(game, limit, offset)),
      providesTags: (_page, _error, { game }) => [{ type: TAG.CasinoMyRounds, id: tagId(game) }],
    }),
  }),
});

export const {
  useGetCasinoRoundQuery,
  useGetCasinoLobbyQuery,
  useGetCasinoRoundsQuery,
  useGetCasinoMyRoundsQuery,
} = casinoApi;
