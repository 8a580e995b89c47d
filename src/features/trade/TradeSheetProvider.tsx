import {
  type ReactNode,
  useDeferredValue,
  useEffect,
  useLayoutEffect,
  useMemo,
  useRef,
  useState,
} from 'react';
import { useTranslation } from 'react-i18next';

import { invalidateAfterRiskRejection } from '@/api/invalidation';
import { useMeRiskStatus } from '@/api/useMeRiskStatus';
import { useMaintenanceGate } from '@/core/maintenanceGate';
import { useToastOptional } from '@/core/show';
import { useStableCallback } from '@/core/useStableCallback';
import { CONTRACT_FACE_INR, formatInrAmount } from '@/market/money';
import { standingShares } from '@/market/orders';
import { quoteSide } from '@/market/quoteSide';
import type { OrderRow } from '@/market/types';
import { onLostOrderPlaced } from '@/orders/lookForOrders';
import { type OrderFailure, showRiskOrderRejectedAlert, type UnplacedOutcome } from '@/orders/placeOrder';
import { readAutomationsEnabled, readPlaceOrderContextAutomations } from '@/orders/tradingAutomations';
import { useMarketLiveSubscription } from '@/realtime/marketChannel';
import { useMotionDuration, useReducedMotion } from '@/theme/motion';
import { tellChange } from '@/ui/doubleTap';
import { lockWhile } from '@/ui/inputs/formLock';

import {
  type TradeSheetActions,
  TradeSheetActionsContext,
  type TradeSheetData,
  TradeSheetDataContext,
  type TradeSheetParts,
  type TradeSheetShell,
  TradeSheetShellContext,
} from './tradeSheetContexts';
import { type TradeFormInputs, useTradeSheetForm } from './useTradeSheetForm';

export interface TradeSheetProps extends Omit<TradeFormInputs, 'liveSnapshot' | 'onFailure'> {
  onClose: () => void;
}

/** A sheet takes about this long to slide away; what appears on it meanwhile, nobody reads. */
const CLOSING_MS = 600;

interface TradeFailure extends Pick<OrderFailure, 'message' | 'messageAfterwards'> {
  /** News that nobody asked for: it may come between two keystrokes, and stays until it is read. */
  isNews?: boolean;
  /** That an earlier order was placed is good news. */
  kind?: 'error' | 'info';
}

/**
 * The line on the sheet that says why the last order failed. The user may have closed the sheet while the order was
 * under way; the reason then comes as a toast.
 */
function useTradeError(marketNo: string) {
  const { t } = useTranslation();
  const toast = useToastOptional();
  const inMaintenance = useMaintenanceGate().active;
  const [failure, setFailure] = useState<TradeFailure | null>(null);
  const tradeError = failure && ((!inMaintenance && failure.messageAfterwards) || failure.message);
  const setTradeError = (message: string | null) => setFailure(message === null ? null : { message });
  const clearAtChange = () => setFailure((held) => (held?.isNews ? held : null));
  const sheet = useRef({ isOpen: true, tellOnClose: () => {} });

  useEffect(() => {
    const held = sheet.current;
    held.isOpen = true;
    return () => {
      held.isOpen = false;
      held.tellOnClose();
    };
  }, []);

  function reportFailure(
    reported: OrderFailure & TradeFailure,
    outcomeLabel: string,
    outcome: UnplacedOutcome,
  ) {
    const failedAtMs = Date.now();
    const titles = {
      refused: `${t('trading.couldNotPlaceOrder')} (${outcomeLabel}). `,
      // It may stand, so nobody says that it could not be placed.
      unanswered: `${outcomeLabel}: `,
      heldBack: '',
    };
    const message = titles[outcome] + reported.message;
    const tell = () =>
      outcome === 'unanswered'
        ? toast?.showWithAction({ message, kind: 'warning', queue: true }) // a later press may just have told its order
        : toast?.show(message, outcome === 'heldBack' ? 'info' : 'warning');
    if (!sheet.current.isOpen) {
      tell();
      return;
    }
    sheet.current.tellOnClose = () => {
      if (Date.now() - failedAtMs < CLOSING_MS) tell();
    };
    setFailure({ ...reported, kind: outcome === 'heldBack' ? 'info' : 'error' });
    if (outcome === 'heldBack') tellChange(); // it says to tap again, and a thumb that taps on hasn't read it
  }

  const tellEarlier = useStableCallback((row: OrderRow) => {
    if (row.marketNo !== marketNo) return false;
    const message = t('trading.earlierOrderPlaced', { count: standingShares(row) });
    reportFailure({ message, isRiskRejected: false, isNews: true }, '', 'heldBack');
    return true;
  });
  useEffect(() => onLostOrderPlaced(tellEarlier), [tellEarlier]);

  return { tradeError, tradeErrorKind: failure?.kind, setTradeError, clearAtChange, reportFailure };
}

/** The same functions at every draw, which run the latest ones: a price tick then leaves all buttons alone. */
function useStableActions(latest: TradeSheetActions): TradeSheetActions {
  const held = useRef(latest);
  useLayoutEffect(() => {
    held.current = latest;
  });
  const [actions] = useState(() => {
    const names = Object.keys(latest) as (keyof TradeSheetActions)[];
    const run = (name: keyof TradeSheetActions) => (argument: never) => held.current[name](argument);
    return Object.fromEntries(names.map((name) => [name, run(name)])) as unknown as TradeSheetActions;
  });
  return actions;
}

const newParts = (): TradeSheetParts => ({
  limitPrice: { current: null },
  shares: { current: null },
  legs: { current: null },
});

/** Holds the order of one trade request, and hands it to the views of the sheet. */
export function TradeSheetProvider(props: TradeSheetProps & { children: ReactNode }) {
  const { snapshot } = useMarketLiveSubscription(props.isMock ? null : props.market.id);
  // The book moves ten times a second. What it changes is drawn between the taps, which don't wait for it.
  return <OrderProvider {...props} liveSnapshot={useDeferredValue(snapshot)} />;
}

type OrderProps = TradeSheetProps & Pick<TradeFormInputs, 'liveSnapshot'> & { children: ReactNode };

function OrderProvider({ children, onClose, ...inputs }: OrderProps) {
  const { market, isMock = false } = inputs;
  const { t } = useTranslation();
  const reduceMotion = useReducedMotion();
  const enterDuration = useMotionDuration();
  const risk = useMeRiskStatus();
  const hardBlocked = !isMock && risk.hardBlocked;
  const { tradeError, tradeErrorKind, setTradeError, clearAtChange, reportFailure } = useTradeError(
    market.id,
  );

  const onFailure = (failure: OrderFailure, outcome: UnplacedOutcome) => {
    if (!failure.isRiskRejected) {
      reportFailure(failure, quoteSide(sideLabel.label), outcome);
      return;
    }
    invalidateAfterRiskRejection();
    showRiskOrderRejectedAlert();
  };
  const form = useTradeSheetForm({ ...inputs, onFailure });
  const { ctx, loading, fetching, error, refetch, order, change } = form;
  const { sideLabel, intent, orderKind } = order;

  const clearTradeError = () => setTradeError(null);
  const lock = lockWhile(order.submitting);
  const clearing = <Args extends unknown[]>(change: (...args: Args) => void) =>
    lock((...args: Args) => {
      clearAtChange();
      change(...args);
    });

  function disclaimer(): string {
    if (isMock) return t('trading.demoOrderDisclaimer');
    const amount = formatInrAmount(order.pay).replace('₹', ''); // the text has it
    if (orderKind === 'market') {
      return t(intent === 'sell' ? 'trading.marketDisclaimerSell' : 'trading.marketDisclaimer', { amount });
    }
    const text = t(intent === 'sell' ? 'trading.limitDisclaimerSell' : 'trading.limitDisclaimer', { amount });
    // "Good till cancelled", in every language; an order with an expiry is not.
    const expires = order.expirationEnabled && order.expiryType !== 'gtc';
    return expires ? text.replace(' · GTC', '') : text;
  }

  const hasContext = ctx !== null;
  const [parts] = useState(newParts);
  // By hand, and not left to the compiler: views that read only this must not be drawn at every price tick.
  const shell = useMemo<TradeSheetShell>(
    () => ({
      isMock,
      loading,
      fetching,
      error,
      refetch,
      hasContext,
      enterDuration,
      reduceMotion,
      onClose,
      parts,
    }),
    [isMock, loading, fetching, error, refetch, hasContext, enterDuration, reduceMotion, onClose, parts],
  );

  const takeAmount = clearing(change.setAmount);
  const actions = useStableActions({
    // The expiry, and a field that is empty for a moment, leave the error line.
    setExpirationEnabled: lock(change.setExpirationEnabled),
    setExpiryType: lock(change.setExpiryType),
    setExpiresAt: lock(change.setExpiresAt),
    setFieldEmpty: change.setFieldEmpty,
    setSide: clearing(change.setSide),
    setIntent: clearing(change.setIntent),
    setQty: clearing(change.setQty),
    takeMax: clearing(change.takeMax),
    setAmount: (rupees) => {
      takeAmount(rupees);
      return order.sizeMarketBuy(rupees);
    },
    setLimitPrice: clearing(change.setLimitPrice),
    setOrderKind: clearing(change.setOrderKind),
    showTradeError: setTradeError,
    place: (overrides) => {
      clearTradeError();
      form.place(overrides);
    },
  });

  const data: TradeSheetData = {
    ...order,
    market,
    winPayout: order.sized ? order.qty * CONTRACT_FACE_INR : 0,
    tradable: order.whyNoOrder === null && !hardBlocked,
    disclaimer: disclaimer(),
    riskAffectsTrading: !isMock && (risk.affectsTrading || risk.hardBlocked),
    hardBlocked,
    tradeError,
    tradeErrorKind,
    clearTradeError,
    contextAutomations: readPlaceOrderContextAutomations(ctx),
    automationsEnabled: readAutomationsEnabled(ctx),
  };

  return (
    <TradeSheetShellContext value={shell}>
      <TradeSheetActionsContext value={actions}>
        <TradeSheetDataContext value={data}>{children}</TradeSheetDataContext>
      </TradeSheetActionsContext>
    </TradeSheetShellContext>
  );
}
