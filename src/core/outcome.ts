import { ApiError, NOT_SENT_CODE } from './errors';
import { isMaintenanceError } from './maintenanceGate';
import { readRecord } from './read';

/** With these a gateway says that nobody waits for the answer any longer, not that the server has refused. */
const GIVEN_UP = [408, 499];

/** Whether it failed before anybody could accept or refuse it. */
export const isNotSent = (error: unknown): boolean =>
  isMaintenanceError(error) || (error instanceof ApiError && readRecord(error.body).code === NOT_SENT_CODE);

/**
 * Whether a change that failed with this may have been made all the same. Only a refusal says that it was not: any other
 * failure, a server's own included, can come after the money has moved.
 */
export function isOutcomeUnknown(error: unknown): boolean {
  if (!(error instanceof ApiError)) return true;
  if (isNotSent(error)) return false;
  const isRefusal = error.status >= 400 && error.status < 500;
  return !isRefusal || GIVEN_UP.includes(error.status);
}
