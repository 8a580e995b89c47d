import { payloadEncFetch } from '@/core/payloadEnc';
import { getInMemoryAccessToken } from '@/core/session';
import { getUserApiBaseUrl } from '@/core/settings';

import { createVelunAuthClient, type VelunAuthClient } from './authService';

interface Options {
  /** Speaks for this token, whoever is signed in. */
  accessToken?: string;
  /** For a request that takes longer than others may. */
  timeoutMs?: number;
}

export function createAuthClient({ accessToken, timeoutMs }: Options = {}): VelunAuthClient {
  return createVelunAuthClient({
    baseUrl: getUserApiBaseUrl(),
    ...(accessToken ? { accessToken } : { getAccessToken: getInMemoryAccessToken }),
    fetch: (resource, init) => payloadEncFetch(resource, init, timeoutMs),
  });
}

let client: VelunAuthClient | null = null;

/** The one client of the session operations. */
export const getAuthClient = (): VelunAuthClient => (client ??= createAuthClient());
