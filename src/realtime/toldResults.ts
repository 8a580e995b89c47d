/**
 * How the bets on a round went is told once: by its table, while it is in front, else by a toast, and where nobody was
 * there to read that, when the user is back. The news of a payment names no bet, so the user's own rounds are asked for.
 */
import { CASINO_HISTORY_PAGE, casinoApi, type CasinoMyRound } from '@/api/casino';
import { createModuleStore, useModuleStore } from '@/core/moduleStore';
import { readAmount, readTexts } from '@/core/read';
import { getSessionNo, onSignOut } from '@/core/session';
import { store } from '@/core/store';
import { createUserMemory } from '@/core/store/userMemory';
import { rupeesToMinor } from '@/market/money';

import { deferWhileRolling } from './rollGate';

/** Each bet on a round is paid by itself; together they are one sum. */
const SUM_MS = 1000;
/** The list can trail the news, and the line can fail. */
const LOOK_AGAIN_MS = [0, 2000, 5000];
const TABLE_ASKS_MS = 400;
/** A bet that was never placed may wait here for a result. */
const MOST_ROUNDS = 12;

/** Tells what was paid by a toast. False when nobody is there to read it. */
type Tell = (paidMinor: number) => boolean;

const nameOf = (game: string, roundNo: string) => `${game} ${roundNo}`;

/** Rounds that were bet on here, until the user knows how they went. */
let untold: readonly string[] = [];
const toldBy = createModuleStore<ReadonlyMap<string, 'table' | 'toast'>>(new Map());
const memory = createUserMemory('@velun/untold_bet');
let restoring: Promise<void> | null = null;
let sum: { paidMinor: number; timer: ReturnType<typeof setTimeout> } | null = null;

onSignOut(() => {
  clearTimeout(sum?.timer);
  sum = null;
  untold = [];
  toldBy.set(new Map());
});

const restore = () =>
  (restoring ??= memory.read().then(({ rounds }) => {
    const earlier = readTexts(rounds).filter((round) => !untold.includes(round) && !toldBy.get().has(round));
    untold = [...earlier, ...untold];
  }));

async function keep() {
  const mine = getSessionNo();
  await restore();
  if (mine === getSessionNo()) await memory.write({ rounds: untold });
}

function setTold(rounds: readonly string[], teller: 'table' | 'toast') {
  untold = untold.filter((round) => !rounds.includes(round));
  toldBy.set(new Map([...toldBy.get(), ...rounds.map((round) => [round, teller] as const)]));
  void keep();
}

/** A bet was placed here. */
export function noteBet(game: string, roundNo: string): void {
  const round = nameOf(game, roundNo);
  if (untold.includes(round) || toldBy.get().has(round)) return;
  untold = [...untold, round].slice(-MOST_ROUNDS);
  void keep();
}

/** A table in front tells the result now. */
export const tellAtTable = (game: string, roundNo: string): void => setTold([nameOf(game, roundNo)], 'table');

export const useWasToldByToast = (game: string, roundNo: string | undefined): boolean =>
  useModuleStore(toldBy).get(nameOf(game, roundNo ?? '')) === 'toast';

/** What the round has paid, in paise; null while that isn't settled. */
function paidBy({ settledAt, bets }: CasinoMyRound): number | null {
  if (!settledAt || bets.some(({ status }) => status === 'filled')) return null;
  return bets.reduce((paid, { payout }) => paid + rupeesToMinor(readAmount(payout)), 0);
}

/** Nobody took the bet, or the round was called off. */
const isEven = ({ bets }: CasinoMyRound) =>
  bets.every(({ cost, payout }) => readAmount(cost) === readAmount(payout));

async function readSettled(game: string) {
  const { data: page } = await store.dispatch(
    casinoApi.endpoints.getCasinoMyRounds.initiate(
      { game, limit: CASINO_HISTORY_PAGE, offset: 0 },
      { subscribe: false, forceRefetch: 1 }, // not what was answered within this second
    ),
  );
  return (page?.data ?? []).flatMap((row) => {
    const paidMinor = paidBy(row);
    return paidMinor === null ? [] : [{ round: nameOf(game, row.roundNo), paidMinor, isEven: isEven(row) }];
  });
}

/** Tells of all rounds that are over and that nobody has told yet, as one sum. False when there was none. */
async function tellSettled(tell: Tell): Promise<boolean> {
  const mine = getSessionNo();
  const games = new Set(untold.map((round) => round.split(' ')[0]!));
  const settled = (await Promise.all([...games].map(readSettled))).flat();
  if (mine !== getSessionNo()) return true;
  const stillUntold = () => settled.filter(({ round }) => untold.includes(round));
  if (stillUntold().length === 0) return false;
  deferWhileRolling(() => {
    const over = stillUntold(); // a table may have told some meanwhile
    const news = over.filter((row) => !row.isEven);
    const paidMinor = news.reduce((paid, row) => paid + row.paidMinor, 0);
    if (over.length > 0 && (news.length === 0 || tell(paidMinor))) {
      setTold(
        over.map(({ round }) => round),
        'toast',
      );
    }
  });
  return true;
}

/** A bet was paid, be it with nothing. */
export function tellBetOver(paidMinor: number, tell: Tell): void {
  if (sum) {
    sum.paidMinor += paidMinor;
    return;
  }
  const tellSum = async () => {
    const mine = getSessionNo();
    const paid = sum?.paidMinor ?? 0;
    sum = null;
    await restore();
    if (mine !== getSessionNo()) return;
    // Nothing was bet on here: it is news of another phone's bet.
    if (untold.length === 0 && toldBy.get().size === 0) tell(paid);
    for (const waitMs of LOOK_AGAIN_MS) {
      await new Promise((resolve) => setTimeout(resolve, waitMs));
      if (mine !== getSessionNo() || untold.length === 0 || (await tellSettled(tell))) return;
    }
  };
  sum = { paidMinor, timer: setTimeout(() => deferWhileRolling(() => void tellSum()), SUM_MS) };
}

/** For when the line or the user is back: news may have gone by meanwhile. */
export async function tellMissedBets(tell: Tell): Promise<void> {
  const mine = getSessionNo();
  await restore();
  // A table in front asks for the same, a moment after the return.
  await new Promise((resolve) => setTimeout(resolve, TABLE_ASKS_MS));
  if (mine === getSessionNo() && untold.length > 0) await tellSettled(tell);
}
