/** Moves an affiliate's earnings to the deposit wallet: once for each wish, also when the answer is lost, or the app ends. */
import type { BaseQueryApi } from '@reduxjs/toolkit/query';

import { oneTabAtATime } from '@/auth/otherTabs';
import { NotSentError } from '@/core/errors';
import { readAmount, readFlag, readList, readRecord, readTexts } from '@/core/read';
import { getSessionNo } from '@/core/session';
import { createUserMemory } from '@/core/store/userMemory';
import { userApi as client } from '@/core/userApiClient';
import { parseAmount, rupeesToMinor } from '@/market/money';

import { qraftInvokeArgs, qraftQueryFn, type QueryResult } from './adapters';
import { findSent, makeSure } from './makeSure';
import { coerceActivityPage } from './portfolio';
import { requestJson } from './request';

export interface AffiliateTransfer {
  amountMinor: number;
  bonusMinor: number;
}

interface Move {
  amountMinor: number;
  /** When it was sent. */
  atMs: number;
  /** Nobody knows yet whether it was made. */
  isOpen: boolean;
}

/** The wallet's history says which moves were made, a little late. */
interface Kept {
  /** Its lines before the last move. */
  lines: readonly string[];
  /** The last moves, whose lines are not among those. */
  moves: readonly Move[];
}

/** Earnings are booked by the minute. */
const LISTED_AFTER_MS = 60_000;
/** A request that the app didn't live to end may have been on its way for a while. */
const LISTED_AFTER_RESTART_MS = 90_000;

const SIGNED_OUT = new Error('Signed out');

const LOCK = 'velun_earnings';
const memory = createUserMemory('@velun/moved_earnings');

async function readKept(): Promise<Kept> {
  const { lines, moves } = await memory.read();
  return {
    lines: readTexts(lines),
    moves: readList(moves, ({ amountMinor, atMs, isOpen }) => ({
      amountMinor: readAmount(amountMinor),
      atMs: readAmount(atMs),
      isOpen: readFlag(isOpen),
    })),
  };
}

/** A move that was sent before the app was started, or by another tab of the browser, and has had no answer. */
export const hasOpenMove = async () => (await readKept()).moves.some(({ isOpen }) => isOpen);

interface Line {
  id: string;
  txType: string | null;
  amountMinor: number;
}

/** The newest lines of the wallet's history; when some are known already, all that came after them. */
async function readHistory(known?: readonly string[]): Promise<Line[]> {
  const lines = new Map<string, Line>(); // a new one moves others to the next page
  for (let offset = 0; ;) {
    const query = { limit: 50, offset };
    const { data } = await client().v1.portfolioControllerActivity(qraftInvokeArgs({ query }));
    const { items } = coerceActivityPage(data);
    const readBefore = lines.size;
    for (const { ref, createdAt, amount } of items) {
      const { txType, ledgerId } = ref;
      const id = ledgerId ?? `${createdAt} ${txType}`;
      lines.set(id, { id, txType, amountMinor: rupeesToMinor(parseAmount(amount)) });
    }
    offset += items.length;
    const isEnd = lines.size === readBefore;
    if (!known || isEnd || known.some((id) => lines.has(id))) return [...lines.values()];
  }
}

/** The moves that have no line in the history yet. Each line stands for one move, the oldest first. */
function unlisted({ lines, moves }: Kept, history: readonly Line[]): Move[] {
  const news = history.filter(({ id, txType }) => txType === 'AFFILIATE_TRANSFER_IN' && !lines.includes(id));
  return moves.filter(({ amountMinor }) => {
    const index = news.findIndex((line) => line.amountMinor === amountMinor);
    if (index >= 0) news.splice(index, 1);
    return index < 0;
  });
}

async function post(amountMinor: number): Promise<AffiliateTransfer> {
  const address = '/v1/me/affiliate/transfer-to-deposit';
  const answer = await requestJson('signedIn', address, { method: 'POST', body: { amountMinor } });
  const moved = readRecord(readRecord(answer).data);
  return { amountMinor: readAmount(moved.amountMinor), bonusMinor: readAmount(moved.bonusMinor) };
}

interface Begun {
  kept: Kept;
  move: Move;
  isSent: boolean;
}

async function findOpenMove(): Promise<Begun | null> {
  const kept = await readKept();
  const move = kept.moves.find(({ isOpen }) => isOpen);
  return move ? { kept, move, isSent: true } : null;
}

/** An earlier move of which nobody knows whether it was made; else a new one, remembered before it is sent. */
async function begin(amountMinor: number | null, mine: number): Promise<Begun | null> {
  const earlier = await findOpenMove();
  if (earlier || amountMinor === null) return earlier;
  // No money is moved over a line that brings no answers.
  const history = await readHistory().catch((error: unknown) => {
    throw new NotSentError(error);
  });
  // Browsers show one tab what another has kept only a moment later.
  const late = await findOpenMove();
  if (late) return late;
  const kept = await readKept();
  const move = { amountMinor, atMs: Date.now(), isOpen: true };
  // A line that is missing after so long has left the page.
  const young = unlisted(kept, history).filter(({ atMs }) => move.atMs - atMs < LISTED_AFTER_MS);
  const next = { lines: history.map(({ id }) => id), moves: [...young, move] };
  if (mine === getSessionNo()) await memory.write(next);
  return { kept: next, move, isSent: false };
}

/**
 * While it is not known whether an earlier move was made, it only finds that out: no money is moved. So it does without
 * an amount, and answers null when there is nothing to find out.
 */
export async function moveEarnings(
  amountMinor: number | null,
  api: BaseQueryApi,
): Promise<QueryResult<AffiliateTransfer | null>> {
  const mine = getSessionNo();
  const begun = await qraftQueryFn(() => oneTabAtATime(() => begin(amountMinor, mine), LOCK));
  if (begun.error) return begun;
  if (!begun.data) return { data: null };
  const { kept, move, isSent } = begun.data;
  // It would move the next user's money.
  if (mine !== getSessionNo()) return qraftQueryFn(() => Promise.reject(new NotSentError(SIGNED_OUT)));

  const find = async () => {
    const history = await readHistory(kept.lines);
    if (unlisted(kept, history).includes(move)) return null;
    const bonus = history.find(
      ({ id, txType }) => txType === 'AFFILIATE_DEPOSIT_BONUS' && !kept.lines.includes(id),
    );
    return { amountMinor: move.amountMinor, bonusMinor: bonus?.amountMinor ?? 0 };
  };
  const search = { find, isCostly: true };
  const listedAfterMs = Math.min(LISTED_AFTER_RESTART_MS, move.atMs + LISTED_AFTER_RESTART_MS - Date.now());
  const result: QueryResult<AffiliateTransfer> = isSent
    ? await findSent(api, move.amountMinor, { ...search, listedAfterMs })
    : await makeSure(api, move.amountMinor, {
        ...search,
        listedAfterMs: LISTED_AFTER_MS,
        send: () => post(move.amountMinor),
      });
  await oneTabAtATime(async () => {
    const { lines, moves } = await readKept();
    const left = moves.flatMap((other) => {
      if (other.atMs !== move.atMs) return other;
      return result.data ? { ...other, isOpen: false } : [];
    });
    if (mine === getSessionNo()) await memory.write({ lines, moves: left });
  }, LOCK);
  return result;
}
