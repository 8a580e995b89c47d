/**
 * How a bet at a game's table went is told once. The table goes first, while it is in front and can still tell it; else a
 * toast does, and where nobody was there to read it, the next one. Whoever has told a round stays the only one.
 */
import { CASINO_HISTORY_PAGE, casinoApi, type CasinoMyRound } from '@/api/casino';
import { createModuleStore, useModuleStore } from '@/core/moduleStore';
import { readAmount, readText, readTexts } from '@/core/read';
import { getSessionNo, onSignOut } from '@/core/session';
import { store } from '@/core/store';
import { createUserMemory } from '@/core/store/userMemory';
import { rupeesToMinor } from '@/market/money';

import { deferWhileRolling } from './rollGate';

const TABLE_ASKS_MS = 400;

interface BetOver {
  round: string;
  /** Of all bets on the round; else of those on one of its markets, and the others may follow. */
  isWhole?: boolean;
  /** Tells it by a toast. False when nobody is there to read it. */
  tell: () => boolean;
}

/** The rounds by their markets, which is all that the news of a payment names. */
const roundOf = new Map<string, string>();
const toldBy = new Map<string, 'table' | 'toast' | 'lateToast'>();
/** By table in front, the rounds that it can tell. */
const awaited = new Map<object, readonly string[]>();
/** What is left to the tables. */
const held = createModuleStore<readonly BetOver[]>([]);

/** The last round that was bet on here, until the user knows how it went. */
let untold: { round: string; marketNos: readonly string[] } | null = null;
const memory = createUserMemory('@velun/untold_bet');

onSignOut(() => {
  toldBy.clear();
  held.set([]);
  untold = null;
});

export const nameRound = (game: string, roundNo: string): string => `${game} ${roundNo}`;

export function listRoundMarkets(round: string, marketNos: readonly string[]): void {
  for (const marketNo of marketNos) roundOf.set(marketNo, round);
}

function setTold(round: string, teller: 'table' | 'toast' | 'lateToast') {
  toldBy.set(round, teller);
  if (untold?.round !== round) return;
  untold = null;
  void memory.clear();
}

function tellOnce(bet: BetOver) {
  const teller = toldBy.get(bet.round);
  if (teller && (bet.isWhole || teller !== 'toast')) return;
  if (!teller && [...awaited.values()].flat().includes(bet.round)) {
    held.set([...held.get(), bet]);
    return;
  }
  if (bet.tell()) setTold(bet.round, bet.isWhole ? 'lateToast' : 'toast');
}

/** A bet on the market is over: `tell` is called unless the market's table tells it. */
export function tellBetOver(marketNo: string, tell: BetOver['tell']): void {
  // A table that was opened after the end of betting never saw its round's markets.
  const listed = new Set(roundOf.values());
  const unlisted = [...awaited.values()].flat().find((round) => !listed.has(round));
  tellOnce({ round: roundOf.get(marketNo) ?? unlisted ?? marketNo, tell });
}

/** What a table in front can tell now, and what it has just told. One that goes out of sight has nothing to tell. */
export function updateTable(table: object, rounds: readonly string[], told: string | null): void {
  if (told !== null && !toldBy.has(told)) setTold(told, 'table');
  if (rounds.length > 0) awaited.set(table, rounds);
  else awaited.delete(table);
  const left = held.get();
  if (left.length === 0) return;
  held.set([]);
  left.forEach(tellOnce);
}

export const wasToldByToast = (round: string): boolean => (toldBy.get(round) ?? 'table') !== 'table';

/** Whether a bet has been paid that its table is yet to tell. */
export const useIsResultHeld = (): boolean => useModuleStore(held).length > 0;

/** A bet on the market was placed here. */
export function noteBet(marketNo: string): void {
  const round = roundOf.get(marketNo);
  if (!round || toldBy.has(round)) return;
  const others = untold?.round === round ? untold.marketNos : [];
  untold = { round, marketNos: [...others, marketNo] };
  void memory.write(untold);
}

async function restore() {
  const { round, marketNos } = await memory.read();
  const name = readText(round);
  if (untold || !name || toldBy.has(name)) return;
  untold = { round: name, marketNos: readTexts(marketNos) };
  listRoundMarkets(name, untold.marketNos);
}

let restored: Promise<void> | null = null;

/** What the round has paid, in paise; null while that isn't settled. */
function paidBy({ settledAt, bets }: CasinoMyRound): number | null {
  if (!settledAt || bets.some(({ status }) => status === 'filled')) return null;
  return bets.reduce((sum, { payout }) => sum + rupeesToMinor(readAmount(payout)), 0);
}

/**
 * For when the line or the user is back: the news of the last bet may have gone by meanwhile. `tell` is called with the
 * paise that it has brought, unless it has been told or its table tells it.
 */
export async function tellMissedBet(tell: (paidMinor: number) => boolean): Promise<void> {
  const mine = getSessionNo();
  await (restored ??= restore());
  if (!untold) return;
  const { round } = untold;
  const [game = '', roundNo] = round.split(' ');
  // A table in front asks for the same, a moment after the return.
  await new Promise((resolve) => setTimeout(resolve, TABLE_ASKS_MS));
  if (mine !== getSessionNo()) return;
  const { data: page } = await store.dispatch(
    casinoApi.endpoints.getCasinoMyRounds.initiate(
      { game, limit: CASINO_HISTORY_PAGE, offset: 0 },
      { subscribe: false, forceRefetch: 1 }, // not what was answered within this second
    ),
  );
  const row = page?.data.find((other) => other.roundNo === roundNo);
  const paidMinor = row ? paidBy(row) : null;
  if (mine !== getSessionNo() || !row || paidMinor === null) return;
  // Nobody took the bet, or the round was called off.
  const isEven = row.bets.every(({ cost, payout }) => readAmount(cost) === readAmount(payout));
  deferWhileRolling(() => tellOnce({ round, isWhole: true, tell: () => isEven || tell(paidMinor) }));
}
