/**
 * How a bet at a game's table went is told once. The table goes first, while it is in front and can still tell it; else a
 * toast does. Whoever has told a round stays the only one.
 */
import { createModuleStore, useModuleStore } from '@/core/moduleStore';
import { onSignOut } from '@/core/session';

interface BetOver {
  round: string;
  /** Tells it by a toast. */
  tell: () => void;
}

/** The rounds by their markets, which is all that the news of a payment names. */
const roundOf = new Map<string, string>();
const toldBy = new Map<string, 'table' | 'toast'>();
/** By table in front, the rounds that it can tell. */
const awaited = new Map<object, readonly string[]>();
/** What is left to the tables. */
const held = createModuleStore<readonly BetOver[]>([]);

onSignOut(() => {
  toldBy.clear();
  held.set([]);
});

export const nameRound = (game: string, roundNo: string): string => `${game} ${roundNo}`;

export function listRoundMarkets(round: string, marketNos: readonly string[]): void {
  for (const marketNo of marketNos) roundOf.set(marketNo, round);
}

function tellOnce(bet: BetOver) {
  const teller = toldBy.get(bet.round);
  if (teller === 'table') return;
  if (!teller && [...awaited.values()].flat().includes(bet.round)) {
    held.set([...held.get(), bet]);
    return;
  }
  toldBy.set(bet.round, 'toast');
  bet.tell();
}

/** A bet on the market is over: `tell` is called unless the market's table tells it. */
export function tellBetOver(marketNo: string, tell: () => void): void {
  // A table that was opened after the end of betting never saw its round's markets.
  const listed = new Set(roundOf.values());
  const unlisted = [...awaited.values()].flat().find((round) => !listed.has(round));
  tellOnce({ round: roundOf.get(marketNo) ?? unlisted ?? marketNo, tell });
}

/** What a table in front can tell now, and what it has just told. One that goes out of sight has nothing to tell. */
export function updateTable(table: object, rounds: readonly string[], told: string | null): void {
  if (told !== null && !toldBy.has(told)) toldBy.set(told, 'table');
  if (rounds.length > 0) awaited.set(table, rounds);
  else awaited.delete(table);
  const left = held.get();
  if (left.length === 0) return;
  held.set([]);
  left.forEach(tellOnce);
}

export const wasToldByToast = (round: string): boolean => toldBy.get(round) === 'toast';

/** Whether a bet has been paid that its table is yet to tell. */
export const useIsResultHeld = (): boolean => useModuleStore(held).length > 0;
