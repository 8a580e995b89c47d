import { ensureFreshAccessToken, getTokens } from '@/auth/tokenStore';
import { nonBlankText, readMaintenanceNotice } from '@/core/maintenanceGate';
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

/** While every address is closed, this one is too, and says so as they all do. */
function readRefusal(body: unknown): MaintenanceStatus | null {
  const notice = readMaintenanceNotice(body);
  return notice && { enabled: true, ...notice, bypass: null };
}

/** Past the gate, which would hold back the very question whether it may open. */
async function ask(accessToken: string | null): Promise<MaintenanceStatus | null> {
  const url = `${getUserApiBaseUrl()}/v1/app/maintenance`;
  const headers = {
    Accept: 'application/json',
    ...(accessToken && { Authorization: `Bearer ${accessToken}` }),
  };
  const response = await payloadEncFetch(url, { headers }, MAINTENANCE_STATUS_TIMEOUT_MS);
  if (response.status === 401 && accessToken) return ask(null);
  if (response.ok) return coerceMaintenanceStatus(await response.json());
  return response.status === 503 ? readRefusal(await response.json()) : null;
}

/** Only with a session: without one the token store would report it as ended. */
async function findAccessToken(): Promise<string | null> {
  if (!(await getTokens())) return null;
  return (await withDeadline(ensureFreshAccessToken(), MAINTENANCE_STATUS_TIMEOUT_MS)).accessToken;
}

/** Null when the server did not say; never fails. */
export async function fetchMaintenanceStatus(): Promise<MaintenanceStatus | null> {
  try {
    return await ask(await findAccessToken().catch(() => null));
  } catch {
    return null;
  }
}
