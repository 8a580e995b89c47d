import { randomUUID } from 'expo-crypto';

/** A browser has the generator only on https and localhost. */
function platformUuid(): string | null {
  try {
    return randomUUID() || null;
  } catch {
    return null;
  }
}

/** A fresh key for each order the user submits, so that the server knows a repeated request from a second order. */
export function newIdempotencyKey(): string {
  return platformUuid() ?? `${Date.now()}-${Math.random().toString(36).slice(2, 11)}`;
}
