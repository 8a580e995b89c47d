/** What this phone has just done with the user's orders, for those who would otherwise learn it from the server. */
import { onSignOut } from '@/core/session';

const ECHO_MS = 5000;

/** When each order was placed here, and when cancelled. */
const placed = new Map<string, number>();
const cancelled = new Map<string, number>();
onSignOut(() => {
  placed.clear();
  cancelled.clear();
});

export const trackLocalOrderPlaced = (orderId: string) => void placed.set(orderId, Date.now());
export const trackLocalOrderCancelled = (orderId: string) => void cancelled.set(orderId, Date.now());

function isEcho(times: Map<string, number>, orderId: string): boolean {
  const at = times.get(orderId);
  if (at === undefined) return false;
  const isYoung = Date.now() - at <= ECHO_MS;
  if (!isYoung) times.delete(orderId);
  return isYoung;
}

/** Whether news of the order's fills only repeat what the user has just been told here. */
export const isOwnOrderEcho = (orderId: string): boolean => isEcho(placed, orderId);
/** The same for news that it is cancelled: it may be the market that has just ended an order placed here. */
export const isOwnCancelEcho = (orderId: string): boolean => isEcho(cancelled, orderId);

type Listener = (marketNo: string) => void;
const listeners = new Set<Listener>();

/** Tells who shows the market that an order on it was placed or cancelled. */
export function notifyMarketOrderPlaced(marketNo: string): void {
  for (const listener of listeners) {
    try {
      listener(marketNo);
    } catch (error) {
      console.error(error); // the others must still hear of it
    }
  }
}

/** Returns the function that takes the listener off again. */
export function subscribeMarketOrderPlaced(listener: Listener): () => void {
  listeners.add(listener);
  return () => {
    listeners.delete(listener);
  };
}
