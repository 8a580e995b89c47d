/*
 * Builds sample money records: wallet, activity, dashboard, withdrawal and coupon. Fields ending
 * in Minor count paise, while the other amounts are mostly rupees as text. The figures within a
 * record fit together, so changing one usually means changing others.
 */
import { coerceDepositCoupons } from '@/api/coupons';
import { coerceActivityPage, coercePortfolioDashboard } from '@/api/portfolio';
import { coerceWallet, coerceWalletMovements } from '@/api/wallet';

import type { activityItem, dashboard, walletAnswer } from '../wire/money';
import { sampleOf } from './sampleOf';

type Wallet = ReturnType<typeof walletAnswer>;
type Activity = ReturnType<typeof activityItem>;
type Dashboard = ReturnType<typeof dashboard>;

/**
 * The usage left equals the daily limits, 50,000 rupees and 3 withdrawals, so nothing has been
 * withdrawn today.
 */
const WALLET: Wallet = {
  ok: true,
  wallets: [
    {
      walletType: 'deposited',
      balance: '1000.00',
      onHold: '0.00',
      lockedBalance: '0.00',
      buyingPower: '1000.00',
    },
    { walletType: 'bonus', balance: '0.00', onHold: '0.00', lockedBalance: '0.00' },
  ],
  payments: {
    depositsEnabled: true,
    withdrawalsEnabled: true,
    withdrawalFeePercent: 2,
    withdrawalDailyLimitInr: 50_000,
    withdrawalDailyCount: 3,
    cryptoDepositsEnabled: true,
    cryptoDisplayName: 'USDT',
  },
  withdrawalUsage: { amountLeftInr: 50_000, countLeft: 3 },
};
/** ₹1,000 paid in, nothing on hold, no bonus. */
export const aWallet = sampleOf(WALLET, coerceWallet);

const ACTIVITY: Activity = {
  createdAt: '2028-01-07T14:30:00.000Z',
  category: 'deposit',
  amount: '1000.00',
  label: 'Deposit',
  source: 'wallet',
  pnlImpact: false,
  meta: {},
  ref: { ledgerId: 'l-1', txType: 'DEPOSIT' },
};
/** A deposit of ₹1,000. */
export const anActivityItem = sampleOf(ACTIVITY, (row) => coerceActivityPage({ items: [row] }).items[0]);

/**
 * The sums hold: 938 in cash and 62 invested make the 1000 deposited, 70 - 62 = 8 is the
 * unrealized profit, and 938 + 70 = 1008 is the portfolio value.
 */
const DASHBOARD: Dashboard = {
  userId: '1021',
  wallet: { balance: '938.00', locked: '0.00', buyingPower: '938.00', onHold: '0.00' },
  summary: {
    invested: '62.00',
    currentValue: '70.00',
    unrealizedPnl: '8.00',
    totalPnl: '8.00',
    portfolioValue: '1008.00',
  },
  earnings: {
    wallet: { balance: '938.00', locked: '0.00' },
    cashFlow: {
      availablePrincipal: '938.00',
      availableWinnings: '0.00',
      deposits: '1000.00',
      withdrawals: '0.00',
    },
    tradingPnl: {
      total: '8.00',
      markets: { winnings: '0.00', realized: '0.00', unrealized: '8.00', marketPayouts: '0.00' },
    },
    truncated: false,
  },
};
/** ₹938 to spend and ₹62 in shares that are worth ₹70 now. */
export const aDashboard = sampleOf(DASHBOARD, coercePortfolioDashboard);

/**
 * 100,000 paise are 1,000 rupees, and the fee of 2000 paise is the 2 percent that the sample
 * wallet names.
 */
const MOVEMENT = {
  movementId: 'm-1',
  kind: 'withdraw',
  status: 'pending',
  reviewState: 'awaiting_review',
  paymentRequestId: 'pr-1',
  amountMinor: 100_000,
  feeMinor: 2000,
  createdAt: '2028-01-07T14:30:00.000Z',
};
/** A withdrawal of 1,000 rupees that the user may still take back. */
export const aMovement = sampleOf(MOVEMENT, (row) => coerceWalletMovements({ data: [row] }).data[0]);

/**
 * A fixed reward of 40,000 paise, so the percentage and its cap are null. A null maxDepositMinor
 * sets no upper bound. This coercer returns the list itself, so there is no data field to unpack.
 */
const COUPON = {
  code: 'WELCOME400',
  rewardKind: 'fixed',
  fixedMinor: 40_000,
  percentBps: null,
  capMinor: null,
  minDepositMinor: 100_000,
  maxDepositMinor: null,
  creditWallet: 'bonus',
  validUntil: '2028-01-13T14:30:00.000Z',
  usage: 'once',
  groupKey: 'welcome',
};
/** 400 rupees of bonus on a deposit of 1,000 or more. */
export const aCoupon = sampleOf(COUPON, (row) => coerceDepositCoupons({ coupons: [row] })[0]);
