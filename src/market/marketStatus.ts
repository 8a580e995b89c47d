import { isMarketTradable } from './money';
import type { DisplayMarket } from './types';

/**
 * Servers write variants of a status ("closed_early", "suspended_by_ops"), so most tests look for a word inside the
 * text. The tests for "open" and "live" want the whole text.
 */

type Status = string | null | undefined;

const lower = (status: Status) => String(status ?? '').toLowerCase();
const holds =
  (...words: string[]) =>
  (status: Status): boolean =>
    words.some((word) => lower(status).includes(word));

export const isSettledMarketStatus = holds('settled', 'resolved');
export const isVoidedMarketStatus = holds('void', 'cancel');
/** A position names the status of its market in one of these ways; 4 is its number. */
export const isVoidedInPosition = (status: Status | number): boolean =>
  ['voided', 'canceled', 'cancelled', '4'].includes(String(status ?? '').toLowerCase());

export const isClosedMarketStatus = holds('closed');
export const isSuspendedMarketStatus = holds('suspended');
export const isTerminalMarketStatus = holds('settled', 'resolved', 'void', 'cancel');
export const isTradingInactiveMarketStatus = holds(
  'settled',
  'resolved',
  'closed',
  'suspended',
  'void',
  'cancel',
);

export const isEventLive = (status: Status): boolean => lower(status) === 'live';
export const isCatalogLiveEvent = isEventLive;
export const isCatalogOpenMarket = (status: Status): boolean => lower(status) === 'open';
export const isActiveStatus = (status: Status): boolean => isCatalogOpenMarket(status) || isEventLive(status);

/** Whether users may see the market at all. */
export function isRetailListedMarketStatus(status: Status): boolean {
  return isCatalogOpenMarket(status) || isSuspendedMarketStatus(status);
}

const isHiddenStatus = holds('settled', 'void', 'cancel');

export function isDisplayableStatus(status: Status): boolean {
  return !['draft', 'closed'].includes(lower(status)) && !isHiddenStatus(status);
}

type MarketStatus = Pick<DisplayMarket, 'status' | 'apiStatus'>;

const statusText = ({ apiStatus, status }: MarketStatus) => apiStatus ?? status;

export function isMarketSettled(market: MarketStatus): boolean {
  return market.status === 'settled' || isSettledMarketStatus(statusText(market));
}

export function isMarketVoided(market: MarketStatus): boolean {
  return market.status === 'voided' || isVoidedMarketStatus(statusText(market));
}

export function isMarketClosed(market: MarketStatus): boolean {
  return market.status === 'closed' || isClosedMarketStatus(statusText(market));
}

export function isMarketSuspended(market: MarketStatus): boolean {
  return market.status === 'suspended' || isSuspendedMarketStatus(statusText(market));
}

export type NoTradeReason = 'settled' | 'closed' | 'suspended' | 'voided' | 'notOpen';

/**
 * Why a market can't be traded, or null when it can. Where orders are taken, its status may be known earlier than on the
 * screen: who has asked there hands in that word too, and nobody trades unless it says "open".
 */
export function whyNoTrade(market: MarketStatus, deskStatus?: Status): NoTradeReason | null {
  const desk: MarketStatus = { status: 'new', apiStatus: deskStatus ?? undefined };
  const isTold = (holds: (told: MarketStatus) => boolean) => holds(market) || holds(desk);
  if (isTold(isMarketSettled)) return 'settled';
  if (isTold(isMarketClosed)) return 'closed';
  if (isTold(isMarketSuspended)) return 'suspended';
  if (isTold(isMarketVoided)) return 'voided';
  return deskStatus === undefined || isMarketTradable(deskStatus) ? null : 'notOpen';
}

export const isMarketTradingInactive = (market: MarketStatus): boolean => whyNoTrade(market) !== null;

/** Over for good: nothing more comes from its live channel. */
export function isMarketTerminal(market: MarketStatus): boolean {
  return isMarketSettled(market) || isMarketVoided(market);
}

export function isDisplayableMarket(market: MarketStatus): boolean {
  return market.status !== 'settled' && isDisplayableStatus(market.apiStatus);
}

export function filterLiveEvents<Event extends { status?: string | null }>(
  events: readonly Event[],
): Event[] {
  return events.filter((event) => isEventLive(event.status));
}

export function isCmsMarketRailItem(item: {
  status?: string | null;
  primaryMarket?: { status?: string | null } | null;
}): boolean {
  return isEventLive(item.status) && isCatalogOpenMarket(item.primaryMarket?.status);
}
