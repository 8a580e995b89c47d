import type { Account, LineDetails, Purse } from '../accounts';
import { reference, type Market } from '../book';
import { redeem } from '../coupons';
import { transferEarnings } from '../invites';
import { deposit } from '../payments';
import { copyLeaderOf } from '../people';
import { Refusal } from '../refusal';
import type { World } from '../world';

export interface Entry extends LineDetails {
  /** Below zero it is taken from the user. */
  amount: number;
  purse?: Purse;
}

/** Books something that is not brought about by anything else here. The money really comes or goes. */
export function book({ accounts }: World, account: Account, { amount, purse = 'deposited', ...line }: Entry) {
  if (account.available[purse] + amount < 0) throw new Refusal(409, 'The user does not have that much.');
  if (amount < 0) accounts.debit(account, -amount, line, purse);
  else accounts.credit(account, amount, line, purse);
}

const entry = (amount: number, category: string, txType: string, label: string, more?: Partial<Entry>) => ({
  amount,
  category,
  txType,
  label,
  ...more,
});

/** Of contests, corrections, and whatever else a wallet can see. */
const ENTRIES: Entry[] = [
  entry(20_000, 'trade', 'FANTASY_TOPUP', 'Contest credit'),
  entry(-4900, 'trade', 'FANTASY_ENTRY', 'Contest entry'),
  entry(-4900, 'trade', 'FANTASY_ENTRY', 'Contest entry'),
  entry(4900, 'trade', 'FANTASY_REFUND', 'Contest called off'),
  entry(12_550, 'trade', 'FANTASY_PRIZE', 'Contest prize'),
  entry(50_000, 'trade', 'FANTASY_LEADERBOARD_PRIZE', 'Leaderboard prize'),
  entry(7500, 'wallet_adjustment', 'ADJUSTMENT', 'Adjustment', {
    meta: { reason: 'Made good for a late payout' },
  }),
  entry(-2500, 'wallet_adjustment', 'ADJUSTMENT', 'Adjustment'),
  entry(-3000, 'escrow', 'ESCROW_HOLD', 'Set aside'),
  entry(3000, 'escrow', 'ESCROW_RELEASE', 'Given back'),
  entry(-1500, 'fee', 'STATEMENT_FEE', 'Printed statement · ₹15.00'),
];
const COPY_EARNINGS = 3250;
const MARKET_ENTRIES: Entry[] = [
  entry(COPY_EARNINGS, 'copy', 'COPY_COMMISSION', 'Copy commission', { purse: 'bonus' }),
  entry(1200, 'trade', 'TRADE_CORRECTION', 'Bought shares corrected'),
  entry(800, 'trade', 'TRADE_CORRECTION', 'Correction'),
  entry(2000, 'settlement', 'SETTLEMENT_REFUND', 'Market refund'),
  entry(150, 'rebate', 'REBATE', 'Thanks for a quiet market'),
];

/** Whatever a history can tell of that does not come from trading, with its market where it has one. */
export function bookEverything(world: World, account: Account, market: Market) {
  for (const one of ENTRIES) book(world, account, one);
  const about = { source: 'market', ref: reference(market) } as const;
  for (const one of MARKET_ENTRIES) book(world, account, { ...one, ...about });
  copyLeaderOf(account).earned += COPY_EARNINGS;
  transferEarnings(world, account, 1000);
  deposit(world, account, 50_000);
  redeem(world, account, 'WEEKEND5', 50_000);
}
