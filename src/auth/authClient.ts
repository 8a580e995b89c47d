import { payloadEncFetch } from '@/core/payloadEnc';
import { getInMemoryAccessToken } from '@/core/session';
import { getUserApiBaseUrl } from '@/core/settings';

import { createVelunAuthClient, type VelunAuthClient } from './authService';

export function createAuthClient(): VelunAuthClient {
  return createVelunAuthClient({
    baseUrl: getUserApiBaseUrl(),
    getAccessToken: getInMemoryAccessToken,
    fetch: payloadEncFetch,
  });
}

let client: VelunAuthClient | null = null;

/** The one client of the session operations. */
export const getAuthClient = (): VelunAuthClient => (client ??= createAuthClient());
