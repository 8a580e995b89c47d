/** What the signed-in user asks of the auth service. */
import { ApiError } from '@/core/errors';

import { isWrongCode, postAuthJson, requestAuth } from './authTransport';
import { buildRiskAuthFields, type RiskAuthFields } from './deviceRisk';
import { pinFailure } from './pinDevice';
import { AuthRefreshUnavailableError, withAccessToken } from './tokenStore';

/** Whether a 401 is about the token. Where it is about a PIN or a code, asking again would cost the user an attempt. */
const isTokenRefused = (error: unknown) =>
  error instanceof ApiError &&
  error.status === 401 &&
  !isWrongCode(error) &&
  pinFailure(error).code === 'other';

async function askSignedIn(ask: (risk: RiskAuthFields) => Promise<Response>): Promise<Response> {
  const { body, headers } = await buildRiskAuthFields('verify');
  try {
    return await withAccessToken(
      ({ accessToken }) => ask({ body, headers: { ...headers, Authorization: `Bearer ${accessToken}` } }),
      isTokenRefused,
    );
  } catch (error) {
    // A new token is refused as well: the server is unwell, and what the user typed may be right.
    throw isTokenRefused(error) ? new AuthRefreshUnavailableError() : error;
  }
}

export const getSignedIn = (path: string, failureLabel: string): Promise<Response> =>
  askSignedIn(({ headers }) => requestAuth(path, { method: 'GET', headers }, failureLabel));

/** The body holds the fields, and what the server weighs of the device where it asks for that. */
export const postSignedIn = (
  path: string,
  fields: object,
  failureLabel: string,
  { withDevice = true } = {},
): Promise<Response> =>
  askSignedIn(({ body, headers }) =>
    postAuthJson(path, { ...fields, ...(withDevice && body) }, headers, failureLabel),
  );
