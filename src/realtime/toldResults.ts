/**
 * How the bets on a round went is told once: by its table, while it is in front, else by a toast, and where nobody was
 * there to read that, when the user is back. The news of a payment names no bet, so the user's own rounds are asked for.
 */
import { CASINO_HISTORY_PAGE, casinoApi, type CasinoMyBet, type CasinoMyRound } from '@/api/casino';
import { createModuleStore, useModuleStore } from '@/core/moduleStore';
import { readAmount, readTexts } from '@/core/read';
import { getSessionNo, onSignOut } from '@/core/session';
import { store } from '@/core/store';
import { pause } from '@/core/store/deadline';
import { createUserMemory } from '@/core/store/userMemory';
import { rupeesToMinor } from '@/market/money';

import { deferWhileRolling } from './rollGate';

/** Each bet on a round is paid by itself; together they are one sum. */
const SUM_MS = 1000;
/** A table in front asks for the same, a moment after the return. The list can trail the news, and the line can fail. */
const LOOKS_MS = [400, 2000, 5000];
/** A bet that was never placed waits for its result until so many later rounds were bet on. */
const MOST_ROUNDS = 12;

/** Tells by a toast what was paid, in paise, and for which stakes, if they are known. False when nobody is there to read it. */
type Tell = (paidMinor: number, stakedMinor?: number) => boolean;

const nameOf = (game: string, roundNo: string) => `${game} ${roundNo}`;

/** The last rounds that were bet on here, and who has told the user how they went. */
const rounds = createModuleStore<ReadonlyMap<string, 'table' | 'toast' | null>>(new Map());
const isUntold = (round: string) => rounds.get().get(round) === null;
const listUntold = () => [...rounds.get().keys()].filter(isUntold);

const memory = createUserMemory('@velun/untold_bet');
let restoring: Promise<void> | null = null;
let sum: { paidMinor: number; timer: ReturnType<typeof setTimeout> } | null = null;

onSignOut(() => {
  clearTimeout(sum?.timer);
  sum = null;
  rounds.set(new Map());
});

const restore = () =>
  (restoring ??= memory.read().then((kept) => {
    const earlier = readTexts(kept.rounds).map((round) => [round, null] as const);
    rounds.set(new Map([...earlier, ...rounds.get()]));
  }));

async function note(names: readonly string[], teller: 'table' | 'toast' | null) {
  const noted = new Map([...rounds.get(), ...names.map((round) => [round, teller] as const)]);
  rounds.set(new Map([...noted].slice(-MOST_ROUNDS)));
  const mine = getSessionNo();
  await restore();
  if (mine === getSessionNo()) await memory.write({ rounds: listUntold() });
}

/** A bet was placed here. */
export function noteBet(game: string, roundNo: string): void {
  const round = nameOf(game, roundNo);
  if (!rounds.get().has(round)) void note([round], null);
}

/** A table in front tells the result now. */
export const tellAtTable = (game: string, roundNo: string): void =>
  void note([nameOf(game, roundNo)], 'table');

export const useWasToldByToast = (game: string, roundNo: string | undefined): boolean =>
  useModuleStore(rounds).get(nameOf(game, roundNo ?? '')) === 'toast';

const isSettled = ({ settledAt, bets }: CasinoMyRound) =>
  Boolean(settledAt) && bets.every(({ status }) => status !== 'filled');

/** In paise. */
const sumOf = (bets: readonly CasinoMyBet[], figure: 'cost' | 'payout') =>
  bets.reduce((total, bet) => total + rupeesToMinor(readAmount(bet[figure])), 0);

/** Nobody took the bet, or the round was called off. */
const isEven = (bets: readonly CasinoMyBet[]) =>
  bets.every(({ cost, payout }) => readAmount(cost) === readAmount(payout));

async function readSettled(game: string) {
  const { data: page } = await store.dispatch(
    casinoApi.endpoints.getCasinoMyRounds.initiate(
      { game, limit: CASINO_HISTORY_PAGE, offset: 0 },
      { subscribe: false, forceRefetch: 1 }, // not what was answered within this second
    ),
  );
  return (page?.data ?? [])
    .filter(isSettled)
    .map(({ roundNo, bets }) => ({ round: nameOf(game, roundNo), bets }));
}

/** Tells of all rounds that are over and that nobody has told yet, as one sum. False when nobody is there to read it. */
async function tellSettled(tell: Tell): Promise<boolean> {
  const mine = getSessionNo();
  const games = new Set(listUntold().map((round) => round.split(' ')[0]!));
  const settled = (await Promise.all([...games].map(readSettled))).flat();
  if (mine !== getSessionNo()) return false;
  let isRead = true;
  deferWhileRolling(() => {
    const over = settled.filter(({ round }) => isUntold(round)); // a table may have told some meanwhile
    const bets = over.flatMap((row) => (isEven(row.bets) ? [] : row.bets));
    isRead = bets.length === 0 || tell(sumOf(bets, 'payout'), sumOf(bets, 'cost'));
    const names = over.map(({ round }) => round);
    if (isRead && names.length > 0) void note(names, 'toast');
  });
  return isRead;
}

/** `paidMinor`: what the news say that led here. */
async function lookForResults(tell: Tell, paidMinor?: number): Promise<void> {
  const mine = getSessionNo();
  await restore();
  if (mine !== getSessionNo()) return;
  // Nothing was bet on here: it is news of another phone's bet.
  if (paidMinor !== undefined && rounds.get().size === 0) tell(paidMinor);
  // Any of these may be over, and more than one: the lists of two games don't have the news at the same time.
  const meant = listUntold();
  for (const waitMs of LOOKS_MS) {
    await pause(waitMs);
    if (mine !== getSessionNo() || !meant.some(isUntold) || !(await tellSettled(tell))) return;
  }
}

/** A bet was paid, be it with nothing. */
export function tellBetOver(paidMinor: number, tell: Tell): void {
  if (sum) {
    sum.paidMinor += paidMinor;
    return;
  }
  const tellSum = () => {
    void lookForResults(tell, sum?.paidMinor);
    sum = null;
  };
  sum = { paidMinor, timer: setTimeout(() => deferWhileRolling(tellSum), SUM_MS) };
}

/** For when the line or the user is back: news may have gone by meanwhile. */
export const tellMissedBets = (tell: Tell): Promise<void> => lookForResults(tell);
