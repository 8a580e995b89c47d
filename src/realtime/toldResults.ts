/**
 * How bets at a game's table went is told once: by the table, while it is in front, else by a toast, and where nobody was
 * there to read it, by the next one. The news of a payment names no bet. So whoever tells has told all that was paid until
 * then, by the servers' clock.
 */
import { CASINO_HISTORY_PAGE, casinoApi, type CasinoMyRound } from '@/api/casino';
import { getServerNowMs } from '@/api/releases';
import { createModuleStore, useModuleStore } from '@/core/moduleStore';
import { readAmount, readText } from '@/core/read';
import { getSessionNo, onSignOut } from '@/core/session';
import { store } from '@/core/store';
import { createUserMemory } from '@/core/store/userMemory';
import { rupeesToMinor } from '@/market/money';

import { deferWhileRolling } from './rollGate';

/** Each bet on a round is paid by itself; together they are one sum. */
const SUM_MS = 1000;
/** The news, the tables and the user's list know of a payment at most so long after each other. */
const APART_MS = 5000;
const TABLE_ASKS_MS = 400;

/** Tells what was paid by a toast. False when nobody is there to read it. */
type Tell = (paidMinor: number) => boolean;

let toldUntilMs = 0;
const toastedUntilMs = createModuleStore(0);
let sum: { paidMinor: number; untilMs: number } | null = null;
let sumTimer: ReturnType<typeof setTimeout>;

/** The last round that was bet on here, until it is known that the user has been told. */
let lastBet: { game: string; roundNo: string } | null = null;
const memory = createUserMemory('@velun/untold_bet');

onSignOut(() => {
  clearTimeout(sumTimer);
  sum = null;
  lastBet = null;
  toldUntilMs = 0;
  toastedUntilMs.set(0);
});

const keep = () => void (lastBet && memory.write({ ...lastBet, toldUntilMs }));

function setTold(untilMs: number) {
  toldUntilMs = Math.max(toldUntilMs, untilMs);
  keep();
}

function toast(paidMinor: number, untilMs: number, tell: Tell): boolean {
  if (!tell(paidMinor)) return false;
  toastedUntilMs.set(untilMs);
  setTold(untilMs);
  return true;
}

/** A bet was paid at that time, be it with nothing. */
export function tellBetOver(paidMinor: number, atMs: number, tell: Tell): void {
  if (sum) {
    sum = { paidMinor: sum.paidMinor + paidMinor, untilMs: Math.max(sum.untilMs, atMs) };
    return;
  }
  sum = { paidMinor, untilMs: atMs };
  const tellSum = () => {
    if (sum && sum.untilMs > toldUntilMs) toast(sum.paidMinor, sum.untilMs, tell);
    sum = null;
  };
  sumTimer = setTimeout(() => deferWhileRolling(tellSum), SUM_MS);
}

/** A table in front tells a result now. */
export const tellAtTable = (): void => setTold(getServerNowMs() + APART_MS);

/** Whether a toast has told how the round went whose betting closed at that time. */
export const useWasToldByToast = (closedAtMs: number): boolean =>
  closedAtMs <= useModuleStore(toastedUntilMs);

/** A bet was placed here. */
export function noteBet(game: string, roundNo: string): void {
  lastBet = { game, roundNo };
  keep();
}

async function restore() {
  const kept = await memory.read();
  const [game, roundNo] = [readText(kept.game), readText(kept.roundNo)];
  if (lastBet || !roundNo) return;
  lastBet = { game, roundNo };
  toldUntilMs = Math.max(toldUntilMs, readAmount(kept.toldUntilMs));
}

let restored: Promise<void> | null = null;

/** What the round has paid, in paise; null while that isn't settled. */
function paidBy({ settledAt, bets }: CasinoMyRound): number | null {
  if (!settledAt || bets.some(({ status }) => status === 'filled')) return null;
  return bets.reduce((paid, { payout }) => paid + rupeesToMinor(readAmount(payout)), 0);
}

/** For when the line or the user is back: the news of the last bet may have gone by meanwhile. */
export async function tellMissedBet(tell: Tell): Promise<void> {
  const mine = getSessionNo();
  await (restored ??= restore());
  if (!lastBet?.game) return;
  const bet = lastBet;
  // A table in front asks for the same, a moment after the return.
  await new Promise((resolve) => setTimeout(resolve, TABLE_ASKS_MS));
  if (mine !== getSessionNo()) return;
  const { data: page } = await store.dispatch(
    casinoApi.endpoints.getCasinoMyRounds.initiate(
      { game: bet.game, limit: CASINO_HISTORY_PAGE, offset: 0 },
      { subscribe: false, forceRefetch: 1 }, // not what was answered within this second
    ),
  );
  const row = page?.data.find(({ roundNo }) => roundNo === bet.roundNo);
  const paidMinor = row ? paidBy(row) : null;
  if (mine !== getSessionNo() || !row || paidMinor === null) return;
  const paidAtMs = Date.parse(row.settledAt ?? '');
  // Nobody took the bet, or the round was called off.
  const isEven = row.bets.every(({ cost, payout }) => readAmount(cost) === readAmount(payout));
  deferWhileRolling(() => {
    const isTold = isEven || paidAtMs - APART_MS <= toldUntilMs;
    if (!isTold && !toast(paidMinor, paidAtMs + APART_MS, tell)) return;
    if (lastBet !== bet) return;
    lastBet = null;
    void memory.clear();
  });
}
