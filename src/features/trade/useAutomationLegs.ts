import { useState } from 'react';

import {
  type AutomationKind,
  type AutomationLegState,
  clampAutomationPrice,
  defaultBookProfitPrice,
  defaultStopLossPrice,
  findActiveAutomation,
  type TradingAutomation,
} from '@/orders/tradingAutomations';

import type { LegBounds } from './legBounds';

export interface AutomationLegsOptions {
  /** "place-buy": the legs go out with the buy. "attach": they guard shares that are held already. */
  mode: 'place-buy' | 'attach';
  /** The outcome whose shares the legs sell. */
  outcomeId: string | null;
  /** As the place-order context lists them. */
  automations: readonly TradingAutomation[];
  /** The legs start a little beyond these prices. Those of a buy go along with them until the user sets their own. */
  bounds: LegBounds;
  defaultShares: number;
  maxShares: number;
  /** Another value starts both legs over. */
  resetKey?: unknown;
}

interface Leg extends AutomationLegState {
  /** The automation that the leg stands for; it goes back to it when a change is refused. */
  saved: TradingAutomation | null;
  /** The server has yet to answer a change of it. */
  isChanging: boolean;
  /** A ready-made price that goes along with the bounds. */
  followsBounds: boolean;
}

const DEFAULT_PRICE = { book_profit: defaultBookProfitPrice, stop_loss: defaultStopLossPrice };
export const UNBOUND_LEG = { automationNo: null, status: null, saved: null, isChanging: false };

const savedLeg = (saved: TradingAutomation): Leg => ({
  enabled: true,
  price: clampAutomationPrice(Number(saved.triggerPrice)),
  shares: Math.max(1, saved.shares),
  automationNo: saved.automationNo,
  status: saved.status,
  saved,
  isChanging: false,
  followsBounds: false,
});

const signatureOf = (automations: readonly TradingAutomation[]) =>
  automations.map((one) => [one.automationNo, one.status, one.triggerPrice, one.shares].join(':')).join('|');

/** Both legs of an outcome, in step with the automations that the server lists. */
export function useAutomationLegs({
  mode,
  outcomeId,
  automations,
  bounds,
  defaultShares,
  maxShares,
  resetKey = 0,
}: AutomationLegsOptions) {
  const qtyCap = Math.max(1, maxShares);
  const clampShares = (shares: number) => Math.min(qtyCap, Math.max(1, Math.floor(shares)));
  const startValues = (kind: AutomationKind) => ({
    price: DEFAULT_PRICE[kind](bounds[kind]),
    followsBounds: mode === 'place-buy',
    shares: clampShares(defaultShares),
  });

  const findSaved = (kind: AutomationKind) =>
    mode === 'attach' ? findActiveAutomation(automations, outcomeId, kind) : null;
  function startLeg(kind: AutomationKind): Leg {
    const saved = findSaved(kind);
    return saved ? savedLeg(saved) : { enabled: false, ...startValues(kind), ...UNBOUND_LEG };
  }

  const signature = signatureOf(automations);
  const [held, setHeld] = useState(() => ({
    mode,
    resetKey,
    outcomeId,
    signature,
    legs: { book_profit: startLeg('book_profit'), stop_loss: startLeg('stop_loss') },
  }));
  const { legs } = held;

  /** The list has changed: a leg takes over its automation, and ends with it. */
  function followList(kind: AutomationKind): Leg {
    const leg = legs[kind];
    const saved = findSaved(kind);
    if (!saved) return leg.saved ? startLeg(kind) : leg;
    // The list may be older than the user's last change, which it must not undo.
    const keepsChange = leg.isChanging && leg.automationNo === saved.automationNo;
    return keepsChange ? { ...leg, status: saved.status, saved } : savedLeg(saved);
  }

  const isOther = held.mode !== mode || held.resetKey !== resetKey || held.outcomeId !== outcomeId;
  if (isOther || held.signature !== signature) {
    const next = isOther ? startLeg : followList;
    const nextLegs = { book_profit: next('book_profit'), stop_loss: next('stop_loss') };
    setHeld({ mode, resetKey, outcomeId, signature, legs: nextLegs });
  }

  const updateLeg = (kind: AutomationKind, update: (leg: Leg) => Leg) =>
    setHeld((before) => ({ ...before, legs: { ...before.legs, [kind]: update(before.legs[kind]) } }));
  /** What the server has is in force; nothing else may stand on the card. */
  const restoreSaved = (kind: AutomationKind, automationNo: string) =>
    updateLeg(kind, (leg) => (leg.saved?.automationNo === automationNo ? savedLeg(leg.saved) : leg));

  return { legs, updateLeg, restoreSaved, startValues, clampShares, qtyCap };
}
