/** What this phone has just done with the user's orders, for those who would otherwise learn it from the server. */
import { onSignOut } from '@/core/session';

const ECHO_MS = 5000;

/** When each order was placed or cancelled here. */
const touched = new Map<string, number>();
onSignOut(() => touched.clear());

const touch = (orderId: string) => void touched.set(orderId, Date.now());
export const trackLocalOrderPlaced = touch;
export const trackLocalOrderCancelled = touch;

/** Whether news of the order only repeat what the user has just done here, and has been told. */
export function isOwnOrderEcho(orderId: string): boolean {
  const at = touched.get(orderId);
  if (at === undefined) return false;
  const isEcho = Date.now() - at <= ECHO_MS;
  if (!isEcho) touched.delete(orderId);
  return isEcho;
}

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
