import type { Holding, Order } from './book';

/** Whole paise, in every field and argument of the stand-in servers unless a name says otherwise. */
export type Purse = 'deposited' | 'bonus';
export type Money = Record<Purse, number>;

export const noMoney = (): Money => ({ deposited: 0, bonus: 0 });
export const sum = (money: Money) => money.deposited + money.bonus;

/** One movement as the user's history tells it. */
export interface LedgerLine {
  ledgerId: string;
  atMs: number;
  category: string;
  txType: string;
  label: string;
  amount: number;
  /** What the user could spend right after it. */
  balance: number;
  source: 'market' | 'wallet';
  /** Profit or loss that became certain with it, after the fee. */
  profit: number;
  meta: Record<string, unknown>;
  ref: { orderId?: string; tradeId?: string; marketNo?: string; marketTitle?: string };
}
export type LineDetails = Pick<LedgerLine, 'category' | 'txType' | 'label'> &
  Partial<Pick<LedgerLine, 'source' | 'profit' | 'meta' | 'ref'>>;

export interface Account {
  id: number;
  userNo: string;
  phone: string | null;
  email: string | null;
  createdAtMs: number;
  username: string | null;
  avatarUrl: string | null;
  bio: string | null;
  /** What friends enter to join by this user, and who invited the user: a friend, or an affiliate. */
  referralCode: string;
  referredBy: Account | null;
  affiliatedTo: Account | null;
  /** A simulated trader: no fees, no limits and no history. */
  crowd: boolean;
  /** What can be spent. Money on hold is counted where it is held: in open orders and in holdings. */
  available: Money;
  /** On its way to the user's bank. */
  withdrawing: number;
  /** How much of the balance was won rather than paid in; only this can be withdrawn. */
  winnings: number;
  deposits: number;
  withdrawals: number;
  ledger: LedgerLine[];
  orders: Order[];
  holdings: Map<string, Holding>;
}

/**
 * Who has what. Money enters by `credit` and leaves by `debit`; everything else only moves it, so that at any
 * moment `issued` is what all accounts, the markets' pots and the house hold together.
 */
export class Accounts {
  readonly all = new Map<number, Account>();
  issued = 0;
  /** Fees, and bonus money that was traded away. */
  house = 0;
  private lastId = 1000;
  private lastLine = 0;

  constructor(private readonly now: () => number) {}

  open(details: Partial<Account> = {}): Account {
    this.lastId += 1;
    const account: Account = {
      id: this.lastId,
      userNo: `USR${this.lastId}`,
      phone: null,
      email: null,
      createdAtMs: this.now(),
      username: null,
      avatarUrl: null,
      bio: null,
      referralCode: `VELUN${this.lastId}`,
      referredBy: null,
      affiliatedTo: null,
      crowd: false,
      available: noMoney(),
      withdrawing: 0,
      winnings: 0,
      deposits: 0,
      withdrawals: 0,
      ledger: [],
      orders: [],
      holdings: new Map(),
      ...details,
    };
    this.all.set(account.id, account);
    return account;
  }

  find(wanted: (account: Account) => boolean): Account | undefined {
    for (const account of this.all.values()) if (!account.crowd && wanted(account)) return account;
    return undefined;
  }

  /** New money from outside: a deposit, a bonus. */
  credit(account: Account, amount: number, line: LineDetails, purse: Purse = 'deposited') {
    this.issued += amount;
    account.available[purse] += amount;
    if (line.category === 'deposit') account.deposits += amount;
    this.write(account, amount, line);
  }

  /** Money that leaves for good. The caller has made sure that it is there. */
  debit(account: Account, amount: number, line: LineDetails, purse: Purse = 'deposited') {
    this.issued -= amount;
    account.available[purse] -= amount;
    this.write(account, -amount, line);
  }

  /** Sets money aside for a withdrawal, which then is either paid out or given back. */
  startWithdrawal(account: Account, amount: number, requestId: string) {
    account.available.deposited -= amount;
    account.withdrawing += amount;
    account.winnings = Math.max(0, account.winnings - amount);
    this.write(account, -amount, withdrawalLine('WITHDRAW_HOLD', 'Withdrawal requested', requestId));
  }
  payWithdrawal(account: Account, amount: number, fee: number, requestId: string) {
    account.withdrawing -= amount;
    account.withdrawals += amount;
    this.issued -= amount - fee;
    this.house += fee;
    this.write(account, -amount, withdrawalLine('WITHDRAW', 'Withdrawal', requestId));
  }
  returnWithdrawal(account: Account, amount: number, requestId: string) {
    account.withdrawing -= amount;
    account.available.deposited += amount;
    account.winnings += amount;
    this.write(account, amount, withdrawalLine('WITHDRAW_RELEASE', 'Withdrawal returned', requestId));
  }

  /** Adds a line to the history. The money itself has moved already. */
  write(account: Account, amount: number, line: LineDetails) {
    if (account.crowd) return;
    this.lastLine += 1;
    account.ledger.push({
      source: 'wallet',
      profit: 0,
      meta: {},
      ref: {},
      ...line,
      ledgerId: `l-${this.lastLine}`,
      atMs: this.now(),
      amount,
      balance: sum(account.available),
    });
  }
}

const withdrawalLine = (txType: string, label: string, requestId: string): LineDetails => ({
  category: 'withdraw',
  txType,
  label,
  meta: { requestId },
});

/** The part of the balance that may go to the bank. */
export const withdrawable = (account: Account) => Math.min(account.winnings, account.available.deposited);

/** Takes an amount out of two purses, the first-named one as far as it goes. */
export function take(from: Money, amount: number, first: Purse): Money {
  const other: Purse = first === 'bonus' ? 'deposited' : 'bonus';
  const taken = noMoney();
  taken[first] = Math.min(from[first], amount);
  taken[other] = amount - taken[first];
  from[first] -= taken[first];
  from[other] -= taken[other];
  return taken;
}
export function put(into: Money, money: Money) {
  into.deposited += money.deposited;
  into.bonus += money.bonus;
}
