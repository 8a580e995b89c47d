import { invalidateAfterUserEvent } from '@/api/invalidation';
import { readNumberOrNull, type UnknownRecord } from '@/core/read';
import { i18n } from '@/i18n';
import { formatInrBrief, formatMinorToRupees } from '@/market/money';
import { FILLED } from '@/market/orders';
import type { UserLiveNotify } from '@/market/types';
import { isOwnCancelEcho, isOwnOrderEcho } from '@/orders/ownOrders';
import { removePendingPlacedOrder, updatePendingPlacedOrder } from '@/orders/pendingOrders';

import { realtimeWrites } from './writes';

export interface UserEventNotice {
  toast: { message: string; kind: 'success' | 'warning' | 'error' };
  /** Spoken to those who don't see the toast. */
  announce?: string;
}

const textOf = (value: unknown) => (typeof value === 'string' ? value : '');
const rupees = (minor: unknown) => ((readNumberOrNull(minor) ?? 0) / 100).toFixed(2);

/** What the user paid or got for one share of a fill, as the money moved; else what the server calls the price. */
export function matchedFillPrice({ payload, userId }: UserLiveNotify): string {
  const fallback = textOf(payload.matchedPrice);
  const shares = readNumberOrNull(payload.matchedShares) ?? 0;
  const side = [
    { user: payload.buyUserId, amountMinor: payload.buyAmountMinor },
    { user: payload.sellUserId, amountMinor: payload.sellAmountMinor },
  ].find(({ user }) => user === userId);
  const amountMinor = readNumberOrNull(side?.amountMinor);
  return shares > 0 && amountMinor !== null ? (amountMinor / shares / 100).toFixed(2) : fallback;
}

const tell = (
  kind: UserEventNotice['toast']['kind'],
  message: string,
  announce?: string,
): UserEventNotice => ({ toast: { message, kind }, ...(announce && { announce }) });

const marketName = ({ marketTitle, payload }: UserLiveNotify, fallback: string) =>
  marketTitle || textOf(payload.marketNo) || fallback;

const automationKind = ({ kind }: UnknownRecord) =>
  kind === 'stop_loss' ? i18n.t('notifications.stopLossKind') : i18n.t('notifications.bookProfitKind');

/** Whether the event only repeats what the user has just done on this phone, and has been told there. */
export function isOwnEcho({ eventType, payload }: UserLiveNotify): boolean {
  if (eventType === 'ORDER_CANCELLED') return isOwnCancelEcho(textOf(payload.orderId));
  // Both sides of a fill may be the user's own.
  return (
    eventType === 'ORDER_MATCHED' &&
    [payload.buyOrderId, payload.sellOrderId].map(textOf).some(isOwnOrderEcho)
  );
}

function onMatched(event: UserLiveNotify): UserEventNotice | null {
  const { payload, notificationAction } = event;
  const shares = readNumberOrNull(payload.matchedShares) ?? 0;
  const sides = [
    [payload.buyOrderId, payload.buyAmountMinor],
    [payload.sellOrderId, payload.sellAmountMinor],
  ];
  for (const [order, amountMinor] of sides) {
    const orderId = textOf(order);
    const matchedAmount = (readNumberOrNull(amountMinor) ?? Number.NaN) / 100;
    if (orderId) updatePendingPlacedOrder(orderId, { status: FILLED, matchedShares: shares, matchedAmount });
  }
  if (notificationAction === 'none' || isOwnEcho(event)) return null;

  const price = textOf(payload.fillPrice) || matchedFillPrice(event);
  const cost = textOf(payload.cost);
  return tell(
    'success',
    cost
      ? i18n.t('notifications.orderFilledWithCost', { shares, price, cost })
      : i18n.t('notifications.orderFilled', { shares, price }),
    i18n.t('notifications.orderFilledAnnounce', {
      market: marketName(event, i18n.t('notifications.fallbackYourMarket')),
    }),
  );
}

function onSettled(event: UserLiveNotify): UserEventNotice {
  const { amountMinor, commissionMinor } = event.payload;
  const market = marketName(event, i18n.t('notifications.fallbackMarket'));
  const amount = rupees(amountMinor);
  return tell(
    'success',
    (readNumberOrNull(commissionMinor) ?? 0) > 0
      ? i18n.t('notifications.marketSettledWithFee', { market, amount, fee: rupees(commissionMinor) })
      : i18n.t('notifications.marketSettled', { market, amount }),
    i18n.t('notifications.settlementAnnounce', { amount }),
  );
}

/** How bets at the games' tables went, as a table would tell it. Without the stakes nobody knows whether it's a win. */
export function betNotice(paidMinor: number, stakedMinor?: number): UserEventNotice {
  if (paidMinor <= 0) return tell('error', i18n.t('casino.betterLuckNextTime'));
  const amount = rupees(paidMinor);
  const credited = i18n.t('notifications.settlementAnnounce', { amount });
  if (stakedMinor === undefined) return tell('success', credited, credited);
  return paidMinor >= stakedMinor
    ? tell('success', i18n.t('casino.youWon', { amount }), credited)
    : tell('error', i18n.t('casino.youGotBack', { amount: formatInrBrief(paidMinor / 100) }), credited);
}

function onCasinoBetSettled({ payload }: UserLiveNotify): UserEventNotice | null {
  const amountMinor = readNumberOrNull(payload.amountMinor);
  return amountMinor === null ? null : betNotice(amountMinor);
}

/** The server writes the reason in English, so the rest is English too. */
function onBonus({ payload }: UserLiveNotify): UserEventNotice {
  const amount = formatMinorToRupees(readNumberOrNull(payload.amountMinor) ?? 0);
  const reason = textOf(payload.rewardFor).trim();
  return tell(
    'success',
    reason ? `🎉 Yay! You earned ₹${amount} for ${reason}` : `🎉 Yay! You earned a ₹${amount} reward`,
  );
}

/**
 * What each event does beside making server data stale. That an order was placed changes nothing here: the order lists
 * trail the event, so until they have the order it stays among the pending ones.
 */
const NEWS = new Map<string, (event: UserLiveNotify) => UserEventNotice | null>([
  ['ORDER_MATCHED', onMatched],
  [
    'ORDER_CANCELLED',
    (event) => {
      const { payload } = event;
      removePendingPlacedOrder(textOf(payload.orderId));
      if (isOwnEcho(event)) return null;
      const isSelfTrade = payload.reason === 'stp_cancelled';
      return tell('warning', i18n.t(`notifications.${isSelfTrade ? 'selfTradeBlocked' : 'orderCancelled'}`));
    },
  ],
  [
    'ORDER_EXPIRED',
    ({ payload }) => {
      removePendingPlacedOrder(textOf(payload.orderId));
      return tell('warning', i18n.t('notifications.orderExpired'));
    },
  ],
  ['SETTLEMENT_CREDIT', onSettled],
  [
    'DEPOSIT_CONFIRMED',
    ({ payload }) =>
      tell('success', i18n.t('notifications.depositConfirmed', { amount: rupees(payload.amountMinor) })),
  ],
  [
    'REFERRAL_BONUS_CREDIT',
    ({ payload: { role, amountMinor } }) => {
      const who = role === 'referee' ? 'Referee' : 'Referrer';
      return tell('success', i18n.t(`notifications.referralBonus${who}`, { amount: rupees(amountMinor) }));
    },
  ],
  ['BONUS_CREDIT', onBonus],
  ['CASINO_BET_SETTLED', onCasinoBetSettled],
  [
    'AUTOMATION_TRIGGERED',
    ({ payload }) =>
      tell('success', i18n.t('notifications.automationTriggered', { kind: automationKind(payload) })),
  ],
  [
    'AUTOMATION_FAILED',
    ({ payload }) =>
      tell('error', i18n.t('notifications.automationFailed', { kind: automationKind(payload) })),
  ],
]);

/** Brings the app in line with an account event. Gives what the user should be told, if anything. */
export function applyUserEvent(event: UserLiveNotify): UserEventNotice | null {
  if (event.unreadFlag) realtimeWrites.markUserUnread();
  invalidateAfterUserEvent(event.eventType);
  return NEWS.get(event.eventType)?.(event) ?? null;
}
