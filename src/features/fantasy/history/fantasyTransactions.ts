/** Which movements of the user's money belong to the fantasy area, and how they are written there. */
import { readText } from '@/core/read';
import type { ActivityTransaction } from '@/features/wallet/activity/activityTransactions';
import type { TextKey } from '@/i18n/types';
import { formatInrAmount } from '@/market/money';

export interface FantasyTransaction extends ActivityTransaction {
  /** The money is set aside until the withdrawal is paid out or refused. */
  pendingWithdrawal?: true;
}

const requestOf = ({ meta }: ActivityTransaction) => readText(meta?.requestId);
const isEnded = ({ txType }: ActivityTransaction) => txType === 'WITHDRAW' || txType === 'WITHDRAW_RELEASE';

/** Of each withdrawal one row at most: none when its money was given back. */
export function collapseWithdrawalSteps(rows: readonly ActivityTransaction[]): FantasyTransaction[] {
  const ended = new Set(rows.filter(isEnded).map(requestOf).filter(Boolean));
  return rows.flatMap((row) => {
    if (row.txType === 'WITHDRAW_RELEASE') return [];
    if (row.txType !== 'WITHDRAW_HOLD') return [row];
    return ended.has(requestOf(row)) ? [] : [{ ...row, pendingWithdrawal: true as const }];
  });
}

export const isFantasyWalletTransaction = ({ kind }: ActivityTransaction) =>
  kind === 'fantasy' || kind === 'deposit' || kind === 'withdraw';

/** In the order of the chips. */
export const FANTASY_TXN_FILTERS = {
  all: 'portfolio.filterAll',
  entries: 'fantasy.filterEntries',
  winnings: 'fantasy.filterWinnings',
  deposit: 'fantasy.filterDeposit',
} as const satisfies Record<string, TextKey>;

export type FantasyTxnFilter = keyof typeof FANTASY_TXN_FILTERS;

const PASSES: Record<FantasyTxnFilter, (row: ActivityTransaction) => boolean> = {
  all: () => true,
  entries: ({ kind, amount }) => kind === 'fantasy' && amount < 0,
  winnings: ({ kind, amount }) => kind === 'fantasy' && amount >= 0,
  deposit: ({ kind }) => kind !== 'fantasy',
};

export const filterFantasyTransactions = (
  rows: readonly ActivityTransaction[],
  filter: FantasyTxnFilter,
): FantasyTransaction[] =>
  collapseWithdrawalSteps(rows).filter((row) => isFantasyWalletTransaction(row) && PASSES[filter](row));

const MONTHS = 'January February March April May June July August September October November December'.split(
  ' ',
);
const twoDigits = (value: number) => String(value).padStart(2, '0');

/** 5 March, 2026, 02:07 PM; nothing for what is no time. */
export function formatFantasyTxnDate(instant: string): string {
  const date = new Date(instant);
  if (Number.isNaN(date.getTime())) return '';
  const hours = date.getHours();
  const hour = twoDigits(((hours + 11) % 12) + 1);
  const time = `${hour}:${twoDigits(date.getMinutes())} ${hours < 12 ? 'AM' : 'PM'}`;
  return `${date.getDate()} ${MONTHS[date.getMonth()]}, ${date.getFullYear()}, ${time}`;
}

export function formatFantasyTxnAmount(rupees: number): { text: string; tone: 'credit' | 'debit' | 'zero' } {
  const text = formatInrAmount(Math.abs(rupees));
  if (rupees > 0) return { text: `+ ${text}`, tone: 'credit' };
  return rupees < 0 ? { text: `- ${text}`, tone: 'debit' } : { text, tone: 'zero' };
}
