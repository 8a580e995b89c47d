/** Where a screen stands in the router's state, so that going to it can mean going back. */
import { readRecord, readText } from '@/core/read';

export interface StateRoute {
  name: string;
  key?: string;
  params?: object;
  state?: NavigatorState;
}

export interface NavigatorState {
  routes: readonly StateRoute[];
  /** Of the shown route; the last one when missing. */
  index?: number;
}

export type RouteTest = (route: StateRoute) => boolean;

const shownIndex = ({ index, routes }: NavigatorState) =>
  typeof index === 'number' && Number.isInteger(index) ? index : routes.length - 1;

/** The innermost navigator on the way to the shown screen. */
export function activeStackState(state: NavigatorState | null | undefined): NavigatorState | null {
  if (!Array.isArray(state?.routes)) return null;
  let active = state;
  for (;;) {
    const nested = active.routes[shownIndex(active)]?.state;
    if (!nested?.routes?.[0]) return active;
    active = nested;
  }
}

/** How many screens lie above the nearest earlier one that passes; 0 when none does. */
export function stepsBackTo(state: NavigatorState | null | undefined, isWanted: RouteTest): number {
  if (!Array.isArray(state?.routes)) return 0;
  const shown = shownIndex(state);
  const found = state.routes.slice(0, shown).findLastIndex(isWanted);
  return found === -1 ? 0 : shown - found;
}

/** The market that the page shows: one of its group that was chosen there, or else the one that it was opened for. */
export const isMarketRoute =
  (marketNo: string): RouteTest =>
  ({ name, params }) => {
    const { id, chosen } = readRecord(params);
    return name.startsWith('market/') && (readText(chosen) || readText(id)) === marketNo;
  };

export const isNamedRoute =
  (wanted: string): RouteTest =>
  ({ name }) =>
    name === wanted || name === `${wanted}/index`;
