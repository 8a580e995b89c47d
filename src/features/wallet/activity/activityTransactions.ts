/** The rows of the transaction history, out of the ledger's items. */
import type { ActivityItem } from '@/api/portfolio';
import { timeFormatter } from '@/core/localTime';
import { readAmountOrNull, readTimeMs, type UnknownRecord } from '@/core/read';
import { i18n } from '@/i18n';
import { NO_FIGURE } from '@/market/money';

import {
  isCopyCommission,
  isFantasyTxType,
  isUsedBonus,
  type TransactionCopy,
  walletHistoryCopyFromActivity,
} from './transactionCopy';
import { isReturnedWithdrawal, latestWithdrawalSteps } from './withdrawalSteps';

/** Categories that are a kind of their own. */
const OWN_KINDS = [
  'wallet_adjustment',
  'profit_payout',
  'profit_void_reversal',
  'trade_void_reversal',
  'trade_void_refund',
  'referral',
  'deposit',
  'withdraw',
  'order_lock',
  'order_refund',
] as const;

export type ActivityKind =
  | (typeof OWN_KINDS)[number]
  | 'fantasy'
  | 'bonus_expiry'
  | 'copy'
  | 'settle'
  | 'order_unlock'
  | 'cancel'
  | 'trade_buy'
  | 'trade_sell'
  | 'trade';

export interface ActivityTransaction extends Partial<TransactionCopy> {
  id: string;
  kind: ActivityKind;
  /** The amount is neither a gain nor a loss, and shown without a sign. */
  neutralAmount?: true;
  /** The server's own words. */
  label: string;
  /** Rupees; what left the account is negative. */
  amount: number;
  /** The time as shown. */
  at: string;
  pnlImpact: boolean;
  source?: 'market' | 'wallet';
  marketNo?: string;
  marketTitle?: string;
  orderId?: string;
  meta: UnknownRecord | null;
  createdAt: string;
  ledgerId?: string;
  txType?: string;
}

const amountOf = ({ amount }: ActivityItem) => readAmountOrNull(amount) ?? Number.NaN;

/** Why an order's money came back when somebody or something ended the order; other reasons are corrections. */
const CANCEL_REASONS: unknown[] = [
  'user_cancelled',
  'market_closed',
  'market_suspended',
  'market_voided',
  'expired_gtc',
  'ioc_unfilled',
  'house_cleanup',
  'stp_cancelled',
];

function kindOf(item: ActivityItem): ActivityKind {
  const { category, label, meta, ref } = item;
  if (isFantasyTxType(ref.txType)) return 'fantasy';
  if (isUsedBonus(item)) return 'bonus_expiry';
  if (isCopyCommission(item)) return 'copy';
  const own = OWN_KINDS.find((kind) => kind === category);
  if (own) return own;
  if (category === 'settlement' || category === 'settle') return 'settle';
  if (category === 'order_unlock') return CANCEL_REASONS.includes(meta?.reason) ? 'cancel' : 'order_unlock';
  if (ref.txType === 'ORDER_CANCEL') return 'cancel';
  if (category !== 'trade') return 'trade';
  if (/cancel/i.test(label)) return 'cancel';
  if (amountOf(item) < 0 && /bought|buy/i.test(label)) return 'trade_buy';
  return amountOf(item) > 0 && /sold|sell/i.test(label) ? 'trade_sell' : 'trade';
}

const idText = (value: unknown) => (typeof value === 'string' ? value.trim() : '');

/** The order that a movement belongs to. */
export function activityOrderId({ ref, meta }: ActivityItem): string | undefined {
  const named = idText(ref.orderId) || idText(meta?.orderId);
  if (named || !meta) return named || undefined;
  const buy = idText(meta.buyOrderId);
  const sell = idText(meta.sellOrderId);
  const side = idText(meta.side).toLowerCase();
  const isBuy = side === 'buy' || side === '';
  return (isBuy && buy) || sell || undefined;
}

function textOf(value: unknown): string {
  // oxlint-disable-next-line typescript/no-base-to-string -- a record says too much for an id
  return value === null || value === undefined ? '' : String(value);
}

const joined = (parts: unknown[], sign: string) =>
  parts
    .map(textOf)
    .filter((part) => part !== '')
    .join(sign);

/** The same for the same movement whenever it is fetched. */
export function activityItemStableId(item: ActivityItem): string {
  const { ledgerId, tradeId, marketNo, marketTitle, txType } = item.ref;
  const { createdAt, category, amount, label, source, pnlImpact } = item;
  const details = Object.entries(item.meta ?? {})
    .sort(([a], [b]) => a.localeCompare(b))
    .map(([name, value]) => textOf(value) && `${name}=${textOf(value)}`);
  return joined(
    [
      ledgerId,
      tradeId,
      marketNo,
      marketTitle,
      txType,
      createdAt,
      category,
      amount,
      label,
      source,
      pnlImpact ? 'pi1' : 'pi0',
      joined(details, '&'),
    ],
    ':',
  );
}

const TIME = { hour: 'numeric', minute: '2-digit', hour12: true } as const;
const formatTime = timeFormatter(TIME, 'en-IN');
const formatDayAndTime = timeFormatter({ month: 'short', day: 'numeric', ...TIME }, 'en-IN');

function formatActivityTime(createdAt: string, nowMs: number): string {
  const timeMs = readTimeMs(createdAt);
  if (timeMs === null) return NO_FIGURE; // a formatter throws at a time that is none, and would take the whole list along
  const date = new Date(timeMs);
  const day = new Date(nowMs);
  if (date.toDateString() === day.toDateString()) return i18n.t('activity.today', { time: formatTime(date) });
  day.setDate(day.getDate() - 1);
  if (date.toDateString() !== day.toDateString()) return formatDayAndTime(date);
  return i18n.t('activity.yesterday', { time: formatTime(date) });
}

export function mapActivityItemToTransaction(item: ActivityItem, nowMs = Date.now()): ActivityTransaction {
  const { label, source, pnlImpact, meta, createdAt, ref } = item;
  const kind = kindOf(item);
  return {
    ...walletHistoryCopyFromActivity(item),
    id: activityItemStableId(item),
    kind,
    neutralAmount: kind === 'profit_void_reversal' || isReturnedWithdrawal(item) || undefined,
    label,
    amount: amountOf(item),
    at: formatActivityTime(createdAt, nowMs),
    pnlImpact,
    source: source === 'market' || source === 'wallet' ? source : undefined,
    marketNo: ref.marketNo ?? undefined,
    marketTitle: ref.marketTitle ?? undefined,
    orderId: activityOrderId(item),
    meta,
    createdAt,
    ledgerId: ref.ledgerId ?? undefined,
    txType: ref.txType ?? undefined,
  };
}

/** What only moves money between the ledger's own accounts, or is told by another row. */
function isHidden(item: ActivityItem): boolean {
  const { category, ref } = item;
  if (ref.txType?.startsWith('ESCROW')) return true;
  // The money of a purchase left with its order already.
  if (category === 'trade' && amountOf(item) < 0) return !isFantasyTxType(ref.txType);
  return category === 'settlement' && amountOf(item) === 0;
}

export function activityTransactions(items: readonly ActivityItem[], nowMs?: number): ActivityTransaction[] {
  const counts = new Map<string, number>();
  return latestWithdrawalSteps(items)
    .filter((item) => !isHidden(item))
    .map((item) => {
      const row = mapActivityItemToTransaction(item, nowMs);
      const count = counts.get(row.id) ?? 0;
      counts.set(row.id, count + 1);
      return count === 0 ? row : { ...row, id: `${row.id}#${count}` };
    });
}
