/** What requests need of the session. `auth/` keeps the session and fills in here at start-up; this file imports none of it. */
import { createSignal } from './signal';

export interface AuthTokens {
  accessToken: string;
  refreshToken: string;
  expiresAtMs: number;
}

/** With `force` the refresh token is exchanged even while the access token is still good. */
export type EnsureFreshAccessToken = (options?: { force?: boolean }) => Promise<AuthTokens>;

let accessToken: string | null = null;

export function setInMemoryAccessToken(token: string | null): void {
  accessToken = token;
}

export function getInMemoryAccessToken(): string | undefined {
  return accessToken ?? undefined;
}

let sessionNo = 0;

/** Goes up with each sign-in and sign-out, so that whatever began before can tell that it comes too late. */
export const getSessionNo = (): number => sessionNo;
export const changeSession = (): void => void (sessionNo += 1);

let tokenService: EnsureFreshAccessToken | null = null;

/** Called once, by the token store of `auth/`. */
export function provideTokenService(ensureFreshAccessToken: EnsureFreshAccessToken): void {
  tokenService = ensureFreshAccessToken;
}

/** `ensureFreshAccessToken` for the files below `auth/`; everyone else calls that one itself. */
export async function requestAccessToken(options?: { force?: boolean }): Promise<AuthTokens> {
  if (!tokenService) throw new Error('No token service yet');
  return tokenService(options);
}

const rejected = createSignal();

/** Told when the server no longer accepts the session. Returns the function that takes the listener off again. */
export const onSessionRejected = rejected.subscribe;
export const reportSessionRejected = rejected.emit;

const clearings = new Set<() => void>();

/**
 * For every module that remembers something of the user: `clear` runs at each sign-out. What may stay on the phone is
 * the device's own: its preferences, its install id, and the key with which its last account signs in by PIN.
 */
export function onSignOut(clear: () => void): void {
  clearings.add(clear);
}

export function clearUserMemories(): void {
  for (const clear of clearings) {
    try {
      clear();
    } catch (error) {
      // The others must still run, or the next user meets the last one's data.
      console.error(error);
    }
  }
}
