/** What a browser tells of its device; phones take `.native.ts`. */

/** A page cannot see whether its connection runs through a VPN. */
export async function getVpnActive(): Promise<boolean> {
  return false;
}

/** The server files sessions under phones; a browser has no name that would help there. */
export function getDeviceLabel(): string | null {
  return null;
}

/** Browsers offer it to secure pages only; the caller falls back. */
export const newUuid = (): string => crypto.randomUUID();
