import { fetchInTime } from './fetchInTime';
import {
  assertMaintenanceOpen,
  getMaintenanceOpeningNo,
  observeMaintenanceResponse,
} from './maintenanceGate';

/** Fetch for the payment API: refused during maintenance, else the request as it is. Callers add their own token. */
export async function gatedFetch(input: RequestInfo | URL, init?: RequestInit): Promise<Response> {
  assertMaintenanceOpen();
  const openingNo = getMaintenanceOpeningNo();
  const response = await fetchInTime(fetch, input, init);
  observeMaintenanceResponse(response, openingNo);
  return response;
}
