import type { PortfolioEarnings } from '@/api/portfolio';
import { parseRupeeString, rupeesToMinor } from '@/market/money';

type Rupees = number | null;

/** In rupees; null is not known. */
export interface BalanceSplit {
  deposit: Rupees;
  winnings: Rupees;
  bonus: Rupees;
}

/** What is left of the money that the user has paid in. */
export function selectMeWalletFigures(earnings: PortfolioEarnings | null): { deposit: Rupees } {
  const principal = earnings?.cashFlow.availablePrincipal ?? null;
  return { deposit: principal === null ? null : parseRupeeString(principal) };
}

const toPaise = (rupees: Rupees) => Math.max(0, rupeesToMinor(rupees ?? 0));

/** What the balance is made of: the bonus first, then what was paid in, and winnings are the rest. */
export function partitionAvailableBalance({
  available,
  bonus,
  principal,
}: {
  available: Rupees;
  bonus: Rupees;
  principal: Rupees;
}): BalanceSplit {
  if (available === null) return { deposit: null, winnings: null, bonus };
  const all = toPaise(available);
  const ofBonus = Math.min(all, toPaise(bonus));
  const own = all - ofBonus;
  const deposited = Math.min(own, toPaise(principal));
  return {
    deposit: principal === null ? null : deposited / 100,
    winnings: principal === null ? null : (own - deposited) / 100,
    bonus: ofBonus / 100,
  };
}
