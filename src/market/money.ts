import { findYesNoOutcomes, outcomeKeySide } from './outcomes';
import type { OutcomeRow, PlaceOrderContext, PriceTick, ServerAmount, TradeSide, WalletRow } from './types';

/** Rupees that one share of the winning side pays. */
export const CONTRACT_FACE_INR = 10;

/** The limit prices an order may carry, in rupees. The ladder of depth books is another one. */
export const RETAIL_TICK: Readonly<PriceTick> = { min: 0.01, max: 9.99, step: 0.01 };

/** Stands wherever a figure is not known. */
export const NO_FIGURE = '—';

/** Paise, halves up, also below zero. Adding 0 turns the -0 that rounding can give into 0. */
export const rupeesToMinor = (rupees: number): number => Math.round(rupees * 100) + 0;

export const round2 = (value: number): number => rupeesToMinor(value) / 100;

export const apiPriceToDisplay = round2;

/** The price of the other side. */
export function complementSharePrice(price: number, face: number = CONTRACT_FACE_INR): number {
  return round2(Math.min(face, Math.max(0, face - price)));
}

/** A limit price as the order API takes it: on the step and within the prices an order may carry. */
export function displayPriceToApiLimit(price: number, step: number = RETAIL_TICK.step): string {
  const ladder = step > 0 ? step : RETAIL_TICK.step;
  const snapped = Math.round(price / ladder) * ladder;
  return Math.min(RETAIL_TICK.max, Math.max(RETAIL_TICK.min, snapped)).toFixed(2);
}

/** The number at the start of a text; anything without one counts as 0. */
export function parseAmount(value: ServerAmount | null | undefined): number {
  const amount = typeof value === 'number' ? value : Number.parseFloat(value ?? '');
  return Number.isFinite(amount) ? amount : 0;
}

/**
 * Two decimals in Indian groups, 12,34,567.89. Written by hand because the locale formatter of the phone's
 * engine is too slow for long lists; 15 digits are what a sum of rupees holds without float noise.
 */
function inIndianGroups(amount: number): string {
  const size = Math.abs(amount);
  const exact = size < 1e12 ? Math.round(Number((size * 100).toPrecision(15))) / 100 : size;
  const text = exact.toFixed(2);
  const lastThree = text.slice(-6);
  const groups = text.slice(0, -6).replace(/\B(?=(\d{2})+$)/g, ',');
  const sign = amount < 0 && exact > 0 ? '-' : '';
  return `${sign}${groups}${groups && ','}${lastThree}`;
}

const trimZeros = (decimals: string) => decimals.replace(/\.?0+$/, '');

// Past this size a number is written with an exponent. No sum of money gets there; NaN doesn't pass either.
const isFigure = (amount: number) => Math.abs(amount) < 1e21;

/** The common money text: ₹1,234.50. */
export function formatInrAmount(amount: number): string {
  return isFigure(amount) ? `₹${inIndianGroups(amount)}` : NO_FIGURE;
}

/** For figures where 0 means that there is nothing to tell. */
export function formatInrAmountOrDash(amount: number): string {
  return amount === 0 ? NO_FIGURE : formatInrAmount(amount);
}

/** Whole rupees stand without paise: ₹12, but ₹12.50. */
export const formatInrBrief = (amount: number): string => formatInrAmount(amount).replace(/\.00$/, '');

/** At most two decimals and no sign: 1,234.5. For counts, and for rupees whose sign stands apart. */
export function formatGrouped(amount: number): string {
  return isFigure(amount) ? trimZeros(inIndianGroups(amount)) : NO_FIGURE;
}

/** Paise as rupees without the sign, 1,234.5. */
export const formatMinorToRupees = (minor: number): string => formatGrouped(minor / 100);

/**
 * The balance in the little room that a header has, without the rupee sign: 9,999.5, 12.3k, 15L, 1.25Cr. Cut and never
 * rounded up, so that it promises no money that isn't there.
 */
export function formatWalletHeaderBalance(rupees: number, exactBelow = 10_000): string {
  if (!Number.isFinite(rupees) || rupees <= 0) return '0';
  if (rupees < exactBelow) return formatGrouped(cutAt(rupees, 100));
  const whole = Math.floor(rupees);
  if (whole >= 10_000_000) return `${threeFigures(whole / 10_000_000)}Cr`;
  return whole < 1_000_000 ? `${threeFigures(whole / 1_000)}k` : `${threeFigures(whole / 100_000)}L`;
}

/** The small addition makes up for 1.15 × 100 = 114.99…. */
const cutAt = (size: number, steps: number) => Math.floor(size * steps + 0.000001) / steps;

/** 123, 12.3, 1.23 */
const threeFigures = (size: number) => cutAt(size, size >= 100 ? 1 : size >= 10 ? 10 : 100);

/** A value under a gain or loss that gives it its sign: +₹40.00. */
export function formatSignedCurrentValue(value: number, profit?: number | null): string {
  const text = formatInrAmount(Math.abs(value));
  const sign = (profit ?? 0) > 0 ? '+' : '−';
  return Math.abs(profit ?? 0) >= 0.005 ? `${sign}${text}` : text;
}

/** A gain or loss with a blank behind the sign of the currency: +₹ 1,234.50. */
export function formatSignedRupee(rupees: number): { text: string; gain: boolean } {
  const gain = rupees >= 0;
  return { text: `${gain ? '+' : '−'}${formatInrAmount(Math.abs(rupees)).replace('₹', '₹ ')}`, gain };
}

/** A gain or loss, +₹12.50, where less than half a paisa is neither. */
export function formatPnlRupee(rupees: number): string {
  return Math.abs(rupees) >= 0.005 ? formatSignedCurrentValue(rupees, rupees) : formatInrAmount(0);
}

/** Rupees out of a text that may hold commas and the currency's sign; 0 when there is no number in it. */
export function parseRupeeString(value: ServerAmount | null | undefined): number {
  const rupees = Number(String(value ?? '').replace(/[^\d.-]/g, ''));
  return Number.isFinite(rupees) ? rupees : 0;
}

export function formatReturnPct(percent: number): string {
  if (!Number.isFinite(percent) || percent === 0) return '0%';
  return `${percent > 0 ? '+' : ''}${percent.toFixed(1)}%`;
}

/** A share price: 5.0, 5.5, 5.25. */
export function formatSharePrice(price: number): string {
  return Number.isFinite(price) ? round2(price).toFixed(2).replace(/0$/, '') : NO_FIGURE;
}

/** ₹5.0, ₹5.5, ₹5.25 */
export function formatInrPrice(price: number): string {
  return Number.isFinite(price) ? `₹${formatSharePrice(price)}` : NO_FIGURE;
}

/** What one match cost, with every digit that the server sends: ₹6.00, ₹5.125. */
export function formatMatchRupee(amount: ServerAmount | null | undefined): string {
  const text = String(amount ?? '');
  if (text === '') return NO_FIGURE;
  const [rupees = '', paise = ''] = text.trim().split('.');
  const whole = Number.isFinite(Number(rupees)) ? formatGrouped(Number(rupees)) : rupees;
  return `₹${whole}.${paise.replace(/0+$/, '').padEnd(2, '0')}`;
}

/** The short form of the order's own screen: ₹5, ₹5.5, ₹5.25. */
export const formatOrderStatusRupees = (amount: number): string => `₹${trimZeros(round2(amount).toFixed(2))}`;

/** "₹ 5.5"; a text that holds no price, like a dash, stays as it is. */
export function formatApiPriceForDisplay(price: ServerAmount): string {
  const value = Number.parseFloat(String(price));
  return Number.isFinite(value) ? `₹ ${formatSharePrice(value)}` : String(price);
}

const VOLUME_UNITS = [
  { from: 10_000_000, unit: 'Cr', decimals: 2 },
  { from: 1_000_000, unit: 'M', decimals: 2 },
  { from: 100_000, unit: 'L', decimals: 2 },
  { from: 1_000, unit: 'K', decimals: 1 },
];

/** A traded volume in few characters: ₹8.36L. */
export function formatInrVolume(volume: ServerAmount | null | undefined): string {
  const value = typeof volume === 'number' ? volume : Number((volume ?? '').replaceAll(',', ''));
  if (!isFigure(value) || value === 0) return NO_FIGURE;
  const row = VOLUME_UNITS.find(({ from }) => value >= from);
  if (!row) return `₹${formatGrouped(value)}`;
  return `₹${trimZeros((value / row.from).toFixed(row.decimals))}${row.unit}`;
}

export function hasDisplayVolume(volume: string): boolean {
  return !['', NO_FIGURE, '0', '₹0'].includes(volume.trim());
}

export function formatMarketVolumeLabel(volume: string): string | null {
  return hasDisplayVolume(volume) ? `${volume.trim()} Vol` : null;
}

function walletRowMinor({ balanceMinor, balance }: WalletRow): number {
  if (typeof balanceMinor === 'string') return Math.trunc(parseAmount(balanceMinor));
  if (typeof balanceMinor === 'number') return balanceMinor;
  return rupeesToMinor(parseAmount(typeof balance === 'string' ? balance.replace(/[^\d.-]/g, '') : balance));
}

export function parseWalletBalanceMinor(rows: readonly WalletRow[]): number {
  return rows.reduce((sum, row) => sum + walletRowMinor(row), 0);
}

const isBonusRow = (row: WalletRow) => row.walletType === 'bonus' || row.wallet_type === 'bonus';

/** What the buyer may spend, in paise. */
export function spendableBalanceMinor(rows: readonly WalletRow[], bonusAllowed: boolean): number {
  return parseWalletBalanceMinor(bonusAllowed ? rows : rows.filter((row) => !isBonusRow(row)));
}

export function usableBonusMinor(rows: readonly WalletRow[], bonusAllowed: boolean): number {
  return bonusAllowed ? parseWalletBalanceMinor(rows.filter(isBonusRow)) : 0;
}

/** Bonus money counts unless the server says no. */
export function contextBonusAllowed(data: PlaceOrderContext['data']): boolean {
  return data?.bonusAllowed !== false;
}

export function isMarketTradable(status: string | null | undefined): boolean {
  return ['open', 'live'].includes((status ?? '').toLowerCase());
}

export function outcomeIdString(row: OutcomeRow): string {
  return String(row.id);
}

/**
 * The outcome that an order on this side names. Lists without yes and no keys hold the YES side first; a row whose
 * own key names the other side is never taken, for the user would buy the opposite.
 */
export function resolveOutcomeIdForSide(rows: readonly OutcomeRow[], side: TradeSide): string | null {
  const row =
    findYesNoOutcomes(rows)?.[side] ??
    rows.find((candidate) => outcomeKeySide(candidate) === side) ??
    rows[side === 'yes' ? 0 : 1] ??
    rows[0];
  if (row?.id === undefined || row.id === null) return null;
  return [side, null].includes(outcomeKeySide(row)) ? outcomeIdString(row) : null;
}
