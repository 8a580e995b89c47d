import { ApiError, NOT_SENT_CODE } from './errors';
import { isMaintenanceError } from './maintenanceGate';
import { readRecord } from './read';

/** With these a gateway says that nobody waits for the answer any longer, not that the server has refused. */
const GIVEN_UP = [408, 499];

/** Whether it failed before anybody could accept or refuse it. */
export const isNotSent = (error: unknown): boolean =>
  isMaintenanceError(error) || (error instanceof ApiError && readRecord(error.body).code === NOT_SENT_CODE);

/** Refusals that hold for the moment. */
const PASSING = [...GIVEN_UP, 429];

/** Whether the same question may have an answer later. Maintenance ends with a refresh of its own. */
export function mayPass(error: unknown, isSignedIn: boolean): boolean {
  if (!(error instanceof ApiError)) return true;
  if (isMaintenanceError(error)) return false;
  const { status } = error;
  const isRefusal = status >= 400 && status < 500;
  return !isRefusal || PASSING.includes(status) || (status === 401 && isSignedIn);
}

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
