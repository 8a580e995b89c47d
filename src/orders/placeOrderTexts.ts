import {
  ApiError,
  coerceErrorMessageText,
  getErrorMessage,
  isNetworkError,
  NETWORK_REQUEST_FAILED_MESSAGE,
} from '@/core/errors';
import { isMaintenanceError } from '@/core/maintenanceGate';
import { readNumberOrNull, readRecord } from '@/core/read';
import { i18n } from '@/i18n';

import type { OrderRow } from '@/market/types';

import type { OrderAnswer, OrderFailure } from './placeOrder';

/** What the user reads when an order or an automation is refused. The server names the reason by a prefix. */

const RISK = 'RISK_ORDER_REJECTED:';

/** Each gives the text for what follows its prefix. A colon belongs to the prefix where the server always has one. */
const REFUSALS: readonly (readonly [prefix: string, textOf: (detail: string) => string])[] = [
  [
    'ORDER_SIZE_LIMIT:',
    (detail) => {
      const [, qty, max] =
        /order of (\d+) shares exceeds the per-order limit of (\d+) shares/i.exec(detail) ?? [];
      return qty && max
        ? i18n.t('trading.orderShareLimitBody', { qty, max })
        : i18n.t('trading.orderShareLimitBodyGeneric');
    },
  ],
  [
    'POSITION_LIMIT:',
    (detail) => {
      const [, headroom] = /you can buy up to (\d+) more/i.exec(detail) ?? [];
      return headroom
        ? i18n.t('trading.orderPositionLimitBody', { headroom })
        : i18n.t('trading.orderPositionLimitBodyGeneric');
    },
  ],
  ['INSUFFICIENT_SHARES:', () => i18n.t('trading.insufficientSharesBody')],
  ['ORDER_LOT_INSUFFICIENT_SHARES:', () => i18n.t('trading.insufficientSharesBody')],
  ['LOT_INSUFFICIENT_SHARES:', () => i18n.t('trading.insufficientSharesBody')],
  ['BOOK_PROFIT_ALREADY_THROUGH', () => i18n.t('trading.bookProfitAlreadyThrough')],
  ['STOP_LOSS_ALREADY_THROUGH', () => i18n.t('trading.stopLossAlreadyThrough')],
  ['AUTOMATION_CAP', () => i18n.t('trading.automationCap')],
  ['AUTOMATION_MARKET_CAP', () => i18n.t('trading.automationMarketCap')],
  [
    'ORDER_NOTIONAL_LIMIT:',
    (detail) => {
      const [, max] = /exceeds the per-order limit of ₹(\d[\d,]*(?:\.\d+)?)/i.exec(detail) ?? [];
      return max
        ? i18n.t('trading.orderNotionalLimitBody', { max })
        : i18n.t('trading.orderNotionalLimitBodyGeneric');
    },
  ],
  [RISK, () => i18n.t('trading.riskOrderRejectedBody')],
];

export function formatPlaceOrderRejectText(text: string): string {
  const reason = text.trim();
  if (reason === '') return i18n.t('trading.unknownError');
  const refusal = REFUSALS.find(([prefix]) => reason.startsWith(prefix));
  if (refusal) return refusal[1](reason.slice(refusal[0].length));
  if (/automations are disabled/i.test(reason)) return i18n.t('trading.automationsDisabled');
  return getErrorMessage(reason);
}

/** Whether the account's safety checks have refused it. */
export const isRiskOrderRejectedText = (text: string): boolean => text.trim().startsWith(RISK);

const withRisk = (message: string, rawText: string): OrderFailure => ({
  message,
  isRiskRejected: isRiskOrderRejectedText(rawText),
});

/** For the `message` of an answer that refuses. */
export function readRefusal(message: unknown): OrderFailure {
  const text = coerceErrorMessageText(message);
  return withRisk(
    isNetworkError(text) ? NETWORK_REQUEST_FAILED_MESSAGE : formatPlaceOrderRejectText(text),
    text,
  );
}

/** The server's own words in an error, before anything makes them readable. */
export function rawErrorText(error: unknown): string {
  if (error instanceof ApiError) return coerceErrorMessageText(error.body) || error.message;
  return error instanceof Error ? error.message : coerceErrorMessageText(error);
}

export function formatPlaceOrderErrorMessage(error: unknown): string {
  const { code, minStake, maxStake } = readRecord(error instanceof ApiError ? error.body : null);
  const min = readNumberOrNull(minStake);
  const max = readNumberOrNull(maxStake);
  if (code === 'CASINO_STAKE_BOUNDS' && min !== null && max !== null) {
    return i18n.t('casino.stakeBounds', { min, max });
  }
  return formatPlaceOrderRejectText(
    isNetworkError(error) ? NETWORK_REQUEST_FAILED_MESSAGE : rawErrorText(error),
  );
}

/** For a request that failed. What may stand at the server isn't told as refused. */
export function readFailure(error: unknown, mayStand: boolean): OrderFailure {
  const isMaintenance = isMaintenanceError(error);
  if (mayStand && !isMaintenance) return withRisk(NETWORK_REQUEST_FAILED_MESSAGE, '');
  const failure = withRisk(formatPlaceOrderErrorMessage(error), rawErrorText(error));
  if (!isMaintenance) return failure;
  const messageAfterwards = mayStand ? NETWORK_REQUEST_FAILED_MESSAGE : i18n.t('trading.couldNotPlaceOrder');
  return { ...failure, messageAfterwards };
}

/** For whoever has pressed without knowing of that order. */
export function earlierPlaced(shares: number, earlier: readonly OrderRow[] = []): OrderAnswer {
  const message = i18n.t('trading.earlierOrderPlaced', { count: shares });
  return { outcome: 'heldBack', shares, failure: { message, isRiskRejected: false }, earlier };
}
