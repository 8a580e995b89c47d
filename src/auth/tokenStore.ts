import { isRecord, readRecord } from '@/core/read';
import {
  changeSession,
  getSessionNo,
  provideTokenService,
  reportSessionRejected,
  setInMemoryAccessToken,
  type AuthTokens,
  type EnsureFreshAccessToken,
} from '@/core/session';
import type { Me } from '@/core/store/auth';

import { createAuthClient } from './authClient';
import { VelunAuthError } from './authService';
import { AuthTransportError, parseBody } from './authTransport';
import { oneTabAtATime } from './otherTabs';
import { deleteSecureItem, getSecureItem, setSecureItem } from './secureStorage';

export const AUTH_TOKENS_STORAGE_KEY = 'velun_auth_tokens_v1';
export const AUTH_ME_STORAGE_KEY = 'velun_auth_me_v1';
const LEAVING_STORAGE_KEY = 'velun_leaving_v1';

/** A token that ends this soon is renewed first, since it might not live through the request. */
export const REFRESH_SKEW_MS = 30_000;

/**
 * Longer than any gateway waits for its server: a server that is merely slow may have replaced the refresh token
 * already, and asking again with the old one would end the session.
 */
const REFRESH_TIMEOUT_MS = 60_000;

/** The session is gone: nothing is stored, or the server no longer takes its refresh token. */
export class AuthRefreshError extends Error {
  override name = 'AuthRefreshError';

  constructor(message = 'Session expired') {
    super(message);
  }
}

/** No new token can be had now; the session may still be good. */
export class AuthRefreshUnavailableError extends Error {
  override name = 'AuthRefreshUnavailableError';
  /** What the user is told of: no answer. */
  readonly status = 0;

  constructor(message = 'Session refresh unavailable') {
    super(message);
  }
}

let lastWrite: Promise<unknown> = Promise.resolve();

/** The phone runs writes side by side; one that overtook a sign-out would bring the session back. */
function writeInTurn(write: () => Promise<unknown>): Promise<unknown> {
  const turn = lastWrite.then(write);
  lastWrite = turn.catch(() => {});
  return turn;
}

export async function getTokens(): Promise<AuthTokens | null> {
  const { accessToken, refreshToken, expiresAtMs } = readRecord(
    parseBody(await getSecureItem(AUTH_TOKENS_STORAGE_KEY)),
  );
  if (typeof accessToken !== 'string' || typeof refreshToken !== 'string') return null;
  if (typeof expiresAtMs !== 'number' || expiresAtMs === 0) return null;
  if (!accessToken || !refreshToken) return null;
  return { accessToken, refreshToken, expiresAtMs };
}

const writeTokens = ({ accessToken, refreshToken, expiresAtMs }: AuthTokens) =>
  setSecureItem(AUTH_TOKENS_STORAGE_KEY, JSON.stringify({ accessToken, refreshToken, expiresAtMs }));

/** Begins a session with these tokens. */
export async function setTokens(tokens: AuthTokens): Promise<void> {
  changeSession();
  await writeInTurn(async () => {
    await deleteSecureItem(LEAVING_STORAGE_KEY).catch(() => {});
    await writeTokens(tokens);
  });
}

/** Ends the session on this device, the cached profile included. */
export async function clearTokens(): Promise<void> {
  changeSession();
  const clear = async () => {
    await Promise.all([AUTH_TOKENS_STORAGE_KEY, AUTH_ME_STORAGE_KEY].map(deleteSecureItem));
    await deleteSecureItem(LEAVING_STORAGE_KEY); // last: it stays where something could not be deleted
  };
  await writeInTurn(() => clear().catch(() => {}));
}

/** Notes that the user logs out. Telling the servers takes a while, and the app may be closed meanwhile. */
export const noteLeaving = () => setSecureItem(LEAVING_STORAGE_KEY, '1').catch(() => {});

/** Whether the user had logged out when the last run of the app ended. */
export const hasLeft = async () => (await getSecureItem(LEAVING_STORAGE_KEY)) !== null;

/** Whether an answer is a profile at all; its fields are the server's affair. */
export const isMe = (value: unknown): value is Me => isRecord(value) && 'id' in value;

export async function getCachedMe(): Promise<Me | null> {
  const cached = parseBody(await getSecureItem(AUTH_ME_STORAGE_KEY));
  return isMe(cached) ? cached : null;
}

export async function setCachedMe(me: Me): Promise<void> {
  const mine = getSessionNo();
  await writeInTurn(async () => {
    if (mine === getSessionNo()) await setSecureItem(AUTH_ME_STORAGE_KEY, JSON.stringify(me));
  });
}

/** Fails on an answer that holds no tokens, such as a gateway's page, before it can replace good ones. */
export function tokensFromResponse(answer: unknown): AuthTokens {
  const { accessToken, refreshToken, expiresIn } = readRecord(answer);
  const complete = typeof accessToken === 'string' && typeof refreshToken === 'string';
  if (!complete || !accessToken.trim() || !refreshToken.trim()) throw new AuthTransportError();
  if (typeof expiresIn !== 'number' || !Number.isFinite(expiresIn) || expiresIn <= 0) {
    throw new AuthTransportError();
  }
  return { accessToken, refreshToken, expiresAtMs: Date.now() + expiresIn * 1000 };
}

/**
 * Runs a request of the signed-in user, and once more with a new token where the server refuses the one we hold: it may
 * drop a token before its time.
 */
export async function withAccessToken<Answer>(
  ask: (tokens: AuthTokens) => Promise<Answer>,
  isTokenRefused: (error: unknown) => boolean,
): Promise<Answer> {
  const mine = getSessionNo();
  const tokens = await ensureFreshAccessToken();
  try {
    return await ask(tokens);
  } catch (error) {
    // After a sign-out the new token would be the next user's.
    if (!isTokenRefused(error) || mine !== getSessionNo()) throw error;
  }
  return ask(await ensureFreshAccessToken({ force: true }));
}

interface Refresh {
  sessionNo: number;
  tokens: Promise<AuthTokens>;
}

let refreshInFlight: Refresh | null = null;

/** The tokens to use now, renewed where they are about to end. All calls during a renewal share it. */
export const ensureFreshAccessToken: EnsureFreshAccessToken = async (options) => {
  const forced = options?.force === true;
  const stored = await readSettledTokens();
  if (!stored) {
    setInMemoryAccessToken(null);
    reportSessionRejected();
    throw new AuthRefreshError('No stored tokens');
  }

  const mine = getSessionNo();
  const running = refreshInFlight?.sessionNo === mine ? refreshInFlight : null;
  if (!forced && !running && stored.expiresAtMs - Date.now() > REFRESH_SKEW_MS) {
    setInMemoryAccessToken(stored.accessToken);
    return stored;
  }

  try {
    return await (running ?? startRefresh(stored)).tokens;
  } catch (error) {
    const stillGood = mine === getSessionNo() && stored.expiresAtMs > Date.now();
    if (forced || !stillGood || !(error instanceof AuthRefreshUnavailableError)) throw error;
    setInMemoryAccessToken(stored.accessToken);
    return stored;
  }
};

/** A write that began during the read makes it worthless: it may have used up this very refresh token. */
async function readSettledTokens(): Promise<AuthTokens | null> {
  const write = lastWrite;
  await write;
  const tokens = await getTokens();
  return write === lastWrite ? tokens : readSettledTokens();
}

function startRefresh(stored: AuthTokens): Refresh {
  const earlier = refreshInFlight?.tokens;
  const refresh: Refresh = {
    sessionNo: getSessionNo(),
    tokens: takeTurn(stored, earlier).finally(() => {
      if (refreshInFlight === refresh) refreshInFlight = null;
    }),
  };
  refreshInFlight = refresh;
  return refresh;
}

async function takeTurn(stored: AuthTokens, earlier?: Promise<unknown>): Promise<AuthTokens> {
  const mine = getSessionNo();
  // That of a session which has ended meanwhile: its answer counts for nothing, but one request at a time is the rule.
  await earlier?.catch(() => {});
  return oneTabAtATime(() => exchangeTokens(stored, mine));
}

async function exchangeTokens(stored: AuthTokens, mine: number): Promise<AuthTokens> {
  const assertCurrent = () => {
    if (mine !== getSessionNo()) throw new AuthRefreshUnavailableError();
  };
  /** What another tab has got for the same refresh token. */
  const findRenewed = async () => {
    const current = await getTokens();
    assertCurrent();
    if (!current || current.refreshToken === stored.refreshToken) return null;
    setInMemoryAccessToken(current.accessToken);
    return current;
  };

  const renewed = await findRenewed();
  if (renewed) return renewed;
  try {
    const { refreshToken } = stored;
    const client = createAuthClient({ timeoutMs: REFRESH_TIMEOUT_MS });
    const tokens = tokensFromResponse(await client.auth.refresh({ refreshToken }));
    await writeInTurn(async () => {
      // The sign-out could name the server only the old refresh token, which no longer ends anything.
      if (mine !== getSessionNo()) endAtServer(tokens);
      assertCurrent();
      await writeTokens(tokens);
    });
    assertCurrent();
    setInMemoryAccessToken(tokens.accessToken);
    return tokens;
  } catch (error) {
    if (!isRejection(error)) throw new AuthRefreshUnavailableError();
  }

  const renewedMeanwhile = await findRenewed();
  if (renewedMeanwhile) return renewedMeanwhile;
  await endSession();
  reportSessionRejected();
  throw new AuthRefreshError();
}

/**
 * The server's word that the session is over, as opposed to a server that is unwell. A web page is not its word: a
 * firewall that dislikes the phone's network or VPN sends one with a 403.
 */
export const isRejection = (error: unknown): boolean =>
  error instanceof VelunAuthError && [401, 403].includes(error.status) && !/^\s*</.test(error.body);

/** Tells the server that nobody has these tokens any more, if it can be told. */
export function endAtServer({ accessToken, refreshToken }: AuthTokens): void {
  createAuthClient({ accessToken })
    .auth.signOut({ refreshToken })
    .catch(() => {});
}

/** Forgets the tokens, in memory and on the device. */
export async function endSession(): Promise<void> {
  const cleared = clearTokens();
  setInMemoryAccessToken(null);
  await cleared;
}

provideTokenService(ensureFreshAccessToken);
