import { getDeviceLabel, getVpnActive, newUuid } from './deviceFacts';
import { getSecureItem, setSecureItem } from './secureStorage';

export const DEVICE_INSTALL_ID_KEY = 'velun_device_install_id_v1';
export const INSTALL_ID_MAX_LENGTH = 64;

/** What the server weighs when it judges a sign-in: in the body of a request, and in its headers. */
export interface RiskAuthFields {
  body: { deviceInstallId?: string; vpnActive?: true; deviceLabel?: string; platform: 'android' };
  headers: Record<string, string>;
}

export function newInstallId(): string {
  try {
    return newUuid().slice(0, INSTALL_ID_MAX_LENGTH);
  } catch {
    // It only has to differ from other phones' ids; nothing is protected by it.
    const digit = (from: string) => from[Math.floor(Math.random() * from.length)] ?? '';
    return 'xxxxxxxx-xxxx-4xxx-yxxx-xxxxxxxxxxxx'.replace(/[xy]/g, (place) =>
      digit(place === 'x' ? '0123456789abcdef' : '89ab'),
    );
  }
}

/** The same through restarts and sign-outs; null when the phone's storage fails. */
export async function getDeviceInstallId(): Promise<string | null> {
  try {
    const stored = (await getSecureItem(DEVICE_INSTALL_ID_KEY))?.trim();
    if (stored) return stored.slice(0, INSTALL_ID_MAX_LENGTH);
    const made = newInstallId();
    await setSecureItem(DEVICE_INSTALL_ID_KEY, made);
    return made;
  } catch {
    return null;
  }
}

/** The kind tells what the request does; the server gets the same fields for both. */
export async function buildRiskAuthFields(_kind: 'send' | 'verify'): Promise<RiskAuthFields> {
  const [installId, vpnActive] = await Promise.all([getDeviceInstallId(), getVpnActive()]);
  const deviceLabel = getDeviceLabel();
  return {
    body: {
      ...(installId && { deviceInstallId: installId }),
      ...(vpnActive && { vpnActive }),
      ...(deviceLabel && { deviceLabel }),
      platform: 'android',
    },
    headers: installId ? { 'X-Device-Install-Id': installId } : {},
  };
}
