import type { activityItem, dashboard, walletAnswer } from '../wire/money';

type Wallet = ReturnType<typeof walletAnswer>;
type Activity = ReturnType<typeof activityItem>;
type Dashboard = ReturnType<typeof dashboard>;

/** ₹1,000 paid in, nothing on hold, no bonus. */
export const aWallet = (fields: Partial<Wallet> = {}): Wallet => ({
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
  ...fields,
});

/** A deposit of ₹1,000. */
export const anActivityItem = (fields: Partial<Activity> = {}): Activity => ({
  createdAt: '2028-01-07T14:30:00.000Z',
  category: 'deposit',
  amount: '1000.00',
  label: 'Deposit',
  source: 'wallet',
  pnlImpact: false,
  meta: {},
  ref: { ledgerId: 'l-1', txType: 'DEPOSIT' },
  ...fields,
});

/** ₹938 to spend and ₹62 in shares that are worth ₹70 now. */
export const aDashboard = (fields: Partial<Dashboard> = {}): Dashboard => ({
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
  ...fields,
});

const MOVEMENT = {
  movementId: 'm-1',
  kind: 'withdraw' as 'recharge' | 'withdraw',
  status: 'pending' as 'pending' | 'approved' | 'rejected' | 'failed' | 'cancelled',
  reviewState: 'awaiting_review' as string | null,
  paymentRequestId: 'pr-1' as string | null,
  amountMinor: 100_000,
  feeMinor: 2000,
  createdAt: '2028-01-07T14:30:00.000Z',
};
/** A withdrawal of 1,000 rupees that the user may still take back. */
export const aMovement = (fields: Partial<typeof MOVEMENT> = {}) => ({ ...MOVEMENT, ...fields });

const COUPON = {
  code: 'WELCOME400',
  rewardKind: 'fixed' as 'fixed' | 'percent',
  fixedMinor: 40_000 as number | null,
  percentBps: null as number | null,
  capMinor: null as number | null,
  minDepositMinor: 100_000 as number | null,
  maxDepositMinor: null as number | null,
  creditWallet: 'bonus' as 'bonus' | 'deposited',
  validUntil: '2028-01-13T14:30:00.000Z' as string | null,
  usage: 'once' as 'once' | 'multiple',
  groupKey: 'welcome' as string | null,
};
/** 400 rupees of bonus on a deposit of 1,000 or more. */
export const aCoupon = (fields: Partial<typeof COUPON> = {}) => ({ ...COUPON, ...fields });
