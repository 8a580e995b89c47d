import { readRecord, readTextAsSent } from '@/core/read';
import type { AuthTokens } from '@/core/session';
import type { Me } from '@/core/store/auth';

import { parseBody } from './authTransport';

/** As much of a profile as the access token itself tells, for a start without network. */
export function createOfflineMe({ accessToken }: AuthTokens): Me {
  const { sub, phone } = readPayload(accessToken);
  return {
    id: typeof sub === 'string' ? sub : '',
    applicationId: '',
    applicationClientId: '',
    email: null,
    phone: readTextAsSent(phone),
    status: 'active',
    activeSessionCount: 1,
    sessionsPreview: [],
    roles: [],
  };
}

function readPayload(token: string) {
  const encoded = token.split('.')[1] ?? '';
  try {
    return readRecord(parseBody(atob(encoded.replaceAll('-', '+').replaceAll('_', '/'))));
  } catch {
    return {};
  }
}
