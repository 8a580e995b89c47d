import { ensureFreshAccessToken, getTokens } from '@/auth/tokenStore';
import { nonBlankText } from '@/core/maintenanceGate';
import { payloadEncFetch } from '@/core/payloadEnc';
import { isRecord, readRecord } from '@/core/read';
import { getUserApiBaseUrl } from '@/core/settings';
import { withDeadline } from '@/core/store/deadline';

export const MAINTENANCE_STATUS_TIMEOUT_MS = 8000;

export interface MaintenanceStatus {
  enabled: boolean;
  message: string | null;
  /** Expected end, as the server wrote it. */
  eta: string | null;
  /** True for an account that may use the app meanwhile; null when nothing was said. */
  bypass: boolean | null;
}

export function coerceMaintenanceStatus(body: unknown): MaintenanceStatus | null {
  const { data } = readRecord(body);
  if (!isRecord(data) || typeof data.enabled !== 'boolean') return null;
  return {
    enabled: data.enabled,
    message: nonBlankText(data.message),
    eta: nonBlankText(data.eta),
    bypass: typeof data.bypass === 'boolean' ? data.bypass : null,
  };
}

/** Past the gate, which would hold back the very question whether it may open. */
async function ask(accessToken: string | null): Promise<{ status: number; body: unknown }> {
  const aborter = new AbortController();
  const timer = setTimeout(() => aborter.abort(), MAINTENANCE_STATUS_TIMEOUT_MS);
  try {
    const response = await payloadEncFetch(`${getUserApiBaseUrl()}/v1/app/maintenance`, {
      headers: {
        Accept: 'application/json',
        ...(accessToken && { Authorization: `Bearer ${accessToken}` }),
      },
      signal: aborter.signal,
    });
    return { status: response.status, body: response.ok ? await response.json() : null };
  } finally {
    clearTimeout(timer);
  }
}

/** Only with a session: without one the token store would report it as ended. */
async function findAccessToken(): Promise<string | null> {
  if (!(await getTokens())) return null;
  return (await withDeadline(ensureFreshAccessToken(), MAINTENANCE_STATUS_TIMEOUT_MS)).accessToken;
}

/** Null when the server did not say; never fails. */
export async function fetchMaintenanceStatus(): Promise<MaintenanceStatus | null> {
  try {
    const accessToken = await findAccessToken().catch(() => null);
    const answer = await ask(accessToken);
    const isRefused = answer.status === 401 && accessToken !== null;
    return coerceMaintenanceStatus((isRefused ? await ask(null) : answer).body);
  } catch {
    return null;
  }
}
