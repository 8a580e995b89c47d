import { useEffect, useState } from 'react';
import { useTranslation } from 'react-i18next';

import { tradingApi } from '@/api/trading';
import { useToastOptional } from '@/core/show';
import { formatSharePrice } from '@/market/money';

import { formatPlaceOrderErrorMessage } from '@/orders/placeOrderTexts';
import {
  type AutomationKind,
  type AutomationLegState,
  buildAttachAutomationsBody,
  buildPlaceBuyAutomations,
  clampAutomationPrice,
  isUnsavedLeg,
  isValidAutomationPrice,
  isValidAutomationShares,
  type PlaceBuyAutomations,
  toAutomationLeg,
} from '@/orders/tradingAutomations';
import { isWithinBounds } from './legBounds';
import { type AutomationLegsOptions, UNBOUND_LEG, useAutomationLegs } from './useAutomationLegs';
import {
  useAttachAutomationsMutation,
  useCancelAutomationMutation,
  usePatchAutomationMutation,
} from './automationMutations';

/** Quiet time after the last change of a saved leg before it is sent. */
export const AUTOMATION_PATCH_DEBOUNCE_MS = 400;

export interface TradeAutomationsOptions extends AutomationLegsOptions {
  marketNo: string;
  enabled: boolean;
  isMock: boolean;
  /** Shares of an order that is sized in rupees or by "Max". They change with the price, and no leg may guard more. */
  amountBuys?: number;
  clearTradeError?: () => void;
}

/** A change of a saved leg, first waiting for the next one and then under way. */
interface Change {
  timer?: ReturnType<typeof setTimeout>;
  send: () => void;
}

/** Null once the request has succeeded. A `finally` would keep the compiler from making the hook below fast. */
const failureOf = (request: Promise<unknown>): Promise<{ error: unknown } | null> =>
  request.then(
    () => null,
    (error: unknown) => ({ error }),
  );

export const AUTOMATION_TITLES = {
  book_profit: 'trading.bookProfit',
  stop_loss: 'trading.stopLoss',
} as const;

/** The book-profit and stop-loss legs of one outcome while the user edits them. */
export function useTradeAutomations(options: TradeAutomationsOptions) {
  const { marketNo, outcomeId, enabled, mode, isMock, bounds, amountBuys = Infinity } = options;
  const { clearTradeError } = options;
  const { t } = useTranslation();
  const toast = useToastOptional();
  const attach = useAttachAutomationsMutation();
  const patch = usePatchAutomationMutation();
  const cancel = useCancelAutomationMutation();

  const { updateLeg, restoreSaved, startValues, clampShares, qtyCap, ...held } = useAutomationLegs(options);
  const legNow = (kind: AutomationKind) => {
    const leg = held.legs[kind];
    const price = leg.followsBounds ? startValues(kind).price : leg.price;
    return { ...leg, price, shares: Math.min(leg.shares, amountBuys) };
  };
  const legs = { book_profit: legNow('book_profit'), stop_loss: legNow('stop_loss') };
  const tellFailure = (error: unknown) => toast?.show(formatPlaceOrderErrorMessage(error), 'error');

  /** The last change of each saved leg until it is answered. */
  const [changes] = useState(() => new Map<AutomationKind, Change>());

  function sendLater(kind: AutomationKind, automationNo: string, body: ReturnType<typeof toAutomationLeg>) {
    clearTimeout(changes.get(kind)?.timer);
    const change: Change = {
      send: () => {
        change.timer = undefined;
        const answered = (update: () => void) => {
          // With a later change on its way, that one decides.
          if (changes.get(kind) !== change) return;
          changes.delete(kind);
          update();
        };
        patch.mutateAsync({ automationNo, marketNo, body }).then(
          () => answered(() => updateLeg(kind, (leg) => ({ ...leg, isChanging: false }))),
          (error: unknown) => {
            tellFailure(error);
            answered(() => restoreSaved(kind, automationNo));
          },
        );
      },
    };
    change.timer = setTimeout(change.send, AUTOMATION_PATCH_DEBOUNCE_MS);
    changes.set(kind, change);
  }

  // The user has seen the new price on the card, so it counts also when the sheet is closed at once.
  useEffect(
    () => () => {
      for (const { timer, send } of changes.values()) {
        if (timer === undefined) continue;
        clearTimeout(timer);
        send();
      }
    },
    [changes],
  );

  type LegValues = { price: number; followsBounds: false } | { shares: number };
  function changeLeg(kind: AutomationKind, values: LegValues) {
    const leg = legs[kind];
    const next = { ...leg, ...values };
    const isSavedChange =
      leg.automationNo !== null && !isMock && (next.price !== leg.price || next.shares !== leg.shares);
    updateLeg(kind, (current) => ({
      ...current,
      ...values,
      isChanging: current.isChanging || isSavedChange,
    }));
    if (isSavedChange) sendLater(kind, leg.automationNo!, toAutomationLeg(next.price, next.shares));
    clearTradeError?.();
  }

  // Attached legs are bound by the list that is fetched next. Until it is here they look unsaved, and are not.
  const [isAttached, setIsAttached] = useState(false);

  /** Requests that a second tap must not send again; a state would be seen only at the next draw. */
  const [underWay] = useState(() => new Set<AutomationKind | 'attach'>());

  async function switchOff(kind: AutomationKind) {
    clearTimeout(changes.get(kind)?.timer);
    changes.delete(kind);
    const { automationNo } = legs[kind];
    if (automationNo !== null && !isMock) {
      if (underWay.has(kind)) return;
      underWay.add(kind);
      const failure = await failureOf(cancel.mutateAsync({ automationNo, marketNo }));
      underWay.delete(kind);
      if (failure) {
        tellFailure(failure.error);
        restoreSaved(kind, automationNo);
        return;
      }
    }
    updateLeg(kind, (leg) => ({ ...leg, enabled: false, ...UNBOUND_LEG }));
  }

  async function toggle(kind: AutomationKind, on: boolean): Promise<void> {
    if (on) {
      setIsAttached(false);
      updateLeg(kind, (leg) => ({ ...leg, enabled: true, ...(leg.saved ? {} : startValues(kind)) }));
    } else await switchOff(kind);
    clearTradeError?.();
  }

  function checkLeg(kind: AutomationKind): string | null {
    const { enabled: isOn, price, shares } = legs[kind];
    if (!isOn) return null;
    if (!isValidAutomationPrice(price)) return t('trading.automationPriceInvalid');
    if (isValidAutomationShares(shares, qtyCap)) return null;
    return t('trading.automationQtyInvalid', { label: t(AUTOMATION_TITLES[kind]), max: qtyCap });
  }
  const checkLegs = () => checkLeg('book_profit') ?? checkLeg('stop_loss');

  /** The leg would sell the shares as soon as they are bought. */
  function checkPrice(kind: AutomationKind): string | null {
    if (!legs[kind].enabled || isWithinBounds(kind, legs[kind].price, bounds)) return null;
    const text = kind === 'book_profit' ? 'trading.bookProfitTooLow' : 'trading.stopLossTooHigh';
    return t(text, { price: formatSharePrice(bounds[kind]) });
  }

  /** Null when the legs fit a buy of so many shares, else what is wrong with them. */
  function validatePlaceBuy(orderShares: number): string | null {
    if (!enabled) return null;
    const max = Math.max(1, orderShares);
    const tooLarge = (['book_profit', 'stop_loss'] as const).find(
      (kind) => legs[kind].enabled && !isValidAutomationShares(legs[kind].shares, max),
    );
    return tooLarge
      ? t('trading.automationQtyInvalidPlaceBuy', { label: t(AUTOMATION_TITLES[tooLarge]), max })
      : (checkLegs() ?? checkPrice('book_profit') ?? checkPrice('stop_loss'));
  }

  const bookProfit: AutomationLegState = legs.book_profit;
  const stopLoss: AutomationLegState = legs.stop_loss;
  const visible = enabled && !isMock;
  const hasUnsaved = isUnsavedLeg(bookProfit) || isUnsavedLeg(stopLoss);

  const { isFetching } = tradingApi.endpoints.getPlaceOrderContext.useQueryState(marketNo, {
    selectFromResult: (context) => ({ isFetching: context.isFetching }),
  });
  const awaitsList = isAttached && hasUnsaved && isFetching;
  // Not while a leg is changed: its changes follow one another.
  const busy = attach.isPending || cancel.isPending || awaitsList;

  /** Has the server guard the shares that are held. False when it does not, and the user has been told why. */
  async function applyAttach(): Promise<boolean> {
    if (mode !== 'attach' || isMock || !outcomeId || awaitsList || underWay.has('attach')) return false;
    const problem = checkLegs();
    if (problem) {
      toast?.show(problem, 'error');
      return false;
    }
    const body = buildAttachAutomationsBody({ marketNo, outcomeId, bookProfit, stopLoss });
    if (!body) return true;
    underWay.add('attach');
    setIsAttached(true);
    const failure = await failureOf(attach.mutateAsync(body));
    underWay.delete('attach');
    if (!failure) return true;
    setIsAttached(false);
    tellFailure(failure.error);
    return false;
  }

  return {
    visible,
    bookProfit,
    stopLoss,
    qtyCap,
    busy,
    hasUnsaved,
    mode,
    toggle,
    setPrice: (kind: AutomationKind, price: number) =>
      changeLeg(kind, { price: clampAutomationPrice(price), followsBounds: false }),
    setShares: (kind: AutomationKind, shares: number) => changeLeg(kind, { shares: clampShares(shares) }),
    validatePlaceBuy,
    placeBuyPayload: (): PlaceBuyAutomations | undefined =>
      visible ? buildPlaceBuyAutomations({ bookProfit, stopLoss }) : undefined,
    applyAttach,
  };
}
