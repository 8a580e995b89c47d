import type { AttachAutomationsRequest, AutomationLeg, PlaceOrderRequest } from '@/api/trading';
import { isRecord, readList, readTextAsSent, type UnknownRecord } from '@/core/read';
import { displayPriceToApiLimit, RETAIL_TICK } from '@/market/money';
import { onPriceLadder } from '@/market/sharePrices';
import type { PlaceOrderContext, ServerAmount } from '@/market/types';

/**
 * Sells that the server places by itself when the last trade reaches a price: to take a profit, or to stop a loss.
 * The two legs of an outcome guard the same shares.
 */

export type AutomationKind = 'book_profit' | 'stop_loss';

const ACTIVE_STATUSES = ['pending_fill', 'armed', 'triggering'] as const;
const STATUSES = [...ACTIVE_STATUSES, 'triggered', 'cancelled', 'expired', 'failed'] as const;
export type AutomationStatus = (typeof STATUSES)[number];

export const ACTIVE_AUTOMATION_STATUSES: ReadonlySet<AutomationStatus> = new Set(ACTIVE_STATUSES);

export interface TradingAutomation {
  automationNo: string;
  kind: AutomationKind;
  triggerPrice: string;
  sellPrice: string;
  shares: number;
  status: AutomationStatus;
  outcomeId: ServerAmount;
  /** The buy that it came with. */
  parentBuyOrderId: string | null;
  childSellOrderId: string | null;
  ocoGroupId: string | null;
}

/** One leg while the user edits it. With an `automationNo` it stands at the server, else only on the phone. */
export interface AutomationLegState {
  enabled: boolean;
  price: number;
  shares: number;
  automationNo: string | null;
  status: AutomationStatus | null;
}

interface Legs {
  bookProfit: AutomationLegState;
  stopLoss: AutomationLegState;
}

export type { AutomationLeg };
export type PlaceBuyAutomations = NonNullable<PlaceOrderRequest['automations']>;
export type AttachAutomationsBody = AttachAutomationsRequest;

const priceText = (value: unknown) => (typeof value === 'number' ? value.toFixed(2) : readTextAsSent(value));

/** Null for a record that the app could not act on. */
export function parseTradingAutomation(record: unknown): TradingAutomation | null {
  if (!isRecord(record)) return null;
  const automationNo = readTextAsSent(record.automationNo);
  const triggerPrice = priceText(record.triggerPrice);
  const shares = Math.floor(
    typeof record.shares === 'string' ? Number(record.shares) : numberOf(record.shares),
  );
  const status = STATUSES.find((known) => known === record.status);
  const { kind, outcomeId } = record;
  if (!automationNo || !triggerPrice || !Number.isFinite(shares) || !status) return null;
  if (kind !== 'book_profit' && kind !== 'stop_loss') return null;
  return {
    automationNo,
    kind,
    triggerPrice,
    sellPrice: priceText(record.sellPrice) ?? triggerPrice,
    shares,
    status,
    outcomeId: typeof outcomeId === 'string' || typeof outcomeId === 'number' ? outcomeId : '',
    parentBuyOrderId: readTextAsSent(record.parentBuyOrderId),
    childSellOrderId: readTextAsSent(record.childSellOrderId),
    ocoGroupId: readTextAsSent(record.ocoGroupId),
  };
}

const numberOf = (value: unknown) => (typeof value === 'number' ? value : Number.NaN);

export const parseTradingAutomations = (records: unknown): TradingAutomation[] =>
  readList(records, (record: UnknownRecord) => parseTradingAutomation(record));

type Context = PlaceOrderContext | null | undefined;

export function readPlaceOrderContextAutomations(context: Context): TradingAutomation[] {
  const automations = parseTradingAutomations(context?.automations);
  return automations.length > 0 ? automations : parseTradingAutomations(context?.data?.automations);
}

/** Automations are offered unless the server says no. */
export const readAutomationsEnabled = (context: Context): boolean =>
  context?.automationsEnabled !== false && context?.data?.automationsEnabled !== false;

export const isActiveAutomationStatus = (status: AutomationStatus | null): boolean =>
  status !== null && ACTIVE_AUTOMATION_STATUSES.has(status);

type OutcomeId = ServerAmount | null | undefined;

const activeOf = (automations: readonly TradingAutomation[], outcomeId: OutcomeId) => {
  const id = String(outcomeId ?? '');
  const isOfOutcome = (one: TradingAutomation) => id !== '' && String(one.outcomeId) === id;
  return automations.filter((one) => isOfOutcome(one) && isActiveAutomationStatus(one.status));
};

export const findActiveAutomation = (
  automations: readonly TradingAutomation[],
  outcomeId: OutcomeId,
  kind: AutomationKind,
): TradingAutomation | null => activeOf(automations, outcomeId).find((one) => one.kind === kind) ?? null;

/** Shares that cannot be sold by hand. One share is sold only once, so the larger leg counts and not the sum. */
export const automationReservedShares = (records: unknown, outcomeId: OutcomeId): number =>
  Math.max(0, ...activeOf(parseTradingAutomations(records), outcomeId).map(({ shares }) => shares));

/** Of each outcome the leg with the most shares: the other one guards some of the same. */
export function guardingLegs(automations: readonly TradingAutomation[]): TradingAutomation[] {
  const largest = new Map<string, TradingAutomation>();
  for (const one of automations.filter(({ status }) => isActiveAutomationStatus(status))) {
    const outcome = String(one.outcomeId);
    if (one.shares > (largest.get(outcome)?.shares ?? 0)) largest.set(outcome, one);
  }
  return [...largest.values()];
}

export const clampAutomationPrice = onPriceLadder;

const DEFAULT_DISTANCE = 10 * RETAIL_TICK.step;
export const defaultBookProfitPrice = (seed: number) => clampAutomationPrice(seed + DEFAULT_DISTANCE);
export const defaultStopLossPrice = (seed: number) => clampAutomationPrice(seed - DEFAULT_DISTANCE);

export const isValidAutomationPrice = (price: number): boolean =>
  price >= RETAIL_TICK.min && price <= RETAIL_TICK.max;

export const isValidAutomationShares = (shares: number, max: number): boolean =>
  Number.isInteger(shares) && shares >= 1 && shares <= max;

export const toAutomationLeg = (price: number, shares: number): AutomationLeg => ({
  price: displayPriceToApiLimit(price),
  shares,
});

export const isUnsavedLeg = ({ enabled, automationNo }: AutomationLegState) =>
  enabled && automationNo === null;

/** The legs that the server doesn't have yet; nothing when it has them all. */
export function buildPlaceBuyAutomations({ bookProfit, stopLoss }: Legs): PlaceBuyAutomations | undefined {
  const legs: PlaceBuyAutomations = {
    ...(isUnsavedLeg(bookProfit) && { bookProfit: toAutomationLeg(bookProfit.price, bookProfit.shares) }),
    ...(isUnsavedLeg(stopLoss) && { stopLoss: toAutomationLeg(stopLoss.price, stopLoss.shares) }),
  };
  return legs.bookProfit || legs.stopLoss ? legs : undefined;
}

export function buildAttachAutomationsBody({
  marketNo,
  outcomeId,
  ...legs
}: Legs & { marketNo: string; outcomeId: string }): AttachAutomationsBody | null {
  const unsaved = buildPlaceBuyAutomations(legs);
  return unsaved ? { marketNo, outcomeId, ...unsaved } : null;
}
